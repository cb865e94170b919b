/*
 * Draws a tab as a rounded box around an optional icon and a caption, coloured by whether it is
 * on. A tap only raises OnSelected with true; the colours change when SetState is called, so
 * whoever owns the tabs must turn one on and the others off.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>One of the tabs within a screen.</summary>
public sealed class UITabButton : Node, IChoice
{
    private readonly Box ButtonImage;
    private readonly Text ButtonName;
    private readonly Image? icon;

    public UITabButton(string term, IDrawable? icon = null)
    {
        Name = term;
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        var row = new Row(16) { Padding = new(36, 8) };
        ButtonImage = Add(new Box { Radius = 40 }.With(row));
        if (icon is not null)
            this.icon = row.Add(new Image(icon).Size(48, 48));
        ButtonName = row.Add(new Label(Fonts.Label, term));
        PreferredHeight = 96;
        // Comes last because SetState colours the box and the caption, which must exist by then.
        SetState(false);
    }

    public SKColor ActiveTextColor { get; init; } = Palette.Ink;
    public SKColor InactiveTextColor { get; init; } = Palette.Soft;
    public SKColor ActiveButtonColor { get; init; } = Palette.Paper;
    public SKColor InactiveButtonColor { get; init; } = SKColors.Transparent;

    public bool LeavesEnter { get; private set; }

    public event Action<bool>? OnSelected;

    public void SetState(bool isOn)
    {
        LeavesEnter = isOn;
        ButtonImage.Colour = isOn ? ActiveButtonColor : InactiveButtonColor;
        ButtonName.Colour = isOn ? ActiveTextColor : InactiveTextColor;
        // The icon takes the colour just given to the caption, so this has to follow the line that
        // sets it.
        if (icon is not null)
            icon.Tint = ButtonName.Colour;
    }

    public void OnPointerClick(PointerEvent pointer) => OnSelected?.Invoke(true);
}
