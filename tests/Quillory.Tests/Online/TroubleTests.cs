/*
 * Plays whole games on the devices of an AppTable while links break, calls pile up and saved files
 * are damaged, and checks that every device finds its way back. Setting Link.Fault keeps a device
 * away until it is null again, while LoseRoom alone is a loss from which it returns by itself.
 * Time passes only as the table advances, so the numbers given to Until, WaitFor and WaitForAll
 * are limits in the table's seconds, and a step that takes longer fails the test. The later steps
 * of a test build on the state that the earlier ones left.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Tests.Online;

/// <summary>Three devices play together, and their connections don't.</summary>
public sealed class TroubleTests
{
    [Fact]
    public async Task A_game_holds_together_whatever_its_connections_do()
    {
        await using var table = await AppTable.Start(devices: 3);
        var (host, guests) = (table.Host, table.Guests);
        table.GatherInLobby();

        // The host sends the code to a friend.
        host.Scene.SetForeground(false);
        // Ten seconds in the background must not make the guests take the host for gone.
        table.Advance(10);
        host.Scene.SetForeground(true);
        Assert.All(guests, guest => Assert.True(guest.Get<PhotonController>().IsHostActive));
        host.Tap("Button Play");
        table.WaitForAll<SelectQuestionView>(20);

        // The services are restarted, and the host is the last to notice that they are back.
        host.Link.Fault = DisconnectCause.Other;
        // Everyone loses the room, but only the host has a fault. The guests could connect again,
        // yet after 25 seconds they still have no room, since the host isn't there.
        foreach (var seat in table.Seats)
            seat.LoseRoom();
        table.Advance(25);
        Assert.All(guests, guest => Assert.False(guest.Get<PhotonController>().IsRoomCreated));
        host.Link.Fault = null;
        // It loses the connection again while it asks for its room, as soon as it is there, and once more on its way back to the game.
        foreach (Func<bool> moment in new[] { () => host.Get<RoomClient>().State is RoomState.Joining, () => host.Get<PhotonController>().IsRoomCreated, () => host.Get<ReconnectView>().IsVisible })
        {
            // Each moment is awaited afresh and the link is cut in the very frame in which it
            // comes. The 1.5 seconds let the loss take effect before the next moment is looked
            // for.
            table.Until(moment, 12, "The host");
            host.LoseRoom();
            table.Advance(1.5);
        }
        // The connection breaks in the moment in which the home lets go of it.
        table.Until(() => host.Get<HomeRegisteredView>().InputActive, 12, "The home");
        host.LoseRoom();
        // The segue from the home to the way back starts with the link already lost and no frame
        // in between. The home must still be left within 2 seconds, and the game reached after
        // that.
        host.Do(() => new UISegue(host.Get<HomeRegisteredView>()).Perform(host.Get<ReconnectView>()));
        table.Until(() => !host.Get<HomeRegisteredView>().IsVisited, 2, "The return");
        table.WaitForAll<SelectQuestionView>(25);
        Assert.All(table.Seats, seat => Assert.True(seat.Get<PhotonController>().IsHostActive));

        // The host is gone. One waits, and may stop waiting; the other one is still there when the host is back.
        host.Link.Fault = DisconnectCause.Other;
        host.LoseRoom();
        table.Advance(3);
        // Both guests choose to wait. Later the first one leaves for its start screen, while the
        // second must still show its LoadingView after the 20 seconds.
        foreach (var guest in guests)
            guest.Tap(Constants.TERM_WAIT);
        table.Advance(20);
        guests[0].Device.SavePicture("Trouble-Waiting");
        guests[0].Tap(Constants.TERM_START_SCREEN);
        guests[0].WaitFor<HomeRegisteredView>();
        Assert.True(guests[1].Get<LoadingView>().IsVisible);
        host.Link.Fault = null;
        // The waiting guest is taken along without a tap; the one at home has to continue the game
        // itself.
        table.Until(() => !guests[1].Get<LoadingView>().IsVisible && host.Get<SelectQuestionView>().InputActive, 30, "The host");
        guests[0].Tap("Home.ContinueGame");
        table.WaitForAll<SelectQuestionView>(20);

        // A guest has gone astray, and the host plays on.
        table.Advance(5);
        // Only this guest moves to the leaderboard. The host's next choice has to fetch it from
        // there, so that all reach the question.
        guests[0].Do(() => guests[0].Get<SelectQuestionView>().SegueToLeaderboardView.Perform());
        table.Advance(1);
        host.Tap(host.Game.Categories[0].Category);
        table.Until(() => guests[0].Get<LeaderboardView>().IsVisible is false, 10, "The way back");
        table.WaitForAll<QuestionView>(20);
    }

    [Fact]
    public async Task Moves_that_arrive_together_are_followed_one_after_the_other()
    {
        await using var table = await AppTable.AtFirstTurn(devices: 2);
        var (host, guest) = (table.Host, table.Guests[0]);
        // The board type is set in the Game of every seat, so that the devices agree on it.
        foreach (var seat in table.Seats)
            seat.Do(() => seat.Game.Players.ForEach(side => side.BoardType = Board.Type.Physical));
        table.Advance(9);
        host.Tap(host.Game.Categories[0].Category);
        table.WaitForAll<QuestionView>(20);
        table.Advance(5);
        host.Tap(host.Game.CurrentQuestion!.CorrectAnswer!);
        table.Until(() => table.Seats.All(seat => seat.Sees("Next")), 12, "The words");
        table.Advance(3);

        // Holds back the guest's messages while the host makes three moves: on to the next turn,
        // to the ring questions, and into a category.
        guest.Do(() => guest.Get<PhotonController>().MessagePassing(false));
        host.Tap("Next");
        host.WaitFor<SelectQuestionView>();
        host.Tap("RingQuestion");
        host.WaitFor<SelectRingQuestionView>();
        host.Tap(host.Game.Categories[0].Category);
        table.Until(() => IsAtRingQuestion(host), 20, "The ring question");
        guest.Do(() => guest.Get<PhotonController>().MessagePassing(true));
        // The host had up to 20 seconds for these moves. The guest gets 4 to follow them all, once
        // its messages flow again.
        table.Until(() => IsAtRingQuestion(guest), 4, "The guest");

        // Accepts whichever kind of ring question has come up, as they share this base view.
        static bool IsAtRingQuestion(AppSeat seat) => seat.Get<UIStoryboard>().Views.OfType<RingQuestionBaseView>().Any(view => view.IsVisited);
    }

    [Fact]
    public async Task The_hosts_players_are_told_to_play_for_a_side_whose_device_is_gone()
    {
        await using var table = await AppTable.AtFirstTurn(devices: 2);
        var (host, guest) = (table.Host, table.Guests[0]);
        const string hint = "Ben is offline. Play this turn here!";
        guest.Link.Fault = DisconnectCause.Other;
        guest.LoseRoom();
        table.Until(() => Reads("Ben has lost the connection"), 2, "Who has gone");
        table.Advance(9);
        host.Tap(host.Game.Categories[0].Category);
        // The wrong answer ends the host's turn. Ben's side is next while its device is away,
        // which brings up the hint.
        host.AnswerQuestion(isRight: false);
        table.Until(() => Reads(hint), 12, "The hint as the turn begins");
        host.WaitFor<SelectQuestionView>(20);
        guest.Link.Fault = null;
        table.WaitForAll<SelectQuestionView>(30);
        // With the guest back in the game the hint must be gone, or the next check for it would
        // prove nothing.
        Assert.False(Reads(hint));

        guest.Link.Fault = DisconnectCause.Other;
        // This time the turn is already Ben's, so the hint has to come within 2 seconds of the
        // loss and not with the start of a turn.
        guest.LoseRoom();
        table.Until(() => Reads(hint), 2, "The hint in the middle of the turn");
        table.Advance(1);
        host.Device.SavePicture("Trouble-PlayForThem");
        table.Advance(9);
        host.Tap(host.Game.Categories[0].Category);
        // The answer is given on the host's device but counts for Ben.
        Assert.Equal("Ben", host.AnswerQuestion(isRight: true));

        // True only while the toast is visible with exactly this text; Single also demands that it
        // holds one Text and no more.
        bool Reads(string note) => host.Get<ToastNotificationView>() is { IsVisible: true } toast && toast.FindBelow<Text>().Single().Value == note;
    }

    [Fact]
    public async Task A_game_that_can_not_be_shown_leads_home_in_the_end_and_is_kept()
    {
        await using var table = await AppTable.Start();
        var host = table.Seats[0];
        host.Register();
        host.SetUpGame(("Ada", "Adult", "Pasko"), ("Ben", "Junior", "Fennick"));
        host.Tap("Button Play");
        host.WaitFor<SelectQuestionView>(20);
        host.Device.Restart(isKilled: true);
        var record = Path.Join(host.Get<DataFolder>().Root, ReconnectFile.SavedReconnectDataFilename);
        var intact = File.ReadAllText(record);
        // Has the record name a screen that this game can't show. It is written between the
        // restart and Open, so that the app finds it when it looks for the game to resume.
        File.WriteAllText(record, intact.Replace(States.SelectQuestionView, States.GoldenQuestionIntroView, StringComparison.Ordinal));
        host.Open();
        // Three more attempts are granted and fail like the first. After that the app must give up
        // by itself and show the home.
        for (var attempt = 0; attempt < 3; attempt++)
        {
            table.Until(() => host.Sees(Constants.TERM_TRY_AGAIN), 12, "The question whether to try again");
            table.Advance(1);
            host.Tap(Constants.TERM_TRY_AGAIN);
        }
        table.Advance(10);
        Assert.True(host.Get<HomeRegisteredView>().InputActive);

        // With the record as it was, the game can be continued from the home, so the failed
        // attempts haven't cost the player the game.
        File.WriteAllText(record, intact);
        host.Tap("Home.ContinueGame");
        host.WaitFor<SelectQuestionView>(20);
    }

    [Fact]
    public async Task A_game_goes_on_with_damaged_files()
    {
        await using var table = await AppTable.AtFirstTurn();
        var host = table.Host;
        host.Device.Restart(isKilled: true);
        var root = host.Get<DataFolder>().Root;
        // OpenWrite leaves the content in place, so SetLength keeps the first half and cuts off
        // the rest: 400 bytes become 200, and the JSON breaks off in the middle.
        foreach (var name in new[] { "settings.json", "QuestionsContent/game-1-Ids-UnansweredQuestions.json" })
            using (var file = File.OpenWrite(Path.Join(root, name)))
                file.SetLength(file.Length / 2);
        // A second restart is needed for the app to read the files in their damaged state.
        host.Device.Restart(isKilled: true);
        host.Open();
        host.WaitFor<SelectQuestionView>(20);
        table.Advance(9);
        host.Tap(host.Game.Categories[0].Category);
        host.AnswerQuestion(isRight: true);

        // Without the way back there is nothing to go on with, and the player hears of it.
        File.WriteAllText(Path.Join(root, ReconnectFile.SavedReconnectDataFilename), "");
        host.Device.Restart(isKilled: true);
        host.Open();
        // An empty record can't be resumed. The player is told so, and can then begin a new game
        // from the home.
        table.Until(() => host.Get<ModalView>().IsVisible, 20, "The word on the lost game");
        host.Tap(Constants.TERM_OK);
        host.Tap("Home.NewGame");
    }
}
