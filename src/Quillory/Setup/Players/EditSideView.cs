using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Base of the two editors, of a saved player and of a saved team: its head, the keys below the form and the ways out.</summary>
public abstract class EditSideView : SettingsView
{
    private readonly string discardTerm;
    private readonly UISegue SegueToHomeView;
    private UIWrongShakeAnimation saveButtonWrongShake = null!;

    /// <param name="discardTerm">What the way home asks first.</param>
    protected EditSideView(string discardTerm)
    {
        this.discardTerm = discardTerm;
        (PlayersModel, PlayersController) = (Scene.Get<PlayersModel>(), Scene.Get<PlayersController>());
        SegueBack = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushRight };
        SegueToHomeView = new UISegue(this);
    }

    public required UIView HomeView { get => SegueToHomeView.targetView!; init => SegueToHomeView.targetView = value; }

    protected PlayersModel PlayersModel { get; }
    protected PlayersController PlayersController { get; }
    protected UserData User => Scene.Get<GameRegistrationModel>().User;

    /// <summary>To the screen that opened the editor.</summary>
    protected UISegue SegueBack { get; }

    private SetupHeader Header { get; set; } = null!;
    protected PushButton ButtonSave { get; private set; } = null!;
    private PushButton ButtonDelete { get; set; } = null!;

    protected SetupHeader MakeHeader() => Header = new SetupHeader("", ButtonBackTapped, ButtonHomeTapped, SettingsButton());
    protected PushButton MakeSaveButton() => ButtonSave = new PushButton("Button Save", ButtonSaveTapped, icon: Icon("save"));
    protected PushButton MakeDeleteButton() => ButtonDelete = new PushButton(Constants.TERM_DELETE, ButtonDeleteTapped, ButtonLook.Quiet, Icon("delete"));
    protected Picture? Icon(string name) => Scene.Get<PictureLibrary>().Icon(name);

    protected override void Built() => saveButtonWrongShake = new UIWrongShakeAnimation(ButtonSave);

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(OnError, heard => PlayersModel.OnError += heard, heard => PlayersModel.OnError -= heard);
        ButtonSave.IsActive = true;
    }

    /// <summary>What isn't saved yet cannot be deleted.</summary>
    protected void ShowHead(string titleTerm, bool isNew)
    {
        Header.Title.Term = titleTerm;
        ButtonDelete.IsShown = !isNew;
    }

    public abstract void ButtonSaveTapped();
    public abstract void ButtonDeleteTapped();

    /// <summary>Saving or deleting has failed.</summary>
    protected virtual void OnError(AlertData alert) => ButtonSave.IsActive = true;

    /// <summary>Something is missing, which the form says.</summary>
    protected void RefuseToSave()
    {
        saveButtonWrongShake.Play();
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
    }

    protected void AskToDelete(string titleTerm, string messageTerm, Action delete)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Ask(titleTerm, messageTerm, [Constants.TERM_CANCEL, Constants.TERM_DELETE], button =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            if (button == Constants.TERM_DELETE)
                delete();
        });
    }

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        SegueBack.Perform();
    }

    public void ButtonHomeTapped() => DiscardSetup.Ask(() =>
    {
        // The game that was being set up goes, too: its geniuses must be free for the next one.
        PlayersController.ClearPickedPlayers();
        SegueToHomeView.Perform();
    }, discardTerm);
}
