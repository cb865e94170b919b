using System.Numerics;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A row of cards across the whole window: four share its width, five where it is wide, with free places behind them; more of them scroll, by finger or with two arrows.</summary>
public sealed class CardRow : Node
{
    private const int MostPlaces = 5;
    private const float WideShape = 1.94f;
    private const float Gap = 32, Margin = 56;

    /// <summary>Below the cards, for their shadows.</summary>
    private const float ShadowRoom = 60;
    private const float ScrollTime = 0.2f;

    private readonly Row cards;
    private readonly UIList list;
    private readonly ScrollView scrollRect;
    private readonly EmptySideCard[] emptyCards;
    private readonly IconButton leftArrow, rightArrow;
    private Routine? populating;

    /// <param name="addTerm">On the first free place, which a tap fills.</param>
    public CardRow(Func<Node> makeCard, string addTerm, Action add)
    {
        var icons = Scene.Get<PictureLibrary>();
        emptyCards = [.. Enumerable.Range(0, MostPlaces).Select(_ => new EmptySideCard(addTerm, add))];
        this.With(
            scrollRect = new ScrollView(list = new UIList(cards = new Row(Gap, emptyCards), makeCard), isVertical: false).Fill(bottom: -ShadowRoom),
            leftArrow = new IconButton(icons.Icon("left"), "Left", () => ScrollByCard(-1), size: 132).CentredAt(0, 0.5f, 76),
            rightArrow = new IconButton(icons.Icon("right"), "Right", () => ScrollByCard(1), size: 132).CentredAt(1, 0.5f, -76));
        scrollRect.OnScrolled += ShowArrows;
        ShowFreePlaces();
    }

    public IReadOnlyList<Node> Cards => list.Cells;

    /// <summary>Cards that share the width.</summary>
    private int Places => FindAbove<UIView>() is { Height: > 0 } view && view.Width / view.Height > WideShape ? MostPlaces : MostPlaces - 1;

    private float CardWidth => Math.Clamp((Width - 2 * Margin - (Places - 1) * Gap) / Places, SideCard.Width, SideCard.Width * 1.5f);

    public void Populate(IEnumerable<object> sides)
    {
        list.Populate(sides);
        Arrange();
    }

    private void ShowFreePlaces()
    {
        for (var i = 0; i < emptyCards.Length; i++)
        {
            emptyCards[i].IsShown = i < Places - Cards.Count;
            emptyCards[i].IsFirst = i == 0;
            emptyCards[i].MoveToFront();
        }
    }

    public void Clear() => list.Clear();

    /// <summary>Hidden until <see cref="Appear"/>: the cards come when they are complete.</summary>
    public void Hide() => scrollRect.Alpha = 0;

    public void Appear()
    {
        populating?.Stop();
        populating = Run(Settle());
    }

    /// <summary>The sides couldn't be read: what was here stays, and they can be asked for again.</summary>
    public void ShowFailure(AlertData alert, Action again)
    {
        Arrange();
        Appear();
        alert.ButtonTerms = [Constants.TERM_TRY_AGAIN, Constants.TERM_OK];
        Scene.Get<IAlerts>().ShowAlert(alert, localise: false, button =>
        {
            if (button == Constants.TERM_TRY_AGAIN)
                again();
        });
    }

    private IEnumerable<Wait> Settle()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        ShowArrows();
        scrollRect.NormalisedPosition = 0;
        yield return Wait.Seconds(0.1);
        scrollRect.FadeTo(1, 0.2f);
    }

    private void ScrollByCard(int direction)
    {
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        scrollRect.ScrollTo(scrollRect.Offset + new Vector2(direction * (CardWidth + Gap), 0), ScrollTime);
    }

    /// <summary>Brings a card into sight that lies beyond the edge.</summary>
    public void ScrollTo(Node card) => scrollRect.ScrollTo(card);

    protected override void OnResized() => Arrange();

    private void Arrange()
    {
        ShowFreePlaces();
        foreach (var card in cards.Children)
            card.PreferredWidth = CardWidth;
        var free = Width - Places * CardWidth - (Places - 1) * Gap;
        var side = MathF.Max(Margin, free / 2);
        cards.Padding = new(side, 0, side, ShadowRoom);
        AtEndOfFrame(ShowArrows);
    }

    private void ShowArrows()
    {
        var (offset, range) = (scrollRect.Offset.X, scrollRect.Range.X);
        (leftArrow.IsShown, rightArrow.IsShown) = (offset > 1, offset < range - 1);
        scrollRect.SoftEdges = range > 1 ? SoftEdges.Sides(56) : null;
    }
}
