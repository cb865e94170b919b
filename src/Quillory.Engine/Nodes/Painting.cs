using System.Numerics;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Engine.Nodes;

/// <summary>The places of the screen that must be drawn again, as few rectangles as make sense.</summary>
internal struct ChangedPlaces
{
    public const int Most = 6;
    private readonly SKRect[] rects = new SKRect[Most];

    public ChangedPlaces() { }

    public int Count { get; private set; }
    public readonly SKRect this[int index] => rects[index];

    public void Add(SKRect rect)
    {
        if (rect.IsEmpty)
            return;
        // Joins what it touches, and the nearest when there are too many.
        var best = -1;
        var leastWaste = float.MaxValue;
        for (var i = 0; i < Count; i++)
        {
            if (rects[i].Contains(rect))
                return;
            var joined = SKRect.Union(rects[i], rect);
            var waste = Area(joined) - Area(rects[i]) - Area(rect);
            if (waste < leastWaste)
                (best, leastWaste) = (i, waste);
        }
        if (best < 0 || leastWaste > 0 && Count < Most)
        {
            rects[Count++] = rect;
            return;
        }
        rect = SKRect.Union(rects[best], rect);
        rects[best] = rects[--Count];
        Add(rect);
    }

    public void Clear() => Count = 0;
    private static float Area(SKRect rect) => rect.Width * rect.Height;
}

/// <summary>Draws a scene, and of it only what has changed since the last time.</summary>
public sealed class Painting : IDisposable
{
    private readonly Scene scene;
    private readonly List<Node> changed = [];
    private readonly SKPaint fill = new() { IsAntialias = true };
    private readonly SKRegion region = new();
    private readonly SKRegion part = new();
    private readonly Dictionary<object, IDisposable> kept = [];
    private ChangedPlaces places = new();
    private readonly SKRectI[] drawnPlaces = new SKRectI[ChangedPlaces.Most];
    private int drawnCount;
    private bool isWhole = true;

    internal Painting(Scene scene) => this.scene = scene;

    public bool IsDirty => isWhole || changed.Count > 0 || places.Count > 0;

    /// <summary>Frames that drew something, for measuring.</summary>
    public long DrawnFrames { get; private set; }

    /// <summary>Where the last <see cref="Draw"/> has drawn, in pixels.</summary>
    public ReadOnlySpan<SKRectI> DrawnPlaces => drawnPlaces.AsSpan(0, drawnCount);

    public SKColor Background { get; set; } = SKColors.Black;

    /// <summary>A paint for one call: it is the same one each time.</summary>
    public SKPaint Fill(SKColor colour, float alpha = 1)
    {
        fill.Shader = null;
        fill.Style = SKPaintStyle.Fill;
        fill.Color = colour.WithAlpha((byte)(colour.Alpha * alpha + 0.5f));
        return fill;
    }

    public SKPaint Stroke(SKColor colour, float width, float alpha = 1)
    {
        Fill(colour, alpha);
        fill.Style = SKPaintStyle.Stroke;
        fill.StrokeWidth = width;
        return fill;
    }

    /// <summary>A thing that several nodes draw with, such as a blurred shadow: made once, released with the scene or the size of the window.</summary>
    public T Keep<T>(object key, Func<T> make) where T : IDisposable
    {
        if (!kept.TryGetValue(key, out var thing))
            kept[key] = thing = make();
        return (T)thing;
    }

    /// <summary>The same for a key that is a value, without allocating when the thing is there already.</summary>
    public T Keep<TKey, T>(TKey key, Func<TKey, T> make) where TKey : struct where T : class, IDisposable
    {
        var things = Keep(typeof(TKey), static () => new KeptThings<TKey>());
        if (!things.TryGetValue(key, out var thing))
            things[key] = thing = make(key);
        return (T)thing;
    }

    private sealed class KeptThings<TKey> : Dictionary<TKey, IDisposable>, IDisposable where TKey : struct
    {
        public void Dispose()
        {
            foreach (var thing in Values)
                thing.Dispose();
        }
    }

    internal void Add(Node node)
    {
        if (node.IsWaitingForPaint)
            return;
        node.IsWaitingForPaint = true;
        changed.Add(node);
    }

    internal void Forget(Node node) => node.ForgetPlaces(ref places);

    internal void Reset()
    {
        isWhole = true;
        scene.Root.DropPictures();
        foreach (var thing in kept.Values)
            thing.Dispose();
        kept.Clear();
    }

    /// <summary>Draws what has changed onto a canvas that still holds the last picture; false when there was nothing to do.</summary>
    public bool Draw(SKCanvas canvas)
    {
        using var running = scene.Enter();
        var screen = new SKRect(0, 0, scene.ScreenSize.Width, scene.ScreenSize.Height);
        if (isWhole)
        {
            scene.Root.Measure(Matrix3x2.CreateScale(scene.PixelsPerUnit), screen, true, ref places);
            places.Clear();
            places.Add(screen);
        }
        for (var i = 0; i < changed.Count; i++)
        {
            changed[i].IsWaitingForPaint = false;
            if (!isWhole && !changed[i].IsDestroyed)
                changed[i].MeasureHere(screen, ref places);
        }
        changed.Clear();
        isWhole = false;
        if (places.Count == 0)
            return false;
        DrawPlaces(canvas);
        places.Clear();
        DrawnFrames++;
        return true;
    }

    private void DrawPlaces(SKCanvas canvas)
    {
        region.SetEmpty();
        var bounds = SKRect.Empty;
        for (var i = 0; i < places.Count; i++)
        {
            var place = SKRectI.Ceiling(places[i], outwards: true);
            drawnPlaces[i] = place;
            part.SetRect(place);
            region.Op(part, SKRegionOperation.Union);
            bounds = i == 0 ? places[i] : SKRect.Union(bounds, places[i]);
        }
        var state = canvas.Save();
        drawnCount = places.Count;
        canvas.ResetMatrix();
        if (places.Count == 1)
            canvas.ClipRect(SKRectI.Ceiling(places[0], outwards: true));
        else
            canvas.ClipRegion(region);
        canvas.Clear(Background);
        canvas.Scale(scene.PixelsPerUnit);
        scene.Root.Paint(canvas, bounds, 1);
        canvas.RestoreToCount(state);
    }

    /// <summary>The whole scene as a picture, for tests and the README.</summary>
    public SKImage Picture()
    {
        using var surface = SKSurface.Create(new SKImageInfo(scene.ScreenSize.Width, scene.ScreenSize.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        isWhole = true;
        Draw(surface.Canvas);
        isWhole = true;
        return surface.Snapshot();
    }

    public void Dispose()
    {
        Reset();
        fill.Dispose();
        region.Dispose();
        part.Dispose();
    }
}
