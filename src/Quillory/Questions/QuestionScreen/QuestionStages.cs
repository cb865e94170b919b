/*
 * Sets up sample games on the question screen, each as a stage with the second at which it is
 * pictured. Open asks a question in a SampleGame and then shows the screen; Answering and Using go
 * on from there and tap an answer or an assist once Entrance has passed. Play instead keeps going:
 * the segues out of the question lead to AnotherQuestion, which asks the next sample and returns
 * to the same view.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Questions;

internal static class QuestionStages
{
    /// <summary>Seconds until the whole question is there.</summary>
    private const float Entrance = 4.5f;

    /// <summary>
    /// The only sample here with a hint. ShowExplanation opens the explanation for a question with
    /// a hint and the result overlay for one without, so the Explanation stage needs this one and
    /// Result needs a question such as Octopus.
    /// </summary>
    public static readonly QuestionData Japan = new()
    {
        QuestionMasterID = 1, CategoryID = 3, Question = "Which country does this flag belong to?", ImageURL = "our-planet/flag-jp.png", FileType = QuestionData.FileTypeImage,
        Answer1 = "China", Answer2 = "Japan", Answer3 = "Sweden", Answer4 = "France", CorrectAnswer = "B", TimeAllowed = 30,
        Hint = "The red disc stands for the sun: the Japanese name of Japan means \"origin of the sun\".",
    };

    public static readonly QuestionData Octopus = new()
    {
        QuestionMasterID = 2, CategoryID = 1, Question = "How many hearts does an octopus have?",
        Answer1 = "One", Answer2 = "Two", Answer3 = "Three", Answer4 = "Eight", CorrectAnswer = "C", TimeAllowed = 30,
    };

    public static readonly QuestionData Swan = new()
    {
        QuestionMasterID = 4, CategoryID = 4, Question = "Which ballet does this music come from?", SoundURL = "sound-and-music/swan-lake.mp3", FileType = QuestionData.FileTypeSound,
        Answer1 = "Swan Lake", Answer2 = "The Nutcracker", Answer3 = "Sleeping Beauty", Answer4 = "Cinderella", CorrectAnswer = "A", TimeAllowed = 30,
    };

    public static readonly QuestionData Triangle = new()
    {
        QuestionMasterID = 5, CategoryID = 5, Question = "Which formula, with a² + b² = c² in mind, gives the area of a circle?",
        Answer1 = "2πr", Answer2 = "πr²", Answer3 = "4πr³", Answer4 = "H₂O", CorrectAnswer = "B", TimeAllowed = 30,
    };

    public static readonly QuestionData LongGerman = new()
    {
        QuestionMasterID = 3, CategoryID = 2, TimeAllowed = 30, ImageURL = "our-planet/eiffel.png", FileType = QuestionData.FileTypeImage,
        Question = "Welche Geschwindigkeitsbegrenzung galt auf den meisten Landstraßen außerhalb geschlossener Ortschaften, bevor im Jahr 1972 die heutige Regelung eingeführt wurde?",
        Answer1 = "Überhaupt keine Höchstgeschwindigkeit", Answer2 = "Einhundertzwanzig Kilometer pro Stunde", Answer3 = "Nur die Richtgeschwindigkeit für Lkw", Answer4 = "Achtzig, bei Regen aber nur fünfzig km/h",
        CorrectAnswer = "A",
    };

    /// <summary>
    /// The question is asked, and the change handed on with it, before the view is built, so the
    /// screen starts on a game that already has its question. A stage bends the game through the
    /// change instead of altering the shared samples.
    /// </summary>
    private static QuestionView Open(Scene scene, QuestionData question, Action<GameData>? change = null, int sides = 3, int rings = 3, Game.Type type = Game.Type.Standard)
    {
        new SampleGame(scene, sides, rings, type).Ask(question, change);
        return ShowQuestion(scene);
    }

    /// <summary>
    /// Makes the question the initial view, so a stage starts there without passing through choice
    /// and intro, although AddTo adds those too. The game must have been asked its question before
    /// this call.
    /// </summary>
    internal static QuestionView ShowQuestion(Scene scene)
    {
        var storyboard = scene.Storyboard();
        var view = QuestionScreens.AddTo(storyboard).Question;
        storyboard.initialView = view;
        storyboard.Begin();
        return view;
    }

    /// <summary>A game of nothing but questions, on and on.</summary>
    [Stage(PictureAfter = Entrance)]
    static void Play(Scene scene)
    {
        var game = new SampleGame(scene, type: Game.Type.Points);
        game.Ask(Japan);
        var view = ShowQuestion(scene);
        var next = scene.Get<UIStoryboard>().AddView(new AnotherQuestion(game, view));
        // These roads all end in the same place, so whether the turn goes on, passes to another
        // player or would leave for the leaderboard, the next sample follows.
        foreach (var road in new[] { view.SegueToSelectQuestionView, view.SeguetoLeaderboasrdView, view.SegueToQuestionIntroView, view.SegueToFinalRoundView })
            road.targetView = next;
    }

    private sealed class AnotherQuestion(SampleGame game, QuestionView view) : UIView
    {
        private static readonly QuestionData[] Questions = [Japan, Octopus, Swan, Triangle, LongGerman];
        /// <summary>
        /// Counts the visits. Play has asked Japan already, so the count goes up before it is used:
        /// the first visit takes index 1, Octopus, with the id 2 + 100 = 102. The fifth takes 5 % 5
        /// = 0, Japan again, with 1 + 500 = 501.
        /// </summary>
        private int asked;

        public override void ViewAppeared()
        {
            base.ViewAppeared();
            // The same question a second time would count for nothing.
            game.Ask(Questions[++asked % Questions.Length], data => data.CurrentQuestion!.QuestionMasterID += 100 * asked);
            new UISegue(this).Perform(view);
        }
    }

    private static void After(Scene scene, float seconds, Action action) => scene.Root.Life.After(seconds, action);

    /// <summary>
    /// The tap waits for Entrance and then takes the same way as a player's, so AnswerQuestion may
    /// still turn it down, for instance when an answer is already recorded.
    /// </summary>
    private static void Answering(Scene scene, QuestionData question, string letter, Action<GameData>? change = null, Game.Type type = Game.Type.Standard)
    {
        var view = Open(scene, question, change, type: type);
        After(scene, Entrance, () => view.AnswerQuestion(letter));
    }

    private static void Using(Scene scene, QuestionData question, Action<QuestionView> useAssist)
    {
        var view = Open(scene, question);
        After(scene, Entrance, () => useAssist(view));
    }

    [Stage(PictureAfter = Entrance)] static void Picture(Scene scene) => Open(scene, Japan);
    [Stage(PictureAfter = Entrance)] static void TextOnly(Scene scene) => Open(scene, Octopus, sides: 6, rings: 6, type: Game.Type.Points);
    [Stage(PictureAfter = Entrance)] static void Sound(Scene scene) => Open(scene, Swan);
    [Stage(PictureAfter = Entrance)]
    static void Video(Scene scene)
    {
        // Octopus has no media of its own. Only its file type is changed, and the stage loads a
        // clip itself and hands the texture to the view as a finished load.
        var view = Open(scene, Octopus, game => game.CurrentQuestion!.FileType = QuestionData.FileTypeVideo);
        var player = scene.Get<VideoModel>().QuestionVideoPlayer;
        player.LoadAndPrepareFromAddressable("Splash", texture =>
        {
            view.OnLoadQuestionVideoSuccessfull(texture);
            // Not earlier than it is seen.
            After(scene, Entrance - 0.5f, player.Play);
        }, scene.Log.Error);
    }

    [Stage(PictureAfter = Entrance)] static void LongTexts(Scene scene) => Open(scene, LongGerman, game => game.CurrentPlayer = game.Players[2], rings: 6);
    [Stage(PictureAfter = Entrance)] static void Superscript(Scene scene) => Open(scene, Triangle, game => game.CurrentCategory!.IsRandom = true);
    [Stage(PictureAfter = Entrance)] static void LastSeconds(Scene scene) => Open(scene, Octopus, game => game.TurnTimer = 8);
    [Stage(PictureAfter = Entrance + 0.7f)] static void Selected(Scene scene) => Answering(scene, Japan, "B");
    /// <summary>
    /// Leaves 4.15 seconds after the tap for the judging second, the suspense and the 0.1 seconds
    /// before the verdict. A change to one of those times in QuestionView moves what this picture
    /// catches.
    /// </summary>
    [Stage(PictureAfter = Entrance + 4.15f)] static void Correct(Scene scene) => Answering(scene, Japan, "B", type: Game.Type.Points);
    [Stage(PictureAfter = Entrance + 4.15f)] static void Wrong(Scene scene) => Answering(scene, Japan, "D");
    [Stage(PictureAfter = Entrance + 7)] static void Explanation(Scene scene) => Answering(scene, Japan, "B");
    [Stage(PictureAfter = Entrance + 7)] static void Result(Scene scene) => Answering(scene, Octopus, "A");
    [Stage(PictureAfter = Entrance + 0.6f)] static void FiftyFifty(Scene scene) => Using(scene, Japan, view => view.ButtonFiftyFiftyAssistTapped());
    [Stage(PictureAfter = Entrance + 3.2f)] static void TimeIsUp(Scene scene) => Open(scene, Japan, game => game.TurnTimer = 0);
    /// <summary>
    /// Calls the award directly over an open question, so no answer has to win it first. The
    /// picture comes at 2 seconds, before Entrance is over.
    /// </summary>
    [Stage(PictureAfter = 2)] static void AssistsWon(Scene scene)
    {
        Open(scene, Octopus);
        After(scene, 0.1f, () => AssistsAwardedView.Instance.AnimateView(null));
    }
}
