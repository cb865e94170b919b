/*
 * Plays the part of one device that talks to the services. Ask and Refused post a request through
 * Envelope, which checks the HTTP reply and unwraps it, and they differ in the status they insist
 * on. SignUp registers and then calls Login, which stores the token that Post puts into later
 * addresses, so calls that need an account come after one of the two. AddPlayer and AddGame are
 * shortcuts built on Ask.
 */
using System.Net;
using System.Security.Cryptography.X509Certificates;
using Newtonsoft.Json.Linq;
using Quillory.Data;

namespace Quillory.Tests.Services;

/// <summary>Speaks to the services as an app does: over HTTPS, trusting their certificate alone.</summary>
public sealed class TestApp : IDisposable
{
    private readonly ServiceSettings settings;

    public TestApp(ServiceSettings settings, string device)
    {
        this.settings = settings;
        Device = device;
        var certificate = X509CertificateLoader.LoadCertificateFromFile(settings.CertificateFile);
        // CustomRootTrust replaces the system's root certificates by the one given here.
        // Revocation is not looked up, so the chain is judged without asking a revocation server.
        Http = new HttpClient(new SocketsHttpHandler
        {
            SslOptions = { CertificateChainPolicy = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, CustomTrustStore = { certificate }, RevocationMode = X509RevocationMode.NoCheck } },
        }) { BaseAddress = new Uri(settings.Address) };
        // A default header, so it goes out with each request of this client, including those that
        // tests send through Http directly.
        Http.DefaultRequestHeaders.Add(HostedProtocol.DeviceHeader, device);
    }

    public HttpClient Http { get; }
    public string Device { get; }
    public int UserId { get; private set; }
    /// <summary>
    /// Stays empty until Login, and can be set by a test to speak with another token.
    /// </summary>
    public string Token { get; set; } = "";

    /// <summary>Registers a new account and logs it in.</summary>
    public async Task<TestApp> SignUp()
    {
        var reply = await Ask("users/register", new { firstName = "Ada", email = "ada@example.org", countryCode = "UK", country_id = "1", deviceToken = Device });
        // The envelope has a "data" of its own: the body looks like {"data": {"status": "success",
        // "data": {"userId": 7}}}, and Envelope has removed the outer layer.
        UserId = (int)reply["data"]!["userId"]!;
        return await Login(UserId);
    }

    public async Task<TestApp> Login(int userId)
    {
        // The token is replaced before UserId, and a refused login fails in Ask and leaves both as
        // they were.
        Token = (string)(await Ask("users/checkLogin", new { id = userId, deviceToken = Device, version = "3.0.0" }))["data"]!["token"]!;
        UserId = userId;
        return this;
    }

    /// <summary>The envelope of a reply that says "success".</summary>
    public async Task<JObject> Ask(string path, object? request = null)
    {
        var envelope = await Envelope(path, request);
        Assert.Equal("success", (string?)envelope["status"]);
        return envelope;
    }

    /// <summary>The message of a refusal.</summary>
    public async Task<string> Refused(string path, object? request = null)
    {
        // A refusal still has to arrive with HTTP status 200, because Envelope checks that first.
        // The error shows in the envelope's status alone.
        var envelope = await Envelope(path, request);
        Assert.Equal("error", (string?)envelope["status"]);
        return (string)envelope["message"]!;
    }

    public Task<HttpResponseMessage> Post(string path, string? json)
    {
        // With null the form has no "data" field at all, which differs from sending an empty
        // object.
        var form = new FormUrlEncodedContent(json is null ? [] : new Dictionary<string, string> { ["data"] = json });
        return Http.PostAsync($"{settings.Backend}{path}?access_token={Token}", form, TestContext.Current.CancellationToken);
    }

    public async Task<int> AddPlayer(string name, int age = 3)
    {
        await Ask("users/addUserV2", new { firstName = name, age_id = age, profilePic = "" });
        // The identifier is read from a second request, taking the last child of the list to be
        // the one just added.
        return (int)(await Ask("users/getChildListV2", new { }))["childList"]!.Last!["id"]!;
    }

    public async Task<(int Id, string Session)> AddGame(params int[] sides)
    {
        // The sides travel as one text, so 3 and 4 become "3,4". Category 5 is the one that
        // TestServices writes into its content.
        var game = await Ask("user_games/addGameV4", new { gameType = 1, gameMode = 1, userList = string.Join(',', sides), categoryList = new[] { 5 } });
        return ((int)game["gameId"]!, (string)game["sessionToken"]!);
    }

    public void Dispose() => Http.Dispose();

    private async Task<JObject> Envelope(string path, object? request)
    {
        using var reply = await Post(path, request is null ? null : Serialization.SerializeObject(request));
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        Assert.Equal("application/json", reply.Content.Headers.ContentType?.MediaType);
        return (JObject)JObject.Parse(await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))["data"]!;
    }
}
