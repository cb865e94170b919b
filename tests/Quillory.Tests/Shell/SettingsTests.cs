/*
 * Checks the settings model: the first language, the version gate and the change of region. A test
 * backend gives prepared replies and holds the settings store, and the model gets its culture from
 * the test and not from the machine.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Shell;
using Quillory.Tests.Backend;

namespace Quillory.Tests.Shell;

public sealed class SettingsTests : IDisposable
{
    private readonly TestBackend backend = new();
    private readonly Localisation texts = new(Path.Join(Assets.FindFolder(), "languages"));

    public void Dispose() => backend.Dispose();

    private SettingsModel Model(string culture = "en-GB") =>
        new(backend.Api, backend.Settings, texts, backend.Device) { DeviceCulture = CultureInfo.GetCultureInfo(culture) };

    /// <summary>
    /// Language and country must both fit: Canada is chosen for French but not for Spanish, and
    /// German without a country falls back to UK. The second check keeps the choice but still
    /// raises the event, with the same region as old and new.
    /// </summary>
    [Theory]
    [InlineData("fr-CA", "CAN")]
    [InlineData("es-CA", "UK")]
    [InlineData("cy-GB", "UK")]
    [InlineData("nl-BE", "BE")]
    [InlineData("de-DE", "DE")]
    [InlineData("de", "UK")]
    [InlineData("", "NZ")]
    public void The_first_language_is_the_devices_own(string culture, string language)
    {
        var model = Model(culture);
        var changes = new List<(string, string)>();
        model.OnRegionUpdated += (before, now) => changes.Add((before, now));
        model.CheckAppLanguage();
        model.CheckAppLanguage();
        Assert.Equal((language, language), (model.SelectedLanguage, texts.CurrentLanguage));
        Assert.Equal([("", language), (language, language)], changes);
    }

    /// <summary>
    /// Versions are compared by number: 3.10 is above 3.2, though it sorts lower as text. A missing
    /// third part counts as less than 0, so 3.2 is older than 3.2.0 but not the other way round. A
    /// gate that can't be read asks for nothing.
    /// </summary>
    [Theory]
    [InlineData("3.2", "3.10", true)]
    [InlineData("3.2", "3.2.0", true)]
    [InlineData("3.2.0", "3.2", false)]
    [InlineData("3.0.0", "soon", false)]
    public void An_app_older_than_the_gate_must_be_updated(string app, string gate, bool isNeeded)
    {
        backend.Device.AppVersion = app;
        var model = Model();
        // The iOS entry would demand an update in every case, so the cases that need none show
        // that it is passed over.
        backend.Scene.Get<GlobalConfigModel>().Replace(new GlobalConfig { VersionGate = [new() { Device = "iOS", GameVersionNew = "9.0" }, new() { Device = "Android", GameVersionNew = gate }] });
        model.SetGlobalConfigData();
        Assert.Equal(isNeeded, model.NeedForcedUpdate() is not null);
    }

    [Fact]
    public void A_new_region_is_stored_only_after_everybody_has_heard_of_it()
    {
        var model = Model();
        model.SetAppLanguage("UK");
        (string, string)? change = null;
        model.OnRegionUpdated += (before, now) => change = (before, now);
        var (user, france) = (new UserData { UserId = 7 }, new RegionConfig { Id = 10, Name = "France", Language = "FR" });

        // The status is compared with its case: "Success" counts as a refusal, which calls the
        // failure callback and stores nothing.
        backend.Reply("""{"data":{"status":"Success"}}""");
        var failures = 0;
        model.ChangeRegion(user, france, _ => Assert.Fail("It was refused."), () => failures++);
        backend.Scene.Advance(0);
        Assert.Equal((1, false), (failures, backend.Settings.Has(Constants.COUNTRY_ID)));

        backend.Reply("""{"data":{"status":"success"}}""");
        // The callback sets the language, and the event must still name UK as the old region, so
        // the new one may be stored only after the callback.
        model.ChangeRegion(user, france, changed => model.SetAppLanguage(changed.CountryCode), null);
        backend.Scene.Advance(0);
        Assert.Equal(("UK", "FR"), change);
        Assert.Equal(("FR", "10"), (backend.Settings.GetText(Constants.COUNTRY_CODE), backend.Settings.GetText(Constants.COUNTRY_ID)));
    }
}
