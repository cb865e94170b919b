/*
 * Drives the player editor by taps and keys on a simulated device, with real services answering.
 * The constructor signs up an account and shows an opener, the editor and a photo gallery; Open
 * then moves from the opener to the editor, and WaitForReturn waits for the way back after saving
 * or deleting. Saved asks the services instead of the screen, so the tests see what was really
 * stored. The camera tests put a StillCamera into the scene before they open the editor.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.Tests.Files;
using Quillory.Tests.Services;

namespace Quillory.Tests.Setup;

/// <summary>Players are made, changed and deleted with the real services behind the screen.</summary>
public sealed class EditProfileViewTests : IClassFixture<TestServices>, IDisposable
{
    /// <summary>
    /// Stands in for the device's photo collection and is empty until a test writes a picture into
    /// it.
    /// </summary>
    private readonly TemporaryFolder photos = new();
    private readonly SetupTable table;
    private readonly UIView opener;
    private readonly EditProfileView editor;

    /// <summary>
    /// An empty view that gives the editor somewhere to come from and return to.
    /// </summary>
    private sealed class Opener : UIView;

    public EditProfileViewTests(TestServices services)
    {
        // The line leads requests to the test services, whose ports are not the ones in the
        // shipped settings.
        table = new SetupTable(services: services.NewLine(),
            backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted });
        // The fixture is shared by the class but this constructor runs for each test, so signing
        // up here keeps one test's players out of the lists of another.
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

    /// <summary>
    /// Searches anew on each read and relies on the first name being the first text field below the
    /// editor.
    /// </summary>
    private TextField FirstName => editor.FindBelow<TextField>().First();

    private void Open()
    {
        new UISegue(opener).Perform(editor);
        // The wait is over when the editor takes input, as taps during the change of screens would
        // come too early.
        table.Device.AdvanceUntil(() => editor.InputActive, atMost: 2);
    }

    private void WaitForReturn() => table.Device.AdvanceUntil(() => opener.InputActive, atMost: 5);

    private List<PlayerData> Saved()
    {
        // Null means that no answer has come yet, which keeps an empty list recognisable as an
        // answer.
        List<PlayerData>? players = null;
        PlayersController.Instance.GetPlayersDataAndStats(Constants.PLAYER, list => players = list, alert => Assert.Fail(alert.MessageTerm!));
        table.Device.AdvanceUntil(() => players is not null, atMost: 2);
        return players!;
    }

    [Fact]
    public void A_player_is_made_changed_and_deleted()
    {
        // The picture has to be in the folder before the gallery is opened below.
        using (var photo = PlayersModelTests.Photo(300))
            File.WriteAllBytes(Path.Join(photos.Path, "me.png"), photo.ToPng());
        PlayersController.Instance.CreateNewPlayer();
        Open();
        // The space in front is typed on purpose: the name is expected to be stored as "Ada".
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

        // Hands the editor an existing player, so saving changes this one. Single below would fail
        // if a second player were made.
        PlayersController.Instance.SelectPlayer(ada);
        Open();
        FirstName.Value = "Adele";
        table.Tap("Button Save");
        WaitForReturn();
        Assert.Equal("Adele", Saved().Single().FirstName);

        // Puts the player into a game in preparation and gives out a character, so that deleting
        // has something to clean up there as well.
        GameSetupController.Instance.SetPlayersType(Quillory.Data.Players.Type.Individual);
        GameSetupController.Instance.SelectPlayer(ada);
        GameSetupController.Instance.SelectCharacter(CharacterData.CharacterName.Pasko, () => ada.CharacterName = CharacterData.CharacterName.Pasko);
        // Loaded again, because the record in ada still carries the name from before the change.
        PlayersController.Instance.SelectPlayer(Saved().Single());
        Open();
        table.Tap("Button Delete");
        // The alert's lies first.
        table.Tap("Button Delete");
        WaitForReturn();
        Assert.Empty(Saved());
        Assert.Empty(table.Model.GameSetupData.Players!);
        // Ten is the full number, so the character of the deleted player is free again.
        Assert.Equal(10, table.Model.AvailableCharacters.Count);
    }

    private StillCamera OpenWithCamera()
    {
        // Registered under the interface, so that the screen finds it as its camera. The cast
        // below gives the test back the concrete type.
        var camera = table.Device.Scene.Add<ICamera>(new StillCamera());
        PlayersController.Instance.CreateNewPlayer();
        Open();
        table.Tap("AddPicture");
        return (StillCamera)camera;
    }

    [Fact]
    public void A_face_comes_from_the_camera_as_others_see_it()
    {
        var camera = OpenWithCamera();
        // Opening the choice of pictures must not switch the camera on; choosing it does.
        Assert.False(camera.IsOn);
        table.Tap("Button Camera");
        table.Wait(1);
        Assert.True(camera.IsOn);

        // Enter takes the picture, after which the camera goes off while the result is looked at.
        table.Device.Scene.Keyboard.Press(new(Key.Enter));
        table.Wait(0.1);
        Assert.False(camera.IsOn);
        // One step back the camera looks again.
        table.Device.Scene.Keyboard.Press(new(Key.Escape));
        table.Wait(1);
        Assert.True(camera.IsOn);

        table.Device.Scene.Keyboard.Press(new(Key.Enter));
        table.Wait(0.1);
        table.Tap("Photos.Take");
        var face = (PixelPicture)table.Device.Scene.Get<PlayersModel>().CurrentPlayer.ProfilePicture!;
        using var seen = SkiaSharp.SKBitmap.Decode(face.ToPng());
        // The pixels read below lie on either side of the middle column, 240, which shows which
        // way round the picture is.
        Assert.Equal((480, 480), (seen.Width, seen.Height));
        // The camera sees a face left of the middle, with the background right of it.
        Assert.True(seen.GetPixel(160, 300).Red > 0xD0);
        Assert.True(seen.GetPixel(419, 240).Red < 0x60);
    }

    [Theory]
    [InlineData(CameraState.Refused, 1, "Photos.CameraRefused")]
    [InlineData(CameraState.Lost, 1, "Photos.CameraLost")]
    [InlineData(CameraState.Closed, 6, "Photos.CameraLost")]
    public void A_camera_without_a_picture_leaves_the_photos(CameraState state, double after, string message)
    {
        var camera = OpenWithCamera();
        table.Tap("Button Camera");
        table.Wait(1);
        camera.State = state;
        // One second has passed since the tap, so 0.1 is added for an "after" of 1 and 5.1 for 6.
        // A closed camera is therefore given several seconds before it counts as lost.
        table.Wait(after - 0.9);
        Assert.True(table.Sees(table.Device.Scene.Get<Localisation>().Text(message)));
        Assert.False(camera.IsOn);
        table.Tap("Button Ok");
        Assert.True(table.Sees("Your picture"));
        // The alert led back to the choice of pictures, so one more step back reaches the editor,
        // with the player still lacking a picture.
        table.Device.Scene.Keyboard.Press(new(Key.Escape));
        table.Wait(0.5);
        Assert.True(editor.InputActive);
        Assert.Null(table.Device.Scene.Get<PlayersModel>().CurrentPlayer.ProfilePicture);
    }

    [Fact]
    public void Whoever_is_asked_for_permission_may_take_some_time_and_leaving_turns_the_camera_off()
    {
        var camera = OpenWithCamera();
        // Set before the tap, so the camera is waiting for permission from the start. The 20
        // seconds are far longer than a closed camera is given, and no alert may end the wait.
        camera.State = CameraState.Asking;
        table.Tap("Button Camera");
        table.Wait(20);
        Assert.True(camera.IsOn);
        table.Device.Scene.Keyboard.Press(new(Key.Escape));
        table.Wait(0.5);
        Assert.False(camera.IsOn);
        Assert.False(table.Sees("Your picture"));
    }

    /// <summary>
    /// " A" has two characters but one letter, so the space must not count. "Al" is long enough,
    /// and there the missing age group is the complaint.
    /// </summary>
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
        // Asks the services, as a refused save must not leave a half-filled player there.
        Assert.Empty(Saved());
    }

    [Fact]
    public void A_player_who_is_renamed_during_the_setup_stays_in_the_game()
    {
        foreach (var name in new[] { "Ada", "Ben" })
            SavedPlayers.Add(table, name);
        GameSetupController.Instance.SetPlayersType(Quillory.Data.Players.Type.Individual);
        var step = new SelectPlayersView { Back = opener, Home = opener, Editor = editor };
        // The view is added next to the opener by hand, because the constructor did not show it.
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
        // Ada's card came first; as Zoe it stands behind Ben and is still the selected one. So the
        // selection follows the player and not the place.
        Assert.Equal([("Ben", false), ("Zoe", true)], step.FindBelow<UIPlayerCardCell>().Select(card => (card.FindBelow<Text>().First(text => text.IsPlain).Value, card.IsSelected)));
        // The game in preparation has to show the new name too, without a second side for the same
        // player.
        Assert.Equal("Zoe", table.Model.GameSetupData.Players!.Single().DisplayName);
    }
}
