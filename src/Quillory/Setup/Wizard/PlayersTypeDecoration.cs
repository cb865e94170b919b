using Quillory.Data;
using Quillory.Engine.Nodes;

namespace Quillory.Setup;

/// <summary>Geniuses who show how it is meant: each alone, or shoulder to shoulder. They are there only while their page shows.</summary>
public sealed class PlayersTypeDecoration : Node
{
    private readonly (GeniusPlace Place, CharacterData.CharacterName Name)[] company;
    private bool isCheering;

    /// <param name="company">Each with the middle of its place across the picture (0..1) and its share of the height. Those behind come first.</param>
    public PlayersTypeDecoration(params (CharacterData.CharacterName Name, float Across, float Share)[] company) =>
        this.company = [.. company.Select(one => (MakePlace(one.Across, one.Share), one.Name))];

    private GeniusPlace MakePlace(float across, float share)
    {
        var place = Add(new GeniusPlace());
        (place.AnchorMin, place.AnchorMax) = (new(across - 0.2f, 0), new(across + 0.2f, share));
        (place.OffsetMin, place.OffsetMax) = (new(0, 14), default);
        return place;
    }

    /// <param name="loaded">Told once everybody is there.</param>
    public void Load(Action? loaded = null)
    {
        var missing = company.Length;
        foreach (var (place, name) in company)
            place.Place(name, onLoaded: () =>
            {
                if (isCheering)
                    place.Genius?.AnimateHappyLoop();
                if (--missing == 0)
                    loaded?.Invoke();
            });
    }

    public void Cheer(bool isChosen)
    {
        if (isCheering == isChosen)
            return;
        isCheering = isChosen;
        foreach (var (place, _) in company)
            if (isChosen)
                place.Genius?.AnimateHappyLoop();
            else
                place.Genius?.AnimateIdle();
    }

    public void Release() => Array.ForEach(company, one => one.Place.Release());
}
