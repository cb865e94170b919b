using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A saved player's picture in a round frame; a silhouette while there is none.</summary>
public sealed class PlayerFace : Box
{
    private readonly Image silhouette;
    private readonly Image ProfilePicture;
    private string? wanted;

    public PlayerFace(float size)
    {
        (Colour, Radius) = (Palette.PaperShade, size / 2);
        var edge = MathF.Max(4, size * 0.035f);
        this.With(
            silhouette = new Image(Scene.Get<PictureLibrary>().Icon("player")) { Tint = Palette.FieldEdge }.Fill(size * 0.2f, size * 0.17f, size * 0.2f, size * 0.23f),
            ProfilePicture = new Image { Fit = Fit.Cover, Radius = size / 2 - edge }.Fill(edge, edge, edge, edge));
        this.Size(size, size);
        Show(null);
    }

    /// <summary>Shows the picture with this storage path as soon as it is there.</summary>
    /// <param name="onLoaded">Gets the shown picture, or none when there is none.</param>
    public void Load(string? path, Action<Picture?>? onLoaded = null)
    {
        wanted = path;
        Show(null);
        PlayersModel.PlayersImageCache.LoadPlayerImage(path, Life.While<Picture?>(picture =>
        {
            if (wanted != path)
                return;
            Show(picture);
            onLoaded?.Invoke(picture);
        }));
    }

    /// <summary>Shows this picture, whatever is still on its way.</summary>
    public void Take(Picture picture)
    {
        wanted = null;
        Show(picture);
    }

    private void Show(Picture? picture)
    {
        ProfilePicture.Picture = picture;
        silhouette.IsShown = picture is null;
    }
}
