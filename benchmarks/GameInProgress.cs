/*
 * Builds a large game through the program's own start, room and game calls, then times SaveGame on
 * it 300 times. Run opens a device with a silent output, a local room and an HTTP handler that
 * agrees to everything, so no network is waited for. Begin brings the game to the point where a
 * category is selected. Measure then alternates the timed save with an untimed step that finishes
 * the file writing and moves the game one question on, so that the next save differs from the
 * last.
 */
using System.Diagnostics;
using System.Net;
using System.Text;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Benchmarks;

/// <summary>Saving a game of six sides on its host, which packs and publishes it, too. The disk's part is done beside the frames and not counted.</summary>
internal static class GameInProgress
{
    /// <summary>
    /// More than the 350 rounds of Measure, 50 to warm up and 300 timed, each of which puts one
    /// question among the answered ones.
    /// </summary>
    private const int QuestionsInCategory = 500;
    private const int Times = 300;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("quillory-benchmark-").FullName;
        using var scene = new Scene();
        using (scene.Enter())
        {
            // Opened before the game's scene, because the later steps fetch their services from
            // the scene. The folder is a temporary one, so a player's saved games are not touched.
            new Device(Assets.FindFolder()!, folder, () => new SilentOutput(), Network: () => new HttpTransport(new Yes(), onTheSpot: true),
                Backend: new BackendSettings { PROD_HOST = "https://backend/api/", HostedServices = "https://backend/hosted/" },
                Rooms: (scene, device) => new LocalRoomConnection(scene, new RoomService(), device.UniqueId)).Open(scene);
            GameScene.Open(scene);
            var game = Begin(scene);
            // Every save has something new in it, as in a game.
            Measure("saving, packing and publishing a game of six sides", game.SaveGame, () =>
            {
                // Runs between two timed saves: one frame passes, then the writer finishes, so
                // that a save does not start with the writing of the one before it still open.
                scene.Advance(1 / 60.0);
                // A game leaves the disk more time between two saves than this does.
                scene.Get<FileWriter>().Finish();
                game.MoveCurrentQuestionToAnswered();
                game.ChooseQuestion();
            });
        }
        // Disposed by hand because the using declaration would do so only at the end of the
        // method, after the folder is deleted. Dispose therefore runs twice and has to bear it.
        scene.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private static GameModel Begin(Scene scene)
    {
        // Both are looked up in the scene, so the device and the game's scene have to be open by
        // now.
        var (room, game) = (scene.Get<PhotonController>(), scene.Get<GameModel>());
        game.Init(_ => { }, (_, _) => { });
        room.Connect();
        // Scene time moves only when it is advanced. Each step with the room gets 0.2 s to take
        // effect before the next one builds on it.
        scene.AdvanceBy(0.2);
        room.CreateRoom("");
        scene.AdvanceBy(0.2);
        var categories = Enumerable.Range(1, 8).Select(id => new CategoryData { Id = id, Category = $"CATEGORY {id}", Description = new string('d', 120), HighestPriorityChance = 0.7f, LowerPriorityDepth = 3 }).ToList();
        // Eight categories of 500 make 4,000 open questions. Category 1 has the numbers 100,000 to
        // 100,499 and category 8 those from 800,000, so no number occurs twice.
        game.CreateNewGame(new GameData
        {
            GameId = 7,
            GameType = Game.Type.Points,
            Categories = categories,
            Players = [.. Enumerable.Range(1, 6).Select(id => Side(id, categories))],
            UnansweredQuestions = categories.ToDictionary(category => category.Category, category => Enumerable.Range(0, QuestionsInCategory).Select(number => Question(category.Id * 100_000 + number)).ToList()),
            SpentQuestions = categories.ToDictionary(category => category.Category, _ => new List<QuestionData>()),
            AnsweredQuestions = [],
        }, null);
        room.StartNewGame();
        scene.AdvanceBy(0.2);
        game.StartNewGame();
        game.StartNewRound();
        game.SelectCategory(categories[0]);
        return game;
    }

    /// <summary>
    /// The final-round questions of side 1 are 10 to 19 and those of side 6 are 60 to 69: apart
    /// from each other and from the categories' numbers.
    /// </summary>
    private static Player Side(int id, List<CategoryData> categories) => new()
    {
        UserId = id,
        Name = $"Side number {id}",
        Ages = [AgeLevel.Age.JUNIOR, AgeLevel.Age.ADULT],
        Assists = [.. new[] { Constants.ASSIST_EXTRA_TIME, Constants.ASSIST_SKIP, Constants.ASSIST_HALFHALF }.Select(type => new Assist { Type = type, Amount = 2 })],
        CategoriesPlayed = [.. categories.Select(category => new CategoryPlayedData { CategoryId = category.Id, QuestionPlayed = 5 })],
        CollectedRings = [new() { Color = Constants.RING_BLUE }, new() { Color = Constants.RING_RED }],
        AnsweredFinalRoundQuestions = [.. Enumerable.Range(id * 10, 10).Select(Question)],
    };

    private static QuestionData Question(int id) => new()
    {
        QuestionMasterID = id,
        AgeID = "1,2,3",
        HigherPriority = id % 5,
        Question = $"Which of these four rivers, of which number {id} is the longest, flows through the most countries on its way?",
        Answer1 = "The Danube", Answer2 = "The Nile", Answer3 = "The Rhine", Answer4 = "The Amazon", CorrectAnswer = "A",
        Hint = "The Danube passes ten countries, more than any other river in the world.",
    };

    /// <summary>
    /// Times the action alone; what is passed as after runs between the timings, in the warm-up
    /// rounds as well.
    /// </summary>
    private static void Measure(string what, Action action, Action? after = null)
    {
        var times = new double[Times];
        // The rounds from -50 to -1 warm up and leave no time behind.
        for (var i = -50; i < times.Length; i++)
        {
            var started = Stopwatch.GetTimestamp();
            action();
            if (i >= 0)
                times[i] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
            after?.Invoke();
        }
        Array.Sort(times);
        // Of 300 sorted times, index 150 is the middle and index 297 leaves two slower ones.
        Console.WriteLine($"{what}: {times[Times / 2]:0.00} ms, at best {times[0]:0.00} ms, one of a hundred {times[Times * 99 / 100]:0.00} ms");
    }

    /// <summary>
    /// Stands in for the server: each request gets a fresh response with status 200 and a success
    /// body, already completed.
    /// </summary>
    private sealed class Yes : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("""{"data":{"status":"success"}}""", Encoding.UTF8, "application/json") });
    }
}
