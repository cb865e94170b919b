using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>Four cards, each beside one of four labels; a card that is dropped on another one changes places with it.</summary>
public sealed class UIDragAndMatch : DragBoard
{
    private const int Pairs = 4;
    private const float Gap = 18, CardPart = 0.54f;

    public UIDragAndMatch()
    {
        for (var i = 0; i < Pairs; i++)
            DropArea.Add(Slots.Add(new UIAnswerDrop(i, CardPart)));
        for (var i = 0; i < Pairs; i++)
            DragOptions.Add(Pieces.Add(new UIAnswerDrag(this, isTall: false)));
        Arrange();
    }

    protected override IEnumerable<Node> Targets => DragOptions;

    /// <param name="dragOptions">The cards' texts.</param>
    /// <param name="dropOptions">The labels' texts, in the order in which they are shown.</param>
    /// <param name="options">The cards' texts, then those of their partners.</param>
    public void Init(List<string> dragOptions, List<string> dropOptions, List<string> options, SKColor ring)
    {
        var hasSigns = options.Any(option => option.ContainsSuperscriptOrSubscript());
        SetAccent(ring);
        var taken = new HashSet<int>();
        for (var i = 0; i < Pairs; i++)
        {
            var partner = options[options.IndexOf(dragOptions[i]) + Pairs];
            // Two cards may have like partners: each has a place of its own.
            var place = Enumerable.Range(0, Pairs).First(slot => dropOptions[slot] == partner && taken.Add(slot));
            DragOptions[i].Init(dragOptions[i], place, i, hasSigns);
            DropArea[i].Init(dropOptions[i], hasSigns, 0);
        }
    }

    /// <param name="matchOptions">Per slot the card that stands there, as the host says.</param>
    public void UpdateAnswers(IReadOnlyList<string?> matchOptions)
    {
        for (var i = 0; i < matchOptions.Count; i++)
            if (DragOptions.Find(card => card.Name == matchOptions[i]) is { } card)
            {
                card.dragAndDropData.Id = i;
                if (!card.isDrag)
                    card.PutBack();
            }
    }

    /// <summary>The cards as they stand, from the first slot on.</summary>
    public List<UIAnswerDrag> InSlots() => [.. DragOptions.OrderBy(card => card.dragAndDropData.Id)];

    public override void SwapToCorrectOrder()
    {
        foreach (var card in DragOptions)
            if (!card.dragAndDropData.IsCorrect)
                card.PutAt(DragOptions[card.dragAndDropData.AnswerId].dragAndDropData.DefaultPosition, 0.5f);
    }

    internal override Vector2 PlaceOf(UIAnswerDrag card) => DragOptions[card.dragAndDropData.Id < 0 ? DragOptions.IndexOf(card) : card.dragAndDropData.Id].dragAndDropData.DefaultPosition;

    protected override bool DropOn(UIAnswerDrag card, Node target) => Swap(card, (UIAnswerDrag)target);

    protected override void Arrange()
    {
        var row = new Vector2(Width, (Height - (Pairs - 1) * Gap) / Pairs);
        for (var i = 0; i < DragOptions.Count; i++)
        {
            var y = (Height - row.Y) / 2 - i * (row.Y + Gap);
            (DropArea[i].SizeDelta, DropArea[i].AnchoredPosition) = (row, new(0, y));
            DragOptions[i].SizeDelta = new(row.X * CardPart - UIAnswerDrop.Rim, row.Y - 2 * UIAnswerDrop.Rim);
            DragOptions[i].dragAndDropData.DefaultPosition = new((row.X * CardPart + UIAnswerDrop.Rim - row.X) / 2, y);
        }
    }
}
