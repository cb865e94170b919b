/*
 * Drives the overlay that takes a join code, on one simulated device whose room connections go to
 * a RoomService held by the test, so that a test can also put other people into rooms directly.
 * Open fills the scene with a registered home and calls through to the overlay; Type and Tap then
 * act on it, and the assertions read which views are visible. Open has to run first, because the
 * text field and the join button are looked up in the scene it fills. Time passes by explicit
 * AdvanceBy calls.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Remote;
using Quillory.Shell;

namespace Quillory.Tests.Remote;

public sealed class JoinGameOverlayTests : IDisposable
{
    /// <summary>
    /// Fills both the reconnect and the join slot of the home, so that the scene needs neither real
    /// screen.
    /// </summary>
    private sealed class Elsewhere : UIView;

    /// <summary>
    /// Shared by the device and the test: a room created here through Connect is the one the device
    /// finds by its code.
    /// </summary>
    private readonly RoomService rooms = new();
    private readonly TestDevice device;

    public JoinGameOverlayTests() => device = new TestDevice(rooms: (scene, facts) => new LocalRoomConnection(scene, rooms, facts.UniqueId));

    public void Dispose() => device.Dispose();

    /// <summary>
    /// T picks the overlay with or without an account. With isConnected false the PhotonController
    /// is left unconnected, so that a join has to wait. The home gets time to appear before its
    /// handler is called directly, and the overlay gets time to open before it is returned.
    /// </summary>
    private JoinGameOverlayView Open<T>(bool isConnected = true) where T : JoinGameOverlayView, new()
    {
        var scene = device.Scene;
        using var running = scene.Enter();
        OfflineServices.AddTo(scene);
        if (isConnected)
            scene.Get<PhotonController>().Connect();
        var (game, overlay) = (new Elsewhere(), new T());
        var home = new HomeRegisteredView { ReconnectView = game, JoinGameView = game, JoinGameOverlay = overlay };
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home });
        scene.Show(home, game, overlay);
        scene.AdvanceBy(1.5);
        home.ButtonJoinGameTapped();
        scene.AdvanceBy(1);
        return overlay;
    }

    private bool CanJoin => device.Scene.Root.FindBelow<PushButton>().Single(button => button.Name == "Online.Join").IsActive;

    /// <summary>
    /// Returns what the field holds after the assignment, not what was passed in: typing
    /// "eu__abcde" gives back "eu_abcde".
    /// </summary>
    private string Type(string text)
    {
        using var running = device.Scene.Enter();
        var field = device.Scene.Root.FindBelow<TextField>().Single();
        field.Value = text;
        return field.Value;
    }

    private void Tap(string name)
    {
        device.Tap(name);
        device.Scene.AdvanceBy(1);
    }

    /// <summary>
    /// A run of separators becomes one underscore, so " - " in "Eu - abcde" ends as "_". The space
    /// after "eu" is kept as the separator, while those around "ab12" are dropped. Joining needs
    /// the part behind the underscore to be long enough: "eu_ab" does not do.
    /// </summary>
    [Theory]
    [InlineData(" EU_Abcde ", "eu_abcde", true)]
    [InlineData("<b>eu_abcde</b>\n", "eu_abcde", true)]
    [InlineData("eu__abcde", "eu_abcde", true)]
    [InlineData("Eu - abcde", "eu_abcde", true)]
    [InlineData("eu ", "eu_", false)]
    [InlineData("eu_ab", "eu_ab", false)]
    [InlineData("  ab12  ", "ab12", false)]
    [InlineData("", "", false)]
    public void A_code_is_cleaned_as_it_is_typed(string typed, string code, bool canJoin)
    {
        Open<JoinGameOverlayView>();
        // Tuple elements are evaluated from left to right, so the text is typed before the
        // button's state is read.
        Assert.Equal((code, canJoin), (Type(typed), CanJoin));
    }

    /// <summary>
    /// The code "zz_abcde" has the right shape, so the refusal comes after the tap, as a dialog.
    /// The saved game is set beforehand and must survive, since nothing was joined.
    /// </summary>
    [Fact]
    public void A_code_of_no_region_is_refused_and_the_saved_game_stays()
    {
        Open<JoinGameOverlayView>();
        device.Scene.Get<SettingsStore>().Set(Constants.SAVED_GAME, "gameSaved");
        Type("zz_abcde");
        Tap("Online.Join");
        Assert.Equal((true, false, ""), (device.Scene.Get<ModalView>().IsVisible, device.Scene.Get<LoadingView>().IsVisible, Type("")));
        Tap(Constants.TERM_OK);
        Assert.True(device.Scene.Get<GameModel>().IsGameSaved());
    }

    [Fact]
    public void Who_comes_too_late_is_told_so_in_their_own_language()
    {
        var host = rooms.Connect("Ada", "Ada", _ => { });
        host.Take(new CreateRoom("eu_abcde", new Dictionary<string, RoomValue>()));
        // The room is closed before the device tries it, so the code is known but the game no
        // longer takes anyone.
        host.Take(new CloseRoom());
        Open<JoinGameOverlayView>();
        using (device.Scene.Enter())
            device.Scene.Get<Localisation>().CurrentLanguage = "DE";
        Type("eu_abcde");
        Tap("Online.Join");
        Assert.Contains(device.Scene.Get<ModalView>().FindBelow<Text>(), text => text.Value == "Dieses Spiel läuft schon. Kommt beim nächsten dazu!");
    }

    /// <summary>
    /// Joining under an id that is already in the room is refused with RoomCodes.NotAllowed, whose
    /// number the message carries. Once the message is confirmed the field must have the focus
    /// again, or the next code would need an extra tap.
    /// </summary>
    [Fact]
    public void After_a_refusal_in_ones_own_language_the_next_code_can_be_typed()
    {
        // Another device is in that game under this one's name.
        rooms.Connect(device.Scene.Get<IDeviceFacts>().UniqueId, "Ada", _ => { }).Take(new CreateRoom("eu_abcde", new Dictionary<string, RoomValue>()));
        Open<JoinGameOverlayView>();
        using (device.Scene.Enter())
            device.Scene.Get<Localisation>().CurrentLanguage = "DE";
        Type("eu_abcde");
        Tap("Online.Join");
        Assert.Contains(device.Scene.Get<ModalView>().FindBelow<Text>(), text => text.Value.Contains($"Code: {RoomCodes.NotAllowed}", StringComparison.Ordinal));
        Tap(Constants.TERM_OK);
        Assert.True(device.Scene.Root.FindBelow<TextField>().Single().IsFocused);
    }

    /// <summary>
    /// The tap on join leaves a request waiting for the connection, and closing the overlay has to
    /// drop it. IsConnected is part of the last check because the absence of both views proves
    /// something just when the connection has really come.
    /// </summary>
    [Fact]
    public void Who_gives_up_waiting_for_the_connection_joins_nothing_later()
    {
        var overlay = Open<JoinGameOverlayView>(isConnected: false);
        Type("eu_abcde");
        Tap("Online.Join");
        using (device.Scene.Enter())
            overlay.ButtonCloseTapped();
        device.Scene.AdvanceBy(1);
        Assert.False(overlay.IsVisible);
        using (device.Scene.Enter())
            device.Scene.Get<PhotonController>().Connect();
        device.Scene.AdvanceBy(2);
        Assert.Equal((true, false), (device.Scene.Get<PhotonModel>().IsConnected, device.Scene.Get<LoadingView>().IsVisible || device.Scene.Get<ModalView>().IsVisible));
    }

    /// <summary>
    /// The first tap gets no further than the hint at the terms. After they are accepted, the same
    /// tap reaches the check of the region, and its dialog for "zz" shows that the way is free.
    /// </summary>
    [Fact]
    public void Without_an_account_the_terms_come_first()
    {
        Open<UnregisteredJoinGameOverlayView>();
        var terms = device.Scene.Root.FindBelow<CheckBox>().Single();
        Type("zz_abcde");
        Tap("Online.Join");
        Assert.Equal((true, false), (terms.HasHint, device.Scene.Get<ModalView>().IsVisible));
        using (device.Scene.Enter())
            terms.Toggle();
        Assert.False(terms.HasHint);
        Tap("Online.Join");
        Assert.True(device.Scene.Get<ModalView>().IsVisible);
    }
}
