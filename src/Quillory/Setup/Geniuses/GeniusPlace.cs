using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;

namespace Quillory.Setup;

/// <summary>A rectangle on whose lower edge a genius stands. It loads the figure and gives it back.</summary>
public sealed class GeniusPlace : Node
{
    private AssetHandle<Figure>? handle;

    public GeniusPlace() => TakesTaps = false;

    /// <summary>None while it loads, and when it couldn't be loaded.</summary>
    public UIGenius? Genius { get; private set; }

    /// <param name="geniusRootBaseScale">The part of the height that a grown genius fills; small ones fill less.</param>
    /// <param name="onLoaded">Also called when the figure can't be loaded: nobody must wait for it for ever.</param>
    public void Place(CharacterData.CharacterName character, float geniusRootBaseScale = 1, Action? onLoaded = null)
    {
        Release();
        var catalogue = Scene.Get<GeniusesCatalogue>();
        handle = Scene.Get<Assets>().Load<Figure>(catalogue.GetGeniusAddressablePath(character), Figure.Load, loaded =>
        {
            if (loaded.Value is { } figure)
                Genius = Add(new UIGenius(figure, character, catalogue.GetGeniusScaleFactor(character) * geniusRootBaseScale));
            else
                Scene.Log.Error($"[GeniusPlace] {loaded.Error}");
            onLoaded?.Invoke();
        });
    }

    public void Release()
    {
        handle?.Release();
        Genius?.Destroy();
        (handle, Genius) = (null, null);
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }
}
