/*
 * Holds the sound catalogue and the winning music against the audio files and against the names
 * used in code. Both lists are read once into static fields, which the tests share and only read.
 */
using Quillory.Data;
using Quillory.Engine.Audio;

namespace Quillory.Tests.Content;

public sealed class SoundFilesTests
{
    private static readonly SoundsCatalogue Catalogue = Catalogues.Read<SoundsCatalogue>(Read(Catalogues.PathOf<SoundsCatalogue>()));
    private static readonly Dictionary<string, SoundData> Winners =
        Serialization.DeserializeObject<Dictionary<string, SoundData>>(Read("catalogues/winning-music.json"));

    [Fact]
    public void Every_entry_has_its_sound_of_the_stated_length()
    {
        Assert.All([.. Catalogue.Sounds, .. Catalogue.BackgroundMusic, .. Winners.Values], entry =>
        {
            // A stated length of 1.20 passes for a clip of 1.205, but not for one of 1.22.
            Assert.Equal(AudioClip.Open(AssetsFolder.PathOf(entry.Clip)).Length, entry.Length, tolerance: 0.01);
            Assert.InRange(entry.Scale, 0.05f, 1);
        });
    }

    [Fact]
    public void No_name_is_listed_twice()
    {
        var names = Catalogue.Sounds.Concat(Catalogue.BackgroundMusic).Select(entry => entry.Name).ToList();
        // Distinct drops repeats and keeps the order, so the lists are equal only if nothing was
        // dropped. A name may not be both effect and music either.
        Assert.Equal(names.Distinct(), names);
    }

    [Fact]
    public void Every_name_that_the_game_plays_is_listed()
    {
        // Checked one way only: the catalogue may hold entries that the code does not name.
        Assert.Empty(Sounds.Effects.Except(Catalogue.Sounds.Select(entry => entry.Name)));
        Assert.Empty(Sounds.Music.Except(Catalogue.BackgroundMusic.Select(entry => entry.Name)));
    }

    [Fact]
    public void Every_genius_has_music_to_win_with() =>
        Assert.Equal(Enum.GetNames<CharacterData.CharacterName>().Except(["Unselected"]).Order(), Winners.Keys.Order());

    private static string Read(string path) => File.ReadAllText(AssetsFolder.PathOf(path));
}
