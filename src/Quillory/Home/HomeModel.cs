using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>What the screens around the home share: wishes that one has and another fulfils.</summary>
public sealed class HomeModel : SceneObject
{
    public event Action? OnShowInstructions;

    public void ShowInstructions() => OnShowInstructions?.Invoke();
}
