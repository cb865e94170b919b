using System.Numerics;

namespace Quillory.Engine.Drawing;

/// <summary>How far one joint is from its rest: units, degrees, factors, and which of its drawings shows.</summary>
internal struct FigurePose
{
    public Vector2 Move;
    public float Turn;
    public Vector2 Scale;
    public int Drawing;

    public static readonly FigurePose Rest = new() { Scale = Vector2.One };

    public static FigurePose Between(in FigurePose a, in FigurePose b, float t) => new()
    {
        Move = Vector2.Lerp(a.Move, b.Move, t),
        Turn = float.Lerp(a.Turn, b.Turn, t),
        Scale = Vector2.Lerp(a.Scale, b.Scale, t),
        Drawing = b.Drawing,
    };
}
