/*
 * Turns a tester's wishes into writes to the scene's models and calls on its controllers and
 * views. A switch keeps its value in its own backing field, hands it to a model through Set, and
 * then raises PropertyChanged so that a listener can show the new value. The field is not read
 * back from the model, so the two can differ once the model changes its flag by itself;
 * OverrideJackpotResult is different, as it reads the model directly. Some commands run through
 * InGame, which only logs a line while there is no GameData.
 */
using System.ComponentModel;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>What a tester can force: every property and method with a category stands in the <see cref="DebugPanel"/>.</summary>
/// <remarks>Most are wishes for the next time. The game forgets them once it has fulfilled them, while the panel still shows them: off and on again makes a new wish.</remarks>
public sealed class DebugOptions : SceneObject, INotifyPropertyChanged
{
    /// <summary>
    /// Constants, because an attribute takes nothing else. The panel groups by this text and shows
    /// it as the heading, so members stand together only if their texts are identical.
    /// </summary>
    private const string Gameplay = "Gameplay", Boosts = "Boosts", Bomb = "Boosts - Quizbomb Reward", Wheel = "Boosts - Spinwheel Reward",
        Jackpot = "Boosts - Jackpot Reward", Rings = "Rings", Alone = "Activities alone", Music = "Music", Video = "Video";

    /// <summary>
    /// Asks the current scene at every read and keeps nothing, so it follows a change of scene.
    /// </summary>
    public static DebugOptions Current => Scene.Current.Get<DebugOptions>();

    /// <summary>
    /// Carries the name of the property, which the panel compares with the member names it found by
    /// reflection.
    /// </summary>
    public event PropertyChangedEventHandler? PropertyChanged;

    /// <summary>
    /// This model and the ones below are looked up at each use, not in a constructor, so they only
    /// have to be in the scene by the time an option is used.
    /// </summary>
    private GameModel Game => Scene.Get<GameModel>();
    private BoostsModel BoostsModel => Scene.Get<BoostsModel>();
    private QuizBombModel QuizBomb => Scene.Get<QuizBombModel>();
    private SpinWheelModel SpinWheel => Scene.Get<SpinWheelModel>();
    private BonusJackpotModel JackpotModel => Scene.Get<BonusJackpotModel>();

    /// <summary>
    /// StartFinalRound runs only if InGame finds GameData; otherwise the tester gets a line in the
    /// log.
    /// </summary>
    [Category(Gameplay)]
    public void ForceFinalRound() => InGame(() =>
    {
        Scene.Log.Information("Forcing final round");
        Scene.Get<GameController>().StartFinalRound();
    });

    /// <summary>
    /// Goes through the PhotonController instead of the GameController, and without the InGame
    /// check.
    /// </summary>
    [Category(Gameplay)]
    public void ForceRoundComplete()
    {
        Scene.Log.Information("Forcing the round's completion");
        Scene.Get<PhotonController>().SendRoundCompleted();
    }

    /// <summary>
    /// Gets there through the GameController's GameOver, so a change to that method also changes
    /// what this button does.
    /// </summary>
    [Category("Golden Question")]
    public void ForceGoldenQuestion() => InGame(() =>
    {
        Scene.Log.Information("Forcing golden question");
        Scene.Get<GameController>().GameOver();
    });

    /// <summary>
    /// An enum instead of a switch: each tap in the panel moves on to the next filter and hands it
    /// to the game model.
    /// </summary>
    [Category("Question Sorting")] public QuestionFilter.FilterType QuestionFilterEnum { get; set => Set(ref field, value, filter => Game.QuestionTypeFilter = filter); }

    [Category("Question Content")]
    public void LogAllCategories()
    {
        // One pattern catches three cases: no game, no categories, or fewer than a game needs.
        // Past it, every index used in the loop is within the list.
        if (Game.GameData?.Categories is not { Count: >= CategoriesModel.CategoriesOfAGame } categories)
        {
            Scene.Log.Information("Categories not available: start a game first");
            return;
        }
        Scene.Log.Information("Categories of the game:");
        // Slots are counted from 1 for the reader of the log while the list starts at 0, so slot 1
        // prints categories[0].
        for (var slot = 1; slot <= CategoriesModel.CategoriesOfAGame; slot++)
            Scene.Log.Information($"  {slot}: ({categories[slot - 1].Id}) {categories[slot - 1].Category}");
    }

    /// <summary>
    /// The boost switches are independent: turning one on leaves the fields of the others as they
    /// are, so several can be on together.
    /// </summary>
    [Category(Boosts)] public bool OverrideSpinTheWheel { get; set => Set(ref field, value, isOn => BoostsModel.SpinTheWheelBoost = isOn); }
    [Category(Boosts)] public bool OverrideJackpot { get; set => Set(ref field, value, isOn => BoostsModel.JackpotBoost = isOn); }
    [Category(Boosts)] public bool OverrideQuizBomb { get; set => Set(ref field, value, isOn => BoostsModel.QuizBombBoost = isOn); }
    [Category(Boosts)] public bool OverridePitfall { get; set => Set(ref field, value, isOn => BoostsModel.PitfallBoost = isOn); }
    [Category(Boosts)] public bool OverridePointsGrab { get; set => Set(ref field, value, isOn => BoostsModel.PointsGrabBoost = isOn); }
    [Category(Boosts)] public bool OverridePreQuestion { get; set => Set(ref field, value, isOn => BoostsModel.PreQuestionBoost = isOn); }

    /// <summary>"lose", or the id of a symbol; empty again once the jackpot has used it.</summary>
    [Category(Boosts)]
    public string OverrideJackpotResult
    {
        // The model's null, which means no result is forced, becomes an empty text because the
        // property is not nullable.
        get => JackpotModel.OverrideResult ?? "";
        // There is no backing field here; both values go straight to the model. OverrideBonus is
        // set to true with any text, also an empty one.
        set
        {
            (JackpotModel.OverrideBonus, JackpotModel.OverrideResult) = (true, value);
            // Called by hand because this setter does not go through Set. Within a setter the
            // caller's name is that of the property, here OverrideJackpotResult.
            Changed();
        }
    }

    /// <summary>
    /// Flags of the bomb's own model, separate from OverrideQuizBomb above, which is a flag of the
    /// BoostsModel.
    /// </summary>
    [Category(Bomb)] public bool OverrideQuizBombWinAssist { get; set => Set(ref field, value, isOn => QuizBomb.OverrideWinAssists = isOn); }
    [Category(Bomb)] public bool OverrideQuizBombWinGoToRing { get; set => Set(ref field, value, isOn => QuizBomb.OverrideWinGoToRing = isOn); }
    [Category(Bomb)] public bool OverrideQuizBombLossAssist { get; set => Set(ref field, value, isOn => QuizBomb.OverrideLossAssists = isOn); }

    [Category(Wheel)] public bool OverrideSpinWheelWinAssists { get; set => Set(ref field, value, isOn => SpinWheel.OverrideWinAssists = isOn); }
    [Category(Wheel)] public bool OverrideSpinWheelWinGoToRing { get; set => Set(ref field, value, isOn => SpinWheel.OverrideWinGoToRing = isOn); }
    [Category(Wheel)] public bool OverrideSpinWheelBadLuck { get; set => Set(ref field, value, isOn => SpinWheel.OverrideBadLuck = isOn); }

    /// <summary>
    /// Win and loss are two separate flags, and neither setter clears the field of the other.
    /// </summary>
    [Category(Jackpot)] public bool OverrideJackpotWin { get; set => Set(ref field, value, isOn => JackpotModel.OverrideWin = isOn); }
    [Category(Jackpot)] public bool OverrideJackpotLoss { get; set => Set(ref field, value, isOn => JackpotModel.OverrideLoss = isOn); }

    /// <summary>
    /// The ring switches differ only in the RingType they hand to RingsModel.Force; on passes true
    /// for that type and off passes false.
    /// </summary>
    [Category(Rings)] public bool OverrideMultipleChoiceText { get; set => SetRing(ref field, value, RingType.MultipleChoiceText); }
    [Category(Rings)] public bool OverrideSingleChoiceText { get; set => SetRing(ref field, value, RingType.SingleChoiceText); }
    [Category(Rings)] public bool OverrideMultipleChoiceImages { get; set => SetRing(ref field, value, RingType.MultipleChoiceImages); }
    [Category(Rings)] public bool OverrideSliderRange { get; set => SetRing(ref field, value, RingType.SliderRange); }
    [Category(Rings)] public bool OverrideDragAndOrder { get; set => SetRing(ref field, value, RingType.DragAndOrder); }
    [Category(Rings)] public bool OverrideDragAndMatch { get; set => SetRing(ref field, value, RingType.DragAndMatch); }

    // One activity alone, without a game.
    [Category(Alone)] public void GrabBucksInitTest() => Scene.Get<ActivityTestView>().ShowBonus("GrabBucks");
    /// <summary>
    /// The text selects the bonus inside ActivityTestView, so it has to stay in step with the names
    /// used there; the compiler does not check it.
    /// </summary>
    [Category(Alone)] public void JackpotInitTest() => Scene.Get<ActivityTestView>().ShowBonus("Jackpot");
    [Category(Alone)] public void PitfallInitTest() => Scene.Get<ActivityTestView>().ShowBonus("Pitfall");
    [Category(Alone)] public void QuizBombInitTest() => Scene.Get<ActivityTestView>().ShowBonus("QuizBomb");
    [Category(Alone)] public void SpinWheelInitTest() => Scene.Get<ActivityTestView>().ShowBonus("SpinWheel");
    [Category(Alone)] public void FinalRoundTest() => Scene.Get<ActivityTestView>().ShowFinalRound();
    [Category(Alone)] public void DragAndMatchTest() => Scene.Get<ActivityTestView>().ShowRing(RingType.DragAndMatch);
    [Category(Alone)] public void DragAndOrderTest() => Scene.Get<ActivityTestView>().ShowRing(RingType.DragAndOrder);
    [Category(Alone)] public void MultipleChoiceImagesTest() => Scene.Get<ActivityTestView>().ShowRing(RingType.MultipleChoiceImages);
    [Category(Alone)] public void MultipleChoiceTextTest() => Scene.Get<ActivityTestView>().ShowRing(RingType.MultipleChoiceText);
    [Category(Alone)] public void SingleChoiceTextTest() => Scene.Get<ActivityTestView>().ShowRing(RingType.SingleChoiceText);
    [Category(Alone)] public void SliderRangeTest() => Scene.Get<ActivityTestView>().ShowRing(RingType.SliderRange);

    /// <summary>
    /// The initial true goes straight into the backing field without running the setter, so the
    /// ThumbnailsModel hears nothing until the first change. The first tap in the panel therefore
    /// sends false.
    /// </summary>
    [Category("Thumbnails")] public bool OverrideUsePersistentCache { get; set => Set(ref field, value, isOn => Scene.Get<ThumbnailsModel>().UsePersistentCache = isOn); } = true;
    /// <summary>
    /// Find may give null, and then nothing is shown, even with a game running.
    /// </summary>
    [Category("Set Players Data")] public void SetPlayersData() => InGame(() => Scene.Find<WinningTestView>()?.Show());
    [Category("Set Players Data")] public bool BypassShufflePlayers { get; set => Set(ref field, value, isOn => Game.BypassShufflingOfPlayersOption = isOn); }
    [Category("ControllerView")] public bool OverrideUseControllerView { get; set => Set(ref field, value, isOn => Scene.Get<QuestionView>().overrideUseControllerView = isOn); }

    /// <summary>
    /// Has no model to forward to: the choice only waits here until PlayMusic reads it.
    /// </summary>
    [Category(Music)] public CharacterData.CharacterName CharacterMusic { get; set => Set(ref field, value); } = CharacterData.CharacterName.Tamsk;

    [Category(Music)]
    public void PlayMusic()
    {
        // Comes first so that music already playing does not go on beneath the new piece.
        AudioController.Instance.StopAllMusic();
        AudioController.Instance.PlayWinningMusic(CharacterMusic);
    }

    [Category("Messages")]
    public void CopyLastMessageToClipBoard()
    {
        // Null and empty content both fail the pattern, which leaves the clipboard as it was.
        if (Scene.Get<PushNotificationModel>().GetLastNotificationContent() is { Length: > 0 } content)
            Scene.Platform.Clipboard = content;
    }

    [Category("Messages")] public void ClearInbox() => new Inbox(Scene.Get<FileWriter>(), Scene.Log).DeleteAll();

    [Category("LogoutGame")] public void Logout() => Game.LogoutGame();
    [Category("Show Rate App")] public void ShowRateApp() => Scene.Get<WinningView>().ShowReviewPopup();
    [Category("Out Of Question")] public bool SetCategoryOutOfQuestion { get; set => Set(ref field, value, isOn => Game.SetCategoryOutOfQuestion = isOn); }

    /// <summary>To the clipboard, and into a mail.</summary>
    [Category("Global Config")]
    public void GetGlobalConfig()
    {
        // If there is no configuration yet, Json.NET writes the text "null", and that is what gets
        // copied and mailed.
        var json = JsonConvert.SerializeObject(GlobalConfigModel.GlobalConfig, Formatting.Indented);
        Scene.Platform.Clipboard = json;
        Scene.Log.Information("Global config copied to clipboard:");
        // Escaping keeps spaces, line breaks and ampersands of the JSON from breaking up the
        // address; the subject, for one, becomes Global%20Config.
        Scene.Platform.OpenBrowser($"mailto:?subject={Uri.EscapeDataString("Global Config")}&body={Uri.EscapeDataString(json)}");
    }

    [Category(Video)]
    public void LoadGoldenQuestionIntroVideo() =>
        Scene.Get<VideoController>().LoadGoldenQuestionIntroVideo("goldenQuestionIntro.video", "storage/game_setting/GoldenQuestion/Golden_Question_Intro.mp4");

    [Category(Video)]
    public void LoadGoldenQuestionWinVideo() =>
        Scene.Get<VideoController>().LoadGoldenQuestionWinVideo("goldenQuestionWin.video", "storage/game_setting/GoldenQuestion/Golden_Question_Win.mp4");

    /// <summary>
    /// Checks at the moment of the call, then runs the action at once on the same thread; nothing
    /// is kept for a later game.
    /// </summary>
    private void InGame(Action act)
    {
        if (Game.GameData is null)
            Scene.Log.Information("There is no game: start one first");
        else
            act();
    }

    /// <summary>
    /// The name has to be handed on explicitly. Without it, Set would receive "SetRing" as its
    /// caller, and the panel would find no value to refresh under that name.
    /// </summary>
    private void SetRing(ref bool field, bool value, RingType type, [CallerMemberName] string name = "") =>
        Set(ref field, value, isOn => Scene.Get<RingsModel>().Force(type, isOn), name);

    /// <summary>
    /// The order matters: the field is written before the event, so a listener that reads the
    /// property gets the new value. Equal values are not filtered out, so setting true twice
    /// forwards it twice. Turning on OverridePitfall writes true to the field, then to
    /// BoostsModel.PitfallBoost, and then reports "OverridePitfall".
    /// </summary>
    private void Set<T>(ref T field, T value, Action<T>? forward = null, [CallerMemberName] string name = "")
    {
        field = value;
        forward?.Invoke(value);
        Changed(name);
    }

    /// <summary>
    /// The name defaults to that of the calling member; without listeners nothing happens.
    /// </summary>
    private void Changed([CallerMemberName] string name = "") => PropertyChanged?.Invoke(this, new(name));
}
