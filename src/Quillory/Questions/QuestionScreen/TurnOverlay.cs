using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Slides in where the player stood and offers the way on, with the head of the side that goes on.</summary>
public sealed class TurnOverlay : Node
{
    private const float Away = -900;

    private readonly Node icon;
    private readonly Image head;
    private readonly Row rect;
    private readonly UIArrowsAnimation arrows;

    public TurnOverlay(string term, Action onTapped)
    {
        head = new Image().Size(150, 150);
        Add(rect = new Row(34,
            icon = QuestionView.Token(head),
            Button = new PushButton(term, onTapped).Size(600, 140),
            arrows = new UIArrowsAnimation()) { Align = Align.Start, Stretches = false });
    }

    public PushButton Button { get; }

    /// <summary>Out of sight, ready to come in.</summary>
    public void Prepare()
    {
        icon.Scale = default;
        rect.Shift = new(Away, 0);
        arrows.Init();
    }

    public void ShowHead(Picture? picture) => head.Picture = picture;
    public void SetTappable(bool isTappable) => Button.TakesTaps = isTappable;

    public Tween SlideIn(float seconds) => Sequence()
        .Append(icon.ScaleTo(1, seconds).Ease(Ease.OutBack))
        .Join(rect.ShiftTo(default, seconds).Ease(Ease.OutElastic))
        .Call(() => arrows.Animate(-1, null));
}
