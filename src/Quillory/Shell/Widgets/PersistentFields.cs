using Quillory.Engine.Files;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>Remembers what was chosen in a field, from one start of the app to the next.</summary>
public sealed class UIPersistenceDropbox
{
    public UIPersistenceDropbox(string key, Dropdown dropdown)
    {
        var store = dropdown.Scene.Get<SettingsStore>();
        dropdown.Value = store.GetInt(key);
        dropdown.OnValueSelected += index => store.Set(key, index);
    }
}

/// <summary>Remembers what was written into a field, from one start of the app to the next.</summary>
public sealed class UIPersistenceTextInput
{
    public UIPersistenceTextInput(string key, TextField input)
    {
        var store = input.Scene.Get<SettingsStore>();
        input.Value = store.GetText(key);
        input.OnValueChanged += text => store.Set(key, text);
        input.OnEndEdit += text => store.Set(key, text);
    }
}
