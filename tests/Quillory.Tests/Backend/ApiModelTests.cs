using System.Net;
using System.Text;
using Quillory.Backend;
using Quillory.Data;
using static Quillory.Tests.Backend.TestBackend;

namespace Quillory.Tests.Backend;

public sealed class ApiModelTests : IDisposable
{
    private readonly TestBackend backend = new();
    private readonly List<string> results = [];

    public void Dispose() => backend.Dispose();

    private void GetMessage() => backend.Api.GetMessage(new() { RegionId = 1 },
        response => results.Add("message " + response.ResponseData?.Heading), error => results.Add("error " + error));

    /// <summary>Gets the reason as the log has it.</summary>
    private void Register() => backend.Api.RegisterUser(new(),
        response => results.Add("account " + response.ResponseData?.UserId), (_, error) => results.Add("error " + error));

    [Theory]
    [InlineData(200, "application/json; charset=utf-8", """{"data":{"status":"success","data":{"userId":7}}}""", "account 7")]
    [InlineData(200, "application/json", """{"data":{"status":"Success","message":"no such region"}}""", "error no such region")]
    [InlineData(200, "text/html", "<html>", "error Unexpected content type: text/html")]
    [InlineData(204, "application/json", "", "error Request error: 204")]
    [InlineData(401, "application/json", "{}", "error Request error: 401")]
    [InlineData(200, "application/json", "not json", "error The reply holds no data.")]
    [InlineData(200, "application/json", """{"token":"x"}""", "error The reply holds no data.")]
    [InlineData(200, "application/json", """{"data":{"status":"success","data":{"userId":"twelve"}}}""", "error The reply can't be read.")]
    public void Every_reply_ends_in_one_callback(int code, string type, string body, string expected)
    {
        backend.Answer = _ =>
        {
            var content = new StringContent(body, Encoding.UTF8);
            content.Headers.Remove("Content-Type");
            content.Headers.Add("Content-Type", type);
            return new HttpResponseMessage((HttpStatusCode)code) { Content = content };
        };
        Register();
        Assert.Empty(results);
        backend.Scene.AdvanceBy(20);
        Assert.Equal([expected], results);
    }

    [Fact]
    public void An_outage_goes_to_its_listener_who_can_try_again()
    {
        var retries = new List<Action>();
        backend.Api.OnServerOutageDetected += (body, retry) =>
        {
            Assert.Equal("down", body);
            retries.Add(retry);
        };
        backend.Answer = _ => Json("down", HttpStatusCode.ServiceUnavailable);
        GetMessage();
        backend.Scene.AdvanceBy(30);
        Assert.Empty(results);

        backend.Reply("""{"data":{"status":"success"}}""");
        Assert.Single(retries)();
        backend.Scene.AdvanceBy(4.9);
        Assert.Single(backend.Requests);
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal(["message "], results);
    }

    [Fact]
    public void Passing_faults_are_tried_six_times_and_share_one_count()
    {
        backend.Answer = _ => throw new HttpRequestException();
        Register();
        backend.Scene.AdvanceBy(24.9);
        Assert.Equal(5, backend.Requests.Count);
        Assert.Empty(results);
        backend.Scene.AdvanceBy(5);
        Assert.Equal(["error Unknown Error"], results);
        Assert.Equal(6, backend.Requests.Count);

        // Three of the five are spent on a request that gets through.
        Register();
        backend.Scene.AdvanceBy(14);
        backend.Reply("""{"data":{"status":"success"}}""");
        backend.Scene.AdvanceBy(2);
        backend.Requests.Clear();
        backend.Answer = _ => throw new HttpRequestException(HttpRequestError.ResponseEnded);
        Register();
        backend.Scene.AdvanceBy(30);
        Assert.Equal(3, backend.Requests.Count);
        Assert.Equal("error Unable to read data", results[^1]);
    }

    [Fact]
    public void A_server_that_cannot_be_reached_is_told_at_once()
    {
        backend.Answer = _ => throw new HttpRequestException(HttpRequestError.ConnectionError);
        Register();
        backend.Scene.AdvanceBy(20);
        Assert.Equal(["error Cannot connect to destination host"], results);
        Assert.Single(backend.Requests);
    }

    [Fact]
    public void A_login_gives_later_calls_their_token()
    {
        backend.Api.GetGeneralUserData(null, null);
        Assert.Equal(("/api/users/generalUserDataV3?access_token=", ""), (backend.Requests[^1].Path, backend.Requests[^1].Body));

        backend.Reply("""{"data":{"status":"success","data":{"token":"s3cret","country":"UK"}}}""");
        backend.Api.Login(new() { UserId = 7, DeviceToken = "d-token" }, _ => results.Add("in"), null);
        backend.Scene.Advance(0);
        Assert.Equal(["in"], results);
        GetMessage();
        Assert.Equal("/api/messages_new/getmessage?access_token=s3cret", backend.Requests[^1].Path);
        backend.Scene.Advance(0);
        Assert.DoesNotContain(backend.Log, line => line.Contains("s3cret") || line.Contains("d-token"));
    }

    [Fact]
    public void The_token_for_the_hosted_services_comes_without_an_envelope()
    {
        backend.Reply("""{"token":"custom"}""");
        backend.Api.GetFirebaseToken(token => results.Add(token!), results.Add);
        backend.Scene.Advance(0);
        backend.Reply("null");
        backend.Api.GetFirebaseToken(token => results.Add(token!), results.Add);
        backend.Scene.Advance(0);
        Assert.Equal(["custom", Constants.TERM_UNKNOWN_ERROR], results);
    }

    [Fact]
    public void A_long_request_that_is_cut_off_in_the_log_hides_the_reply_all_the_same()
    {
        backend.Reply("""{"token":"s3cret"}""");
        backend.Api.AddPlayer(new() { ProfilePic = new string('x', 20000) }, null, null);
        backend.Scene.Advance(0);
        var line = Assert.Single(backend.Log, line => line.Contains("Request finished"));
        Assert.InRange(line.Length, 100, 1000);
        Assert.DoesNotContain("s3cret", line);
    }

    [Fact]
    public void Requests_have_the_keys_that_the_backend_expects()
    {
        backend.Api.RegisterUser(new() { Telephone = "1", WhereDidYouFindUs = "friends" }, null, null);
        Assert.Equal(("1", "friends"), ((string?)backend.Sent["Telephone"], (string?)backend.Sent["hearFrom"]));
        backend.Api.SetSupport(new() { Email = "a@b.c", PhoneNumber = 441234567890 }, null, null);
        Assert.Equal(("a@b.c", 441234567890), ((string?)backend.Sent["emailNo"], (long)backend.Sent["phoneNo"]!));
        backend.Api.AddPlayer(new() { Id = 3, FirstName = "Ada" }, null, null);
        Assert.Equal(["userParentId", "firstName", "lastName", "age", "profilePic", "age_id", "country", "country_id", "AddExtraTime"],
            backend.Sent.Properties().Select(property => property.Name));
    }

    [Fact]
    public void Players_come_from_the_list_beside_the_status()
    {
        backend.Reply("""{"data":{"status":"success","childList":[{"id":12,"firstName":"Ada","age":3},{"id":"7","firstName":"2020-01-01"}]}}""");
        List<PlayerData> players = [];
        backend.Api.GetPlayers(new(), response => players = response.ResponseData!.Players, error => Assert.Fail(error));
        backend.Scene.Advance(0);
        Assert.Equal("12,7", ApiModel.GetPlayersList(players));
        Assert.Equal("2020-01-01", players[1].FirstName);
    }

    [Fact]
    public void Questions_that_cannot_be_read_are_left_out_of_their_bank()
    {
        backend.Reply("""
            {"data":{"status":"success","askedQuestionslist":"12,7","data":[
                {"questionMasterId":1,"created":"2024-05-01T10:00:00.000Z"}, null, "x", {"questionMasterId":"4","category_id":"abc"}, {"questionMasterId":"5"}]}}
            """);
        ApiModel.GetQuestionsResponse? bank = null;
        backend.Api.GetQuestions(new(), response => bank = response, error => Assert.Fail(error));
        backend.Scene.Advance(0);
        Assert.Equal([1, 5], bank!.Questions.Select(question => question.QuestionMasterID));
        Assert.Equal("12,7", bank.AskedQuestionslist);
        Assert.Contains("Removed question with error 4", backend.Log);
        Assert.Contains("Removed 3 questions with error.", backend.Log);
    }

    [Fact]
    public void The_golden_question_stands_in_the_envelope()
    {
        backend.Reply("""{"data":{"status":"success","fruitMachineWin":true,"goldenQuestionToken":"gold","goldenQuestion":{"questionMasterId":9}}}""");
        GoldenQuestion? question = null;
        backend.Api.PlayGoldenQuestion(new() { SessionToken = "sess" }, response => question = response.goldenQuestion, error => Assert.Fail(error));
        backend.Scene.Advance(0);
        Assert.Equal((true, "gold", 9), (question!.Result, question.GoldenQuestionToken, question.GoldenQuestionData!.QuestionMasterID));
        Assert.DoesNotContain(backend.Log, line => line.Contains("gold\"") || line.Contains("sess\""));
    }

    [Fact]
    public void A_game_becomes_its_record()
    {
        static QuestionData Question(int id) => new() { QuestionMasterID = id };
        var game = new GameData
        {
            PlayersType = Players.Type.Team,
            Categories = [.. Enumerable.Range(1, 8).Select(id => new CategoryData { Id = id, Category = $"C{id}" })],
            AnsweredQuestions = new() { ["C2"] = [Question(20), Question(21)], ["C3"] = [] },
            Players =
            [
                new() { UserId = 5, CollectedRings = [new() { Color = "Red" }, new() { Color = "Blue" }], AnsweredFinalRoundQuestions = [Question(30), Question(31)] },
                new() { UserId = 6, AnsweredFinalRoundQuestions = [Question(31)] },
            ],
        };
        var api = backend.Api;
        Assert.Equal((2, "5,6", "30,31"), (api.GetGameType(game), api.GetGamePlayersList(game.Players), api.GetFinalQuestionsQuestionsList(game)));
        Assert.Equal([1, 2, 3, 4, 5, 6], api.GetCategoryList(game.Categories));
        Assert.Equal([(2, "20,21")], api.GetCategoryData(game).Select(entry => (entry.CategoryId, entry.Questions)));
        Assert.Equal(["Red,Blue", ""], api.GetPlayersData(game).Select(side => side.Rings));
    }

    [Fact]
    public void A_game_without_an_id_is_not_sent()
    {
        backend.Api.SaveGameDetails(new(), null, results.Add);
        Assert.Equal(["Game id error"], results);
        Assert.Empty(backend.Requests);
    }

    [Fact]
    public void A_client_that_ends_hears_nothing_more()
    {
        GetMessage();
        backend.Api.Destroy();
        backend.Scene.Advance(1);
        Assert.Empty(results);
    }
}
