using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Chooses the sides of a new game from the account's saved players or teams.</summary>
public abstract partial class SelectSidesView<T> : SettingsView where T : class
{
    private readonly UISegue SegueBack, SegueToEditor, SegueNext, SegueToHomeView;
    private readonly RoomServiceWait roomService;
    private bool isOver;

    protected SelectSidesView()
    {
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

    protected static PictureLibrary Pictures => Scene.Current.Get<PictureLibrary>();
    protected static GameSetupModel Setup => Scene.Current.Get<GameSetupModel>();
    protected static GameSetupController SetupController => GameSetupController.Instance;
    protected static PlayersModel Players => Scene.Current.Get<PlayersModel>();
    protected static PlayersController PlayersController => PlayersController.Instance;

    protected abstract string TitleTerm { get; }
    protected abstract string AddTerm { get; }
    protected abstract string AddIcon { get; }
    /// <summary>Of the row in all but the widest windows.</summary>
    protected abstract float LowRow { get; }
    protected abstract int ChosenSides { get; }
    protected abstract bool IsSideWithoutGenius { get; }

    protected abstract Node MakeCard();
    protected abstract bool IsSame(T side, T other);
    protected abstract void UpdateCard(Node card, T side);
    protected abstract void AskForGenius(Node card);
    protected abstract bool LacksGenius(Node card);
    protected abstract void RequestSides(Action<List<T>> onSides, Action<AlertData> onError);
    protected abstract bool IsLongNameNew(List<T> sides);
    /// <summary>The cards are all there.</summary>
    protected virtual void Arrange(IReadOnlyList<Node> cards) { }
    protected abstract void CreateNew();
    protected abstract void VerifyCharacters(Action onComplete, Action<AlertData> onFailed);
    protected abstract void ResetSelected();

    private List<T> sides = [];

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        isOver = false;
        cards.Hide();
        Hear(Refresh, heard => Setup.OnGameDataUpdated += heard, heard => Setup.OnGameDataUpdated -= heard);
        Hear(SegueNext.Perform, heard => Setup.OnPlayersSetupCompleted += heard, heard => Setup.OnPlayersSetupCompleted -= heard);
        Load();
        Refresh(Setup.GameSetupData);
    }

    private void Load() => RequestSides(Visit.While<List<T>>(Show), Visit.While<AlertData>(alert => cards.ShowFailure(alert, Load)));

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

    internal void Show(List<T> found)
    {
        // The cards keep their places only for the same sides: a renamed player may stand elsewhere now.
        if (found.Count == cards.Cards.Count && found.Zip(sides).All(pair => IsSame(pair.First, pair.Second)))
            foreach (var (card, side) in cards.Cards.Zip(found))
                UpdateCard(card, side);
        else
            cards.Populate(found);
        sides = found;
        Refresh(Setup.GameSetupData);
        Arrange(cards.Cards);
        cards.Appear();
        if (IsLongNameNew(found))
            Scene.Get<IAlerts>().Tell("SHORT_TEAMNAME_ALERT_TITLE", "SHORT_TEAMNAME_ALERT_BODY");
    }

    private void Refresh(GameSetupData setup)
    {
        var isEnough = ChosenSides is >= GameSetup.LeastSides and <= GameSetup.MostSides;
        buttonNext.Allow(isEnough);
        count.Value = ChosenSides == 0 ? "" : $"{Scene.Get<Localisation>().Text("Setup.SidesIn")} {ChosenSides}";
        hint.Term = isEnough && !IsSideWithoutGenius ? "Setup.SidesReady" : sides.Count < GameSetup.LeastSides ? "Setup.SidesMissing" : "Setup.SidesChoose";
    }

    // Buttons

    public void ButtonNextTapped()
    {
        AudioController.Instance.PlaySound(Constants.SFX_NEXT_BUTTON_TAPPED);
        if (PhotonController.Instance.IsConnected)
            VerifyCharacters(Complete, Refuse);
        else
            roomService.Proceed(ButtonNextTapped);
    }

    private void Complete()
    {
        SetupController.CompletePlayersGameSetup();
        Reset();
    }

    private void Refuse(AlertData alert) => Scene.Get<IAlerts>().ShowAlert(alert, localise: true, _ =>
    {
        foreach (var card in cards.Cards)
            AskForGenius(card);
        if (cards.Cards.FirstOrDefault(LacksGenius) is { } first)
            cards.ScrollTo(first);
    });

    public void ButtonBackTapped()
    {
        AudioController.Instance.PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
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
        AudioController.Instance.PlaySound(Constants.SFX_BUTTONTAP);
        CreateNew();
        OpenEditor();
    }

    protected void OpenEditor() => SegueToEditor.Perform();

    private void Reset()
    {
        isOver = true;
        PlayersController.ClearPickedPlayers();
        ResetSelected();
    }

    protected void ShowAlert(AlertData alert, bool localise) => Scene.Get<IAlerts>().ShowAlert(alert, localise, onButton: null);
}
