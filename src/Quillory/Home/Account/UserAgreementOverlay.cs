/*
 * Shows the agreement document in a PDF viewer over a shade that closes the overlay when tapped.
 * Each appearance builds the document's address from the global config and the selected language,
 * shows the loading view and starts the viewer, whose loaded or failed event then hides the
 * loading view. The viewer itself is closed once the overlay has disappeared.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The user agreement of the selected region.</summary>
public sealed class UserAgreementOverlay : UIView
{
    private readonly UISegue segueClose;

    public UserAgreementOverlay() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    internal PdfViewer Viewer { get; private set; } = null!;

    protected override Node Layout() => new Node(
        new Shade(ButtonCloseTapped),
        new Box { Colour = Palette.Paper, Radius = 48, Clips = true, ClipRadius = 48, CatchesTaps = true }.Size(1500, 1400).With(
            Viewer = new PdfViewer().Fill()),
        new CloseButton(ButtonCloseTapped, size: 120).CentredAt(0.5f, 0.5f, 750, 660));

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Both handlers are attached before Load is called, so that an outcome reported at once
        // still hides the loading view.
        Hear(OnLoaded, heard => Viewer.OnLoaded += heard, heard => Viewer.OnLoaded -= heard);
        Hear(OnLoadedFailed, heard => Viewer.OnLoadFailed += heard, heard => Viewer.OnLoadFailed -= heard);
        Scene.Get<LoadingView>().Show();
        Viewer.Load(GetFilePath());
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        Viewer?.Close();
    }

    public string GetFilePath()
    {
        var config = GlobalConfigModel.GlobalConfig?.RegistrationConfig ?? new RegistrationConfig();
        if (config.AgreementBaseUrl.Length == 0)
            Scene.Log.Error("[UserAgreementOverlay] AgreementBaseUrl not set property in global config.");
        // The configured address is a pattern: {0} becomes the selected language and {1} the
        // version, so "terms/{0}/{1}.pdf" with "en" and "3" gives "terms/en/3.pdf".
        var path = config.AgreementBaseUrl.Replace("{0}", Scene.Get<SettingsModel>().SelectedLanguage).Replace("{1}", config.AgreementVersion);
        return Constants.STORAGE_HOST_BASE_URL + TextUtils.WebFriendly(path);
    }

    private void OnLoaded()
    {
        Scene.Log.Information($"Load completed = {Viewer.FilePath}");
        Scene.Get<LoadingView>().Hide();
    }

    private void OnLoadedFailed()
    {
        Scene.Log.Error($"Load failed = {Viewer.FilePath}");
        Scene.Get<LoadingView>().Hide();
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The tap can come while the document is still loading, so the loading view is hidden here
        // too instead of waiting for the viewer's events.
        Scene.Get<LoadingView>().Hide();
        segueClose.Perform();
    }
}
