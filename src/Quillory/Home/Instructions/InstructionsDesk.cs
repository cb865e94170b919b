/*
 * Switches between a menu with two keys and a document viewer, showing one of them at a time. The
 * owner passes in what the keys do, calls Appear when its screen comes and Leave when it goes, and
 * opens the document through OpenDocument. That puts up the LoadingView, which the viewer's
 * OnLoaded or OnLoadFailed takes down again. Opening and closing both raise OnOpenedOrClosed, so
 * that an owner can adjust its own buttons.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Tamsk with two keys: one opens the rules in front of everything here, the other the how-to-play videos.</summary>
public sealed class InstructionsDesk : Node
{
    private const float KeyWidth = 900, KeyHeight = 230;

    private readonly Node mainOverlay, document;
    private readonly PushButton quickStart, howToPlay;
    private readonly GeniusPlace geniusRect;
    private readonly Text version;

    /// <param name="closeDocument">After a document that can't be shown.</param>
    public InstructionsDesk(Action openDocument, Action closeDocument, Action playVideo)
    {
        var pictures = Scene.Get<PictureLibrary>();
        Add(mainOverlay = new Node(
            new Row(90,
                geniusRect = new GeniusPlace().Size(700, 1040),
                new Column(48,
                    quickStart = new PushButton("Home.QuickStart", openDocument, icon: pictures.Icon("rules")).Size(KeyWidth, KeyHeight),
                    howToPlay = new PushButton("Home.HowToPlay", playVideo, ButtonLook.Paper, pictures.Icon("play")).Size(KeyWidth, KeyHeight)).Wide(KeyWidth)) { Stretches = false }.Fill(),
            version = new Text(Fonts.Small) { IsPlain = true, Alpha = 0.6f }.Size(900, 50).At(0.5f, 0)));
        Add(document = new Node(
            new Box { Colour = Palette.Paper, Radius = 48, Clips = true, ClipRadius = 48, CatchesTaps = true }.Fill().With(
                Viewer = new PdfViewer().Fill())).Hidden());
        Viewer.OnLoaded += () =>
        {
            Scene.Log.Information($"Loaded = {Viewer.FilePath}");
            Scene.Get<LoadingView>().Hide();
        };
        // closeDocument is the owner's own close action, so a failed load leaves by the same way
        // as a tap on the close button.
        Viewer.OnLoadFailed += () =>
        {
            Scene.Log.Error($"Load failed = {Viewer.FilePath}");
            Scene.Get<LoadingView>().Hide();
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.ERROR_UNABLE_TO_LOAD_INSTRUCTIONS);
            closeDocument();
        };
    }

    public PdfViewer Viewer { get; }

    public bool IsDocumentOpen => document.IsShown;

    public event Action? OnOpenedOrClosed;

    public static string GetFilePath() => Constants.STORAGE_HOST_BASE_URL + GlobalConfigModel.GlobalConfig?.InstructionConfig.Url;

    protected override void OnResized()
    {
        // Pages are read, not looked at: wider ones would only have to be scrolled more.
        var side = MathF.Max(0, (Width - 1800) / 2);
        // Whatever exceeds 1800 is split between the sides: a width of 2400 leaves 300 on each,
        // 1600 leaves none. The null check lets a resize pass while document isn't set yet.
        document?.Fill(side, 0, side);
    }

    public void Appear()
    {
        CloseDocument();
        // The menu stays transparent until the character has loaded, so that both come into sight
        // together. Alpha is used because IsShown already tells menu from document.
        mainOverlay.Alpha = 0;
        // Without a configuration the comparison is false, so the key is hidden then as well as
        // for an empty list.
        howToPlay.IsShown = GlobalConfigModel.GlobalConfig?.HowToPlayConfig.Count > 0;
        geniusRect.Place(CharacterData.CharacterName.Tamsk, onLoaded: () =>
        {
            geniusRect.Genius?.AnimationInInstructionsView();
            mainOverlay.Alpha = 1;
            quickStart.Scale = howToPlay.Scale = default;
            Sequence().Append(quickStart.ScaleTo(1, 0.25f).Ease(Curves.Popup)).Insert(0.1f, howToPlay.ScaleTo(1, 0.25f).Ease(Curves.Popup));
        });
        new BuildString(Scene.Get<Assets>(), Scene.Get<IDeviceFacts>()).Load(text => version.Value = text);
    }

    public void Leave()
    {
        geniusRect.Release();
        CloseDocument();
    }

    public void OpenDocument(int page)
    {
        mainOverlay.IsShown = false;
        Scene.Get<LoadingView>().ShowStatic();
        document.IsShown = true;
        // Raised only after IsShown has changed, because listeners read IsDocumentOpen.
        OnOpenedOrClosed?.Invoke();
        Viewer.Load(GetFilePath(), page);
    }

    /// <summary>
    /// Appear and Leave call this even when no document is open, and the event is raised then too.
    /// Listeners should therefore look at IsDocumentOpen and not take each call for a change.
    /// </summary>
    public void CloseDocument()
    {
        Viewer.Close();
        (document.IsShown, mainOverlay.IsShown) = (false, true);
        OnOpenedOrClosed?.Invoke();
    }

    /// <param name="showList">For more than one video.</param>
    public void PlayVideo(Action showList)
    {
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        var videos = GlobalConfigModel.GlobalConfig?.HowToPlayConfig ?? [];
        // Several videos go to the list and a single one plays at once. No entry, or a single one
        // without a video, ends in the alert.
        if (videos.Count > 1)
            showList();
        else if (videos is [{ Video: { Length: > 0 } video }])
            Scene.Get<VideoPlayerView>().ShowVideo("howToPlayConfig.video", video);
        else
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_VIDEO_UNAVAILABLE);
    }
}
