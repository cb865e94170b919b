/*
 * Shows two plank wings that meet over the pit and turn about their outer ends. Close lays them
 * flat, Creak rocks them in an endless loop, and Open lets them drop with a bounce. All three go
 * through Settle first, because the loop would otherwise keep writing the same angles.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>Two wings of old planks over a hole.</summary>
public sealed class Trapdoor : Node
{
    /// <summary>
    /// The pitfall layout counts on this number when it sets the top level with the ground.
    /// </summary>
    private const float Thick = 44;

    private readonly Node left, right;
    private Tween? creaking;

    public Trapdoor(float width)
    {
        TakesTaps = false;
        // Must come before the wings are made, since each takes half of Width.
        this.Size(width, Thick);
        (left, right) = (Wing(0), Wing(1));
    }

    public void Close()
    {
        Settle();
        (left.Rotation, right.Rotation) = (0, 0);
    }

    /// <summary>It won't hold much longer.</summary>
    public void Creak()
    {
        Settle();
        // Yoyo plays the steps forwards and then backwards, without end, so somebody has to call
        // Settle, Close or Open.
        creaking = Sequence()
            .Append(left.RotateTo(-2.5f, 0.06f)).Join(right.RotateTo(1, 0.06f))
            .Append(left.RotateTo(0.5f, 0.06f)).Join(right.RotateTo(2.5f, 0.06f))
            .Loop(-1, LoopType.Yoyo);
    }

    /// <summary>
    /// Leaves the wings at the angle they have reached; only Close levels them.
    /// </summary>
    public void Settle() => creaking?.Kill();

    public void Open()
    {
        Settle();
        // The signs differ because the wings hang from opposite sides.
        left.RotateTo(-90, 0.55f).Ease(Ease.OutBounce);
        right.RotateTo(90, 0.55f).Ease(Ease.OutBounce);
    }

    private Node Wing(float side) => Add(new Planks().Size(Width / 2, Thick).At(side, 0));

    private sealed class Planks : Node
    {
        private static readonly SKColor Wood = new(0xC9, 0x8F, 0x55), Light = new(0xE6, 0xB4, 0x7C), Dark = new(0x7E, 0x50, 0x2A), Iron = new(0x4A, 0x44, 0x6A);

        protected override void OnDraw(SKCanvas canvas, float alpha)
        {
            var plank = Width / 3;
            for (var i = 0; i < 3; i++)
            {
                canvas.DrawRoundRect(i * plank + 1, 0, plank - 2, Height, 8, 8, Scene.Painting.Fill(Dark, alpha));
                // Shorter by 9 than the dark plank beneath it, which leaves a shaded lower edge.
                // In a wing of 240 a plank takes 80 and is drawn 78 wide, for a gap of 2.
                canvas.DrawRoundRect(i * plank + 1, 0, plank - 2, Height - 9, 8, 8, Scene.Painting.Fill(Wood, alpha));
                canvas.DrawRoundRect(i * plank + 10, 6, plank - 20, 6, 3, 3, Scene.Painting.Fill(Light, alpha));
                canvas.DrawCircle(i * plank + 20, Height / 2 + 2, 5, Scene.Painting.Fill(Iron, alpha));
                canvas.DrawCircle((i + 1) * plank - 20, Height / 2 + 2, 5, Scene.Painting.Fill(Iron, alpha));
            }
        }
    }
}
