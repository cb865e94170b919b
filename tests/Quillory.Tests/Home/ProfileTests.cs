/*
 * Checks the profile editor, the way back from the menu and the choice of a region. The
 * constructor stores a user, builds the views and shows them in one scene, so that a test starts
 * on the home screen with Ada's details in place. Tests walk through the app with Tap, fill the
 * editor with Type, and then read the views, the models or the settings store. Type goes by the
 * position of a field, so the order of the fields in the editor matters here.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Tests.Home;

public sealed class ProfileTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly HomeRegisteredView home;
    private readonly RulesView rules;
    private readonly MyProfileView profile;
    private readonly EditMyProfileView editor;
    private readonly SoundSettingsView sound;

    public ProfileTests()
    {
        var scene = device.Scene;
        using var running = scene.Enter();
        OfflineServices.AddTo(scene);
        scene.Get<SettingsModel>().SetGlobalConfigData();
        Store(Constants.FIRST_NAME, "Ada");
        Store(Constants.LAST_NAME, "Lovelace");
        Store(Constants.EMAIL, "ada@example.org");
        // Day, month, year: the tests below rely on the 7 being the day.
        Store(Constants.DOB, "07/03/1990");
        home = new HomeRegisteredView();
        (rules, profile, editor, sound) = (scene.Add(new RulesView()), scene.Add(new MyProfileView()), scene.Add(new EditMyProfileView()), scene.Add(new SoundSettingsView()));
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home });
        scene.Show(home, rules, profile, editor, sound, scene.Add(new HomeMenuOverlayView()), scene.Add(new SelectRegionView()));
        scene.AdvanceBy(1.5);
    }

    public void Dispose() => device.Dispose();

    private void Store(string key, string value) => device.Scene.Get<SettingsStore>().Set(key, value);

    /// <summary>
    /// Time passes after each name, so the next one is looked for on the screen that the last one
    /// opened.
    /// </summary>
    private void Tap(params string[] names)
    {
        foreach (var name in names)
        {
            device.Tap(name);
            device.Scene.AdvanceBy(1);
        }
    }

    private bool Sees(string name) => device.Sees(name);

    /// <summary>
    /// Positions used here: 0 is the first name, 2 the address, 3 its confirmation, and 4 to 6 are
    /// day, month and year. A field added in between would shift those after it.
    /// </summary>
    private void Type(int field, string text)
    {
        using (device.Scene.Enter())
            editor.FindBelow<TextField>().ElementAt(field).Value = text;
        device.Scene.AdvanceBy(0.1);
    }

    [Fact]
    public void Only_what_differs_can_be_saved_and_a_new_address_is_asked_for_twice()
    {
        Tap("Menu", "Home.Profile", "Account.Edit");
        var confirmation = editor.FindBelow<TextField>().ElementAt(3);
        // The stored day is "07", so "7" is the same day and must not offer saving.
        Type(4, "7");
        Assert.Equal((false, false), (Sees("Button Save"), confirmation.IsShownInScene));
        Type(2, "countess@example.org");
        Assert.Equal((true, true), (Sees("Button Save"), confirmation.IsShownInScene));
        // With the stored address back nothing differs any more, so the button and the second
        // field go away again.
        Type(2, "ada@example.org");
        Assert.Equal((false, false), (Sees("Button Save"), confirmation.IsShownInScene));
    }

    [Fact]
    public void Blanks_are_no_name()
    {
        Tap("Menu", "Home.Profile", "Account.Edit");
        // Two blanks differ from "Ada", so saving is offered; the name is refused when the button
        // is tapped.
        Type(0, "  ");
        Tap("Button Save");
        Assert.True(editor.FindBelow<FormField>().First().HasHint);
    }

    /// <summary>
    /// April has 30 days, so the 31st marks the day and leaves month and year unmarked. With
    /// nothing filled in, the three fields are marked together.
    /// </summary>
    [Theory]
    [InlineData("31", "4", "2000", "True False False")]
    [InlineData("", "", "", "True True True")]
    public void A_date_that_cannot_be_is_marked_and_not_sent(string day, string month, string year, string marks)
    {
        Tap("Menu", "Home.Profile", "Account.Edit");
        Type(4, day);
        Type(5, month);
        Type(6, year);
        Tap("Button Save");
        Assert.Equal(marks, string.Join(" ", editor.FindBelow<FormField>().TakeLast(3).Select(field => field.HasHint)));
        // A loading view would be the sign that something had been sent.
        Assert.False(device.Scene.Get<LoadingView>().IsVisible);
    }

    [Fact]
    public void What_is_discarded_is_gone_everywhere()
    {
        Tap("Menu", "Home.Profile", "Account.Edit");
        Type(0, "Augusta");
        // Leaving with a changed name asks first. Cancel keeps the editor open; OK, further down,
        // leads home, and the user is Ada again.
        Tap("Home.Home", Constants.TERM_CANCEL);
        Assert.True(editor.InputActive);
        Tap("Home.Home", Constants.TERM_OK);
        Assert.Equal((true, "Ada"), (home.InputActive, device.Scene.Get<GameRegistrationModel>().User.FirstName));
    }

    [Fact]
    public void Back_leads_to_where_the_menu_was_opened_first()
    {
        // The menu is opened a second time from the profile, but Back from the sound settings
        // skips the profile and returns to the rules.
        Tap("Rules", "Menu", "Home.Profile", "Menu", "Home.Sound");
        Assert.True(sound.InputActive);
        Tap("Back");
        Assert.True(rules.InputActive);
    }

    [Fact]
    public void Another_region_costs_the_saved_game_and_is_asked_about()
    {
        // Without a saved game there would be nothing to lose; this entry has to survive Cancel
        // and be gone after Confirm.
        Store(Constants.SAVED_GAME, "gameSaved");
        var settings = device.Scene.Get<SettingsModel>();
        Tap("Region", "DE", Constants.TERM_CANCEL);
        Assert.Equal((false, true), (settings.SelectedLanguage == "DE", device.Scene.Get<SettingsStore>().Has(Constants.SAVED_GAME)));
        // The list of regions is still open after Cancel, so DE can be tapped again without going
        // through Region.
        Tap("DE", Constants.TERM_CONFIRM);
        Assert.Equal(("DE", false, false), (settings.SelectedLanguage, device.Scene.Get<SettingsStore>().Has(Constants.SAVED_GAME), device.Scene.Get<SelectRegionView>().IsVisible));
    }

    [Fact]
    public void A_list_of_region_codes_marks_that_of_the_app()
    {
        UIList codes;
        using (device.Scene.Enter())
        {
            device.Scene.Get<SettingsModel>().SetAppLanguage("UK");
            codes = device.Scene.Root.Add(new UIList(new Row(20), () => new UIRegionCell()).Size(900, 200));
            codes.Populate([new RegionConfig { Language = "UK" }, new RegionConfig { Language = "DE" }, new RegionConfig { Language = "FR" }]);
        }
        device.Scene.AdvanceBy(0.1);
        Assert.Equal(["UK"], Marked());
        Tap("DE");
        Assert.Equal(["DE"], Marked());
        // From now on the backend has to agree, and it's silent.
        Store(Constants.COUNTRY_ID, "1");
        Tap("FR");
        Assert.Equal(["DE"], Marked());

        // Evaluated afresh at each call, it takes a cell as marked when its text has the cell's
        // own ActiveColor.
        IEnumerable<string> Marked() => codes.Cells.Cast<UIRegionCell>().Where(cell => cell.FindBelow<Text>().Single().Colour == cell.ActiveColor).Select(cell => cell.Name);
    }
}
