/*
 * Plays whole evenings by tapping on the screens of the devices at one AppTable. The tests start
 * at the first turn, go through questions with Play and Answer, and move time on with Advance,
 * Until and WaitFor, because a screen takes a tap only once it has become active. A right answer
 * keeps the turn and a wrong one hands it on, so the list of answers alone decides who is asked
 * and when the standings come. The last test takes three devices through the final round and the
 * golden spin, and on to the setup of the next game.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Tests;

/// <summary>A family's first evening, tapped through on the real app with its real services and questions.</summary>
public sealed class EveningTests
{
    [Fact]
    public async Task A_family_gets_from_the_splash_through_two_rounds()
    {
        await using var table = await AppTable.AtFirstTurn(prepare: table => table.Host.Album = "Evening");
        var seat = table.Host;
        // Ada is right and then misses, Ben misses, and with both sides through, the standings
        // close the round. In the second round Ada misses at once, and Ben is right before he
        // misses.
        Assert.Equal(
            ["right Ada", "wrong Ada", "wrong Ben", "standings", "wrong Ada", "right Ben", "wrong Ben", "standings"],
            Play(table, seat, true, false, false, false, true, false));

        // The app is closed in the middle of the game, and the next evening it goes on there.
        seat.Device.Restart();
        seat.Open();
        seat.WaitFor<SelectQuestionView>(20);
        // The second round ended with Ben, so Ada begins. Her miss leaves the turn with Ben, who
        // has to be the one asked after the connection is lost and found again.
        Assert.Equal(["right Ada", "wrong Ada"], Play(table, seat, true, false));

        // The connection is lost, and once it is back the game goes on by itself.
        seat.LoseRoom();
        seat.WaitFor<HomeRegisteredView>();
        Assert.Equal(1, seat.Get<HomeRegisteredView>().Alpha);
        seat.WaitFor<SelectQuestionView>(20);
        Assert.Equal(["right Ben"], Play(table, seat, true));
    }

    [Fact]
    public async Task A_family_without_the_printed_board_plays_on_the_screen()
    {
        await using var table = await AppTable.AtFirstTurn(prepare: table => table.Host.Album = "Board");
        var seat = table.Host;
        var log = new List<string>();
        // All six answers are wrong, so the turn alternates and the standings come after the
        // second, fourth and sixth turn. Both sides begin with a negative BoardIndex, which the
        // log calls the start. From their second turn on they stand on the board.
        for (var turn = 0; turn < 6; turn++)
        {
            // A side that has played on the screen's board comes back to it by itself.
            if (seat.Get<SelectQuestionView>().InputActive)
            {
                table.Advance(9);
                seat.Tap("VirtualBoard");
            }
            seat.WaitFor<SelectRemoteQuestionView>();
            table.Advance(9);
            log.Add($"{seat.Game.CurrentPlayer.Name} from {(seat.Game.CurrentPlayer.BoardIndex < 0 ? "the start" : "the board")}");
            seat.Tap("Die");
            // The spaces are offered while the die may still be in view, so both conditions have
            // to hold before a tap can reach a space.
            table.Until(() => Offered(seat).Any() && !seat.Get<RollADiceView>().IsVisible, 6, "The spaces to choose from");
            table.Advance(0.5);
            // Rings and spaces without a category above 0 are passed over, so the tap leads to an
            // ordinary question.
            seat.Device.Tap(Offered(seat).First(space => space.CategoryId > 0 && !space.IsRing()));
            seat.WaitFor<QuestionIntroView>();
            seat.AnswerQuestion(isRight: false);
            // Three screens can follow: the choice of a category for a side that hasn't used the
            // screen's board, the board for one that has, or the standings at the end of a round.
            table.Until(() => seat.Get<SelectQuestionView>().InputActive || seat.Get<SelectRemoteQuestionView>().InputActive || seat.Get<LeaderboardView>().InputActive, 12, "The next turn");
            if (!seat.Get<LeaderboardView>().InputActive)
                continue;
            table.Advance(4);
            seat.Tap("Button Continue");
            table.Advance(2);
        }
        Assert.Equal(["Ada from the start", "Ben from the start", "Ada from the board", "Ben from the board", "Ada from the board", "Ben from the board"], log);
    }

    /// <summary>
    /// Searches the view anew at each call, so a caller that polls sees the spaces as they are at
    /// that moment.
    /// </summary>
    private static IEnumerable<UISelectVirtualBoardCategoryButton> Offered(AppSeat seat) =>
        seat.Get<SelectRemoteQuestionView>().FindBelow<UISelectVirtualBoardCategoryButton>().Where(space => space.isActive);

    /// <summary>Answers one question after the other, and tells who did and when the standings came.</summary>
    private static List<string> Play(AppTable table, AppSeat seat, params IEnumerable<bool> answers)
    {
        var log = new List<string>();
        foreach (var isRight in answers)
        {
            // The category follows the length of the log before this entry is added, and the
            // standings count too. Three questions use 0, 1 and 2, the standings fill the fourth
            // place, and the next questions use 4, 5 and 0.
            log.Add((isRight ? "right " : "wrong ") + Answer(table, seat, isRight, category: log.Count % 6));
            table.Until(() => seat.Get<SelectQuestionView>().InputActive || seat.Get<LeaderboardView>().InputActive, atMost: 12, "The next turn");
            if (!seat.Get<LeaderboardView>().InputActive)
                continue;
            log.Add("standings");
            table.Advance(4);
            seat.Tap("Button Continue");
            seat.WaitFor<SelectQuestionView>();
        }
        return log;
    }

    /// <returns>Who was asked.</returns>
    private static string Answer(AppTable table, AppSeat seat, bool isRight, int category)
    {
        // Time passes first, so that the screen is ready when the category is tapped by its name.
        table.Advance(9);
        seat.Tap(seat.Game.Categories[category].Category);
        seat.WaitFor<QuestionIntroView>();
        return seat.AnswerQuestion(isRight);
    }

    /// <summary>
    /// Puts the choices of a game into one text to compare two games by. The sides are sorted, so a
    /// different order of play makes no difference, while the categories have to keep their order.
    /// </summary>
    private static string Choices(GameData game) =>
        string.Join(", ", [.. game.Players.Select(side => $"{side.Name} with {side.CharacterName}").Order(), .. game.Categories.Select(category => category.Category)]);

    [Fact]
    public async Task Three_devices_play_a_game_to_its_end_and_set_up_the_next_one()
    {
        await using var table = await AppTable.AtFirstTurn(devices: 3);
        var host = table.Host;

        // Taken before the game ends, because host.Game is read again for the next game at the end
        // of the test.
        var lastTime = Choices(host.Game);

        // The rings are there: the next right answer opens the final round.
        var winner = host.Game.CurrentPlayer;
        // The devices keep their own GameController, so the rings are added on all of them. Taking
        // no more than TargetedRings matches the length of this game.
        foreach (var seat in table.Seats)
            foreach (var colour in new[] { Constants.RING_RED, Constants.RING_BLUE, Constants.RING_GREEN, Constants.RING_YELLOW, Constants.RING_ORANGE, Constants.RING_PURPLE }.Take(host.Game.TargetedRings))
                seat.Do(() => seat.Get<GameController>().AddRingCollected(winner.UserId, colour));
        Answer(table, host, isRight: true, category: 0);
        table.Until(() => table.Seats.All(seat => seat.Get<FinalRoundQuestionView>().InputActive), 40, "The final round");

        // The winner's own device answers, each question as soon as it can.
        var winners = table.Seats.Single(seat => seat.Get<PhotonController>() is { IsMyTurn: true } room || seat == host && table.Guests.All(guest => !guest.Get<PhotonController>().IsMyTurn));
        while (!host.Get<FinalRoundModel>().FinalRoundData!.IsWinner)
        {
            var question = host.Get<FinalRoundModel>().FinalRoundData!.SelectQuestionData!;
            var key = winners.Get<FinalRoundQuestionView>().FindBelow<UIFinalRoundAnswerButton>().Single(button => button.ButtonName == question.CorrectAnswer);
            // The button may still be marked from the question before, and a tap has to wait until
            // that mark is gone.
            table.Until(() => !key.IsSelected, 6, "The next question of the final round");
            winners.Device.Tap(key);
            // The question was read before the tap, so a different ID shows that the round has
            // moved on. The last right answer may bring no new question, which is why IsWinner
            // ends the wait as well.
            table.Until(() => host.Get<FinalRoundModel>().FinalRoundData is var round && (round!.SelectQuestionData!.QuestionMasterID != question.QuestionMasterID || round.IsWinner), 6, "The verdict");
        }
        table.Until(() => table.Seats.All(seat => seat.Get<WinningView>().InputActive), 8, "The feast");
        table.Until(() => table.Seats.All(seat => seat.Sees("GoldenQuestion")), 6, "The golden question");
        table.Advance(1);
        host.Device.SavePicture("Evening-Winner");
        Assert.All(table.Seats, seat => Assert.Equal(winner.Name, seat.Get<WinningView>().FindBelow<UIWinningPodium>().Single(podium => podium.IsFirst).PlayerName.Value));
        Assert.True(host.Game.IsDataSavedToServer);

        // Luck decides whether there is a question. Nobody knows its answer.
        host.Tap("GoldenQuestion");
        table.Until(() => table.Seats.All(seat => seat.Get<GoldenSpinView>().InputActive), 12, "The golden spin");
        // Who loses the connection here comes back for the spin.
        table.Seats[1].LoseRoom();
        table.Until(() => !table.Seats[1].Get<GoldenSpinView>().IsVisible, 2, "The loss");
        // The others at the table aren't disturbed by a message about the guest who dropped out.
        Assert.False(host.Get<ToastNotificationView>().IsVisible);
        table.Until(() => table.Seats[1].Get<GoldenSpinView>().InputActive, 20, "The return to the golden spin");
        table.Advance(4);
        host.Tap("Bonus.JackpotSpin");
        table.Until(() => table.Seats.All(seat => seat.Sees("Game.PlayAgain")), 60, "The way on from the golden question");

        // The guests go first and are found at home afterwards, while the host is led to the
        // setup.
        foreach (var guest in table.Guests)
            guest.Tap("Game.PlayAgain");
        host.Tap("Game.PlayAgain");
        host.WaitForSetup();
        Assert.All(table.Guests, guest => Assert.True(guest.Get<HomeRegisteredView>().IsVisible));

        // The same people, geniuses and categories, without choosing them again.
        host.Tap("Setup.SameGame");
        host.WaitFor<SelectPlayersView>();
        host.Tap("Button Next");
        host.WaitFor<SelectCategoriesView>();
        host.Tap("Button Next");
        host.WaitFor<PlayGameView>();
        Assert.Equal(lastTime, Choices(host.Game));

        // The evening counts.
        host.Tap("Home", Constants.TERM_OK);
        host.WaitFor<HomeRegisteredView>();
        host.Tap("Home.Players", "LeagueTable");
        host.WaitFor<LeagueTableView>();
        var best = host.Get<LeagueTableView>().FindBelow<UILeagueTableCell>().First();
        // One game won out of one played reads "1 / 1" and "100%". The second game was set up but
        // left before it was played, so it doesn't count.
        Assert.Equal([winner.Name, "1 / 1", "100%"], best.FindBelow<Text>().Select(text => text.Value));
        host.Tap(Constants.TEAM);
        table.Until(() => host.Get<LeagueTableView>().FindBelow<Text>().Any(text => text.IsShownInScene && text.Value.StartsWith("No teams have played yet")), 4, "The word on the teams");
        host.Tap("Back");
        host.WaitFor<PlayersView>();
    }
}
