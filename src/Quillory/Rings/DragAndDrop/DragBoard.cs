using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Rings;

/// <summary>Cards that are dragged to slots. A card that is let go near a place is drawn to it.</summary>
public abstract class DragBoard : Node
{
    /// <summary>Part of the card that must lie over a place when the finger doesn't.</summary>
    private const float Magnet = 0.2f;

    private Node? invited;

    protected DragBoard()
    {
        PreferredHeight = 680;
        (Slots, Pieces) = (Add(new Node()), Add(new Node()));
    }

    protected Node Slots { get; }

    /// <summary>Above all slots. A card that is not on its way lies lowest here.</summary>
    protected Node Pieces { get; }

    /// <summary>In the order of their own places.</summary>
    public List<UIAnswerDrag> DragOptions { get; } = [];

    /// <summary>In the order of the slots.</summary>
    public List<UIAnswerDrop> DropArea { get; } = [];

    /// <summary>The player has moved a card. Gets the slot of each card by its text, -1 for none.</summary>
    public event Action<Dictionary<string, int>>? OnUpdateDropedOptions;

    public Dictionary<string, int> dropOptions
    {
        get
        {
            var slots = new Dictionary<string, int>();
            foreach (var card in DragOptions)
                slots[card.Name] = card.dragAndDropData.Id;
            return slots;
        }
    }

    /// <summary>From the middle of the board, at its present size.</summary>
    internal abstract Vector2 PlaceOf(UIAnswerDrag card);

    /// <summary>The cards that stand wrong go where they belong.</summary>
    public abstract void SwapToCorrectOrder();

    /// <summary>Sizes and places for the size of the board.</summary>
    protected abstract void Arrange();

    /// <summary>What a card can be dropped on.</summary>
    protected abstract IEnumerable<Node> Targets { get; }

    /// <returns>Whether anything has changed.</returns>
    protected abstract bool DropOn(UIAnswerDrag card, Node target);

    protected override void OnResized()
    {
        Arrange();
        foreach (var card in DragOptions)
            if (!card.isDrag)
                card.PutBack(0);
    }

    protected void SetAccent(SKColor ring)
    {
        DragOptions.ForEach(card => card.Accent = ring);
        DropArea.ForEach(slot => slot.Accent = ring);
    }

    public void InitAnimation()
    {
        DragOptions.ForEach(card => card.InitAnimation());
        DropArea.ForEach(slot => slot.InitAnimation());
    }

    public void DisableRevealAnimator()
    {
        DragOptions.ForEach(card => card.DisableRevealAnimator());
        DropArea.ForEach(slot => slot.DisableRevealAnimator());
    }

    public void SetDisableState() => DragOptions.ForEach(card => card.SetDisableState());

    internal void ShowTarget(UIAnswerDrag card, PointerEvent pointer) => Invite(TargetOf(card, pointer));

    internal void Drop(UIAnswerDrag card, PointerEvent pointer)
    {
        Invite(null);
        if (card.isDragDisable || TargetOf(card, pointer) is not { } target || !DropOn(card, target))
            return;
        OnUpdateDropedOptions?.Invoke(dropOptions);
    }

    /// <summary>The two exchange their slots.</summary>
    protected static bool Swap(UIAnswerDrag card, UIAnswerDrag other)
    {
        var (own, its) = (card.dragAndDropData, other.dragAndDropData);
        if (own.Id == its.Id)
            return false;
        (own.Id, its.Id) = (its.Id, own.Id);
        other.PutBack();
        return true;
    }

    private void Invite(Node? target)
    {
        if (target == invited)
            return;
        Tell(invited, false);
        Tell(invited = target, true);

        static void Tell(Node? place, bool isInvited)
        {
            (place as UIAnswerDrag)?.Invite(isInvited);
            (place as UIAnswerDrop)?.Invite(isInvited);
        }
    }

    // What lies under the finger counts; beside it, what the card covers most.
    private Node? TargetOf(UIAnswerDrag card, PointerEvent pointer)
    {
        Node? best = null;
        var most = Magnet * card.Width * card.Height;
        foreach (var target in Targets)
        {
            if (target == card || target is UIAnswerDrag { isDragDisable: true })
                continue;
            if (pointer.Over?.IsBelow(target) == true)
                return target;
            var apart = Vector2.Abs(target.AnchoredPosition - card.AnchoredPosition);
            var shared = Vector2.Max(default, Vector2.Min(Vector2.Min(card.Size, target.Size), (card.Size + target.Size) / 2 - apart));
            if (shared.X * shared.Y > most)
                (best, most) = (target, shared.X * shared.Y);
        }
        return best;
    }
}
