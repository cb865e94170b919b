/*
 * Puts the volume sliders on a card within the usual home frame. They are connected when the
 * screen is about to appear and disconnected when it is left, so the two calls must stay paired.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The volumes, as a screen of their own.</summary>
public sealed class SoundSettingsView : HomeBaseView
{
    private VolumeSliders sliders = null!;

    protected override TabMenu.Tab Tab => TabMenu.Tab.NONE;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The card is 212 higher than the sliders: 100 of padding above and below, and 12 to spare.
    /// </summary>
    protected override Node Layout() => new Node(
        Title("Home.Sound"),
        new Box { Colour = Palette.Card, ColourBelow = Palette.Night, Radius = 72, Border = 4, BorderColour = Palette.CardEdge, Shadow = new(Palette.Shadow, 60, 26) }.Size(1560, VolumeSliders.TotalHeight + 212).With(
            (sliders = new VolumeSliders()).Fill(100, 100, 100, 100)),
        new IconButton(Pictures.Icon("back"), "Back", GoBack).At(0, 1, 64, -44),
        Header(),
        Menu());

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        sliders.Connect();
    }

    protected override void Left() => sliders.Disconnect();
}
