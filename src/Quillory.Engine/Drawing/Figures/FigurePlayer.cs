/*
 * Plays the clips of one shared Figure and draws the result. Play or Rebind chooses what runs,
 * Advance moves time on, and Draw, Bounds and Reach only read what was last placed. Within Advance
 * the clip's time moves first, then TakePose writes pose from the clip and any blend, and Swing
 * turns that into shown and world while the loose joints lag behind. The arrays run parallel to
 * Figure.Joints, with one entry a joint.
 */
using System.Numerics;
using SkiaSharp;

namespace Quillory.Engine.Drawing;

/// <summary>One shown figure. A clip named "Breath" runs under every other; "Lids" blink by themselves.</summary>
public sealed class FigurePlayer
{
    private const float BlinkTime = 0.13f;
    private const float SwayStep = 1 / 120f;

    // From 0,0 round the corner at 1,0 to 1,1: soft, but still an elbow.
    private static readonly SKPath Elbow = SKPath.ParseSvgPathData("M0 0 L0.5 0 Q1 0 1 0.5 L1 1");

    /// <summary>
    /// The clip's pose with its blend. Breath and blink go only into shown, or a new blend would
    /// start from them and count them twice.
    /// </summary>
    private readonly FigurePose[] pose;
    private readonly FigurePose[] fadeFrom;
    private readonly FigurePose[] shown;
    private readonly Matrix3x2[] world;
    private readonly Sway[] sways;
    private readonly SKPath limbPath = new();
    private readonly FigureShadow shadow = new();
    private readonly FigureClip? breath;
    private readonly int lids;
    private readonly int closedLids;
    private FigureClip? clip;
    private float time;
    private float breathTime;
    private float fadeTime;
    private float fadeLength;
    private float untilBlink;
    private uint random;

    private struct Sway
    {
        public float Angle, Speed, ParentAngle;
        public Vector2 Pivot, PivotSpeed;
    }

    /// <param name="figure">The drawing, shared with other players.</param>
    /// <param name="seed">Two figures of different seeds do not blink together.</param>
    public FigurePlayer(Figure figure, int seed = 1)
    {
        Figure = figure;
        pose = new FigurePose[figure.Joints.Length];
        fadeFrom = new FigurePose[figure.Joints.Length];
        shown = new FigurePose[figure.Joints.Length];
        world = new Matrix3x2[figure.Joints.Length];
        sways = new Sway[figure.Joints.Length];
        // A xorshift generator that starts at zero stays there; the lowest bit set rules that out,
        // even for seed 0.
        random = (uint)seed * 2654435761 | 1;
        breath = figure.Clips.GetValueOrDefault("Breath");
        lids = figure.IndexOf("Lids");
        closedLids = lids < 0 ? -1 : Array.IndexOf(figure.Joints[lids].DrawingNames, "Closed");
        untilBlink = NextBlink();
        Rebind();
    }

    public Figure Figure { get; }
    public string? Clip => clip?.Name;
    public bool IsPlaying => clip is not null && (clip.Loops || time < clip.Length);

    /// <summary>0 in full light, 1 only a dark shape of itself.</summary>
    public float Darkness
    {
        get => shadow.Depth;
        set => shadow.Depth = Math.Clamp(value, 0, 1);
    }

    /// <summary>A marker of the running clip was passed.</summary>
    public event Action<string>? Marked;

    /// <summary>A clip that does not loop came to its end.</summary>
    public event Action<string>? Ended;

    /// <summary>Starts a clip, blending from the present pose. Calling it during a blend is smooth, too.</summary>
    public void Play(string name, float fadeSeconds = 0, float startAt = 0)
    {
        var next = Figure.Clips.GetValueOrDefault(name)
            ?? throw new ArgumentException($"The figure {Figure.Name} has no clip {name}", nameof(name));
        // Here pose holds the blended result of the last TakePose, so a blend broken off halfway
        // goes on from where it stood.
        pose.CopyTo(fadeFrom, 0);
        (fadeTime, fadeLength) = (0, fadeSeconds);
        clip = next;
        // A looping clip of 2 s started at 5 s begins at 1 s; one that ends starts no later than
        // its end.
        time = next.Loops ? startAt % next.Length : Math.Min(startAt, next.Length);
        if (fadeSeconds <= 0)
        {
            TakePose();
            Settle();
        }
    }

    /// <summary>Ends everything and returns to the pose of the drawing.</summary>
    public void Rebind()
    {
        clip = null;
        time = fadeLength = breathTime = 0;
        TakePose();
        Settle();
    }

    public void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        breathTime += seconds;
        fadeTime += seconds;
        untilBlink -= seconds;
        // Below zero the lids are shut, and after BlinkTime in that state the next wait is drawn.
        if (untilBlink < -BlinkTime)
            untilBlink = NextBlink();
        AdvanceClip(seconds);
        TakePose();
        Swing(seconds);
    }

    private void AdvanceClip(float seconds)
    {
        // One call may cross several ends: with a loop of 1 s at 0.8 s, a step of 0.5 s is spent
        // as 0.2 s up to the end and 0.3 s from the start.
        while (clip is { } running && seconds > 0 && (running.Loops || time < running.Length))
        {
            var step = Math.Min(seconds, running.Length - time);
            var from = time;
            time += step;
            seconds -= step;
            foreach (var (at, name) in running.Marks)
            {
                // A mark counts from its own time up to but not including the next stop, so two
                // calls that meet on it report it once. One at the very end would never lie before
                // the stop and is reported on arrival.
                if (at >= from && (at < time || at == running.Length && time == at))
                    Marked?.Invoke(name);
                if (clip != running)
                    return;                        // a listener started another clip
            }
            if (time < running.Length)
                return;
            if (running.Loops)
            {
                time = 0;
                continue;
            }
            Ended?.Invoke(running.Name);
            // A listener to Ended may have started something else, which then takes precedence.
            // Play blends from pose, so the end position has to be taken first; the seconds left
            // over run on in the next clip.
            if (clip == running && running.Then is { } then)
            {
                TakePose();
                Play(then, 0.4f);
            }
        }
    }

    private void TakePose()
    {
        Array.Fill(pose, FigurePose.Rest);
        clip?.Apply(time, pose);
        if (fadeTime < fadeLength)
        {
            var t = fadeTime / fadeLength;
            t = t * t * (3 - 2 * t);
            for (var i = 0; i < pose.Length; i++)
                pose[i] = FigurePose.Between(fadeFrom[i], pose[i], t);
        }
    }

    private void Settle()
    {
        // Place must see zero angles, and the carriers recorded afterwards are where the next
        // Swing measures from. Without them a jump to a new pose would kick the springs.
        Array.Clear(sways);
        Place();
        for (var i = 0; i < sways.Length; i++)
            (sways[i].Pivot, sways[i].ParentAngle) = Carrier(i);
    }

    private void Place()
    {
        pose.CopyTo(shown, 0);
        breath?.Apply(breathTime % breath.Length, shown);
        // Only the first drawing of the lids blinks; if a clip has chosen another, it stays.
        if (untilBlink < 0 && closedLids >= 0 && shown[lids].Drawing == 0)
            shown[lids].Drawing = closedLids;
        foreach (var i in Figure.ParentsFirst)
        {
            var joint = Figure.Joints[i];
            ref readonly var p = ref shown[i];
            // With row vectors the leftmost matrix acts first: scale, then turn about the pivot,
            // then move, then the joint's rest, then the parent, whose world matrix is already
            // filled in thanks to ParentsFirst.
            var local = Matrix3x2.CreateScale(p.Scale)
                * Matrix3x2.CreateRotation((p.Turn + sways[i].Angle) * (MathF.PI / 180));
            local.Translation += p.Move;
            local *= joint.Rest;
            world[i] = joint.Parent < 0 ? local : local * world[joint.Parent];
        }
    }

    /// <summary>Where the joint hangs, and how its parent is turned, in degrees.</summary>
    private (Vector2 Pivot, float Angle) Carrier(int i)
    {
        var parent = Figure.Joints[i].Parent;
        var carrier = parent < 0 ? Matrix3x2.Identity : world[parent];
        // The second row is taken because a mirrored x reverses only the first, so a flipped
        // parent does not seem turned by 180 degrees.
        return (world[i].Translation, MathF.Atan2(-carrier.M21, carrier.M22) * (180 / MathF.PI));
    }

    /// <summary>Loose parts trail behind what carries them, and swing out: a damped spring for each.</summary>
    private void Swing(float seconds)
    {
        Place();
        var moved = false;
        foreach (var i in Figure.ParentsFirst)
        {
            var joint = Figure.Joints[i];
            if (joint.Sway == 0)
                continue;
            moved = true;
            ref var sway = ref sways[i];
            var (pivot, parentAngle) = Carrier(i);
            var speed = (pivot - sway.Pivot) / seconds;
            var push = sway.PivotSpeed - speed;
            var box = joint.Bounds.Length > 0 ? joint.Bounds[0] : SKRect.Empty;
            // From the pivot towards the middle of the first drawing, at most 1 long, so big
            // drawings swing no wilder than small ones. A joint without a drawing gets zero here
            // and feels only its parent's turning.
            var reach = Vector2.TransformNormal(new(box.MidX, box.MidY), world[i]);
            reach /= Math.Max(1, reach.Length());
            var side = world[i].GetDeterminant() < 0 ? -1 : 1;
            // The cross product makes a turn out of the change in the pivot's speed; side reverses
            // it for mirrored joints, whose angles run the other way.
            sway.Speed += (reach.X * push.Y - reach.Y * push.X) * 0.3f * joint.Sway * side;
            // The remainder takes the short way round: from 179 to -179 degrees is 2, not -358. At
            // a Sway of 1 the joint stays behind by 0.6 of that.
            sway.Angle -= MathF.IEEERemainder(parentAngle - sway.ParentAngle, 360) * 0.6f * joint.Sway * side;
            (sway.Pivot, sway.PivotSpeed, sway.ParentAngle) = (pivot, speed, parentAngle);

            // The spring is worked out in steps of at most 1/120 s, since long ones could make it
            // swing ever wider; after a long pause no more than 0.25 s is followed.
            for (var left = Math.Min(seconds, 0.25f); left > 0; left -= SwayStep)
            {
                var step = Math.Min(left, SwayStep);
                sway.Speed += (-170 * sway.Angle - 7 * sway.Speed) * step;
                sway.Angle += sway.Speed * step;
            }
            var limit = 28 * joint.Sway;
            sway.Angle = Math.Clamp(sway.Angle, -limit, limit);
        }
        if (moved)
            Place();
    }

    private float NextBlink()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        // Between 1.6 s and just under 4.8 s.
        return 1.6f + random % 1000 * 0.0032f;
    }

    /// <summary>What the figure covers in its present pose.</summary>
    public SKRect Bounds => Covered();

    /// <summary>The same with its limbs, which bend outwards: nothing is drawn outside.</summary>
    public SKRect Reach
    {
        get
        {
            var all = Bounds;
            foreach (var joint in Figure.Joints)
            {
                if (joint.Limb is not { } limb)
                    continue;
                var (start, bend, end) = Course(limb);
                var half = limb.Width * 0.6f;
                var (least, most) = (Vector2.Min(start, Vector2.Min(bend, end)), Vector2.Max(start, Vector2.Max(bend, end)));
                all.Union(new SKRect(least.X - half, least.Y - half, most.X + half, most.Y + half));
            }
            return all;
        }
    }

    private SKRect Covered()
    {
        var all = SKRect.Empty;
        for (var i = 0; i < world.Length; i++)
        {
            var joint = Figure.Joints[i];
            if (joint.Bounds.Length == 0 || joint.Bounds[shown[i].Drawing].IsEmpty)
                continue;
            var box = Matrix(world[i]).MapRect(joint.Bounds[shown[i].Drawing]);
            all = all.IsEmpty ? box : SKRect.Union(all, box);
        }
        return all;
    }

    /// <summary>Draws the figure with the ground between its feet at the canvas's origin, in the figure's units.</summary>
    public void Draw(SKCanvas canvas)
    {
        for (var i = 0; i < world.Length; i++)
            DrawJoint(canvas, i);
    }

    private void DrawJoint(SKCanvas canvas, int i)
    {
        var joint = Figure.Joints[i];
        if (joint.Limb is { } limb)
            DrawLimb(canvas, limb);
        if (joint.Drawings.Length == 0)
            return;
        canvas.Save();
        canvas.Concat(Matrix(world[i]));
        foreach (var shape in joint.Drawings[shown[i].Drawing])
            canvas.DrawPath(shape.Path, shadow.Over(shape.Paint, shape.Gradient));
        canvas.Restore();
    }

    private void DrawLimb(SKCanvas canvas, FigureLimb limb)
    {
        var (start, bend, end) = Course(limb);
        // Lines and curves stay themselves when their three points move, so one path bent by a matrix serves
        // every pose, and no frame makes a new one.
        var (upper, lower) = (bend - start, end - bend);
        // Takes 0,0 to start, 1,0 to bend and 1,1 to end, the points that Elbow is built on.
        var pose = new SKMatrix(upper.X, lower.X, start.X, upper.Y, lower.Y, start.Y, 0, 0, 1);
        Elbow.Transform(in pose, limbPath);
        canvas.DrawPath(limbPath, shadow.Over(limb.Shade));
        canvas.Save();
        canvas.Translate(-limb.Width * 0.1f, -limb.Width * 0.07f);
        canvas.DrawPath(limbPath, shadow.Over(limb.Light));
        canvas.Restore();
    }

    private (Vector2 Start, Vector2 Bend, Vector2 End) Course(FigureLimb limb)
    {
        var (start, end) = (world[limb.Joints[0]].Translation, world[limb.Joints[^1]].Translation);
        return (start, limb.Joints.Length > 2 ? world[limb.Joints[1]].Translation : Knee(limb, start, end), end);
    }

    private static Vector2 Knee(FigureLimb limb, Vector2 start, Vector2 end)
    {
        var along = end - start;
        // Two halves of equal length and the gap make a triangle whose height is half the root of
        // slack: Length 100 across a gap of 60 leaves 6400, so the bend stands 40 out at a Bow of
        // 1. Stretched to its Length or beyond, the limb is straight.
        var slack = limb.Length * limb.Length - along.LengthSquared();
        var out90 = new Vector2(along.Y, -along.X) / Math.Max(1, along.Length());
        return (start + end) / 2 + out90 * (slack > 0 ? MathF.Sqrt(slack) * 0.5f * limb.Bow : 0);
    }

    /// <summary>
    /// Numerics multiplies row vectors and Skia column vectors, so the matrix is transposed.
    /// </summary>
    private static SKMatrix Matrix(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
