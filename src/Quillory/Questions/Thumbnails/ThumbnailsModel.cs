using Newtonsoft.Json;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The categories' pictures: from memory, else from the data folder, else from the storage host.</summary>
/// <remarks>A picture goes by the name of its file alone, whatever folder it lies in.</remarks>
public sealed class ThumbnailsModel(DataFolder folder, Worker worker) : SceneObject, IModel
{
    // The names come from outside, and the app's own files lie in the same folder.
    private static readonly string[] PictureEndings = [".png", ".jpg", ".jpeg", ".webp", ".gif", ".bmp"];

    /// <summary>Whether the copies in the data folder may be used.</summary>
    public bool UsePersistentCache { get; set; } = true;

    /// <summary>They belong to the model, until the next game starts.</summary>
    public List<ThumbnailData> Thumbnails { get; } = [];

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <param name="address">Storage path.</param>
    /// <param name="timeStamp">Changes with the picture; without one it is always downloaded.</param>
    /// <param name="onLoaded">Not called when there is no such picture.</param>
    public void GetThumbnailImage(string address, string? timeStamp, Action<PixelPicture> onLoaded)
    {
        var file = address[(address.LastIndexOf('/') + 1)..];
        var key = Path.GetFileNameWithoutExtension(file);
        if (Thumbnails.Find(thumbnail => thumbnail.Name == key) is { } loaded)
        {
            onLoaded(loaded.Image);
            return;
        }
        var mayBeStored = key.Length > 0 && !file.Contains('\\') && PictureEndings.Contains(Path.GetExtension(file), StringComparer.OrdinalIgnoreCase);
        if (mayBeStored && IsCopyValid(file, key, timeStamp))
            ExtenssionMethods.GetLocalTexture(file, picture =>
            {
                if (picture is null)
                    Download();
                else
                    Deliver(picture);
            });
        else
            Download();

        void Download() => Life.GetRemoteTexture(address, picture =>
        {
            if (picture is null)
                return;
            if (!mayBeStored)
            {
                Deliver(picture);
                return;
            }
            worker.Run(() => Save(picture, file, key, timeStamp), Life.While<string?>(error =>
            {
                if (error is not null)
                    Scene.Log.Error(error);
                Deliver(picture);
            }));
        });

        void Deliver(PixelPicture picture)
        {
            Store(key, picture);
            onLoaded(picture);
        }
    }

    public void ClearCache()
    {
        foreach (var thumbnail in Thumbnails)
            thumbnail.Image.Dispose();
        Thumbnails.Clear();
    }

    protected override void OnDestroyed() => ClearCache();

    private static string ManifestOf(string key) => key + ".manifest";

    private bool IsCopyValid(string file, string key, string? timeStamp) =>
        UsePersistentCache && !string.IsNullOrEmpty(timeStamp) && folder.Has(file) && folder.Has(ManifestOf(key)) && ReadManifest(key)?.TimeStamp == timeStamp;

    private ManifestData? ReadManifest(string key)
    {
        try
        {
            return JsonConvert.DeserializeObject<ManifestData>(folder.ReadText(ManifestOf(key)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Scene.Log.Error($"[ThumbnailsModel] Can't read manifest from local storage: {e.Message}");
            return null;
        }
    }

    /// <summary>Runs beside the frames: packing a picture takes longer than one.</summary>
    /// <returns>What went wrong, if anything did.</returns>
    private string? Save(PixelPicture picture, string file, string key, string? timeStamp)
    {
        var part = "thumbnail image";
        try
        {
            folder.Write(file, picture.ToPng());
            part = "manifest";
            folder.Write(ManifestOf(key), JsonConvert.SerializeObject(new ManifestData { TimeStamp = timeStamp }) + "\n");
            return null;
        }
        catch (Exception e)
        {
            return $"[ThumbnailsModel] Can't save {part} to local storage: {e.Message}";
        }
    }

    private void Store(string key, PixelPicture picture)
    {
        // A picture that is replaced may still be on the screen.
        if (Thumbnails.Find(thumbnail => thumbnail.Name == key) is { } thumbnail)
            thumbnail.Image = picture;
        else
            Thumbnails.Add(new ThumbnailData(key, picture));
    }
}
