using Quillory.Backend;
using Quillory.Data;
using Quillory.Questions;
using Quillory.Shell.Views;

namespace Quillory.Bonuses;

public sealed partial class FinalRoundQuestionView
{
    private const float Triumph = 2;

    /// <summary>Where the attempt leads, as the host's rules decide when it ends.</summary>
    public UISegue SegueClose { get; private set; }

    public UISegue SegueToSelectQuestionView { get; }
    public UISegue SeguetoLeaderboardView { get; }
    public UISegue SegueToWinningView { get; }
    public UISegue SegueToTimesUpView { get; }
    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SegueToSelectRingQuestionView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }

    private void Subscribe()
    {
        isSubscribed = true;
        relay.Start();
        var (round, room) = (FinalRoundModel, PhotonModel);
        round.OnFinalRoundStarted += ContinueAfterReturn;
        round.OnFinalRoundUpdated += LogProgress;
        round.OnFinalRoundEnded += OnFinalRoundEnded;
        round.OnCompleted += OnCompleted;
        round.OnSyncTimer += OnSyncTimer;
        round.OnServedQuestion += OnServedQuestion;
        round.OnSelectedAnswer += OnSelectedAnswer;
        round.OnCompletedQuestion += OnCompletedQuestion;
        round.OnFinalRoundTimeOut += OnFinalRoundTimeOut;
        room.OnLeftRoomSuccessEvent += OnLeftRoomSuccessEvent;
        room.SendAnswerResultEvent += SendAnswerResultEvent;
        room.SendCloseTimesUpViewEvent += SendCloseTimesUpViewEvent;
        room.SendRoundCompletedEvent += SendRoundCompletedEvent;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendTurnStartedEvent += SendTurnStartedEvent;
        room.SendFinalRoundStartedEvent += SendFinalRoundStartedEvent;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
    }

    private void Unsubscribe()
    {
        if (!isSubscribed)
            return;
        isSubscribed = false;
        relay.Stop();
        var (round, room) = (FinalRoundModel, PhotonModel);
        round.OnFinalRoundStarted -= ContinueAfterReturn;
        round.OnFinalRoundUpdated -= LogProgress;
        round.OnFinalRoundEnded -= OnFinalRoundEnded;
        round.OnCompleted -= OnCompleted;
        round.OnSyncTimer -= OnSyncTimer;
        round.OnServedQuestion -= OnServedQuestion;
        round.OnSelectedAnswer -= OnSelectedAnswer;
        round.OnCompletedQuestion -= OnCompletedQuestion;
        round.OnFinalRoundTimeOut -= OnFinalRoundTimeOut;
        room.OnLeftRoomSuccessEvent -= OnLeftRoomSuccessEvent;
        room.SendAnswerResultEvent -= SendAnswerResultEvent;
        room.SendCloseTimesUpViewEvent -= SendCloseTimesUpViewEvent;
        room.SendRoundCompletedEvent -= SendRoundCompletedEvent;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendTurnStartedEvent -= SendTurnStartedEvent;
        room.SendFinalRoundStartedEvent -= SendFinalRoundStartedEvent;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
    }

    private void ContinueAfterReturn() => After(0, FinalRoundModel.FinalRoundReconnect);
    private void LogProgress() => Scene.Log.Information($"OnFinalRoundUpdated {Round.TotalCorrectAnswer}");

    private void OnServedQuestion()
    {
        Scene.Log.Information("OnServedQuestion");
        populating?.Cancel();
        PopulateQuestion();
    }

    private void SendAnswerResultEvent(AnswerResultData result) => GameController.SyncPlayer(Serialization.DeserializePlayerData(result.CurrentPlayer));

    // The end

    private void SendCloseTimesUpViewEvent() => After(0, FinalRoundModel.EndFinalRound);

    private void OnFinalRoundEnded()
    {
        var (round, game) = (Round, GameModel.GameData!);
        var player = game.CurrentPlayer.UserId;
        if (FinalRoundModel.IsHost)
        {
            if (round.IsWinner)
                GameController.GameOver();
            else
                GameController.TurnEnd(round.FinalRoundId);
            Scene.Get<AnalyticsModel>().QuestionsMetrics.LogFinalRoundAttemptFinished(
                game.GameId, player, round.IsWinner, round.TotalQuestions, round.TotalCorrectAnswer, round.TotalIncorrectAnswer, round.TotalTime, round.FinalRoundId);
        }
        if (round.IsWinner)
            Celebrate();
        After(round.IsWinner ? Triumph : 0, FinalRoundModel.CompleteFinalRound);
    }

    private void Celebrate()
    {
        pressure.Stop();
        QuestionTimer.StopTimer();
        genius.Play("Winning", 0.3f);
        Sparkle(trophy, 60);
        trophy.Scale = System.Numerics.Vector2.One;
        Sequence()
            .Append(trophy.ScaleTo(1.5f, 0.25f)).Append(trophy.ScaleTo(1, 0.5f).Ease(Engine.Tweens.Ease.OutBounce))
            .Call(() => Sparkle(trophy, 30));
    }

    private void OnCompleted()
    {
        GameController.SaveGame();
        AudioController.StopAllMusic();
        SegueClose.Perform();
    }

    // What the host's rules have decided, on every device

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        GameController.SetFinalRound(isFinalRound);
        SegueClose = SeguetoLeaderboardView;
    }

    private void SendRoundCompletedEvent() => GameController.PassRound(PhotonController.IsHost);

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);

    private void SendTurnStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        SegueClose = GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView
            : GameController.IsSelectedRingQuestion ? SegueToSelectRingQuestionView
            : SegueToSelectQuestionView;
    }

    private void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        SegueClose = SegueToQuestionIntroView;
    }

    private void SendGameCompletedEvent() => SegueClose = SegueToWinningView;

    // Away from here

    public void ButtonHomeTapped() => LeaveGame.Ask();

    private void OnLeftRoomSuccessEvent()
    {
        AudioController.StopAllMusic();
        FinalRoundModel.StopCountdown();
        HideItself();
    }
}
