using System.Collections.Concurrent;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Engine.Scenes;

/// <summary>One running app, as one device shows it: its clock, its tree of nodes, its waits and its single instances.</summary>
/// <remarks>
/// Time is given, never taken: the window calls <see cref="Advance"/> with the real time that has passed, a test with as much as it likes.
/// A frame runs its steps in one order: posted callbacks, input, due timers, routines, every-frame steps, tweens, layout, end-of-frame steps.
/// Only <see cref="Post"/> may be called from another thread.
/// </remarks>
public sealed class Scene : IDisposable
{
    [ThreadStatic] private static Scene? current;

    private const double Beat = 1 / 24.0;

    private readonly ConcurrentQueue<Action> posted = new();
    private readonly Dictionary<Type, object> instances = [];
    private readonly PointerDispatcher pointers;
    private double nextBeat;
    private bool hasQuit;

    public Scene(IPlatform? platform = null, int seed = 0, Log? log = null)
    {
        Platform = platform ?? new QuietPlatform();
        Random = new Random(seed);
        Log = log ?? new Log();
        Waits = new Waits(this);
        Tweens = new TweenRunner(this);
        Layout = new LayoutQueue();
        Painting = new Painting(this);
        using (Enter())
            Root = new Node { Name = "Root" };
        Root.MakeRoot();
        pointers = new PointerDispatcher(this);
        _ = new KeyTaps(this);
        Resize(2048, 1536);
    }

    /// <summary>The scene whose frame or callback is running.</summary>
    public static Scene Current =>
        current ?? throw new InvalidOperationException("No scene is running here: enter one with scene.Enter(), or come back to it with scene.Post(…).");

    /// <summary>Whether there is a <see cref="Current"/> one.</summary>
    public static bool IsAnyRunning => current is not null;

    /// <summary>Seconds of game time since the scene began; stands still while <see cref="TimeScale"/> is 0.</summary>
    public double Time { get; private set; }

    public double UnscaledTime { get; private set; }
    public float TimeScale { get; set; } = 1;
    public long Frame { get; private set; }

    /// <summary>Twenty-four times a second, as in films, a frame is a beat.</summary>
    /// <remarks>What only decorates a screen moves then, all of it in the same frame: where nothing else moves, the frames between have nothing to do.</remarks>
    public bool IsBeat { get; private set; }

    /// <summary>Game time that the running frame covers.</summary>
    public float DeltaTime { get; private set; }

    public float UnscaledDeltaTime { get; private set; }
    public Random Random { get; }
    public Log Log { get; }
    public IPlatform Platform { get; }
    public Node Root { get; }
    public Pointers Pointers => pointers.State;
    public Keyboard Keyboard { get; } = new();
    public Painting Painting { get; }
    public bool IsDisposed { get; private set; }

    /// <summary>Whoever runs the scene throws it away after this frame and makes a new one.</summary>
    public bool MustRestart { get; private set; }

    internal Waits Waits { get; }
    public TweenRunner Tweens { get; }
    internal LayoutQueue Layout { get; }

    /// <summary>Size of the window in pixels.</summary>
    public (int Width, int Height) ScreenSize { get; private set; }

    /// <summary>Pixels that one unit of the tree covers.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    public event Action? OnResized;

    /// <summary>Raised once when the app is about to close.</summary>
    public event Action? OnQuit;

    /// <summary>The app was hidden or minimised, or is back.</summary>
    public event Action? OnBackground;

    /// <inheritdoc cref="OnBackground"/>
    public event Action? OnForeground;

    public bool IsInForeground { get; private set; } = true;

    /// <summary>True when the next frame has something to do besides waiting.</summary>
    public bool IsBusy => !posted.IsEmpty || Waits.IsBusy || Tweens.IsBusy || Layout.IsBusy || Painting.IsDirty;

    /// <summary>Seconds until a timer is due, or the next beat where something waits for it; infinite when nothing does.</summary>
    public double SecondsToNextTimer => Waits.HasCalm || Tweens.HasCalm
        ? Math.Clamp(nextBeat - UnscaledTime, 0, Waits.SecondsToNextTimer)
        : Waits.SecondsToNextTimer;

    public Running Enter()
    {
        var before = current;
        current = this;
        return new Running(before);
    }

    public readonly struct Running(Scene? before) : IDisposable
    {
        public void Dispose() => current = before;
    }

    /// <summary>Runs the action at the start of the next frame. The one door for other threads.</summary>
    public void Post(Action action)
    {
        posted.Enqueue(action);
        Platform.Wake();
    }

    public void Advance(double seconds)
    {
        if (IsDisposed)
            return;
        using var running = Enter();
        Frame++;
        UnscaledDeltaTime = (float)seconds;
        UnscaledTime += seconds;
        DeltaTime = (float)(seconds * TimeScale);
        Time += seconds * TimeScale;
        IsBeat = UnscaledTime >= nextBeat - 1e-6;
        if (IsBeat)
            nextBeat = Math.Max(nextBeat, UnscaledTime - Beat) + Beat;

        // Only what is waiting now: a callback that posts again is for the next frame.
        for (var waiting = posted.Count; waiting > 0 && posted.TryDequeue(out var action); waiting--)
            Guard(action);
        pointers.Deliver();
        Waits.RunTimers();
        Waits.RunRoutines(atEndOfFrame: false);
        Waits.RunEachFrame();
        Tweens.Advance();
        Layout.Run();
        Waits.RunRoutines(atEndOfFrame: true);
        Layout.Run();
    }

    /// <summary>Runs frames of a sixtieth of a second until the time has passed.</summary>
    public void AdvanceBy(double seconds)
    {
        const double frame = 1 / 60.0;
        for (; seconds > 1e-9; seconds -= frame)
            Advance(Math.Min(frame, seconds));
    }

    /// <summary>A fault in one callback must not take the frame, and with it the game, down.</summary>
    internal void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception fault) when (!Log.FaultsAreThrown)
        {
            Log.Error(fault.ToString());
        }
    }

    public void Resize(int width, int height)
    {
        if (width < 1 || height < 1 || ScreenSize == (width, height))
            return;
        using var running = Enter();
        ScreenSize = (width, height);
        // The whole reference rectangle stays visible; what the window has over goes to the longer side.
        PixelsPerUnit = Math.Min(width / ReferenceWidth, height / ReferenceHeight);
        Root.SizeDelta = new(width / PixelsPerUnit, height / PixelsPerUnit);
        Painting.Reset();
        OnResized?.Invoke();
    }

    public const float ReferenceWidth = 2048;
    public const float ReferenceHeight = 1536;

    /// <summary>Registers a single instance under its own type.</summary>
    public T Add<T>(T instance) where T : class
    {
        instances[typeof(T)] = instance;
        return instance;
    }

    public T Get<T>() where T : class =>
        Find<T>() ?? throw new InvalidOperationException($"The scene has no {typeof(T).Name}: add it where the app is put together.");

    public T? Find<T>() where T : class => instances.GetValueOrDefault(typeof(T)) as T;

    /// <summary>Every single instance of the kind, in the order in which they were added.</summary>
    public IEnumerable<T> All<T>() where T : class => instances.Values.OfType<T>().Distinct();

    /// <summary>Every touchable node under a pixel (y up), the uppermost first.</summary>
    public void NodesAt(System.Numerics.Vector2 position, List<Node> into) => pointers.AllAt(position, into);

    public void SetForeground(bool isInForeground)
    {
        if (IsInForeground == isInForeground)
            return;
        IsInForeground = isInForeground;
        using var running = Enter();
        if ((isInForeground ? OnForeground : OnBackground) is { } notice)
            Guard(notice);
    }

    /// <summary>The whole app starts again, with nothing left of what it holds in memory.</summary>
    public void Restart() => MustRestart = true;

    public void Quit()
    {
        if (hasQuit)
            return;
        hasQuit = true;
        using var running = Enter();
        if (OnQuit is { } notice)
            Guard(notice);
        Platform.Quit();
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        using var running = Enter();
        IsDisposed = true;
        Root.Destroy();
        Tweens.KillAll();
        foreach (var instance in instances.Values.OfType<IDisposable>())
            instance.Dispose();
        instances.Clear();
        Painting.Dispose();
    }
}
