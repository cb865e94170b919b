using Quillory.Engine.Files;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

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
