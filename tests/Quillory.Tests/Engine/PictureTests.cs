/*
 * Tries the picture classes on images made in memory. Generated pixels are encoded as PNG, JPEG
 * and WebP, and Picture must give back the whole picture, or null and an error. VectorPicture
 * reads a one-path SVG and is judged by single pixels on a Skia surface and by the memory its
 * drawing allocates. Photos get a hand-built Exif note, so that turning and shrinking are checked
 * together.
 */
using Quillory.Engine.Drawing;
using SkiaSharp;

namespace Quillory.Tests.Engine;

public sealed class PictureTests
{
    /// <summary>
    /// Only the left 4 by 4 half of the 8 by 4 view box is painted, so a wrong scale or offset
    /// shows at the square's edges.
    /// </summary>
    private const string Dot = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 4"><path fill="currentColor" d="M0 0h4v4H0z"/></svg>""";

    private static byte[] Encoded(SKEncodedImageFormat format)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(64, 32, SKColorType.Rgba8888, SKAlphaType.Opaque));
        // The product is a long and the cast keeps its low 32 bits, which gives noisy colours that
        // compress badly; the OR makes them opaque.
        for (var i = 0; i < 64 * 32; i++)
            bitmap.SetPixel(i % 64, i / 64, new SKColor((uint)(i * 2654435761) | 0xff000000));
        return bitmap.Encode(format, 90).ToArray();
    }

    [Theory]
    [InlineData(SKEncodedImageFormat.Png)]
    [InlineData(SKEncodedImageFormat.Jpeg)]
    [InlineData(SKEncodedImageFormat.Webp)]
    public void Whole_pictures_are_read_and_cut_ones_are_not(SKEncodedImageFormat format)
    {
        var data = Encoded(format);
        using var picture = Picture.Decode(data, out var error);
        Assert.Null(error);
        Assert.Equal(new SKSize(64, 32), picture!.Size);

        Assert.Null(Picture.Decode(data[..(data.Length / 2)], out error));
        Assert.NotNull(error);
        Assert.Null(Picture.Decode([1, 2, 3], out error));
        Assert.NotNull(error);
    }

    [Theory]
    [InlineData("")]
    [InlineData("<svg")]
    [InlineData("<p>An error page</p>")]
    public void What_is_no_drawing_is_refused(string text) => Assert.Throws<InvalidDataException>(() => VectorPicture.Read(text));

    [Fact]
    public void A_drawing_looks_the_same_from_the_first_frame_on_and_takes_a_tint()
    {
        using var picture = VectorPicture.Read(Dot);
        using var surface = SKSurface.Create(new SKImageInfo(100, 60));
        using var bitmap = new SKBitmap(100, 60);
        for (var frame = 0; frame < 3; frame++)
        {
            surface.Canvas.Clear(SKColors.Black);
            surface.Canvas.Save();
            surface.Canvas.Scale(0.5f);
            // Under the scale of 0.5 this covers 10,10 to 90,50 on the surface, 10 pixels a unit.
            // The painted square thus ends at 50 both ways, and the pixels read below lie just
            // inside and outside it.
            picture.Draw(surface.Canvas, SKRect.Create(20, 20, 160, 80), SKColors.Red, 1);
            surface.Canvas.Restore();
            using var image = surface.Snapshot();
            image.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, 0, 0);
            Assert.Equal((SKColors.Black, SKColors.Red, SKColors.Red, SKColors.Black),
                (bitmap.GetPixel(9, 30), bitmap.GetPixel(10, 10), bitmap.GetPixel(49, 49), bitmap.GetPixel(51, 30)));
        }
    }

    [Fact]
    public void Drawing_allocates_nothing_once_the_size_is_known()
    {
        using var picture = VectorPicture.Read(Dot);
        using var surface = SKSurface.Create(new SKImageInfo(100, 60));
        var canvas = surface.Canvas;
        Draw();
        Draw();
        // The two draws before this may allocate; the hundred after it may not. Draw is only
        // called, never made a delegate, so its captured variables need no heap object.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Draw();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Draw() => picture.Draw(canvas, SKRect.Create(10, 10, 80, 40), SKColors.Red, 0.5f);
    }

    /// <summary>The number of a photo's note how to turn it, and the corner in which its first pixels belong.</summary>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(2, 1, 0)]
    [InlineData(3, 1, 1)]
    [InlineData(4, 0, 1)]
    [InlineData(5, 0, 0)]
    [InlineData(6, 1, 0)]
    [InlineData(7, 1, 1)]
    [InlineData(8, 0, 1)]
    public void Photos_stand_upright_also_when_they_are_read_small(byte origin, int right, int below)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(512, 256, SKColorType.Rgba8888, SKAlphaType.Opaque));
        bitmap.Erase(SKColors.White);
        bitmap.Erase(SKColors.Red, new SKRectI(0, 0, 256, 128));
        var jpeg = bitmap.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
        // An APP1 segment whose length, 34, counts its own two bytes: 6 for the Exif name, 8 for
        // the big-endian TIFF header, 2 for the entry count, 12 for the one entry (tag 0x0112,
        // orientation) and 4 for the end of the list.
        byte[] note = [0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*"u8, 0, 0, 0, 8, 0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, origin, 0, 0, 0, 0, 0, 0];
        byte[] photo = [.. jpeg[..2], .. note, .. jpeg[2..]];

        // 4000 is more than the photo's 512 and must not enlarge it; 100 forces a reduction.
        foreach (var longest in new[] { 4000, 100 })
        {
            using var picture = Picture.DecodeSmall(photo, longest, out _)!;
            Assert.Equal(origin < 5, picture.Width > picture.Height);
            Assert.Equal(Math.Min(longest, 512), Math.Max(picture.Width, picture.Height), tolerance: 4.0);
            using var shown = SKBitmap.Decode(picture.ToPng());
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = (corner % 2, corner / 2);
                // Red has little green and white has much. With origin 6 only the top right corner
                // may be red; the samples keep 2 pixels off the edges.
                Assert.Equal((x, y) == (right, below), shown.GetPixel(x * (shown.Width - 5) + 2, y * (shown.Height - 5) + 2).Green < 128);
            }
        }
    }
}
