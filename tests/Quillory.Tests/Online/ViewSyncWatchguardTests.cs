/*
 * Checks when a ViewSyncWatchguard decides that a guest has stayed behind its host and asks for a
 * resync. The constructor gives the host and one guest two screens each, a watchguard, and a
 * Restorer that merely counts. Show sets the host's reconnect state, the table lets time pass, and
 * the tests read the guest's Resyncs. The times on both sides of a check enclose the watchguard's
 * delay without fixing it exactly.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Play;

namespace Quillory.Tests.Online;

public sealed class ViewSyncWatchguardTests : IDisposable
{
    private readonly GameTable table = new(devices: 2);
    private readonly List<GameScreen> screens = [];
    private readonly List<Restorer> restorers = [];

    public ViewSyncWatchguardTests()
    {
        // The host comes first, so index 0 in screens and restorers is the host's and index 1 the
        // guest's.
        foreach (var device in table.Guests.Prepend(table.Host))
            device.Do(() =>
            {
                var storyboard = device.Scene.Storyboard();
                storyboard.Add(new GameScreen(States.LeaderboardView));
                // Only the question screen is opened; the leaderboard is there but hidden, so a
                // host state of LeaderboardView is a mismatch for the guest.
                screens.Add(storyboard.Add(new GameScreen(States.QuestionView)));
                screens[^1].Open();
                var restorer = new Restorer();
                device.Scene.Add<IReconnectScreen>(restorer);
                restorers.Add(restorer);
                device.Scene.Add(new ViewSyncWatchguard(storyboard, device.Seat.Model, device.Reconnect));
            });
        table.Advance(6);
    }

    private GameScreen Screen => screens[1];
    private int Resyncs => restorers[1].Resyncs;

    [Fact]
    public void A_guest_that_stays_behind_is_brought_back_once()
    {
        Show(States.LeaderboardView);
        table.Advance(5.9);
        Assert.Equal(0, Resyncs);
        // 5.9 seconds were too few and 7.1 are enough. The resync also hides the guest's stale
        // screen.
        table.Advance(1.2);
        Assert.Equal((1, false), (Resyncs, Screen.IsVisible));
        Assert.Equal(0, restorers[0].Resyncs);

        // It never answers: after twenty seconds the next mismatch counts again.
        table.Guests.First().Do(Screen.Open);
        table.Advance(20);
        Assert.Equal(1, Resyncs);
        // Twenty seconds of rest and a new wait of at most 7.1 make 27.1, which lies within the
        // 28.2 seconds passed since the first resync was seen.
        table.Advance(8.2);
        Assert.Equal(2, Resyncs);
    }

    [Fact]
    public void A_guest_that_has_just_come_back_and_missed_the_hosts_move_is_taken_along_soon()
    {
        // Returned shortens the wait: the resync now comes between 1.4 and 2.1 seconds.
        table.Guests.First().Do(table.Guests.First().Scene.Get<ViewSyncWatchguard>().Returned);
        Show(States.LeaderboardView);
        table.Advance(1.4);
        Assert.Equal(0, Resyncs);
        table.Advance(0.7);
        Assert.Equal(1, Resyncs);
    }

    [Theory]
    [InlineData(States.QuestionView)]
    [InlineData(States.PlayGameView)]
    public void On_the_hosts_screen_and_in_the_lobby_nothing_happens(string state)
    {
        Show(state);
        table.Advance(40);
        Assert.Equal(0, Resyncs);
    }

    [Fact]
    public void A_bonus_game_that_hides_its_intro_is_played_to_the_end()
    {
        // The host is at the question and the guest shows no screen at all, which must not count
        // as staying behind.
        Screen.SetVisible(false);
        Show(States.QuestionView);
        table.Advance(40);
        Assert.Equal(0, Resyncs);
    }

    [Theory]
    [InlineData(States.QuestionView, 0)]
    [InlineData(States.QuestionIntroView, 1)]
    public void A_host_that_plays_on_is_followed_or_waited_for_no_longer(string other, int expected)
    {
        // The host changes its state every 4 seconds, for 20 in all. QuestionView is where the
        // guest is, so each return to it starts the wait anew. QuestionIntroView isn't, so the
        // mismatch runs on past 7 seconds and gives one resync; the rest afterwards prevents a
        // second.
        for (var i = 0; i < 5; i++)
        {
            Show(i % 2 == 0 ? States.LeaderboardView : other);
            table.Advance(4);
        }
        Assert.Equal(expected, Resyncs);
    }

    [Fact]
    public void When_a_lost_host_is_back_its_guests_begin_anew_where_it_stands()
    {
        var (ada, ben) = (table.Host.Seat, table.Guests.First().Seat);
        table.Host.Do(ada.Model.StartNewGame);
        Show(States.QuestionView);
        table.Advance(0.1);
        var code = ada.Model.Room;
        ada.Link.Drop();
        table.Advance(30);
        Assert.Equal(0, Resyncs);
        ada.Do(room => room.JoinRoom(code));
        table.Advance(0.5);
        // It goes on with its game already; to the others it isn't there before that is restored.
        Assert.Equal((true, false), (ada.Model.IsHostActive, ben.Model.IsHostActive));
        // Only this call makes the host active for Ben. Both are at QuestionView, so the resync
        // comes from the host's return and not from a mismatch.
        ada.Do(room => room.SetMasterClientToNetwork());
        table.Advance(0.1);
        Assert.Equal((true, 1), (ben.Model.IsHostActive, Resyncs));
    }

    public void Dispose() => table.Dispose();

    private void Show(string state) => table.Host.Do(() => table.Host.Reconnect.SetReconnectState(state));

    private sealed class GameScreen(string state) : UIView, IReconnectableView
    {
        public string StateName => state;
        public void UpdateReconnectData() { }
        public void Open() => ShowItself();
    }

    /// <summary>
    /// Counts the requests and restores nothing, so a guest stays as it is until the test itself
    /// moves it.
    /// </summary>
    private sealed class Restorer : IReconnectScreen
    {
        public int Resyncs { get; private set; }
        public void ForceResync() => Resyncs++;
    }
}
