using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The pictures of the user's own folder, and the round window in which one of them becomes a face.</summary>
public sealed partial class PhotoGalleryView : UIView, IPhotoChooser
{
    private const int LongestSide = 1024;
    private const int SmallSide = 320;

    /// <summary>Small pictures that are read at a time.</summary>
    private const int Readers = 3;

    private Action<PixelPicture>? onChosen;
    private PixelPicture? photo;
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
        zoomSlider.OnValueChanged += value => cropper.Zoom = value;
        cropper.OnZoomed += value => zoomSlider.Value = value;
    }

    public void Choose(Action<PixelPicture> onChosen)
    {
        Build();
        this.onChosen = onChosen;
        emptyNote.IsShown = false;
        ShowPhotos();
        ShowItself();
        background.Alpha = 0;
        background.FadeTo(1, 0.2f);
        popupRect.Scale = new(0.9f);
        popupRect.Alpha = 0;
        Sequence().Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup)).Join(popupRect.FadeTo(1, 0.15f));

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
        AtEndOfFrame(ReadSmall);
    }

    /// <summary>Reads what can be seen, and a little ahead.</summary>
    private void ReadSmall()
    {
        var rowHeight = photos.Cell!.Value.Y + PhotoGap;
        var first = Math.Max(0, (int)(scroll.Offset.Y / rowHeight) * photos.Columns);
        var last = Math.Min(photos.Children.Count, ((int)((scroll.Offset.Y + scroll.Height) / rowHeight) + 2) * photos.Columns);
        for (var i = first; i < last && reading < Readers; i++)
            if (photos.Children[i] is Photo { IsAsked: false } next)
                ReadSmall(next);
    }

    private void ReadSmall(Photo next)
    {
        next.IsAsked = true;
        reading++;
        var asked = Visit;
        Scene.Get<Worker>().Run(() => Read(next.Path, SmallSide), small =>
        {
            if (asked.HasEnded)
            {
                small?.Dispose();
                return;
            }
            if (small is not null)
                next.Show(small);
            reading--;
            ReadSmall();
        });
    }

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
            if (asked.HasEnded || photo is not null)
                read?.Dispose();
            else if (read is null)
                Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, "Photos.Damaged");
            else
                Crop(read);
        });
    }

    private void Crop(PixelPicture read)
    {
        photo = read;
        cropper.Show(read);
        title.Term = "Photos.Crop";
        (scroll.IsShown, cropping.IsShown) = (false, true);
    }

    private void ShowPhotos()
    {
        cropper.Show(null);
        photo?.Dispose();
        photo = null;
        title.Term = Constants.TERM_CHOOSE_AVATAR_TITLE;
        (scroll.IsShown, cropping.IsShown) = (true, false);
    }

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        ShowPhotos();
    }

    public void ButtonTakeTapped()
    {
        if (photo is null)
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        var face = cropper.Cropped();
        Hide();
        onChosen?.Invoke(face);
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        Hide();
    }

    private void Hide()
    {
        HideItself();
        ShowPhotos();
        photos.DestroyChildren();
    }

    /// <summary>As many photos side by side as there is room for, in squares that fill it.</summary>
    protected override void Arrange()
    {
        var width = Width - 2 * (84 + 56);
        photos.Columns = Math.Max(1, (int)((width + PhotoGap) / (PhotoSize + PhotoGap)));
        photos.Cell = new((width - PhotoGap * (photos.Columns - 1)) / photos.Columns);
    }

}
