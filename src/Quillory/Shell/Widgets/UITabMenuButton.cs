/*
 * Shows a tab's icon and label, and scales a background in when the tab is the selected one. Init
 * compares the bar's tab with its own and passes the result to SetState, which either sets the end
 * state at once or plays it as a sequence. A tap only reports the button through OnTapped.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>One tab of the bar below the home screens: picture and label, with a background while its screen shows.</summary>
public sealed class UITabMenuButton : Node, IPointerClickHandler
{
    private readonly Box buttonBackground;
    private readonly Image iconRect;
    private readonly Label labelRect;
    private Sequence? sequence;

    public UITabMenuButton(TabMenu.Tab tab, string term, IDrawable? icon)
    {
        (Tab, Name) = (tab, term);
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        buttonBackground = Add(new Box { Colour = Palette.Accent, Radius = 48 }.Fill(8, 10, 8, 10));
        Add(new Column(4,
            iconRect = new Image(icon) { Tint = Palette.White }.Size(72, 72),
            labelRect = new Label(Fonts.Small with { Colour = Palette.White }, term) { MaxLines = 1, MinSize = 28, MaxSize = 42 })
            { Padding = new(28, 18) });
    }

    public TabMenu.Tab Tab { get; }

    public event Action<UITabMenuButton>? OnTapped;

    public void Init(bool animateInitState, TabMenu.Tab tab)
    {
        sequence?.Kill();
        // A sequence killed halfway would leave the label and icon small, and SetState does not
        // restore them for a tab that is off or not animated.
        buttonBackground.Scale = labelRect.Scale = iconRect.Scale = new(1);
        SetState(tab == Tab, animateInitState);
    }

    public void SetState(bool isOn, bool animateInitState)
    {
        // Starts at nothing when animated too, as the sequence below grows it.
        buttonBackground.Scale = new(isOn && !animateInitState ? 1 : 0);
        if (!isOn || !animateInitState)
            return;
        labelRect.Scale = iconRect.Scale = default;
        sequence?.Kill();
        // Label and icon grow together from 0 to 0.2 s; the background starts at 0.1 s and ends at
        // 0.25 s.
        sequence = Sequence()
            .Append(labelRect.ScaleTo(1, 0.2f).Ease(Curves.Button))
            .Join(iconRect.ScaleTo(1, 0.2f).Ease(Curves.Button))
            .Insert(0.1f, buttonBackground.ScaleTo(1, 0.15f).Ease(Curves.Button));
    }

    public void OnPointerClick(PointerEvent pointer) => OnTapped?.Invoke(this);
}
