using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>The picture of the one thing that was chosen last. Who chooses again before it has come never sees it.</summary>
/// <param name="name">For the log.</param>
public sealed class ShownPicture(Lifetime owner, string name)
{
    private int latest;

    public PixelPicture? Picture { get; private set; }

    /// <param name="onDone">Called for the latest choice only, with or without a picture.</param>
    public void Load(string? path, Action onDone)
    {
        var mine = ++latest;
        if (string.IsNullOrEmpty(path))
            Take(null);
        else
            owner.GetRemoteTexture(path, Take);

        void Take(PixelPicture? picture)
        {
            if (mine != latest)
            {
                picture?.Dispose();
                return;
            }
            Release();
            Picture = picture;
            onDone();
        }
    }

    public void Release()
    {
        if (Picture is null)
            return;
        owner.Scene.Log.Information($"Deallocating current {name} texture.");
        Picture.Dispose();
        Picture = null;
    }
}
