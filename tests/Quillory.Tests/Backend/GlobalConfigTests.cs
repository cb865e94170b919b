using Quillory.Backend;
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Tests.Backend;

public sealed class GlobalConfigTests : IDisposable
{
    private sealed class Regions : IRegions
    {
        public event Action<string>? OnLanguageUpdated;
        public event Action<string, string>? OnRegionUpdated { add { } remove { } }
        public int GetRegionId(string countryCode) => countryCode.Length;
        public void Choose(string code) => OnLanguageUpdated?.Invoke(code);
    }

    private sealed class Alerts : IAlerts
    {
        public readonly List<(AlertData Alert, Action<string>? OnButton)> Shown = [];
        public void ShowAlert(AlertData alert, bool localise, Action<string>? onButton) => Shown.Add((alert, onButton));
    }

    private readonly TestBackend backend = new();
    private readonly Regions regions = new();
    private readonly Alerts alerts = new();

    public GlobalConfigTests()
    {
        backend.Scene.Add<IAlerts>(alerts);
        _ = new GlobalConfigController(backend.Scene.Get<GlobalConfigModel>(), regions);
    }

    public void Dispose() => backend.Dispose();

    [Theory]
    [InlineData("""{"data":{"status":"closed","message":"closed"}}""", "closed")]
    [InlineData("""{"data":{"status":"success"}}""", Constants.TERM_UNKNOWN_ERROR)]
    public void The_first_configuration_is_asked_for_until_it_comes(string reply, string message)
    {
        backend.Reply(reply);
        regions.Choose("UK");
        backend.Scene.Advance(0);
        var (alert, onButton) = Assert.Single(alerts.Shown);
        Assert.Equal((message, Constants.TERM_TRY_AGAIN), (alert.MessageTerm, alert.ButtonTerms![0]));
        Assert.Null(GlobalConfigModel.GlobalConfig);

        backend.Reply("""{"data":{"status":"success","data":{"version":"4"}}}""");
        onButton!(Constants.TERM_TRY_AGAIN);
        backend.Scene.AdvanceBy(1);
        Assert.Equal(2, (int)backend.Sent["regionId"]!);
        Assert.Equal("4", GlobalConfigModel.GlobalConfig!.Version);
        Assert.Empty(GlobalConfigModel.GlobalConfig.TurnTimesConfig.FastTurnTimes);
    }

    [Fact]
    public void A_later_failure_keeps_the_configuration()
    {
        var updates = 0;
        backend.Scene.Get<GlobalConfigModel>().OnGlobalConfigUpdated += () => updates++;
        backend.Reply("""{"data":{"status":"success","data":{"version":"4"}}}""");
        regions.Choose("UK");
        backend.Scene.Advance(0);
        backend.Reply("{}");
        regions.Choose("FR");
        backend.Scene.Advance(0);
        Assert.Equal(("4", 1), (GlobalConfigModel.GlobalConfig!.Version, updates));
        Assert.Equal([Constants.TERM_OK], Assert.Single(alerts.Shown).Alert.ButtonTerms!);
    }
}
