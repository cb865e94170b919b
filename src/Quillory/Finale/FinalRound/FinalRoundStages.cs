/*
 * Builds sample final rounds and marks the moment at which each is pictured. A stage method
 * describes its case in arguments to Open, which has Prepare put the game, its questions and the
 * three views into the scene, has Init configure the round, then sets the score and begins the
 * storyboard. Answering does the same and gives an answer once the entrance is over. Init reads
 * the current player from the game's data, so Prepare must have run before it.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Finale;

internal static class FinalRoundStages
{
    /// <summary>Seconds until taps count.</summary>
    private const float Entrance = 2.4f;

    /// <summary>
    /// The right answer stands second in each entry, after the question, so that Samples can put it
    /// into Answer1 and name "A" as correct throughout.
    /// </summary>
    private static readonly (string Question, string Right, string Wrong)[] Questions =
    [
        ("Which is bigger?", "Elephant", "Mouse"), ("What do bees make?", "Honey", "Cheese"), ("Which one flies?", "Eagle", "Pig"),
        ("What comes after Tuesday?", "Wednesday", "Monday"), ("Which planet do we live on?", "Earth", "Mars"),
    ];

    /// <summary>Every right answer is "A".</summary>
    internal static List<QuestionData> Samples() => [.. Questions.Select((entry, number) => new QuestionData
    {
        QuestionMasterID = 5000 + number, AgeID = "1,2,3", Question = entry.Question, Answer1 = entry.Right, Answer2 = entry.Wrong, CorrectAnswer = "A", HigherPriority = 1,
    })];

    /// <summary>
    /// The questions argument sets only the configured count; the game's own list holds the five
    /// samples, or the single question given here.
    /// </summary>
    private static FinalRoundQuestionView Open(
        Scene scene, int questions = 5, int time = 60, int right = 0, int sides = 3, Game.Type type = Game.Type.Standard, QuestionData? question = null)
    {
        var view = Prepare(scene, sides, type, question);
        Init(scene, questions, time);
        // Set after Init, which is handed no score, and before Begin, so that the view opens with
        // these answers already counted.
        scene.Get<FinalRoundModel>().FinalRoundData!.TotalCorrectAnswer = right;
        scene.Get<UIStoryboard>().Begin();
        return view;
    }

    /// <summary>
    /// The one entry in QuestionsCounter is the count for this round. The current player's id is
    /// passed along with isHost, so the scene needs a game with a current player.
    /// </summary>
    internal static void Init(Scene scene, int questions, int time) => scene.Get<FinalRoundModel>().InitFinalRound(
        new FinalRoundConfigs { Adult = new() { Time = time, QuestionsCounter = [questions] } }, isHost: true, scene.Get<GameModel>().GameData!.CurrentPlayer.UserId);

    /// <summary>Every right answer is "A".</summary>
    internal static FinalRoundQuestionView Prepare(Scene scene, int sides = 3, Game.Type type = Game.Type.Standard, QuestionData? question = null)
    {
        var game = new SampleGame(scene, sides, type: type);
        game.Data.IsFinalRound = true;
        // A given question replaces the samples and keeps its own correct answer, as the "B" in
        // LongGerman does.
        game.Data.UnansweredFinalRoundQuestions = question is not null ? [question] : Samples();
        var storyboard = scene.Storyboard();
        var view = storyboard.AddView(new FinalRoundQuestionView());
        // The question view leaves by these two segues, so both get a target here, before the
        // storyboard begins.
        view.SegueToTimesUpView.targetView = storyboard.AddView(new TimesUpView());
        view.SegueToWinningView.targetView = storyboard.AddView(new WinningView());
        storyboard.initialView = view;
        return view;
    }

    private static void Answering(Scene scene, string letter, int right, int questions = 5)
    {
        var view = Open(scene, questions, right: right);
        // An answer given sooner would fall into the time in which taps don't count yet. Stages
        // that answer therefore add to Entrance the seconds since the answer.
        scene.Root.Life.After(Entrance, () => view.AnswerQuestion(letter));
    }

    [Stage(PictureAfter = Entrance)] static void Question(Scene scene) => Open(scene, right: 2);
    [Stage(PictureAfter = 0.95f)] static void ComesIn(Scene scene) => Open(scene);
    [Stage(PictureAfter = Entrance + 0.72f)] static void LastSeconds(Scene scene) => Open(scene, 8, time: 9, right: 7, sides: 6, type: Game.Type.Points);
    [Stage(PictureAfter = Entrance + 1.6f)] static void Right(Scene scene) => Answering(scene, "A", right: 1);
    [Stage(PictureAfter = Entrance + 1.4f)] static void Wrong(Scene scene) => Answering(scene, "B", right: 3);
    /// <summary>
    /// Four are right already and Open asks for five by default, so this "A" is the last one
    /// needed. The picture is taken at 2.4 + 2.5 = 4.9 seconds.
    /// </summary>
    [Stage(PictureAfter = Entrance + 2.5f)] static void Won(Scene scene) => Answering(scene, "A", right: 4);
    [Stage(PictureAfter = 4.5f)] static void TimeIsUp(Scene scene) => Open(scene, time: 3, right: 3);

    [Stage(PictureAfter = Entrance)]
    static void LongGerman(Scene scene)
    {
        // The language comes before Open, so that the views are built and begun with it.
        scene.Get<Localisation>().CurrentLanguage = "DE";
        Open(scene, 10, right: 6, question: new QuestionData
        {
            QuestionMasterID = 1, AgeID = "1,2,3", CorrectAnswer = "B", HigherPriority = 1, Question = "Wer hat das erste Telefon gebaut, mit dem man wirklich miteinander sprechen konnte?",
            Answer1 = "Ein Hufschmied aus Oberammergau", Answer2 = "Am späten Nachmittag",
        });
    }
}
