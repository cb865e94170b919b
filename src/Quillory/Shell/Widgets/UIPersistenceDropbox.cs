using Quillory.Engine.Files;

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
