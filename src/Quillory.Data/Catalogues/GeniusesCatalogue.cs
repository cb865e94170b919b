/*
 * Looks up a character's scale, head picture and music in a list of entries. These lookups share
 * one search by Id and turn a missing entry into a fallback, while the figure's key is built from
 * the character's name alone and needs no entry.
 */
namespace Quillory.Data;

public sealed class GeniusesCatalogue
{
    public List<GeniusData> Geniuses = [];

    /// <summary>The key that loads the genius's figure.</summary>
    public string GetGeniusAddressablePath(CharacterData.CharacterName character) => $"Genius/{character}.json";

    /// <summary>
    /// An unlisted character gets 1, the same as an entry that sets no factor.
    /// </summary>
    public float GetGeniusScaleFactor(CharacterData.CharacterName character) => Find(character)?.ScaleFactor ?? 1;
    public string? GetGeniusHeadSprite(CharacterData.CharacterName character) => Find(character)?.HeadSprite;
    public SoundData? GetWinningMusic(CharacterData.CharacterName character) => Find(character)?.WinningMusic;

    /// <summary>
    /// The first match wins, so a second entry with the same Id is never reached.
    /// </summary>
    private GeniusData? Find(CharacterData.CharacterName character) => Geniuses.Find(genius => genius.Id == character);
}

public sealed class GeniusData
{
    public CharacterData.CharacterName Id;
    public string NameTerm = "";
    public string Lifespan = "";
    public string BioTerm = "";
    /// <summary>Terms.</summary>
    public List<string> Strengths = [];
    /// <summary>Terms.</summary>
    public List<string> Weaknesses = [];
    public float ScaleFactor = 1;
    public string? HeadSprite;
    public SoundData? WinningMusic;
}
