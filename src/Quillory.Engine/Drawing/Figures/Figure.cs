using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>
/// A jointed drawing with its movements, read once from a text file and shared by every <see cref="FigurePlayer"/>.
/// Its origin is the ground between the feet; y grows downwards, as on the canvas.
/// </summary>
public sealed class Figure
{
    /// <summary>Indices of the joints, each after its parent.</summary>
    internal int[] ParentsFirst { get; init; } = [];
    /// <summary>In the order of painting, the furthest first.</summary>
    internal FigureJoint[] Joints { get; init; } = [];

    public required string Name { get; init; }
    public required IReadOnlyDictionary<string, FigureClip> Clips { get; init; }
    /// <summary>What the figure covers at rest.</summary>
    public SKRect Bounds { get; private set; }

    /// <param name="text">The figure's file.</param>
    /// <param name="name">Names the file in errors.</param>
    /// <param name="open">Gives the text of a file that this one builds on.</param>
    /// <exception cref="FigureFormatException">Says which entry is wrong, and how.</exception>
    public static Figure Parse(string text, string name, Func<string, string>? open = null)
    {
        var figure = new FigureReader(name, open).Read(text);
        figure.Bounds = new FigurePlayer(figure).Bounds;
        return figure;
    }

    public static Figure Load(string path) =>
        Parse(File.ReadAllText(path), Path.GetFileName(path),
            other => File.ReadAllText(Path.Combine(Path.GetDirectoryName(path)!, Path.GetFileName(other))));

    internal int IndexOf(string joint)
    {
        for (var i = 0; i < Joints.Length; i++)
            if (Joints[i].Name == joint)
                return i;
        return -1;
    }
}

public sealed class FigureFormatException(string message, Exception? inner = null) : Exception(message, inner);
