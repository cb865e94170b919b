using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>A photo behind a round window: dragged into place, made larger with the wheel or by whoever sets <see cref="Zoom"/>.</summary>
internal sealed class PhotoCropper : Node, IDragHandler, IScrollHandler
{
    public const float MostZoom = 4;
    private const float WheelStep = 0.15f;
    private PixelPicture? photo;
    private float zoom = 1;

    /// <summary>The point of the photo in the middle of the window, in its pixels with y down.</summary>
    private Vector2 middle;

    public PhotoCropper() => (CatchesTaps, Clips, ClipRadius) = (true, true, 48);

    public event Action<float>? OnZoomed;

    /// <summary>1: the photo just fills the window.</summary>
    public float Zoom
    {
        get => zoom;
        set
        {
            value = Math.Clamp(value, 1, MostZoom);
            if (zoom == value)
                return;
            zoom = value;
            MoveTo(middle);
            OnZoomed?.Invoke(value);
        }
    }

    /// <summary>Pixels of the photo that the window shows along a side.</summary>
    private float Side => photo is null ? 1 : Math.Min(photo.Width, photo.Height) / zoom;

    public void Show(PixelPicture? picture)
    {
        photo = picture;
        Zoom = 1;
        // Faces are rather at the top of a photo.
        MoveTo(picture is null ? default : new(picture.Width / 2f, picture.Height * 0.45f));
    }

    /// <summary>The square around the window.</summary>
    public PixelPicture Cropped()
    {
        var side = Math.Max(1, (int)Side);
        var (left, top) = ((int)(middle.X - Side / 2), (int)(middle.Y - Side / 2));
        return photo!.Part(SKRectI.Create(Math.Clamp(left, 0, photo.Width - side), Math.Clamp(top, 0, photo.Height - side), side, side));
    }

    private void MoveTo(Vector2 point)
    {
        if (photo is not null)
            middle = Vector2.Clamp(point, new(Side / 2), new Vector2(photo.Width, photo.Height) - new Vector2(Side / 2));
        Changed();
    }

    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnEndDrag(PointerEvent pointer) { }
    public void OnDrag(PointerEvent pointer) => MoveTo(middle + new Vector2(-pointer.Delta.X, pointer.Delta.Y) / Scene.PixelsPerUnit * (Side / Width));
    public void OnScroll(PointerEvent pointer) => Zoom *= 1 + WheelStep * pointer.ScrollDelta.Y;

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (photo is null)
            return;
        var scale = Width / Side;
        var corner = new Vector2(Width / 2, Height / 2) - middle * scale;
        var state = canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, Width, Height));
        photo.Draw(canvas, SKRect.Create(corner.X, corner.Y, photo.Width * scale, photo.Height * scale), null, alpha);
        canvas.RestoreToCount(state);
        // The ring's stroke reaches from the window's edge beyond the corners.
        var (half, reach) = (Width / 2, Width * 0.25f);
        canvas.DrawCircle(half, half, half - 12 + reach / 2, Scene.Painting.Stroke(Palette.Ink.WithAlpha(0x90), reach, alpha));
        canvas.DrawCircle(half, half, half - 12, Scene.Painting.Stroke(Palette.White, 8, alpha));
    }
}
