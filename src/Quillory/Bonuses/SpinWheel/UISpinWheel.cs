/*
 * Builds the wheel from a fixed rim, lights, hub and flapper around one turning node,
 * WheelTransform. Init fills that node with slices and labels and must run before the flapper can
 * react, since it sets the distance of the pegs. After that SetWheelAngle is the way to turn it,
 * because it moves the wheel and tells the flapper in one go. Slices, labels and pegs share one
 * layout: counter-clockwise from the right, with borders half a slice off.
 */
using Quillory.Data.Bonuses;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>The prize wheel. Its pointer sits on the right, where the slices can be read.</summary>
public sealed class UISpinWheel : Node
{
    private const float Rim = 0.93f, Hub = 0.2f;

    /// <summary>
    /// Slice colours with the ink that is written on them. The reel and the small preview wheel
    /// take theirs from here too.
    /// </summary>
    internal static readonly (SKColor Slice, SKColor Ink)[] PieceColorCodes =
        [(Palette.Accent, Palette.White), (new(0x2A, 0x1B, 0x66), Palette.Soft), (new(0xFF, 0xA9, 0xBC), Palette.Ink), (Palette.Paper, Palette.Ink)];

    private readonly Node WheelTransform;
    private readonly Node rim;
    private readonly Flapper flapper;

    /// <param name="diameter">With the rim.</param>
    public UISpinWheel(float diameter)
    {
        this.Size(diameter, diameter);
        rim = Add(new Node { IsFlattened = true });
        rim.Add(new Box { Radius = diameter / 2, Colour = new(0x46, 0x2A, 0xA6), ColourBelow = new(0x2B, 0x18, 0x74), Shadow = new(Palette.Shadow, 60, 30) });
        WheelTransform = Add(new Node { Clips = true, ClipRadius = diameter * Rim / 2 }.Size(diameter * Rim, diameter * Rim));
        uiWheelLights = Add(new BulbLights((width, height) => BulbLights.Circle(width, height, 32), 11).Size(diameter * 0.965f, diameter * 0.965f));
        Add(new HubCap().Size(diameter * Hub, diameter * Hub));
        // The pivot at 0.82 of its width is where Flapper draws its pin. From there the tip
        // reaches in to about 0.427 of the diameter, past the pegs at 0.967 * 0.93 / 2, about
        // 0.45.
        flapper = Add(new Flapper().Size(diameter * 0.135f, diameter * 0.084f));
        // Hangs behind the rim and reaches in between the pegs.
        (flapper.Pivot, flapper.AnchoredPosition) = (new(0.82f, 0.5f), new(diameter * 0.538f, 0));
    }

    public BulbLights uiWheelLights { get; }

    public void Init(SpinWheelData spinWheelData)
    {
        WheelTransform.DestroyChildren();
        var options = spinWheelData.Options;
        // The labels become children of the Slices node, so they turn with it and belong to the
        // picture that Sharpen has made anew.
        WheelTransform.Add(new Slices([.. options.Select((_, place) => ColourOf(place, options.Count).Slice)]) { IsFlattened = true })
            .With([.. options.Select((option, place) => Label(option, place, options.Count))]);
        // Must come before SetWheelAngle, whose call to Follow needs it. Eight options give 45
        // degrees; none give 0, at which Follow does nothing.
        flapper.Distance = options.Count > 0 ? 360f / options.Count : 0;
        SetWheelAngle(spinWheelData.WheelAngle);
    }

    /// <summary>Degrees; clockwise below 0.</summary>
    public void SetWheelAngle(float angle)
    {
        WheelTransform.Rotation = angle;
        flapper.Follow(angle);
    }

    /// <summary>After it has come nearer: its pictures were made for another size.</summary>
    public void Sharpen()
    {
        rim.Changed();
        foreach (var slices in WheelTransform.Children)
            slices.Changed();
    }

    /// <summary>
    /// Neighbours get different colours, also where the circle closes. Eight slices use four
    /// colours in turn. Five use two, and the last would repeat the first one's, so it takes a
    /// third: 0, 1, 0, 1, 2. Seven use three and end with colour 1: 0, 1, 2, 0, 1, 2, 1.
    /// </summary>
    private static (SKColor Slice, SKColor Ink) ColourOf(int place, int count)
    {
        var used = Math.Clamp(count / 2, Math.Min(2, count), PieceColorCodes.Length);
        // The last slice lies beside the first one.
        return PieceColorCodes[place == count - 1 && place > 0 && place % used == 0 ? (used > 2 ? 1 : 2) : place % used];
    }

    private Node Label(string option, int place, int count)
    {
        var radius = WheelTransform.Width / 2;
        // The height below comes from the tangent of half this angle, held to 45 degrees: for a
        // single option it would be that of 180, which is 0, and leave no label. Twelve options
        // give about 0.225 of the radius, eight reach the limit of 0.34.
        var turn = 360f / count;
        var ink = ColourOf(place, count).Ink;
        // As high as the slice is at its inner end, and no higher than looks well.
        var high = MathF.Min(radius * 0.34f, 2 * radius * 0.42f * MathF.Tan(MathF.Min(turn, 90) * MathF.PI / 360));
        var sign = MathF.Min(high, radius * 0.2f);
        return new Node(
            new Text(Fonts.Button with { Colour = ink, Size = 58 }, SpinWheelOption.GetFormattedOption(Scene.Get<Localisation>(), option)) { MaxSize = 58, MinSize = 16, MaxLines = 2 }
                .Size(radius * 0.42f, high * 0.94f).CentredAt(0.5f, 0.5f, radius * 0.48f),
            RewardSign.Make(Scene, option, ink, sign).CentredAt(0.5f, 0.5f, radius * 0.82f)) { Rotation = place * turn };
    }

    /// <summary>The slices, counter-clockwise, with a peg at each border. The middle of the first one is on the right.</summary>
    internal sealed class Slices(SKColor[] colours) : Node
    {
        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            var all = new SKRect(0, 0, Width, Height);
            var turn = 360f / Math.Max(1, colours.Length);
            // Drawn once and kept as a picture: what it takes may be made here.
            using var light = SKShader.CreateRadialGradient(new(Width / 2, Height / 2), Width / 2, [new(0, 0, 0, 70), new(0, 0, 0, 0), new(255, 255, 255, 26)], [0.2f, 0.62f, 1], SKShaderTileMode.Clamp);
            // Skia counts angles clockwise from the right, hence the minus. Of eight slices,
            // number 1 runs from -67.5 to -22.5. Each is 0.1 degrees wider on both sides, so that
            // no gap shows between them.
            for (var i = 0; i < colours.Length; i++)
                canvas.DrawArc(all, -(i + 0.5f) * turn - 0.1f, turn + 0.2f, true, Scene.Painting.Fill(colours[i], alpha));
            // Shades all slices at once, before the borders and pegs, which stay unshaded.
            using (var paint = new SKPaint { IsAntialias = true, Shader = light })
                canvas.DrawOval(all, paint);
            for (var i = 0; i < colours.Length; i++)
            {
                // The border after slice i, at 22.5 degrees for the first of eight. Flapper
                // reckons with the same half slice, so both must change together. The sine is
                // negated because the canvas's Y grows downwards.
                var angle = (i + 0.5f) * turn * MathF.PI / 180;
                var (x, y) = (MathF.Cos(angle), -MathF.Sin(angle));
                canvas.DrawLine(Width / 2, Height / 2, Width / 2 * (1 + x), Height / 2 * (1 + y), Scene.Painting.Stroke(new(0x24, 0x17, 0x55, 0x60), 6, alpha));
                var (pegX, pegY) = (Width / 2 * (1 + x * 0.967f), Height / 2 * (1 + y * 0.967f));
                canvas.DrawCircle(pegX + 2, pegY + 4, 11, Scene.Painting.Fill(Palette.Shadow, alpha));
                canvas.DrawCircle(pegX, pegY, 10, Scene.Painting.Fill(new(0xFF, 0xE3, 0xA6), alpha));
                canvas.DrawCircle(pegX - 3, pegY - 3, 4, Scene.Painting.Fill(SKColors.White, alpha));
            }
        }
    }

    internal sealed class HubCap : Node
    {
        public HubCap()
        {
            Add(new Box { Radius = 400, Colour = Palette.Paper, ColourBelow = Palette.PaperShade, Shadow = new(Palette.Shadow, 26, 10) });
            Add(new Image(Scene.Get<PictureLibrary>().Icon("star")) { Tint = Palette.Accent }.Fill(38, 36, 38, 40));
        }
    }
}
