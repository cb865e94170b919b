/*
 * Carries a question's picture or clip from the full screen into its place among the other parts.
 * The calls go in order: Open puts it on the root, FlyTo moves it there while it still lies over
 * everything, and Settle makes it a child of the place. A single number from 0 to 1, passed to
 * SetEdge, ties frame, rounding and inset to the flight. SoundWaves is drawn on top of the picture
 * and animates itself only while it is shown.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>The question's picture or video. It opens over the whole screen and flies into its place.</summary>
public sealed class QuestionMedia : Node
{
    /// <summary>Width to height of all pictures and clips.</summary>
    public const float Shape = 4 / 3f;

    /// <summary>
    /// Border and rounding at the end of the flight; on the way they grow with it. Halfway the
    /// border is 7 and the radius 23.
    /// </summary>
    private const float Border = 14;
    private const float Round = 46;
    private static readonly Vector2 Middle = new(0.5f);

    private readonly Box ground;
    private readonly Frame frame;
    private readonly Node pictures;
    private readonly SoundWaves waves;

    public QuestionMedia()
    {
        TakesTaps = false;
        ground = Add(new Box { Shadow = new(Palette.Shadow, 34, 14) });
        pictures = Add(new Node(
            QuestionImage = new Image { Fit = Fit.Cover },
            VideoRawImage = new VideoImage { Fit = Fit.Cover }.Hidden(),
            waves = new SoundWaves().Size(190, 92).At(1, 0, -22, 22).Hidden()) { Clips = true });
        frame = Add(new Frame());
    }

    public Image QuestionImage { get; }
    public VideoImage VideoRawImage { get; }

    /// <summary>Whether there is something to listen to.</summary>
    public bool HasSound { set => waves.IsShown = value; }

    /// <summary>Over everything, to the edges.</summary>
    public void Open(Node root)
    {
        root.Add(this);
        this.Fill();
        MoveToFront();
        SetEdge(0);
    }

    /// <summary>Moves into the place over the screen's other parts.</summary>
    public Tween FlyTo(Node place, float seconds)
    {
        // Shared by both callbacks and filled in only when the tween starts, so a layout that
        // changes between the call and the start still counts.
        Vector2 from = default, fromAt = default, to = default, toAt = default;
        return Life.Tween(() => 0, part =>
        {
            SizeDelta = Vector2.Lerp(from, to, part);
            AnchoredPosition = Vector2.Lerp(fromAt, toAt, part);
            SetEdge(part);
        }, 1, seconds).Ease(Ease.InOutCubic).OnStart(() =>
        {
            // The place's centre goes to root coordinates and back into the parent's. Matrices
            // count downwards and anchored positions upwards, hence the flip, and half the
            // parent's size comes off because the anchor is in the middle. In a parent of 1600 by
            // 900 a centre at (1200, 300) gives (400, 150).
            Matrix3x2.Invert(Parent!.ToRoot, out var back);
            var centre = Vector2.Transform(place.Size / 2, place.ToRoot * back);
            (from, to) = (Size, place.Size - new Vector2(0, 2 * SpaceAbove(place)));
            (fromAt, toAt) = (default, new Vector2(centre.X, Parent.Height - centre.Y) - Parent.Size / 2);
            // Open had stretched it to the edges. Size and position are set again in the same
            // step, or the new anchors would make it jump; its old size was read before.
            AnchorMin = AnchorMax = Pivot = Middle;
            (SizeDelta, AnchoredPosition) = (from, fromAt);
        });
    }

    /// <summary>Becomes part of its place.</summary>
    public void Settle(Node place)
    {
        place.Insert(0, this);
        // The same space that FlyTo aimed at, so nothing moves on landing. A place of 800 by 700
        // holds a picture 600 high and leaves 50 above and below; a place wider than the shape
        // leaves none.
        var space = SpaceAbove(place);
        this.Fill(0, space, 0, space);
        SetEdge(1);
    }

    /// <summary>In a narrow place the picture stands in the middle, whole.</summary>
    private static float SpaceAbove(Node place) => MathF.Max(0, (place.Height - place.Width / Shape) / 2);

    private void SetEdge(float part)
    {
        frame.Part = part;
        ground.Radius = Round * part;
        // The corners of the picture end below the frame: cutting them round would cost more than all the rest.
        var inset = Border * part;
        pictures.Fill(inset, inset, inset, inset);
    }

    private sealed class Frame : Node
    {
        private readonly SKRoundRect outer = new(), inner = new();

        public float Part { get; set { field = value; Changed(); } }

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            if (Part <= 0)
                return;
            var border = Border * Part;
            outer.SetRect(new SKRect(0, 0, Width, Height), Round * Part, Round * Part);
            // The inner radius is smaller by the border, 32 against 46, which keeps the frame
            // equally thick round the corners.
            inner.SetRect(new SKRect(border, border, Width - border, Height - border), (Round - Border) * Part, (Round - Border) * Part);
            canvas.DrawRoundRectDifference(outer, inner, Scene.Painting.Fill(Palette.White, alpha));
        }

        protected override void OnDestroyed()
        {
            // These hold native memory, so they are kept for all drawing and freed with the node.
            outer.Dispose();
            inner.Dispose();
        }
    }

    /// <summary>A sign that the question is to be heard.</summary>
    private sealed class SoundWaves : Node
    {
        private const int Bars = 5;
        private EachFrame? moving;
        private float time;

        /// <summary>
        /// Starts at most one animation. Move ends it when the sign is no longer seen and clears
        /// the field, so being enabled again can start a new one.
        /// </summary>
        protected override void OnEnabled() => moving ??= Life.EachFrame(Move);

        private void Move(float seconds)
        {
            if (!IsShownInScene)
            {
                moving?.Stop();
                moving = null;
                return;
            }
            time += seconds;
            Changed();
        }

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            canvas.DrawRoundRect(0, 0, Width, Height, Height / 2, Height / 2, Scene.Painting.Fill(Palette.Ink.WithAlpha(215), alpha));
            // Seven steps for five bars leave a margin at both ends: at a width of 190 the centres
            // run from about 41 to 149, evenly about the middle.
            var step = Width / (Bars + 2f);
            for (var i = 0; i < Bars; i++)
            {
                // The index shifts speed and phase, so the bars don't rise together. At most a bar
                // takes 0.54 of the height, about 50 of 92.
                var high = Height * (0.26f + 0.2f * MathF.Sin(time * (5 + i % 3) + i * 1.7f) + 0.08f * MathF.Sin(time * 11 + i));
                canvas.DrawRoundRect((i + 1.5f) * step - 6, (Height - high) / 2, 12, high, 6, 6, Scene.Painting.Fill(Palette.White, alpha));
            }
        }
    }
}
