/*
 * Lets the user pick or shoot a photo, crop it and hand the result to the caller of Choose.
 * Library and camera both lead through Crop to the cropping page, and ButtonTakeTapped delivers
 * the cut square. Files are listed and decoded on the Worker; its answers are checked against the
 * visit in which they were asked for. Every change of page goes through Show, which drops the
 * photo being cropped and switches the camera on or off.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The pictures of the user's own folder, or what the camera sees, and the round window in which one of them becomes a face.</summary>
public sealed partial class PhotoGalleryView : UIView, IPhotoChooser
{
    /// <summary>
    /// Bounds a photo that is read for cropping, and is also the size asked of the camera.
    /// </summary>
    internal const int LongestSide = 1024;
    private const int SmallSide = 320;

    /// <summary>Small pictures that are read at a time.</summary>
    private const int Readers = 3;

    private enum Page { Library, Camera, Cropping }

    private Action<PixelPicture>? onChosen;

    /// <summary>Where the photo that is being cropped came from, and where the way back leads.</summary>
    private Page origin;

    /// <summary>
    /// Owned by this view while it is cropped; DropPhoto disposes of it.
    /// </summary>
    private PixelPicture? photo;
    /// <summary>
    /// Small pictures under way now; it stays at or below Readers when new ones are started.
    /// </summary>
    private int reading;

    public PhotoGalleryView()
    {
        Depth = 60;
        Scene.Add<IPhotoChooser>(this);
    }

    public string Folder { get; init; } = PhotoFolder.Default;

    public override void SetUp() => HideItself();

    protected override void Built()
    {
        scroll.OnScrolled += ReadSmall;
        // Slider and cropper set each other without going round for ever, as Zoom returns early on
        // an unchanged value. Slider to 2 sets Zoom to 2, which sets the slider to 2, and a
        // further Zoom = 2 ends there.
        zoomSlider.OnValueChanged += value => cropper.Zoom = value;
        cropper.OnZoomed += value => zoomSlider.Value = value;
        mirror.OnFailed += reason =>
        {
            // Leaving the camera page also closes the mirror, so the failure isn't reported again
            // in the next frame.
            ShowLibrary();
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, reason);
        };
    }

    public void Choose(bool fromCamera, Action<PixelPicture> onChosen)
    {
        this.onChosen = onChosen;
        ShowItself();
        background.Alpha = 0;
        background.FadeTo(1, 0.2f);
        popupRect.Scale = new(0.9f);
        popupRect.Alpha = 0;
        Sequence().Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup)).Join(popupRect.FadeTo(1, 0.15f));
        if (fromCamera)
            Show(Page.Camera);
        else
            ShowLibrary();
    }

    private void ShowLibrary()
    {
        // Not known to be empty yet: List decides when the search is done.
        emptyNote.IsShown = false;
        Show(Page.Library);
        Scene.Get<Worker>().Run(() => PhotoFolder.List(Folder), Visit.While<List<string>>(List));
    }

    private void List(List<string> paths)
    {
        photos.DestroyChildren();
        foreach (var path in paths)
            photos.Add(new Photo(path, PhotoTapped));
        emptyNote.IsShown = paths.Count == 0;
        folderName.Value = Folder;
        scroll.NormalisedPosition = 0;
        reading = 0;
        // ReadSmall needs the grid's Cell and the scroll's place and height, so it waits for the
        // end of the frame.
        AtEndOfFrame(ReadSmall);
    }

    /// <summary>Reads what can be seen, and a little ahead.</summary>
    private void ReadSmall()
    {
        var rowHeight = photos.Cell!.Value.Y + PhotoGap;
        // With rows of 310, four columns, an offset of 700 and a height of 900, first is 2 * 4 = 8
        // and last is (5 + 2) * 4 = 28: squares 8 to 27 are considered.
        var first = Math.Max(0, (int)(scroll.Offset.Y / rowHeight) * photos.Columns);
        var last = Math.Min(photos.Children.Count, ((int)((scroll.Offset.Y + scroll.Height) / rowHeight) + 2) * photos.Columns);
        for (var i = first; i < last && reading < Readers; i++)
            if (photos.Children[i] is Photo { IsAsked: false } next)
                ReadSmall(next);
    }

    private void ReadSmall(Photo next)
    {
        // Stays true when reading fails, so a damaged file isn't tried again at each scroll.
        next.IsAsked = true;
        reading++;
        var asked = Visit;
        Scene.Get<Worker>().Run(() => Read(next.Path, SmallSide), small =>
        {
            // The button may be gone with its visit, so the picture is disposed of here. The count
            // is left alone, since List sets it to 0 for the next library.
            if (asked.HasEnded)
            {
                small?.Dispose();
                return;
            }
            if (small is not null)
                next.Show(small);
            // A failed read frees its place as well; the call below then starts the next square in
            // view, until none is left.
            reading--;
            ReadSmall();
        });
    }

    /// <summary>
    /// Runs on the Worker and touches no state of the view. A file that has gone or can't be opened
    /// gives null.
    /// </summary>
    private static PixelPicture? Read(string path, int longestSide)
    {
        try
        {
            return Picture.DecodeSmall(File.ReadAllBytes(path), longestSide, out _);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private void PhotoTapped(string path)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        var asked = Visit;
        Scene.Get<Worker>().Run(() => Read(path, LongestSide), read =>
        {
            // After two quick taps the first photo to arrive is cropped; the second finds photo
            // set and is disposed of.
            if (asked.HasEnded || photo is not null)
                read?.Dispose();
            else if (read is null)
                Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, "Photos.Damaged");
            else
                Crop(read);
        });
    }

    private void Crop(PixelPicture taken)
    {
        // Must come before photo is set: Show drops the current photo and would dispose of the new
        // one.
        Show(Page.Cropping);
        photo = taken;
        cropper.Show(taken);
    }

    private void Show(Page page)
    {
        DropPhoto();
        (library.IsShown, mirroring.IsShown, cropping.IsShown) = (page is Page.Library, page is Page.Camera, page is Page.Cropping);
        title.Term = page is Page.Library ? Constants.TERM_CHOOSE_AVATAR_TITLE : "Photos.Crop";
        // While a photo is being cropped, Escape goes one step back.
        closeButton.Shortcuts = page is Page.Cropping ? [] : [Key.Escape];
        if (page is Page.Camera)
            mirror.Open();
        else
            mirror.Close();
        // Cropping is never recorded, so the way back leads to the library or the camera.
        if (page is not Page.Cropping)
            origin = page;
    }

    private void DropPhoto()
    {
        // The cropper lets go first, so it never holds a picture that has been disposed of.
        cropper.Show(null);
        photo?.Dispose();
        photo = null;
    }

    public void ButtonLibraryTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        ShowLibrary();
    }

    public void ButtonShootTapped()
    {
        // Nothing to take before the camera's first picture; the tap then has no effect.
        if (mirror.Take() is not { } taken)
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        Crop(taken);
    }

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        // Goes through Show rather than ShowLibrary, so the library keeps its squares and isn't
        // searched again. For the camera, Show opens the mirror anew.
        Show(origin);
    }

    public void ButtonTakeTapped()
    {
        if (photo is null)
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        // Cut out before hiding, because leaving drops the photo. The square is a picture that
        // this view doesn't dispose of; it passes to onChosen, which runs with the chooser already
        // hidden.
        var face = cropper.Cropped();
        HideItself();
        onChosen?.Invoke(face);
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        HideItself();
    }

    protected override void Left()
    {
        mirror.Close();
        DropPhoto();
        photos.DestroyChildren();
    }

    /// <summary>As many photos side by side as there is room for, in squares that fill it.</summary>
    protected override void Arrange()
    {
        // 84 and 56 are the side margins of the popup and the scroll in Layout and have to change
        // with them.
        var width = Width - 2 * (84 + 56);
        // The last column needs no gap, so one is added to the width. At a Width of 1920, 1640
        // remain: 1660 / 310 gives 5 columns, and each square is (1640 - 80) / 5 = 312 wide.
        photos.Columns = Math.Max(1, (int)((width + PhotoGap) / (PhotoSize + PhotoGap)));
        photos.Cell = new((width - PhotoGap * (photos.Columns - 1)) / photos.Columns);
    }
}
