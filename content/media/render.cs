/*
 * Draws each SVG below the given folder, or below the working folder, at its own size into a PNG
 * of the same name, replacing one that is there.
 */
#:package SkiaSharp
#:package Svg.Skia
#:package SkiaSharp.NativeAssets.Linux.NoDependencies
#:property PublishAot=false
// Draws every .svg below this folder into the .png beside it: dotnet run render.cs [folder], here
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

const string font = "../../assets/fonts/Fredoka-SemiBold.ttf";
foreach (var path in Directory.EnumerateFiles(args.FirstOrDefault() ?? ".", "*.svg", SearchOption.AllDirectories))
{
    using var svg = new SKSvg();
    // Put first, so that this font is asked for before those of the other providers.
    svg.Settings.TypefaceProviders!.Insert(0, new CustomTypefaceProvider(font));
    // A file without a picture stops the run and is named in the error.
    var picture = svg.Load(path) ?? throw new InvalidDataException(path);
    var size = picture.CullRect;
    // The size is cut to whole pixels: 100.7 becomes 100.
    using var surface = SKSurface.Create(new SKImageInfo((int)size.Width, (int)size.Height));
    surface.Canvas.DrawPicture(picture);
    using var image = surface.Snapshot();
    using var png = image.Encode(SKEncodedImageFormat.Png, 100);
    File.WriteAllBytes(Path.ChangeExtension(path, ".png"), png.ToArray());
}
