using System.Diagnostics;
using System.Runtime.InteropServices;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quillory.Engine.Windowing;

public enum Renderer { Automatic, Gpu, Raster }

/// <summary>The native window in which one scene runs.</summary>
/// <remarks>
/// Only <see cref="Wake"/> may be called from another thread.
/// A screen on which nothing moves costs nothing: the loop sleeps until the player does something, a timer is due or another thread posts.
/// </remarks>
public sealed unsafe class GameWindow : IPlatform, IDisposable
{
    private const int MinimumWidth = 800;
    private const int MinimumHeight = 600;
    private const double UsualPeriod = 1 / 60.0;

    private readonly SDL_Window* window;
    private readonly IScreen screen;
    private readonly uint wakeEvent = SDL_RegisterEvents(1);
    private readonly int mainThread = Environment.CurrentManagedThreadId;
    private readonly List<PosixSignalRegistration> signals = [];
    private readonly nint[] pointers = new nint[Enum.GetValues<PointerShape>().Length];
    private readonly FramePacer pacer = new(UsualPeriod);
    private readonly WindowCamera camera = new();
    private PointerShape pointer;
    private float density = 1;
    private int isWaking;
    private bool isEnding;
    private bool isFullscreen;
    private bool mustShowAll;
    private bool isDisposed;

    public GameWindow(string title, Renderer renderer = Renderer.Automatic)
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        // The click that brings this window to the front is meant for what lies under it: two devices may share a screen.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // Without a session folder there is no Wayland, and asking for it all the same leaves a complaint on the terminal.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is null or "" && Environment.GetEnvironmentVariable("SDL_VIDEO_DRIVER") is null)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new WindowException("There is no screen to open a window on");
        if (SDL_GetCurrentVideoDriver() == "x11")
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        SDL_DisableScreenSaver();
        window = Open(title, renderer, out screen);
        SDL_SetWindowMinimumSize(window, MinimumWidth, MinimumHeight);
        foreach (var signal in (ReadOnlySpan<PosixSignal>)[PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP])
            signals.Add(PosixSignalRegistration.Create(signal, context =>
            {
                context.Cancel = true;
                Push((uint)SDL_EventType.SDL_EVENT_QUIT);
            }));
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>A desktop screen is large whatever its dots: it gets the large media.</summary>
    public float Dpi => 320;

    public bool IsWindowsDesktop => true;

    /// <summary>Hears of it when the player fills the screen, or no longer.</summary>
    public Action<bool>? OnFullscreenChanged { get; set; }

    public bool IsFullscreen
    {
        get => isFullscreen;
        set
        {
            if (value != isFullscreen)
                SDL_SetWindowFullscreen(window, value);
        }
    }

    public ICamera Camera => camera;

    public bool IsDrawnByGpu => screen is GpuScreen;

    /// <summary>Runs the scene until it quits, the window is closed or another scene has to take its place.</summary>
    public void Run(Scene scene)
    {
        var input = new WindowInput(scene);
        FitToWindow(scene, input);
        pacer.Start(Now);
        scene.Advance(UsualPeriod);
        Draw(scene);
        SDL_ShowWindow(window);
        // The window system forgets what was drawn into a window before it was shown.
        mustShowAll = true;
        while (!isEnding && !scene.MustRestart)
        {
            var isIdle = !scene.IsBusy && !mustShowAll;
            if (isIdle)
                Sleep(scene.SecondsToNextTimer);
            while (pacer.Remaining(Now) is > 0 and var remaining)
                SDL_DelayNS((ulong)(remaining * 1e9));
            var seconds = pacer.Begin(Now, isIdle);
            // What was slept through has passed before the player's touch, not after it.
            if (seconds > FramePacer.LongestFrame)
            {
                scene.Advance(seconds - UsualPeriod);
                seconds = UsualPeriod;
            }
            TakeEvents(scene, input);
            scene.Advance(seconds);
            Draw(scene);
        }
    }

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    private static void Sleep(double seconds) =>
        SDL_WaitEventTimeout(null, seconds < 3600 ? (int)Math.Ceiling(seconds * 1000) : -1);

    private void TakeEvents(Scene scene, WindowInput input)
    {
        Volatile.Write(ref isWaking, 0);
        SDL_Event e;
        while (SDL_PollEvent(&e))
            if (!TakeWindowEvent(e, scene, input))
                input.Take(e);
    }

    private bool TakeWindowEvent(in SDL_Event e, Scene scene, WindowInput input)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                scene.Quit();
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                FitToWindow(scene, input);
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                mustShowAll = true;
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                isFullscreen = e.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN;
                OnFullscreenChanged?.Invoke(isFullscreen);
                return true;
            case SDL_EventType.SDL_EVENT_CAMERA_DEVICE_REMOVED:
                camera.OnPulledOut(e.cdevice.which);
                return true;
            // Another window in front of the game doesn't interrupt it: people look things up, and the others wait for them.
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                scene.SetForeground(false);
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                scene.SetForeground(true);
                return true;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullscreenKey(e.key):
                if (!e.key.repeat)
                    IsFullscreen = !IsFullscreen;
                return true;
            default:
                return false;
        }
    }

    private static bool IsFullscreenKey(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_F11 || key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    private void FitToWindow(Scene scene, WindowInput input)
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        scene.Resize(width, height);
        input.PixelDensity = density = SDL_GetWindowPixelDensity(window);
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        // Only a card waits for the screen; without one we set the pace ourselves.
        if (IsDrawnByGpu && mode is not null && mode->refresh_rate >= 50)
            pacer.Period = 1 / mode->refresh_rate;
    }

    private void Draw(Scene scene)
    {
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0 || !scene.Painting.IsDirty && !mustShowAll)
            return;
        var canvas = screen.Canvas(scene.ScreenSize.Width, scene.ScreenSize.Height, out var isNew);
        if (isNew)
            scene.Root.Changed();
        var hasDrawn = scene.Painting.Draw(canvas);
        if (hasDrawn || mustShowAll)
            screen.Show(mustShowAll ? [] : scene.Painting.DrawnPlaces);
        mustShowAll = false;
    }

    /// <summary>What the window shows, or showed last.</summary>
    public SKImage Picture() => screen.Picture();

    /// <summary>The sign of the window in task bars; the picture may be released afterwards.</summary>
    public void SetIcon(SKBitmap icon)
    {
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    // Addresses come from outside: only web pages and new mails are opened, never files or other programs.
    public bool OpenBrowser(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "https" or "http" or "mailto" && SDL_OpenURL(uri.AbsoluteUri);

    public void WantText((int X, int Y, int Width, int Height)? field)
    {
        if (field is not { } place)
        {
            SDL_StopTextInput(window);
            return;
        }
        var area = new SDL_Rect { x = (int)(place.X / density), y = (int)(place.Y / density), w = (int)(place.Width / density), h = (int)(place.Height / density) };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void SetPointer(PointerShape shape)
    {
        if (shape == pointer)
            return;
        pointer = shape;
        ref var cursor = ref pointers[(int)shape];
        if (cursor == 0)
            cursor = (nint)SDL_CreateSystemCursor(shape switch
            {
                PointerShape.Arrow => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
                PointerShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
                PointerShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
            });
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    public void Wake()
    {
        // The loop's own thread is awake, and one event wakes for any number of posts.
        if (Environment.CurrentManagedThreadId != mainThread && Interlocked.Exchange(ref isWaking, 1) == 0)
            Push(wakeEvent);
    }

    private static void Push(uint type)
    {
        var e = new SDL_Event { type = type };
        SDL_PushEvent(&e);
    }

    public void Quit() => isEnding = true;

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        foreach (var signal in signals)
            signal.Dispose();
        camera.Close();
        screen.Dispose();
        foreach (var cursor in pointers)
            if (cursor != 0)
                SDL_DestroyCursor((SDL_Cursor*)cursor);
        SDL_DestroyWindow(window);
        if (!camera.IsStuck)
            SDL_Quit();
    }

    private static SDL_Window* Open(string title, Renderer renderer, out IScreen screen)
    {
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var (width, height) = FirstSize();
        SDL_Window* window;
        if (renderer == Renderer.Gpu || renderer == Renderer.Automatic && MayHaveGpu())
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window is not null)
            {
                if (GpuScreen.TryCreate(window, acceptsSoftware: renderer == Renderer.Gpu) is { } gpu)
                {
                    screen = gpu;
                    return window;
                }
                SDL_DestroyWindow(window);
            }
        }
        window = SDL_CreateWindow(title, width, height, flags);
        if (window is null)
            throw new WindowException("The window can't be opened");
        screen = new RasterScreen(window);
        return window;
    }

    // Loading OpenGL only to hear that there is no card would cost a good part of the start.
    private static bool MayHaveGpu() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl") || File.Exists("/dev/dxg");

    private static (int Width, int Height) FirstSize()
    {
        var display = SDL_GetPrimaryDisplay();
        var scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        var (width, height) = ((int)(1280 * scale), (int)(960 * scale));
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(display, &free))
            return (width, height);
        // On a smaller screen something is left for the window's own frame.
        return (width <= free.w ? width : free.w * 19 / 20, height <= free.h ? height : free.h * 9 / 10);
    }
}
