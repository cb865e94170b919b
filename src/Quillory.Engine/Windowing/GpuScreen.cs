/*
 * Keeps a picture in a Skia surface on an OpenGL context and copies it whole to the window's
 * framebuffer for display. TryCreate hands out a screen only when both the OpenGL and the Skia
 * context could be made. Canvas then makes or reuses the surfaces for a size, Show copies and
 * swaps, and Picture reads the pixels back. Canvas has to run before Show and Picture, which use
 * the surfaces it makes.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quillory.Engine.Windowing;

/// <summary>Drawn by the graphics card into a picture of its own, which survives the swap of the window's buffers.</summary>
internal sealed unsafe class GpuScreen : IScreen
{
    private const uint RendererName = 0x1F01;
    private const uint Rgba8 = 0x8058;
    /// <summary>
    /// Only borrowed: Dispose ends the two contexts and leaves the window to its owner.
    /// </summary>
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* gl;
    private readonly GRContext context;
    private SKSurface? picture;
    private GRBackendRenderTarget? target;
    private SKSurface? front;
    private (int, int) size;

    private GpuScreen(SDL_Window* window, SDL_GLContextState* gl, GRContext context)
    {
        this.window = window;
        this.gl = gl;
        this.context = context;
    }

    /// <summary>None when the window has no graphics card behind it: drawing without OpenGL's detour is faster then.</summary>
    public static GpuScreen? TryCreate(SDL_Window* window, bool acceptsSoftware)
    {
        // This also makes the context current, which the glGetString query and Skia's function
        // lookup below depend on.
        var gl = SDL_GL_CreateContext(window);
        if (gl is null)
            return null;
        if ((acceptsSoftware || IsHardware()) && GRGlInterface.Create() is { } functions && GRContext.CreateGl(functions) is { } context)
        {
            SDL_GL_SetSwapInterval(1);
            return new GpuScreen(window, gl, context);
        }
        SDL_GL_DestroyContext(gl);
        return null;
    }

    private static bool IsHardware()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        if (getString is null || Marshal.PtrToStringUTF8((nint)getString(RendererName)) is not { } name)
            return false;
        string[] software = ["llvmpipe", "softpipe", "swrast", "swiftshader", "software", "gdi generic", "basic render"];
        // Case is ignored because drivers spell themselves differently: "GDI Generic" matches "gdi
        // generic" and counts as software.
        return !software.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase));
    }

    public SKCanvas Canvas(int width, int height, out bool isNew)
    {
        isNew = picture is null || size != (width, height);
        if (isNew)
        {
            Release();
            size = (width, height);
            // Framebuffer 0 is the window's own. OpenGL counts its rows from the bottom, hence
            // BottomLeft for the surface over it.
            target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            front = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
            picture = SKSurface.Create(context, budgeted: false, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            if (front is null || picture is null)
                throw new WindowException("The graphics card gives no picture of this size");
        }
        return picture!.Canvas;
    }

    public void Show(ReadOnlySpan<SKRectI> changed)
    {
        // The changed places are not used: after a swap the back buffer's content is undefined, so
        // the whole picture is copied each time.
        front!.Canvas.DrawSurface(picture!, 0, 0);
        // Skia only records until flushed; swapping first would show a buffer without this copy.
        context.Flush();
        SDL_GL_SwapWindow(window);
    }

    /// <summary>
    /// The snapshot lives on the graphics card; the raster copy brings its pixels into ordinary
    /// memory.
    /// </summary>
    public SKImage Picture() => picture!.Snapshot().ToRasterImage(ensurePixelData: true);

    private void Release()
    {
        front?.Dispose();
        target?.Dispose();
        picture?.Dispose();
    }

    public void Dispose()
    {
        // Surfaces go before the Skia context that made them, and OpenGL's context goes last
        // because Skia frees its objects through it.
        Release();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}
