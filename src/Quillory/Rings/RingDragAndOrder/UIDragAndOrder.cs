/*
 * Runs the board on which cards go from a tray into numbered slots. A card's Id is its slot, or -1
 * in the tray, and PlaceOf turns it into a position. Init provides slots, numbers and cards for
 * the question; DropOn changes Ids for the player's moves, and UpdateAnswers overwrites them with
 * the host's arrangement. HideSlots and SlideIn belong together: the first puts the slots out of
 * sight, the second brings them in.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>Cards in a tray, and a row of numbered slots to put them into.</summary>
public sealed class UIDragAndOrder : DragBoard
{
    private const float Gap = 30, NumberSize = 92;
    private const float GlideTime = 1, GlideInterval = 0.2f;

    private readonly List<Box> numbers = [];
    private readonly Box line;
    private Tween? sliding;

    public UIDragAndOrder()
    {
        line = Slots.Add(new Box { Radius = 5 });
        (line.AnchorMin, line.AnchorMax) = (new(0.5f), new(0.5f));
    }

    /// <summary>The host's arrangement is shown.</summary>
    public event Action? OnSetDropedOptions;

    public bool AreAllPlaced => DragOptions.TrueForAll(card => card.dragAndDropData.Id >= 0);

    /// <summary>
    /// Only cards in the tray are targets themselves. A card in a slot is reached through its slot,
    /// and DropOn looks up who stands there.
    /// </summary>
    protected override IEnumerable<Node> Targets => DropArea.Concat<Node>(DragOptions.Where(card => card.dragAndDropData.Id < 0));

    /// <param name="dragOptions">The cards' texts as they lie in the tray.</param>
    /// <param name="options">The same in their right order.</param>
    public void Init(List<string> dragOptions, List<string> options, SKColor ring)
    {
        // Has to come first: the loop below expects as many cards and slots as there are options.
        Provide(options.Count);
        SetAccent(ring);
        line.Colour = ring.WithAlpha(120);
        numbers.ForEach(number => number.Colour = ring);
        var hasSigns = options.Any(option => option.ContainsSuperscriptOrSubscript());
        for (var i = 0; i < options.Count; i++)
        {
            // The right slot is the place in the ordered list: with A, B, C in order and C first
            // in the tray, the first card belongs to slot 2. The -1 puts it in the tray.
            DragOptions[i].Init(dragOptions[i], options.IndexOf(dragOptions[i]), -1, hasSigns);
            DropArea[i].Init("", hasSigns, 1);
        }
    }

    // As many as the question has options.
    private void Provide(int count)
    {
        // An equal count keeps the nodes, and Init only gives them new contents.
        if (DragOptions.Count == count)
            return;
        DragOptions.ForEach(card => card.Destroy());
        DropArea.ForEach(slot => slot.Destroy());
        numbers.ForEach(number => number.Destroy());
        DragOptions.Clear();
        DropArea.Clear();
        numbers.Clear();
        for (var i = 0; i < count; i++)
        {
            DropArea.Add(Slots.Add(new UIAnswerDrop(i)));
            // Above a card that stands in the slot, below one on its way.
            numbers.Add(Pieces.Add(new Box { Radius = NumberSize / 2, Border = 8, BorderColour = Palette.White, Shadow = new(Palette.Shadow, 14, 6), TakesTaps = false }
                .Size(NumberSize, NumberSize).With(new Text(Fonts.Button.OnCategory(), $"{i + 1}") { Wraps = false })));
        }
        for (var i = 0; i < count; i++)
        {
            DragOptions.Add(Pieces.Add(new UIAnswerDrag(this, isTall: true)));
            // The cards are added after the numbers and would cover them, so each is sent to the
            // back.
            DragOptions[i].MoveToBack();
        }
        Arrange();
    }

    /// <param name="slotTexts">Per slot the card that stands there, as the host says.</param>
    public void UpdateAnswers(IReadOnlyList<string?> slotTexts)
    {
        foreach (var card in DragOptions)
        {
            // Back to the tray unless a slot names the card: for null, B, A the cards A and B get
            // 2 and 1, and C gets -1.
            card.dragAndDropData.Id = -1;
            for (var slot = 0; slot < Math.Min(slotTexts.Count, DropArea.Count); slot++)
                if (slotTexts[slot] == card.Name)
                    card.dragAndDropData.Id = slot;
            // A card in the player's hand gets its new Id but is not pulled away.
            if (!card.isDrag)
                card.PutBack();
        }
        OnSetDropedOptions?.Invoke();
    }

    /// <summary>One after the other, those that stand wrong glide to their slots.</summary>
    public override void SwapToCorrectOrder()
    {
        // Counts only the cards that move, so there is no pause for those that stand right: the
        // delays are 0, 0.2, 0.4 and so on.
        var moved = 0;
        foreach (var card in DragOptions)
            if (!card.dragAndDropData.IsCorrect)
                card.PutAt(DropArea[card.dragAndDropData.AnswerId].AnchoredPosition, GlideTime, GlideInterval * moved++);
    }

    /// <summary>Out of sight, for <see cref="SlideIn"/>.</summary>
    public void HideSlots()
    {
        // A slide still running would bring the slots back into sight.
        sliding?.Kill();
        (Slots.Shift, Slots.Alpha) = (new(-5000, 0), 0);
        numbers.ForEach(number => number.Alpha = 0);
    }

    public void SlideIn()
    {
        sliding?.Kill();
        Slots.Alpha = 1;
        // The slots start one screen width to the left and arrive after 0.3; the numbers fade in
        // from 0.25 to 0.4.
        Slots.Shift = new(-Scene.Root.Width, 0);
        var slide = Sequence().Append(Slots.ShiftTo(default, 0.3f));
        foreach (var number in numbers)
            slide.Insert(0.25f, number.FadeTo(1, 0.15f));
        sliding = slide;
    }

    internal override Vector2 PlaceOf(UIAnswerDrag card) =>
        card.dragAndDropData.Id >= 0 ? DropArea[card.dragAndDropData.Id].AnchoredPosition : card.dragAndDropData.DefaultPosition;

    protected override bool DropOn(UIAnswerDrag card, Node target)
    {
        // Only a card in the tray can be a target here, so this exchange sends the held card to
        // the tray or swaps two that both lie there.
        if (target is UIAnswerDrag other)
            return Swap(card, other);
        var slot = ((UIAnswerDrop)target).dragAndDrop.Id;
        // The held card itself is left out of the search, or it would be found as the occupant of
        // its own slot.
        if (DragOptions.Find(standing => standing != card && standing.dragAndDropData.Id == slot) is { } occupant)
            return Swap(card, occupant);
        // Nothing has changed when the card is let go over its own slot, and false says so.
        if (card.dragAndDropData.Id == slot)
            return false;
        card.dragAndDropData.Id = slot;
        return true;
    }

    protected override void Arrange()
    {
        var count = DropArea.Count;
        // The board has no slots before the first question, and the width below is divided by
        // their count.
        if (count == 0)
            return;
        // Two equal rows, tray and slots, share the height, less the gap and half a number. A
        // board of 1000 by 600 with four slots gives 227.5 by 262.
        var size = new Vector2((Width - (count - 1) * Gap) / count, (Height - Gap - NumberSize / 2) / 2);
        for (var i = 0; i < count; i++)
        {
            // Spread evenly about the middle: four slots stand at -1.5, -0.5, 0.5 and 1.5 steps.
            var x = (i - (count - 1) / 2f) * (size.X + Gap);
            (DropArea[i].SizeDelta, DropArea[i].AnchoredPosition) = (size, new(x, (size.Y - Height) / 2));
            // The number's centre lies on the slot's edge that faces the tray, at -38 in that
            // example; the line runs through the numbers at the same height.
            numbers[i].AnchoredPosition = new(x, size.Y - Height / 2);
            DragOptions[i].SizeDelta = size - new Vector2(2 * UIAnswerDrop.Rim);
            DragOptions[i].dragAndDropData.DefaultPosition = new(x, (Height - size.Y) / 2);
        }
        (line.SizeDelta, line.AnchoredPosition) = (new((count - 1) * (size.X + Gap), 10), new(0, size.Y - Height / 2));
    }
}
