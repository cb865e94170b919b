using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell.Look;
using Quillory.Shell.Widgets;

namespace Quillory.Setup;

public abstract partial class SelectSidesView<T>
{
    private const int LeastCards = 4;
    private const float Gap = 32, Margin = 56, ShadowRoom = 60, Top = SetupHeader.Depth + 6, Footer = 300;

    /// <summary>Wider windows have higher rows.</summary>
    private const float WideShape = 1.9364f;

    private UIList list = null!;
    private Row cards = null!;
    private ScrollView scrollRect = null!;
    private EmptySideCard[] emptyCards = [];
    private IconButton leftArrow = null!, rightArrow = null!;
    private PushButton addButton = null!;
    private Label hint = null!;
    private NextButton buttonNext = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        emptyCards = [.. Enumerable.Range(0, LeastCards).Select(_ => new EmptySideCard(AddTerm, ButtonAddTapped))];
        return new Node(
            new SetupHeader(TitleTerm, ButtonBackTapped, ButtonHomeTapped, SettingsButton()),
            scrollRect = new ScrollView(list = new UIList(cards = new Row(Gap, emptyCards), MakeCard), isVertical: false),
            leftArrow = new IconButton(Pictures.Icon("left"), "Left", () => ScrollByCard(-1), size: 132),
            rightArrow = new IconButton(Pictures.Icon("right"), "Right", () => ScrollByCard(1), size: 132),
            new Row(40,
                addButton = new PushButton(AddTerm, ButtonAddTapped, ButtonLook.Quiet, Pictures.Icon(AddIcon)).Size(520, 150),
                (hint = new Label(Fonts.Label) { MaxLines = 3, MinSize = 34, MaxSize = 54 }).Grows(),
                buttonNext = new NextButton(ButtonNextTapped)) { Padding = new(80, 0), Stretches = false }.High(Footer).Across(0));
    }

    private float Shape => Height > 0 ? Width / Height : 0;

    protected float AspectRatioFactor => Shape > 1.94f ? 1.15f : 1.05f;

    /// <summary>Of four cards that share the width; more of them scroll.</summary>
    private float CardWidth => Math.Clamp((Width - 2 * Margin - (LeastCards - 1) * Gap) / LeastCards, SideCard.Width, SideCard.Width * 1.5f);

    private float RowHeight => Shape > WideShape ? LowRow + (Shape - 1.33f) / (2.16f - 1.33f) * (1050 - LowRow) : LowRow;

    protected override void OnResized()
    {
        if (list is not null)
            Arrange();
    }

    private void Arrange()
    {
        scrollRect.High(RowHeight + ShadowRoom).Across(1, y: -Top);
        foreach (var card in cards.Children)
            card.PreferredWidth = CardWidth;
        var free = Width - LeastCards * CardWidth - (LeastCards - 1) * Gap;
        var side = MathF.Max(Margin, free / 2);
        cards.Padding = new(side, 0, side, ShadowRoom);
        leftArrow.CentredAt(0, 1, 76, -Top - RowHeight / 2);
        rightArrow.CentredAt(1, 1, -76, -Top - RowHeight / 2);
        AtEndOfFrame(ShowArrows);
    }

    private void ShowArrows()
    {
        var isLonger = scrollRect.Range.X > 1;
        leftArrow.IsShown = rightArrow.IsShown = isLonger;
        scrollRect.SoftEdges = isLonger ? SoftEdges.Sides(56) : null;
    }
}
