using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>A picture of pixels: a photo, a download.</summary>
public sealed class PixelPicture : Picture
{
    private const long MostPixels = 64_000_000;
    private const int MostPixelsBlownUp = 600_000;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKSamplingOptions Plain = new(SKFilterMode.Linear);
    private static readonly SKSamplingOptions Sharp = new(SKCubicResampler.Mitchell);

    private readonly SKImage image;

    /// <param name="image">Belongs to the picture from now on.</param>
    public PixelPicture(SKImage image) => this.image = image;

    public override SKSize Size => new(image.Width, image.Height);
    public int Width => image.Width;
    public int Height => image.Height;

    internal static PixelPicture? Read(byte[] data, out string? error)
    {
        error = null;
        using var content = SKData.CreateCopy(data);
        using var codec = SKCodec.Create(content);
        if (codec is null)
        {
            error = "This is no picture that we know.";
            return null;
        }
        if ((long)codec.Info.Width * codec.Info.Height > MostPixels)
        {
            error = $"The picture is too large: {codec.Info.Width} × {codec.Info.Height}.";
            return null;
        }
        using var bitmap = new SKBitmap(codec.Info.WithColorType(SKImageInfo.PlatformColorType).WithAlphaType(
            codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        var result = codec.GetPixels(bitmap.Info, bitmap.GetPixels());
        if (result != SKCodecResult.Success)
        {
            error = $"The picture is damaged: {result}.";
            return null;
        }
        bitmap.SetImmutable();
        if (codec.EncodedOrigin == SKEncodedOrigin.TopLeft)
            return new PixelPicture(SKImage.FromBitmap(bitmap));
        // A phone held upright writes the photo lying down, with a note how to turn it.
        using var turned = SKImage.FromEncodedData(content);
        return new PixelPicture(turned.ToRasterImage(ensurePixelData: true));
    }

    /// <summary>A new picture of this size; this one stays.</summary>
    public PixelPicture Resized(int width, int height) => new(CopyAt(width, height)) { Name = Name };

    public byte[] ToPng()
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    public byte[] ToJpeg(int quality = 85)
    {
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, quality);
        return data.ToArray();
    }

    // Blown up over the whole screen it looks no sharper for it.
    protected override bool IsWorthCopying(int width, int height) => width <= Width || width * height < MostPixelsBlownUp;

    // By halves first: one large step would leave out most of the pixels.
    internal override SKImage CopyAt(int width, int height)
    {
        var from = image;
        while (from.Width >= 2 * width && from.Height >= 2 * height)
            from = Replace(from, from.Width / 2, from.Height / 2, new SKSamplingOptions(SKFilterMode.Linear));
        return Replace(from, width, height, Sharp);
    }

    private SKImage Replace(SKImage from, int width, int height, SKSamplingOptions sampling)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, image.AlphaType == SKAlphaType.Opaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.DrawImage(from, new SKRect(0, 0, width, height), sampling);
        if (from != image)
            from.Dispose();
        return surface.Snapshot();
    }

    // Without a graphics card, smaller copies cost ten times as much to draw from: they are worth it only where pixels would be left out.
    protected override void DrawOriginal(SKCanvas canvas, SKRect into, SKPaint paint) =>
        canvas.DrawImage(image, into, canvas.TotalMatrix.MapRect(into).Width * 2 < image.Width ? Smooth : Plain, paint);

    protected override void Release() => image.Dispose();
}
