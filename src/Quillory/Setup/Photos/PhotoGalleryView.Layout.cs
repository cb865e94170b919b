/*
 * Builds the popup of the photo chooser with its three pages: library, camera mirror and cropper.
 * All three lie in the same box, and Show(Page) in the other half of the class lets one of them be
 * seen. Layout fills the fields as it goes, and the buttons call that half's methods. The nested
 * Photo is one square of the library's grid.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class PhotoGalleryView
{
    /// <summary>
    /// PhotoSize is the least width of a square; Arrange widens it to fill the row. Mirror and
    /// cropper share WindowSize and position, so a shot stays in place when the page changes. The
    /// slider's offset, -150 - 860 - 14 = -1024, puts it 14 below the window.
    /// </summary>
    private const float PhotoSize = 290, PhotoGap = 20, WindowSize = 860;

    /// <summary>
    /// Assigned in Layout; none of these may be used before it has run.
    /// </summary>
    private Box background = null!, popupRect = null!;
    private Label title = null!;
    private CloseButton closeButton = null!;
    private Node library = null!;
    private ScrollView scroll = null!;
    private Grid photos = null!;
    /// <summary>
    /// Hidden while a folder is being searched, and shown once the search comes back with no paths.
    /// </summary>
    private Column emptyNote = null!;
    private Text folderName = null!;
    private Node mirroring = null!, cropping = null!;
    private CameraMirror mirror = null!;
    private PhotoCropper cropper = null!;
    /// <summary>
    /// Runs from 1 to MostZoom, the same range to which the cropper clamps its zoom.
    /// </summary>
    private Slider zoomSlider = null!;

    protected override Node Layout() => new Node(
        background = new Box { Colour = Palette.Shade, CatchesTaps = true }.Fill(-4, -4, -4, -4),
        popupRect = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Fill(84, 70, 84, 70).With(
            title = new Label(Fonts.PaperHead) { MaxLines = 1, MinSize = 44, MaxSize = Fonts.PaperHead.Size }.High(150).Across(1, 180, 180),
            closeButton = new CloseButton(ButtonCloseTapped, 112) { Look = ButtonLook.Paper, Shadow = SideCard.KeyShadow }.At(1, 1, -36, -28),
            library = new Node(
                scroll = new ScrollView(photos = new Grid(1) { Gap = new(PhotoGap, PhotoGap), Padding = new(0, 40, 0, 60) }) { SoftEdges = SoftEdges.Ends(40) }.Fill(56, 124, 56, 0),
                emptyNote = new Column(24,
                    new Label(Fonts.PaperText, "Photos.Empty"),
                    folderName = new Text(Fonts.PaperText with { Colour = Palette.Accent }) { IsPlain = true }) { Padding = 80 }),
            mirroring = new Node(
                (mirror = new CameraMirror()).Size(WindowSize, WindowSize).At(0.5f, 1, 0, -150),
                Keys(new PushButton(Constants.TERM_LIBRARY, ButtonLibraryTapped, ButtonLook.Paper), new PushButton("Photos.Shoot", ButtonShootTapped))),
            cropping = new Node(
                cropper = new PhotoCropper().Size(WindowSize, WindowSize).At(0.5f, 1, 0, -150),
                zoomSlider = new Slider(1, PhotoCropper.MostZoom).Size(WindowSize, 96).At(0.5f, 1, 0, -150 - WindowSize - 14),
                Keys(new PushButton("Button Back", ButtonBackTapped, ButtonLook.Paper) { Shortcuts = [Key.Escape] }, new PushButton("Photos.Take", ButtonTakeTapped)))));

    /// <summary>Below the round window: another way, and the way on.</summary>
    private static Row Keys(PushButton other, PushButton next)
    {
        other.Shadow = SideCard.KeyShadow;
        // Two keys of 410 and the gap of 40 add up to 860, the width of the window above.
        return new Row(40, other.Size(410, 150), next.Size(410, 150)).High(150).Across(0, y: 44);
    }

    /// <summary>
    /// Holds the path and a small picture that comes later; until then the shaded box shows. A tap
    /// hands over the path, from which the photo is read again in a larger size.
    /// </summary>
    private sealed class Photo : UIButton
    {
        private readonly Image picture;

        public Photo(string path, Action<string> onTapped) : base(() => onTapped(path))
        {
            Path = path;
            Add(new Box { Colour = Palette.PaperShade, Radius = 36 }.With(picture = new Image { Fit = Fit.Cover, Radius = 36 }));
        }

        public string Path { get; }

        /// <summary>Its small picture is there, on its way, or can't be had.</summary>
        public bool IsAsked { get; set; }

        public void Show(PixelPicture small)
        {
            // The button's Life takes the picture over, so the caller must not dispose of it after
            // this.
            picture.Picture = Life.Own(small);
            picture.Alpha = 0;
            picture.FadeTo(1, 0.2f);
        }
    }
}
