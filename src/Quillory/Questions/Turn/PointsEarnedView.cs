/*
 * Plays one timed sequence over the current screen: after a second the shade and title fade in,
 * then the number grows while it counts up, and finally the view fades out, hides and calls back.
 * Animate starts it and Reset cuts it short; both work on the sequence kept in the animation
 * field, so only one run writes to the nodes at a time.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Counts up the points just earned, over whatever screen is shown.</summary>
public sealed class PointsEarnedView : UIView
{
    private const int Step = 5;
    private const float CountingTime = 1.5f;

    private Node Tint = null!;
    private Node Title = null!;
    private Text Amount = null!;
    private Sequence? animation;

    public PointsEarnedView() => Depth = 60;

    public static PointsEarnedView Instance => Scene.Current.Get<PointsEarnedView>();

    protected override Node Layout() => new Node(
        Tint = new Shade(),
        Title = new Label(Fonts.Head, "POINTS!").Size(1400, 120).CentredAt(0.5f, 0.5f, 0, -190),
        Amount = new Text(new TextStyle(FontFace.Heading, 700, 320, Palette.White) { ShadowColour = Palette.Shadow, ShadowOffset = new(0, 0.05f) }) { Wraps = false }
            .Size(1600, 400).CentredAt(0.5f, 0.5f, 0, 50));

    public override void SetUp() => HideItself();

    public override void ViewWillAppear(UIView? sourceView)
    {
        // The last run ended with the view's own alpha at 0, so it goes back to 1 while the parts
        // start unseen.
        base.ViewWillAppear(sourceView);
        (Tint.Alpha, Title.Alpha, Amount.Scale, Alpha) = (0, 0, default, 1);
    }

    public void Animate(int amount, Action? onComplete)
    {
        // A run still under way is dropped along with its onComplete, or two would write the same
        // number.
        animation?.Kill();
        ShowItself();
        Amount.Value = "";
        var count = 0;
        animation = Sequence()
            .Wait(1)
            .Append(Tint.FadeTo(1, 0.35f))
            .Join(Sequence().Wait(0.2f).Append(Title.FadeTo(1, 0.35f)))
            .Call(() => PlaySound(Constants.SFX_SCORE_GAIN));
        // Beside the counting, which is shorter.
        animation.CallAt(animation.Duration, () => Amount.ScaleTo(1, 2.5f).Ease(Ease.OutBack));
        // 23 points make 4 steps of 0.375 seconds each; 3 points would make 0, so at least one
        // step is kept.
        var steps = Math.Max(1, amount / Step);
        for (var i = 1; i <= steps; i++)
        {
            // The last step shows the amount itself, whether it is a multiple or not.
            var isLast = i == steps;
            // The count changes when the step plays, not while the loop builds it: 23 shows as +5,
            // +10, +15, +23.
            animation.Call(() => Write(count = isLast ? amount : count + Step)).Wait(CountingTime / steps);
        }
        animation.Wait(1).Append(FadeTo(0, 1)).Call(() =>
        {
            Amount.Scale = default;
            HideItself();
            onComplete?.Invoke();
        });
    }

    private void Write(int count) => Amount.Value = string.Create(CultureInfo.InvariantCulture, $"+{count}");

    /// <summary>Ends it without calling back.</summary>
    public void Reset()
    {
        // Null only until the first Animate; the field keeps a finished sequence.
        if (animation is null)
            return;
        animation.Kill();
        HideItself();
        Amount.Scale = default;
    }
}
