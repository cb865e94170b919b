/*
 * Turns a time within a clip into poses for the joints. FigureClip.Apply hands the pose array to
 * its tracks, and a track finds the keys around that time, eases between them and applies the
 * result to its own joint's entry. Nothing here keeps state, so players can share one clip while
 * the caller supplies the time and a prepared pose array.
 */
using System.Numerics;

namespace Quillory.Engine.Drawing;

internal enum FigureChannel { Move, Turn, Scale, Show }

internal enum FigureEasing { Smooth, Linear, In, Out, Back, Hold }

internal readonly record struct FigureKey(float Time, Vector2 Value, FigureEasing Easing);

/// <summary>One moving property of one joint. A looping track without a key at its end returns to its first.</summary>
internal sealed record FigureTrack(int Joint, FigureChannel Channel, FigureKey[] Keys)
{
    public void Apply(float time, FigurePose[] pose)
    {
        ref var joint = ref pose[Joint];
        var value = At(time);
        // Moves and turns add and scales multiply, so a second clip can be laid over a first; a
        // shown drawing replaces the earlier one.
        switch (Channel)
        {
            case FigureChannel.Move: joint.Move += value; break;
            case FigureChannel.Turn: joint.Turn += value.X; break;
            case FigureChannel.Scale: joint.Scale *= value; break;
            case FigureChannel.Show: joint.Drawing = (int)value.X; break;
        }
    }

    private Vector2 At(float time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
            next++;
        if (next == 0)
            return Keys[0].Value;
        if (next == Keys.Length || Channel == FigureChannel.Show)
            return Keys[next - 1].Value;
        var (from, to) = (Keys[next - 1], Keys[next]);
        var t = Ease(to.Easing, (time - from.Time) / (to.Time - from.Time));
        return from.Value + (to.Value - from.Value) * t;
    }

    /// <summary>
    /// Back runs past its goal, to about 1.1 near t = 0.58, before it settles at 1. Hold keeps the
    /// earlier value until the next key's time is reached.
    /// </summary>
    private static float Ease(FigureEasing easing, float t) => easing switch
    {
        FigureEasing.Smooth => t * t * (3 - 2 * t),
        FigureEasing.In => t * t,
        FigureEasing.Out => t * (2 - t),
        FigureEasing.Back => 1 + 2.7f * MathF.Pow(t - 1, 3) + 1.7f * MathF.Pow(t - 1, 2),
        FigureEasing.Hold => 0,
        _ => t,
    };
}

/// <summary>A named movement. One that does not loop holds its last pose, or goes on with <see cref="Then"/>.</summary>
public sealed class FigureClip
{
    public required string Name { get; init; }
    public required float Length { get; init; }
    public required bool Loops { get; init; }
    public string? Then { get; init; }
    internal FigureTrack[] Tracks { get; init; } = [];
    internal (float Time, string Name)[] Marks { get; init; } = [];

    internal void Apply(float time, FigurePose[] pose)
    {
        foreach (var track in Tracks)
            track.Apply(time, pose);
    }
}
