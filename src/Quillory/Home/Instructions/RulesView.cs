/*
 * Shows the instructions desk as one of the home tabs. A request through the model does two
 * things: its event leaves the page in startingPage, and the stored force flag makes
 * ViewWillAppear open the document there. Built ties the close button and the metrics to the
 * desk's events. Leaving clears both flag and page, so the next visit starts at the menu.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The rules, to read and to watch.</summary>
public sealed class RulesView : HomeBaseView
{
    private InstructionsDesk desk = null!;
    private IconButton closeButton = null!;

    /// <summary>The page of the rules that somebody asked for, while they aren't open yet.</summary>
    private int startingPage;

    protected override TabMenu.Tab Tab => TabMenu.Tab.INSTRUCTIONS;

    private InstructionsModel Model => Scene.Get<InstructionsModel>();
    private ProductMetrics Metrics => Scene.Get<AnalyticsModel>().ProductMetrics;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        Title("Home.Rules"),
        desk = new InstructionsDesk(ButtonQuickStartGuideTapped, ButtonCloseTapped, ButtonHowToPlayVideoTapped).Fill(64, HeaderDepth, 64, MenuDepth + 32),
        closeButton = new IconButton(Pictures.Icon("back"), "Back", ButtonCloseTapped).At(0, 1, 64, -44),
        Header(),
        Menu());

    public override void SetUp()
    {
        base.SetUp();
        // Subscribed in SetUp and not on appearing, because the page can be asked for before this
        // screen is shown.
        Model.OnViewInstructionsSelected += page => startingPage = page;
    }

    protected override void Built()
    {
        // The desk also raises this when it appears and leaves, which keeps the button hidden
        // while the menu shows.
        desk.OnOpenedOrClosed += () => closeButton.IsShown = desk.IsDocumentOpen;
        desk.Viewer.OnLoaded += Metrics.LogRulesViewInstructionsDocumentOpened;
        desk.Viewer.OnPageChanged += Metrics.LogRulesViewInstructionsDocumentPageChanged;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        var page = startingPage;
        desk.Appear();
        var config = Scene.Get<GlobalConfigModel>();
        Hear(OpenAgain, heard => config.OnGlobalConfigUpdated += heard, heard => config.OnGlobalConfigUpdated -= heard);
        // Only after desk.Appear, which would close the document again.
        if (Model.HasForceInstructions())
            desk.OpenDocument(page);
    }

    protected override void Left()
    {
        // If the flag stayed set, each later visit would open the document instead of the menu.
        Model.DisableForceInstructions();
        startingPage = 0;
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        desk?.Leave();
    }

    /// <summary>Another language has its own document, whose address comes with the new configuration.</summary>
    private void OpenAgain()
    {
        // Loading again makes the desk read the address anew; with the menu showing there is
        // nothing to replace, and the next opening reads it anyway.
        if (desk.IsDocumentOpen)
            desk.OpenDocument(startingPage);
    }

    /// <summary>Here the document is at hand, and there is no other page to ask for than this one.</summary>
    protected override Action? Follow(string link) => link.Trim() switch
    {
        "app://instructionsView" => ButtonQuickStartGuideTapped,
        var address when address.StartsWith("app://instructionsView?", StringComparison.Ordinal) || address == "app://shopView-onSale" => null,
        _ => base.Follow(link),
    };

    public void ButtonQuickStartGuideTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        desk.OpenDocument(startingPage);
    }

    /// <summary>
    /// The desk runs this after a failed load too, so it can come without a tap.
    /// </summary>
    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        desk.CloseDocument();
        // Forgets the requested page, so that the key next opens the rules from page 0.
        startingPage = 0;
    }

    public void ButtonHowToPlayVideoTapped() => desk.PlayVideo(Scene.Get<InstructionsController>().ShowHowToPlayOverlay);
}
