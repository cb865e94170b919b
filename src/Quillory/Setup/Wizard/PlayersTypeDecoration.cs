using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;

namespace Quillory.Setup;

/// <summary>Geniuses who show how it is meant: each alone, or shoulder to shoulder. They are there only while their page shows.</summary>
public sealed class PlayersTypeDecoration : Node
{
    private readonly (CharacterData.CharacterName Name, float Place, float Size)[] company;
    private readonly List<FigureNode> figures = [];
    private string clip = "Idle";
    private int loading;

    /// <param name="company">Each with the middle of its place across the picture (0..1) and its share of the height. Those behind come first.</param>
    public PlayersTypeDecoration(params (CharacterData.CharacterName Name, float Place, float Size)[] company) => this.company = company;

    /// <param name="loaded">Told once everybody is there.</param>
    public void Load(Action? loaded = null)
    {
        Release();
        var (mine, missing) = (loading, company.Length);
        foreach (var (name, place, size) in company)
        {
            var figure = Add(new FigureNode { TakesTaps = false });
            (figure.AnchorMin, figure.AnchorMax) = (new(place - 0.2f, 0), new(place + 0.2f, size));
            (figure.OffsetMin, figure.OffsetMax) = (new(0, 14), default);
            figures.Add(figure);
            Scene.Get<Assets>().Load(Scene.Get<GeniusesCatalogue>().GetGeniusAddressablePath(name), Figure.Load, handle =>
            {
                if (mine != loading)
                {
                    handle.Release();
                    return;
                }
                if (handle.Value is { } drawing)
                    figure.Show(drawing, clip, seed: (int)name + 1);
                if (--missing == 0)
                    loaded?.Invoke();
            });
        }
    }

    public void Cheer(bool isChosen)
    {
        var next = isChosen ? "HappyLoop" : "Idle";
        if (next == clip)
            return;
        clip = next;
        figures.ForEach(figure => figure.Play(next));
    }

    public void Release()
    {
        loading++;
        figures.ForEach(figure => figure.Destroy());
        figures.Clear();
    }
}
