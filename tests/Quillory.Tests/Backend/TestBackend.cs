using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Web;
using Newtonsoft.Json.Linq;
using Quillory.Backend;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Tests.Files;

namespace Quillory.Tests.Backend;

/// <summary>A scene with the app's side of the backend over the real transport; the test answers in the server's place.</summary>
internal sealed class TestBackend : HttpMessageHandler
{
    private readonly TemporaryFolder folder = new();
    private readonly IDisposable running;

    public TestBackend()
    {
        Scene = new Scene(log: new Log { FaultsAreThrown = true });
        Scene.Log.OnLine += (_, line) => Log.Add(line);
        running = Scene.Enter();
        Settings = Scene.Add(new SettingsStore(Scene.Add(new DataFolder(folder.Path))));
        BackendModels.AddTo(Scene, new HttpTransport(this, onTheSpot: true), new BackendSettings { PROD_HOST = "https://backend/api/", HostedServices = "https://backend/hosted/" }, Device);
    }

    public Scene Scene { get; }
    public SettingsStore Settings { get; }
    public TestFacts Device { get; } = new();
    public ApiModel Api => Scene.Get<ApiModel>();
    public List<string> Log { get; } = [];
    public string Folder => folder.Path;

    /// <summary>Every request: method, path with query, body.</summary>
    public List<(string Method, string Path, string Body, HttpRequestHeaders Headers)> Requests { get; } = [];

    public Func<HttpRequestMessage, HttpResponseMessage> Answer { get; set; } = _ => Json("""{"data":{"status":"success"}}""");

    /// <summary>What the last request sent in the form's field "data".</summary>
    public JObject Sent => JObject.Parse(HttpUtility.ParseQueryString(Requests[^1].Body)["data"]!);

    public void Reply(string json) => Answer = _ => Json(json);

    public static HttpResponseMessage Json(string text, HttpStatusCode code = HttpStatusCode.OK) =>
        new(code) { Content = new StringContent(text, Encoding.UTF8, "application/json") };

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var body = request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken);
        Requests.Add((request.Method.Method, request.RequestUri!.PathAndQuery, body, request.Headers));
        return Answer(request);
    }

    protected override void Dispose(bool disposing)
    {
        if (!disposing || Scene.IsDisposed)
            return;
        running.Dispose();
        Scene.Dispose();
        folder.Dispose();
    }
}

internal sealed class TestFacts : IDeviceFacts
{
    public string AppVersion { get; set; } = "3.0.0";
    public string UniqueId => "device-1";
    public DeviceKind Kind { get; set; } = DeviceKind.Other;
    public bool IsDevelopmentBuild { get; set; }
    public int? GraphicsMemoryMB { get; set; }
    public int SystemMemoryMB { get; set; }
    public float? SystemVolume { get; set; }
    public long? FreeBytes { get; set; }
    public DateTime Now => new(2026, 3, 7, 20, 15, 0);
}
