using System.Numerics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;

namespace Quillory.Questions;

/// <summary>The chosen button comes to the middle, and the screen goes through it.</summary>
/// <param name="button">Stands in a place of its own, which it fills.</param>
/// <param name="layer">Where it flies: above the screen, and not faded with it.</param>
public sealed class UICategoryButtonAnimation(Node button, Node layer)
{
    private readonly Node place = button.Parent!;
    private Sequence? sequence;

    /// <summary>What <see cref="Init"/> was given, without commas and spaces.</summary>
    public string Tag { get; private set; } = "";

    public static string TagOf(string name) => name.Replace(",", "").Replace(" ", "");

    /// <summary>Puts the button back.</summary>
    public void Init(string tag)
    {
        sequence?.Kill();
        Tag = TagOf(tag);
        if (button.Parent != place)
            place.Add(button);
        button.Pivot = new(0.5f);
        button.Fill();
        (button.Scale, button.Rotation, button.Alpha) = (Vector2.One, 0, 1);
    }

    public void Animate(Action onComplete)
    {
        sequence?.Kill();
        button.MoveUnder(layer);
        sequence = button.Sequence()
            .Append(button.MoveTo(layer.Size / 2, 0.3f))
            .Join(button.ScaleTo(1.6f, 0.3f))
            .Append(button.ScaleTo(6, 0.4f))
            .Join(button.FadeTo(0, 0.4f).Ease(static part => MathF.Pow(part, 5)))
            .Call(onComplete);
    }

    public void Kill() => sequence?.Kill();
}
