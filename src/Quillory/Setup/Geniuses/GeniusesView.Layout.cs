/*
 * Builds and places the geniuses page: a strip below the header for either the tip or the details
 * of one genius, and the figures beneath it. Layout creates the nodes and keeps in fields those
 * that are needed later. Arrange then works out their places from the window's width and height,
 * so it relies on Layout having run. It ends by ordering the figures by depth.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class GeniusesView
{
    private const float PanelHeight = 480;

    /// <summary>Wider windows have room for all ten in one row, others for two ranks of five.</summary>
    private const float WideShape = 1.55f;

    private List<UIGeniusSpawner> geniuses = [];
    /// <summary>
    /// Null until Layout has run; nothing may touch these fields earlier.
    /// </summary>
    private Node defaultOverlay = null!, geniusDataOverlay = null!, geniusesRect = null!;
    private Label geniusName = null!, geniusLifespan = null!, geniusBio = null!;
    private UIList strengths = null!, weaknesses = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        geniuses = Scene.Get<GeniusesCatalogue>().Geniuses.ConvertAll(genius => new UIGeniusSpawner(genius.Id));
        return new Node(
            Title(TooltipConstants.NEW_GENIUSES),
            defaultOverlay = new Label(Fonts.Head, TooltipConstants.NEW_GENIUSES_TIP) { MaxLines = 4, MinSize = 44, MaxSize = 72, Colour = Palette.Soft },
            geniusDataOverlay = Details(),
            geniusesRect = new Node([.. geniuses]),
            Header(),
            Menu());
    }

    private Node Details() => new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 44, 22), CatchesTaps = true }.With(
        new Row(64,
            new Column(14,
                geniusName = new Label(Fonts.PaperHead) { Align = TextAlign.Left, MaxLines = 1, MinSize = 48, MaxSize = 84 }.High(100),
                geniusLifespan = new Label(Fonts.PaperText) { Align = TextAlign.Left, MaxLines = 1, MinSize = 32, MaxSize = 44, Colour = Palette.InkSoft }.High(60),
                (geniusBio = new Label(Fonts.PaperText) { Align = TextAlign.Left, MaxLines = 5, MinSize = 36, MaxSize = 52 }).Grows()).Grows(1.15f),
            new Column(10,
                Head("Genius.Strengths"),
                strengths = new UIList(new Column(6), () => new UIAttribute("thumbs-up", Palette.Right)),
                new Node().High(10),
                Head("Genius.Weaknesses"),
                weaknesses = new UIList(new Column(6), () => new UIAttribute("thumbs-down", Palette.Wrong))).Grows()) { Padding = new(60, 40) });

    private static Label Head(string term) => new Label(Fonts.FormName, term) { Align = TextAlign.Left, MaxLines = 1 }.High(52);

    protected override void Arrange()
    {
        // The margin stays 64 up to a width of 2628; beyond that the panel keeps to 2500, so a
        // width of 3000 leaves 250 on either side.
        var side = MathF.Max(64, (Width - 2500) / 2);
        defaultOverlay.High(PanelHeight).Across(1, side + 60, side + 60, -HeaderDepth);
        geniusDataOverlay.High(PanelHeight).Across(1, side, side, -HeaderDepth);
        geniusesRect.Fill(64, HeaderDepth + PanelHeight, 64, MenuDepth);
        // The room is the height left between the panel and the menu. A window of 2000 by 1200 has
        // a shape of 1.67 and gets one row; 1600 by 1200 has 1.33 and gets two ranks.
        var (room, isWide) = (Height - HeaderDepth - PanelHeight - MenuDepth, Width / Height > WideShape);
        // In one row, ten figures stand at 0.05, 0.15 and so on to 0.95. In two ranks each pair
        // shares a fifth of the width: figure 2 stands behind at 1.28 / 5 = 0.256, figure 3 in
        // front at 1.72 / 5 = 0.344. An eleventh figure would land beyond the right edge.
        for (var i = 0; i < geniuses.Count; i++)
            if (isWide)
                Stand(geniuses[i], (i + 0.5f) / geniuses.Count, 70, room * 0.72f);
            else if (i % 2 == 0)
                Stand(geniuses[i], (i / 2 + 0.28f) / 5, room * 0.33f, room * 0.63f);
            else
                Stand(geniuses[i], (i / 2 + 0.72f) / 5, 40, room * 0.66f);
        // Comes after the loop, because the order follows from where the figures now stand.
        OrderRanks();
    }

    private static void Stand(UIGeniusSpawner genius, float across, float up, float height)
    {
        genius.Size(height * 0.66f, height);
        // Anchor and pivot both lie on the lower edge, so the offset is the height of the feet
        // above it, whatever the figure's size.
        genius.AnchorMin = genius.AnchorMax = new(across, 0);
        genius.Pivot = new(0.5f, 0);
        genius.AnchoredPosition = new(0, up);
        // Whoever stands higher up has further to come: 200 up gives a step of 120, the front
        // rank's 40 only 24.
        genius.StepForward = up * 0.6f;
    }

    /// <summary>Who stands further down stands before the others.</summary>
    private void OrderRanks()
    {
        // The highest is moved first and the lowest last, which leaves the lowest in front. The
        // sort keeps equals in their order, so in a single row later figures stand before earlier
        // ones.
        foreach (var genius in geniuses.OrderByDescending(genius => genius.Y))
            genius.MoveToFront();
    }
}
