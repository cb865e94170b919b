/*
 * Builds the node tree of the players page and fits its card rows between header and menu. Layout
 * fills the fields that the rest of the class uses, so they are null until it has run.
 */
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class PlayersView
{
    private const float HighestCard = 880;

    private PushButton addButton = null!;
    private UITabButton playersTab = null!, teamsTab = null!;
    private CardRow players = null!, teams = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// Both rows take the same place; Load decides which one is visible and sets the text of the
    /// shared add button.
    /// </summary>
    protected override Node Layout() => new Node(
        players = new CardRow(MakePlayerCard, "ADD NEW PLAYER", ButtonAddNewTapped),
        teams = new CardRow(MakeTeamCard, "ADD NEW TEAM", ButtonAddNewTapped),
        addButton = new PushButton("ADD NEW PLAYER", ButtonAddNewTapped, ButtonLook.Quiet, Pictures.Icon("plus")).Size(500, 128).At(0, 1, 64, -44),
        new Box { Colour = Palette.Card, Radius = 52 }.Size(600, 128).At(0.5f, 1, 0, -44).With(
            new Row(8,
                (playersTab = new UITabButton("Home.Players")).Grows(),
                (teamsTab = new UITabButton("Players.Teams")).Grows()) { Padding = 16 }),
        Header(new IconButton(Pictures.Icon("ranking"), "LeagueTable", ButtonLeaderboardTapped)),
        Menu());

    protected override void Arrange()
    {
        var room = Height - HeaderDepth - MenuDepth - 32;
        var high = MathF.Min(room, HighestCard);
        // Rows stop growing at 880 and are then centred in the room: with 1000 free, 60 are left
        // above and below. With 700 free they take it all.
        foreach (var row in new[] { players, teams })
            row.High(high).Across(1, y: -HeaderDepth - (room - high) / 2);
    }
}
