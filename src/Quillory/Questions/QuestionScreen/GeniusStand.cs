using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>The current side's genius, who takes part in what happens.</summary>
public sealed class GeniusStand : Node
{
    /// <summary>Leaves room for hats, hair and raised arms.</summary>
    private const float FigureSize = 0.87f;

    private readonly FigureNode figure;
    private readonly Box light;
    private CharacterData.CharacterName? character, loaded;

    public GeniusStand()
    {
        TakesTaps = false;
        // A spot of light to stand on.
        light = Add(new Box { Colour = default, Radius = 12, Shadow = new(Palette.AccentLight.WithAlpha(150), 30, 0) }.Size(270, 24).CentredAt(0.5f, 0, 0, 6));
        figure = Add(new FigureNode());
    }

    /// <summary>Off where the genius leaves the ground.</summary>
    public bool IsLit { get => light.IsShown; set => light.IsShown = value; }

    public void Show(CharacterData.CharacterName character)
    {
        this.character = character;
        Load();
    }

    // A wider window makes room for it.
    protected override void OnEnabled() => Load();

    private void Load()
    {
        // Without room for it there is nothing to load.
        if (!IsShown || character is not { } wanted || wanted == loaded)
            return;
        loaded = wanted;
        var catalogue = Scene.Get<GeniusesCatalogue>();
        figure.Release();
        if (Scene.Get<Assets>().PathOf(catalogue.GetGeniusAddressablePath(wanted)) is not { } path)
            return;
        figure.FigureScale = FigureSize * catalogue.GetGeniusScaleFactor(wanted);
        figure.Show(Figure.Load(path), "Idle");
    }

    public void Play(string clip, float fadeSeconds)
    {
        if (IsShown)
            figure.Play(clip, fadeSeconds);
    }
}
