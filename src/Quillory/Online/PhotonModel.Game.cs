using Quillory.Data;
using Quillory.Online.Rooms;

namespace Quillory.Online;

public sealed partial class PhotonModel
{
    /// <summary>By then a property that was written before a call has come round.</summary>
    private const float PropertyTime = 0.5f;

    /// <summary>The broadcasts of the game are the host's: from another device they go nowhere.</summary>
    private To AllFromHost => IsHost ? To.All : To.Nobody;

    private To AllAndLaterFromHost => IsHost ? To.AllAndLater : To.Nobody;

    // Raised on the host alone, when any device asks.
    public event Action? SendStartNewTurnEvent;
    public event Action? SelectRollADiceEvent;
    /// <summary>Category id, and whether it came from the random choice.</summary>
    public event Action<int, bool>? SelectCategoryEvent;
    public event Action? SelectRandomQuestionEvent;
    public event Action? SelectQuestionEvent;
    public event Action? SelectFinalRoundQuestionEvent;
    public event Action? SelectTimeAssistEvent;
    public event Action? SelectSkipAssistEvent;
    public event Action? SelectFiftyFiftyAssistEvent;
    /// <summary>Category id and ring colour.</summary>
    public event Action<int, string>? SelectRingCategoryEvent;
    public event Action<string>? SubmitAnswerEvent;
    public event Action? SelectRingQuestionEvent;
    /// <summary>Whether the answer pad is on, and the asking device's player.</summary>
    public event Action<bool, int>? SetControllerViewEvent;
    public event Action? StartNewRoundEvent;

    // Raised on every device, the host included.
    public event Action<int[]>? SetRemotePlayersEvent;
    /// <summary>JSON of the lobby's picks, and the device that sent them.</summary>
    public event Action<string, string>? SendRemotePlayerStatusEvent;
    /// <summary>JSON of the freed players; empty when there were none.</summary>
    public event Action<string>? OnRemoveRemotePlayer;
    public event Action<string>? OnShufflePlayers;
    public event Action? StartGameEvent;
    public event Action<Player, bool>? SendStartNewRoundEvent;
    public event Action<Player>? SetNextPlayerEvent;
    public event Action<bool>? SendTurnStartedEvent;
    public event Action<bool>? SendTurnContinuedEvent;
    public event Action<bool>? SendFinalRoundStartedEvent;
    public event Action? SendFinalRoundContinuedEvent;
    public event Action? SendRoundCompletedEvent;
    public event Action? SendGameCompletedEvent;
    public event Action<string>? MoveToNextTurnEvent;
    public event Action<string>? ContinueTurnEvent;
    public event Action<string>? SendPlayersRankingEvent;
    /// <summary>The current player's new total.</summary>
    public event Action<int>? SendPointsAddedEvent;
    public event Action<string>? SetCurrentCategoryDataEvent;
    public event Action<string>? SetCurrentRingCategoryDataEvent;
    public event Action? MoveToRingQuestionEvent;
    public event Action<string>? SetQuestionDataEvent;
    public event Action? ShowQuestionEvent;
    public event Action? SendNoBoostGivenEvent;
    public event Action? SendPreQuestionBoostEvent;
    public event Action<string>? SelectAnswerEvent;
    public event Action<AnswerResultData>? SendAnswerResultEvent;
    public event Action<int, string>? RingCollectedEvent;
    public event Action<int>? SetQuestionStatisticsEvent;
    public event Action? SelectGoldenQuestionEvent;
    public event Action<int>? SendTimeAssistEvent;
    public event Action<int>? SendSkipAssistEvent;
    /// <summary>JSON of the letters that go, or empty; and how many the player has left.</summary>
    public event Action<string, int>? SendFiftyFiftyAssistEvent;
    public event Action<bool>? SendAssistsAwardedEvent;
    public event Action<Player>? SendUpdatedAssistsEvent;
    public event Action<Board.Type>? SelectBoardTypeEvent;
    public event Action? MoveToVirtualBoardEvent;
    public event Action<string>? ChooseBoardCategoryEvent;
    public event Action? GoToBackViewEvent;
    public event Action<int>? SendTurnTimerUpdatedEvent;
    public event Action<int>? SendSetTurnTimerEvent;
    public event Action? TurnTimeOutEvent;
    public event Action? SendCloseTimesUpViewEvent;
    public event Action<bool>? SendCloseExplanationViewEvent;

    /// <summary>The game ended on this device; no call travels.</summary>
    public event Action? FinishGameEvent;

#pragma warning disable CS0067
    /// <summary>A device wants the turn timer stopped or started. Nobody asks for that yet.</summary>
    public event Action<bool>? UpdateTurnTimerEvent;
#pragma warning restore CS0067

    // Requests to the host.
    public void StartNewTurn() => RpcDispatcher.OnStartNewTurn.Send(To.Host);
    public void SelectRollADice() => RpcDispatcher.OnSelectRollADice.Send(To.Host);
    public void SelectCategory(int categoryId, bool isRandom) => RpcDispatcher.OnSelectCategory.Send(To.Host, categoryId, isRandom);
    public void SelectRandomQuestion() => RpcDispatcher.OnRandomSelectQuestion.Send(To.Host);

    public void SelectQuestion()
    {
        Log($"SelectQuestion, isHost: {IsHost}");
        RpcDispatcher.OnSelectQuestion.Send(To.Host);
    }

    public void SelectFinalRoundQuestion() => RpcDispatcher.OnSelectFinalRoundQuestion.Send(To.Host);
    public void SelectTimeAssist() => RpcDispatcher.OnSelectTimeAssist.Send(To.Host);
    public void SelectSkipAssist() => RpcDispatcher.OnSelectSkipAssist.Send(To.Host);
    public void SelectFiftyFiftyAssist() => RpcDispatcher.OnSelectFiftyFiftyAssist.Send(To.Host);
    public void SelectRingCategory(int categoryId, string ringColor) => RpcDispatcher.OnSelectRingCategory.Send(To.Host, categoryId, ringColor);
    public void SubmitAnswer(string answer) => RpcDispatcher.OnSubmitAnswer.Send(To.Host, answer);
    public void SelectRingQuestion() => RpcDispatcher.OnSelectRingQuestion.Send(To.Host);
    public void ButtonNextPlayerTappedEvent(string viewName) => RpcDispatcher.OnButtonNextPlayerTappedEvent.Send(To.Host, viewName);
    public void ButtonContinuePlayerTappedEvent(string viewName) => RpcDispatcher.OnButtonContinuePlayerTappedEvent.Send(To.Host, viewName);
    public void ButtonBackTappedEvent() => RpcDispatcher.OnButtonBackTapped.Send(To.Host);
    public void CloseTimesUpView() => RpcDispatcher.OnCloseTimesUpView.Send(To.Host);
    public void CloseExplanationView(bool isCorrectAnswer) => RpcDispatcher.OnCloseExplanationView.Send(To.Host, isCorrectAnswer);
    public void SelectBoardType(Board.Type board) => RpcDispatcher.OnSelectBoardType.Send(To.Host, board.ToString());
    public void SelectVitualBoard() => RpcDispatcher.OnSelectVitualBoard.Send(To.Host);
    public void SelectBoardCategory(string json) => RpcDispatcher.OnSelectBoardCategory.Send(To.Host, json);
    public void SetControllerView(bool isSelected, int playerId) => RpcDispatcher.OnSetControllerView.Send(To.Host, isSelected, playerId);
    public void UpdateRemotePlayerStatus(string json) => RpcDispatcher.OnUpdateRemotePlayerStatus.Send(To.Host, json);

    /// <summary>Claims players for this device. The host gives them; all devices hear of it.</summary>
    public void SelectRemotePlayer(List<int> playerIds) => RpcDispatcher.OnSelectRemotePlayer.Send(To.All, [.. playerIds]);

    // Broadcasts of the host.
    public void ShufflePlayers(string json) => RpcDispatcher.OnShufflePlayers.Send(AllFromHost, json);

    public void StartNewGame()
    {
        if (!IsHost)
            return;
        client.CloseToNewMembers();
        RpcDispatcher.OnStartNewGame.Send(To.All);
    }

    public void SendCurrentCategoryData(string json)
    {
        if (!IsHost)
            return;
        ClearRoomProperties();
        RpcDispatcher.OnSendCurrentCategoryData.Send(To.All, json);
    }

    public void SendQuestionData(string json)
    {
        if (!IsHost)
            return;
        Log($"SendQuestionData: {json}");
        SetPhotonRoomCustomProperties(PhotonData.currentQuestion, json);
        RpcDispatcher.OnSendQuestionData.Send(To.All, json);
    }

    public void ShowQuestion() => RpcDispatcher.OnShowQuestion.Send(AllFromHost);
    public void SendAnswerResult(AnswerResultData result) => RpcDispatcher.OnSendAnswerResult.Send(AllFromHost, Serialization.SerializeObject(result));
    public void SendAssistsAwarded(bool isPreQuestionBonus) => RpcDispatcher.OnSendAssistsAwarded.Send(AllFromHost, isPreQuestionBonus);
    public void SendRoundCompleted() => RpcDispatcher.OnSendRoundCompleted.Send(AllFromHost);
    public void SendTurnStarted(bool isFinalRound) => RpcDispatcher.OnSendTurnStarted.Send(AllFromHost, isFinalRound);
    public void SendTurnContinued(bool isFinalRound) => RpcDispatcher.OnSendTurnContinued.Send(AllFromHost, isFinalRound);

    public void SendFinalRoundStarted(bool isFinalRound)
    {
        Log($"SendFinalRoundStarted {isFinalRound}");
        RpcDispatcher.OnSendFinalRoundStarted.Send(AllFromHost, isFinalRound);
    }

    public void SendFinalRoundContinued() => RpcDispatcher.OnSendFinalRoundContinued.Send(AllAndLaterFromHost);

    public void SetNextPlayer(Player player)
    {
        if (!IsHost)
            return;
        SetTurnPlayerToRoom(GetRemotePlayer(player.UserId), player.UserId);
        RpcDispatcher.OnSetNextPlayer.Send(To.All, Serialization.SerializePlayerData(player));
    }

    public void SendStartNewRound(Player player, bool isFinalRound)
    {
        if (!IsHost)
            return;
        SetTurnPlayerToRoom(GetRemotePlayer(player.UserId), player.UserId);
        RpcDispatcher.OnSendStartNewRound.Send(To.All, Serialization.SerializePlayerData(player), isFinalRound);
    }

    public void SendTimeAssist(int amount) => RpcDispatcher.OnSendTimeAssist.Send(AllFromHost, amount);
    public void SendSkipAssist(bool isRing, int amount) => RpcDispatcher.OnSendSkipAssist.Send(AllFromHost, amount);
    public void SendFiftyFiftyAssist(string answers, int amount) => RpcDispatcher.OnSendFiftyFiftyAssist.Send(AllFromHost, answers, amount);
    public void SendFiftyFiftyAssist(int amount) => SendFiftyFiftyAssist("", amount);
    public void SendCurrentRingCategoryData(string json) => RpcDispatcher.OnSendCurrentRingCategoryData.Send(AllFromHost, json);
    public void RingCollected(int playerId, string ringColor) => RpcDispatcher.OnRingCollected.Send(AllFromHost, playerId, ringColor);
    public void SendPlayersRanking(string json) => RpcDispatcher.OnSendPlayersRanking.Send(AllFromHost, json);
    public void SendGameCompleted() => RpcDispatcher.OnSendGameCompleted.Send(AllFromHost);
    public void SendNoBoostGiven() => RpcDispatcher.OnSendNoBoostGiven.Send(AllFromHost);
    public void SendPreQuestionBoost() => RpcDispatcher.OnSendPreQuestionBoost.Send(AllFromHost);
    public void OnTurnTimerUpdate(int seconds) => RpcDispatcher.OnSendTurnTimerUpdated.Send(AllFromHost, seconds);
    public void OnSetTurnTimer(int seconds) => RpcDispatcher.OnSendSetTurnTimer.Send(AllFromHost, seconds);
    public void TurnTimeOut() => RpcDispatcher.OnTurnTimeOut.Send(AllAndLaterFromHost);
    /// <param name="total">The current player's new total.</param>
    public void OnPointsUpdated(int total) => RpcDispatcher.OnSendPointsAdded.Send(AllFromHost, total);
    public void SendUpdatedAssists(Player player) => RpcDispatcher.OnSendUpdatedAssists.Send(AllFromHost, Serialization.SerializePlayerData(player));
    public void SetQuestionStatistics(int value) => RpcDispatcher.OnSetQuestionStatistics.Send(AllFromHost, value);
    public void SelectGoldenQuestion() => RpcDispatcher.OnSelectGoldenQuestion.Send(AllFromHost);

    // On this device alone.
    public void StartNewRound()
    {
        if (IsHost)
            After(1, () => StartNewRoundEvent?.Invoke());
    }

    public void LocalFinishGame()
    {
        IsFinishGame = true;
        FinishGameEvent?.Invoke();
    }

    /// <summary>Connects every call with its event. Outside a room none arrives.</summary>
    private void ListenToCalls()
    {
        var rpc = RpcDispatcher;
        rpc.OnHostPlayerChanged.Received += OnHostPlayerChanged;
        rpc.OnHostPlayerLeaveRoom.Received += () =>
        {
            if (!IsFinishGame)
                HostPlayerLeaveRoomEvent?.Invoke();
        };

        rpc.OnStartNewTurn.Received += () => SendStartNewTurnEvent?.Invoke();
        rpc.OnSelectRollADice.Received += () => SelectRollADiceEvent?.Invoke();
        rpc.OnSelectCategory.Received += (id, isRandom) => SelectCategoryEvent?.Invoke(id, isRandom);
        rpc.OnRandomSelectQuestion.Received += () => SelectRandomQuestionEvent?.Invoke();
        rpc.OnSelectQuestion.Received += () => Logged("OnSelectQuestionEvent", SelectQuestionEvent);
        rpc.OnSelectFinalRoundQuestion.Received += () => Logged("OnSelectFinalRoundQuestionEvent", SelectFinalRoundQuestionEvent);
        rpc.OnSelectTimeAssist.Received += () => SelectTimeAssistEvent?.Invoke();
        rpc.OnSelectSkipAssist.Received += () => SelectSkipAssistEvent?.Invoke();
        rpc.OnSelectFiftyFiftyAssist.Received += () => SelectFiftyFiftyAssistEvent?.Invoke();
        rpc.OnSelectRingCategory.Received += (id, colour) => SelectRingCategoryEvent?.Invoke(id, colour);
        rpc.OnSetControllerView.Received += (isOn, playerId) => SetControllerViewEvent?.Invoke(isOn, playerId);

        // Requests that the host passes on to all. The host's own event comes behind everybody's.
        rpc.OnSubmitAnswer.Received += answer =>
        {
            rpc.OnSelectAnswer.Send(To.All, answer);
            SubmitAnswerEvent?.Invoke(answer);
        };
        rpc.OnSelectRingQuestion.Received += () =>
        {
            rpc.OnMoveToRingQuestion.Send(To.All);
            SelectRingQuestionEvent?.Invoke();
        };
        rpc.OnButtonNextPlayerTappedEvent.Received += view => rpc.OnSendNextPlayerTurn.Send(AllAndLaterFromHost, view);
        rpc.OnButtonContinuePlayerTappedEvent.Received += view => rpc.OnSendContinuePlayerTurn.Send(AllFromHost, view);
        rpc.OnSelectBoardType.Received += board => rpc.OnSendBoardType.Send(AllFromHost, board);
        rpc.OnSelectVitualBoard.Received += () => rpc.OnMoveToVirtualBoard.Send(AllFromHost);
        rpc.OnSelectBoardCategory.Received += json => rpc.OnChooseBoardCategory.Send(AllFromHost, json);
        rpc.OnButtonBackTapped.Received += () => WhenHost(() =>
        {
            ClearRoomProperties();
            rpc.OnGoToBackView.Send(To.All);
        });
        rpc.OnCloseTimesUpView.Received += () => WhenHost(rpc.SendCloseTimesUpView);
        rpc.OnCloseExplanationView.Received += isCorrect => WhenHost(() => rpc.SendCloseExplanationView(isCorrect));
        rpc.OnUpdateRemotePlayerStatus.Received += json => WhenHost(() =>
        {
            SetPhotonRoomCustomProperties(PhotonData.selectedPlayers, json);
            rpc.OnSendRemotePlayerStatus.Send(To.All, json, Sender);
        });
        rpc.OnSelectRemotePlayer.Received += playerIds =>
        {
            if (IsHost)
                SetRemotePlayers(playerIds, Sender);
            After(PropertyTime, () => SetRemotePlayersEvent?.Invoke(playerIds));
        };

        rpc.OnSendRemotePlayerStatus.Received += (json, sender) => SendRemotePlayerStatusEvent?.Invoke(json, sender);
        rpc.OnRemoveRemotePlayer.Received += json => OnRemoveRemotePlayer?.Invoke(json);
        rpc.OnShufflePlayers.Received += json =>
        {
            client.ForgetProperty(PhotonData.selectedPlayers);
            OnShufflePlayers?.Invoke(json);
        };
        rpc.OnStartNewGame.Received += () =>
        {
            IsGameStart = true;
            StartGameEvent?.Invoke();
        };
        rpc.OnSendStartNewRound.Received += (bytes, isFinalRound) => WithPlayer(bytes, player => SendStartNewRoundEvent?.Invoke(player, isFinalRound));
        rpc.OnSetNextPlayer.Received += bytes => Cleared(() => WithPlayer(bytes, SetNextPlayerEvent));
        rpc.OnSendTurnStarted.Received += isFinalRound => Cleared(() => SendTurnStartedEvent?.Invoke(isFinalRound));
        rpc.OnSendTurnContinued.Received += isFinalRound => SendTurnContinuedEvent?.Invoke(isFinalRound);
        rpc.OnSendFinalRoundStarted.Received += isFinalRound =>
        {
            Log($"OnSendFinalRoundStartedEvent {isFinalRound}");
            SendFinalRoundStartedEvent?.Invoke(isFinalRound);
        };
        rpc.OnSendFinalRoundContinued.Received += () => SendFinalRoundContinuedEvent?.Invoke();
        rpc.OnSendRoundCompleted.Received += () => SendRoundCompletedEvent?.Invoke();
        rpc.OnSendGameCompleted.Received += () => SendGameCompletedEvent?.Invoke();
        rpc.OnSendNextPlayerTurn.Received += view => Cleared(() => MoveToNextTurnEvent?.Invoke(view));
        rpc.OnSendContinuePlayerTurn.Received += view => Cleared(() => ContinueTurnEvent?.Invoke(view));
        rpc.OnSendPlayersRanking.Received += json => SendPlayersRankingEvent?.Invoke(json);
        rpc.OnSendPointsAdded.Received += total => SendPointsAddedEvent?.Invoke(total);

        rpc.OnSendCurrentCategoryData.Received += json => SetCurrentCategoryDataEvent?.Invoke(json);
        rpc.OnSendCurrentRingCategoryData.Received += json => SetCurrentRingCategoryDataEvent?.Invoke(json);
        rpc.OnMoveToRingQuestion.Received += () => MoveToRingQuestionEvent?.Invoke();
        rpc.OnSendQuestionData.Received += json => SetQuestionDataEvent?.Invoke(json);
        rpc.OnShowQuestion.Received += () => Logged("ShowQuestionEvent", ShowQuestionEvent);
        rpc.OnSendNoBoostGiven.Received += () => Logged("OnSendNoBoostGivenEvent", SendNoBoostGivenEvent);
        rpc.OnSendPreQuestionBoost.Received += () => Logged("OnSendPreQuestionBoostEvent", SendPreQuestionBoostEvent);
        rpc.OnSelectAnswer.Received += answer => SelectAnswerEvent?.Invoke(answer);
        rpc.OnSendAnswerResult.Received += json =>
        {
            if (TryRead(() => Serialization.DeserializeObject<AnswerResultData>(json), out var result))
                SendAnswerResultEvent?.Invoke(result);
        };
        rpc.OnRingCollected.Received += (playerId, colour) => RingCollectedEvent?.Invoke(playerId, colour);
        rpc.OnSetQuestionStatistics.Received += value => SetQuestionStatisticsEvent?.Invoke(value);
        rpc.OnSelectGoldenQuestion.Received += () => SelectGoldenQuestionEvent?.Invoke();

        rpc.OnSendTimeAssist.Received += amount => SendTimeAssistEvent?.Invoke(amount);
        rpc.OnSendSkipAssist.Received += amount => Cleared(() => SendSkipAssistEvent?.Invoke(amount));
        rpc.OnSendFiftyFiftyAssist.Received += (answers, amount) => SendFiftyFiftyAssistEvent?.Invoke(answers, amount);
        rpc.OnSendAssistsAwarded.Received += isPreQuestionBonus => SendAssistsAwardedEvent?.Invoke(isPreQuestionBonus);
        rpc.OnSendUpdatedAssists.Received += bytes => WithPlayer(bytes, SendUpdatedAssistsEvent);

        rpc.OnSendBoardType.Received += name =>
        {
            if (Enum.TryParse<Board.Type>(name, out var board) && Enum.IsDefined(board))
                SelectBoardTypeEvent?.Invoke(board);
            else
                Scene.Log.Error($"[PhotonModel] There is no board '{name}'");
        };
        rpc.OnMoveToVirtualBoard.Received += () => MoveToVirtualBoardEvent?.Invoke();
        rpc.OnChooseBoardCategory.Received += json => ChooseBoardCategoryEvent?.Invoke(json);
        rpc.OnGoToBackView.Received += () => GoToBackViewEvent?.Invoke();

        rpc.OnSendTurnTimerUpdated.Received += seconds => SendTurnTimerUpdatedEvent?.Invoke(seconds);
        rpc.OnSendSetTurnTimer.Received += seconds => SendSetTurnTimerEvent?.Invoke(seconds);
        rpc.OnTurnTimeOut.Received += () => TurnTimeOutEvent?.Invoke();
        rpc.OnSendCloseTimesUpView.Received += () => Cleared(() => SendCloseTimesUpViewEvent?.Invoke());
        rpc.OnSendCloseExplanationView.Received += isCorrect => SendCloseExplanationViewEvent?.Invoke(isCorrect);
    }

    private string Sender => RpcDispatcher.Sender?.UserId ?? "";

    private void OnHostPlayerChanged(bool isGameStart)
    {
        Log("OnHostPlayerChangedEvent");
        OnHostPlayerUpdatedEvent?.Invoke(!IsHostActive, isGameStart);
    }

    private void WhenHost(Action action)
    {
        if (IsHost)
            action();
    }

    private void Cleared(Action raise)
    {
        ClearRoomProperties();
        raise();
    }

    private void Logged(string line, Action? raise)
    {
        Log(line);
        raise?.Invoke();
    }

    private void WithPlayer(byte[] bytes, Action<Player>? raise)
    {
        if (TryRead(() => Serialization.DeserializePlayerData(bytes), out var player))
            raise?.Invoke(player);
    }
}
