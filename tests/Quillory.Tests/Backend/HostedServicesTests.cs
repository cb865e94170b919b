using System.Net;
using Newtonsoft.Json.Linq;
using Quillory.Backend;
using Quillory.Data;
using static Quillory.Tests.Backend.TestBackend;

namespace Quillory.Tests.Backend;

public sealed class HostedServicesTests : IDisposable
{
    private sealed class Neighbours : ILogin, IPushReceiver, ICategoryChoice
    {
        public readonly List<string> Heard = [];
        public event Action? OnSuccessLogin;
        public event Action<ApiModel.RegisterUserResponse>? OnUserRegistered { add { } remove { } }
        public bool UsedRandomSelection => false;
        public void LogIn() => OnSuccessLogin?.Invoke();
        public void SetRemoteConfigSorting(string sorting) => Heard.Add($"sorting {sorting}");
        public void OnMessageReceived(object sender, PushMessage message) => Heard.Add($"message {message.Id} {message.Data?["id"]}");
        public void OnTokenReceived(object sender, string token) => Heard.Add($"token {token}");
    }

    private readonly TestBackend backend = new();
    private readonly Neighbours neighbours = new();
    private readonly Dictionary<string, string> host = new()
    {
        ["/hosted/status"] = """{"IsAvailable":true,"AppId":"a","ProjectId":"p"}""",
        ["/hosted/configuration"] = """{"Values":{"shop_sorting":"latest","testers":"true","others":"false"}}""",
        ["/hosted/push/register"] = """{"Token":"push"}""",
        ["/hosted/sign-in"] = """{"UserId":"7","Session":"session"}""",
        ["/api/users/getFirebaseToken"] = """{"token":"custom"}""",
    };

    public HostedServicesTests()
    {
        backend.Answer = request => host.TryGetValue(request.RequestUri!.AbsolutePath, out var reply)
            ? Json(reply)
            : new HttpResponseMessage(request.Method == HttpMethod.Get ? HttpStatusCode.NotFound : HttpStatusCode.OK);
        var controller = FirebaseController.Instance;
        (controller.gameRegistrationModel, controller.pushNotificationModel, controller.categoriesModel) = (neighbours, neighbours, neighbours);
    }

    public void Dispose() => backend.Dispose();

    private FirebaseModel Model => backend.Scene.Get<FirebaseModel>();

    private void Start()
    {
        Model.Init(_ => { }, (_, _) => { });
        backend.Scene.AdvanceBy(0.2);
    }

    private List<string> Sent(string path) => [.. backend.Requests.Where(request => request.Path == path).Select(request => request.Body)];

    [Fact]
    public void Until_the_services_are_there_everything_but_the_sign_in_is_dropped()
    {
        Model.LogEvent("early", []);
        neighbours.LogIn();
        backend.Scene.AdvanceBy(0.2);
        Assert.Empty(Sent("/hosted/events"));
        Assert.Equal(["""{"Token":"custom"}"""], Sent("/hosted/sign-in"));

        Start();
        neighbours.LogIn();
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal("app_started", JObject.Parse(Sent("/hosted/events").Last())["Name"]);
        Assert.DoesNotContain(backend.Log, line => line.Contains("custom") || line.Contains("\"session"));
    }

    [Fact]
    public void Events_keep_their_order_and_the_kinds_of_their_values()
    {
        Start();
        backend.Requests.Clear();
        Model.LogEvent("first", [new("text", "1"), new("whole", 2L), new("real", 3.0)]);
        Model.LogEvent("second", []);
        Assert.Single(Sent("/hosted/events"));
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal(
            [
                """{"Name":"first","Parameters":[{"Name":"text","Value":"1"},{"Name":"whole","Value":2},{"Name":"real","Value":3.0}]}""",
                """{"Name":"second","Parameters":[]}""",
            ], Sent("/hosted/events"));
    }

    [Fact]
    public void Push_messages_arrive_once()
    {
        host["/hosted/push/messages"] = """{"Messages":[{"Id":"m1","Data":{"id":"inbox1"}},{"Id":"m2","Notification":{"Title":"t","Body":"b"}}]}""";
        Start();
        Assert.Equal(["token push", "sorting latest", "message m1 inbox1", "message m2 "], neighbours.Heard);
        backend.Requests.Clear();
        host["/hosted/push/messages"] = """{"Messages":[]}""";
        backend.Scene.AdvanceBy(10.1);
        var (_, path, _, headers) = Assert.Single(backend.Requests);
        Assert.Equal(("/hosted/push/messages?after=m2", "Bearer push", "device-1"),
            (path, headers.Authorization!.ToString(), headers.GetValues(HostedProtocol.DeviceHeader).Single()));
    }

    [Fact]
    public void Without_a_remote_configuration_the_shop_has_its_usual_order()
    {
        host.Remove("/hosted/configuration");
        Start();
        Assert.Contains("sorting recommended", neighbours.Heard);
    }

    [Theory]
    [InlineData(3, 3, 98)]
    [InlineData(99, 100, 99)]
    [InlineData(53, 100, 52)]
    [InlineData(0, 5, 0)]
    [InlineData(1, 2, -1)]
    [InlineData(0, 0, -1)]
    [InlineData(null, null, -1)]
    public void A_questions_percentage_needs_enough_answers(int? right, int? attempts, int expected)
    {
        if (attempts is not null)
            host["/hosted/documents/question_stats_uk/question_12"] = $$"""{"Id":"question_12","Fields":{"total_attempts":{{attempts}},"correct_answers":{{right}} } }""";
        Start();
        var percentages = new List<int>();
        FirebaseController.Instance.GetCorrectnessPercentage(12, "UK", 3, percentages.Add, error => Assert.Fail(error));
        backend.Scene.AdvanceBy(0.1);
        Assert.Equal([expected], percentages);
    }

    [Fact]
    public void An_answer_counts_everywhere_and_in_its_region()
    {
        Start();
        backend.Requests.Clear();
        FirebaseController.Instance.SaveQuestionResult("question_12", 12, "UK", wasCorrect: false);
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal(["/hosted/documents/question_stats_global/question_12", "/hosted/documents/question_stats_uk/question_12"], backend.Requests.Select(request => request.Path));
        Assert.All(backend.Requests, request => Assert.Equal("""{"Increments":{"total_attempts":1,"correct_answers":0}}""", request.Body));

        backend.Answer = _ => new HttpResponseMessage(HttpStatusCode.Unauthorized);
        FirebaseController.Instance.SaveQuestionResult("question_12", 12, "UK", wasCorrect: true);
        backend.Scene.AdvanceBy(0.2);
        Assert.Contains("question_statistics_error", Assert.Single(Sent("/hosted/events")));
    }

    [Fact]
    public void Inbox_documents_reach_only_their_audience()
    {
        host["/hosted/documents/inbox"] = """
            [{"Id":"a","Fields":{"audience":"testers","message_title":"Hi","action_button":null}},{"Id":"b","Fields":{"audience":"others"}},
             {"Id":"c","Fields":{"audience":"unknown"}},{"Id":"d","Fields":{}},{"Id":"e","Fields":{"audience":"testers"}}]
            """;
        Start();
        var delivered = new List<string>();
        FirebaseController.Instance.FetchPendingMessages((id, fields) => delivered.Add(id + fields.GetValueOrDefault("message_title")));
        backend.Scene.AdvanceBy(0.2);
        Assert.Equal(["aHi", "e"], delivered);
    }
}
