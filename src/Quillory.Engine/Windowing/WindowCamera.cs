using Quillory.Engine.Drawing;
using Quillory.Engine.Video;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quillory.Engine.Windowing;

/// <summary>The camera as the window system gives it.</summary>
/// <remarks>What looks for cameras starts when somebody asks for one, and ends with that: a list kept longer would still have those that were pulled out.</remarks>
internal sealed unsafe class WindowCamera : ICamera
{
    /// <summary>Pictures a second below which a face seems to lag behind itself.</summary>
    private const float Fluent = 15;

    /// <summary>Many times what a camera takes that works.</summary>
    private static readonly TimeSpan TimeToClose = TimeSpan.FromSeconds(0.5);

    private SDL_Camera* camera;
    private Task closing = Task.CompletedTask;
    private bool isLost;

    /// <summary>One whose pictures have stopped may never close. Until it does there is no camera, and the window system can't be left in order.</summary>
    public bool IsStuck => !closing.IsCompleted;

    public bool IsThere
    {
        get
        {
            if (camera is not null)
                return true;
            var isThere = Find() is not null;
            Forget();
            return isThere;
        }
    }

    public CameraState State => isLost ? CameraState.Lost : camera is null ? CameraState.Closed : SDL_GetCameraPermissionState(camera) switch
    {
        SDL_CameraPermissionState.SDL_CAMERA_PERMISSION_STATE_PENDING => CameraState.Asking,
        SDL_CameraPermissionState.SDL_CAMERA_PERMISSION_STATE_DENIED => CameraState.Refused,
        _ => CameraState.Open,
    };

    public void Open(int longestSide)
    {
        Close();
        if (Find() is { } id)
        {
            var format = FormatOf(id, longestSide);
            camera = SDL_OpenCamera(id, &format);
        }
        if (camera is not null)
            return;
        Console.Error.WriteLine($"The camera can't be opened: {SDL_GetError()}");
        Forget();
        isLost = true;
    }

    public PixelPicture? Take()
    {
        SDL_Surface* newest = null;
        while (camera is not null && !isLost && SDL_AcquireCameraFrame(camera, null) is var next && next is not null)
        {
            if (newest is not null)
                SDL_ReleaseCameraFrame(camera, newest);
            newest = next;
        }
        if (newest is null)
            return null;
        var image = SKImage.FromPixelCopy(new SKImageInfo(newest->w, newest->h, SKColorType.Bgra8888, SKAlphaType.Opaque), newest->pixels, newest->pitch);
        SDL_ReleaseCameraFrame(camera, newest);
        return new PixelPicture(image);
    }

    public void Close()
    {
        isLost = false;
        if (camera is null)
            return;
        var left = (nint)camera;
        camera = null;
        closing = Task.Run(() => SDL_CloseCamera((SDL_Camera*)left));
        closing.Wait(TimeToClose);
        Forget();
    }

    /// <summary>From then on it would only give blank pictures.</summary>
    public void OnPulledOut(SDL_CameraID id) => isLost |= camera is not null && SDL_GetCameraID(camera) == id;

    /// <summary>The one that looks at whoever sits before the screen.</summary>
    private SDL_CameraID? Find()
    {
        Forget();
        if (IsStuck)
            return null;
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);
        using var found = SDL_GetCameras();
        SDL_CameraID? best = null;
        for (var i = 0; i < found?.Count; i++)
            if (best is null || SDL_GetCameraPosition(found[i]) == SDL_CameraPosition.SDL_CAMERA_POSITION_FRONT_FACING)
                best = found[i];
        return best;
    }

    private void Forget()
    {
        if (!IsStuck && SDL_WasInit(SDL_InitFlags.SDL_INIT_CAMERA) != 0)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);
    }

    /// <summary>The camera's own size next to what is wanted, in our colours, made smaller where it is too large.</summary>
    private static SDL_CameraSpec FormatOf(SDL_CameraID id, int longestSide)
    {
        var best = new SDL_CameraSpec { width = 640, height = 480, framerate_numerator = 30, framerate_denominator = 1 };
        using var formats = SDL_GetCameraSupportedFormats(id);
        var leastOff = float.MaxValue;
        for (var i = 0; i < formats?.Count; i++)
        {
            var format = formats[i];
            var off = MathF.Abs(Math.Max(format.width, format.height) - longestSide);
            if (format.framerate_numerator < Fluent * format.framerate_denominator)
                off += 10_000;
            if (off < leastOff)
                (best, leastOff) = (format, off);
        }
        var scale = MathF.Min(1, (float)longestSide / Math.Max(best.width, best.height));
        (best.width, best.height) = ((int)(best.width * scale), (int)(best.height * scale));
        (best.format, best.colorspace) = (SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, SDL_Colorspace.SDL_COLORSPACE_SRGB);
        return best;
    }
}
