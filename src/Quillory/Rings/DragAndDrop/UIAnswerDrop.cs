using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>A place for a card, with a text beside it or without one.</summary>
public sealed class UIAnswerDrop : Node
{
    private readonly Box plate;
    private readonly Box well;
    private Tween? animation;

    /// <param name="id">The slot's number.</param>
    /// <param name="cardPart">Of the width; the text has the rest.</param>
    public UIAnswerDrop(int id, float cardPart = 1)
    {
        CatchesTaps = true;
        Name = $"Slot {id}";
        (AnchorMin, AnchorMax, dragAndDrop.Id) = (new(0.5f), new(0.5f), id);
        Add(plate = new Box { Radius = 58, Colour = Palette.CardEdge, ColourBelow = Palette.Card, Shadow = new(Palette.Shadow, 26, 12) });
        plate.Add(well = new Box { Radius = 48, Colour = Palette.Midnight.WithAlpha(150), Border = 5 });
        (well.AnchorMax, well.OffsetMin, well.OffsetMax) = (new(cardPart, 1), new(Rim), new(cardPart < 1 ? 0 : -Rim, -Rim));
        plate.Add(label = new Text(Fonts.Answer) { MinSize = 38, MaxSize = UIAnswerDrag.LargestText, MaxLines = 2, Ellipsis = true, IsPlain = true });
        (label.AnchorMin, label.OffsetMin, label.OffsetMax) = (new(cardPart, 0), new(34, 8), new(-34, -8));
        label.IsShown = cardPart < 1;
    }

    /// <summary>Around a card that stands here.</summary>
    public const float Rim = 12;

    public DragAndDrop dragAndDrop { get; } = new();
    public Text label { get; }

    /// <summary>The ring that is played for.</summary>
    public SKColor Accent { get; set { field = value; Invite(false); } }

    /// <param name="alpha">Of the text, until it comes in.</param>
    public void Init(string text, bool containsSuperscriptOrSubscript, float alpha)
    {
        animation?.Kill();
        label.Style = RingLooks.Font(containsSuperscriptOrSubscript) with { Colour = Palette.White };
        if (text.Length > 0)
            label.Write(text);
        label.Alpha = alpha;
        Invite(false);
    }

    public void InitAnimation()
    {
        animation?.Kill();
        animation = Sequence().Wait(0.2f).Append(label.FadeTo(1, 0.15f));
    }

    public void DisableRevealAnimator()
    {
        animation?.Kill();
        label.Alpha = 1;
    }

    /// <summary>Says that a card may be dropped here.</summary>
    internal void Invite(bool isInvited) => (well.BorderColour, well.Colour) =
        isInvited ? (Accent, Accent.WithAlpha(90)) : (Accent.WithAlpha(110), Palette.Midnight.WithAlpha(150));
}
