/*
 * Draws a pair of eyes that open, blink and look about in the dark. Wake starts an endless routine
 * that moves the lids and picks a new Gaze while they are shut; Sleep ends it and closes them.
 * Lids and Gaze ask for a new drawing as they change.
 */
using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Somebody lives down there, and looks up.</summary>
public sealed class PitEyes : Node
{
    /// <summary>
    /// Apart is measured from the middle, so the centres are 92 from each other.
    /// </summary>
    private const float Eye = 30, Apart = 46;

    private float open;
    private Routine? blinking;

    public PitEyes() => this.Size(180, 90);

    /// <summary>Where they look: right and up are positive, 1 is as far as they can.</summary>
    public Vector2 Gaze { get; set { field = value; Changed(); } }

    public void Wake(float delay)
    {
        blinking?.Stop();
        open = 0;
        blinking = Run(Blink());

        IEnumerable<Wait> Blink()
        {
            yield return Wait.Seconds(delay);
            while (true)
            {
                Lids(1);
                yield return Wait.Seconds(1.4f + 2.6f * Scene.Random.NextSingle());
                Lids(0);
                // Longer than the 0.1 the lids take, so the gaze jumps unseen.
                yield return Wait.Seconds(0.14f);
                // Sideways from -0.6 to 0.6, upwards from 0.4 to 1: they look up at whoever stands
                // above.
                Gaze = new(Scene.Random.NextSingle() * 1.2f - 0.6f, 0.4f + 0.6f * Scene.Random.NextSingle());
            }
        }
    }

    public void Sleep()
    {
        // The routine goes first, or it would open the lids again.
        blinking?.Stop();
        Lids(0);
    }

    private void Lids(float to) => Life.Tween(() => open, value =>
    {
        open = value;
        Changed();
    }, to, 0.1f).Ease(Ease.Linear);

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        if (open <= 0.02f)
            return;
        for (var side = -1; side <= 1; side += 2)
        {
            var x = Width / 2 + side * Apart;
            canvas.DrawOval(x, Height / 2, Eye, Eye * 1.25f * open, Scene.Painting.Fill(Palette.Paper, alpha));
            // Canvas heights grow downwards, so looking up is subtracted.
            canvas.DrawOval(x + Gaze.X * 12, Height / 2 - Gaze.Y * 14 * open, 13, 15 * open, Scene.Painting.Fill(Palette.Midnight, alpha));
        }
    }
}
