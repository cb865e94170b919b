/*
 * Puts an InstructionsDesk into a view of its own that can be dismissed. On appearing it resets
 * the desk and, if the force flag in the settings is set, opens the document at once. The same
 * flag decides where the close button leads, and closing clears it. A wish for the how-to-play
 * list comes back as an event of the model and dismisses this view.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The instructions above another screen, which stays as it is.</summary>
public sealed class InstructionsOverlayView : UIView
{
    private readonly UISegue segueClose;
    private InstructionsDesk desk = null!;

    public InstructionsOverlayView() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    private InstructionsModel Model => Scene.Get<InstructionsModel>();

    protected override Node Backdrop() => new NightSky { CatchesTaps = true };

    protected override Node Layout() => new Node(
        desk = new InstructionsDesk(ButtonQuickStartGuideTapped, ButtonCloseTapped, ButtonHowToPlayVideoTapped).Fill(64, 212, 64, 64),
        new IconButton(Scene.Get<PictureLibrary>().Icon("back"), "Close", ButtonCloseTapped).At(0, 1, 64, -44));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(OnShowHowToPlayOverlay, heard => Model.OnShowHowToPlayOverlay += heard, heard => Model.OnShowHowToPlayOverlay -= heard);
        // Has to run before the document is opened, since Appear closes it.
        desk.Appear();
        if (Model.HasForceInstructions())
            ButtonQuickStartGuideTapped();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        desk?.Leave();
    }

    public void OnShowHowToPlayOverlay() => segueClose.Perform();

    public void ButtonQuickStartGuideTapped()
    {
        // With the flag set the document opens without a tap, so no sound is played.
        if (!Model.HasForceInstructions())
            PlaySound(Constants.SFX_BUTTONTAP);
        desk.OpenDocument(page: 0);
    }

    /// <summary>From the document to the menu, and from there away. Who only asked for the document is done with its end.</summary>
    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Worked out before the next line clears the flag it depends on. An open document without
        // the flag leads back to the menu; with the flag, or from the menu itself, the view goes
        // away.
        var isMenuWanted = desk.IsDocumentOpen && !Model.HasForceInstructions();
        Model.DisableForceInstructions();
        if (isMenuWanted)
            desk.CloseDocument();
        else
            segueClose.Perform();
    }

    public void ButtonHowToPlayVideoTapped() => desk.PlayVideo(Scene.Get<InstructionsController>().ShowHowToPlayOverlay);
}
