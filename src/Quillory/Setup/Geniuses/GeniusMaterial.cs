using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Setup;

/// <summary>The light on one genius. All its figures share it, so that a genius who is taken is dark wherever it stands.</summary>
public sealed class GeniusMaterial : SceneObject
{
    private const float TintTime = 0.5f;
    private Tween? tinting;

    /// <summary>From 0 in full light to 1, a shape in the dusk.</summary>
    public float Darkness { get; private set; }

    public event Action? OnChanged;

    public static GeniusMaterial Of(CharacterData.CharacterName character)
    {
        var scene = Scene.Current;
        var materials = scene.Find<Dictionary<CharacterData.CharacterName, GeniusMaterial>>() ?? scene.Add(new Dictionary<CharacterData.CharacterName, GeniusMaterial>());
        return materials.TryGetValue(character, out var material) ? material : materials[character] = new GeniusMaterial();
    }

    public void Set(float darkness)
    {
        tinting?.Kill();
        Show(darkness);
    }

    public void Animate(float darkness)
    {
        tinting?.Kill();
        tinting = Life.Tween(() => Darkness, Show, darkness, TintTime);
    }

    private void Show(float darkness)
    {
        if (Darkness == darkness)
            return;
        Darkness = darkness;
        OnChanged?.Invoke();
    }
}
