/*
 * Lets a tester end the running game at will and see what comes after. Before the view appears it
 * fills its list from the current game's players and listens to each cell; selecting a player
 * there hands that player to GameController. The button then ends the game and hides the view, so
 * any selection has to come before that tap.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.DevTools;

/// <summary>Ends the game with chosen results, to look at what follows. The side whose turn it is wins.</summary>
public sealed class WinningTestView : UIView
{
    private UIList Players = null!;

    /// <summary>Above the <see cref="DebugPanel"/>, which opens it.</summary>
    public WinningTestView() => Depth = 201;

    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();

    protected override Node Layout() => new Box { Colour = Palette.Midnight, CatchesTaps = true }.With(
        UIPlayerCell.Columns(Head(""), Head("Points"), Head("Rings"), Head("Right"), Head("Questions"), Head("")).High(90).Across(1, 96, 96, -180),
        Players = new UIList(new Column(24).Fill(), () => new UIPlayerCell()).Fill(96, 280, 96, 260),
        new PushButton("Button Next", ButtonNextTapped).Size(560, 150).At(0.5f, 0, 0, 64),
        new CloseButton(Hide, size: 104).At(1, 1, -40, -32));

    private static Text Head(string text) => new(Fonts.Label, text) { IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = 44 };

    public void Show() => ShowItself();
    public void Hide() => HideItself();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        PopulatePlayers();
    }

    private void PopulatePlayers()
    {
        // Without game data the list is filled from an empty collection, so the view still opens,
        // with no rows.
        Players.Populate(GameModel.GameData?.Players ?? []);
        // The cells are taken from the list after Populate, because they belong to the players
        // that it was just given.
        foreach (var cell in Players.Cells.Cast<UIPlayerCell>())
            cell.OnSelected += OnSelected;
    }

    private void OnSelected(Player player) => GameController.SetWinningTestPlayerData(player);

    public void ButtonNextTapped()
    {
        GameController.GameOver();
        Hide();
    }
}
