using Quillory.Data.Rooms;
using Quillory.Engine.Scenes;
using Quillory.Online.Rooms;

namespace Quillory.Online;

/// <summary>The table of the game's own remote calls. Only <see cref="PhotonModel"/> uses it; everybody else hears that model's events.</summary>
/// <remarks>
/// A request goes to the host, a broadcast from the host to every device. A player travels as the bytes of
/// <see cref="Data.Serialization.SerializePlayerData"/>; a text that is JSON says so.
/// </remarks>
public sealed class RpcDispatcher(RoomView view, Scene scene)
{
    private const float cooldownSecs = 2;
    private double activeTime;

    /// <summary>Who sent the call that is being handled.</summary>
    public RoomMember? Sender => view.Sender;

    // Lobby, start of the game, host.
    public readonly RemoteCall<bool> OnHostPlayerChanged = view.Call<bool>("OnHostPlayerChanged");
    public readonly RemoteCall OnHostPlayerLeaveRoom = view.Call("OnHostPlayerLeaveRoom");
    /// <summary>The ids of the players that the sending device claims.</summary>
    public readonly RemoteCall<int[]> OnSelectRemotePlayer = view.Call<int[]>("OnSelectRemotePlayer");
    /// <summary>JSON: per cell of the lobby, the device that picks it.</summary>
    public readonly RemoteCall<string> OnUpdateRemotePlayerStatus = view.Call<string>("OnUpdateRemotePlayerStatus");
    /// <summary>The same picks, and the device that sent them.</summary>
    public readonly RemoteCall<string, string> OnSendRemotePlayerStatus = view.Call<string, string>("OnSendRemotePlayerStatus");
    /// <summary>JSON: per id of a freed player, the device that had it. Empty when it had none.</summary>
    public readonly RemoteCall<string> OnRemoveRemotePlayer = view.Call<string>("OnRemoveRemotePlayer");
    /// <summary>JSON: the players in their new order.</summary>
    public readonly RemoteCall<string> OnShufflePlayers = view.Call<string>("OnShufflePlayers");
    public readonly RemoteCall OnStartNewGame = view.Call("OnStartNewGame");

    // Rounds and turns.
    public readonly RemoteCall<byte[], bool> OnSendStartNewRound = view.Call<byte[], bool>("OnSendStartNewRound");
    public readonly RemoteCall<byte[]> OnSetNextPlayer = view.Call<byte[]>("OnSetNextPlayer");
    public readonly RemoteCall<bool> OnSendTurnStarted = view.Call<bool>("OnSendTurnStarted");
    public readonly RemoteCall<bool> OnSendTurnContinued = view.Call<bool>("OnSendTurnContinued");
    public readonly RemoteCall<bool> OnSendFinalRoundStarted = view.Call<bool>("OnSendFinalRoundStarted");
    public readonly RemoteCall OnSendFinalRoundContinued = view.Call("OnSendFinalRoundContinued");
    public readonly RemoteCall OnSendRoundCompleted = view.Call("OnSendRoundCompleted");
    public readonly RemoteCall OnSendGameCompleted = view.Call("OnSendGameCompleted");
    public readonly RemoteCall OnStartNewTurn = view.Call("OnStartNewTurn");
    /// <summary>The view that the sender is about to move to; so for the next three.</summary>
    public readonly RemoteCall<string> OnButtonNextPlayerTappedEvent = view.Call<string>("OnButtonNextPlayerTappedEvent");
    public readonly RemoteCall<string> OnSendNextPlayerTurn = view.Call<string>("OnSendNextPlayerTurn");
    public readonly RemoteCall<string> OnButtonContinuePlayerTappedEvent = view.Call<string>("OnButtonContinuePlayerTappedEvent");
    public readonly RemoteCall<string> OnSendContinuePlayerTurn = view.Call<string>("OnSendContinuePlayerTurn");
    /// <summary>JSON: the players' ids, best first.</summary>
    public readonly RemoteCall<string> OnSendPlayersRanking = view.Call<string>("OnSendPlayersRanking");
    public readonly RemoteCall<int> OnSendPointsAdded = view.Call<int>("OnSendPointsAdded");

    // Categories, questions, answers.
    public readonly RemoteCall OnSelectRollADice = view.Call("OnSelectRollADice");
    /// <summary>The category's id, and whether it came from the random choice.</summary>
    public readonly RemoteCall<int, bool> OnSelectCategory = view.Call<int, bool>("OnSelectCategory");
    /// <summary>JSON of a <see cref="Data.SendCategoryData"/>.</summary>
    public readonly RemoteCall<string> OnSendCurrentCategoryData = view.Call<string>("OnSendCurrentCategoryData");
    /// <summary>The category's id and the ring's colour.</summary>
    public readonly RemoteCall<int, string> OnSelectRingCategory = view.Call<int, string>("OnSelectRingCategory");
    /// <inheritdoc cref="OnSendCurrentCategoryData"/>
    public readonly RemoteCall<string> OnSendCurrentRingCategoryData = view.Call<string>("OnSendCurrentRingCategoryData");
    public readonly RemoteCall OnSelectRingQuestion = view.Call("OnSelectRingQuestion");
    public readonly RemoteCall OnMoveToRingQuestion = view.Call("OnMoveToRingQuestion");
    public readonly RemoteCall OnSelectQuestion = view.Call("OnSelectQuestion");
    public readonly RemoteCall OnRandomSelectQuestion = view.Call("OnRandomSelectQuestion");
    public readonly RemoteCall OnSelectFinalRoundQuestion = view.Call("OnSelectFinalRoundQuestion");
    /// <summary>JSON of a <see cref="Data.QuestionData"/>.</summary>
    public readonly RemoteCall<string> OnSendQuestionData = view.Call<string>("OnSendQuestionData");
    public readonly RemoteCall OnShowQuestion = view.Call("OnShowQuestion");
    public readonly RemoteCall OnSendNoBoostGiven = view.Call("OnSendNoBoostGiven");
    public readonly RemoteCall OnSendPreQuestionBoost = view.Call("OnSendPreQuestionBoost");
    /// <summary>The answer's letter.</summary>
    public readonly RemoteCall<string> OnSubmitAnswer = view.Call<string>("OnSubmitAnswer");
    /// <inheritdoc cref="OnSubmitAnswer"/>
    public readonly RemoteCall<string> OnSelectAnswer = view.Call<string>("OnSelectAnswer");
    /// <summary>JSON of an <see cref="Data.AnswerResultData"/>.</summary>
    public readonly RemoteCall<string> OnSendAnswerResult = view.Call<string>("OnSendAnswerResult");
    /// <summary>The player's id and the ring's colour.</summary>
    public readonly RemoteCall<int, string> OnRingCollected = view.Call<int, string>("OnRingCollected");
    public readonly RemoteCall<int> OnSetQuestionStatistics = view.Call<int>("OnSetQuestionStatistics");
    public readonly RemoteCall OnSelectGoldenQuestion = view.Call("OnSelectGoldenQuestion");

    // Assists. The numbers are what the player has left.
    public readonly RemoteCall OnSelectTimeAssist = view.Call("OnSelectTimeAssist");
    public readonly RemoteCall<int> OnSendTimeAssist = view.Call<int>("OnSendTimeAssist");
    public readonly RemoteCall OnSelectSkipAssist = view.Call("OnSelectSkipAssist");
    public readonly RemoteCall<int> OnSendSkipAssist = view.Call<int>("OnSendSkipAssist");
    public readonly RemoteCall OnSelectFiftyFiftyAssist = view.Call("OnSelectFiftyFiftyAssist");
    /// <summary>JSON: the letters that go; empty for a ring question.</summary>
    public readonly RemoteCall<string, int> OnSendFiftyFiftyAssist = view.Call<string, int>("OnSendFiftyFiftyAssist");
    public readonly RemoteCall<bool> OnSendAssistsAwarded = view.Call<bool>("OnSendAssistsAwarded");
    public readonly RemoteCall<byte[]> OnSendUpdatedAssists = view.Call<byte[]>("OnSendUpdatedAssists");

    // Board.
    /// <summary>The name of a <see cref="Data.Board.Type"/>.</summary>
    public readonly RemoteCall<string> OnSelectBoardType = view.Call<string>("OnSelectBoardType");
    /// <inheritdoc cref="OnSelectBoardType"/>
    public readonly RemoteCall<string> OnSendBoardType = view.Call<string>("OnSendBoardType");
    public readonly RemoteCall OnSelectVitualBoard = view.Call("OnSelectVitualBoard");
    public readonly RemoteCall OnMoveToVirtualBoard = view.Call("OnMoveToVirtualBoard");
    /// <summary>JSON of a <see cref="Data.SendBoardCategoryData"/>.</summary>
    public readonly RemoteCall<string> OnSelectBoardCategory = view.Call<string>("OnSelectBoardCategory");
    /// <inheritdoc cref="OnSelectBoardCategory"/>
    public readonly RemoteCall<string> OnChooseBoardCategory = view.Call<string>("OnChooseBoardCategory");
    public readonly RemoteCall OnButtonBackTapped = view.Call("OnButtonBackTapped");
    public readonly RemoteCall OnGoToBackView = view.Call("OnGoToBackView");

    // Turn timer and overlays.
    public readonly RemoteCall<int> OnSendTurnTimerUpdated = view.Call<int>("OnSendTurnTimerUpdated");
    public readonly RemoteCall<int> OnSendSetTurnTimer = view.Call<int>("OnSendSetTurnTimer");
    public readonly RemoteCall OnTurnTimeOut = view.Call("OnTurnTimeOut");
    /// <summary>Whether the answer pad is on, and the sender's player.</summary>
    public readonly RemoteCall<bool, int> OnSetControllerView = view.Call<bool, int>("OnSetControllerView");
    public readonly RemoteCall OnCloseTimesUpView = view.Call("OnCloseTimesUpView");
    public readonly RemoteCall OnSendCloseTimesUpView = view.Call("OnSendCloseTimesUpView");
    /// <summary>Whether the answer was right.</summary>
    public readonly RemoteCall<bool> OnCloseExplanationView = view.Call<bool>("OnCloseExplanationView");
    /// <inheritdoc cref="OnCloseExplanationView"/>
    public readonly RemoteCall<bool> OnSendCloseExplanationView = view.Call<bool>("OnSendCloseExplanationView");

    public void SendCloseTimesUpView()
    {
        if (HasCooledDown())
            OnSendCloseTimesUpView.Send(To.All);
    }

    public void SendCloseExplanationView(bool isCorrectAnswer)
    {
        if (HasCooledDown())
            OnSendCloseExplanationView.Send(To.All, isCorrectAnswer);
    }

    /// <summary>Several devices tap the same overlay away: either overlay closes once in two seconds.</summary>
    private bool HasCooledDown()
    {
        if (activeTime > scene.Time)
            return false;
        activeTime = scene.Time + cooldownSecs;
        return true;
    }
}
