using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>The faces of the saved players, by their storage paths. Each is downloaded once and shared; the cache owns the pictures.</summary>
public sealed class PlayersImageCache : SceneObject
{
    private readonly Dictionary<string, Picture> sprites = [];

    public bool HasSprite(string key) => sprites.ContainsKey(key);
    public Picture Get(string key) => sprites[key];
    public void Set(string key, Picture sprite) => sprites[key] = sprite;

    /// <param name="onResult">Called once, perhaps before this returns: with none for an empty path or a picture that can't be loaded.</param>
    public void LoadPlayerImage(string? path, Action<Picture?> onResult)
    {
        if (string.IsNullOrEmpty(path))
            onResult(null);
        else if (sprites.TryGetValue(path, out var known))
            onResult(known);
        else
            Life.GetRemoteTexture(path, picture =>
            {
                if (picture is not null)
                    Set(path, picture);
                onResult(picture);
            });
    }
}
