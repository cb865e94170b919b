/*
 * Takes a host and a guest through the whole app on an AppTable: into the lobby, through turns,
 * out again and back after a crash. The tests read the host's game data to learn whose turn it is
 * and which answer is right, and act on the device concerned. After a step that should have no
 * further effect, they let some seconds pass before they check, so that an unwanted change of view
 * has time to show.
 */
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Remote;

namespace Quillory.Tests.Remote;

/// <summary>A second device in the house, on the whole app.</summary>
public sealed class SofaTests
{
    [Fact]
    public async Task A_guest_sees_the_opening_clip_to_its_end()
    {
        await using var table = await AppTable.Start(devices: 2);
        table.GatherInLobby();
        // Counts from before the host's tap on play until both devices choose a question. A return
        // in between would interrupt the clip on the guest.
        var returns = 0;
        table.Guests[0].Get<ReconnectModel>().OnReconnected += _ => returns++;
        table.Host.Tap("Button Play");
        table.WaitForAll<SelectQuestionView>(25);
        Assert.Equal(0, returns);
    }

    [Fact]
    public async Task A_child_joins_by_the_code_answers_on_the_pad_and_comes_back_after_a_crash()
    {
        await using var table = await AppTable.AtFirstTurn(devices: 2, table => (table.Seats[0].Album, table.Seats[1].Album) = ("Sofa-Host", "Sofa-Ben"));
        var (host, ben) = (table.Seats[0], table.Seats[1]);

        var isOnPad = false;
        // Four turns are meant to give both sides a go. The turn number also picks the category,
        // so each turn takes another one.
        for (var turn = 0; turn < 4; turn++)
        {
            table.Advance(9);
            var player = host.Game.CurrentPlayer.Name == "Ben" ? ben : host;
            player.Tap(host.Game.Categories[turn].Category);
            // A side on a device of its own is asked once how it plays.
            if (player == ben && !isOnPad)
                ben.Tap("Board.Printed", "Board.Confirm");
            host.WaitFor<QuestionView>(20);
            if (player == ben && !isOnPad)
            {
                ben.WaitFor<QuestionView>();
                ben.Tap("AnswerPad");
                isOnPad = true;
            }
            // Once chosen, the pad stays: from then on Ben's device shows the ControllerView for
            // the host's questions as well.
            if (isOnPad)
                ben.WaitFor<ControllerView>();
            table.Advance(5);
            // Wrong on purpose: B where A is right, otherwise A. A right answer would leave the
            // turn with the same side.
            player.Tap(host.Game.CurrentQuestion!.CorrectAnswer == "A" ? "B" : "A");
            table.Until(() => host.Sees("Next"), 12, "Next");
            table.Advance(3);
            host.Tap("Next");
            // Either the next choice or the leaderboard may follow. The leaderboard has to be left
            // by the host's tap, which takes Ben's device along.
            table.Until(() => host.Get<SelectQuestionView>().InputActive || host.Get<LeaderboardView>().InputActive, 12, "The next turn");
            if (host.Get<LeaderboardView>().InputActive)
            {
                ben.WaitFor<LeaderboardView>();
                table.Advance(4);
                host.Tap("Button Continue");
            }
            host.WaitFor<SelectQuestionView>();
            ben.WaitFor<SelectQuestionView>();
        }
        // Guards the loop above: had Ben never had a turn, the steps for the pad would have been
        // passed over unnoticed.
        Assert.True(isOnPad);

        // The app is killed and opened anew. No code is typed, so it has to find its way back into
        // the running game by itself.
        ben.Device.Restart(isKilled: true);
        ben.Open();
        ben.WaitFor<SelectQuestionView>(25);
        Assert.Equal(host.Game.CurrentPlayer.Name, ben.Game.CurrentPlayer.Name);

        // Whoever goes home stays there.
        table.Advance(6);
        ben.Tap("Home", "Button Leave");
        ben.WaitFor<HomeRegisteredView>();
        table.Advance(8);
        Assert.Equal((true, 1f, false), (ben.Get<HomeRegisteredView>().InputActive, ben.Get<HomeRegisteredView>().Alpha, ben.Get<SelectQuestionView>().IsVisible));

        // Whoever comes in by the code again is led back after the next crash, too.
        ben.Tap("Home.JoinGame");
        ben.WaitFor<JoinGameOverlayView>();
        ben.TypeCode(host);
        ben.Tap("Online.Join");
        ben.WaitFor<SelectQuestionView>(25);
        ben.Device.Restart(isKilled: true);
        ben.Open();
        ben.WaitFor<SelectQuestionView>(25);
    }

    [Fact]
    public async Task Back_from_the_lobby_leads_home_and_the_way_in_stays_open()
    {
        await using var table = await AppTable.Start(devices: 2);
        var (host, ben) = (table.Seats[0], table.Seats[1]);
        table.GatherInLobby();
        ben.Tap("Back");
        table.Advance(8);
        Assert.True(ben.Get<HomeRegisteredView>().InputActive);
        ben.Tap("Home.ContinueGame");
        ben.WaitFor<SelectRemotePlayerView>();

        host.Tap("Back");
        table.Advance(8);
        Assert.True(host.Get<HomeRegisteredView>().InputActive);
        // The host's leaving sends Ben home too, with a message that he confirms further down by
        // "Button Ok".
        Assert.True(ben.Get<HomeRegisteredView>().InputActive);
        host.Tap("Home.ContinueGame");
        host.WaitFor<PlayGameView>();

        // The connection drops while the lobby comes in.
        ben.Tap("Button Ok", "Home.JoinGame");
        ben.WaitFor<JoinGameOverlayView>();
        ben.TypeCode(host);
        ben.Do(ben.Get<JoinGameOverlayView>().ButtonJoinTapped);
        table.Until(() => ben.Get<SelectRemotePlayerView>().IsVisible, atMost: 5, "The lobby");
        // Visible but not yet taking input is the state in which the connection has to drop.
        // Without this check the test could pass on a lobby that had already settled.
        Assert.False(ben.Get<SelectRemotePlayerView>().InputActive);
        ben.LoseRoom();
        ben.WaitFor<HomeRegisteredView>();
        // The alpha is checked as well, because a home left half faded in would still count as
        // visible.
        Assert.Equal((true, 1f), (ben.Get<HomeRegisteredView>().IsVisible, ben.Get<HomeRegisteredView>().Alpha));
    }
}
