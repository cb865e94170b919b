/*
 * Checks the shipped content folder by loading it once through GameSettings and reading it back as
 * typed configuration for a region. Folder and settings are static, so the region list that feeds
 * the theory and the test bodies see the same loaded data. Some tests compare regions or languages
 * with one another, others check that the identifiers, keys and numbers of the game and service
 * settings fit together.
 */
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Services;
using Quillory.Services.Backend;
using Quillory.Services.Content;

namespace Quillory.Tests.Services;

/// <summary>The settings that the game ships with.</summary>
public sealed class ShippedSettingsTests
{
    /// <summary>
    /// Has to stand before Settings, because static fields are initialised in the order of the text
    /// and Settings is built from it.
    /// </summary>
    private static readonly ContentFolder Content = new(Fixture.Path("../../../content"));
    private static readonly GameSettings Settings = new(Content, new ServiceOptions());

    public static TheoryData<int> Regions => [.. Settings.Regions.Select(region => region.Id)];

    [Theory, MemberData(nameof(Regions))]
    public void Every_picture_and_document_of_a_region_is_there(int region)
    {
        // A region's settings come as JSON, and the conversion to GlobalConfig gives the typed
        // view that the game's configuration is checked through.
        var config = Settings.For(region).ToObject<GlobalConfig>()!;
        var home = config.HomeViewConfig.RegisterLayout;
        // The agreement's path is a format string, so it is filled with an empty first argument
        // and the configured version before it is looked up on disk.
        string?[] files =
        [
            config.InstructionConfig.Url, string.Format(config.RegistrationConfig.AgreementBaseUrl, "", config.RegistrationConfig.AgreementVersion),
            home.Banner.Image, home.ButtonLeft.Image, home.ButtonMiddle.Image, home.ButtonRight.Image, config.GoldenQuestionConfig.LogoUrl,
            .. config.GoldenQuestionConfig.Symbols!.Select(symbol => symbol.Url), .. config.HowToPlayConfig.Select(entry => entry.Image),
        ];
        // A setting left null fails too: the joined path is then the media folder itself, which
        // File.Exists does not accept. The path is passed as the message so that a failure names
        // it.
        Assert.All(files, file => Assert.True(File.Exists(Path.Join(Content.Media, file)), file));
        Assert.Equal(Settings.For(1).ToObject<GlobalConfig>()!.HowToPlayConfig.Count, config.HowToPlayConfig.Count);
    }

    [Fact]
    public void A_translation_changes_texts_alone()
    {
        var (english, german) = (Settings.For(1).ToObject<GlobalConfig>()!, Settings.For(12).ToObject<GlobalConfig>()!);
        Assert.Equal("documents/de/rules.pdf", german.InstructionConfig.Url);
        Assert.Equal("Frühstück ans Bett", german.GoldenQuestionConfig.Symbols!.Single(symbol => symbol.Id == "breakfast").Name);
        // Compared as sequences, so the symbols must also stand in the same order in both
        // languages.
        Assert.Equal(english.GoldenQuestionConfig.Symbols!.Select(symbol => symbol.PrizeTypeId), german.GoldenQuestionConfig.Symbols!.Select(symbol => symbol.PrizeTypeId));
    }

    [Fact]
    public void Every_language_translates_the_same_texts()
    {
        // German is the yardstick: another language fails for a text too many, a text too few or a
        // different order.
        Assert.All(Languages.Translations, language => Assert.Equal(Texts("de"), Texts(language)));

        // Takes the paths of the leaf values, such as "A.B[0]", and leaves the values out, so
        // differing translations still compare equal.
        static IEnumerable<string> Texts(string language) => JObject.Parse(File.ReadAllText(Content.PathOf("config", $"game.{language}.json")))
            .Descendants().OfType<JValue>().Select(text => text.Path);
    }

    /// <summary>
    /// Presence has to match in both directions: a letter with "message_title" needs
    /// "message_title_de", and one without it must not have the translated key either.
    /// </summary>
    [Fact]
    public void Every_letter_has_all_languages() => Assert.All(Settings.Services.Inbox, letter => Assert.All(Languages.Translations, language =>
        Assert.All(new[] { "message_title", "message_body", "action_button" }, text => Assert.Equal(letter.Fields.ContainsKey(text), letter.Fields.ContainsKey($"{text}_{language}")))));

    [Fact]
    public void The_games_numbers_are_complete()
    {
        var config = Settings.For(1).ToObject<GlobalConfig>()!;
        var times = config.TurnTimesConfig;
        // The keys are the numbers of sides as text. Both comparisons are strict, so equal times
        // for two speeds fail, and a missing key throws.
        Assert.All(new[] { "2", "3", "4", "5", "6" }, sides =>
            Assert.True(times.FastTurnTimes[sides] < times.NormalTurnTimes[sides] && times.NormalTurnTimes[sides] < times.SlowTurnTimes[sides]));
        Assert.Equal(4, config.PointsGameConfig.RewardPoints.Count(reward => reward.Value > 0));
        Assert.All(new[] { config.FinalRoundConfigs.Junior, config.FinalRoundConfigs.Teen, config.FinalRoundConfigs.Adult }, age => Assert.NotEmpty(age.QuestionsCounter));
        Assert.Equal(config.JackpotConfig.Symbols!.Select(symbol => symbol.Id), config.JackpotConfig.SymbolWinProbabilities!.Select(chance => chance.Id));
        // Goes one way: a prize without a symbol fails, while a symbol without a prize is allowed.
        Assert.All(Settings.Services.GoldenQuestion.Prizes, prize => Assert.Contains(config.GoldenQuestionConfig.Symbols!, symbol => symbol.PrizeTypeId == prize.Id));
        Assert.All(Settings.Services.Inbox, message => Assert.Contains((string)message.Fields["audience"]!, Settings.Services.RemoteConfiguration.Keys));
    }
}
