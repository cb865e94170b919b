/*
 * Lays out the chooser: a header with help, title and close button above a grid with one button
 * for each genius of the catalogue. Layout fills Geniuses, which Built and Show then go through,
 * so the view has to be built before either can use the buttons.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class ChooseCharacterView
{
    /// <summary>
    /// Show also reckons each button's row and column from this when it staggers their entrance.
    /// </summary>
    private const int Columns = 5;

    public List<UIGeniusButton> Geniuses { get; private set; } = [];

    protected override Node Backdrop() => new Node { CatchesTaps = true }.Fill().With(new NightSky());

    protected override Node Layout()
    {
        var icons = Scene.Get<PictureLibrary>();
        Geniuses = Scene.Get<GeniusesCatalogue>().Geniuses.ConvertAll(genius => new UIGeniusButton(genius));
        return new Node(
            new Node(
                new IconButton(icons.Icon("help"), "Help", TooltipTapped, size: 128).At(0, 0.5f, 64),
                new Label(Fonts.Title, "Setup.GeniusWanted") { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.Fill(240, 30, 240, 30),
                new CloseButton(ButtonCloseTapped, size: 128).At(1, 0.5f, -64)).High(SetupHeader.Depth).Across(1),
            new Grid(Columns, [.. Geniuses]) { Gap = new(32, 36) }.Fill(80, SetupHeader.Depth + 14, 80, 84));
    }
}
