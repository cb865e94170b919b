using System.Numerics;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

internal readonly record struct FigureShape(SKPath Path, SKPaint Paint, SKShader? Gradient = null);

/// <summary>An arm or a leg: one soft tube through the pivots of its joints, so that no bend shows a gap.</summary>
/// <remarks>With a <c>Length</c> and two joints the tube bows outwards when they come nearer, like a knee.</remarks>
internal sealed record FigureLimb(int[] Joints, float Width, float Length, float Bow, SKPaint Shade, SKPaint Light);

internal sealed class FigureJoint
{
    public required string Name { get; init; }
    public required int Parent { get; init; }
    public required Matrix3x2 Rest { get; init; }
    public required string[] DrawingNames { get; init; }
    public required FigureShape[][] Drawings { get; init; }
    public required SKRect[] Bounds { get; init; }
    public required FigureLimb? Limb { get; init; }
    /// <summary>How loosely the joint trails behind its parent's movement: hair, ears, scarves. 0 is stiff.</summary>
    public required float Sway { get; init; }
}
