/*
 * Builds the letter: a head with the date and two buttons, a scrolling column of title and text,
 * and a foot with the buttons for deleting and for the action. FitSheet sizes it to its content
 * and so must run after the texts are set. The size limits here are shared with the inbox sheet.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class MessageView
{
    /// <summary>List and letter have one width: the one turns into the other.</summary>
    internal const float SheetWidth = 1640, LeastHeight = 800, MostHeight = 1400;

    /// <summary>
    /// Both are kept free around the scrolling part and added again in FitSheet, so they must
    /// change together. They take 410 of the height: content of 300 gives 710, raised to 800; 600
    /// gives 1010; 1200 gives 1610, cut to 1400, and the rest scrolls.
    /// </summary>
    private const float HeadHeight = 190, FootHeight = 220;

    private Text title = null!, message = null!, date = null!;
    private Node sheet = null!;
    private PushButton actionButton = null!;
    private ScrollView scroll = null!;

    /// <summary>
    /// Title and date are plain, while the message text is not, since it may carry links to tap.
    /// </summary>
    protected override Node Layout() => new Node(
        new Shade(ButtonCloseTapped),
        sheet = new Box { Colour = Palette.Paper, Radius = 72, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.With(
            new IconButton(Pictures.Icon("back"), "Back", ButtonBackTapped, size: 112).At(0, 1, 56, -36),
            date = new Text(Fonts.FormName) { IsPlain = true, MaxLines = 1 }.High(HeadHeight).Across(1, 220, 220),
            new CloseButton(ButtonCloseTapped, size: 112).At(1, 1, -56, -36),
            scroll = new ScrollView(new Column(36,
                title = new Text(Fonts.PaperHead) { IsPlain = true, Align = TextAlign.Left },
                message = new Text(Fonts.PaperText) { Align = TextAlign.Left }) { Padding = new(104, 24, 104, 48) }) { SoftEdges = SoftEdges.Ends(24) }.Fill(0, HeadHeight, 0, FootHeight),
            new PushButton("Home.DeleteMessage", ButtonDeleteMessageTapped, ButtonLook.Paper, Pictures.Icon("delete")).Size(640, 132).At(0, 0, 96, 56),
            actionButton = new PushButton(Data.Constants.TERM_GO_TO_WEBSITE, ButtonActionTapped).Size(720, 132).At(1, 0, -96, 56)));

    /// <summary>A short message is a small letter.</summary>
    private void FitSheet() =>
        sheet.Size(SheetWidth, Math.Clamp(HeadHeight + scroll.Content.Preferred(SheetWidth).Y + FootHeight, LeastHeight, MostHeight));
}
