using SkiaSharp;

namespace Quillory.Engine.Windowing;

/// <summary>What the picture is drawn on, and the way from there into the window.</summary>
internal interface IScreen : IDisposable
{
    /// <summary>A canvas that still holds the last picture, unless it is a new one.</summary>
    SKCanvas Canvas(int width, int height, out bool isNew);

    /// <summary>Brings the changed places into the window; none given: all of it.</summary>
    void Show(ReadOnlySpan<SKRectI> changed);

    /// <summary>The picture as it was last shown.</summary>
    SKImage Picture();
}
