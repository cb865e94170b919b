/*
 * Runs the home of a user without an account, from the flickering lights to the offer to return to
 * a game. ViewWillAppear subscribes to the models, brings buttons and labels up to date and then
 * either plays Animate or goes straight to SetDefaultState. Both paths end in SetDefaultState,
 * whose sequence lets the buttons glow, asks for the region and, once the picker is closed, for an
 * update; only then is a saved game resumed. Left stops all that is still pending, so a later
 * visit starts afresh. GameRejoin handles the return to a game, and the buttons lead on to other
 * views.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The home of somebody without an account: a guest in other people's games. At first it lies in the dark.</summary>
public sealed partial class HomeUnregisteredView : UIView
{
    private const float LargestLetters = 68;

    private readonly UISegue segueToView, segueToOverlay;
    private readonly AppChecks checks;
    /// <summary>
    /// Created on the first appearance and kept for later ones; Begin and End frame each visit. The
    /// handlers that use it with an exclamation mark rely on ViewWillAppear having run.
    /// </summary>
    private GameRejoin? rejoin;
    private TextSizeUpdater labels = null!;
    private Sequence? sequence;
    /// <summary>
    /// The step that waits for the region picker to close, or null if none does.
    /// </summary>
    private Action? whenRegionIsChosen;
    /// <summary>
    /// Lets the flicker run at most once to its end in the life of this view; a sequence cut short
    /// by leaving doesn't set it.
    /// </summary>
    private bool hasAnimationPlayed;

    public HomeUnregisteredView()
    {
        segueToView = new UISegue(this);
        segueToOverlay = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
        checks = new AppChecks(this);
    }

    public required UIView RegisterGameView { get; init; }
    public required UIView JoinGameOverlay { get; init; }
    /// <summary>
    /// Settable, unlike the two above, and read only when GameRejoin calls for them, so they may be
    /// assigned after construction but must be there by then.
    /// </summary>
    public UIView? ReconnectView { get; set; }
    public UIView? JoinGameView { get; set; }

    private GameModel Game => Scene.Get<GameModel>();
    private SettingsModel Settings => Scene.Get<SettingsModel>();
    private InstructionsModel Instructions => Scene.Get<InstructionsModel>();

    /// <summary>
    /// Runs after Layout, whose buttons it needs: their texts share one updater and thus one upper
    /// limit for their size.
    /// </summary>
    protected override void Built() => labels = new TextSizeUpdater(LargestLetters, [.. buttons.Select(button => button.Text!)]);

    public override void SetUp()
    {
        base.SetUp();
        // Subscribed for the life of the view, not through Hear, because it has to work precisely
        // while another screen is being visited.
        Scene.Get<PhotonModel>().OnGoToHome += _ =>
        {
            // Of the two homes only the one that is meant for this user comes back.
            if (!IsVisited && !Scene.Get<GameRegistrationModel>().IsRegistered)
                ShowItself();
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Scene.Get<HomeModel>().SetUnregisterInitState();
        var (home, setup, videos) = (Scene.Get<HomeModel>(), Scene.Get<GameSetupModel>(), Scene.Get<VideoModel>());
        Hear(ShowSavedGame, heard => Game.OnGameSaveDeleted += heard, heard => Game.OnGameSaveDeleted -= heard);
        Hear(OnLanguageUpdated, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);
        Hear(OnShowInstructions, heard => home.OnShowInstructions += heard, heard => home.OnShowInstructions -= heard);
        Hear(OnJustPlay, heard => setup.OnJustPlay += heard, heard => setup.OnJustPlay -= heard);
        Hear(OnCloseVideoPlayer, heard => videos.OnCloseVideoPlayer += heard, heard => videos.OnCloseVideoPlayer -= heard);
        Hear(OnViewInstructionsSelected, heard => Instructions.OnViewInstructionsSelected += heard, heard => Instructions.OnViewInstructionsSelected -= heard);
        Hear(ShowHowToPlay, heard => Instructions.OnShowHowToPlayOverlay += heard, heard => Instructions.OnShowHowToPlayOverlay -= heard);
        Hear(ShowRules, heard => Instructions.OnShowRulesView += heard, heard => Instructions.OnShowRulesView -= heard);
        Hear(ShowRules, heard => Instructions.OnCloseHowToPlayOverlay += heard, heard => Instructions.OnCloseHowToPlayOverlay -= heard);
        // The picker is optional here, but it must be in the scene before this view appears;
        // otherwise its closing isn't heard and a waiting step never runs.
        if (Scene.Find<SelectRegionView>() is { } picker)
            Hear(OnRegionChosen, heard => picker.OnClosed += heard, heard => picker.OnClosed -= heard);
        (rejoin ??= new GameRejoin(this, () => segueToView.Perform(ReconnectView!), () => segueToView.Perform(JoinGameView!))).Begin();

        // The events above report only later changes, so the present state is applied once by
        // hand.
        ShowSavedGame();
        OnLanguageUpdated(Settings.SelectedLanguage);
        company.Gather();
        Scene.Get<HomeModel>().StartMusic(Constants.MUSIC_UNREGISTERED_AMBIENCE);
        checks.CheckSoundAndStorage();
        var analytics = Scene.Get<AnalyticsModel>();
        analytics.SetDevelopmentProperty(Scene.Get<IDeviceFacts>().IsDevelopmentBuild);
        analytics.SetRegistrationProperty("unregistered");
        analytics.ResetPlayersProperties();

        // Light without its sound would only be flicker.
        if (hasAnimationPlayed || IsMuted())
            SetDefaultState();
        else
            Animate();
    }

    protected override void Left()
    {
        Scene.Get<HomeModel>().ResetAnimatedBackgroundPosition();
        rejoin?.End();
        // Nothing of it may run over the next screen.
        sequence?.Kill();
        // Dropped so that a picker closed after leaving can't start an update check or a game from
        // here.
        whenRegionIsChosen = null;
        buttons.ForEach(button => button.DisableAnimation());
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Only after the screen has gone, not in Left, so the company stays visible during the
        // transition.
        company?.Leave();
    }

    private static bool IsMuted()
    {
        // Set up and destroyed for a single reading; a volume of 0 counts as muted.
        var device = new NativeUtilsWrapper();
        device.Setup();
        var isMuted = device.GetVolumeLevel() == 0;
        device.Destroy();
        return isMuted;
    }

    // The lights go on

    private void Animate()
    {
        buttons.ForEach(button => button.Init());
        tint.Alpha = 0.86f;
        sequence?.Kill();
        sequence = Sequence().Wait(1).Call(() => PlaySound(Constants.SFX_UNREGISTERED_FLICKER));
        // Pairs of the tint's strength and the time to reach it: the lower the value, the brighter
        // the screen. Together they take 0.88 after the wait of 1 and end at 0, full light.
        foreach (var (light, seconds) in new[] { (0.3f, 0.05f), (0.8f, 0.12f), (0.2f, 0.05f), (0.7f, 0.2f), (0.1f, 0.06f), (0.5f, 0.1f), (0, 0.3f) })
            sequence.Append(tint.FadeTo(light, seconds));
        sequence.Call(OnAnimationCompleted);
    }

    public void OnAnimationCompleted()
    {
        hasAnimationPlayed = true;
        SetDefaultState();
    }

    private void SetDefaultState()
    {
        // Set here too because a muted device skips Animate; turning the sound up later doesn't
        // bring the flicker back.
        hasAnimationPlayed = true;
        tint.Alpha = 0;
        sequence?.Kill();
        sequence = Sequence().Wait(0.6f);
        foreach (var button in buttons)
        {
            button.SetDefaultState();
            // Hidden buttons take no time. With four shown, the region question comes after 0.6 +
            // 4 * 0.3 + 0.2 = 2 and the update check 1 later.
            if (button.IsShown)
                sequence.Call(button.Glow).Wait(0.3f);
        }
        // The pause gives the picker time to become visible before WhenRegionIsChosen looks at it.
        // CheckSavedGame comes last, as the callback of the update question, so a resumed game
        // doesn't cover either question.
        sequence.Wait(0.2f).Call(AskForRegion).Wait(1).Call(() => WhenRegionIsChosen(() => checks.AskForUpdateOnce(CheckSavedGame)));
    }

    /// <summary>Whoever is joining a game already is asked next time: a tap meant for something else would choose a flag.</summary>
    private void AskForRegion()
    {
        if (!rejoin!.IsInUse)
            CheckForForceRegion();
    }

    /// <summary>Once on every device, the question where it is comes by itself.</summary>
    public void CheckForForceRegion()
    {
        var store = Scene.Get<SettingsStore>();
        if (store.GetInt(Constants.FORCE_REGION_SELECTION) == 1)
            return;
        // Stored before the picker opens, so closing it without a choice, or quitting the app,
        // still counts as asked.
        store.Set(Constants.FORCE_REGION_SELECTION, 1);
        Scene.Get<SelectRegionView>().Show();
    }

    /// <summary>No game opens under the picker.</summary>
    private void WhenRegionIsChosen(Action goOn)
    {
        var picker = Scene.Find<SelectRegionView>();
        // True both for a missing picker and for one that isn't visible; in either case there is
        // nothing to wait for.
        if (picker is not { IsVisible: true })
        {
            goOn();
            return;
        }
        whenRegionIsChosen = goOn;
    }

    private void OnRegionChosen()
    {
        // Cleared before the call, so the step runs once even if the picker opens and closes
        // again, and the step itself may set a new one.
        var goOn = whenRegionIsChosen;
        whenRegionIsChosen = null;
        goOn?.Invoke();
    }

    private void CheckSavedGame()
    {
        // If there is nothing to resume, the button to continue would lead nowhere and is hidden.
        if (!rejoin!.Resume())
            rejoinButton.IsShown = false;
    }

    private void ShowSavedGame() => rejoinButton.IsShown = Game.IsGameSaved();

    private void OnLanguageUpdated(string code)
    {
        languageCode.Value = code;
        // Sizes fitted to the former language are discarded first, since the new words may be
        // longer or shorter.
        labels.ResetFontSize();
        labels.UpdateFontSize();
    }

    // Wishes of others

    private void OnShowInstructions() => Scene.Get<InstructionsController>().ViewInstructions(0);
    private void OnViewInstructionsSelected(int page) => ShowRules();

    /// <summary>Not the tab screen of the rules: its menu leads to what needs an account.</summary>
    private void ShowRules() => segueToOverlay.Perform(Scene.Get<InstructionsOverlayView>());

    private void ShowHowToPlay() => segueToOverlay.Perform(Scene.Get<HowToPlayOverlayView>());

    private void OnCloseVideoPlayer()
    {
        if (GlobalConfigModel.GlobalConfig?.HowToPlayConfig.Count > 1)
            ShowHowToPlay();
    }

    private void OnJustPlay(string destination)
    {
        // Other destinations are ignored here.
        if (destination == "JoinGame")
            segueToOverlay.Perform(JoinGameOverlay);
    }

    // Buttons

    public void ButtonJoinGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // The return to an old game is called off first, so it can't open while the user joins
        // another.
        rejoin!.CallOff();
        // Announce may supply a popup to show first, with JoinGameSelected as its callback; if it
        // returns null, the overlay for joining opens directly.
        segueToOverlay.Perform(FirstGame.Announce(Scene, Scene.Get<GameSetupController>().JoinGameSelected) ?? JoinGameOverlay);
    }

    public void ButtonRejoinTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Marked as the user's own wish, in contrast to the attempt that CheckSavedGame makes
        // through Resume.
        rejoin!.Return(isAutomatic: false);
    }

    public void ButtonRegisterGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        segueToView.Perform(RegisterGameView);
    }

    public void ButtonRegionTapped() => Scene.Get<SelectRegionView>().Show();

    public void ButtonHowToPlayTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        ShowRules();
    }
}
