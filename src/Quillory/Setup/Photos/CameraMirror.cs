using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>What the camera sees, the way people know themselves. The camera is on only from <see cref="Open"/> to <see cref="Close"/>.</summary>
internal sealed class CameraMirror : Node
{
    /// <summary>Seconds without a new picture after which none is expected any more.</summary>
    private const float Patience = 5;

    /// <summary>Switching a camera on may hold up a frame: what moves on the screen comes to rest before.</summary>
    private const float TimeToSettle = 0.3f;

    private readonly PhotoCropper glass;
    private readonly UILoadingSpinner spinner;
    private Lifetime? looking;
    private PixelPicture? seen;
    private float waited;

    public CameraMirror()
    {
        Add(new Box { Colour = Palette.PaperShade, Radius = 48 }.Fill());
        Add(spinner = new UILoadingSpinner().Size(200, 200));
        Add(glass = new PhotoCropper { Scale = new(-1, 1), TakesTaps = false }.Fill());
    }

    /// <summary>There is nothing to be seen, for the reason that the term names.</summary>
    public event Action<string>? OnFailed;

    public void Open()
    {
        Close();
        waited = 0;
        looking = new Lifetime(Scene);
        looking.After(TimeToSettle, () =>
        {
            var camera = Scene.Get<ICamera>();
            camera.Open(PhotoGalleryView.LongestSide);
            looking.AtEnd(camera.Close);
            looking.EachFrame(seconds => Look(camera, seconds));
        });
    }

    public void Close()
    {
        looking?.End();
        Show(null);
    }

    /// <summary>The picture that shows, not mirrored; none before the first. The camera is off afterwards.</summary>
    public PixelPicture? Take()
    {
        if (seen is not { } taken)
            return null;
        seen = null;
        Close();
        return taken;
    }

    private void Look(ICamera camera, float seconds)
    {
        if (camera.Take() is { } next)
        {
            Show(next);
            waited = 0;
        }
        // Whoever is being asked for permission may take some time.
        else if (camera.State != CameraState.Asking)
            waited += seconds;
        if (camera.State == CameraState.Refused)
            OnFailed?.Invoke("Photos.CameraRefused");
        else if (camera.State == CameraState.Lost || waited > Patience)
            OnFailed?.Invoke("Photos.CameraLost");
    }

    private void Show(PixelPicture? next)
    {
        glass.Show(next);
        spinner.IsShown = next is null;
        seen?.Dispose();
        seen = next;
    }

    protected override void OnDestroyed() => looking?.End();
}
