/*
 * Checks the intro clips against the catalogue that names them: each needs a whole file in both
 * sizes, and each category and special round needs an entry. The catalogue is read once for both
 * tests.
 */
using System.Text.RegularExpressions;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Shell;

namespace Quillory.Tests.Content;

public sealed class IntroClipsTests
{
    private static readonly string AssetsFolder = Assets.FindFolder()!;
    private static readonly CategoryIntroAsset Intros = Catalogues.Read<CategoryIntroAsset>(File.ReadAllText(Path.Join(AssetsFolder, "CategoryIntroData.json")));

    /// <summary>
    /// The query collects the paths of bad clips, so a failure lists them.
    /// </summary>
    [Fact]
    public void Every_intro_has_both_its_clips_whole() => Assert.Empty(
        from intro in Intros.CategoryIntro
        from size in new[] { "default", "fallback" }
        let file = Path.Join(AssetsFolder, "videos", size, intro.IntroVideo + ".mp4")
        // A clip whose rendering was broken off lacks its index.
        where !File.Exists(file) || File.ReadAllBytes(file).AsSpan().IndexOf("moov"u8) < 0
        select file);

    [Fact]
    public void Every_category_of_the_catalogue_and_every_special_round_has_an_intro()
    {
        Assert.All([CategoryIntroAsset.Random, CategoryIntroAsset.Ring, CategoryIntroAsset.FinalRound, CategoryIntroAsset.Other], tag => Assert.Contains(Intros.CategoryIntro, intro => intro.Tag == tag));
        // Takes the category ids from the "id:" lines of the content files; files without one and
        // ids from 100 up are left out.
        var ids = Directory.GetFiles(Path.Join(AssetsFolder, "../content"), "*.txt")
            .Select(file => Regex.Match(File.ReadAllText(file), @"^id: (\d+)", RegexOptions.Multiline)).Where(id => id.Success).Select(id => int.Parse(id.Groups[1].Value)).Where(id => id < 100);
        // A category has to find an entry of its own, which has no tag, and not that of a special
        // round.
        Assert.All(ids, id => Assert.Null(Intros.Find("", id)!.Tag));
    }
}
