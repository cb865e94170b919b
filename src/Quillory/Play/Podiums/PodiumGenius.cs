using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Play;

/// <summary>A side's genius on its podium. It pops up as soon as its figure is there.</summary>
internal sealed class PodiumGenius : Node
{
    /// <summary>Leaves room for hats and raised arms.</summary>
    private const float BaseScale = 0.9f;
    private static readonly SKColor Shade = new(0x6A, 0x60, 0x8C);

    private AssetHandle<Figure>? handle;
    private FigureNode? genius;

    public PodiumGenius()
    {
        TakesTaps = false;
        Pivot = new(0.5f, 0);
    }

    /// <summary>Stands in the shade: its side is not to be had.</summary>
    public bool IsDark
    {
        get;
        set
        {
            field = value;
            genius?.Tint = value ? Shade : null;
        }
    }

    /// <param name="clip">What the figure does.</param>
    public void Load(CharacterData.CharacterName character, string clip)
    {
        DestroyGenius();
        var catalogue = Scene.Get<GeniusesCatalogue>();
        handle = Scene.Get<Assets>().Load<Figure>(catalogue.GetGeniusAddressablePath(character), Figure.Load, loaded =>
        {
            if (loaded.Value is not { } figure)
            {
                Scene.Log.Error($"[PodiumGenius] {loaded.Error}");
                return;
            }
            genius = Add(new FigureNode(figure, clip, seed: 1 + (int)character) { FigureScale = BaseScale * catalogue.GetGeniusScaleFactor(character), Tint = IsDark ? Shade : null });
            Scale = new(0.5f);
            ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        });
    }

    public void Play(string clip) => genius?.Play(clip);

    /// <summary>Also gives up a figure that is still on its way.</summary>
    public void DestroyGenius()
    {
        handle?.Release();
        genius?.Destroy();
        (handle, genius) = (null, null);
    }

    protected override void OnDestroyed()
    {
        DestroyGenius();
        base.OnDestroyed();
    }
}
