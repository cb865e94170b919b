/*
 * Lets the sides of a new game be chosen, with SideKind supplying what differs between players and
 * teams. On appearing, the screen listens to the setup and loads the sides; Show puts them on
 * cards, and Refresh follows each update of the setup with the count, the hint and the next key.
 * The next key has the sides verified and the setup completed, and OnPlayersSetupCompleted then
 * leads on. Completing, going back and going home end in Reset, while a visit to the editor keeps
 * choice and cards.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Chooses the sides of a new game from the account's saved players or teams.</summary>
public abstract partial class SelectSidesView<T> : SettingsView where T : class, ISavedSide
{
    private readonly SideKind<T> kind;
    private readonly UISegue SegueBack, SegueToEditor, SegueNext, SegueToHomeView;
    private readonly RoomServiceWait roomService;
    private List<T> sides = [];
    /// <summary>
    /// Set by Reset and cleared on appearing. It is still false when the editor covers this screen,
    /// so ViewDisappeared keeps the cards for the return.
    /// </summary>
    private bool isOver;

    protected SelectSidesView(SideKind<T> kind)
    {
        this.kind = kind;
        SegueBack = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushRight };
        SegueToEditor = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
        SegueNext = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
        SegueToHomeView = new UISegue(this);
        roomService = new RoomServiceWait(this);
    }

    /// <summary>The wizard.</summary>
    public UIView? Back { set => SegueBack.targetView = value; }
    /// <summary>Of one player or team.</summary>
    public UIView? Editor { set => SegueToEditor.targetView = value; }
    /// <summary>The choice of the categories.</summary>
    public UIView? Next { set => SegueNext.targetView = value; }
    public UIView? Home { set => SegueToHomeView.targetView = value; }

    protected GameSetupModel Setup => Scene.Get<GameSetupModel>();
    protected PlayersModel Players => Scene.Get<PlayersModel>();

    protected abstract SideCardCell<T> MakeCard();

    /// <summary>The cards are all there.</summary>
    protected virtual void Arrange(IEnumerable<Node> cards) { }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        isOver = false;
        cards.Hide();
        Hear(Refresh, heard => Setup.OnGameDataUpdated += heard, heard => Setup.OnGameDataUpdated -= heard);
        Hear(SegueNext.Perform, heard => Setup.OnPlayersSetupCompleted += heard, heard => Setup.OnPlayersSetupCompleted -= heard);
        Load();
        // Doesn't rely on Load having answered: until the sides come, the footer already shows the
        // setup as it stands.
        Refresh(Setup.GameSetupData);
    }

    /// <summary>
    /// A failure passes Load itself on as the action for trying again, so a second failure asks
    /// once more.
    /// </summary>
    private void Load() => kind.Load(Visit.While<List<T>>(Show), Visit.While<AlertData>(alert => cards.ShowFailure(alert, Load)));

    protected override void Left()
    {
        roomService.Cancel();
        buttonNext.Rest();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The cards stay to be seen while the screen slides away.
        if (!isOver)
            return;
        cards.Clear();
        sides = [];
    }

    // The cards

    private IEnumerable<SideCardCell<T>> Cards => cards.Cards.Cast<SideCardCell<T>>();

    /// <summary>
    /// Zip stops at the shorter list, so the counts are compared first. Sides 1 and 2 found again
    /// as 1 and 2 keep their cards and only get new data; found as 2 and 1, the row is filled anew.
    /// </summary>
    internal void Show(List<T> found)
    {
        // The cards keep their places only for the same sides: a renamed player may stand elsewhere now.
        if (found.Count == cards.Cards.Count && found.Zip(sides).All(pair => pair.First.SideId == pair.Second.SideId))
            foreach (var (card, side) in Cards.Zip(found))
                card.Replace(side);
        else
            cards.Populate(found);
        // Not earlier, as the comparison above needs the old list, and not later, as Refresh reads
        // the new count.
        sides = found;
        Refresh(Setup.GameSetupData);
        Arrange(Cards);
        cards.Appear();
        if (kind.IsLongNameNew(found))
            Scene.Get<IAlerts>().Tell("SHORT_TEAMNAME_ALERT_TITLE", "SHORT_TEAMNAME_ALERT_BODY");
    }

    private void Refresh(GameSetupData setup)
    {
        var chosen = kind.ChosenSides;
        var isEnough = chosen is >= GameSetup.LeastSides and <= GameSetup.MostSides;
        buttonNext.Allow(isEnough);
        // Enter adds a side only while fewer are saved than a game needs.
        addButton.Shortcuts = sides.Count >= GameSetup.LeastSides ? [] : [Engine.Scenes.Key.Enter];
        count.Value = chosen == 0 ? "" : $"{Scene.Get<Localisation>().Text("Setup.SidesIn")} {chosen}";
        // The number chosen and the geniuses come first, the number saved second. With enough
        // chosen but one lacking a genius, the hint falls back to SidesChoose if enough are saved.
        // The next key is allowed even then, since it goes by the number alone; Verify can still
        // refuse.
        hint.Term = isEnough && !kind.IsSomeoneWithoutGenius ? chosen == GameSetup.MostSides ? "Setup.SidesFull" : "Setup.SidesReady"
            : sides.Count < GameSetup.LeastSides ? "Setup.SidesMissing" : "Setup.SidesChoose";
    }

    // Buttons

    public void ButtonNextTapped()
    {
        PlaySound(Constants.SFX_NEXT_BUTTON_TAPPED);
        // Verifies only while connected. Otherwise this same method is handed over to be run
        // again, and Left cancels the wait if the screen is left.
        if (Scene.Get<PhotonController>().IsConnected)
            kind.Verify(Complete, Refuse);
        else
            roomService.Proceed(ButtonNextTapped);
    }

    private void Complete()
    {
        // Comes before Reset, which clears the very sides that the setup is completed with.
        Scene.Get<GameSetupController>().CompletePlayersGameSetup();
        Reset();
    }

    /// <summary>
    /// Acts once the alert is answered, whichever button it was. If a card lacks its genius, the
    /// first such card is scrolled into sight.
    /// </summary>
    private void Refuse(AlertData alert) => Scene.Get<IAlerts>().ShowAlert(alert, localise: true, _ =>
    {
        foreach (var card in Cards)
            card.AnimateCharacterActive();
        if (Cards.FirstOrDefault(card => card.LacksGenius) is { } first)
            cards.ScrollTo(first);
    });

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        SegueBack.Perform();
        Reset();
    }

    public void ButtonHomeTapped() => DiscardSetup.Ask(() =>
    {
        SegueToHomeView.Perform();
        Reset();
    });

    private void ButtonAddTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Comes before the segue, so that the editor opens on the new side.
        kind.CreateNew();
        OpenEditor();
    }

    protected void OpenEditor() => SegueToEditor.Perform();

    /// <summary>
    /// Forgets the picked players and the chosen sides, but leaves the cards to ViewDisappeared.
    /// Another way out that ends the choice has to call this too, or the old choice is still there
    /// on the next visit.
    /// </summary>
    private void Reset()
    {
        isOver = true;
        Scene.Get<PlayersController>().ClearPickedPlayers();
        kind.Reset();
    }
}
