/*
 * Draws a paper bubble with a tail and lets it pop up when its words change. Say sets the words
 * and calls Pop only for a new term, while Pop can also be called alone to replay the entrance.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Setup;

/// <summary>What a genius says: a few words on paper, with a tail towards the mouth.</summary>
public sealed class SpeechBubble : Node
{
    private readonly Label words;
    private Engine.Tweens.Sequence? popping;

    public SpeechBubble()
    {
        TakesTaps = false;
        Add(new Tail(this));
        Add(new Box { Colour = Palette.Paper, Radius = 44, Shadow = new(Palette.Shadow, 30, 14) }.With(
            words = new Label(Fonts.PaperText) { MinSize = 34, MaxSize = 50, MaxLines = 5 }.Fill(36, 22, 36, 22)));
    }

    /// <summary>Where the tail comes out: below, towards a speaker under it, or at the left.</summary>
    public bool SpeaksFromBelow { get; set { field = value; Changed(); } }

    public void Say(string term)
    {
        // The same term again leaves the bubble still, so repeated calls don't make it jump.
        if (words.Term == term)
            return;
        words.Term = term;
        Pop();
    }

    public void Pop()
    {
        // A pop that is still running would go on changing scale and opacity against the new one.
        popping?.Kill();
        Scale = new(0.6f);
        Alpha = 0;
        popping = Sequence().Append(ScaleTo(1, 0.3f).Ease(Curves.Popup)).Join(FadeTo(1, 0.12f));
    }

    private sealed class Tail : Node
    {
        private readonly SpeechBubble bubble;
        /// <summary>
        /// Both shapes begin about 30 units inside the bubble's edge, so no gap shows where tail
        /// and paper meet.
        /// </summary>
        private readonly SKPath below = Drawn("M0,-30 Q 8,34 -36,62 Q 44,52 62,-30 Z"), left = Drawn("M30,-34 Q -18,-14 -58,-30 Q -34,30 30,30 Z");

        public Tail(SpeechBubble bubble) => this.bubble = bubble;

        private static SKPath Drawn(string shape) => SKPath.ParseSvgPathData(shape)!;

        /// <summary>
        /// The tail reaches 62 units below the bottom edge or 58 beyond the left one; 80 covers
        /// both.
        /// </summary>
        protected override float DrawOutset => 80;

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            var state = canvas.Save();
            if (bubble.SpeaksFromBelow)
                canvas.Translate(Width * 0.5f, Height);
            else
                canvas.Translate(0, Height * 0.4f);
            canvas.DrawPath(bubble.SpeaksFromBelow ? below : left, Scene.Painting.Fill(Palette.Paper, alpha));
            canvas.RestoreToCount(state);
        }

        protected override void OnDestroyed()
        {
            // Paths hold native memory, and each tail has parsed its own pair.
            below.Dispose();
            left.Dispose();
            base.OnDestroyed();
        }
    }
}
