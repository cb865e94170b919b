/*
 * Checks lookups in the catalogues and the content that ships in them. The sound test reads a text
 * of its own, while the tests of wheel, rewards and colours go through Shipped, which finds the
 * real file in the assets folder.
 */
using Quillory.Data;

namespace Quillory.Tests.Data;


public class CatalogueTests
{
    [Fact]
    public void A_sound_is_found_by_its_exact_name_only()
    {
        var errors = new List<string>();
        // The name ends in a space, and so does the constant. The same name without the space is
        // not found, so a lookup must not be given trimmed text.
        var catalogue = Catalogues.Read<SoundsCatalogue>("""{"Sounds":[{"Name":"Lifeline 50-50 ","Clip":"sounds/a.ogg","Scale":0.8,"Length":1.2}]}""");
        catalogue.LogError = errors.Add;

        Assert.True(catalogue.GetSound(Constants.SFX_LIFELINE5050, out var sound));
        Assert.Equal(1.2f, sound.Length);
        Assert.False(catalogue.GetSound("Lifeline 50-50", out _));
        Assert.False(catalogue.GetMusic(Constants.SFX_LIFELINE5050, out _));
        Assert.Equal(["Unable to load sound index: Lifeline 50-50", "Unable to load music index: Lifeline 50-50 "], errors);
    }

    [Fact]
    public void The_skill_wheel_pays_inside_its_sectors_only()
    {
        var wheel = Shipped<SkillWheelCatalogue>();
        // Two sectors meet at 60 degrees: 59.9 pays one assist, 60.1 pays two, and the border
        // itself pays nothing.
        Assert.Equal((1, 2), (wheel.GetReward(59.9f)?.Assists, wheel.GetReward(60.1f)?.Assists));
        Assert.Null(wheel.GetReward(60));
    }

    [Fact]
    public void Every_reward_and_category_colour_ships()
    {
        // Distinct keeps the order of first appearance, so the order of the shipped rewards is
        // checked along with their kinds.
        Assert.Equal(
            [Rewards.Types.GoToRing, Rewards.Types.Assists, Rewards.Types.YouLose],
            Shipped<RewardsCatalog>().Rewards.Select(reward => reward.rewards).Distinct());
        Assert.Equal(
            [Constants.COLOR_GREEN, Constants.COLOR_ORANGE, Constants.COLOR_BLUE, Constants.COLOR_PURPLE, Constants.COLOR_RED, Constants.COLOR_YELLOW],
            Shipped<ColorData>().colorDatas.Select(category => category.CategoryColor));
    }

    [Fact]
    public void The_lists_of_names_are_told_apart()
    {
        // Despite its prefix, this constant belongs to the effects. The prefix does not decide
        // which list a name is in.
        Assert.Contains(Constants.MUSIC_RINGSCREENLASTFOURSECONDS, Sounds.Effects);
        Assert.Contains(Constants.MUSIC_PITFALL, Sounds.Music);
        Assert.Empty(Sounds.Effects.Intersect(Sounds.Music));
        Assert.Contains("PostRoundMessage-CaseTie-3", Terms.All);
        Assert.DoesNotContain(Constants.SFX_BUTTONTAP, Terms.All);
    }

    private static T Shipped<T>()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        // Climbs from the folder of the test binaries to the one that holds the solution, so the
        // build output may lie at any depth below it.
        while (!File.Exists(Path.Combine(folder.FullName, "Quillory.slnx")))
            folder = folder.Parent!;
        return Catalogues.Read<T>(File.ReadAllText(Path.Combine(folder.FullName, "assets", Catalogues.PathOf<T>())));
    }
}
