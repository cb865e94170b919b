using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>The table of the game's own remote calls. Each is declared here, with its event; <see cref="PhotonController"/> has the operation that sends it.</summary>
/// <remarks>
/// What a call means beyond that stands in <see cref="PhotonModel"/>, which is this table: it hears each call before any screen does. Calls keep their
/// names between versions: devices of different ones may meet in a room.
/// </remarks>
public abstract class RpcDispatcher(RoomView view) : SceneObject
{
    /// <summary>The device that sent the call that is being handled.</summary>
    protected string Sender => view.Sender?.UserId ?? "";

    // The lobby, and the start.

    /// <summary>Whether the game has started.</summary>
    internal readonly RemoteCall<bool> HostPlayerChanged = view.Call<bool>("OnHostPlayerChanged", Way.MasterToAll);

    internal readonly RemoteCall HostPlayerLeaveRoom = view.Call("OnHostPlayerLeaveRoom", Way.HostToAllAndLater);

    /// <summary>The ids of the sides that the sending device claims. The host gives them; all devices hear of it.</summary>
    internal readonly RemoteCall<int[]> SelectRemotePlayer = view.Call<int[]>("OnSelectRemotePlayer", Way.AnyToAll);

    /// <summary>JSON: per cell of the lobby, the device that picks it.</summary>
    internal readonly RemoteCall<string> UpdateRemotePlayerStatus = view.Call<string>("OnUpdateRemotePlayerStatus", Way.AnyToHost);

    /// <summary>The same picks, and the device that sent them.</summary>
    internal readonly RemoteCall<string, string> SendRemotePlayerStatus = view.Call<string, string>("OnSendRemotePlayerStatus", Way.HostToAll);
    public event Action<string, string>? SendRemotePlayerStatusEvent { add => SendRemotePlayerStatus.Received += value; remove => SendRemotePlayerStatus.Received -= value; }

    /// <summary>JSON: per id of a freed side, the device that had it. Empty when it had none.</summary>
    internal readonly RemoteCall<string> FreePlayers = view.Call<string>("OnRemoveRemotePlayer", Way.HostToAll);
    public event Action<string>? OnRemoveRemotePlayer { add => FreePlayers.Received += value; remove => FreePlayers.Received -= value; }

    /// <summary>JSON: the sides in their new order.</summary>
    internal readonly RemoteCall<string> ShufflePlayers = view.Call<string>("OnShufflePlayers", Way.HostToAll);
    public event Action<string>? OnShufflePlayers { add => ShufflePlayers.Received += value; remove => ShufflePlayers.Received -= value; }

    internal readonly RemoteCall GameStarted = view.Call("OnStartNewGame", Way.HostToAll);
    public event Action? StartGameEvent { add => GameStarted.Received += value; remove => GameStarted.Received -= value; }

    // Rounds and turns.

    internal readonly RemoteCall StartNewTurn = view.Call("OnStartNewTurn", Way.AnyToHost);
    public event Action? SendStartNewTurnEvent { add => StartNewTurn.Received += value; remove => StartNewTurn.Received -= value; }

    /// <summary>The first side, and whether its turn is a final round.</summary>
    internal readonly RemoteCall<Player, bool> RoundStarted = view.Call<Player, bool>("OnSendStartNewRound", Way.HostToAll);
    public event Action<Player, bool>? SendStartNewRoundEvent { add => RoundStarted.Received += value; remove => RoundStarted.Received -= value; }

    internal readonly RemoteCall<Player> NextPlayerSet = view.Call<Player>("OnSetNextPlayer", Way.HostToAll);
    public event Action<Player>? SetNextPlayerEvent { add => NextPlayerSet.Received += value; remove => NextPlayerSet.Received -= value; }

    /// <summary>Whether it is a final round; so for the next two.</summary>
    internal readonly RemoteCall<bool> SendTurnStarted = view.Call<bool>("OnSendTurnStarted", Way.HostToAll);
    public event Action<bool>? SendTurnStartedEvent { add => SendTurnStarted.Received += value; remove => SendTurnStarted.Received -= value; }

    internal readonly RemoteCall<bool> SendTurnContinued = view.Call<bool>("OnSendTurnContinued", Way.HostToAll);
    public event Action<bool>? SendTurnContinuedEvent { add => SendTurnContinued.Received += value; remove => SendTurnContinued.Received -= value; }

    internal readonly RemoteCall<bool> SendFinalRoundStarted = view.Call<bool>("OnSendFinalRoundStarted", Way.HostToAll);
    public event Action<bool>? SendFinalRoundStartedEvent { add => SendFinalRoundStarted.Received += value; remove => SendFinalRoundStarted.Received -= value; }

    internal readonly RemoteCall SendFinalRoundContinued = view.Call("OnSendFinalRoundContinued", Way.HostToAllAndLater);
    public event Action? SendFinalRoundContinuedEvent { add => SendFinalRoundContinued.Received += value; remove => SendFinalRoundContinued.Received -= value; }

    internal readonly RemoteCall SendRoundCompleted = view.Call("OnSendRoundCompleted", Way.HostToAll);
    public event Action? SendRoundCompletedEvent { add => SendRoundCompleted.Received += value; remove => SendRoundCompleted.Received -= value; }

    internal readonly RemoteCall SendGameCompleted = view.Call("OnSendGameCompleted", Way.HostToAll);
    public event Action? SendGameCompletedEvent { add => SendGameCompleted.Received += value; remove => SendGameCompleted.Received -= value; }

    /// <summary>The view that the sender is about to move to; so for the next three.</summary>
    internal readonly RemoteCall<string> ButtonNextPlayerTappedEvent = view.Call<string>("OnButtonNextPlayerTappedEvent", Way.AnyToHost);

    internal readonly RemoteCall<string> SendNextPlayerTurn = view.Call<string>("OnSendNextPlayerTurn", Way.HostToAllAndLater);
    public event Action<string>? MoveToNextTurnEvent { add => SendNextPlayerTurn.Received += value; remove => SendNextPlayerTurn.Received -= value; }

    internal readonly RemoteCall<string> ButtonContinuePlayerTappedEvent = view.Call<string>("OnButtonContinuePlayerTappedEvent", Way.AnyToHost);

    internal readonly RemoteCall<string> SendContinuePlayerTurn = view.Call<string>("OnSendContinuePlayerTurn", Way.HostToAll);
    public event Action<string>? ContinueTurnEvent { add => SendContinuePlayerTurn.Received += value; remove => SendContinuePlayerTurn.Received -= value; }

    /// <summary>JSON: the sides' ids, best first.</summary>
    internal readonly RemoteCall<string> SendPlayersRanking = view.Call<string>("OnSendPlayersRanking", Way.HostToAll);
    public event Action<string>? SendPlayersRankingEvent { add => SendPlayersRanking.Received += value; remove => SendPlayersRanking.Received -= value; }

    /// <summary>The current side's new total.</summary>
    internal readonly RemoteCall<int> OnPointsUpdated = view.Call<int>("OnSendPointsAdded", Way.HostToAll);
    public event Action<int>? SendPointsAddedEvent { add => OnPointsUpdated.Received += value; remove => OnPointsUpdated.Received -= value; }

    // Categories, questions, answers.

    internal readonly RemoteCall SelectRollADice = view.Call("OnSelectRollADice", Way.TurnToHost);
    public event Action? SelectRollADiceEvent { add => SelectRollADice.Received += value; remove => SelectRollADice.Received -= value; }

    /// <summary>The category's id, and whether it came from the random choice.</summary>
    internal readonly RemoteCall<int, bool> SelectCategory = view.Call<int, bool>("OnSelectCategory", Way.TurnToHost);
    public event Action<int, bool>? SelectCategoryEvent { add => SelectCategory.Received += value; remove => SelectCategory.Received -= value; }

    /// <summary>JSON of a <see cref="SendCategoryData"/>.</summary>
    internal readonly RemoteCall<string> CategoryChosen = view.Call<string>("OnSendCurrentCategoryData", Way.HostToAll);
    public event Action<string>? SetCurrentCategoryDataEvent { add => CategoryChosen.Received += value; remove => CategoryChosen.Received -= value; }

    /// <summary>The category's id and the ring's colour.</summary>
    internal readonly RemoteCall<int, string> SelectRingCategory = view.Call<int, string>("OnSelectRingCategory", Way.TurnToHost);
    public event Action<int, string>? SelectRingCategoryEvent { add => SelectRingCategory.Received += value; remove => SelectRingCategory.Received -= value; }

    /// <summary>JSON of a <see cref="SendCategoryData"/>.</summary>
    internal readonly RemoteCall<string> SendCurrentRingCategoryData = view.Call<string>("OnSendCurrentRingCategoryData", Way.HostToAll);
    public event Action<string>? SetCurrentRingCategoryDataEvent { add => SendCurrentRingCategoryData.Received += value; remove => SendCurrentRingCategoryData.Received -= value; }

    internal readonly RemoteCall SelectRingQuestion = view.Call("OnSelectRingQuestion", Way.TurnToHost);
    public event Action? SelectRingQuestionEvent { add => SelectRingQuestion.Received += value; remove => SelectRingQuestion.Received -= value; }

    internal readonly RemoteCall MoveToRingQuestion = view.Call("OnMoveToRingQuestion", Way.HostToAll);
    public event Action? MoveToRingQuestionEvent { add => MoveToRingQuestion.Received += value; remove => MoveToRingQuestion.Received -= value; }

    internal readonly RemoteCall SelectQuestion = view.Call("OnSelectQuestion", Way.TurnToHost);
    public event Action? SelectQuestionEvent { add => SelectQuestion.Received += value; remove => SelectQuestion.Received -= value; }

    internal readonly RemoteCall SelectRandomQuestion = view.Call("OnRandomSelectQuestion", Way.TurnToHost);
    public event Action? SelectRandomQuestionEvent { add => SelectRandomQuestion.Received += value; remove => SelectRandomQuestion.Received -= value; }

    internal readonly RemoteCall SelectFinalRoundQuestion = view.Call("OnSelectFinalRoundQuestion", Way.TurnToHost);
    public event Action? SelectFinalRoundQuestionEvent { add => SelectFinalRoundQuestion.Received += value; remove => SelectFinalRoundQuestion.Received -= value; }

    /// <summary>JSON of a <see cref="QuestionData"/>.</summary>
    internal readonly RemoteCall<string> QuestionChosen = view.Call<string>("OnSendQuestionData", Way.HostToAll);
    public event Action<string>? SetQuestionDataEvent { add => QuestionChosen.Received += value; remove => QuestionChosen.Received -= value; }

    internal readonly RemoteCall ShowQuestion = view.Call("OnShowQuestion", Way.HostToAll);
    public event Action? ShowQuestionEvent { add => ShowQuestion.Received += value; remove => ShowQuestion.Received -= value; }

    internal readonly RemoteCall SendNoBoostGiven = view.Call("OnSendNoBoostGiven", Way.HostToAll);
    public event Action? SendNoBoostGivenEvent { add => SendNoBoostGiven.Received += value; remove => SendNoBoostGiven.Received -= value; }

    internal readonly RemoteCall SendPreQuestionBoost = view.Call("OnSendPreQuestionBoost", Way.HostToAll);
    public event Action? SendPreQuestionBoostEvent { add => SendPreQuestionBoost.Received += value; remove => SendPreQuestionBoost.Received -= value; }

    /// <summary>The answer's letter; so for the next one.</summary>
    internal readonly RemoteCall<string> SubmitAnswer = view.Call<string>("OnSubmitAnswer", Way.TurnToHost);
    public event Action<string>? SubmitAnswerEvent { add => SubmitAnswer.Received += value; remove => SubmitAnswer.Received -= value; }

    internal readonly RemoteCall<string> SelectAnswer = view.Call<string>("OnSelectAnswer", Way.HostToAll);
    public event Action<string>? SelectAnswerEvent { add => SelectAnswer.Received += value; remove => SelectAnswer.Received -= value; }

    internal readonly RemoteCall<AnswerResultData> SendAnswerResult = view.Call<AnswerResultData>("OnSendAnswerResult", Way.HostToAll);
    public event Action<AnswerResultData>? SendAnswerResultEvent { add => SendAnswerResult.Received += value; remove => SendAnswerResult.Received -= value; }

    /// <summary>The side's id and the ring's colour.</summary>
    internal readonly RemoteCall<int, string> RingCollected = view.Call<int, string>("OnRingCollected", Way.HostToAll);
    public event Action<int, string>? RingCollectedEvent { add => RingCollected.Received += value; remove => RingCollected.Received -= value; }

    internal readonly RemoteCall<int> SetQuestionStatistics = view.Call<int>("OnSetQuestionStatistics", Way.HostToAll);
    public event Action<int>? SetQuestionStatisticsEvent { add => SetQuestionStatistics.Received += value; remove => SetQuestionStatistics.Received -= value; }

    internal readonly RemoteCall SelectGoldenQuestion = view.Call("OnSelectGoldenQuestion", Way.HostToAll);
    public event Action? SelectGoldenQuestionEvent { add => SelectGoldenQuestion.Received += value; remove => SelectGoldenQuestion.Received -= value; }

    // Assists. The numbers are what the side has left.

    internal readonly RemoteCall SelectTimeAssist = view.Call("OnSelectTimeAssist", Way.TurnToHost);
    public event Action? SelectTimeAssistEvent { add => SelectTimeAssist.Received += value; remove => SelectTimeAssist.Received -= value; }

    internal readonly RemoteCall<int> SendTimeAssist = view.Call<int>("OnSendTimeAssist", Way.HostToAll);
    public event Action<int>? SendTimeAssistEvent { add => SendTimeAssist.Received += value; remove => SendTimeAssist.Received -= value; }

    internal readonly RemoteCall SelectSkipAssist = view.Call("OnSelectSkipAssist", Way.TurnToHost);
    public event Action? SelectSkipAssistEvent { add => SelectSkipAssist.Received += value; remove => SelectSkipAssist.Received -= value; }

    internal readonly RemoteCall<int> SendSkipAssist = view.Call<int>("OnSendSkipAssist", Way.HostToAll);
    public event Action<int>? SendSkipAssistEvent { add => SendSkipAssist.Received += value; remove => SendSkipAssist.Received -= value; }

    internal readonly RemoteCall SelectFiftyFiftyAssist = view.Call("OnSelectFiftyFiftyAssist", Way.TurnToHost);
    public event Action? SelectFiftyFiftyAssistEvent { add => SelectFiftyFiftyAssist.Received += value; remove => SelectFiftyFiftyAssist.Received -= value; }

    /// <summary>JSON: the letters that go; empty for a ring question.</summary>
    internal readonly RemoteCall<string, int> SendFiftyFiftyAssist = view.Call<string, int>("OnSendFiftyFiftyAssist", Way.HostToAll);
    public event Action<string, int>? SendFiftyFiftyAssistEvent { add => SendFiftyFiftyAssist.Received += value; remove => SendFiftyFiftyAssist.Received -= value; }

    /// <summary>Whether they came from the boost before a question.</summary>
    internal readonly RemoteCall<bool> SendAssistsAwarded = view.Call<bool>("OnSendAssistsAwarded", Way.HostToAll);
    public event Action<bool>? SendAssistsAwardedEvent { add => SendAssistsAwarded.Received += value; remove => SendAssistsAwarded.Received -= value; }

    internal readonly RemoteCall<Player> SendUpdatedAssists = view.Call<Player>("OnSendUpdatedAssists", Way.HostToAll);
    public event Action<Player>? SendUpdatedAssistsEvent { add => SendUpdatedAssists.Received += value; remove => SendUpdatedAssists.Received -= value; }

    // The board.

    internal readonly RemoteCall<Board.Type> SelectBoardType = view.Call<Board.Type>("OnSelectBoardType", Way.TurnToHost);

    internal readonly RemoteCall<Board.Type> SendBoardType = view.Call<Board.Type>("OnSendBoardType", Way.HostToAll);
    public event Action<Board.Type>? SelectBoardTypeEvent { add => SendBoardType.Received += value; remove => SendBoardType.Received -= value; }

    internal readonly RemoteCall SelectVitualBoard = view.Call("OnSelectVitualBoard", Way.TurnToHost);

    internal readonly RemoteCall MoveToVirtualBoard = view.Call("OnMoveToVirtualBoard", Way.HostToAll);
    public event Action? MoveToVirtualBoardEvent { add => MoveToVirtualBoard.Received += value; remove => MoveToVirtualBoard.Received -= value; }

    /// <summary>JSON of a <see cref="SendBoardCategoryData"/>; so for the next one.</summary>
    internal readonly RemoteCall<string> SelectBoardCategory = view.Call<string>("OnSelectBoardCategory", Way.TurnToHost);

    internal readonly RemoteCall<string> ChooseBoardCategory = view.Call<string>("OnChooseBoardCategory", Way.HostToAll);
    public event Action<string>? ChooseBoardCategoryEvent { add => ChooseBoardCategory.Received += value; remove => ChooseBoardCategory.Received -= value; }

    internal readonly RemoteCall ButtonBackTappedEvent = view.Call("OnButtonBackTapped", Way.TurnToHost);

    internal readonly RemoteCall GoToBackView = view.Call("OnGoToBackView", Way.HostToAll);
    public event Action? GoToBackViewEvent { add => GoToBackView.Received += value; remove => GoToBackView.Received -= value; }

    // The turn's time, and overlays.

    /// <summary>Seconds left.</summary>
    internal readonly RemoteCall<int> OnTurnTimerUpdate = view.Call<int>("OnSendTurnTimerUpdated", Way.HostToAll);
    public event Action<int>? SendTurnTimerUpdatedEvent { add => OnTurnTimerUpdate.Received += value; remove => OnTurnTimerUpdate.Received -= value; }

    /// <summary>Seconds of a new turn.</summary>
    internal readonly RemoteCall<int> OnSetTurnTimer = view.Call<int>("OnSendSetTurnTimer", Way.HostToAll);
    public event Action<int>? SendSetTurnTimerEvent { add => OnSetTurnTimer.Received += value; remove => OnSetTurnTimer.Received -= value; }

    internal readonly RemoteCall TurnTimeOut = view.Call("OnTurnTimeOut", Way.HostToAllAndLater);
    public event Action? TurnTimeOutEvent { add => TurnTimeOut.Received += value; remove => TurnTimeOut.Received -= value; }

    /// <summary>Whether the answer pad is on, and the sender's side.</summary>
    internal readonly RemoteCall<bool, int> SetControllerView = view.Call<bool, int>("OnSetControllerView", Way.AnyToHost);
    public event Action<bool, int>? SetControllerViewEvent { add => SetControllerView.Received += value; remove => SetControllerView.Received -= value; }

    internal readonly RemoteCall CloseTimesUpView = view.Call("OnCloseTimesUpView", Way.AnyToHost);

    internal readonly RemoteCall SendCloseTimesUpView = view.Call("OnSendCloseTimesUpView", Way.HostToAll);
    public event Action? SendCloseTimesUpViewEvent { add => SendCloseTimesUpView.Received += value; remove => SendCloseTimesUpView.Received -= value; }

    /// <summary>Whether the answer was right; so for the next one.</summary>
    internal readonly RemoteCall<bool> CloseExplanationView = view.Call<bool>("OnCloseExplanationView", Way.AnyToHost);

    internal readonly RemoteCall<bool> SendCloseExplanationView = view.Call<bool>("OnSendCloseExplanationView", Way.HostToAll);
    public event Action<bool>? SendCloseExplanationViewEvent { add => SendCloseExplanationView.Received += value; remove => SendCloseExplanationView.Received -= value; }
}
