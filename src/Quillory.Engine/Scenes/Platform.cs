namespace Quillory.Engine.Scenes;

/// <summary>What the scene asks of the machine around it; the window answers, tests use <see cref="QuietPlatform"/>.</summary>
public interface IPlatform
{
    string Clipboard { get; set; }

    /// <summary>Dots per inch that choose between large and small media.</summary>
    float Dpi { get; }

    bool IsWindowsDesktop { get; }

    /// <summary>By a graphics card, not by the processor.</summary>
    bool IsDrawnByGpu { get; }

    /// <summary>The game fills the screen.</summary>
    bool IsFullscreen { get; set; }

    /// <returns>False where nothing opened it.</returns>
    bool OpenBrowser(string address);

    /// <summary>Text input is wanted for a field at this place in pixels (y down), or no longer (null).</summary>
    void WantText((int X, int Y, int Width, int Height)? field);

    void SetPointer(PointerShape shape);

    /// <summary>Something came in from another thread: a window that sleeps should run a frame.</summary>
    void Wake();

    void Quit();
}

public enum PointerShape { Arrow, Hand, Text }

public class QuietPlatform : IPlatform
{
    public string Clipboard { get; set; } = "";
    public float Dpi { get; set; } = 320;
    public bool IsWindowsDesktop { get; set; } = true;
    public bool IsDrawnByGpu { get; set; }
    public bool IsFullscreen { get; set; }
    public bool HasBrowser { get; set; } = true;
    public List<string> OpenedAddresses { get; } = [];
    public bool HasQuit { get; private set; }

    public bool OpenBrowser(string address)
    {
        if (HasBrowser)
            OpenedAddresses.Add(address);
        return HasBrowser;
    }

    public void WantText((int X, int Y, int Width, int Height)? field) { }
    public void SetPointer(PointerShape shape) { }
    public void Wake() { }
    public void Quit() => HasQuit = true;
}
