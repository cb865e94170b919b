/*
 * Turns pointer events into one of four states and shows each through opacity, scale and whether
 * the button takes taps. The press, release, enter and exit handlers go through ChangeTo, which
 * drops the change while the button is inactive; otherwise SetState applies the look. A subclass
 * can override SetState to add to that look, calling the base for the shared part. A click runs
 * onClickEvent and leaves the state alone.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>A button with four states; what it looks like beneath them is made of its children.</summary>
public class UIButton : Node, IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler
{
    public enum State { Normal, Hover, Clicked, Disable }

    private const float PressTime = 0.09f;
    private bool isActive = true;
    private Tween? pressing;

    public UIButton(Action? onClick = null)
    {
        CatchesTaps = true;
        PointerShape = Engine.Scenes.PointerShape.Hand;
        onClickEvent = onClick;
    }

    public Action? onClickEvent { get; set; }
    public State currentState { get; private set; }
    public ButtonData? buttonData { get; private set; }

    /// <summary>The caption, where the button has one.</summary>
    public Text? Text { get; protected init; }

    /// <summary>A disabled button is pale and lets touches through.</summary>
    public bool IsActive
    {
        get => isActive;
        set
        {
            isActive = value;
            // SetState by itself changes the look but not isActive, the flag that clicks and
            // ChangeTo check, so switch the button on or off through this property.
            SetState(value ? State.Normal : State.Disable);
        }
    }

    public void SetButtonData(ButtonData data)
    {
        buttonData = data;
        if (Text is not null)
            Text.Value = data.Text ?? "";
    }

    public virtual void SetState(State state)
    {
        currentState = state;
        Alpha = state switch { State.Disable => 0.4f, State.Clicked => 0.7f, State.Hover => 0.9f, State.Normal => 1 };
        TakesTaps = state != State.Disable;
        // The earlier tween is stopped first, or after a quick tap the shrinking to 0.96 and the
        // growing back to 1 would both drive the scale.
        pressing?.Kill();
        pressing = ScaleTo(state == State.Clicked ? 0.96f : 1, PressTime);
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (isActive)
            onClickEvent?.Invoke();
    }

    public virtual void OnPointerDown(PointerEvent pointer) => ChangeTo(State.Clicked);
    public virtual void OnPointerUp(PointerEvent pointer) => ChangeTo(State.Hover);
    public virtual void OnPointerEnter(PointerEvent pointer) => ChangeTo(State.Hover);
    public virtual void OnPointerExit(PointerEvent pointer) => ChangeTo(State.Normal);

    private void ChangeTo(State state)
    {
        if (isActive)
            SetState(state);
    }
}
