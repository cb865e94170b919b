/*
 * Checks that answers are counted on the backend and that the share of right answers comes back
 * from it, along with a measure for how alike two texts are. The fake backend replies by path and
 * the simulated game raises the answers, while the model under test links the two. StartServices
 * starts the Firebase model and clears the requests this has caused, so that a test sees just its
 * own. Replies arrive when the scene is advanced.
 */
using System.Net;
using Quillory.Backend;
using Quillory.Engine.Files;
using Quillory.Questions;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Questions;

public sealed class QuestionStatisticsTests : IDisposable
{
    private readonly TestBackend backend = new();
    private readonly RunningGame game = new();
    private readonly Localisation region = new(Path.Join(Assets.FindFolder(), "languages"));

    public QuestionStatisticsTests()
    {
        // The order of the arms matters: the known documents come first, then any other GET finds
        // nothing, and what is left, such as a write, succeeds. Two right of three gives 66, as
        // 66.67 is cut down.
        backend.Answer = request => request.RequestUri!.AbsolutePath switch
        {
            "/hosted/status" => TestBackend.Json("""{"IsAvailable":true,"AppId":"a","ProjectId":"p"}"""),
            "/hosted/documents/question_stats_de/question_1" => TestBackend.Json("""{"Id":"question_1","Fields":{"total_attempts":3,"correct_answers":2}}"""),
            _ when request.Method == HttpMethod.Get => new HttpResponseMessage(HttpStatusCode.NotFound),
            _ => new HttpResponseMessage(HttpStatusCode.OK),
        };
        region.CurrentLanguage = "DE";
    }

    public void Dispose() => backend.Dispose();

    private QuestionStatisticsModel NewModel() => new(FirebaseController.Instance, backend.Settings, region) { gameModel = game };

    private void StartServices()
    {
        backend.Scene.Get<FirebaseModel>().Init(_ => { }, (_, _) => { });
        backend.Scene.AdvanceBy(0.2);
        backend.Requests.Clear();
    }

    /// <summary>
    /// Turns a write into "question right", such as "2 0". The number stands behind the last
    /// underscore of the path, the 1 or 0 third from the end of the body.
    /// </summary>
    private string[] Counted() => [.. backend.Requests.Where(request => request.Path.Contains("question_stats_de")).Select(request => $"{request.Path.Split('_')[^1]} {request.Body[^3]}")];

    [Fact]
    public void An_answer_counts_once_also_after_a_new_start()
    {
        StartServices();
        var model = NewModel();
        // The second answer to 1 is dropped as a repeat, but 1 counts again once 2 came between.
        // Question 0 never counts.
        foreach (var (question, isRight) in new[] { (1, true), (1, true), (2, false), (1, true), (0, true) })
        {
            game.Answer(question, isRight);
            backend.Scene.AdvanceBy(0.2);
        }
        Assert.Equal(["1 1", "2 0", "1 1"], Counted());

        // The new model reads the last submitted number from the settings, so 1 is still a repeat
        // and only 3 is sent.
        model.Destroy();
        NewModel();
        game.Answer(1, true);
        game.Answer(3, true);
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal(["3 1"], Counted()[3..]);
        Assert.Equal(3, new SettingsStore(backend.Scene.Get<DataFolder>()).GetInt("questionsStats.lastSubmittedQuestionId"));
    }

    [Fact]
    public void Only_the_newest_question_gets_its_percentage()
    {
        var model = NewModel();
        var heard = new List<(int, int)>();
        void Load(int id) => model.LoadQuestionStatistics(Samples.Question(id), percentage => heard.Add((id, percentage)));

        Load(1);
        Assert.Equal([(1, -1)], heard);
        StartServices();
        // Loading 1 takes the place of 2 before any reply is there, so nothing is heard for 2
        // until it is loaded again.
        Load(2);
        Load(1);
        Assert.Equal(-1, model.GetCurrentQuestionCorrectness());
        backend.Scene.AdvanceBy(0.2);
        Load(2);
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal([(1, -1), (1, 66), (2, -1)], heard);
    }

    [Fact]
    public void Texts_are_as_alike_as_their_characters()
    {
        // Shared characters over all different ones: a and b out of a, b, c and d make 2 / 4. Two
        // empty texts count as equal.
        Assert.Equal(0.5f, JaccardSimilarity.Calculate("abba", "abcd"));
        Assert.Equal(1, JaccardSimilarity.Calculate("", ""));
    }
}
