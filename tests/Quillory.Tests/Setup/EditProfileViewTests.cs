using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.Tests.Files;
using Quillory.Tests.Services;

namespace Quillory.Tests.Setup;

/// <summary>Players are made, changed and deleted with the real services behind the screen.</summary>
public sealed class EditProfileViewTests : IClassFixture<TestServices>, IDisposable
{
    private readonly TemporaryFolder photos = new();
    private readonly SetupTable table;
    private readonly UIView opener;
    private readonly EditProfileView editor;

    private sealed class Opener : UIView;

    public EditProfileViewTests(TestServices services)
    {
        table = new SetupTable(services: services.NewLine(),
            backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted });
        SavedPlayers.SignUp(table);
        opener = new Opener();
        editor = new EditProfileView { HomeView = new Opener() };
        table.Show(opener, editor, editor.HomeView, new PhotoGalleryView { Folder = photos.Path });
    }

    public void Dispose()
    {
        table.Dispose();
        photos.Dispose();
    }

    private TextField FirstName => editor.FindBelow<TextField>().First();

    private void Open()
    {
        new UISegue(opener).Perform(editor);
        table.Device.AdvanceUntil(() => editor.InputActive, atMost: 2);
    }

    private void WaitForReturn() => table.Device.AdvanceUntil(() => opener.InputActive, atMost: 5);

    private List<PlayerData> Saved()
    {
        List<PlayerData>? players = null;
        PlayersController.Instance.GetPlayersDataAndStats(Constants.PLAYER, list => players = list, alert => Assert.Fail(alert.MessageTerm!));
        table.Device.AdvanceUntil(() => players is not null, atMost: 2);
        return players!;
    }

    [Fact]
    public void A_player_is_made_changed_and_deleted()
    {
        using (var photo = PlayersModelTests.Photo(300))
            File.WriteAllBytes(Path.Join(photos.Path, "me.png"), photo.ToPng());
        PlayersController.Instance.CreateNewPlayer();
        Open();
        table.Device.Scene.Keyboard.Type(" Ada");
        table.Tap("Teen");
        table.Tap("AddPicture");
        table.Tap("Photo");
        table.Tap("Photos.Take");
        table.Tap("Button Save");
        WaitForReturn();
        var ada = Saved().Single();
        Assert.Equal(("Ada", AgeLevel.Age.TEEN), (ada.FirstName, ada.Age));
        Assert.NotEmpty(ada.ProfilePicturePath!);

        PlayersController.Instance.SelectPlayer(ada);
        Open();
        FirstName.Value = "Adele";
        table.Tap("Button Save");
        WaitForReturn();
        Assert.Equal("Adele", Saved().Single().FirstName);

        GameSetupController.Instance.SetPlayersType(Quillory.Data.Players.Type.Individual);
        GameSetupController.Instance.SelectPlayer(ada);
        GameSetupController.Instance.SelectCharacter(CharacterData.CharacterName.Pasko, () => ada.CharacterName = CharacterData.CharacterName.Pasko);
        PlayersController.Instance.SelectPlayer(Saved().Single());
        Open();
        table.Tap("Button Delete");
        // The alert's lies first.
        table.Tap("Button Delete");
        WaitForReturn();
        Assert.Empty(Saved());
        Assert.Empty(table.Model.GameSetupData.Players!);
        Assert.Equal(10, table.Model.AvailableCharacters.Count);
    }

    [Theory]
    [InlineData(" A", "Adult", true)]
    [InlineData("Al", null, false)]
    public void What_is_missing_is_pointed_out(string name, string? age, bool hasAlert)
    {
        PlayersController.Instance.CreateNewPlayer();
        Open();
        FirstName.Value = name;
        if (age is not null)
            table.Tap(age);
        table.Tap("Button Save");
        Assert.Equal((hasAlert, hasAlert, !hasAlert), (table.Sees("A first name needs at least 2 letters."), table.Sees("A name, please"), table.Sees("Pick an age group")));
        Assert.Empty(Saved());
    }

    [Fact]
    public void A_player_who_is_renamed_during_the_setup_stays_in_the_game()
    {
        foreach (var name in new[] { "Ada", "Ben" })
            SavedPlayers.Add(table, name);
        GameSetupController.Instance.SetPlayersType(Quillory.Data.Players.Type.Individual);
        var step = new SelectPlayersView { Back = opener, Home = opener, Editor = editor };
        opener.Parent!.Add(step);
        new UISegue(opener).Perform(step);
        table.Device.AdvanceUntil(() => step.InputActive, atMost: 2);
        table.Wait(1);
        table.Tap("Select", place: 0);
        table.Tap("Edit", place: 0);
        table.Device.AdvanceUntil(() => editor.InputActive, atMost: 2);
        FirstName.Value = "Zoe";
        table.Tap("Button Save");
        table.Device.AdvanceUntil(() => step.InputActive, atMost: 5);
        table.Wait(1);
        Assert.Equal([("Ben", false), ("Zoe", true)], step.FindBelow<UIPlayerCardCell>().Select(card => (card.FindBelow<Text>().First(text => text.IsPlain).Value, card.IsSelected)));
        Assert.Equal("Zoe", table.Model.GameSetupData.Players!.Single().DisplayName);
    }
}
