/*
 * Checks the shipped pictures: each SVG in two asset folders must load with a size that is not
 * empty, and the code of each language must lead through the flags catalogue to a file that
 * exists.
 */
using System.Text.Json;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;

namespace Quillory.Tests.Content;

public sealed class PicturesTests
{
    [Theory]
    [InlineData("icons")]
    [InlineData("flags")]
    public void Every_drawing_can_be_read(string folder)
    {
        foreach (var file in Directory.GetFiles(AssetsFolder.PathOf(folder), "*.svg"))
        {
            using var picture = Picture.Load(file);
            Assert.False(picture.Size.IsEmpty, file);
        }
    }

    [Fact]
    public void Every_language_has_its_flag()
    {
        using var catalogue = JsonDocument.Parse(File.ReadAllText(AssetsFolder.PathOf("catalogues/FlagsCatalogue.json")));
        // ToDictionary throws on a region listed twice, and the lookup below throws on a language
        // without an entry, so both fail the test as well.
        var flags = catalogue.RootElement.GetProperty("Flags").EnumerateArray()
            .ToDictionary(flag => flag.GetProperty("Region").GetString()!, flag => flag.GetProperty("AssetPath").GetString()!);
        Assert.All(new Localisation(AssetsFolder.PathOf("languages")).Languages, language =>
            Assert.True(File.Exists(AssetsFolder.PathOf(flags[language.Code])), language.Code));
    }
}
