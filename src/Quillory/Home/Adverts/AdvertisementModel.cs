/*
 * Turns the home layout of the global config into a set of adverts with links, texts and optional
 * pictures. LoadAdvertisements starts a fresh set, fills in links and texts at once and fetches
 * the pictures remotely. When the last tile has reported, OnAdvertisementsLoaded hands over the
 * whole set.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The four tiles of the home screen, with their pictures.</summary>
public sealed class AdvertisementModel : SceneObject, IModel
{
    /// <summary>
    /// Must equal the number of Load calls below. With 5 the event would never come; with 3 it
    /// would come before the last tile and then once more.
    /// </summary>
    private const int TotalAdvertisements = 4;

    // Ends with the next load: what its downloads bring after that is dropped, and only the newest load is announced.
    private Lifetime? loading;

    public AdvertisementsData AdvertisementsData { get; private set; } = new();

    public event Action<AdvertisementsData>? OnAdvertisementsLoaded;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        AdvertisementsData = new AdvertisementsData();
        onCompleted(this);
    }

    /// <summary>A tile whose picture doesn't come is announced without one.</summary>
    public void LoadAdvertisements()
    {
        if (loading is not null)
            Life.Release(loading);
        var owner = loading = Life.Own(new Lifetime(Scene));
        // The callbacks fill and announce this local set, whatever the property holds by then.
        var data = AdvertisementsData = new AdvertisementsData();
        var layout = GlobalConfigModel.GlobalConfig?.HomeViewConfig.RegisterLayout ?? new HomeViewLayout();
        var completedCount = 0;
        Load(data.Banner, layout.Banner, "Banner", 2048);
        Load(data.ButtonLeft, layout.ButtonLeft, "ButtonLeft", 1024);
        Load(data.ButtonMiddle, layout.ButtonMiddle, "ButtonMiddle", 512);
        Load(data.ButtonRight, layout.ButtonRight, "ButtonRight", 512);

        void Load(AdvertisementData slot, HomeViewData entry, string name, int width)
        {
            (slot.Link, slot.Text) = (entry.Link, entry.Text);
            Scene.Log.Information($"Advertisement {name}: {entry.Link}");
            // A tile without a picture path reports at once. If that goes for all four, the event
            // is raised before LoadAdvertisements returns, so listeners have to be attached before
            // the call.
            if (entry.Image is not { Length: > 0 } path)
            {
                Complete();
                return;
            }
            owner.GetRemoteTextureCompressed(path, picture =>
            {
                if (picture is not null)
                    using (picture)
                    {
                        // The slot keeps a resized copy because the download itself is disposed at
                        // the end of this block.
                        var copy = picture.ResizedCopy(width);
                        copy.Name = "Advertisement_" + name;
                        slot.Texture = copy;
                    }
                Complete();
            });
        }

        void Complete()
        {
            // Each tile has to come through here exactly once, with or without a picture: three
            // calls return and the fourth announces the set.
            if (++completedCount < TotalAdvertisements)
                return;
            Scene.Log.Information($"All Advertisements Loading Completed ({data.TextureCount}/{TotalAdvertisements} loaded successfully)");
            OnAdvertisementsLoaded?.Invoke(data);
        }
    }
}
