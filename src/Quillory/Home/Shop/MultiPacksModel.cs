using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The catalogue's bundles of categories, and the one that the detail view shows.</summary>
public sealed class MultiPacksModel : SceneObject, IModel
{
    public event Action<List<MultiPackData>>? OnMultiPacksLoaded;

    /// <summary>Somebody wants to know more about <see cref="CurrentMultiPack"/>, whose picture has come by now if it can.</summary>
    public event Action? OnSelectMultiPackToPurchase;

    public List<MultiPackData> MultiPacks { get; private set; } = [];
    public MultiPackData? CurrentMultiPack { get; private set; }
    public ShownPicture CurrentMultiPackTexture => field ??= new(Life, "multipack");

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public void LoadMultiPacks(List<MultiPackItem> items)
    {
        MultiPacks = [.. items.Select(item => item.Data).OfType<MultiPackData>()];
        OnMultiPacksLoaded?.Invoke(MultiPacks);
    }

    public void SelectMultiPackToPurchase(MultiPackData multiPack)
    {
        CurrentMultiPack = multiPack;
        CurrentMultiPackTexture.Load(multiPack.ButtonImagePath, () => OnSelectMultiPackToPurchase?.Invoke());
    }
}
