using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>A card that slides up from the lower edge over a screen, which goes dark behind it. A tap beside the card closes it.</summary>
public sealed class BottomSheet : Node
{
    /// <summary>Of the card below the edge, for the swing of its entrance.</summary>
    private const float Hidden = 120;

    private const float Shadow = 40;

    private readonly Shade tint;
    private readonly Box card;
    private readonly float away;
    private Sequence? sliding;

    /// <param name="height">What can be seen of the card.</param>
    public BottomSheet(float width, float height, Action close, params ReadOnlySpan<Node> content)
    {
        away = -height - Hidden - Shadow;
        Add(tint = new Shade(close));
        Add(card = new Box { Colour = Palette.Card, ColourBelow = Palette.Night, Radius = 72, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 60, -10), CatchesTaps = true }
            .Size(width, height + Hidden).At(0.5f, 0, 0, away).With(content));
    }

    public void SlideIn()
    {
        (card.Y, tint.Alpha) = (away, 0);
        Play(Constants.SFX_SLIDE_MENU_IN, Sequence().Append(tint.FadeTo(1, 0.25f)).Join(card.MoveYTo(-Hidden, 0.35f).Ease(Ease.OutBack)));
    }

    public void SlideOut(Action then)
    {
        Play(Constants.SFX_SLIDE_MENU_OUT, Sequence().Append(tint.FadeTo(0, 0.2f)).Join(card.MoveYTo(away, 0.2f)));
        sliding!.OnComplete(then);
    }

    private void Play(string sound, Sequence next)
    {
        Scene.Get<AudioController>().PlaySound(sound);
        sliding?.Kill();
        sliding = next;
    }
}
