using System.Numerics;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;

namespace Quillory.Questions;

/// <summary>Ways across the screen, from one part of it to another.</summary>
internal static class Flights
{
    /// <summary>The <see cref="Node.Shift"/> that brings this node's middle to a point of another one (in its drawing units).</summary>
    public static Vector2 WayTo(this Node node, Node target, Vector2 point)
    {
        Matrix3x2.Invert(node.Parent!.ToRoot, out var back);
        var there = Vector2.Transform(Vector2.Transform(point, target.ToRoot), back);
        var here = Vector2.Transform(node.Size / 2, node.ToParent);
        return node.Shift + new Vector2(there.X - here.X, here.Y - there.Y);
    }

    /// <summary>The middle of what is written, wherever it stands in its rectangle.</summary>
    public static Vector2 CentreOfLetters(this TextLayout layout) =>
        layout.Lines is { Count: > 0 } lines ? new(lines[0].Left + lines[0].Width / 2, (lines[0].Top + lines[^1].Bottom) / 2) : default;
}
