/*
 * Checks how question banks are fetched, split into asked and unasked questions and handed on for
 * saving. The fake backend picks its reply by the category in the request, and Files notes each
 * save as a line of text. Load runs one of the model's two load methods and collects the outcome,
 * success or error, in one list, so a callback that comes twice or not at all shows up. The
 * results are then read from the shared game data.
 */
using System.Net;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Questions;

public sealed class QuestionsModelTests : IDisposable
{
    private sealed class Files : IQuestionBankFiles
    {
        public readonly List<string> Saved = [];

        public void SaveQuestionsContent(int gameId, string category, List<QuestionData> questions) =>
            Saved.Add($"{gameId} {category} {string.Join(",", questions.Ids())}");

        public void SaveFinalRoundQuestionsBank(int gameId, List<QuestionData> unansweredFinalRoundQuestions, List<QuestionData> spentFinalRoundQuestions) =>
            Saved.Add($"{gameId} {string.Join(",", unansweredFinalRoundQuestions.Ids())} {string.Join(",", spentFinalRoundQuestions.Ids())}");
    }

    private static readonly UserData User = new() { UserId = 7, CountryCode = "UK" };

    private readonly TestBackend backend = new();
    private readonly Files files = new();
    private readonly QuestionsModel model;
    private readonly List<string> outcomes = [];
    private readonly Dictionary<string, string> banks = [];
    /// <summary>
    /// Sport starts with an answered question, so that a test can see the load clear it. News alone
    /// is marked as sequential.
    /// </summary>
    private readonly GameData game = new()
    {
        GameId = 12,
        AnsweredQuestions = new() { ["Sport"] = [Samples.Question(99)] },
        Categories = [new() { Id = 5, Category = "Sport" }, new() { Id = 6, Category = "News", CategorySequence = "sequential" }, new() { Id = 7, Category = "Music" }],
    };

    public QuestionsModelTests()
    {
        model = new QuestionsModel(backend.Api, new Persistence(backend.Scene.Get<DataFolder>(), backend.Scene.Log), files);
        // A category without a bank is answered with not found. A request without a category is
        // taken for the final round, whose bank must then be set.
        backend.Answer = _ => (string?)backend.Sent["categoryId"] is { } category
            ? banks.TryGetValue(category, out var bank) ? TestBackend.Json(bank) : new HttpResponseMessage(HttpStatusCode.NotFound)
            : TestBackend.Json(banks["final"]);
    }

    public void Dispose() => backend.Dispose();

    /// <summary>
    /// Builds a reply from short texts: "2@2026-03-01" is question 2 with its date, a plain "2"
    /// gets the default date, and "null" becomes an empty entry in the list.
    /// </summary>
    private static string Bank(string? asked, params string[] questions) => new JObject
    {
        ["data"] = new JObject
        {
            ["status"] = "success",
            ["data"] = new JArray(questions.Select(question => question == "null" ? JValue.CreateNull() : (JToken)new JObject
            {
                ["questionMasterId"] = int.Parse(question.Split('@')[0]),
                ["created"] = question.Split('@').ElementAtOrDefault(1) ?? "2026-01-01",
            })),
            ["askedQuestionslist"] = asked,
        },
    }.ToString();

    private void Load(Action<GameData, UserData, Action, Action<string>> load)
    {
        load(game, User, () => outcomes.Add("success"), outcomes.Add);
        backend.Scene.AdvanceBy(1);
    }

    [Fact]
    public void Each_bank_is_split_into_what_was_asked_and_what_was_not()
    {
        // Left over from an earlier load. The whole folder must be gone afterwards.
        backend.Scene.Get<DataFolder>().Write("QuestionsContent/old.json", "[]");
        // Neither x, which is no number, nor 8, which is not in the bank, has a question to go
        // with it. 3 and 1 are spent, in the order of this list and not of the bank, and 2 and 4
        // remain.
        banks["5"] = Bank("3,x,8,1", "1", "2", "3", "4");
        banks["6"] = Bank("", "1@2026-01-01", "2@2026-03-01", "3@2026-01-01", "4@2026-02-01");
        banks["7"] = Bank(null);
        Load(model.LoadQuestions);
        Assert.Equal(["success"], outcomes);
        Assert.Equal([2, 4], game.UnansweredQuestions!["Sport"].Ids());
        Assert.Equal([3, 1], game.SpentQuestions!["Sport"].Ids());
        // The list itself is kept as it came, x and 8 included.
        Assert.Equal("3,x,8,1", game.SpentQuestionsList["Sport"]);
        Assert.Empty(game.SpentQuestions["News"]);
        Assert.Empty(game.UnansweredQuestions["Music"]);
        Assert.Empty(game.AnsweredQuestions!);
        Assert.Equal(["12 Sport 1,2,3,4", "12 News 1,2,3,4", "12 Music "], files.Saved);
        Assert.False(Directory.Exists(Path.Join(backend.Folder, "QuestionsContent")));
        // The last request belongs to Music, so the categories are asked for in their order.
        Assert.Equal("""{"gameId":12,"user_id":7,"category":null,"categoryId":"7","region":"UK"}""", backend.Sent.ToString(Newtonsoft.Json.Formatting.None));

        model.SortSequentialQuestions(game);
        // Newest first: March, February, then the two of January, which keep their order from the
        // bank.
        Assert.Equal([2, 4, 1, 3], game.UnansweredQuestions["News"].Ids());
        Assert.Equal([2, 4], game.UnansweredQuestions["Sport"].Ids());
    }

    [Fact]
    public void The_first_bank_that_fails_ends_the_load()
    {
        banks["5"] = Bank("0", "1");
        Load(model.LoadQuestions);
        Assert.NotEqual("success", Assert.Single(outcomes));
        // Sport loads and News fails. Music is not asked for any more, and no second outcome
        // follows.
        Assert.Equal(2, backend.Requests.Count);

        (banks["6"], banks["7"]) = (banks["5"], banks["5"]);
        Load(model.LoadQuestions);
        Assert.Equal("success", Assert.Single(outcomes[1..]));
    }

    [Theory]
    [InlineData("3,1", "2", "3,1")]
    [InlineData("3,x,,1", "2", "3,1")]
    [InlineData("", "1,2,3", "")]
    [InlineData(null, "1,2,3", "")]
    public void The_final_round_has_one_outcome_whatever_its_list_of_asked_questions(string? asked, string unanswered, string spent)
    {
        // The empty entry must drop out of the bank without ending the load.
        banks["final"] = Bank(asked, "1", "2", "null", "3");
        Load(model.LoadFinalRoundQuestions);
        Assert.Equal(["success"], outcomes);
        Assert.Equal(unanswered, string.Join(",", game.UnansweredFinalRoundQuestions.Ids()));
        Assert.Equal([$"12 {unanswered} {spent}"], files.Saved);
    }

    [Fact]
    public void A_final_round_that_fails_says_so_once()
    {
        banks["final"] = """{"data":{"status":"error","message":"No game"}}""";
        Load(model.LoadFinalRoundQuestions);
        Assert.Equal(["No game"], outcomes);
        // An error leaves the game's questions unset instead of giving an empty list.
        Assert.Null(game.UnansweredFinalRoundQuestions);
    }
}
