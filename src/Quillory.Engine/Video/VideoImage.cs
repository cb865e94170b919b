/*
 * Makes the texture its picture and hears of changes through an event, which only the setter joins
 * and leaves.
 */
using Quillory.Engine.Nodes;

namespace Quillory.Engine.Video;

/// <summary>Shows a video's picture and follows it.</summary>
public class VideoImage : Image
{
    private VideoTexture? texture;

    public VideoTexture? Texture
    {
        get => texture;
        set
        {
            texture?.Changed -= Changed;
            texture = value;
            Picture = value;
            texture?.Changed += Changed;
        }
    }

    protected override void OnDestroyed()
    {
        // Leaves the event, so that the texture no longer holds this image.
        Texture = null;
        base.OnDestroyed();
    }
}
