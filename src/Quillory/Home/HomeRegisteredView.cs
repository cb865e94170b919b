/*
 * Runs the home screen of a registered family and leads from it into a new game, the saved one or
 * another device's. Each appearance subscribes to the models, refreshes what is shown, and starts
 * the GameRejoin, the app checks and the inbox; Left stops the rejoin, the inbox and a pending new
 * game. The saved game may go on by itself through CheckSavedGame, so the new game and join
 * buttons call that off before anything else. On a first game both go by way of the popup, whose
 * answer arrives in OnJustPlay.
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

/// <summary>Where the evening starts for a family with an account: a new game, the one that was interrupted, or somebody else's.</summary>
public sealed partial class HomeRegisteredView : HomeBaseView
{
    private readonly UISegue segueToNewGameSetupView, segueToReconnectView, segueToJoinGameOverlay, segueToJoinGameView, segueToFirstGameInfoPopupView;
    private readonly NewGameStart newGame;
    private readonly AppChecks checks;
    private readonly InboxDelivery post;
    /// <summary>
    /// Made at the first appearance and then kept, since its fields already look up the scene's
    /// models. The buttons rely on it being there.
    /// </summary>
    private GameRejoin? rejoin;

    public HomeRegisteredView()
    {
        segueToNewGameSetupView = new UISegue(this);
        segueToReconnectView = new UISegue(this);
        segueToJoinGameView = new UISegue(this);
        segueToJoinGameOverlay = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
        segueToFirstGameInfoPopupView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop, animatedTransition = false };
        // Metrics is looked up only when an error comes, not while the view is being constructed.
        newGame = new NewGameStart(this, segueToNewGameSetupView.Perform, error => Metrics.LogHomeViewPlayNewGameError(error));
        checks = new AppChecks(this);
        post = new InboxDelivery(this, OnInboxSelected);
    }

    public UIView? NewGameSetupView { set => segueToNewGameSetupView.targetView = value; }

    /// <summary>Takes over from here when the device is back in the room of its game.</summary>
    public UIView? ReconnectView { set => segueToReconnectView.targetView = value; }

    /// <summary>Asks for the join code of another device's game.</summary>
    public UIView? JoinGameOverlay { set => segueToJoinGameOverlay.targetView = value; }

    /// <summary>Where a device waits that is new to a game.</summary>
    public UIView? JoinGameView { set => segueToJoinGameView.targetView = value; }

    /// <summary>Guests have a home of their own. Every way home leads here first.</summary>
    public override UIView InPlace => Scene.Get<GameRegistrationModel>().IsRegistered || Scene.Find<HomeUnregisteredView>() is not { } guests ? this : guests;

    protected override TabMenu.Tab Tab => TabMenu.Tab.HOME;

    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private GameModel Game => Scene.Get<GameModel>();
    private AdvertisementModel Adverts => Scene.Get<AdvertisementModel>();
    private ProductMetrics Metrics => Scene.Get<AnalyticsModel>().ProductMetrics;

    /// <summary>
    /// This subscription lasts beyond one appearance, unlike those in ViewWillAppear: it has to be
    /// heard while another screen shows.
    /// </summary>
    public override void SetUp()
    {
        base.SetUp();
        // Whoever has left a room, or lost it, starts here again.
        Scene.Get<PhotonModel>().OnGoToHome += _ =>
        {
            // Taken away even when this home doesn't show itself, as for guests, whose InPlace is
            // another view.
            Scene.Get<LoadingView>().Hide();
            if (!IsVisited && InPlace == this)
                ShowItself();
        };
    }

    protected override void Built()
    {
        // Needs the nodes from Layout, so it can't be done in the constructor.
        homeContent.OnSelected += OnSelected;
        new BuildString(Scene.Get<Assets>(), Scene.Get<IDeviceFacts>()).Load(text => version.Value = text);
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Scene.Get<HomeModel>().SetInitState();
        var (home, instructions, setup) = (Scene.Get<HomeModel>(), Scene.Get<InstructionsModel>(), Scene.Get<GameSetupModel>());
        // Each Hear is given both the adding and the removing of its handler. A new one needs the
        // matching pair, or it would stay subscribed.
        Hear(ShowSavedGame, heard => Game.OnGameSaveDeleted += heard, heard => Game.OnGameSaveDeleted -= heard);
        Hear(ShowAdverts, heard => Adverts.OnAdvertisementsLoaded += heard, heard => Adverts.OnAdvertisementsLoaded -= heard);
        Hear(OnShowInstructions, heard => home.OnShowInstructions += heard, heard => home.OnShowInstructions -= heard);
        Hear(ShowRules, heard => instructions.OnShowRulesView += heard, heard => instructions.OnShowRulesView -= heard);
        Hear(OnJustPlay, heard => setup.OnJustPlay += heard, heard => setup.OnJustPlay -= heard);
        // The events tell only of later changes, so the present state is shown once by hand. The
        // same goes for the adverts.
        ShowSavedGame();
        ShowAdverts(Adverts.AdvertisementsData);

        Scene.Get<HomeModel>().StartMusic(Constants.MUSIC_STARTSCREEN);
        // A missing configuration and an empty video name are both passed over.
        if (GlobalConfigModel.GlobalConfig?.GameSetupConfig.Video is { Length: > 0 } video)
            VideoModel.LoadGameSetupVideo("gameSetupConfig.video", video);

        Enter();
        (rejoin ??= new GameRejoin(this, EnterGame, segueToJoinGameView.Perform)).Begin();
        // Comes after Begin, because CheckSavedGame calls Resume, whose attempts and timers live
        // in the lifetime that Begin creates.
        checks.AskForUpdateOnce(CheckSavedGame);
        checks.CheckSoundAndStorage();
        post.Begin(isStart: sourceView is SplashView);
    }

    protected override void Left()
    {
        Scene.Get<HomeModel>().ResetAnimatedBackgroundPosition();
        newGame.Cancel();
        // Ends the rejoin's subscriptions and timers, so a late answer can't pull the player out
        // of the next screen.
        rejoin?.End();
        post.End();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The geniuses go only when the view has disappeared, not in Left; Enter gathers others
        // next time.
        company?.Leave();
    }

    /// <summary>
    /// The title fades in within 0.4 seconds and settles after 0.6. The keys wait 0.25 and grow for
    /// 0.35, so they are complete at 0.6 as well.
    /// </summary>
    private void Enter()
    {
        title.Alpha = 0;
        title.Shift = new(0, 80);
        title.FadeTo(1, 0.4f);
        title.ShiftTo(default, 0.6f).Ease(Ease.OutBack);
        keys.Scale = default;
        Sequence().Wait(0.25f).Append(keys.ScaleTo(1, 0.35f).Ease(Ease.OutBack));
        company.Gather();
    }

    /// <summary>
    /// Also the handler for a deleted save, which makes the button disappear while the home is
    /// showing.
    /// </summary>
    internal void ShowSavedGame() => autoSaveButton.IsShown = Game.IsGameSaved();

    private void CheckSavedGame()
    {
        // Resume says false when the last return has just failed. The button then stays hidden
        // until ShowSavedGame runs again, though the save is still there.
        if (!rejoin!.Resume())
            autoSaveButton.IsShown = false;
    }

    private void EnterGame()
    {
        // The setup video isn't needed on the way back into a running game, so its player is
        // released before the move.
        VideoModel.GameSetupVideoPlayer.Release();
        segueToReconnectView.Perform();
    }

    private void ShowAdverts(AdvertisementsData data)
    {
        // Must come before Arrange, which reads the number of cards to decide whether the news
        // gets a row. A link for which Follow gives null is reported as false.
        homeContent.Init(data, link => Follow(link) is not null);
        Arrange();
    }

    private void OnShowInstructions() => Scene.Get<InstructionsController>().ViewInstructions(0);
    /// <summary>From the offer to explain the game, to where the player was heading.</summary>
    private void OnJustPlay(string destination)
    {
        // The names have to match those remembered by JoinGameSelected and NewGameSelected; any
        // other does nothing. A new game waits 0.2 seconds, as long as the popup takes to shrink.
        if (destination == "JoinGame")
            segueToJoinGameOverlay.Perform();
        else if (destination == "NewGame")
            After(0.2f, PlayNewGame);
    }

    private void ShowRules() => MoveTo<RulesView>();

    // Buttons

    public void RegionButtonTapped() => Scene.Get<SelectRegionView>().Show();

    public void ButtonHowToPlayTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        ShowRules();
    }

    public void ButtonSupportTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MoveTo<NeedHelpView>();
    }

    public void ButtonPlayAutoSavedGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Asked for by the player, so a failure is told, where the automatic return stays silent.
        // It also lifts an earlier CallOff.
        rejoin!.Return(isAutomatic: false);
    }

    public void ButtonJoinGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Without this an automatic return still waiting could take the player into the saved game
        // while the code is being typed.
        rejoin!.CallOff();
        // Announce gives null unless this is the first game. Otherwise it has already noted the
        // destination and that the offer was made, so the popup must be shown.
        if (FirstGame.Announce(Scene, Scene.Get<GameSetupController>().JoinGameSelected) is { } offer)
            segueToFirstGameInfoPopupView.Perform(offer);
        else
            segueToJoinGameOverlay.Perform();
    }

    public void ButtonNewGameTapped()
    {
        PlaySound(Constants.SFX_PLAY_NEW_GAME_BUTTON_TAPPED);
        rejoin!.CallOff();
        if (FirstGame.Announce(Scene, Scene.Get<GameSetupController>().NewGameSelected) is { } offer)
        {
            // Ends here: the player's answer leads to PlayNewGame through OnJustPlay, without
            // passing Ask.
            segueToFirstGameInfoPopupView.Perform(offer);
            return;
        }
        newGame.Ask(PlayNewGame);
    }

    private void PlayNewGame()
    {
        // Logged here and not at the button, so that a start by way of the first game's offer
        // counts too.
        Metrics.LogHomeViewPlayNewGame();
        newGame.Play();
    }
}
