using System.Numerics;
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Shell;

public enum ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight }

/// <summary>Told when the part of the screen that nothing covers has changed.</summary>
public interface ISafeAreaElement
{
    void SafeAreaChanged(UISafeArea safeArea, Node canvas);
}

/// <summary>Keeps its rectangle within the part of the screen that no notch or system bar covers.</summary>
/// <remarks>A window has all of its surface; <see cref="SafePixels"/> and <see cref="SimulateiPhoneX"/> stand in for a phone's.</remarks>
public sealed class UISafeArea : Node
{
    private SKRect currentSafeArea;
    private ScreenOrientation? currentOrientation;
    private bool ignoreTopMargin, ignoreLeftMargin, ignoreRightMargin, ignoreBottomMargin, ignoreOpositeNotchMargin, simulateiPhoneX;

    public UISafeArea()
    {
        // The canvas is known once this has been put into it.
        After(0, Watch);
        Life.Hear(Watch, heard => Scene.OnResized += heard, heard => Scene.OnResized -= heard);
    }

    public event Action? OnSafeAreaChanged;

    /// <summary>In pixels with y up from the lower left corner: Left, Bottom, Right and Top as x, y, x + width, y + height. Null: the whole screen.</summary>
    public (float X, float Y, float Width, float Height)? SafePixels
    {
        get;
        set
        {
            field = value;
            Watch();
        }
    }

    public ScreenOrientation Orientation
    {
        get;
        set
        {
            field = value;
            Watch();
        }
    } = ScreenOrientation.LandscapeLeft;

    public float leftMarginRectSize { get; private set; }
    public float rightMarginRectSize { get; private set; }
    public float topMarginRectSize { get; private set; }
    public float bottomMarginRectSize { get; private set; }
    public List<ISafeAreaElement> elements { get; private set; } = [];

    public bool IgnoreTopMargin { get => ignoreTopMargin; set => Set(ref ignoreTopMargin, value); }
    public bool IgnoreLeftMargin { get => ignoreLeftMargin; set => Set(ref ignoreLeftMargin, value); }
    public bool IgnoreRightMargin { get => ignoreRightMargin; set => Set(ref ignoreRightMargin, value); }
    public bool IgnoreBottomMargin { get => ignoreBottomMargin; set => Set(ref ignoreBottomMargin, value); }

    /// <summary>The side across from the notch reaches to the edge.</summary>
    public bool IgnoreOpositeNotchMargin { get => ignoreOpositeNotchMargin; set => Set(ref ignoreOpositeNotchMargin, value); }

    /// <summary>A development aid: lays out as on a phone with a notch.</summary>
    public bool SimulateiPhoneX
    {
        get => simulateiPhoneX;
        set
        {
            simulateiPhoneX = value;
            UpdateSafeArea();
        }
    }

    private Node Canvas => Parent ?? this;
    private bool IsWide => Canvas.Width > Canvas.Height;

    public Vector2 ScreenSize =>
        simulateiPhoneX ? IsWide ? new(2436, 1125) : new(1125, 2436) : new(Scene.ScreenSize.Width, Scene.ScreenSize.Height);

    private (float X, float Y, float Width, float Height) SafeRectangle =>
        simulateiPhoneX ? IsWide ? (132, 63, 2172, 1062) : (0, 102, 1125, 2202) : SafePixels ?? (0, 0, ScreenSize.X, ScreenSize.Y);

    /// <summary>Pixels that a unit of the canvas covers.</summary>
    public float ScaleRatio => ScreenSize.X / MathF.Max(1, Canvas.Width);

    private void Set(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        UpdateSafeArea();
    }

    private void Watch()
    {
        var (x, y, width, height) = SafeRectangle;
        if (Parent is null || currentSafeArea == new SKRect(x, y, x + width, y + height) && currentOrientation == Orientation)
            return;
        UpdateSafeArea();
    }

    public void UpdateSafeArea()
    {
        if (Parent is null)
            return;
        currentOrientation = Orientation;
        var (x, y, width, height) = SafeRectangle;
        currentSafeArea = new SKRect(x, y, x + width, y + height);
        var (screen, ratio) = (ScreenSize, ScaleRatio);
        var opposite = ignoreOpositeNotchMargin ? Orientation : (ScreenOrientation?)null;
        leftMarginRectSize = ignoreLeftMargin || opposite == ScreenOrientation.LandscapeRight ? 0 : x / ratio;
        rightMarginRectSize = ignoreRightMargin || opposite == ScreenOrientation.LandscapeLeft ? 0 : -(screen.X - width - x) / ratio;
        bottomMarginRectSize = ignoreBottomMargin || opposite == ScreenOrientation.Portrait ? 0 : y / ratio;
        topMarginRectSize = ignoreTopMargin || opposite == ScreenOrientation.PortraitUpsideDown ? 0 : -(screen.Y - height - y) / ratio;
        OffsetMin = new(leftMarginRectSize, bottomMarginRectSize);
        OffsetMax = new(rightMarginRectSize, topMarginRectSize);
        OnSafeAreaChanged?.Invoke();
        LoadSafeAreaElements();
        foreach (var element in elements)
            element.SafeAreaChanged(this, Canvas);
    }

    public void LoadSafeAreaElements() => elements = [.. Canvas.FindBelow<ISafeAreaElement>()];
}
