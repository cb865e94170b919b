/*
 * Simulates and draws coins that drop into a glass jar. Throw and Erupt set speeds and call Move,
 * which has Advance run each frame; Advance cuts the time into fixed steps, in which coins move,
 * overlapping pairs are pushed apart and the glass holds them. When the coins have been slow for
 * long enough, Advance stops itself until the next Move. The first count entries of the array are
 * the live coins, in no lasting order. Y grows downwards from 0 at the rim.
 */
using System.Numerics;
using Quillory.Data.Bonuses;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Bonuses;

/// <summary>An open jar into which the coins fly. They fall, roll and pile up, and when it is full they roll off.</summary>
/// <remarks>Only looks: what was collected is counted elsewhere.</remarks>
public sealed class CoinJar : Node
{
    private struct Coin
    {
        public Vector2 Position, Speed;
        public float Radius, Turn;

        /// <summary>Seconds until it is at the mouth; before that nothing is in its way.</summary>
        public float InFlight;

        public CoinType Type;
    }

    /// <summary>
    /// Pairs are compared one by one, so the cost grows with the square: 90 coins make 4005 pairs
    /// in each of the four rounds of a step.
    /// </summary>
    private const int Most = 90;
    /// <summary>
    /// Units and seconds: in one step gravity adds 3000 / 120 = 25 to the falling speed.
    /// </summary>
    private const float Step = 1 / 120f, Gravity = 3000, FlightTime = 0.5f, Glass = 14, Neck = 60;

    private readonly Coin[] coins = new Coin[Most];
    private readonly SKPaint outline = new() { IsAntialias = true, IsStroke = true, StrokeWidth = Glass, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    private SKPath? glass;
    private EachFrame? moving;
    /// <summary>
    /// Time not yet simulated, and how long the coins have been slow without a break.
    /// </summary>
    private float owed, still;
    private int count;

    public CoinJar() => TakesTaps = false;

    public void Empty()
    {
        count = 0;
        Changed();
    }

    /// <summary>Throws a coin from a place on the screen into the jar.</summary>
    /// <param name="from">In this node's drawing units.</param>
    public void Throw(Vector2 from, CoinType type)
    {
        // When the array is full, the last coin takes the place of the first, which disappears.
        // This frees the end for the new coin and leaves no gap.
        if (count == Most)
            coins[0] = coins[--count];
        var radius = type is CoinType.Rare ? 46 : 36;
        var mouth = new Vector2(Width * (0.3f + 0.4f * Scene.Random.NextSingle()), -radius);
        var way = mouth - from;
        // Solves the throw for a fixed flight time. For a mouth 100 units higher the upward speed
        // is 100 / 0.5 + 3000 * 0.5 / 2 = 950; in half a second that rises 475 and gravity takes
        // back 375.
        coins[count++] = new Coin
        {
            Position = from, Speed = new(way.X / FlightTime, way.Y / FlightTime - Gravity * FlightTime / 2), Radius = radius, InFlight = FlightTime, Type = type,
        };
        Move();
    }

    /// <summary>All coins leap.</summary>
    public void Erupt()
    {
        // Old speeds are replaced, not added to. The strongest leap, at 1400, rises about 1400² /
        // 6000 = 327 units.
        for (var i = 0; i < count; i++)
            coins[i].Speed = new((Scene.Random.NextSingle() - 0.5f) * 160, -500 - 900 * Scene.Random.NextSingle());
        Move();
    }

    /// <summary>
    /// Thrown coins start far outside the node, so it needs a wide margin for as long as they move.
    /// </summary>
    protected override float DrawOutset => moving is { IsRunning: true } ? 2600 : 80;

    protected override void OnDestroyed()
    {
        glass?.Dispose();
        outline.Dispose();
    }

    /// <summary>
    /// The outline depends on the size. Setting it to null makes the next drawing build a new one
    /// instead of using the disposed path.
    /// </summary>
    protected override void OnResized()
    {
        glass?.Dispose();
        glass = null;
    }

    private void Move()
    {
        still = 0;
        if (moving is not { IsRunning: true })
            moving = Life.EachFrame(Advance);
    }

    private void Advance(float seconds)
    {
        // A frame of 1/60 second gives two steps. After a long pause at most 0.05 seconds are made
        // up, so the coins slow down rather than leap through each other.
        for (owed = MathF.Min(owed + seconds, 0.05f); owed >= Step; owed -= Step)
            OneStep();
        // Piles never come quite to rest; nobody sees the last trembling.
        var fastest = 0f;
        for (var i = 0; i < count; i++)
            fastest = MathF.Max(fastest, coins[i].Speed.Length());
        // One fast coin starts the wait again. A coin at the top of its leap is slower than 90 for
        // only about 0.06 seconds, too short to end the movement.
        still = fastest < 90 ? still + seconds : 0;
        Changed();
        if (still > 0.4f)
            moving?.Stop();
    }

    private void OneStep()
    {
        // Backwards, because a coin that is removed is replaced by the last one, which has then
        // already had its step.
        for (var i = count - 1; i >= 0; i--)
        {
            // By reference, as Coin is a struct: changes to a copy would be lost.
            ref var coin = ref coins[i];
            coin.Speed.Y += Gravity * Step;
            coin.Position += coin.Speed * Step;
            // Rolling without slipping: a coin of radius 36 that moves 36 units sideways turns by
            // one radian.
            coin.Turn += coin.Speed.X / coin.Radius * Step;
            if (coin.InFlight > 0)
            {
                coin.InFlight -= Step;
                // Aimed well, it drops in instead of shooting across.
                if (coin.InFlight <= 0)
                    coin.Speed.X *= 0.12f;
            }
            else if (coin.Position.Y > Height + 900)
                coin = coins[--count];
        }
        // More than once: the lowest must carry a whole pile.
        for (var round = 0; round < 4; round++)
        {
            for (var i = 0; i < count; i++)
                for (var j = i + 1; j < count; j++)
                    Part(ref coins[i], ref coins[j]);
            // After the pairs, so that a coin pushed into the glass by its neighbours is put back
            // in the same round.
            for (var i = 0; i < count; i++)
                KeepInside(ref coins[i]);
        }
    }

    private static void Part(ref Coin a, ref Coin b)
    {
        if (a.InFlight > 0 || b.InFlight > 0)
            return;
        var way = b.Position - a.Position;
        var (distance, reach) = (way.Length(), a.Radius + b.Radius);
        // Coins with nearly the same centre have no usable direction, and dividing by their
        // distance would give huge or invalid numbers.
        if (distance >= reach || distance < 0.01f)
            return;
        var normal = way / distance;
        // Each gives way by half: two coins of radius 36 at a distance of 60 overlap by 12 and
        // move 6 each.
        a.Position -= normal * (reach - distance) / 2;
        b.Position += normal * (reach - distance) / 2;
        var closing = Vector2.Dot(b.Speed - a.Speed, normal);
        if (closing >= 0)
            return;
        // Closing is negative here, so the coins are driven apart. Approaching at 100, each
        // changes by 60 and they part at 20; both count as equally heavy, whatever their radius.
        a.Speed += normal * closing * 0.6f;
        b.Speed -= normal * closing * 0.6f;
    }

    private void KeepInside(ref Coin coin)
    {
        // Above the rim and beside the jar there is nothing to hold it.
        if (coin.InFlight > 0 || coin.Position.Y < 0 || coin.Position.X < -Glass || coin.Position.X > Width + Glass)
            return;
        // Limits for the centre of the coin. Clamp throws when left exceeds right, so a coin of
        // radius 46 needs a jar at least 120 wide.
        var (left, right, floor) = (Glass + coin.Radius, Width - Glass - coin.Radius, Height - Glass - coin.Radius);
        // Only a coin moving towards the wall is turned round; one already on its way back would
        // otherwise be sent into it again.
        if (coin.Position.X < left && coin.Speed.X < 0 || coin.Position.X > right && coin.Speed.X > 0)
            coin.Speed.X *= -0.35f;
        coin.Position.X = Math.Clamp(coin.Position.X, left, right);
        if (coin.Position.Y <= floor)
            return;
        coin.Position.Y = floor;
        // A landing at 500 bounces up at 150. At 160 or less the coin stays down, or gravity would
        // keep it hopping.
        coin.Speed = new(coin.Speed.X * 0.97f, coin.Speed.Y > 160 ? coin.Speed.Y * -0.3f : 0);
    }

    protected override void OnDraw(SKCanvas canvas, float alpha)
    {
        glass ??= Make();
        canvas.DrawPath(glass, Scene.Painting.Fill(Palette.White, alpha * 0.1f));
        for (var i = 0; i < count; i++)
            Draw(canvas, alpha, in coins[i]);
        // Drawn after the coins, so the rim of the glass lies over them.
        outline.Color = Palette.Soft.WithAlpha((byte)(alpha * 200));
        canvas.DrawPath(glass, outline);
        // The light in the glass.
        canvas.DrawRoundRect(Width - 62, 90, 18, Height * 0.45f, 9, 9, Scene.Painting.Fill(Palette.White, alpha * 0.35f));
        canvas.DrawRoundRect(Width - 62, 110 + Height * 0.45f, 18, 44, 9, 9, Scene.Painting.Fill(Palette.White, alpha * 0.35f));
    }

    private void Draw(SKCanvas canvas, float alpha, in Coin coin)
    {
        var look = CoinLook.Of(coin.Type);
        var (x, y, radius) = (coin.Position.X, coin.Position.Y, coin.Radius);
        canvas.DrawCircle(x, y + 3, radius, Scene.Painting.Fill(look.Edge, alpha));
        canvas.DrawCircle(x, y, radius - 1, Scene.Painting.Fill(look.Rim, alpha));
        canvas.DrawCircle(x, y, radius * 0.8f, Scene.Painting.Fill(look.FaceBelow, alpha));
        // Shows that it rolls.
        var state = canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateRadians(coin.Turn);
        var (half, bar) = (radius * 0.42f, radius * 0.2f);
        canvas.DrawRoundRect(-half, -bar / 2, 2 * half, bar, bar / 2, bar / 2, Scene.Painting.Fill(look.Rim, alpha));
        canvas.DrawRoundRect(-bar / 2, -half, bar, 2 * half, bar / 2, bar / 2, Scene.Painting.Fill(look.Rim, alpha));
        canvas.RestoreToCount(state);
    }

    /// <summary>
    /// The path stays open at the mouth: the stroke leaves a gap there, while the fill closes it
    /// with a straight line. The sides are set in by half the stroke, so that only the lips reach
    /// beyond the width.
    /// </summary>
    private SKPath Make()
    {
        var (left, right, bottom, round) = (Glass / 2, Width - Glass / 2, Height - Glass / 2, 70f);
        using var path = new SKPathBuilder();
        path.MoveTo(left - 16, 0);
        path.QuadTo(left, 0, left, Neck / 2);
        path.LineTo(left, bottom - round);
        path.QuadTo(left, bottom, left + round, bottom);
        path.LineTo(right - round, bottom);
        path.QuadTo(right, bottom, right, bottom - round);
        path.LineTo(right, Neck / 2);
        path.QuadTo(right, 0, right + 16, 0);
        return path.Detach();
    }
}
