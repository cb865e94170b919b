/*
 * Takes the attempt from the host's messages to its end and out of the screen. Subscribe ties the
 * model's events to handlers that run on every device. When the attempt has ended, the host's
 * device settles the game's next step and logs the result, a win is celebrated, and the host then
 * sends the completion, on which the devices leave. Calls such as EndFinalRound and
 * CompleteFinalRound are made without asking who is host, because the model ignores them
 * elsewhere.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Play;
using Quillory.Questions;

namespace Quillory.Finale;

public sealed partial class FinalRoundQuestionView
{
    /// <summary>
    /// Seconds between a win and the host's completion message. The trophy's animation takes 0.25 +
    /// 0.5 = 0.75 of them.
    /// </summary>
    private const float Triumph = 2;

    protected override void Subscribe()
    {
        base.Subscribe();
        var (round, room) = (FinalRoundModel, PhotonModel);
        Hear(ContinueAfterReturn, heard => round.OnFinalRoundStarted += heard, heard => round.OnFinalRoundStarted -= heard);
        Hear(LogProgress, heard => round.OnFinalRoundUpdated += heard, heard => round.OnFinalRoundUpdated -= heard);
        Hear(OnFinalRoundEnded, heard => round.OnFinalRoundEnded += heard, heard => round.OnFinalRoundEnded -= heard);
        Hear(OnCompleted, heard => round.OnCompleted += heard, heard => round.OnCompleted -= heard);
        Hear(OnSyncTimer, heard => round.OnSyncTimer += heard, heard => round.OnSyncTimer -= heard);
        Hear(OnServedQuestion, heard => round.OnServedQuestion += heard, heard => round.OnServedQuestion -= heard);
        Hear(OnSelectedAnswer, heard => round.OnSelectedAnswer += heard, heard => round.OnSelectedAnswer -= heard);
        Hear(OnCompletedQuestion, heard => round.OnCompletedQuestion += heard, heard => round.OnCompletedQuestion -= heard);
        Hear(OnFinalRoundTimeOut, heard => round.OnFinalRoundTimeOut += heard, heard => round.OnFinalRoundTimeOut -= heard);
        Hear(SendAnswerResultEvent, room.SendAnswerResultEvent);
    }

    /// <summary>
    /// Put off so that StartFinalRound can first finish and start its countdown; a resumed question
    /// might end the attempt, which has to stop that countdown. For a fresh question
    /// FinalRoundReconnect does nothing.
    /// </summary>
    private void ContinueAfterReturn() => After(0, FinalRoundModel.FinalRoundReconnect);
    private void LogProgress() => Scene.Log.Information($"OnFinalRoundUpdated {Round.TotalCorrectAnswer}");

    private void OnServedQuestion()
    {
        Scene.Log.Information("OnServedQuestion");
        // The first question may still be waiting for its delay from ViewWillAppear. Left alone,
        // it would restart the entrance of the question shown now.
        populating?.Cancel();
        PopulateQuestion();
    }

    private void SendAnswerResultEvent(AnswerResultData result) => GameController.SyncPlayer(Serialization.DeserializePlayerData(result.CurrentPlayer));

    // The end

    protected override void SendCloseTimesUpViewEvent() => After(0, FinalRoundModel.EndFinalRound);

    private void OnFinalRoundEnded()
    {
        var (round, game) = (Round, GameModel.GameData!);
        // Read before GameOver or TurnEnd, so that the metrics name the player whose attempt this
        // was even if the turn moves on.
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
        // An earlier animation may have been cut off halfway; the growth has to start from the
        // normal size.
        trophy.Scale = System.Numerics.Vector2.One;
        Sequence()
            .Append(trophy.ScaleTo(1.5f, 0.25f)).Append(trophy.ScaleTo(1, 0.5f).Ease(Engine.Tweens.Ease.OutBounce))
            .Call(() => Sparkle(trophy, 30));
    }

    private void OnCompleted()
    {
        Audio.StopAllMusic();
        // The host's decision may have been lost on the way here.
        if (!IsDecided)
            Lead(SegueToLeaderboardView);
        // The segue is read inside the callback, since it may still be null until the decision is
        // there.
        OnceDecided(() => Leave(NextViewSegue!));
    }

    /// <summary>Ends on the host, too, with the round that it belonged to.</summary>
    protected override void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        base.SendStartNewRoundEvent(player, isFinalRound);
        GameController.SetFinalRound(isFinalRound);
    }

    // Away from here

    public override void ButtonHomeTapped() => LeaveGame.Ask();

    protected override void OnLeftRoomSuccessEvent()
    {
        Audio.StopAllMusic();
        // Otherwise a host's countdown would go on sending the time after the room is gone.
        FinalRoundModel.StopCountdown();
        HideItself();
    }
}
