using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;

namespace Quillory.Shell;

/// <summary>Where the keys are in a form: in its first field when it opens, or where they were when it was left for a moment.</summary>
public sealed class ViewNavigation(Node form)
{
    private readonly Keyboard keyboard = form.Scene.Keyboard;
    private Node? lastSelectable;

    public Node? FirstSelectable { get; set; }

    public void OnFocus()
    {
        lastSelectable ??= FirstSelectable;
        if (lastSelectable is not null)
            keyboard.Select(lastSelectable);
    }

    public void OnLostFocus(bool isLastNavigationStore)
    {
        form.Scene.Log.Information($"On focus lost {form.Name}");
        lastSelectable = isLastNavigationStore ? keyboard.Selected ?? lastSelectable : null;
        keyboard.Select(null);
    }

    public void SetLastSelectableObject(Node selectable) => lastSelectable ??= selectable;
}
