namespace Quillory.Engine.Drawing;

/// <summary>One line of a laid-out text: characters <c>First</c> to <c>Last</c>, both included, the blank or line break at its end among them.</summary>
/// <remarks>An empty last line has <c>Last</c> before <c>First</c>. <c>Left</c>, <c>Top</c> and <c>Baseline</c> count from the frame's top left corner, y down.</remarks>
public readonly record struct TextLine(int First, int Last, float Left, float Top, float Width, float Height, float Baseline)
{
    public float Bottom => Top + Height;
}
