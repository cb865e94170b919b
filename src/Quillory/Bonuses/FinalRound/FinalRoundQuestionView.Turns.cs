/*
 * Connects the final round's screen with its model and the room, and decides where the screen
 * leads. Room events carry the host's decisions: their handlers update GameController, and several
 * of them choose SegueClose. When the attempt ends, OnFinalRoundEnded lets the host apply the
 * result, celebrates a win and then asks the model to complete the round. OnCompleted finally
 * performs SegueClose, so the event that chooses it has to arrive before that.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Questions;
using Quillory.Shell.Views;

namespace Quillory.Bonuses;

public sealed partial class FinalRoundQuestionView
{
    /// <summary>
    /// Seconds for which a won attempt stays on the screen before the round is completed.
    /// </summary>
    private const float Triumph = 2;

    /// <summary>Where the attempt leads, as the host's rules decide when it ends.</summary>
    public UISegue SegueClose { get; private set; }

    /// <summary>
    /// The room events' handlers below set SegueClose to one of these.
    /// </summary>
    public UISegue SegueToSelectQuestionView { get; }
    public UISegue SeguetoLeaderboardView { get; }
    public UISegue SegueToWinningView { get; }
    public UISegue SegueToTimesUpView { get; }
    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SegueToSelectRingQuestionView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }

    private void Subscribe()
    {
        // Runs for this visit only; it is stopped when the visit ends.
        relay.Start();
        Visit.AtEnd(relay.Stop);
        var (round, room) = (FinalRoundModel, PhotonModel);
        // Hear takes the handler together with the way to attach and to detach it. Both must name
        // the same event, or the handler would outlive its visit.
        Hear(ContinueAfterReturn, heard => round.OnFinalRoundStarted += heard, heard => round.OnFinalRoundStarted -= heard);
        Hear(LogProgress, heard => round.OnFinalRoundUpdated += heard, heard => round.OnFinalRoundUpdated -= heard);
        Hear(OnFinalRoundEnded, heard => round.OnFinalRoundEnded += heard, heard => round.OnFinalRoundEnded -= heard);
        Hear(OnCompleted, heard => round.OnCompleted += heard, heard => round.OnCompleted -= heard);
        Hear(OnSyncTimer, heard => round.OnSyncTimer += heard, heard => round.OnSyncTimer -= heard);
        Hear(OnServedQuestion, heard => round.OnServedQuestion += heard, heard => round.OnServedQuestion -= heard);
        Hear(OnSelectedAnswer, heard => round.OnSelectedAnswer += heard, heard => round.OnSelectedAnswer -= heard);
        Hear(OnCompletedQuestion, heard => round.OnCompletedQuestion += heard, heard => round.OnCompletedQuestion -= heard);
        Hear(OnFinalRoundTimeOut, heard => round.OnFinalRoundTimeOut += heard, heard => round.OnFinalRoundTimeOut -= heard);
        Hear(OnLeftRoomSuccessEvent, heard => room.OnLeftRoomSuccessEvent += heard, heard => room.OnLeftRoomSuccessEvent -= heard);
        Hear(SendAnswerResultEvent, heard => room.SendAnswerResultEvent += heard, heard => room.SendAnswerResultEvent -= heard);
        Hear(SendCloseTimesUpViewEvent, heard => room.SendCloseTimesUpViewEvent += heard, heard => room.SendCloseTimesUpViewEvent -= heard);
        Hear(SendRoundCompletedEvent, heard => room.SendRoundCompletedEvent += heard, heard => room.SendRoundCompletedEvent -= heard);
        Hear(SetNextPlayerEvent, heard => room.SetNextPlayerEvent += heard, heard => room.SetNextPlayerEvent -= heard);
        Hear(SendTurnStartedEvent, heard => room.SendTurnStartedEvent += heard, heard => room.SendTurnStartedEvent -= heard);
        Hear(SendFinalRoundStartedEvent, heard => room.SendFinalRoundStartedEvent += heard, heard => room.SendFinalRoundStartedEvent -= heard);
        Hear(SendStartNewRoundEvent, heard => room.SendStartNewRoundEvent += heard, heard => room.SendStartNewRoundEvent -= heard);
        Hear(SendGameCompletedEvent, heard => room.SendGameCompletedEvent += heard, heard => room.SendGameCompletedEvent -= heard);
    }

    /// <summary>
    /// Goes through After, even without a delay, instead of calling back into the model from within
    /// its own event.
    /// </summary>
    private void ContinueAfterReturn() => After(0, FinalRoundModel.FinalRoundReconnect);
    private void LogProgress() => Scene.Log.Information($"OnFinalRoundUpdated {Round.TotalCorrectAnswer}");

    private void OnServedQuestion()
    {
        Scene.Log.Information("OnServedQuestion");
        // A populating that is still pending must not run on top of the one started here.
        populating?.Cancel();
        PopulateQuestion();
    }

    /// <summary>
    /// The player travels in serialised form and has to be read back before GameController can take
    /// over the new state.
    /// </summary>
    private void SendAnswerResultEvent(AnswerResultData result) => GameController.SyncPlayer(Serialization.DeserializePlayerData(result.CurrentPlayer));

    // The end

    private void SendCloseTimesUpViewEvent() => After(0, FinalRoundModel.EndFinalRound);

    private void OnFinalRoundEnded()
    {
        // Read before the host's step, so that the metrics name the player who made this attempt
        // even if ending the turn changes the current player.
        var (round, game) = (Round, GameModel.GameData!);
        var player = game.CurrentPlayer.UserId;
        // Only the host applies the result and logs it; otherwise each device would end the turn
        // and count the attempt once more.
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
        // Every device that hears the end gets here, host or not. A win waits two seconds for the
        // celebration, and a loss goes on without delay.
        After(round.IsWinner ? Triumph : 0, FinalRoundModel.CompleteFinalRound);
    }

    private void Celebrate()
    {
        // The beating edges and the timer belong to the running attempt and would otherwise go on
        // during the celebration.
        pressure.Stop();
        QuestionTimer.StopTimer();
        genius.Play("Winning", 0.3f);
        Sparkle(trophy, 60);
        // Puts back whatever size an interrupted animation may have left, so that the growth
        // starts from normal.
        trophy.Scale = System.Numerics.Vector2.One;
        // Grows for 0.25 seconds and bounces back for 0.5, so the second sparkle comes after 0.75
        // seconds, well within the two that a win stays visible.
        Sequence()
            .Append(trophy.ScaleTo(1.5f, 0.25f)).Append(trophy.ScaleTo(1, 0.5f).Ease(Engine.Tweens.Ease.OutBounce))
            .Call(() => Sparkle(trophy, 30));
    }

    private void OnCompleted()
    {
        // Saves while the screen is still there; the segue comes last because it leads away.
        GameController.SaveGame();
        AudioController.StopAllMusic();
        // Uses the latest choice: each handler that sets SegueClose replaces what an earlier one
        // chose.
        SegueClose.Perform();
    }

    // What the host's rules have decided, on every device

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        // Each device follows the host's decision, and the flag tells GameController whether this
        // one is the host.
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        GameController.SetFinalRound(isFinalRound);
        SegueClose = SeguetoLeaderboardView;
    }

    /// <summary>
    /// Leaves SegueClose alone, as does the change of player below: these two only move the game
    /// on.
    /// </summary>
    private void SendRoundCompletedEvent() => GameController.PassRound(PhotonController.IsHost);

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);

    private void SendTurnStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        // The board's type is tested first, so a virtual board leads to the remote selection even
        // if a ring question is selected. The ring matters only for the other boards.
        SegueClose = GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView
            : GameController.IsSelectedRingQuestion ? SegueToSelectRingQuestionView
            : SegueToSelectQuestionView;
    }

    private void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        // Another final round begins with the question's intro, so no question has to be selected
        // first.
        SegueClose = SegueToQuestionIntroView;
    }

    private void SendGameCompletedEvent() => SegueClose = SegueToWinningView;

    // Away from here

    public void ButtonHomeTapped() => LeaveGame.Ask();

    private void OnLeftRoomSuccessEvent()
    {
        AudioController.StopAllMusic();
        // The countdown belongs to the model and not to this screen, so hiding the screen alone
        // would not be a reason for it to end. SegueClose isn't performed here, since the game
        // isn't being continued.
        FinalRoundModel.StopCountdown();
        HideItself();
    }
}
