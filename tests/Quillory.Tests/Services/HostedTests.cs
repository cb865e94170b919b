using System.Net;
using System.Net.Http.Headers;
using Quillory.Data;

namespace Quillory.Tests.Services;

public sealed class HostedTests(TestServices services) : IClassFixture<TestServices>
{
    [Fact]
    public async Task Counters_add_up_however_many_count_at_once()
    {
        using var app = await SignedIn();
        var path = HostedProtocol.Document("question_stats_uk", "question_7");
        Assert.Equal(HttpStatusCode.NotFound, (await Get(app, path)).StatusCode);

        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(answer =>
            Post(app, path, new DocumentChange(new Dictionary<string, long> { ["total_attempts"] = 1, ["correct_answers"] = answer % 2 }))));

        Assert.All(answers, answer => Assert.Equal(HttpStatusCode.OK, answer.StatusCode));
        var document = await Read<HostedDocument>(await Get(app, path));
        Assert.Equal((20L, 10L), (document.Fields["total_attempts"], document.Fields["correct_answers"]));
    }

    [Fact]
    public async Task The_inbox_can_be_read_with_a_session_but_not_written()
    {
        using var app = services.NewApp();
        var inbox = HostedProtocol.Collection("inbox");
        Assert.Equal(HttpStatusCode.Unauthorized, (await Get(app, inbox)).StatusCode);
        Assert.Equal(HttpStatusCode.Unauthorized, (await Post(app, HostedProtocol.SignIn, new SignInRequest("guessed"))).StatusCode);

        using var signedIn = await SignedIn();
        Assert.Equal(["m1", "m2"], (await Read<List<HostedDocument>>(await Get(signedIn, inbox))).Select(message => message.Id));
        var change = new DocumentChange(new Dictionary<string, long> { ["audience"] = 1 });
        Assert.Equal(HttpStatusCode.BadRequest, (await Post(signedIn, HostedProtocol.Document("inbox", "m1"), change)).StatusCode);
        Assert.Equal("latest", (await Read<RemoteConfiguration>(await Get(app, HostedProtocol.Configuration))).Values["shop_sorting"]);
    }

    [Fact]
    public async Task A_pushed_message_waits_for_a_device_and_comes_once()
    {
        File.WriteAllText(Path.Join(services.DataFolder, "push", "hello.json"), """{ "Notification": { "Title": "Hello", "Body": "A game?" }, "Data": { "id": "m9" } }""");
        File.WriteAllText(Path.Join(services.DataFolder, "push", "half.json"), """{ "Notif""");
        using var app = services.NewApp();
        Assert.Equal(HttpStatusCode.Unauthorized, (await Get(app, HostedProtocol.PushMessages(""))).StatusCode);
        var token = (await Read<PushRegistration>(await Post(app, HostedProtocol.PushRegister, null))).Token;
        Assert.Equal(token, (await Read<PushRegistration>(await Post(app, HostedProtocol.PushRegister, null))).Token);
        app.Http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", token);

        var message = Assert.Single(await After(""));
        Assert.Equal(("hello", "Hello", "m9"), (message.Id, message.Notification!.Title, message.Data!["id"]));
        Assert.Single(await After(""));
        Assert.Empty(await After("hello"));
        Assert.Empty(await After(""));

        async Task<IReadOnlyList<PushMessage>> After(string id) => (await Read<PushBatch>(await Get(app, HostedProtocol.PushMessages(id)))).Messages;
    }

    [Fact]
    public async Task Events_become_readable_lines_that_give_nobody_away()
    {
        using var app = services.NewApp();
        var request = """{"firstName":"Ada \"A\" Byron","deviceToken":"secret-1","countryCode":"UK"}""";
        await Post(app, HostedProtocol.Events, new HostedEvent("registered\nfake line", [new("request", request), new("email", "ada@example.org"), new("count", 3L), new("share", 2.0)]));
        foreach (var wrong in new object[] { new { }, new { Name = "wrong", Parameters = new object?[] { null } }, new { Name = "wrong", Parameters = new[] { new { Value = 1 } } } })
            Assert.Equal(HttpStatusCode.BadRequest, (await Post(app, HostedProtocol.Events, wrong)).StatusCode);

        var line = Assert.Single(File.ReadLines(Path.Join(services.DataFolder, "events.log")), line => line.Contains("registered"));

        Assert.EndsWith("""registered_fake_line request="{\"firstName\":***,\"deviceToken\":***,\"countryCode\":\"UK\"}" email=*** count=3 share=2.0""", line);
        Assert.DoesNotContain(app.Device, line);
    }

    private async Task<TestApp> SignedIn()
    {
        var app = await services.NewApp().SignUp();
        using var reply = await app.Post("users/getFirebaseToken", null);
        var token = (string)Newtonsoft.Json.Linq.JObject.Parse(await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))["token"]!;
        var session = await Read<SignInReply>(await Post(app, HostedProtocol.SignIn, new SignInRequest(token)));
        Assert.Equal(app.UserId.ToString(), session.UserId);
        app.Http.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", session.Session);
        return app;
    }

    private static Task<HttpResponseMessage> Get(TestApp app, string path) => app.Http.GetAsync("hosted/" + path, TestContext.Current.CancellationToken);

    private static Task<HttpResponseMessage> Post(TestApp app, string path, object? record) =>
        app.Http.PostAsync("hosted/" + path, new StringContent(record is null ? "" : Serialization.SerializeObject(record)), TestContext.Current.CancellationToken);

    private static async Task<T> Read<T>(HttpResponseMessage reply)
    {
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        return Serialization.DeserializeObject<T>(await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
    }
}
