/*
 * Downloads a picture, decodes it, changes it if asked and hands it to the callback in the scene.
 * Start gives the download to its owner and sets Fetch going, which works beside the frames and
 * posts its outcome to Finish. The timeout leads to Finish too, and whichever comes first is told.
 * Dispose silences whatever is still on its way.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Shell;

/// <summary>One picture on its way from the storage host. Ends with its owner, who then hears nothing more.</summary>
internal sealed class PictureDownload : IDisposable
{
    private const float SecondsToWait = 30;

    private readonly Lifetime owner;
    private readonly string address;
    private readonly string path;
    private readonly string logName;
    private readonly CancellationTokenSource cancellation = new();
    private readonly Timer timeout;
    /// <summary>
    /// Null once the download has been disposed of; Finish then tells nobody.
    /// </summary>
    private Action<PixelPicture?>? onResult;

    private PictureDownload(Lifetime owner, string path, string logName, Action<PixelPicture?> onResult)
    {
        this.owner = owner;
        this.path = path;
        this.logName = logName;
        this.onResult = onResult;
        address = Constants.STORAGE_HOST_BASE_URL + path;
        timeout = owner.After(SecondsToWait, () => Finish(null, $"No answer within {SecondsToWait} s for {address}"), unscaled: true);
    }

    /// <param name="change">What becomes of the picture before it is handed over; runs beside the frames.</param>
    public static void Start(Lifetime owner, string path, string logName, Func<PixelPicture, PixelPicture>? change, Action<PixelPicture?> onResult)
    {
        // An owner that has ended gets no callback at all, not even one without a picture.
        if (owner.HasEnded)
            return;
        var download = owner.Own(new PictureDownload(owner, path, logName, onResult));
        _ = download.Fetch(owner.Scene.Get<IPictureDownloads>(), change);
    }

    /// <summary>
    /// Failures become an error text instead of an exception, since nobody awaits this task.
    /// </summary>
    private async Task Fetch(IPictureDownloads downloads, Func<PixelPicture, PixelPicture>? change)
    {
        PixelPicture? picture = null;
        string? error;
        try
        {
            var data = await downloads.Get(address, cancellation.Token).ConfigureAwait(false);
            picture = Picture.Decode(data, out error);
            if (picture is null)
                error = $"Exception decoding texture from {address}: {error}";
            else if (change is not null)
                picture = change(picture);
        }
        catch (Exception e)
        {
            error = $"{e.Message} for {address}";
        }
        // After ConfigureAwait(false) the code may be on another thread, so the result goes back
        // through the scene.
        owner.Scene.Post(() => Finish(picture, error));
    }

    private void Finish(PixelPicture? picture, string? error)
    {
        if (onResult is not { } tell)
        {
            // Came after the timeout or the end of the owner: nobody takes the picture, so it is
            // disposed of here.
            picture?.Dispose();
            return;
        }
        // The callback is already held in tell, because Dispose clears the field.
        owner.Release(this);
        if (picture is null)
            owner.Scene.Log.Error($"[{logName}] {error}");
        else
            picture.Name = path;
        tell(picture);
    }

    /// <summary>
    /// The callback goes first, so that the error of the cancelled request is neither logged nor
    /// told.
    /// </summary>
    public void Dispose()
    {
        onResult = null;
        timeout.Cancel();
        cancellation.Cancel();
    }
}
