using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>The table of the game's own remote calls: one line each, with its name between the devices, its arguments and its <see cref="Way"/>.</summary>
/// <remarks>
/// <see cref="PhotonModel"/> is this table. A screen asks and hears:
/// <code>
/// PhotonModel.SelectCategoryEvent.Send(id, isRandom);
/// Hear(CategorySelected, PhotonModel.SelectCategoryEvent);     // until the screen is left
/// </code>
/// What a call does before any screen hears it stands in <see cref="PhotonModel"/>, too. Calls keep their names between versions: devices of different
/// ones may meet in a room.
/// </remarks>
public abstract class RpcDispatcher(RoomView view) : SceneObject
{
    /// <summary>The device that sent the call that is being handled.</summary>
    protected string Sender => view.Sender?.UserId ?? "";

    // The lobby, and the start.

    /// <summary>Whether the game has started.</summary>
    public RemoteCall<bool> HostPlayerChanged { get; } = view.Call<bool>("OnHostPlayerChanged", Way.MasterToAll);

    public RemoteCall HostPlayerLeaveRoom { get; } = view.Call("OnHostPlayerLeaveRoom", Way.HostToAllAndLater);

    /// <summary>The ids of the sides that the sending device claims. The host gives them; all devices hear of it.</summary>
    public RemoteCall<int[]> SelectRemotePlayer { get; } = view.Call<int[]>("OnSelectRemotePlayer", Way.AnyToAll);

    /// <summary>JSON: per cell of the lobby, the device that picks it.</summary>
    public RemoteCall<string> UpdateRemotePlayerStatus { get; } = view.Call<string>("OnUpdateRemotePlayerStatus", Way.AnyToHost);

    /// <summary>The same picks, and the device that sent them.</summary>
    public RemoteCall<string, string> SendRemotePlayerStatusEvent { get; } = view.Call<string, string>("OnSendRemotePlayerStatus", Way.HostToAll);

    /// <summary>JSON: per id of a freed side, the device that had it. Empty when it had none.</summary>
    public RemoteCall<string> OnRemoveRemotePlayer { get; } = view.Call<string>("OnRemoveRemotePlayer", Way.HostToAll);

    /// <summary>JSON: the sides in their new order.</summary>
    public RemoteCall<string> OnShufflePlayers { get; } = view.Call<string>("OnShufflePlayers", Way.HostToAll);

    public RemoteCall StartGameEvent { get; } = view.Call("OnStartNewGame", Way.HostToAll);

    // Rounds and turns.

    public RemoteCall SendStartNewTurnEvent { get; } = view.Call("OnStartNewTurn", Way.AnyToHost);

    /// <summary>The first side, and whether its turn is a final round.</summary>
    public RemoteCall<Player, bool> SendStartNewRoundEvent { get; } = view.Call<Player, bool>("OnSendStartNewRound", Way.HostToAll);

    public RemoteCall<Player> SetNextPlayerEvent { get; } = view.Call<Player>("OnSetNextPlayer", Way.HostToAll);

    /// <summary>Whether it is a final round; so for the next two.</summary>
    public RemoteCall<bool> SendTurnStartedEvent { get; } = view.Call<bool>("OnSendTurnStarted", Way.HostToAll);
    public RemoteCall<bool> SendTurnContinuedEvent { get; } = view.Call<bool>("OnSendTurnContinued", Way.HostToAll);
    public RemoteCall<bool> SendFinalRoundStartedEvent { get; } = view.Call<bool>("OnSendFinalRoundStarted", Way.HostToAll);

    public RemoteCall SendFinalRoundContinuedEvent { get; } = view.Call("OnSendFinalRoundContinued", Way.HostToAllAndLater);
    public RemoteCall SendRoundCompletedEvent { get; } = view.Call("OnSendRoundCompleted", Way.HostToAll);
    public RemoteCall SendGameCompletedEvent { get; } = view.Call("OnSendGameCompleted", Way.HostToAll);

    /// <summary>The view that the sender is about to move to; so for the next three.</summary>
    public RemoteCall<string> ButtonNextPlayerTappedEvent { get; } = view.Call<string>("OnButtonNextPlayerTappedEvent", Way.AnyToHost);
    public RemoteCall<string> MoveToNextTurnEvent { get; } = view.Call<string>("OnSendNextPlayerTurn", Way.HostToAllAndLater);
    public RemoteCall<string> ButtonContinuePlayerTappedEvent { get; } = view.Call<string>("OnButtonContinuePlayerTappedEvent", Way.AnyToHost);
    public RemoteCall<string> ContinueTurnEvent { get; } = view.Call<string>("OnSendContinuePlayerTurn", Way.HostToAll);

    /// <summary>JSON: the sides' ids, best first.</summary>
    public RemoteCall<string> SendPlayersRankingEvent { get; } = view.Call<string>("OnSendPlayersRanking", Way.HostToAll);

    /// <summary>The current side's new total.</summary>
    public RemoteCall<int> SendPointsAddedEvent { get; } = view.Call<int>("OnSendPointsAdded", Way.HostToAll);

    // Categories, questions, answers.

    public RemoteCall SelectRollADiceEvent { get; } = view.Call("OnSelectRollADice", Way.TurnToHost);

    /// <summary>The category's id, and whether it came from the random choice.</summary>
    public RemoteCall<int, bool> SelectCategoryEvent { get; } = view.Call<int, bool>("OnSelectCategory", Way.TurnToHost);

    /// <summary>JSON of a <see cref="SendCategoryData"/>.</summary>
    public RemoteCall<string> SetCurrentCategoryDataEvent { get; } = view.Call<string>("OnSendCurrentCategoryData", Way.HostToAll);

    /// <summary>The category's id and the ring's colour.</summary>
    public RemoteCall<int, string> SelectRingCategoryEvent { get; } = view.Call<int, string>("OnSelectRingCategory", Way.TurnToHost);

    /// <summary>JSON of a <see cref="SendCategoryData"/>.</summary>
    public RemoteCall<string> SetCurrentRingCategoryDataEvent { get; } = view.Call<string>("OnSendCurrentRingCategoryData", Way.HostToAll);

    public RemoteCall SelectRingQuestionEvent { get; } = view.Call("OnSelectRingQuestion", Way.TurnToHost);
    public RemoteCall MoveToRingQuestionEvent { get; } = view.Call("OnMoveToRingQuestion", Way.HostToAll);
    public RemoteCall SelectQuestionEvent { get; } = view.Call("OnSelectQuestion", Way.TurnToHost);
    public RemoteCall SelectRandomQuestionEvent { get; } = view.Call("OnRandomSelectQuestion", Way.TurnToHost);
    public RemoteCall SelectFinalRoundQuestionEvent { get; } = view.Call("OnSelectFinalRoundQuestion", Way.TurnToHost);

    /// <summary>JSON of a <see cref="QuestionData"/>.</summary>
    public RemoteCall<string> SetQuestionDataEvent { get; } = view.Call<string>("OnSendQuestionData", Way.HostToAll);

    public RemoteCall ShowQuestionEvent { get; } = view.Call("OnShowQuestion", Way.HostToAll);
    public RemoteCall SendNoBoostGivenEvent { get; } = view.Call("OnSendNoBoostGiven", Way.HostToAll);
    public RemoteCall SendPreQuestionBoostEvent { get; } = view.Call("OnSendPreQuestionBoost", Way.HostToAll);

    /// <summary>The answer's letter; so for the next one.</summary>
    public RemoteCall<string> SubmitAnswerEvent { get; } = view.Call<string>("OnSubmitAnswer", Way.TurnToHost);
    public RemoteCall<string> SelectAnswerEvent { get; } = view.Call<string>("OnSelectAnswer", Way.HostToAll);

    public RemoteCall<AnswerResultData> SendAnswerResultEvent { get; } = view.Call<AnswerResultData>("OnSendAnswerResult", Way.HostToAll);

    /// <summary>The side's id and the ring's colour.</summary>
    public RemoteCall<int, string> RingCollectedEvent { get; } = view.Call<int, string>("OnRingCollected", Way.HostToAll);

    public RemoteCall<int> SetQuestionStatisticsEvent { get; } = view.Call<int>("OnSetQuestionStatistics", Way.HostToAll);
    public RemoteCall SelectGoldenQuestionEvent { get; } = view.Call("OnSelectGoldenQuestion", Way.HostToAll);

    // Assists. The numbers are what the side has left.

    public RemoteCall SelectTimeAssistEvent { get; } = view.Call("OnSelectTimeAssist", Way.TurnToHost);
    public RemoteCall<int> SendTimeAssistEvent { get; } = view.Call<int>("OnSendTimeAssist", Way.HostToAll);
    public RemoteCall SelectSkipAssistEvent { get; } = view.Call("OnSelectSkipAssist", Way.TurnToHost);
    public RemoteCall<int> SendSkipAssistEvent { get; } = view.Call<int>("OnSendSkipAssist", Way.HostToAll);
    public RemoteCall SelectFiftyFiftyAssistEvent { get; } = view.Call("OnSelectFiftyFiftyAssist", Way.TurnToHost);

    /// <summary>JSON: the letters that go; empty for a ring question.</summary>
    public RemoteCall<string, int> SendFiftyFiftyAssistEvent { get; } = view.Call<string, int>("OnSendFiftyFiftyAssist", Way.HostToAll);

    /// <summary>Whether they came from the boost before a question.</summary>
    public RemoteCall<bool> SendAssistsAwardedEvent { get; } = view.Call<bool>("OnSendAssistsAwarded", Way.HostToAll);

    public RemoteCall<Player> SendUpdatedAssistsEvent { get; } = view.Call<Player>("OnSendUpdatedAssists", Way.HostToAll);

    // The board.

    public RemoteCall<Board.Type> SelectBoardType { get; } = view.Call<Board.Type>("OnSelectBoardType", Way.TurnToHost);
    public RemoteCall<Board.Type> SelectBoardTypeEvent { get; } = view.Call<Board.Type>("OnSendBoardType", Way.HostToAll);
    public RemoteCall SelectVitualBoard { get; } = view.Call("OnSelectVitualBoard", Way.TurnToHost);
    public RemoteCall MoveToVirtualBoardEvent { get; } = view.Call("OnMoveToVirtualBoard", Way.HostToAll);

    /// <summary>JSON of a <see cref="SendBoardCategoryData"/>; so for the next one.</summary>
    public RemoteCall<string> SelectBoardCategory { get; } = view.Call<string>("OnSelectBoardCategory", Way.TurnToHost);
    public RemoteCall<string> ChooseBoardCategoryEvent { get; } = view.Call<string>("OnChooseBoardCategory", Way.HostToAll);

    public RemoteCall ButtonBackTappedEvent { get; } = view.Call("OnButtonBackTapped", Way.TurnToHost);
    public RemoteCall GoToBackViewEvent { get; } = view.Call("OnGoToBackView", Way.HostToAll);

    // The turn's time, and overlays.

    /// <summary>Seconds left.</summary>
    public RemoteCall<int> SendTurnTimerUpdatedEvent { get; } = view.Call<int>("OnSendTurnTimerUpdated", Way.HostToAll);

    /// <summary>Seconds of a new turn.</summary>
    public RemoteCall<int> SendSetTurnTimerEvent { get; } = view.Call<int>("OnSendSetTurnTimer", Way.HostToAll);

    public RemoteCall TurnTimeOutEvent { get; } = view.Call("OnTurnTimeOut", Way.HostToAllAndLater);

    /// <summary>Whether the answer pad is on, and the sender's side.</summary>
    public RemoteCall<bool, int> SetControllerViewEvent { get; } = view.Call<bool, int>("OnSetControllerView", Way.AnyToHost);

    public RemoteCall CloseTimesUpView { get; } = view.Call("OnCloseTimesUpView", Way.AnyToHost);
    public RemoteCall SendCloseTimesUpViewEvent { get; } = view.Call("OnSendCloseTimesUpView", Way.HostToAll);

    /// <summary>Whether the answer was right; so for the next one.</summary>
    public RemoteCall<bool> CloseExplanationView { get; } = view.Call<bool>("OnCloseExplanationView", Way.AnyToHost);
    public RemoteCall<bool> SendCloseExplanationViewEvent { get; } = view.Call<bool>("OnSendCloseExplanationView", Way.HostToAll);
}
