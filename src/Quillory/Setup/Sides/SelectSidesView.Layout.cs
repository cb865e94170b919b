/*
 * Builds the screen: the header, the row of cards below it, and a footer with the add key, the
 * count, the hint and the next key. Layout fills the fields that the rest of the class works with,
 * so they are null until it has run. Arrange sets the row's height by the window's shape.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public abstract partial class SelectSidesView<T>
{
    private const float Top = SetupHeader.Depth + 6, Footer = 300;

    /// <summary>Wider windows have higher rows.</summary>
    private const float WideShape = 1.9364f;

    private CardRow cards = null!;
    private PushButton addButton = null!;
    private Text count = null!;
    private Label hint = null!;
    private NextButton buttonNext = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        new SetupHeader(kind.TitleTerm, ButtonBackTapped, ButtonHomeTapped, SettingsButton()),
        cards = new CardRow(MakeFittingCard, kind.AddTerm, ButtonAddTapped),
        new Row(40,
            addButton = new PushButton(kind.AddTerm, ButtonAddTapped, ButtonLook.Quiet, Scene.Get<PictureLibrary>().Icon(kind.AddIcon)).Size(520, 150),
            new Column(6,
                count = new Text(Fonts.Head) { MaxLines = 1, MinSize = 40, MaxSize = 64 },
                hint = new Label(Fonts.Label) { MaxLines = 3, MinSize = 38, MaxSize = 54 }) { Align = Align.Centre }.Grows(),
            buttonNext = new NextButton(ButtonNextTapped)) { Padding = new(80, 0), Stretches = false }.High(Footer).Across(0));

    /// <summary>
    /// Zero while there is no height yet, which avoids a division by zero and counts as a narrow
    /// window.
    /// </summary>
    private float Shape => Height > 0 ? Width / Height : 0;

    private SideCardCell<T> MakeFittingCard()
    {
        var card = MakeCard();
        card.AspectRatioFactor = Shape > 1.94f ? 1.15f : 1.05f;
        return card;
    }

    /// <summary>
    /// Above WideShape the height follows a straight line through LowRow at 1.33 and 1050 at 2.16.
    /// With a LowRow of 952, shape 2 gives 952 + 0.67 / 0.83 * 98, about 1031. The line is not used
    /// below WideShape, so there the height jumps from 952 to about 1024.
    /// </summary>
    private float RowHeight => Shape > WideShape ? kind.LowRow + (Shape - 1.33f) / (2.16f - 1.33f) * (1050 - kind.LowRow) : kind.LowRow;

    protected override void Arrange() => cards.High(RowHeight).Across(1, y: -Top);
}
