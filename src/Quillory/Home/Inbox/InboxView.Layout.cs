/*
 * Builds the inbox sheet and fits its height to the list. Layout creates the nodes and keeps those
 * that the other half of the class fills, shows or hides; FitSheet has to run after each filling,
 * because it measures the cells. The limits for width and height come from MessageView, so that
 * both sheets match.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

public sealed partial class InboxView
{
    /// <summary>
    /// Counted in both the position of the list and the height of the sheet. With limits of 800 and
    /// 1400, the list adds height between 610 and 1210: one of 1000 gives a sheet of 1190, one of
    /// 2000 stops at 1400 and scrolls.
    /// </summary>
    private const float HeadHeight = 190;

    private UIList messagesList = null!;
    private UIUnreadCounter unreadCount = null!;
    private ScrollView scroll = null!;
    private PushButton buttonMarkAllRead = null!;
    private Node sheet = null!, empty = null!;

    /// <summary>
    /// A tap on the shade closes the view; the sheet catches its own taps so that they don't count
    /// as such.
    /// </summary>
    protected override Node Layout() => new Node(
        new Shade(ButtonCloseTapped),
        sheet = new Box { Colour = Palette.Card, ColourBelow = Palette.Night, Radius = 72, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.With(
            new Row(24,
                new Label(Fonts.Head, "Home.Inbox") { MaxLines = 1 },
                unreadCount = new UIUnreadCounter(Fonts.Head with { Colour = Palette.Soft })) { Align = Align.Start }.Size(640, HeadHeight).At(0, 1, 72),
            buttonMarkAllRead = new PushButton("Home.MarkAllRead", ButtonMarkAllReadTapped, ButtonLook.Quiet, Pictures.Icon("check")).Size(680, 118).At(1, 1, -220, -36),
            scroll = new ScrollView(messagesList = new UIList(new Column(28) { Padding = new(48, 40, 48, 56) }, () => new UIMessageCell())) { SoftEdges = SoftEdges.Ends(40) }.Fill(4, HeadHeight - 16, 4, 8),
            empty = new Node(
                new Image(Pictures.Icon("inbox-open")) { Tint = Palette.CardEdge }.Size(280, 280).CentredAt(0.5f, 0.5f, 0, 100),
                new Label(Fonts.Text, "Home.NoMessages").High(80).Across(0.5f, 60, 60, -130)) { TakesTaps = false },
            new CloseButton(ButtonCloseTapped, size: 112).At(1, 1, -56, -36)));

    private void FitSheet() => sheet.Size(MessageView.SheetWidth,
        Math.Clamp(HeadHeight + messagesList.Preferred(MessageView.SheetWidth).Y, MessageView.LeastHeight, MessageView.MostHeight));
}
