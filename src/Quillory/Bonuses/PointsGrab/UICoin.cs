/*
 * Shows a coin turning about its upright axis, made from flat shapes. A frame callback advances
 * the angle and squeezes and shifts the face, while OnDraw paints the thickness from the same
 * angle, so the two must keep to the same geometry. CoinLook supplies the colours for the kind of
 * coin.
 */
using System.Globalization;
using Quillory.Data.Bonuses;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Colours of the two kinds of coins.</summary>
public sealed record CoinLook(SKColor Rim, SKColor Face, SKColor FaceBelow, SKColor Edge, SKColor Ink)
{
    public static readonly CoinLook Silver = new(new(0xF4, 0xF6, 0xFF), new(0xE3, 0xE7, 0xF8), new(0xA7, 0xAE, 0xD0), new(0x77, 0x7E, 0xA8), new(0x3B, 0x42, 0x70));
    public static readonly CoinLook Gold = new(new(0xFF, 0xF0, 0xB0), new(0xFF, 0xD9, 0x4A), new(0xF6, 0xA0, 0x0C), new(0xB5, 0x66, 0x00), new(0x7A, 0x3E, 0x00));

    public static CoinLook Of(CoinType type) => type is CoinType.Rare ? Gold : Silver;
}

/// <summary>A spinning coin with its value on both sides.</summary>
public sealed class UICoin : Node
{
    public const float Diameter = 210;
    private const float HalfThickness = 11;

    private readonly CoinLook look;
    private readonly Node face;
    private readonly Text points;
    /// <summary>
    /// Radians: at 0 the coin faces the viewer, at a quarter turn only its edge is seen.
    /// </summary>
    private float turn;

    public UICoin(CoinType type)
    {
        look = CoinLook.Of(type);
        this.Size(Diameter, Diameter);
        // Starts at nothing and is scaled up at the end of the constructor.
        Scale = default;
        // The picture of the face is kept; only its width changes.
        face = Add(new Node(new Node(
            new Box { Colour = default, Radius = Diameter, Shadow = type is CoinType.Rare ? new(look.Face.WithAlpha(190), 40, 0) : null },
            new Box { Colour = look.Rim, ColourBelow = look.FaceBelow, Radius = Diameter },
            new Box { Colour = look.FaceBelow, ColourBelow = look.Face, Radius = Diameter }.Fill(14, 14, 14, 14),
            new Box { Colour = look.Face, ColourBelow = look.FaceBelow, Radius = Diameter }.Fill(20, 20, 20, 20),
            points = new Text(new TextStyle(FontFace.Heading, 700, 96, look.Ink)) { Wraps = false, MinSize = 40, MaxSize = 96 }.Fill(30, 30, 30, 30)) { IsFlattened = true }));
        // Neither in step with the others nor at their speed.
        var time = 1.6f + Scene.Random.NextSingle() * 1.4f;
        turn = Scene.Random.NextSingle() * MathF.Tau;
        // The time above is that of half a turn, from 1.6 to 3 seconds.
        var (start, passed) = (turn, 0f);
        spin = Life.EachFrame(seconds =>
        {
            passed += seconds;
            // Shows its face longer than its edge: the value must be read in passing.
            var angle = start + passed / time * MathF.PI;
            // The speed varies by 1 - 0.68 * cos(2 * angle): 0.32 when facing the viewer, 1.68 on
            // edge. It stays above zero, so the coin does not turn back.
            turn = angle + 0.34f * MathF.Sin(2 * angle) * -1;
            face.Scale = new(MathF.Max(0.03f, MathF.Abs(MathF.Cos(turn))), 1);
            // Puts the face on the near side of the edge. At 30 degrees it moves by -5.5, at 150
            // degrees by 5.5, since the other side is then in front.
            face.Shift = new(-HalfThickness * MathF.Sin(turn) * MathF.Sign(MathF.Cos(turn)), 0);
        });
        show = ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }

    private readonly Engine.Scenes.EachFrame spin;
    private readonly Tween show;

    public void SetPointsValue(int value) => points.Value = value.ToString(CultureInfo.InvariantCulture);

    /// <summary>The finger is on it.</summary>
    public void Press()
    {
        // The growing from the constructor may still run, and both tweens would write Scale.
        show.Kill();
        Scale = new(0.86f);
        ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }

    protected override void OnDestroyed() => spin.Stop();

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var edge = Scene.Painting.Fill(look.Edge, alpha);
        var (middle, half) = (Diameter / 2, Diameter / 2 * MathF.Abs(MathF.Cos(turn)));
        var shift = HalfThickness * MathF.Abs(MathF.Sin(turn));
        // Two ovals for the front and back rims, and a rectangle to fill the space between them.
        // At 60 degrees the ovals are 52.5 in half width and lie 9.5 to either side of the middle.
        canvas.DrawOval(middle - shift, middle, half, middle, edge);
        canvas.DrawOval(middle + shift, middle, half, middle, edge);
        canvas.DrawRect(middle - shift, 0, 2 * shift, Diameter, edge);
    }
}
