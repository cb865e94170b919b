/*
 * Plays scripted turns of the running game and records them as captioned videos, one for each pair
 * of film and language in captions.json. All reads the captions, filters them and starts a table,
 * a stage and a camera per film; it then runs the film's script on that stage and finishes the
 * camera with music. The scripts act through the stage while something is to be seen, and directly
 * through seat and table to get past stretches that are not filmed. Say is given no text, so a
 * script's Say calls and the captions of its film must be changed together.
 */
using Newtonsoft.Json;
using Quillory.Finale;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;

namespace Quillory.Tests.DevTools;

/// <summary>Films the how-to-play videos in the running game. Runs only when asked for, by content/media/how-to-play/film.</summary>
public sealed class HowToPlayFilms
{
    private static readonly Dictionary<string, string> Regions = new() { ["en"] = "UK", ["de"] = "DE", ["fr"] = "FR", ["it"] = "IT", ["es"] = "ES", ["nl"] = "NL" };
    /// <summary>
    /// The keys are the film names in captions.json. A name or language there without an entry here
    /// or in Regions ends its film with a KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<string, Action<FilmStage>> Scripts = new() { ["turn"] = Turn, ["rings"] = Rings, ["final"] = Final };
    private static readonly string Media = Path.Join(Assets.FindFolder(), "../content/media");

    /// <summary>All, or those whose names contain what the environment names in FILMS.</summary>
    [Fact(Explicit = true)]
    public async Task All()
    {
        var captions = JsonConvert.DeserializeObject<Dictionary<string, Dictionary<string, string[]>>>(File.ReadAllText(Path.Join(Media, "how-to-play/captions.json")))!;
        // The match heeds case and runs over name and language together: "turn" picks that film in
        // each language, "-de" the German ones, "turn-de" a single film. Unset means "", which
        // each name contains.
        var wanted = Environment.GetEnvironmentVariable("FILMS") ?? "";
        var films =
            from film in captions
            from language in film.Value
            where $"{film.Key}-{language.Key}".Contains(wanted)
            select (Name: film.Key, Language: language.Key, Captions: language.Value);
        await Parallel.ForEachAsync(films, new ParallelOptions { MaxDegreeOfParallelism = 3 }, async (film, _) =>
        {
            await using var table = await AppTable.Start();
            var stage = new FilmStage(table, film.Captions);
            stage.Open(Regions[film.Language]);
            // The stage needs its camera before the script runs, because scripts call Camera.Cut.
            // Being declared after the table, the camera is also disposed before it.
            using var camera = stage.Camera = new FilmCamera(table.Host.Scene, Path.Join(Media, $"videos/how-to-play/{film.Name}-{film.Language}.mp4"));
            Scripts[film.Name](stage);
            camera.Finish(Path.Join(Media, "../../assets/music/select-question.ogg"));
        });
    }

    private static void Turn(FilmStage stage)
    {
        var seat = stage.Seat;
        stage.Say();
        stage.Tap(seat.Game.Categories[0].Category);
        stage.Film(0.6f);
        stage.Say();
        stage.FilmUntil(() => seat.Get<QuestionView>().InputActive);
        stage.Film(3.5f);
        stage.Tap(seat.Game.CurrentQuestion!.CorrectAnswer!);
        stage.FilmUntil(() => seat.Sees("Next"));
        stage.Say();
        stage.Tap("Next");
        stage.FilmUntil(() => seat.Get<SelectQuestionView>().InputActive);
        stage.Film(1.5f);

        // From here to the next Film the steps go to seat and table instead of the stage, so the
        // way into the second question is not filmed.
        stage.Camera.Cut();
        seat.Tap(seat.Game.Categories[4].Category);
        seat.WaitFor<QuestionView>(20);
        stage.Table.Advance(2);
        stage.Film(1.5f);
        // Gives a wrong answer whatever the question: "B" if "A" is right, otherwise "A".
        stage.Tap(seat.Game.CurrentQuestion!.CorrectAnswer == "A" ? "B" : "A");
        stage.FilmUntil(() => seat.Sees("Next"));
        stage.Say();
        stage.Tap("Next");
        stage.FilmUntil(() => seat.Get<SelectQuestionView>().InputActive);
        stage.Film(4);
    }

    private static void Rings(FilmStage stage)
    {
        var seat = stage.Seat;
        stage.Say();
        stage.Tap("RingQuestion");
        stage.FilmUntil(() => seat.Get<SelectRingQuestionView>().InputActive);
        stage.Say();
        var rings = seat.Get<RingsModel>();
        // The type is forced before the category is tapped, so that the question which then
        // arrives fills the model fetched below; the script waits for that model's HasRingData.
        rings.Force(RingType.SingleChoiceText);
        var model = seat.Get<RingSingleChoiceTextModel>();
        stage.Tap(seat.Game.Categories[2].Category);
        stage.FilmUntil(() => model.HasRingData);
        stage.Film(1.5f);
        stage.Say();
        stage.Film(1.5f);
        var question = model.State!.RingData!;
        // Answer holds indexes into Options, so the button is found by the text of the right
        // option, wherever it stands on the screen.
        stage.Tap(seat.Get<RingSingleChoiceTextView>().FindBelow<RingOptionButton>()
            .First(option => option.FindBelow<Text>().Any(text => text.Value == question.Options[question.Answer[0]])));
        stage.Say();
        stage.Tap("LockIn");
        stage.Film(2);
        stage.Say();
        stage.Film(3);
    }

    private static void Final(FilmStage stage)
    {
        var (seat, table) = (stage.Seat, stage.Table);
        var winner = seat.Game.CurrentPlayer;
        // Hands over as many rings as the game demands, at most these four; with a target of 3,
        // green is left out. The right answer below then leads to the final round.
        foreach (var colour in new[] { Constants.RING_YELLOW, Constants.RING_BLUE, Constants.RING_RED, Constants.RING_GREEN }.Take(seat.Game.TargetedRings))
            seat.Do(() => seat.Get<GameController>().AddRingCollected(winner.UserId, colour));
        seat.Tap(seat.Game.Categories[0].Category);
        seat.AnswerQuestion(isRight: true);
        table.Until(() => seat.Get<QuestionIntroView>().IsVisible, 12, "The final round's title");
        stage.Say();
        var view = seat.Get<FinalRoundQuestionView>();
        stage.FilmUntil(() => view.InputActive);
        stage.Say();
        Answer(isRight: true);
        Answer(isRight: true);
        Answer(isRight: false);
        stage.Say();

        stage.Camera.Cut();
        // Counts right answers, not questions asked, so the wrong one above does no harm. With 10
        // questions it stops at 9 and leaves the winning answer to be filmed.
        while (Round().TotalCorrectAnswer < Round().TotalQuestions - 1)
            Answer(isRight: true, isFilmed: false);
        Answer(isRight: true);
        stage.FilmUntil(() => seat.Get<WinningView>().InputActive);
        stage.Say();
        stage.Film(2);

        FinalRoundData Round() => seat.Get<FinalRoundModel>().FinalRoundData!;

        void Answer(bool isRight, bool isFilmed = true)
        {
            var question = Round().SelectQuestionData!;
            // Reads as (name is the correct answer) == isRight. Single demands exactly one match,
            // so a wrong answer can be picked only while there are two buttons.
            var key = view.FindBelow<UIFinalRoundAnswerButton>().Single(key => key.ButtonName == question.CorrectAnswer == isRight);
            if (isFilmed)
            {
                // The same button may still be selected from the answer before.
                stage.FilmUntil(() => !key.IsSelected);
                stage.Film(1.5f);
                stage.Tap(key);
                stage.FilmUntil(IsJudged);
            }
            else
            {
                table.Until(() => !key.IsSelected, 6, "The next question");
                seat.Device.Tap(key);
                table.Until(IsJudged, 6, "The verdict");
            }

            // An answer is judged once another question has replaced the one remembered above; the
            // last answer may bring no other, so winning counts too.
            bool IsJudged() => Round().SelectQuestionData!.QuestionMasterID != question.QuestionMasterID || Round().IsWinner;
        }
    }
}
