using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Pictures from the storage host and the data folder, and small things that many screens need.</summary>
/// <remarks>Downloads are started from their owner and end with it. The picture belongs to whoever asked for it.</remarks>
public static partial class ExtenssionMethods
{
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) / (to1 - from1) * (to2 - from2) + from2;

    /// <param name="path">Storage path, below the storage host's base address.</param>
    /// <param name="onResult">Gets the picture, or none after a line in the error log.</param>
    public static void GetRemoteTexture(this Lifetime owner, string path, Action<PixelPicture?> onResult) =>
        PictureDownload.Start(owner, path, nameof(GetRemoteTexture), null, onResult);

    /// <summary>For large pictures that stay for long. Ours keep no smaller copies of themselves, so there is nothing to pack yet.</summary>
    public static void GetRemoteTextureCompressed(this Lifetime owner, string path, Action<PixelPicture?> onResult) =>
        PictureDownload.Start(owner, path, nameof(GetRemoteTextureCompressed), null, onResult);

    /// <summary>For pictures that may be larger than any screen shows them: none of their sides is longer than the size afterwards.</summary>
    public static void GetRemoteTextureWithResize(this Lifetime owner, string path, Action<PixelPicture?> onResult, int maxSize) =>
        PictureDownload.Start(owner, path, nameof(GetRemoteTextureWithResize), picture => FitInto(picture, maxSize), onResult);

    private static PixelPicture FitInto(PixelPicture picture, int maxSize)
    {
        if (picture.Width <= maxSize && picture.Height <= maxSize)
            return picture;
        using (picture)
            return picture.ResizedInto(maxSize, maxSize);
    }

    /// <summary>A picture of the data folder, or none after a line in the error log.</summary>
    public static void GetLocalTexture(string fileName, Action<PixelPicture?> onResult)
    {
        var scene = Scene.Current;
        PixelPicture? picture = null;
        string? error;
        try
        {
            var folder = scene.Get<DataFolder>();
            scene.Log.Information("Load Local image: " + folder.PathOf(fileName));
            picture = Picture.Decode(folder.ReadBytes(fileName), out error);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            error = e.Message;
        }
        if (picture is null)
            scene.Log.Error("[ExtensionMethods] Error loading local image: " + error);
        else
            picture.Name = "Loaded_From_Local_Image_" + fileName;
        onResult(picture);
    }

    /// <summary>A copy of this width in the same proportions.</summary>
    public static PixelPicture ResizedCopy(this PixelPicture picture, int targetWidth) =>
        picture.Resized(targetWidth, WholePixels(targetWidth / ((float)picture.Width / picture.Height)));

    /// <summary>A copy that just fits, larger or smaller than the picture.</summary>
    public static PixelPicture ResizedInto(this PixelPicture picture, int maxWidth, int maxHeight)
    {
        var scale = MathF.Min((float)maxWidth / picture.Width, (float)maxHeight / picture.Height);
        return picture.Resized(WholePixels(scale * picture.Width), WholePixels(scale * picture.Height));
    }

    private static int WholePixels(float length) => Math.Max(1, (int)MathF.Round(length, MidpointRounding.ToEven));

    public static int CountCornersVisibleFrom(this Node node)
    {
        var (width, height) = node.Scene.ScreenSize;
        var size = node.Size;
        return IsOnScreen(Vector2.Zero) + IsOnScreen(size with { X = 0 }) + IsOnScreen(size) + IsOnScreen(size with { Y = 0 });

        int IsOnScreen(Vector2 corner)
        {
            var pixel = node.PointOnScreen(corner);
            return pixel.X >= 0 && pixel.X < width && pixel.Y >= 0 && pixel.Y < height ? 1 : 0;
        }
    }

    public static bool IsFullyVisibleFrom(this Node node) => node.CountCornersVisibleFrom() == 4;
    public static bool IsVisibleFrom(this Node node) => node.CountCornersVisibleFrom() > 0;

    [GeneratedRegex(@"(?<=\s\p{L}{1,5})\.")]
    private static partial Regex StopOfAbbreviation();

    [GeneratedRegex(@"\s(\p{L})")]
    private static partial Regex FirstLetter();

    /// <summary>Day and short month in the language of the running scene: "5 Mar".</summary>
    public static string GetFormattedDate(this DateTime date) => date.GetFormattedDate(Scene.Current.Get<Localisation>().Culture);

    public static string GetFormattedDate(this DateTime date, CultureInfo culture)
    {
        var text = StopOfAbbreviation().Replace(date.ToString("d MMM", culture), "");
        return FirstLetter().Replace(text, match => " " + match.Groups[1].Value.ToUpper(culture));
    }

    public static bool ContainsSuperscriptOrSubscript(this string text) =>
        text.Any(c => c is '\u00B2' or '\u00B3' or '\u00B9' or >= '\u2070' and <= '\u209C');
}
