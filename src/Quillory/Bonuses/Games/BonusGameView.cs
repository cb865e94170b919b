using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>Base of the bonus games' screens: opens above the question's intro, with a burst, and closes when the game is completed.</summary>
/// <remarks>
/// A game gives its <see cref="Field"/>, hears its model with <c>Hear</c> in <see cref="Subscribe"/>, gets everything ready in <see cref="Prepare"/>
/// and may begin in <see cref="Entered"/>. Whatever still moves or waits when the screen goes, it stops in <see cref="Left"/>.
/// </remarks>
public abstract class BonusGameView : SettingsView
{
    private UIBonusIntroTransition bonusIntroTransition = null!;
    private UIMicrophoneButton MicButton = null!;
    private Node header = null!;
    private UIView? intro;

    protected BonusGameView() => SegueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    public UISegue SegueClose { get; }

    protected abstract IBonusModel Model { get; }

    protected GameData? GameData => Scene.Get<GameModel>().GameData;
    private PhotonModel Room => Scene.Get<PhotonModel>();

    /// <summary>The game, as large as the screen. Its upper left corner (560 × 200) belongs to the buttons.</summary>
    protected abstract Node Field();

    protected override Node Backdrop() => new NightSky();

    protected sealed override Node Layout() => new Node(
        bonusIntroTransition = new UIBonusIntroTransition(Field()),
        header = new Row(20,
            new IconButton(Scene.Get<PictureLibrary>().Icon("home"), "Home", ButtonHomeTapped),
            SettingsButton(),
            MicButton = new UIMicrophoneButton()) { Align = Align.Start, Stretches = false }.Size(560, 140).At(0, 1, 60, -40));

    public override void SetUp()
    {
        Build();
        header.IsShown = false;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        intro = sourceView;
        Hear(SegueClose.Perform, heard => Model.OnCompleted += heard, heard => Model.OnCompleted -= heard);
        Hear(SegueClose.Perform, heard => Model.OnSkipBonus += heard, heard => Model.OnSkipBonus -= heard);
        Hear(LeftRoom, heard => Room.OnLeftRoomSuccessEvent += heard, heard => Room.OnLeftRoomSuccessEvent -= heard);
        MicButton.Init();
        Subscribe();
        bonusIntroTransition.Init(Audio);
        Prepare();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        // Not before this screen covers it.
        if (intro is QuestionIntroView)
            intro.SetVisible(false);
        Scene.Get<GameController>().SaveGame();
        bonusIntroTransition.Animate(() =>
        {
            header.IsShown = true;
            Entered();
        });
    }

    protected override void Left()
    {
        bonusIntroTransition.Reset();
        header.IsShown = false;
    }

    /// <summary>While the screen is shown.</summary>
    protected abstract void Subscribe();

    /// <summary>The state is there; the screen is about to show it.</summary>
    protected abstract void Prepare();

    /// <summary>The burst is over and everybody can see the game.</summary>
    protected virtual void Entered() { }

    private void LeftRoom()
    {
        Model.Reset();
        HideItself();
    }

    private void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        LeaveGame.Ask();
    }
}
