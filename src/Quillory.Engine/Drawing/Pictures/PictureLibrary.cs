using Quillory.Engine.Scenes;

namespace Quillory.Engine.Drawing;

/// <summary>The pictures that came with the game, each read once, when it is first asked for.</summary>
/// <param name="folder">Where the assets lie.</param>
public sealed class PictureLibrary(string folder, Log log) : IDisposable
{
    private readonly Dictionary<string, Picture?> pictures = [];

    /// <summary>An icon by its name in assets/icons; white until it is tinted.</summary>
    public Picture? Icon(string name) => this[$"icons/{name}.svg"];

    /// <summary>A picture by its way in the assets folder; none, and a line in the log, when it can't be read.</summary>
    public Picture? this[string path]
    {
        get
        {
            if (!pictures.TryGetValue(path, out var picture))
                pictures[path] = picture = Read(path);
            return picture;
        }
    }

    private Picture? Read(string path)
    {
        try
        {
            var picture = Picture.Load(Path.Join(folder, path));
            picture.Name = path;
            return picture;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            log.Error($"[PictureLibrary] {path}: {e.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        foreach (var picture in pictures.Values)
            picture?.Dispose();
        pictures.Clear();
    }
}
