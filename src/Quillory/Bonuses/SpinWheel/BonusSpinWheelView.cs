/*
 * Shows a round of the prize wheel from the pull of the lever to the prize. Prepare sets up the
 * nodes, Entered plays the intro, and a swipe on the handle goes to the controller.
 * OnBonusGameStarted turns the wheel to the stop angle held in the game's data, and the end of
 * that tween tells the model to end the game. BonusGameEnded then reveals the prize and calls
 * CompleteBonus, and OnCompleted hands it out. These later stages first stop what is still running
 * through StopAnimations.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Tweens;
using Quillory.Play;

namespace Quillory.Bonuses;

/// <summary>The prize wheel on every device: all of them stop at the same slice.</summary>
public sealed partial class BonusSpinWheelView : BonusGameView
{
    /// <summary>Seconds.</summary>
    private const float SPIN_TIME = 8;

    // How near the wheel comes while it turns, and how fast.
    private const float scaleFactor = 1.5f, speed = 1.1f;
    private const float endSpeed = 0.8f, endDelay = 2.2f;

    private Sequence? introAnimation, spinAnimation, endBonusAnimation;
    private Tween? wheelTween;
    /// <summary>
    /// Degrees: the width of one slice, and the angle at which the next click is due.
    /// </summary>
    private float wheelOptionAngle, sfxAngle;

    protected override IBonusModel Model => SpinWheelModel;

    private SpinWheelModel SpinWheelModel => Scene.Get<SpinWheelModel>();
    private Data.Bonuses.SpinWheelData Wheel => SpinWheelModel.GameData!;
    private GameController GameController => Scene.Get<GameController>();

    protected override void Subscribe()
    {
        var model = SpinWheelModel;
        Hear(OnBonusGameStarted, heard => model.OnBonusGameStarted += heard, heard => model.OnBonusGameStarted -= heard);
        Hear(BonusGameEnded, heard => model.OnBonusGameEnded += heard, heard => model.OnBonusGameEnded -= heard);
        Hear(OnCompleted, heard => model.OnCompleted += heard, heard => model.OnCompleted -= heard);
        Hear(WheelAngleUpdated, heard => model.OnWheelAngleUpdated += heard, heard => model.OnWheelAngleUpdated -= heard);
    }

    protected override void Prepare()
    {
        UIHandle.OnSwipe = Scene.Get<SpinWheelController>().PullLever;
        UIHandle.ShowUp();
        (MainContentRect.AnchoredPosition, MainContentRect.Scale, SpinnerRect.Scale) = (default, new(1), new(1));
        (SubtitleRect.Scale, SubtitleRect.Alpha) = (default, 1);
        title.Hide();
        ResultRect.Hide();
        // The prize is already in the data before the spin, so the card can be filled now and
        // shown at the end.
        ResultRect.Init(Wheel.GetReward(), SpinWheelOption.GetFormattedOption(Scene.Get<Localisation>(), Wheel.GetReward()));
        // Eight options give slices of 45 degrees. Without options the width is 0, which also
        // turns the clicks off.
        wheelOptionAngle = Wheel.Options.Count > 0 ? 360f / Wheel.Options.Count : 0;
        // The first click is due after half a slice, -22.5 degrees for eight options. It has to be
        // set before the call with angle 0 below, which would otherwise compare with the last
        // game's value.
        sfxAngle = -wheelOptionAngle / 2;
        UISpinWheel.Init(Wheel);
        WheelAngleUpdated(0);
        UISpinWheel.uiWheelLights.State = BulbLights.Show.Waiting;
    }

    protected override void Entered()
    {
        introAnimation?.Kill();
        // After a pulled lever there is no intro; ViewAppeared picks up the running game.
        if (Wheel.IsLeverPulled)
            return;
        introAnimation = Sequence()
            .Wait(0.3f)
            .Call(() =>
            {
                PlaySound(Constants.SFX_WHEEL_TITLE_IN);
                title.Show();
            })
            .Wait(0.5f)
            .Append(SubtitleRect.ScaleTo(1, 0.4f).Ease(Ease.OutBack))
            .Call(UIHandle.Nudge);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        if (SpinWheelModel.GameData is { IsLeverPulled: true } && IsVisible)
            Restore();
    }

    /// <summary>This device is back in the middle of it.</summary>
    private void Restore()
    {
        // The host drives the game on through the model: it ends a game whose result is revealed
        // and starts any other anew, after two seconds. Other devices only replay the matching
        // stage on their own screen.
        if (SpinWheelModel.IsHost)
            endBonusAnimation = Sequence().Wait(2).Call(() => (Wheel.IsResultRevealed ? (Action)SpinWheelModel.EndBonusGame : SpinWheelModel.StartBonusGame)());
        else if (Wheel.IsResultRevealed)
            BonusGameEnded();
        else
            OnBonusGameStarted();
    }

    private void OnBonusGameStarted()
    {
        PlaySound(Constants.SFX_WHEEL_HANDLE_PULL);
        UIHandle.ShowDown();
        StopAnimations();
        UISpinWheel.uiWheelLights.State = BulbLights.Show.Running;
        // Keeps this game's data for the tween, as the property would look it up anew on each
        // frame.
        var wheel = Wheel;
        // The turn starts from the angle in the data and writes each new one back, so a restored
        // spin goes on from where it stood, though again over the full time.
        wheelTween = Life.Tween(() => wheel.WheelAngle, angle =>
        {
            wheel.WheelAngle = angle;
            WheelAngleUpdated(angle);
        }, wheel.WheelStopAngle, SPIN_TIME).Ease(SpinWheelModel.SpinCurve).OnComplete(SpinWheelModel.EndBonusGame);
        title.Leave();
        // The shift is meant for the unscaled layout and is multiplied along with it: -734 and 100
        // become -1101 and 150. Sharpen comes last, when the wheel has reached its final size.
        spinAnimation = Sequence()
            .Call(() => PlaySound(Constants.SFX_WHEEL_SPINNING))
            .Wait(0.5f)
            .Append(MainContentRect.MoveTo(new(-734 * scaleFactor, 100 * scaleFactor), speed).Ease(Ease.InOutCubic))
            .Join(MainContentRect.ScaleTo(scaleFactor, speed).Ease(Ease.InOutCubic))
            .Join(SubtitleRect.FadeTo(0, speed).Ease(Ease.OutCubic))
            .Call(UISpinWheel.Sharpen);
    }

    private void WheelAngleUpdated(float wheelAngle)
    {
        // The wheel turns towards negative angles, so a click is due once the angle has fallen to
        // the mark. With eight slices the marks are -22.5, -67.5 and so on. Each call moves on by
        // one mark, so a frame that passes two edges clicks once and leaves the other for the next
        // call.
        if (wheelAngle <= sfxAngle && wheelOptionAngle > 0)
        {
            sfxAngle -= wheelOptionAngle;
            if (wheelAngle < 0)
                PlaySound(Constants.SFX_WHEEL_CLICK);
        }
        UISpinWheel.SetWheelAngle(wheelAngle);
    }

    private void BonusGameEnded()
    {
        // Has to come before the new sequence is assigned, which it would otherwise kill.
        StopAnimations();
        // Sets the final angle outright, because the wheel may still be turning here, or may not
        // have turned at all on a device that has just come back.
        UISpinWheel.SetWheelAngle(Wheel.WheelStopAngle);
        UISpinWheel.uiWheelLights.State = BulbLights.Show.Winning;
        title.Leave();
        var reward = Wheel.GetReward();
        var isUnlucky = reward.Contains(Rewards.REWARD_LOSE);
        endBonusAnimation = Sequence()
            .Wait(1)
            .Call(() => PlaySound(isUnlucky ? Constants.SFX_WHEEL_OF_FORTUNE_UNLUCKY : Constants.SFX_WHEEL_OF_FORTUNE_WIN))
            .Append(SpinnerRect.ScaleTo(0, endSpeed / 2).Ease(Ease.InBack));
        // With no prize, the wheel just shrinks and the bonus completes without a card. An unlucky
        // result does get one, in its losing form.
        if (!reward.Contains(Rewards.REWARD_NONE))
            endBonusAnimation.Append(ResultRect.Show(!isUnlucky, endSpeed)).Wait(endDelay);
        endBonusAnimation.Call(SpinWheelModel.CompleteBonus);
    }

    private void OnCompleted()
    {
        var reward = Wheel.GetReward();
        // Completion is heard on every device, so the test for the host keeps the assists from
        // being given several times.
        if (SpinWheelModel.IsHost && reward.Contains(Rewards.REWARD_ASSISTS))
            AssistReward.Give(Scene, reward);
        Audio.StopAllSounds();
        StopAnimations();
        // Not earlier: the ring's screen would open below this one.
        if (reward.Contains(Rewards.REWARD_GO_TO_RING))
            GameController.GoToRingQuestions();
    }

    private void StopAnimations()
    {
        introAnimation?.Kill();
        spinAnimation?.Kill();
        endBonusAnimation?.Kill();
        wheelTween?.Kill();
    }

    protected override void Left()
    {
        base.Left();
        // Also drops the pending call of CompleteBonus, which would otherwise come after the
        // screen has been left.
        StopAnimations();
        ResultRect.Hide();
        UISpinWheel.uiWheelLights.State = BulbLights.Show.Off;
    }
}
