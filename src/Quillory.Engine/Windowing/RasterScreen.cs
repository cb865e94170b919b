/*
 * Lays a Skia surface over the memory of SDL's window surface, so that drawing needs no copy of
 * its own. Canvas asks SDL for that memory on each call and wraps it anew when it has moved or
 * changed size; Show then tells SDL which rectangles to bring to the screen. Call Canvas before
 * each round of drawing, because a resized window makes the old memory invalid.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quillory.Engine.Windowing;

/// <summary>Drawn by the processor straight into the window's own memory; only what has changed is sent on.</summary>
internal sealed unsafe class RasterScreen(SDL_Window* window) : IScreen
{
    /// <summary>
    /// Kept between calls to spare allocations. It grows but doesn't shrink, so entries beyond the
    /// current count are left over from earlier calls.
    /// </summary>
    private SDL_Rect[] rects = new SDL_Rect[8];
    private SKSurface? surface;
    private nint pixels;
    private (int, int) size;

    public SKCanvas Canvas(int width, int height, out bool isNew)
    {
        // SDL gives the same memory until the window has changed.
        var target = SDL_GetWindowSurface(window);
        if (target is null)
            throw new WindowException("The window can't be drawn in");
        // The size comes from SDL's surface, not from the arguments. It is compared as well as the
        // address, since new memory may land at the old address.
        isNew = surface is null || pixels != target->pixels || size != (target->w, target->h);
        if (isNew)
        {
            surface?.Dispose();
            (pixels, size) = (target->pixels, (target->w, target->h));
            surface = SKSurface.Create(new SKImageInfo(target->w, target->h, ColourType(target->format), SKAlphaType.Opaque), pixels, target->pitch)
                ?? throw new WindowException($"The screen's colours ({target->format}) are not supported");
        }
        return surface!.Canvas;
    }

    /// <summary>
    /// SDL names the channels from the highest bit down, Skia in memory order: on a little-endian
    /// machine XBGR8888 lies as R, G, B, X. Unknown makes SKSurface.Create return null, which
    /// Canvas turns into an exception.
    /// </summary>
    private static SKColorType ColourType(SDL_PixelFormat format) => format switch
    {
        SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
        SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
        SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
        _ => SKColorType.Unknown,
    };

    public void Show(ReadOnlySpan<SKRectI> changed)
    {
        if (changed.IsEmpty)
        {
            SDL_UpdateWindowSurface(window);
            return;
        }
        if (rects.Length < changed.Length)
            rects = new SDL_Rect[changed.Length];
        for (var i = 0; i < changed.Length; i++)
            rects[i] = new SDL_Rect { x = changed[i].Left, y = changed[i].Top, w = changed[i].Width, h = changed[i].Height };
        // Pinned so that the garbage collector can't move the array while SDL reads it.
        fixed (SDL_Rect* first = rects)
            SDL_UpdateWindowSurfaceRects(window, first, changed.Length);
    }

    public SKImage Picture() => surface!.Snapshot();

    public void Dispose()
    {
        // The Skia surface points into the memory that SDL frees next, so it goes first.
        surface?.Dispose();
        SDL_DestroyWindowSurface(window);
    }
}
