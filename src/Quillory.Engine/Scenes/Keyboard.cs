using Quillory.Engine.Nodes;

namespace Quillory.Engine.Scenes;

public enum Key
{
    None, Enter, Escape, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Space,
    A, B, C, D, V, X, Y, Z, F1, F3, F11, F12,
}

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }

public readonly record struct KeyPress(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool IsRepeat = false)
{
    public bool HasShift => Modifiers.HasFlag(KeyModifiers.Shift);
    public bool HasControl => Modifiers.HasFlag(KeyModifiers.Control);
}

/// <summary>A control that can be the selected one, and gets the keys then.</summary>
public interface ISelectable
{
    bool IsInteractable { get; }
    void OnSelect();
    void OnDeselect();

    /// <summary>True when the key was meant for this control.</summary>
    bool OnKey(KeyPress press);

    void OnText(string text);

    /// <summary>Text that an input method is still composing.</summary>
    void OnComposition(string text, int caret);
}

/// <summary>A box or card to choose.</summary>
public interface IChoice : IPointerClickHandler
{
    /// <summary>Enter has nothing to choose here, and takes the screen's own key instead. The space bar is still for this one.</summary>
    bool LeavesEnter { get; }
}

/// <summary>Keys of one device, and its one selected control.</summary>
public sealed class Keyboard
{
    public Node? Selected { get; private set; }

    /// <summary>What was touched or selected last: from here the Tab key goes on.</summary>
    public Node? Latest { get; set; }

    /// <summary>Touching this, too, leaves the keys where they are.</summary>
    public Node? Companion { get; set; }

    /// <summary>Whether the system shows a keyboard on the screen.</summary>
    public bool IsOnScreen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnScreenChanged?.Invoke(value);
        }
    }

    public event Action<bool>? OnScreenChanged;

    /// <summary>What can be done with a field was asked for, at this pixel (y up).</summary>
    public event Action<TextField, System.Numerics.Vector2>? OnMenu;

    internal void AskForMenu(TextField field, System.Numerics.Vector2 position) => OnMenu?.Invoke(field, position);

    /// <summary>Another control has the keys, or none.</summary>
    public event Action<Node?>? OnSelected;

    /// <summary>Keys that the selected control did not take.</summary>
    public event Action<KeyPress>? OnKeyDown;

    public void Select(Node? control)
    {
        if (control == Selected)
            return;
        var before = Selected;
        Selected = control;
        Latest = control ?? Latest;
        if (before is { IsDestroyed: false })
            (before as ISelectable)?.OnDeselect();
        if (Selected == control)
            (control as ISelectable)?.OnSelect();
        if (Selected == control)
            OnSelected?.Invoke(control);
    }

    public void Press(KeyPress press)
    {
        if (Selected is { IsDestroyed: true })
            Selected = null;
        if ((Selected as ISelectable)?.OnKey(press) != true)
            OnKeyDown?.Invoke(press);
    }

    public void Type(string text) => (Selected as ISelectable)?.OnText(text);
    public void Compose(string text, int caret) => (Selected as ISelectable)?.OnComposition(text, caret);
}
