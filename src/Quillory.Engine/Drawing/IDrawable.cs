using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>A picture that an <see cref="Nodes.Image"/> can show: decoded pixels, a vector drawing, a frame of a clip.</summary>
public interface IDrawable
{
    /// <summary>Its natural size.</summary>
    SKSize Size { get; }

    /// <summary>Draws into the rectangle without allocating. A tint takes the place of the picture's own colours.</summary>
    void Draw(SKCanvas canvas, SKRect into, SKColor? tint, float alpha);
}
