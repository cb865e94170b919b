/*
 * Draws an on/off switch and reports taps on it. A tap flips IsOn and raises OnToggleSet, but
 * colours, word and knob change only in SetState, which the owner calls with the value that holds.
 * SetState raises no event, so an owner may call it from its own handler without going round in
 * circles.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A switch with its word. A tap reports the new value; how it looks follows when the owner sets the state.</summary>
public sealed class UISetupToggle : UIButton, IChoice
{
    /// <summary>
    /// The knob's way from off to on: its middle goes from 52 to 52 + 74 = 126 on the track of 180.
    /// </summary>
    private const float KnobAway = 74;
    private readonly Box track;
    private readonly Box knob;
    private readonly Label label;
    private readonly Row root;

    /// <param name="hasWord">Says On or Off, where there is room for it.</param>
    public UISetupToggle(string name, bool hasWord = true)
    {
        Name = name;
        root = Add(new Row(26,
            label = new Label(Fonts.PaperText with { Colour = Palette.InkSoft }) { Align = TextAlign.Right, MaxLines = 1 }.Wide(130),
            track = new Box { Radius = 50, Border = 5, BorderColour = Palette.CardEdge }.Size(180, 100).With(
                knob = new Box { Colour = Palette.White, Radius = 38, Shadow = new(Palette.Shadow, 14, 6) }.Size(76, 76).CentredAt(0, 0.5f, 52)))
            { Align = Align.End });
        label.IsShown = hasWord;
        this.Size(hasWord ? 320 : 190, 120);
        // Gives the track its colours and the label its word, which the constructor left open.
        SetState(false);
    }

    public bool IsOn { get; private set; }
    public bool LeavesEnter => true;

    public event Action<bool>? OnToggleSet;

    public void SetState(bool on)
    {
        IsOn = on;
        label.Term = on ? Constants.TERM_ON : Constants.TERM_OFF;
        (track.Colour, track.ColourBelow) = on ? (Palette.AccentLight, Palette.Accent) : (Palette.Midnight, Palette.Midnight);
        knob.MoveXTo(on ? 52 + KnobAway : 52, 0.15f).Ease(Ease.OutCubic);
        // On and Off differ in width, so the row is laid out again. While the switch is hidden
        // this is left to OnEnabled.
        if (IsShownInScene)
            LayoutAtEndOfFrame();
    }

    protected override void OnEnabled() => LayoutAtEndOfFrame();

    private void LayoutAtEndOfFrame() => AtEndOfFrame(root.LayoutNow);

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (!IsActive)
            return;
        // Changed before the event, so a handler that reads IsOn sees the new value.
        IsOn = !IsOn;
        OnToggleSet?.Invoke(IsOn);
    }
}
