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

    internal static PixelPicture? Read(byte[] data, int longestSide, out string? error)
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
        var size = codec.GetScaledDimensions(MathF.Min(1, (float)longestSide / Math.Max(codec.Info.Width, codec.Info.Height)));
        using var bitmap = new SKBitmap(codec.Info.WithSize(size).WithColorType(SKImageInfo.PlatformColorType).WithAlphaType(
            codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        var result = codec.GetPixels(bitmap.Info, bitmap.GetPixels());
        if (result != SKCodecResult.Success)
        {
            error = $"The picture is damaged: {result}.";
            return null;
        }
        bitmap.SetImmutable();
        var picture = new PixelPicture(Upright(SKImage.FromBitmap(bitmap), codec.EncodedOrigin));
        if (picture.Width <= longestSide && picture.Height <= longestSide)
            return picture;
        // Not every format can be read smaller than it is.
        using (picture)
        {
            var scale = (float)longestSide / Math.Max(picture.Width, picture.Height);
            return picture.Resized(Math.Max(1, (int)(picture.Width * scale)), Math.Max(1, (int)(picture.Height * scale)));
        }
    }

    /// <summary>A phone held upright writes the photo lying down, with a note how to turn it.</summary>
    private static SKImage Upright(SKImage image, SKEncodedOrigin origin)
    {
        if (origin == SKEncodedOrigin.TopLeft)
            return image;
        var (width, height) = (image.Width, image.Height);
        var turn = origin switch
        {
            SKEncodedOrigin.TopRight => new SKMatrix(-1, 0, width, 0, 1, 0, 0, 0, 1),
            SKEncodedOrigin.BottomRight => new SKMatrix(-1, 0, width, 0, -1, height, 0, 0, 1),
            SKEncodedOrigin.BottomLeft => new SKMatrix(1, 0, 0, 0, -1, height, 0, 0, 1),
            SKEncodedOrigin.LeftTop => new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightTop => new SKMatrix(0, -1, height, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightBottom => new SKMatrix(0, -1, height, -1, 0, width, 0, 0, 1),
            SKEncodedOrigin.LeftBottom => new SKMatrix(0, 1, 0, -1, 0, width, 0, 0, 1),
            _ => SKMatrix.Identity,
        };
        using (image)
        {
            var isLying = turn.ScaleX == 0;
            using var surface = SKSurface.Create(new SKImageInfo(isLying ? height : width, isLying ? width : height, SKImageInfo.PlatformColorType, image.AlphaType));
            surface.Canvas.SetMatrix(turn);
            surface.Canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
            return surface.Snapshot();
        }
    }

    /// <summary>A new picture of a part of this one.</summary>
    public PixelPicture Part(SKRectI part)
    {
        using var surface = SKSurface.Create(new SKImageInfo(part.Width, part.Height, SKImageInfo.PlatformColorType, image.AlphaType));
        surface.Canvas.DrawImage(image, -part.Left, -part.Top, SKSamplingOptions.Default);
        return new PixelPicture(surface.Snapshot()) { Name = Name };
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
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        // JPEG knows no transparency: what was clear would come out black.
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        using var opaque = surface.Snapshot();
        using var data = opaque.Encode(SKEncodedImageFormat.Jpeg, quality);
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
