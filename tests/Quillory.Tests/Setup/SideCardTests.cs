/*
 * Tests the cards of players and teams in a UIList, without the pages around them. Fill puts
 * records into the list and returns their cards, and Tap presses a named part of one card. Choice
 * stands in for the genius dialog: it takes Wanted through GameSetupController and counts its
 * calls in Shown. The effects are read from the records and from table.Model.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;
using static Quillory.Data.CharacterData.CharacterName;

namespace Quillory.Tests.Setup;

public sealed class SideCardTests : IDisposable
{
    private readonly SetupTable table = new();
    private readonly Choice choice = new();
    private readonly UIList list;

    public SideCardTests()
    {
        table.Device.Scene.Add<ICharacterChoice>(choice);
        table.Model.SetPlayersType(Players.Type.Individual);
        table.Model.SetPlayersType(Players.Type.Team);
        // The type ends at Team, so the list of players is set by hand; cards of both kinds can
        // then be used on one table.
        table.Model.GameSetupData.Players = [];
        list = new UIList(new Row(20), () => new UIPlayerCardCell(), () => new UITeamCardCell());
        table.Show(new Cards(list));
    }

    public void Dispose() => table.Dispose();

    private sealed class Cards(Node list) : UIView
    {
        protected override Node Layout() => list.High(960).Across(0.5f);
    }

    /// <summary>Takes the same genius each time, as long as nobody has it.</summary>
    private sealed class Choice : ICharacterChoice
    {
        /// <summary>
        /// Has to be set before "Genius" is tapped, since Show reads it at that moment.
        /// </summary>
        public CharacterData.CharacterName Wanted { get; set; }
        public int Shown { get; private set; }

        public void Show(Action<CharacterData.CharacterName> OnSelected)
        {
            Shown++;
            GameSetupController.Instance.SelectCharacter(Wanted, () => OnSelected(Wanted));
        }
    }

    /// <summary>
    /// Fills the list anew, so a test goes on with the cards returned here. All sides must be of
    /// one kind, or the cast throws.
    /// </summary>
    private List<T> Fill<T>(params object[] sides) where T : Node
    {
        list.Populate(sides);
        table.Wait(0.1);
        return [.. list.Cells.Cast<T>()];
    }

    /// <summary>
    /// Looks only below the given card, so other cards may have parts of the same name. Single
    /// throws unless exactly one part fits.
    /// </summary>
    private void Tap(Node card, string name)
    {
        table.Device.Tap(card.FindBelow<Node>().Single(node => node.Name == name));
        table.Wait(0.1);
    }

    private bool IsFree(CharacterData.CharacterName genius) => table.Model.AvailableCharacters.Exists(free => free.Id == genius);

    [Fact]
    public void A_genius_takes_the_player_into_the_game_and_leaves_with_it()
    {
        var ada = SetupGames.Player(1, "Ada");
        var card = Fill<UIPlayerCardCell>(ada).Single();
        choice.Wanted = Lunor;
        Tap(card, "Genius");
        Assert.True(card.IsSelected);
        Assert.Equal((ada, Lunor), (table.Model.GameSetupData.Players!.Single(), ada.CharacterName));
        // A change of genius frees the old one: Lunor can be had again as soon as Tamsk is taken.
        choice.Wanted = Tamsk;
        Tap(card, "Genius");
        Assert.Equal((Tamsk, true, false), (ada.CharacterName, IsFree(Lunor), IsFree(Tamsk)));
        // Leaving the game sets the record back to Unselected, frees the genius and takes the
        // player off the list.
        Tap(card, "Select");
        Assert.Equal((Unselected, true), (ada.CharacterName, IsFree(Tamsk)));
        Assert.Empty(table.Model.GameSetupData.Players!);
    }

    [Fact]
    public void A_list_read_anew_shows_what_was_chosen_and_its_records_play()
    {
        choice.Wanted = Pasko;
        var card = Fill<UIPlayerCardCell>(SetupGames.Player(1, "Ada")).Single();
        Tap(card, "Genius");
        // Brings the assists to 2, the number that the later records must take over.
        Tap(card, "More");

        // New records as from a second reading of the account. Ada is known by id 1, so her card
        // is selected although the record is another one and stands second.
        var (zoe, ada) = (SetupGames.Player(2, "Zoe"), SetupGames.Player(1, "Ada"));
        var cards = Fill<UIPlayerCardCell>(zoe, ada);
        Assert.Equal([false, true], cards.Select(each => each.IsSelected));
        choice.Wanted = Renwy;
        Tap(cards[1], "Genius");
        var playing = table.Model.GameSetupData.Players!.Single();
        // The new record has taken the old one's place in the game, with the assists of the old
        // one.
        Assert.Equal((ada, Renwy, 2), (playing, playing.CharacterName, playing.AssistAmount));

        var renamed = SetupGames.Player(1, "Adele");
        // Another record with id 1 goes straight to the card; genius and assists pass over to it,
        // and it replaces the former one in the game.
        cards[1].UpdatePlayerData(renamed);
        Assert.Equal((renamed, Renwy, 2), (table.Model.GameSetupData.Players!.Single(), renamed.CharacterName, renamed.AssistAmount));
    }

    [Fact]
    public void A_seventh_player_is_refused_whose_genius_is_not_even_asked_for()
    {
        // Six players fill the game. Player 6 is in it and also on the first card, while player 7
        // is not.
        for (var id = 1; id <= 6; id++)
            GameSetupController.Instance.SelectPlayer(SetupGames.Player(id, "Ada"));
        var cards = Fill<UIPlayerCardCell>(SetupGames.Player(6, "Ada"), SetupGames.Player(7, "Ben"));
        foreach (var name in new[] { "Select", "Genius" })
        {
            Tap(cards[1], name);
            table.Wait(0.5);
            // Each refusal shows a message, which has to be closed before the next tap can reach
            // the card.
            table.Tap(Constants.TERM_OK);
            table.Wait(0.5);
        }
        Assert.Equal((false, 0), (cards[1].IsSelected, choice.Shown));
        // A full game does not keep a player who is already in it from choosing a genius.
        Tap(cards[0], "Genius");
        Assert.Equal(1, choice.Shown);
    }

    [Fact]
    public void Assists_go_from_none_to_twenty()
    {
        var ada = SetupGames.Player(1, "Ada");
        var card = Fill<UIPlayerCardCell>(ada).Single();
        // Calls beyond an end change nothing: three steps down stop at 0, and 25 steps up from
        // there stop at 20.
        for (var i = 0; i < 3; i++)
            card.ButtonDecrementAssistsTapped();
        Assert.Equal(0, ada.AssistAmount);
        for (var i = 0; i < 25; i++)
            card.ButtonIncrementAssistsTapped();
        Assert.Equal(20, ada.AssistAmount);
    }

    [Fact]
    public void An_empty_team_can_leave_the_game_but_not_join_it()
    {
        // Made without ages, both teams have no members. The Owls join through the controller,
        // since a card refuses an empty team.
        var (owls, nobody) = (SetupGames.Team(1, "Owls"), SetupGames.Team(2, "Nobody"));
        GameSetupController.Instance.SelectTeam(owls);
        var cards = Fill<UITeamCardCell>(owls, nobody);
        Tap(cards[1], "Select");
        table.Wait(0.5);
        table.Tap(Constants.TERM_OK);
        table.Wait(0.5);
        // Leaving is possible without members, so afterwards neither team is selected and the list
        // is empty.
        Tap(cards[0], "Select");
        Assert.Equal([false, false], cards.Select(card => card.IsSelected));
        Assert.Empty(table.Model.GameSetupData.Teams!);
    }
}
