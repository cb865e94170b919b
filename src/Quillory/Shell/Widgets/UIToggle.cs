using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>A picture for each of two states. A tap changes the value and leaves the picture to whoever listens.</summary>
public class UIToggle : UIButton
{
    private readonly IDrawable? onState;
    private readonly IDrawable? offState;

    public UIToggle(IDrawable? on, IDrawable? off)
    {
        (onState, offState) = (on, off);
        toggleImage = Add(new Image(off));
    }

    public Image toggleImage { get; }

    /// <summary>Told with every change.</summary>
    public string ToggleName { get; set; } = "";

    public bool IsOn { get; set; }

    /// <summary>Taps do not turn it off.</summary>
    public bool ForceOnState { get; set; }

    public event Action<bool, string>? OnToggleSet;

    /// <param name="name">Empty: the name stays.</param>
    /// <param name="title">Empty: the caption stays.</param>
    public void Init(bool isOn, string name = "", string title = "")
    {
        if (name.Length > 0)
            ToggleName = name;
        if (title.Length > 0 && Text is not null)
            Text.Value = title;
        IsOn = isOn;
        SetState(isOn);
    }

    /// <summary>Shows a state without taking it.</summary>
    public void SetState(bool isOn) => toggleImage.Picture = isOn ? onState : offState;

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (!IsActive)
            return;
        if (!ForceOnState)
            IsOn = !IsOn;
        OnToggleSet?.Invoke(IsOn, ToggleName);
    }
}
