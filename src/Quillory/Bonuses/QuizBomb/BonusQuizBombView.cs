/*
 * Plays a round of the quiz bomb on screen by following the model's events and passing taps to the
 * controller. Prepare resets the nodes, Entered starts an idle wobble, every countdown tick burns
 * a piece of fuse, and the end event starts either the win or the lose sequence. Both sequences
 * finish by calling CompleteBonus on the model, and OnCompleted opens the ring if that was the
 * prize. The tween fields hold whatever is running, and Left kills them so that no late callback
 * reaches a screen that has been left.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Tweens;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The bomb on every device: to be tapped, or to be left alone.</summary>
public sealed partial class BonusQuizBombView : BonusGameView
{
    /// <summary>
    /// Divides the seconds into a share of the fuse: 2 seconds leave 2/3 of it. A longer count
    /// keeps the fuse whole until it comes down to 3.
    /// </summary>
    private const float CountdownTime = 3;

    private Tween? awaitingTimeline, endTimeline, restoring, burning;

    protected override IBonusModel Model => QuizBombModel;

    private QuizBombModel QuizBombModel => Scene.Get<QuizBombModel>();
    private QuizBombController QuizBombController => Scene.Get<QuizBombController>();
    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private Data.Bonuses.QuizBombData Bomb => QuizBombModel.GameData!;

    protected override void Subscribe()
    {
        // The lambdas capture these locals, so unsubscribing reaches the same objects as
        // subscribing did.
        var (model, game) = (QuizBombModel, GameModel);
        Hear(OnBonusGameUpdated, heard => model.OnBonusGameUpdated += heard, heard => model.OnBonusGameUpdated -= heard);
        Hear(OnSyncCountdownTimer, heard => model.OnSyncCountdownTimer += heard, heard => model.OnSyncCountdownTimer -= heard);
        Hear(OnBonusGameEnded, heard => model.OnBonusGameEnded += heard, heard => model.OnBonusGameEnded -= heard);
        Hear(OnCompleted, heard => model.OnCompleted += heard, heard => model.OnCompleted -= heard);
        Hear(() => AssistReward.Tell(Scene), heard => game.OnLostAllAssistReward += heard, heard => game.OnLostAllAssistReward -= heard);
    }

    protected override void Prepare()
    {
        title.Hide();
        winOverlay.Hide();
        loseOverlay.Reset();
        (loseText.Scale, stage.Shift) = (default, default);
        (message.IsShown, bombButton.IsShown, skipButton.IsShown) = (true, true, true);
        // A bomb that is already lit, as after a return to a running game, takes no more taps.
        skipButton.IsActive = bombButton.IsActive = !Bomb.IsBombTapped;
        // A win leaves the button shrunk to 0.3, so the next game has to set it back.
        bombButton.Scale = new(1);
        bombRect.Reset();
        bombRect.Live();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        // Only the host resumes, because its waits drive the countdown. With no seconds left the
        // bonus is completed at once; otherwise the countdown goes on from the recorded second
        // after a pause of two.
        if (QuizBombModel.GameData is not { IsBombTapped: true } bomb || !QuizBombModel.IsHost || !IsVisible)
            return;
        // This device ran the game and is back in the middle of it.
        if (bomb.CountdownTimer <= 0)
            QuizBombModel.CompleteBonus();
        else
            restoring = Sequence().Wait(2).Call(QuizBombController.UpdateBonusGame);
    }

    protected override void Entered()
    {
        PlaySound(Constants.SFX_QUIZBOMB_TITLE_IN);
        title.Show();
        if (Bomb.IsBombTapped)
            return;
        awaitingTimeline?.Kill();
        // Each round waits 2.2 seconds, hops, rocks and rests for one more second. StopAwaiting
        // ends it and clears the shift and rotation that a round cut short would leave behind.
        awaitingTimeline = Sequence()
            .Wait(2.2f)
            .Call(() => PlaySound(Constants.SFX_QUIZBOMB_AWAITING))
            .Append(bombButton.ShiftTo(new(0, 46), 0.14f)).Append(bombButton.ShiftTo(default, 0.3f).Ease(Ease.OutBounce))
            .Append(bombButton.RotateTo(5, 0.1f)).Append(bombButton.RotateTo(-5, 0.14f)).Append(bombButton.RotateTo(0, 0.12f))
            .Wait(1)
            .Loop(-1);
    }

    private void BombTapped()
    {
        // This device reacts before the host has answered; the burning fuse itself appears only
        // with the model's countdown event.
        StopAwaiting();
        skipButton.IsActive = false;
        QuizBombController.BombTapped();
    }

    private void SkipTapped()
    {
        PlaySound(Constants.SFX_QUIZBOMB_SKIP);
        QuizBombController.SkipTapped();
    }

    private void OnBonusGameUpdated()
    {
        message.IsShown = false;
        skipButton.IsActive = false;
        StopAwaiting();
    }

    private void OnSyncCountdownTimer(int seconds)
    {
        PlaySound(Constants.SFX_QUIZBOMB_TICK);
        bombRect.countdown.Value = seconds.ToString(CultureInfo.InvariantCulture);
        bombRect.countdown.Scale = new(1.7f);
        bombRect.countdown.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        burning?.Kill();
        // The fuse can only get shorter here: a device that missed a tick jumps down to the second
        // it hears, and one that is ahead stays where it is.
        bombRect.FuseLeft = MathF.Min(bombRect.FuseLeft, seconds / CountdownTime);
        bombRect.Light();
        // Burns towards the next tick within one second. Tick 2 goes from 2/3 to 1/3, and at tick
        // 0 the lower limit keeps the target from becoming -1/3.
        burning = bombRect.Burn(MathF.Max(0, (seconds - 1) / CountdownTime), 1);
    }

    private void OnBonusGameEnded()
    {
        StopAwaiting();
        burning?.Kill();
        skipButton.IsShown = message.IsShown = false;
        // A second end event replaces the running sequence, so the bonus isn't completed once for
        // each of them.
        endTimeline?.Kill();
        if (Bomb.IsWinner)
            Win(Bomb.GetReward());
        else
            Lose();
    }

    private void Win(string reward)
    {
        PlaySound(Constants.SFX_QUIZBOMB_WIN);
        var language = Scene.Get<Localisation>();
        winOverlay.Init(reward, FormattedReward(language, reward));
        // German and French need the room for their accents.
        winLabel.Style = winLabel.Style with { LineHeight = reward.Contains(Rewards.REWARD_ASSISTS) && language.CurrentLanguage is not ("DE" or "FR") ? 0.96f : 1.08f };
        bombRect.Extinguish();
        endTimeline = Sequence()
            .Append(bombButton.ScaleTo(1.25f, 0.16f).Ease(Ease.OutBack)).Append(bombButton.ScaleTo(0.3f, 0.08f))
            .Call(() => bombButton.IsShown = false)
            .Append(winOverlay.Show(true, 0.7f))
            .Wait(2.4f)
            .Call(OnEndAnimationCompleted);
        // Every device plays the win, but only the host gives out the assists, so they are not
        // given once per device.
        if (QuizBombModel.IsHost && reward.Contains(Rewards.REWARD_ASSISTS))
            AssistReward.Give(Scene, reward);
    }

    private void Lose()
    {
        title.Hide();
        PlaySound(Constants.SFX_QUIZBOMB_LOSE);
        bombRect.Extinguish();
        bombButton.IsShown = false;
        // Insert places the text by time, so it pops up at 0.8 seconds over the running explosion
        // and doesn't wait for the bang to finish.
        endTimeline = Sequence()
            .Append(loseOverlay.Bang(stage))
            .Insert(0.8f, loseText.ScaleTo(1, 0.4f).Ease(Curves.Popup))
            .Wait(1.6f)
            .Call(OnEndAnimationCompleted);
        if (QuizBombModel.IsHost)
            GameController.LossAllAssists();
    }

    internal static string FormattedReward(Localisation language, string reward)
    {
        // A reward that matches neither case is shown by its bare name, so "quizbomb_x" becomes
        // "x". The ring is tested first and wins if a name fits both.
        var text = reward.Replace("quizbomb_", "");
        return text.Contains(Rewards.REWARD_GO_TO_RING) ? language.Text("GO TO A RING") + "!"
            : text.Contains("assist") ? language.Text("QuizBomb_assists")
            : text;
    }

    private void OnEndAnimationCompleted() => QuizBombModel.CompleteBonus();

    private void OnCompleted()
    {
        // A lost game carries a negative Result, so IsWinner is tested before the reward is read.
        if (Bomb.IsWinner && Bomb.GetReward().Contains(Rewards.REWARD_GO_TO_RING))
            GameController.GoToRingQuestions();
    }

    private void StopAwaiting()
    {
        awaitingTimeline?.Kill();
        (bombButton.Shift, bombButton.Rotation) = (default, 0);
    }

    protected override void Left()
    {
        base.Left();
        StopAwaiting();
        endTimeline?.Kill();
        restoring?.Kill();
        burning?.Kill();
        // Ends the step that Prepare started with Live, which would otherwise go on moving the
        // hidden bomb each frame.
        bombRect.Rest();
        bombRect.Extinguish();
        winOverlay.Hide();
        loseOverlay.Reset();
        title.Hide();
    }
}
