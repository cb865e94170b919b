/*
 * Runs the whole app at seat 0 of an AppTable and checks what asking for help leaves on the screen
 * and on disk. InitializeAsync registers a player and goes on to NeedHelpView, so the tests start
 * from there. The helpers find fields and dropdowns of the current SupportView by their order, not
 * by name, so a changed order of the form changes what they fill in. Reports are read straight
 * from the data folder.
 */
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Tests.Home;

/// <summary>The app with its real services: a user asks for help.</summary>
public sealed class SupportTests : IAsyncLifetime
{
    private AppTable table = null!;

    private AppSeat Seat => table.Seats[0];
    private SupportView View => Seat.Get<SupportView>();
    private DataFolder Folder => Seat.Get<DataFolder>();

    public async ValueTask InitializeAsync()
    {
        table = await AppTable.Start();
        Seat.Register();
        Seat.WaitFor<HomeRegisteredView>();
        Seat.Tap("Help");
        Seat.WaitFor<NeedHelpView>();
    }

    public ValueTask DisposeAsync() => table.DisposeAsync();

    /// <summary>
    /// Before anything has made the folder there is nothing to list, so a missing folder counts as
    /// no reports. One directory is one report.
    /// </summary>
    private string[] Reports => Directory.Exists(Folder.PathOf("reports")) ? Directory.GetDirectories(Folder.PathOf("reports")) : [];

    /// <summary>A game as it lies in the folder.</summary>
    private void SaveGame(string text)
    {
        Seat.Get<SettingsStore>().Set(Constants.SAVED_GAME, "gameSaved");
        Seat.Do(() => Seat.Get<Persistence>().SaveFile("SavedGameData.json", text));
    }

    private void FillIn(params string[] values) => Seat.Do(() =>
    {
        // Zip ends with the shorter side: with fewer values than fields, the later fields keep
        // what they had. FillIn("A") writes the first field alone.
        foreach (var (field, value) in View.FindBelow<TextField>().Zip(values))
            field.Value = value;
    });

    /// <summary>
    /// The first dropdown takes the place of purchase, the last one the category. Category 0 counts
    /// as not chosen.
    /// </summary>
    private void Choose(int place, int category) => Seat.Do(() =>
        (View.FindBelow<Dropdown>().First().Value, View.FindBelow<Dropdown>().Last().Value) = (place, category));

    private int Hints => View.FindBelow<FormField>().Count(question => question.HasHint);

    [Theory]
    [InlineData("", "{}")]
    [InlineData("""{"Id":7,"SessionToken":"a\"secret","Name":"x"}""", """{"Id":7,"SessionToken":"","Name":"x"}""")]
    [InlineData("""{"Id":7,"SessionToken" : "secr""", """{"Id":7,"SessionToken" : "" """)]
    public void The_help_page_opens_once_the_report_is_written(string savedGame, string attached)
    {
        // An empty save is attached as {}, and a whole one keeps all but its token. The third save
        // breaks off inside the token, so emptying it can't depend on valid JSON.
        SaveGame(savedGame);
        Seat.Tap(Constants.TERM_HELP_CENTRE);
        table.Advance(6);
        Assert.Single(Seat.Device.Platform.OpenedAddresses);
        var report = Assert.Single(Reports);
        Assert.Equal(attached.Trim(), File.ReadAllText(Path.Join(report, "gameData.json")).Trim());
    }

    [Fact]
    public void A_request_goes_to_the_backend_and_into_a_report()
    {
        Seat.Tap("Support.Write");
        Seat.WaitFor<SupportView>();
        // The two addresses differ only in the case of one letter, which is enough for both to get
        // a hint.
        FillIn(" ", "Lovelace", "17", "ada@example.org", "Ada@example.org", "No sound");
        Choose(1, 0);
        Seat.Tap("Button Send");
        // Both addresses, the missing choice, and the name of blanks.
        Assert.Equal((4, 0), (Hints, Reports.Length));

        FillIn("Ada", "Lovelace", "17", "ada@example.org", "ada@example.org", "No sound");
        Choose(1, 4);
        Seat.Tap("Button Send");
        table.Until(() => Seat.Sees(Constants.TERM_OK), atMost: 5, "the thanks");
        var report = JObject.Parse(File.ReadAllText(Path.Join(Assert.Single(Reports), "report.json")));
        Assert.Equal(("No sound", "Sound or picture", "Amazon"), ((string?)report["Description"], (string?)report["Dimensions"]!["Category"], (string?)report["Metadata"]!["placeOfPurchase"]));
        Assert.True(Guid.TryParse((string?)report["Metadata"]!["reportId"], out _));
        Seat.Tap(Constants.TERM_OK);
        Seat.WaitFor<HomeRegisteredView>();
    }

    [Fact]
    public void A_wrong_address_is_told_on_the_way_to_the_next_field_alone()
    {
        Seat.Tap("Support.Write");
        Seat.WaitFor<SupportView>();
        var fields = View.FindBelow<TextField>().ToList();
        // Going from the first address to the second with nothing typed must not bring up an
        // alert.
        Seat.Do(fields[3].Activate);
        Seat.Do(fields[4].Activate);
        table.Advance(1);
        Assert.False(Seat.Sees(Constants.TERM_OK));

        // Four values end at the first address, which lacks the end of its domain. Going from
        // there to the button raises no alert; going to the next field does, and OK then leads
        // back to the wrong one.
        FillIn("Ada", "Lovelace", "17", "ada@example");
        Seat.Do(fields[3].Activate);
        Seat.Tap("Button Send");
        Assert.False(Seat.Sees(Constants.TERM_OK));

        Seat.Do(fields[3].Activate);
        Seat.Do(fields[4].Activate);
        table.Advance(1);
        Assert.Null(Seat.Device.Scene.Keyboard.Selected);
        Seat.Tap(Constants.TERM_OK);
        Assert.True(fields[3].IsFocused);
    }

    [Fact]
    public void Who_has_typed_something_is_asked_before_it_is_lost()
    {
        Seat.Tap("Support.Write");
        Seat.WaitFor<SupportView>();
        FillIn("A");
        // Cancel keeps the form open for typing; the same way taken again with OK ends in the
        // other view.
        Seat.Tap("Home.Geniuses", Constants.TERM_CANCEL);
        Assert.True(View.InputActive);
        Seat.Tap("Home.Geniuses", Constants.TERM_OK);
        Seat.WaitFor<Quillory.Setup.GeniusesView>();
    }
}
