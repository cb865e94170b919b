using System.Collections;
using System.Numerics;
using Quillory.Engine.Tweens;

namespace Quillory.Engine.Nodes;

/// <summary>Named movements of a node and what lies below it: one plays at a time, from the rest pose on. A call within the timeline is its marker.</summary>
/// <example><code>new Animator(button) { { "Correct", () => button.Sequence().Append(button.ScaleTo(1.2f, 0.1f)).Call(OnGrown) } }</code></example>
public sealed class Animator(Node node) : IEnumerable
{
    private readonly record struct Pose(Node Node, Vector2 Position, Vector2 Size, Vector2 Scale, Vector2 Shift, float Rotation, float Alpha, bool IsShown);

    private readonly Dictionary<string, Func<Tween>> states = [];
    private List<Pose>? rest;
    private Tween? running;

    /// <summary>The movement that plays or played last.</summary>
    public string? State { get; private set; }

    /// <summary>Off: nothing plays, and what played stops where it is.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            if (!value)
                running?.Kill();
        }
    } = true;

    public void Add(string state, Func<Tween> movement) => states.Add(state, movement);

    public void Play(string state)
    {
        if (!IsEnabled)
            return;
        if (!states.TryGetValue(state, out var movement))
        {
            node.Scene.Log.Error($"[Animator] {node} has no state {state}");
            return;
        }
        Rebind();
        State = state;
        running = movement();
    }

    /// <summary>Stops, and puts everything back where it rested before the first movement.</summary>
    public void Rebind()
    {
        running?.Kill();
        State = null;
        rest ??= [.. node.FindBelow<Node>().Select(part =>
            new Pose(part, part.AnchoredPosition, part.SizeDelta, part.Scale, part.Shift, part.Rotation, part.Alpha, part.IsShown))];
        foreach (var pose in rest)
        {
            var part = pose.Node;
            if (part.IsDestroyed)
                continue;
            (part.AnchoredPosition, part.SizeDelta, part.Scale, part.Shift) = (pose.Position, pose.Size, pose.Scale, pose.Shift);
            (part.Rotation, part.Alpha, part.IsShown) = (pose.Rotation, pose.Alpha, pose.IsShown);
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => states.Keys.GetEnumerator();
}
