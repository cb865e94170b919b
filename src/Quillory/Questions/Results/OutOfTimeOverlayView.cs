using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>A banner that flashes up when little of the turn is left.</summary>
public sealed class OutOfTimeOverlayView : UIView
{
    private const float Away = 4000;

    private Node textRect = null!;
    private Sequence? sequence;

    public OutOfTimeOverlayView() => Depth = 55;

    public static OutOfTimeOverlayView Instance => Scene.Current.Get<OutOfTimeOverlayView>();

    public float visibleDuration { get; set; } = 0.5f;

    protected override Node Layout() => new Box { Colour = Palette.Wrong, ColourBelow = Palette.WrongDeep, Shadow = new(Palette.Shadow, 60, 20) }.High(300).Across(0.5f, -4, -4).With(
        textRect = new Label(Fonts.Title, Constants.TERM_HURRY_NOT_MUCH_TIME) { MinSize = 60, MaxSize = Fonts.Title.Size, MaxLines = 1 }.Fill(80, 20, 80, 20));

    public override void SetUp() => HideItself();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Alpha = 0;
        textRect.Shift = default;
    }

    public void Show()
    {
        sequence?.Kill();
        ShowItself();
        sequence = Sequence().Append(FadeTo(1, 0.25f)).Wait(visibleDuration).Call(Hide);
    }

    private void Hide() => sequence = Sequence()
        .Append(textRect.ShiftTo(new(Away, 0), 0.3f).Ease(Ease.InCubic))
        .Append(FadeTo(0, 0.25f))
        .Call(HideItself);
}
