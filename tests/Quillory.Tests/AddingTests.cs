/*
 * Checks that each bonus game, kind of ring question and language is registered in the various
 * places that have to know it. Each test builds the real models and screens, or the real texts and
 * settings, and pairs a condition with the name of a place for each thing to check. Lacking turns
 * the conditions that fail into sentences, and NothingLacks fails the test with all of them at
 * once, so the message serves as a list of what is left to do.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Services;
using Quillory.Services.Backend;
using Quillory.Services.Content;
using Quillory.Shell;
using Quillory.Tests.Backend;
using Quillory.Tests.Content;

namespace Quillory.Tests;

/// <summary>What a new game, kind of question or language still lacks, by the places where it has to be named.</summary>
public sealed class AddingTests
{
    private static readonly GameSettings Shipped = new(new ContentFolder(Fixture.Path("../../content")), new ServiceOptions());
    /// <summary>
    /// Static fields are initialised in the order in which they are written, so this has to stay
    /// below Shipped.
    /// </summary>
    private static readonly GlobalConfig Config = Shipped.For(1).ToObject<GlobalConfig>()!;

    [Fact]
    public void Every_bonus_game_is_known_wherever_it_must_be()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        var sample = new SampleGame(device.Scene).Data;
        var boosts = BonusModels.AddTo(device.Scene);
        WishForEverything(new DebugOptions());
        // The same intro goes to BonusScreens and is searched below for each game's entry, so the
        // screens have to be added before the check.
        var intro = QuestionScreens.AddTo(device.Scene.Storyboard()).Intro;
        BonusScreens.AddTo(device.Scene.Storyboard(), intro);
        // The numbers count as present only when the shipped config gives something other than a
        // fresh GlobalConfig does. A game whose shipped numbers equal the defaults in code is
        // therefore reported, too.
        NothingLacks(device.Scene.All<IBonusModel>().SelectMany(game => Lacking(game.Id,
            (Config.BonusesConfig.Probabilities.Exists(chance => chance.Id == game.Id), "bonusesConfig in content/config/game.json: how often it comes"),
            (Serialization.SerializeObject(game.ConfigOf(Config, sample)) != Serialization.SerializeObject(game.ConfigOf(new(), sample)), "content/config/game.json: its numbers"),
            (boosts.IsForced(game.Id), "DebugOptions: the wish for it, to try it out"),
            (intro.BonusGames.Exists(entry => entry.Game == game), "BonusScreens: its screen"),
            (MayCome(game.Id), "BonusSelector: in which turns it may come"),
            (IsKept(game), "BonusData: its record, for a device that comes back"))));
    }

    /// <summary>
    /// Picks the wishes by reflection, so a new one is switched on without a change here, provided
    /// that it is a bool property in the category "Boosts".
    /// </summary>
    private static void WishForEverything(DebugOptions options)
    {
        foreach (var wish in typeof(DebugOptions).GetProperties().Where(wish => wish.GetCustomAttribute<CategoryAttribute>()?.Category == "Boosts" && wish.PropertyType == typeof(bool)))
            wish.SetValue(options, true);
    }

    /// <summary>
    /// Offers the selector this one bonus with probability 1, in a small game of each type in turn,
    /// and is content with the first type in which it gets chosen. The fixed seed makes each run
    /// draw the same numbers.
    /// </summary>
    private static bool MayCome(string id) => Enum.GetValues<Game.Type>().Any(type =>
    {
        var side = new Player { Name = "Ada" };
        var game = new GameData { GameType = type, Players = [side], CurrentPlayer = side, CurrentCategory = new CategoryData(), RoundsPlayed = 1 };
        return new BonusSelector(game, new BonusConfig { Probabilities = [new BonusProbability { Id = id, Probability = 1 }] }, new Random(5), new Log()).Select() is not null;
    });

    private static bool IsKept(IBonusModel game)
    {
        // The record's type is the first type argument of the model's direct base class, and it
        // needs a constructor without parameters. A model with another class in between would
        // throw here instead of being reported.
        var record = (BonusGameData)Activator.CreateInstance(game.GetType().BaseType!.GenericTypeArguments[0])!;
        return new BonusData(game.BonusType, record, false).GameData == record;
    }

    [Fact]
    public void Every_kind_of_ring_question_is_known_wherever_it_must_be()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        _ = new SampleGame(device.Scene);
        var models = RingModels.AddTo(device.Scene).Models;
        var screens = QuestionScreens.AddTo(device.Scene.Storyboard());
        RingScreens.AddTo(device.Scene.Storyboard(), screens);
        NothingLacks(models.SelectMany(model =>
        {
            var (type, sample) = (model.Type, RingQuestionStages.Samples.FirstOrDefault(question => question.RingType == model.Type.Key));
            // A missing sample is reported by its own line and by the one for SyncData, as IsKept
            // returns false for null. The line for RightAnswer lets it pass, and it exempts
            // MultipleChoiceImages as well.
            return Lacking(type.Id,
                (Config.RingsConfig.Probabilities.Exists(chance => chance.Id == type.Id), "ringsConfig in content/config/game.json: how often it comes"),
                (RingQuestions.Types.Any(written => written.Type == type.Key), "RingQuestions of the services: how it is written in content/"),
                (sample is not null, "RingQuestionStages.Samples: a question"),
                (sample is null || type == RingType.MultipleChoiceImages || RightAnswer.Of(new QuestionData { RingData = sample }) != "", "RightAnswer: what would have been right, in words"),
                (screens.Intro.RingQuestions.Exists(entry => entry.Question == model), "RingScreens: its screen"),
                (States.RingStates.Contains(type.View), "States.RingStates: its screen, for a device that comes back"),
                (IsKept(model, sample), "SyncData: its record, for a device that comes back"));
        }));
    }

    private static bool IsKept(IRingQuestionModel model, QuestionData.RingQuestionData? sample)
    {
        if (sample is null)
            return false;
        // The model takes its question as serialised text, as part of a config. Its state then
        // goes into a fresh SyncData and must come back under the view of the model's type.
        model.InitBonus(new RingConfigBase(60, Serialization.SerializeObject(sample)), false, 1);
        var sync = new SyncData();
        sync.SetRing(model.State);
        return sync.RingOn(model.Type.View) == model.State;
    }

    [Fact]
    public void Every_language_is_known_wherever_it_must_be()
    {
        using var backend = new TestBackend();
        var texts = new Localisation(AssetsFolder.PathOf("languages"));
        NothingLacks(texts.Languages.SelectMany(language =>
        {
            var culture = CultureInfo.GetCultureInfo(language.Culture);
            // English is excused from the last two checks but still needs a region. A culture such
            // as en-GB passes them without a look at the result.
            var isEnglish = culture.TwoLetterISOLanguageName == "en";
            return Lacking(language.Code,
                (Shipped.Regions.Any(region => region.Language == language.Code), "regionsConfig in content/config/game.json: its region"),
                (isEnglish || Languages.Of(language.Code) == culture.TwoLetterISOLanguageName, "Languages of the services: in which language its questions come"),
                (isEnglish || FirstOn(culture) == language.Code, "SettingsModel: the devices that start in it"));
        }));

        // The culture is set before DetectRegion runs, and the language is read after it. Two
        // languages that share a culture can't both pass, since one culture yields one language.
        string FirstOn(CultureInfo culture)
        {
            var settings = new SettingsModel(backend.Api, backend.Settings, texts, backend.Device) { DeviceCulture = culture };
            settings.DetectRegion();
            return settings.SelectedLanguage;
        }
    }

    /// <summary>
    /// The conditions are worked out before the call, so one that throws ends the test and hides
    /// the other gaps. Only the sentences are made lazily, when NothingLacks joins them.
    /// </summary>
    private static IEnumerable<string> Lacking(string name, params (bool IsThere, string Place)[] places) =>
        places.Where(place => !place.IsThere).Select(place => $"{name} isn't in {place.Place}");

    private static void NothingLacks(IEnumerable<string> lacking)
    {
        // Whole, where a list would be cut short.
        var all = string.Join('\n', lacking);
        Assert.True(all.Length == 0, all);
    }
}
