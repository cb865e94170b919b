using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell.Widgets;

/// <summary>Moves through the fields of a form with the Tab key.</summary>
public sealed class ViewNavigation(Node form, params List<Node> selectables)
{
    private readonly Keyboard keyboard = form.Scene.Keyboard;
    private Node? lastSelectable;

    public List<Node> Selectables { get; } = selectables;
    public Node? FirstSelectable { get; set; }

    public void OnFocus()
    {
        keyboard.OnKeyDown -= OnKey;
        keyboard.OnKeyDown += OnKey;
        lastSelectable ??= FirstSelectable;
        if (lastSelectable is not null)
            keyboard.Select(lastSelectable);
    }

    public void OnLostFocus(bool isLastNavigationStore)
    {
        form.Scene.Log.Information($"On focus lost {form.Name}");
        keyboard.OnKeyDown -= OnKey;
        if (!isLastNavigationStore)
            lastSelectable = null;
        keyboard.Select(null);
    }

    /// <summary>The next field that can be typed into; after the last one nothing happens.</summary>
    public void SetNextSelectableObject()
    {
        var index = keyboard.Selected is { } selected ? Selectables.IndexOf(selected) : -1;
        if (index < 0)
            return;
        var next = Selectables.Skip(index + 1).FirstOrDefault(control => control is TextField { IsInteractable: true, IsShownInScene: true });
        if (next is null)
            return;
        lastSelectable = next;
        keyboard.Select(next);
    }

    public void SetLastSelectableObject(Node selectable) => lastSelectable ??= selectable;

    private void OnKey(KeyPress press)
    {
        if (press.Key == Key.Tab && lastSelectable is not null)
            SetNextSelectableObject();
    }
}
