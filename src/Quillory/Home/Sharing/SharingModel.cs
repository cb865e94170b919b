using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Hands the join code to others. A desktop has no sheet of apps to share with: there the clipboard takes it.</summary>
public sealed class SharingModel : SceneObject, IModel
{
    /// <summary>Somebody wants to share the code.</summary>
    public event Action? OnShareCode;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void ShowSharePopup(string code, Action? onCopied)
    {
        OnShareCode?.Invoke();
        CopyJoinCode(code, onCopied);
    }

    public void CopyJoinCode(string code, Action? onSuccess)
    {
        Scene.Platform.Clipboard = code;
        onSuccess?.Invoke();
    }
}
