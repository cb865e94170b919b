/*
 * Draws a simple face anew at each Take, with no device involved, while IsThere and State can be
 * set from outside to play through other cases.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Video;
using SkiaSharp;

namespace Quillory.DevTools;

/// <summary>Stands in for a camera: sees somebody who leans to the left.</summary>
public sealed class StillCamera : ICamera
{
    public bool IsThere { get; set; } = true;
    public CameraState State { get; set; } = CameraState.Open;

    /// <summary>Its light is on.</summary>
    public bool IsOn { get; private set; }

    /// <summary>
    /// The wanted size is ignored: pictures are 640 by 480 whatever is asked.
    /// </summary>
    public void Open(int longestSide) => IsOn = true;
    public void Close() => IsOn = false;

    public PixelPicture? Take()
    {
        // Both must hold, and Open changes only IsOn, never State.
        if (!IsOn || State != CameraState.Open)
            return null;
        using var surface = SKSurface.Create(new SKImageInfo(640, 480, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xE8, 0xB0, 0x90) };
        surface.Canvas.Clear(new(0x50, 0x80, 0xA0));
        // Centred at 240, which is 80 left of the picture's middle at 320.
        surface.Canvas.DrawOval(240, 240, 110, 150, paint);
        paint.Color = new(0x40, 0x20, 0x10);
        surface.Canvas.DrawCircle(200, 210, 14, paint);
        surface.Canvas.DrawCircle(280, 210, 14, paint);
        return new PixelPicture(surface.Snapshot());
    }
}
