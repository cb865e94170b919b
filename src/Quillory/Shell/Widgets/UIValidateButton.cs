/*
 * Adds a coloured box to a button and, once the base class has set opacity, scale and taps, paints
 * it with one colour for Disable and another for the remaining states.
 */
using Quillory.Engine.Nodes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>A button that greys out while a form can't be sent.</summary>
public sealed class UIValidateButton : UIButton
{
    private readonly Box buttonImage;

    public UIValidateButton(Action? onClick = null) : base(onClick) => buttonImage = Add(new Box { Colour = normal, Radius = 44 });

    public SKColor normal { get; init; } = new(41, 152, 207);
    public SKColor disable { get; init; } = new(77, 77, 77);

    public override void SetState(State state)
    {
        base.SetState(state);
        buttonImage.Colour = state == State.Disable ? disable : normal;
    }
}
