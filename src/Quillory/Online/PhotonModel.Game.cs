using Quillory.Data;

namespace Quillory.Online;

public sealed partial class PhotonModel
{
    /// <summary>By then a property that was written before a call has come round.</summary>
    private const float PropertyTime = 0.5f;

    private const float OverlayPause = 2;
    private double nextOverlay;

    /// <summary>The sides of the game that is played here; null before there is one.</summary>
    public Func<List<Player>?> Sides { get; set; } = () => null;

    /// <summary>Host, on a question: the view that its last decision leads to. None while nothing is decided, empty while that view isn't ready.</summary>
    public Func<string?>? NextView { get; set; }

    /// <summary>The devices show that the turn's time is up.</summary>
    public bool IsTimeUpShown { get; set; }

    // Raised in another moment than their calls arrive, or without a call.
    public event Action<int[]>? SetRemotePlayersEvent;
    public event Action? StartNewRoundEvent;

    /// <summary>The game ended on this device; no call travels.</summary>
    public event Action? FinishGameEvent;

    // What the host does before the others hear of it.

    public void StartNewGame()
    {
        if (!IsHost)
            return;
        client.CloseToNewMembers();
        StartGameEvent.Send();
    }

    public void SendCurrentCategoryData(string json)
    {
        if (IsHost)
            SetCurrentCategoryDataEvent.Send(json);
    }

    public void SendQuestionData(string json)
    {
        if (!IsHost)
            return;
        Log($"SendQuestionData: {json}");
        SetPhotonRoomCustomProperties(PhotonData.currentQuestion, json);
        SetQuestionDataEvent.Send(json);
    }

    public void SetNextPlayer(Player player)
    {
        GiveTurn(player);
        SetNextPlayerEvent.Send(player);
    }

    public void SendStartNewRound(Player player, bool isFinalRound)
    {
        GiveTurn(player);
        SendStartNewRoundEvent.Send(player, isFinalRound);
    }

    private void GiveTurn(Player player)
    {
        if (IsHost)
            SetTurnPlayerToRoom(GetRemotePlayer(player.UserId), player.UserId);
    }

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

    /// <summary>What calls do here before any screen hears of them.</summary>
    private void ListenToCalls()
    {
        HostPlayerChanged.Received += isGameStart =>
        {
            Log("OnHostPlayerChangedEvent");
            OnHostPlayerUpdatedEvent?.Invoke(!IsHostActive, isGameStart);
        };
        HostPlayerLeaveRoom.Received += () =>
        {
            if (!IsFinishGame)
                HostPlayerLeaveRoomEvent?.Invoke();
        };
        OnShufflePlayers.Received += _ => client.ForgetProperty(PhotonData.selectedPlayers);
        StartGameEvent.Received += () => IsGameStart = true;

        // The last question is over for those who come later.
        SetCurrentCategoryDataEvent.Received += _ => ClearRoomProperties();
        SetCurrentRingCategoryDataEvent.Received += _ => ClearRoomProperties();
        SetNextPlayerEvent.Received += _ => ClearRoomProperties();
        SendTurnStartedEvent.Received += _ => ClearRoomProperties();
        MoveToNextTurnEvent.Received += _ => ClearRoomProperties();
        ContinueTurnEvent.Received += _ => ClearRoomProperties();
        SendSkipAssistEvent.Received += _ => ClearRoomProperties();
        SendCloseTimesUpViewEvent.Received += ClearRoomProperties;

        // Requests that the host passes on to all. Its own event comes behind everybody's.
        SubmitAnswerEvent.Received += SelectAnswerEvent.Send;
        SelectRingQuestionEvent.Received += MoveToRingQuestionEvent.Send;
        ButtonNextPlayerTappedEvent.Received += view => LeadOn(MoveToNextTurnEvent, view);
        ButtonContinuePlayerTappedEvent.Received += view => LeadOn(ContinueTurnEvent, view);
        SelectBoardType.Received += SelectBoardTypeEvent.Send;
        SelectVitualBoard.Received += MoveToVirtualBoardEvent.Send;
        SelectBoardCategory.Received += ChooseBoardCategoryEvent.Send;
        ButtonBackTappedEvent.Received += () =>
        {
            ClearRoomProperties();
            GoToBackViewEvent.Send();
        };
        CloseTimesUpView.Received += () =>
        {
            // A slow device's tap must not end the next turn.
            if (IsTimeUpShown)
                OncePerPause(SendCloseTimesUpViewEvent.Send);
        };
        CloseExplanationView.Received += isCorrect => OncePerPause(() => SendCloseExplanationViewEvent.Send(isCorrect));

        UpdateRemotePlayerStatus.Received += json =>
        {
            if (IsGameStart)
                return;
            SetPhotonRoomCustomProperties(PhotonData.selectedPlayers, json);
            SendRemotePlayerStatusEvent.Send(json, Sender);
        };
        SelectRemotePlayer.Received += TakeClaim;
    }

    /// <summary>Whoever tapped, everybody goes where the host goes. A tap that comes when the next question is on has been answered already.</summary>
    private void LeadOn(RemoteCall<string> move, string view)
    {
        if ((NextView is null ? view : NextView()) is { } own)
            move.Send(own.Length > 0 ? own : view);
    }

    private void TakeClaim(int[] playerIds)
    {
        // Whoever has a side keeps it to the end, and nobody has one that doesn't exist.
        if (IsGameStart || IsHost && Sides() is { } sides && !Array.TrueForAll(playerIds, id => sides.Exists(side => side.UserId == id)))
        {
            Scene.Log.Warning($"[PhotonModel] {Sender} can't have the sides {string.Join(", ", playerIds)}");
            return;
        }
        if (IsHost)
            SetRemotePlayers(playerIds, Sender);
        After(PropertyTime, () => SetRemotePlayersEvent?.Invoke(playerIds));
    }

    /// <summary>Several devices tap the same overlay away: either overlay closes once in two seconds.</summary>
    private void OncePerPause(Action close)
    {
        if (nextOverlay > Scene.Time)
            return;
        nextOverlay = Scene.Time + OverlayPause;
        close();
    }
}
