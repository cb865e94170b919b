/*
 * Plays turns on the board shown on the screen, with several devices that have to agree. Many
 * tests begin with OnBoard, which opens the board everywhere, then throw the die with Roll and
 * pick from the spaces that Offered lists. Token tells where a side stands, and ComeBack sends a
 * view away and back again. One device acts and the checks run over the screens of all, since each
 * must have followed through the room. The last test uses an AppTable instead, to let two devices
 * act at nearly the same time.
 */
using Quillory.Data;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Questions;
using Quillory.VirtualBoard;

namespace Quillory.Tests.Remote;

/// <summary>Turns on the screen's board, on several devices.</summary>
public sealed class VirtualBoardTests
{
    /// <summary>
    /// The side starts without a board and gets to this one by the host's tap. Returns when the
    /// board takes input on every screen; the caller disposes the table. With questions set to 0
    /// the categories have nothing to ask.
    /// </summary>
    private static TurnTable OnBoard(int devices, int questions = 12)
    {
        var game = new TurnTable(devices, questions);
        game.Begin(Board.Type.None, hasBoard: true);
        game.Host.Tap("VirtualBoard");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectRemoteQuestionView>().InputActive), atMost: 3);
        game.Advance(1);
        return game;
    }

    /// <summary>
    /// The spaces the side may go to now, in the order of the view's tree. The list is empty before
    /// a roll and again once a space has been taken.
    /// </summary>
    private static List<UISelectVirtualBoardCategoryButton> Offered(TurnScreen screen) =>
        [.. screen.Get<SelectRemoteQuestionView>().FindBelow<UISelectVirtualBoardCategoryButton>().Where(space => space.isActive)];

    /// <summary>
    /// Throws the die on the given device, which must be the one whose turn it is, and returns when
    /// every screen has spaces on offer and the die's own view has gone.
    /// </summary>
    private static void Roll(TurnTable game, TurnScreen by)
    {
        by.Tap("Die");
        game.Until(() => game.Screens.All(screen => Offered(screen).Count > 0 && screen.Get<SelectRemoteQuestionView>().InputActive && !screen.Get<RollADiceView>().IsVisible), atMost: 5);
        game.Advance(0.5);
        // Each screen is reduced to its result and a string of indexes, which compare by value
        // where lists would compare by reference. One distinct pair is left if all the devices
        // agree.
        Assert.Single(game.Screens.Select(screen => (screen.Get<DiceModel>().Result, string.Join(' ', Offered(screen).Select(space => space.indexId)))).Distinct());
    }

    [Fact]
    public void A_side_rolls_walks_and_is_asked_on_every_device()
    {
        using var game = OnBoard(3);
        Roll(game, game.Host);
        // Kept now, because the die is back at 0 by the time the side may roll again.
        var result = game.Host.Get<DiceModel>().Result;
        // A category id above 0 marks a space whose category can be compared with the one that is
        // asked.
        var space = Offered(game.Host).First(space => space.CategoryId > 0);
        game.Host.Tap(space.Name);
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 5);
        Assert.InRange(result, 1, 6);
        Assert.All(game.Screens, screen =>
        {
            Assert.Equal(space.CategoryId, screen.Data.CurrentCategory!.Id);
            Assert.Equal((space.indexId, Board.Type.Virtual), (screen.Data.Players[0].BoardIndex, screen.Data.Players[0].BoardType));
        });

        game.Until(() => game.Screens.All(screen => screen.Get<QuestionView>().InputActive), atMost: 8);
        game.Advance(5);
        game.Host.Tap("A");
        game.Until(() => game.Host.Sees("Next"), atMost: 8);
        game.Advance(1.5);
        game.Host.Tap("Next");
        // A right answer: the same side rolls again, from where it stands.
        game.Until(() => game.Screens.All(screen => screen.Get<SelectRemoteQuestionView>().InputActive), atMost: 5);
        Assert.All(game.Screens, screen => Assert.Equal((0, DiceData.DiceState.Reset), (screen.Get<DiceModel>().Result, screen.Get<DiceModel>().State)));
        game.Advance(1);
        Roll(game, game.Host);
        // The second roll offers new spaces but moves nobody: the token stays where the first one
        // led until a space is tapped.
        Assert.All(game.Screens, screen => Assert.Equal(space.indexId, Token(screen, 1).CurrentIndexPosition));
    }

    [Fact]
    public void A_tap_on_the_lit_key_and_the_hosts_own_pick_ask_once()
    {
        using var game = OnBoard(2);
        // Two ways lead to the same question here: the space, which asks by itself after a while,
        // and the category's key, tapped 1.95 seconds later. The selection may be raised just once
        // on the host.
        var intros = 0;
        game.Host.Get<GameModel>().OnCategorySelected += _ => intros++;
        Roll(game, game.Host);
        var space = Offered(game.Host).First(space => space.CategoryId > 0);
        game.Host.Tap(space.Name);
        game.Advance(1.95);
        game.Host.Tap(space.categoryData!.Category);
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().InputActive), atMost: 4);
        game.Advance(1);
        Assert.Equal(1, intros);
    }

    /// <summary>
    /// The space "DICE_ROLL" asks nothing. The die must be back at 0 with the same side to move and
    /// its token on the new space, and the four seconds give a wrong change of view time to appear.
    /// </summary>
    [Fact]
    public void Rolling_again_keeps_the_turn()
    {
        using var game = OnBoard(2);
        Choose(game, "DICE_ROLL");
        game.Advance(4);
        Assert.All(game.Screens, screen =>
        {
            Assert.True(screen.Get<SelectRemoteQuestionView>().IsVisible);
            Assert.Equal((0, 1), (screen.Get<DiceModel>().Result, screen.Data.CurrentPlayer.UserId));
            Assert.Equal(screen.Data.Players[0].BoardIndex, Token(screen, 1).CurrentIndexPosition);
        });
        Roll(game, game.Host);
    }

    [Theory]
    [InlineData("RANDOM")]
    [InlineData("RING_COLOR_GREEN")]
    public void Special_spaces_lead_to_their_questions(string type)
    {
        using var game = OnBoard(2);
        Choose(game, type);
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 5);
        // The two flags exclude each other: "RANDOM" expects true and false, the ring's space
        // false and true.
        Assert.All(game.Screens, screen => Assert.Equal((type == "RANDOM", type != "RANDOM"), (screen.Data.CurrentCategory!.IsRandom, screen.Data.CurrentCategory!.IsRing)));
    }

    /// <summary>
    /// Sends the choice of a space straight through the controller. The type is searched among all
    /// the spaces, not just those on offer, because the roll is left to chance and may not reach
    /// it.
    /// </summary>
    private static void Choose(TurnTable game, string type)
    {
        Roll(game, game.Host);
        var space = game.Host.Get<SelectRemoteQuestionView>().FindBelow<UISelectVirtualBoardCategoryButton>().First(space => space.Type.ToString() == type);
        using var running = game.Host.Scene.Enter();
        game.Host.Get<Quillory.Online.PhotonController>().SelectBoardCategory(
            Serialization.SerializeObject(new SendBoardCategoryData(space.indexId, space.CategoryId, type, space.ringColor)));
    }

    /// <summary>
    /// Both halves of a turn are tried from the wrong device. The die stays at 0 after the guest's
    /// tap, and after the host's roll the guest's tap on an offered space leaves the side at -1,
    /// the index it has before its first move.
    /// </summary>
    [Fact]
    public void Another_device_may_neither_roll_nor_move()
    {
        using var game = OnBoard(2);
        var guest = game.Screens[1];
        guest.Tap("Die");
        Assert.True(guest.Get<NotYourTurnView>().IsVisible);
        game.Advance(2);
        Assert.All(game.Screens, screen => Assert.Equal(0, screen.Get<DiceModel>().Result));
        Roll(game, game.Host);
        guest.Tap(Offered(guest)[0].Name);
        game.Advance(3);
        Assert.All(game.Screens, screen => Assert.Equal(-1, screen.Data.Players[0].BoardIndex));
    }

    /// <summary>
    /// With nothing to ask, the choice ends in a message on the host. Confirming it and going back
    /// must return every device to the board, and the board must still be there four seconds later.
    /// </summary>
    [Fact]
    public void A_category_without_questions_lets_the_side_roll_anew()
    {
        using var game = OnBoard(2, questions: 0);
        Roll(game, game.Host);
        game.Host.Tap(Offered(game.Host).First(space => space.CategoryId > 0).Name);
        game.Until(() => game.Host.Get<ModalView>().IsVisible, atMost: 14);
        game.Advance(0.6);
        game.Host.Tap("Button Ok");
        game.Advance(0.6);
        game.Host.Tap("Back");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectRemoteQuestionView>().InputActive), atMost: 3);
        game.Advance(4);
        Assert.All(game.Screens, screen => Assert.True(screen.Get<SelectRemoteQuestionView>().IsVisible));
        Roll(game, game.Host);
    }

    /// <summary>
    /// Leaving the board also has to undo the choice of it: the side's board type returns to None
    /// on every device, not just on the one that was tapped.
    /// </summary>
    [Fact]
    public void Back_lets_the_side_choose_without_the_board()
    {
        using var game = OnBoard(2);
        game.Host.Tap("Back");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectQuestionView>().InputActive), atMost: 3);
        Assert.All(game.Screens, screen => Assert.Equal(Board.Type.None, screen.Data.Players[0].BoardType));
    }

    /// <summary>
    /// Going back and forth between the two screens belongs to one turn and must not bring up the
    /// greeting. It may come when the host announces that a turn has started, and then on every
    /// device.
    /// </summary>
    [Fact]
    public void A_side_is_greeted_once_in_its_turn_wherever_it_goes()
    {
        using var game = OnBoard(2);
        game.Host.Tap("Back");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectQuestionView>().InputActive), atMost: 3);
        Assert.DoesNotContain(game.Screens, IsGreeting);
        game.Host.Tap("VirtualBoard");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectRemoteQuestionView>().InputActive), atMost: 3);
        Assert.DoesNotContain(game.Screens, IsGreeting);
        // The others have had theirs since.
        foreach (var screen in game.Screens)
            screen.Do(() => screen.Get<GameModel>().SetCurrentPlayer(screen.Data.Players[0]));
        game.Host.Do(() => game.Host.Get<Quillory.Online.PhotonController>().SendTurnStarted(false));
        game.Until(() => game.Screens.All(IsGreeting), atMost: 3);
    }

    /// <summary>
    /// Looks at IsShown, because an overlay may sit in the tree without being on show.
    /// </summary>
    private static bool IsGreeting(TurnScreen screen) => screen.Scene.Root.FindBelow<UINewTurnOverlay>().Any(overlay => overlay.IsShown);

    /// <summary>
    /// The view is sent away at two moments: with spaces on offer, and after one has been taken but
    /// before its question. In the second case the return must keep the token and the lit key, and
    /// the question must still follow.
    /// </summary>
    [Fact]
    public void A_device_that_comes_back_shows_what_the_others_do()
    {
        using var game = OnBoard(2);
        Roll(game, game.Host);
        // Plain indexes, taken before the guest's view goes away, so that the comparison does not
        // depend on the buttons' later state.
        var offered = Offered(game.Host).ConvertAll(space => space.indexId);
        ComeBack(game.Screens[1]);
        game.Advance(0.5);
        Assert.Equal(offered, Offered(game.Screens[1]).ConvertAll(space => space.indexId));

        var space = Offered(game.Host).First(space => space.CategoryId > 0);
        game.Host.Tap(space.Name);
        game.Advance(0.5);
        foreach (var screen in game.Screens)
            ComeBack(screen);
        game.Advance(0.5);
        Assert.All(game.Screens, screen =>
        {
            Assert.Empty(Offered(screen));
            Assert.Equal(space.indexId, Token(screen, 1).CurrentIndexPosition);
            // Single also checks that no second key is lit.
            Assert.Equal(space.categoryData!.Category, screen.Get<SelectRemoteQuestionView>().FindBelow<BoardKey>().Single(key => key.isActive).Name);
        });
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 5);
    }

    /// <summary>
    /// The side is given by its UserId, which starts at 1: Token(screen, 1) belongs to Players[0].
    /// </summary>
    private static UIUserBoard Token(TurnScreen screen, int side) => screen.Get<SelectRemoteQuestionView>().FindBelow<UIUserBoard>().Single(token => token.GetPlayer().UserId == side);

    /// <summary>
    /// Calls the view's life cycle by hand in its usual order, with a moment between the two halves
    /// of appearing. The models are left alone, so whatever the view shows afterwards it has to
    /// work out from them.
    /// </summary>
    private static void ComeBack(TurnScreen screen)
    {
        using var running = screen.Scene.Enter();
        var view = screen.Get<SelectRemoteQuestionView>();
        view.ViewWillDissappear();
        view.ViewDisappeared();
        view.ViewWillAppear(null);
        screen.Scene.AdvanceBy(0.1);
        view.ViewAppeared();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // It had chosen the ring on another screen, after a roll.
    public void Who_missed_a_ring_is_asked_for_it_again_without_a_roll(bool isOnItsSpace)
    {
        using var game = OnBoard(2);
        foreach (var screen in game.Screens)
        {
            var side = screen.Data.CurrentPlayer;
            if (isOnItsSpace)
                side.BoardIndex = screen.Get<BoardModel>().Layout.Spaces.FindIndex(space => space.Type == "RING_COLOR_RED");
            else
                (side.SelectedRing, side.IsMomentActiveOnBoard) = (new() { Color = "Red" }, true);
            (side.IsSelectedRingQuestion, side.BoardType) = (true, Board.Type.Virtual);
        }
        // The last screen returns first, so the question cannot depend on the devices coming back
        // in the order of the list.
        foreach (var screen in game.Screens.AsEnumerable().Reverse())
            ComeBack(screen);
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 16);
        Assert.All(game.Screens, screen => Assert.Equal((true, "Red"), (screen.Data.CurrentCategory!.IsRing, screen.Data.CurrentPlayer.SelectedRing!.Color)));
    }

    /// <summary>
    /// The bonus is set in each device's data by hand, and coming back makes the view act on it.
    /// Spaces are offered without a roll, and after one is tapped the token moves there and the
    /// question follows.
    /// </summary>
    [Fact]
    public void A_won_way_to_any_ring_offers_those_that_are_missing()
    {
        using var game = OnBoard(2);
        foreach (var screen in game.Screens)
            screen.Data.GoToRingBonus = true;
        foreach (var screen in game.Screens)
            ComeBack(screen);
        game.Advance(0.5);
        var missing = new[] { "Green", "Orange", "Purple", "Red" };
        // Sorted by colour, so that the order of the spaces on the board does not matter.
        Assert.All(game.Screens, screen => Assert.Equal(missing, Offered(screen).Select(space => space.ringColor).Order()));
        var ring = Offered(game.Host)[0];
        game.Host.Tap(ring.Name);
        game.Advance(0.5);
        Assert.All(game.Screens, screen => Assert.Equal(ring.indexId, Token(screen, 1).CurrentIndexPosition));
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 5);
    }

    [Fact]
    public void The_die_rolls_beside_the_printed_board_too()
    {
        using var game = new TurnTable(2);
        game.Begin(Board.Type.Physical, hasBoard: true);
        // Two rounds, because the first roll must leave the die usable. Each waits for the die's
        // view to come and to go on all the devices.
        for (var roll = 0; roll < 2; roll++)
        {
            game.Host.Tap("Die");
            game.Until(() => game.Screens.All(screen => screen.Get<RollADiceView>().IsVisible), atMost: 2);
            game.Until(() => game.Screens.All(screen => !screen.Get<RollADiceView>().IsVisible), atMost: 4);
            game.Advance(0.5);
            // The inner Single makes sure that all the devices show the same number and hands it
            // to the range check.
            Assert.InRange(Assert.Single(game.Screens.Select(screen => screen.Get<SelectQuestionView>().FindBelow<UIDice>().Single().Result).Distinct()), 1, 6);
        }
        game.Host.Tap("OUR PLANET");
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 4);
    }

    [Fact]
    public void A_side_on_its_own_device_chooses_the_board_and_plays_from_there()
    {
        using var game = new TurnTable(2);
        var guest = game.Screens[1];
        // The second side gets the turn in each device's own data and in the room, before Begin,
        // so that the turn starts as the guest's from the outset.
        foreach (var screen in game.Screens)
            screen.Data.CurrentPlayer = screen.Data.Players[1];
        using (game.Host.Scene.Enter())
            game.Host.Get<Quillory.Online.PhotonModel>().SetTurnPlayerToRoom("device 2", 2);
        game.Begin(Board.Type.None, hasBoard: true);
        guest.Tap("OUR PLANET");
        game.Until(() => guest.Get<SelectBoardTypeView>().InputActive, atMost: 2);
        // Confirms without picking a kind of board first. What is preset leads to the board on the
        // screen, as the next wait shows.
        guest.Tap("Board.Confirm");
        game.Until(() => game.Screens.All(screen => screen.Get<SelectRemoteQuestionView>().InputActive), atMost: 4);
        game.Advance(1);
        Roll(game, guest);
        var space = Offered(guest).First(space => space.CategoryId > 0);
        guest.Tap(space.Name);
        game.Until(() => game.Screens.All(screen => screen.Get<QuestionIntroView>().IsVisible), atMost: 5);
        Assert.All(game.Screens, screen => Assert.Equal((space.indexId, Board.Type.Virtual), (screen.Data.Players[1].BoardIndex, screen.Data.Players[1].BoardType)));
    }

    /// <summary>
    /// Each case names a first call by the guest, the seconds until the host makes the second, and
    /// the board the side plays on. The outcome of the clash is left open: what counts is that
    /// every device ends up with a space to go to.
    /// </summary>
    [Theory]
    [InlineData(Board.Type.Virtual, "Die", 0.3, "RingQuestion")]
    [InlineData(Board.Type.Virtual, "RingQuestion", 0.5, "Die")]
    [InlineData(Board.Type.Physical, "Die", 4, "VirtualBoard")]
    public async Task Whatever_two_devices_tap_at_once_the_board_has_a_move(Board.Type type, string first, double seconds, string second)
    {
        await using var table = await AppTable.AtFirstTurn(devices: 2);
        var (host, guest) = (table.Host, table.Guests[0]);
        // The guest's turn, in which the host may act, too.
        host.Do(host.Get<GameController>().TurnEnd);
        table.Advance(1);
        foreach (var seat in table.Seats)
            seat.Do(() => seat.Game.CurrentPlayer.BoardType = type);
        table.Advance(9);
        // Each way round, as calls: the second tap has left its device before the first one shows there.
        var calls = new Dictionary<string, Action<Quillory.Online.PhotonController>>
        {
            ["Die"] = room => room.SelectRollADice(), ["RingQuestion"] = room => room.SelectRingQuestion(), ["VirtualBoard"] = room => room.SelectVitualBoard(),
        };
        guest.Do(() => calls[first](guest.Get<Quillory.Online.PhotonController>()));
        table.Advance(seconds);
        host.Do(() => calls[second](host.Get<Quillory.Online.PhotonController>()));
        table.Advance(5);
        // Depending on which call prevailed, the host may be on another screen, and then opens the
        // board itself.
        if (!host.Get<SelectRemoteQuestionView>().IsVisible)
            host.Tap("VirtualBoard");
        table.WaitForAll<SelectRemoteQuestionView>();
        table.Advance(1);
        // Beside the printed board nothing has been rolled for the screen's board yet. In the
        // other cases the calls above must already have led to spaces on offer.
        if (type is Board.Type.Physical)
            host.Tap("Die");
        table.Until(() => table.Seats.All(seat => seat.Get<SelectRemoteQuestionView>().FindBelow<UISelectVirtualBoardCategoryButton>().Any(space => space.isActive)), 6, "A space to go to");
    }
}
