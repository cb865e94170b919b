using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>What screens call to share the join code.</summary>
public sealed class SharingController(SharingModel model) : SceneObject
{
    /// <param name="onCopied">The code went to the clipboard, and the player should know.</param>
    public void ShowSharePopup(string code, Action? onCopied = null) => model.ShowSharePopup(code, onCopied);

    public void CopyJoinCode(string code, Action? onSuccess) => model.CopyJoinCode(code, onSuccess);
}
