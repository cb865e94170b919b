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
    private SKShader? ground;

    public Preview(VideoImage clip) => this.clip = Add(clip);

    protected override void OnResized()
    {
        var width = MathF.Min(Width, Height * Shape);
        clip.Size(width, width / Shape).At(0.5f, 0);
        ground?.Dispose();
        ground = null;
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        ground ??= SKShader.CreateLinearGradient(new(0, Height - clip.Height), new(0, Height), [Above, Below], SKShaderTileMode.Clamp);
        var paint = Scene.Painting.Fill(SKColors.White, alpha);
        paint.Shader = ground;
        canvas.DrawRect(0, 0, Width, Height, paint);
        paint.Shader = null;
    }

    protected override void OnDestroyed()
    {
        ground?.Dispose();
        base.OnDestroyed();
    }
}
