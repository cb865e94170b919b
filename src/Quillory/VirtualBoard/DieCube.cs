/*
 * Draws a die from a quaternion and a height above the ground, without any 3D engine. Show lays it
 * down at once; Tumble reckons backwards from the same resting position, so that the throw ends
 * exactly there. Both go through Place, which asks for a redraw. OnDraw turns the six faces,
 * leaves out those that look away and flattens the rest onto the canvas by dropping z. In the
 * cube's own space x points right, y up and z towards the viewer.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.VirtualBoard;

/// <summary>A real die: a cube that lies, turns and tumbles.</summary>
public sealed class DieCube : Node
{
    /// <summary>Seconds from the throw until it lies still.</summary>
    public const float TumbleTime = 1.5f;

    /// <summary>
    /// HalfSide is a share of the node's shorter side: 200 gives a half edge of 68. Round and
    /// PipSize are measured in half edges, as the canvas is scaled by that.
    /// </summary>
    private const float HalfSide = 0.34f, Round = 0.26f, PipSize = 0.185f;
    /// <summary>
    /// Points from the die towards the light. Its length is one, so the dot product with a normal
    /// is the cosine between them.
    /// </summary>
    private static readonly Vector3 Light = Vector3.Normalize(new(-0.2f, 0.5f, 0.95f));

    /// <summary>For each face its normal and its two sides. Opposite faces make seven.</summary>
    private static readonly (Vector3 Normal, Vector3 Across, Vector3 Up)[] Sides =
    [
        (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
        (Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
        (Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
        (-Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        (-Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY),
    ];

    /// <summary>
    /// In the same order as Sides, so index 0 is the one. Positions run from -1 to 1 along the
    /// face's own two sides.
    /// </summary>
    private static readonly Vector2[][] Pips =
    [
        [new(0, 0)],
        [new(-0.5f, 0.5f), new(0.5f, -0.5f)],
        [new(-0.52f, 0.52f), new(0, 0), new(0.52f, -0.52f)],
        [new(-0.5f, 0.5f), new(0.5f, 0.5f), new(-0.5f, -0.5f), new(0.5f, -0.5f)],
        [new(-0.52f, 0.52f), new(0.52f, 0.52f), new(0, 0), new(-0.52f, -0.52f), new(0.52f, -0.52f)],
        [new(-0.5f, 0.58f), new(0.5f, 0.58f), new(-0.5f, 0), new(0.5f, 0), new(-0.5f, -0.58f), new(0.5f, -0.58f)],
    ];

    private Quaternion orientation = Lying(0);
    private float lift;

    /// <summary>
    /// The first bounce lifts the cube by about 0.49 of its side, which carries it out over the top
    /// of the node.
    /// </summary>
    protected override float DrawOutset => Height * 0.7f;

    /// <summary>How it lies, seen from above: the number that counts is on top. With 0 it stands on its corner, and nobody has rolled it.</summary>
    private static Quaternion Lying(int face)
    {
        // In the products below the rightmost turn acts first: the face comes to the front, then
        // the cube is turned a little sideways and tilted. The number still looks mostly at the
        // viewer, with a z of about 0.89. For 0 the stronger turn shows the faces 1, 2 and 3 at
        // once.
        var seen = face == 0 ? Quaternion.CreateFromYawPitchRoll(-0.78f, 0, 0) : Quaternion.CreateFromYawPitchRoll(-0.22f, 0, 0);
        var tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitX, face == 0 ? 0.6f : -0.42f);
        if (face == 0)
            return tilt * seen;
        // Faces count from 1, the table from 0. For 2 the normal is UnitY, and the conjugate below
        // turns it to UnitZ.
        var (normal, across, up) = Sides[face - 1];
        // The inverse of the face's own axes brings it to the front.
        var axes = new Matrix4x4(across.X, across.Y, across.Z, 0, up.X, up.Y, up.Z, 0, normal.X, normal.Y, normal.Z, 0, 0, 0, 0, 1);
        return tilt * seen * Quaternion.Conjugate(Quaternion.CreateFromRotationMatrix(axes));
    }

    /// <summary>
    /// Doesn't stop a running Tumble, whose next step would place the die anew; stop that first.
    /// </summary>
    public void Show(int face) => Place(Lying(face), 0);

    private void Place(Quaternion orientation, float lift)
    {
        (this.orientation, this.lift) = (orientation, lift);
        Changed();
    }

    /// <summary>Thrown, it bounces three times and comes to rest with this number. Each number has a way of its own.</summary>
    public Tween Tumble(int face)
    {
        var rest = Lying(face);
        // The first part is 1 or -1, so the vector is never zero and can be normalized. For 4 it
        // is (1, 0.175, 0) before that.
        var axis = Vector3.Normalize(new(face % 2 == 0 ? 1 : -1, 0.35f * (face - 3.5f), face % 3 - 1));
        var part = 0f;
        return Life.Tween(() => part, value =>
        {
            part = value;
            // What is left runs from 1 to 0 and damps both turns and the height, so the time
            // itself stays linear. The main turn starts 13 radians away, about two rounds; halfway
            // it is 1.625 and the lift 0.175. The sine touches zero at one third, two thirds and
            // the end, which makes the three bounces. At the end the turn is none and the die lies
            // exactly as Show would lay it.
            var left = 1 - part;
            var turn = Quaternion.CreateFromAxisAngle(axis, left * left * left * 13) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, left * left * (face % 2 == 0 ? 3 : -3));
            Place(turn * rest, MathF.Abs(MathF.Sin(part * MathF.PI * 3)) * left * left * 0.7f);
        }, 1, TumbleTime).Ease(Ease.Linear);
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        var side = MathF.Min(Width, Height);
        var half = side * HalfSide;
        DrawShadow(canvas, side, alpha);
        var state = canvas.Save();
        canvas.Translate(Width / 2, Height / 2 - lift * side);
        canvas.Scale(half);
        // All bodies come before the first face, because the thick round edges reach over into
        // neighbouring faces and would cover their pips.
        for (var face = 0; face < 6; face++)
            DrawBody(canvas, face, alpha);
        for (var face = 0; face < 6; face++)
            DrawFace(canvas, face, alpha);
        canvas.RestoreToCount(state);
    }

    private void DrawShadow(SKCanvas canvas, float side, float alpha)
    {
        // The higher the die, the wider and fainter its shadow. Lying, the radius factor is 0.9
        // and the alpha 46; at a lift of 0.4 they are 1.04 and 27. Three ovals on top of each
        // other soften the edge.
        var far = 1 - MathF.Min(lift, 0.8f);
        for (var ring = 3; ring > 0; ring--)
        {
            var radius = side * (0.3f + 0.045f * ring) * (1.25f - 0.35f * far);
            canvas.DrawOval(Width / 2, Height / 2 + side * 0.42f, radius, radius * 0.3f, Scene.Painting.Fill(Palette.Midnight.WithAlpha((byte)(46 * far)), alpha));
        }
    }

    /// <summary>The round edges: a smaller cube with a ball rolled over it.</summary>
    private void DrawBody(SKCanvas canvas, int face, float alpha)
    {
        const float Flat = 1 - Round;
        var (normal, across, up) = Sides[face];
        if (Vector3.Transform(normal, orientation).Z <= 0)
            return;
        // The square is drawn on a cube of 0.74, and the stroke around it reaches out by 0.26, so
        // the rounded body comes to the full 1 again.
        normal = Vector3.Transform(normal, orientation) * Flat;
        (across, up) = (Vector3.Transform(across, orientation) * Flat, Vector3.Transform(up, orientation) * Flat);
        var colour = new SKColor(0xE2, 0xD9, 0xF7);
        var state = canvas.Save();
        // The columns are the two sides and the normal, so a point (x, y) of the face lands at
        // across * x + up * y + normal, with y negated for the canvas.
        canvas.Concat(new SKMatrix(across.X, up.X, normal.X, -across.Y, -up.Y, -normal.Y, 0, 0, 1));
        canvas.DrawRect(-1, -1, 2, 2, Scene.Painting.Fill(colour, alpha));
        canvas.RestoreToCount(state);
        var paint = Scene.Painting.Stroke(colour, 2 * Round, alpha);
        paint.StrokeCap = SKStrokeCap.Round;
        Span<Vector3> corners = [normal - across - up, normal + across - up, normal + across + up, normal - across + up];
        for (var i = 0; i < 4; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % 4]);
            canvas.DrawLine(from.X, -from.Y, to.X, -to.Y, paint);
        }
        // Set back so that round ends don't stay on the paint if it is used again.
        paint.StrokeCap = SKStrokeCap.Butt;
    }

    private void DrawFace(SKCanvas canvas, int face, float alpha)
    {
        var (normal, across, up) = Sides[face];
        normal = Vector3.Transform(normal, orientation);
        // A face seen almost edge-on would be a mere sliver, so it is left out a little before it
        // turns away.
        if (normal.Z <= 0.01f)
            return;
        (across, up) = (Vector3.Transform(across, orientation), Vector3.Transform(up, orientation));
        var bright = Math.Clamp(0.1f + 0.98f * Vector3.Dot(normal, Light), 0, 1);
        var state = canvas.Save();
        canvas.Concat(new SKMatrix(across.X, up.X, normal.X, -across.Y, -up.Y, -normal.Y, 0, 0, 1));
        // About 0.84, so a strip of the body's colour stays visible around the face.
        const float Reach = 1 - Round * 0.6f;
        canvas.DrawRoundRect(-Reach, -Reach, 2 * Reach, 2 * Reach, Round, Round, Scene.Painting.Fill(new SKColor(0xC9, 0xBC, 0xEC).Towards(SKColors.White, bright), alpha));
        // Here face counts from 0: the single pip of the one is larger and has the accent colour.
        var size = face == 0 ? PipSize * 1.45f : PipSize;
        var ink = (face == 0 ? Palette.Accent : Palette.Ink).Towards(Palette.InkSoft, (1 - bright) * 0.5f);
        foreach (var pip in Pips[face])
            canvas.DrawCircle(pip.X, pip.Y, size, Scene.Painting.Fill(ink, alpha));
        canvas.RestoreToCount(state);
    }
}
