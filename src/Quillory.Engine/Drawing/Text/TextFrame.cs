namespace Quillory.Engine.Drawing;

public enum TextAlign { Left, Centre, Right }

public enum VerticalAlign { Top, Centre, Bottom }

/// <summary>The room a text has, and what it does in it. The default is all the room it wants.</summary>
public readonly record struct TextFrame(float MaxWidth = float.PositiveInfinity, float MaxHeight = float.PositiveInfinity)
{
    public TextFrame() : this(float.PositiveInfinity) { }

    public TextAlign Align { get; init; }

    public VerticalAlign VerticalAlign { get; init; }

    /// <summary>0: any number. A text that needs more ends in an ellipsis.</summary>
    public int MaxLines { get; init; }

    public bool Wrap { get; init; } = true;

    /// <summary>Ends a text that is too long or too high in an ellipsis; otherwise it reaches out of the frame.</summary>
    public bool Ellipsis { get; init; }

    /// <summary>With <see cref="MaxSize"/> above 0, the text takes the largest size between the two at which it fits.</summary>
    public float MinSize { get; init; }

    public float MaxSize { get; init; }

    /// <summary>The text is shown as it stands, tags and all.</summary>
    public bool Plain { get; init; }
}
