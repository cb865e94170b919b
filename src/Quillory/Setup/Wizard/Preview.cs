using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>A clip as wide as it fits, standing on the lower edge. The ground that it is drawn on goes on around it.</summary>
public sealed class Preview : Node
{
    public static readonly SKColor Above = new(0x7A, 0x52, 0xEA), Below = new(0x42, 0x22, 0x96);
    private const float Shape = 1.5f;

    private readonly VideoImage clip;
    private readonly Box ground;
    private readonly Box sky;

    public Preview(VideoImage clip)
    {
        sky = Add(new Box { Colour = Above });
        ground = Add(new Box { Colour = Above, ColourBelow = Below });
        this.clip = Add(clip);
    }

    protected override void OnResized()
    {
        var width = MathF.Min(Width, Height * Shape);
        clip.Size(width, width / Shape).At(0.5f, 0);
        ground.High(width / Shape).Across(0);
        sky.Fill(bottom: width / Shape - 2);
    }
}
