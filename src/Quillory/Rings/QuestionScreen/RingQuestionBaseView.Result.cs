using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

public abstract partial class RingQuestionBaseView
{
    private Sequence? reveal;
    private Engine.Scenes.Timer? words;
    private bool explanationShown;

    /// <summary>The verdict is in the record. The kind shows it on a timeline that begins with <see cref="BeginReveal"/> and ends in <see cref="Award(string, string, Action)"/> or <see cref="ShowLoss"/>.</summary>
    protected virtual void RingQuestionEnded()
    {
        PlaySound(Constants.SFX_RING_QUESTION_LOCKED_IN);
        Audio.StopAllMusic();
        Audio.StopSound(Constants.MUSIC_RINGSCREENLASTFOURSECONDS);
        genius.Play("Idle", 0.3f);
        Scene.Log.Information("RingQuestionEnded");
        EndAnswering();
    }

    protected virtual void OnRingDataUpdate()
    {
        Scene.Log.Information("OnRingDataUpdate");
        PhotonController.CancelTurnTimeOut();
    }

    /// <summary>A timeline that has told that the answer is in. A win is kept waiting for a second longer.</summary>
    protected Sequence BeginReveal()
    {
        reveal?.Kill();
        // A host that was away tells its verdict again, and the words on it closed when it was lost.
        explanationShown = false;
        reveal = Sequence();
        if (Model.State!.IsWinner)
        {
            // Its clip has until the award to load.
            if (GameData.SelectedRing is { } won)
                VideoController.LoadRingVideo(won.Color);
            reveal.Wait(1);
        }
        return reveal.Append(lockInButton.AnswerSelected());
    }

    /// <summary>Genius and button tell that it was right.</summary>
    protected void Celebrate()
    {
        genius.Play("CorrectAnswer", 0.5f);
        lockInButton.AnswerCorrect();
        PlaySound(Constants.SFX_RING_CORRECT_ANSWER);
    }

    /// <summary>Genius and button tell that it was wrong: for the timeline.</summary>
    /// <param name="buttonDelay">From the genius to the button.</param>
    protected Sequence Regret(float buttonDelay = 0) => Sequence().Call(() => genius.Play("WrongAnswer", 0.5f)).Wait(buttonDelay).Append(lockInButton.WrongAnswer());

    /// <summary>The won ring, and whatever else was won; then the words.</summary>
    protected void Award()
    {
        if (Model.State is { IsPreQuestionBonus: true })
            Scene.Get<AssistsAwardedView>().AnimateView(AwardRing);
        else
            AwardRing();
    }

    private void AwardRing() => Scene.Get<RingAwardView>().AnimateView(RingAwarded);

    private void RingAwarded()
    {
        if (Player is { } player)
        {
            footerRings.UpdateEarnedRings(player, GameData.TargetedRings);
            ringsWonAnimation.Play(player.CollectedRings.Count);
        }
        if (GameData.GameType is Game.Type.Points)
            Scene.Get<PointsEarnedView>().Animate(Model.State?.PointsToEarn ?? 0, () =>
            {
                ShowPoints();
                ShowExplanation();
            });
        else
            // The burst first, then the words.
            words = After(0.5f, ShowExplanation);
    }

    protected void ShowLoss()
    {
        ShowPoints();
        ShowExplanation();
    }

    private void ShowPoints()
    {
        if (Player is { } player)
            uiPointsTab.UpdatePoints(player.CollectedPoints);
    }

    /// <summary>Opens the words on the question, once.</summary>
    private void ShowExplanation()
    {
        if (explanationShown || !PhotonController.IsHostActive)
            return;
        explanationShown = true;
        Scene.Log.Information("ShowExplanation");
        (GameData.CurrentQuestion is { HasHint: true } ? SegueToExplanationView : SegueToQuestionResultOverlayView).Perform();
    }

    private void SendCloseExplanationViewEvent(bool isCorrectAnswer) => Model.After(1, Model.CompleteRingQuestion);

    private void SendAnswerResultEvent(AnswerResultData result)
    {
        TakeOver(result, mayContinue: GameModel.TurnTime > 0);
        questionTimer.StopTimer();
        uiAssists.DisableInteraction();
    }

    /// <summary>What runs would come too late: the room was left, or its host has changed.</summary>
    private void StopResult()
    {
        AssistRewardAnimation.Reset();
        Scene.Get<RingAwardView>().Reset();
        reveal?.Kill();
        words?.Cancel();
    }
}
