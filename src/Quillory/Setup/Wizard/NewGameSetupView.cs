/*
 * Drives the screen on which a new game is set up step by step. Taps and slider moves go to the
 * controller, and the model's events bring the outcome back: Refresh redraws the cards, sliders
 * and toggles from the setup, and ShowState brings up the page of the current step. Handlers for
 * the controls are attached once in Built, those for the model with every appearance. The last
 * step, or a stored setup that has been taken over, ends in Complete, which has the model check
 * the settings before it moves on to choosing players or teams.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Opens a new game in four short steps: which game, who against whom, how fast, and the rest.</summary>
public sealed partial class NewGameSetupView : SettingsView
{
    private readonly UISegue segueToSelectPlayerView, segueToSelectTeamView, segueToHomeView;
    private readonly RoomServiceWait roomService;
    private VideoObject? standardGameVideoPlayer, pointsGameVideoPlayer;
    private Routine? loading;
    /// <summary>
    /// The step whose page was shown last. Null right after appearing, so that the first page
    /// stands there at once instead of sliding in.
    /// </summary>
    private GameSetup.State? shownState;

    public NewGameSetupView()
    {
        segueToSelectPlayerView = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
        segueToSelectTeamView = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushLeft };
        segueToHomeView = new UISegue(this);
        roomService = new RoomServiceWait(this);
    }

    public UIView? SelectPlayersView { set => segueToSelectPlayerView.targetView = value; }
    public UIView? SelectTeamsView { set => segueToSelectTeamView.targetView = value; }
    public UIView? Home { set => segueToHomeView.targetView = value; }

    private GameSetupModel Model => Scene.Get<GameSetupModel>();
    private GameSetupController Controller => Scene.Get<GameSetupController>();
    private GameSetupData Setup => Model.GameSetupData;
    private VideoModel Videos => Scene.Get<VideoModel>();
    /// <summary>
    /// Without a loaded configuration each read makes a new default one, so compare its contents,
    /// not the object.
    /// </summary>
    private static StandardGameConfig StandardGameConfig => GlobalConfigModel.GlobalConfig?.StandardGameConfig ?? new();
    private bool IsDevelopment => Scene.Get<IDeviceFacts>().IsDevelopmentBuild;

    public override void SetUp()
    {
        base.SetUp();
        Videos.OnLoadGameSetupVideoSuccessfull += texture =>
        {
            // The texture may arrive before the screen has been opened, so the nodes are built
            // before videoRawImage is touched.
            Build();
            videoRawImage.Texture = texture;
        };
    }

    protected override void Built()
    {
        standardGame.OnTapped += () => Controller.SetGameType(Game.Type.Standard);
        pointsGame.OnTapped += () => Controller.SetGameType(Game.Type.Points);
        individualsGame.OnTapped += () => Controller.SetPlayersType(Players.Type.Individual);
        teamsGame.OnTapped += () => Controller.SetPlayersType(Players.Type.Team);
        // The slider reports a position, the setup holds a number of rings. When Refresh moves the
        // slider to the setup's own number, both sides are equal and Change drops the report;
        // without that test every redraw would click and write the setup again.
        gameDurationSlider.OnValueChanged += index => Change(Setup.TargetedRings != StandardGameConfig.RingOptions.ElementAtOrDefault(index), () => Controller.SetGameDuration(index));
        turnTimeSlider.OnValueChanged += type => Change(Setup.TurnTimeType != type, () => Controller.SetTurnTimerDuration(type));
        // Needs no comparison, unlike the sliders: a toggle reports only a tap, and SetState on it
        // raises nothing.
        turnTimerToggle.OnToggleSet += isOn => Change(true, () => Controller.EnableTurnTimer(isOn));
        bonusesToggle.OnToggleSet += isOn => Change(true, () => Controller.SetBonuses(isOn));
    }

    /// <summary>A slider also reports when it follows the setup: then there is nothing to change, and nothing to hear.</summary>
    private void Change(bool isNew, Action change)
    {
        if (!isNew)
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        change();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Hear gets both the subscribing and the unsubscribing, so that it can take the handler
        // off again. A bare += here would add one more handler with each appearance, and every
        // update would be handled several times.
        Hear(Refresh, heard => Model.OnGameDataUpdated += heard, heard => Model.OnGameDataUpdated -= heard);
        Hear(ShowState, heard => Model.OnGameSetupStateUpdated += heard, heard => Model.OnGameSetupStateUpdated -= heard);
        Hear(Complete, heard => Model.OnStoredSetupSet += heard, heard => Model.OnStoredSetupSet -= heard);
        Hear(LoadResources, heard => Videos.OnCompletedGameSetupVideo += heard, heard => Videos.OnCompletedGameSetupVideo -= heard);
        // Must come before Refresh, which moves this slider: until Init has made the stops there
        // is nothing to move.
        gameDurationSlider.Init(StandardGameConfig);
        Refresh(Setup);
        sameGameRow.IsShown = Model.HasStoredSetup;
        // Forgets the step of the last visit. Otherwise a return at another step would slide in as
        // if the user had just gone there.
        shownState = null;
        ShowSetupVideo(sourceView);
    }

    protected override void Left() => roomService.Cancel();

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Leaving ends the loading and lets go of clips and characters. The null checks allow for
        // a screen that goes before these were made.
        loading?.Stop();
        standardGameVideoPlayer?.Destroy();
        pointsGameVideoPlayer?.Destroy();
        (standardGameVideoPlayer, pointsGameVideoPlayer) = (null, null);
        geniusRect?.Release();
        individuals?.Release();
        teams?.Release();
        buttonNext?.Rest();
    }

    // The setup

    private void Refresh(GameSetupData setup)
    {
        standardGame.SetState(setup.GameType == Game.Type.Standard);
        pointsGame.SetState(setup.GameType == Game.Type.Points);
        individualsGame.SetState(setup.PlayersType == Players.Type.Individual);
        teamsGame.SetState(setup.PlayersType == Players.Type.Team);
        // The decoration remembers this even while its characters are not loaded; those that
        // arrive later start in the right mood.
        individuals.Cheer(setup.PlayersType == Players.Type.Individual);
        teams.Cheer(setup.PlayersType == Players.Type.Team);
        // This raises OnValueChanged if the slider moves. The setup already holds the value by
        // then, so the report ends in Change.
        gameDurationSlider.UpdateSlider(StandardGameConfig.RingOptions.IndexOf(setup.TargetedRings));
        // With NoTimer the slider hides and keeps its stop, so it does not report a speed that
        // would switch the timer on again.
        turnTimeSlider.UpdateSlider(setup.TurnTimeType);
        turnTimerToggle.SetState(setup.TurnTimeType != TurnTime.Type.NoTimer);
        noTimer.IsShown = setup.TurnTimeType == TurnTime.Type.NoTimer;
        bonusesToggle.SetState(setup.IsBonusesActive);
        pointsBonuses.IsShown = setup.GameType == Game.Type.Points;
        standardBonuses.IsShown = setup.GameType == Game.Type.Standard;
        screenshotsCanvas.Alpha = setup.IsBonusesActive ? 1 : 0.6f;
        buttonNext.Allow(Model.AllowNextStep);
    }

    private void ShowState(GameSetup.State state)
    {
        // Every step needs its line here: a state without one makes the switch throw.
        var (page, question, remark) = state switch
        {
            GameSetup.State.GameType => (gameTypeState, "Setup.GameType", "Setup.GameTypeRemark"),
            GameSetup.State.PlayersType => (playersTypeState, "Setup.PlayersType", "Setup.PlayersTypeRemark"),
            GameSetup.State.GameTimer => (gameTimerState, "Setup.Timer", "Setup.TimerRemark"),
            GameSetup.State.Other => (otherState, "Setup.Other", "Setup.OtherRemark"),
        };
        foreach (var other in pages.Children)
            other.IsShown = other == page;
        header.Title.Term = question;
        speechBubble.Say(remark);
        buttonNext.Allow(Model.AllowNextStep);
        // Relies on the enum's order being the order of the steps. From GameType to PlayersType
        // the new page comes from the right (1), back again from the left (-1).
        if (shownState is { } before && before != state)
            Slide(page, state > before ? 1 : -1);
        shownState = state;

        if (state == GameSetup.State.GameType)
        {
            // Runs again on each return to the first step. The field goes in by reference, so the
            // player can be kept there for Pause below and for Destroy in ViewDisappeared.
            PlayPreview(ref standardGameVideoPlayer, "StandardGame", standardGameVideoPlayerImage);
            PlayPreview(ref pointsGameVideoPlayer, "PointsGame", pointsGameVideoPlayerImage);
        }
        else
        {
            standardGameVideoPlayer?.Pause();
            pointsGameVideoPlayer?.Pause();
        }
        if (state == GameSetup.State.PlayersType)
        {
            // The sound is handed to only one of the two groups, so it is heard once, when the
            // last of the individuals has loaded.
            individuals.Load(() => PlaySound(Constants.SFX_PLAYERS_BUTTONS));
            teams.Load();
        }
        else
        {
            individuals.Release();
            teams.Release();
        }
    }

    private static void Slide(Node page, int direction)
    {
        // Put aside and made transparent first, then animated back to its place; with direction 1
        // the page starts 220 to the right.
        page.Shift = new(direction * 220, 0);
        page.Alpha = 0;
        page.ShiftTo(default, 0.3f).Ease(Ease.OutCubic);
        page.FadeTo(1, 0.2f);
    }

    // Buttons

    public void ButtonNextTapped()
    {
        PlaySound(Constants.SFX_NEXT_BUTTON_TAPPED);
        if (Model.IsLastStep)
            Complete();
        else
            Controller.SetNextStep();
    }

    public void ButtonBackTapped()
    {
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        if (Model.IsFirstStep)
            segueToHomeView.Perform();
        else
            Controller.SetPreviousStep();
    }

    /// <summary>
    /// Asks first, while going back from the first step leaves without a question.
    /// </summary>
    public void ButtonHomeTapped() => DiscardSetup.Ask(segueToHomeView.Perform);

    public void ButtonSameGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Controller.SetStoredSetup();
    }

    /// <summary>
    /// Reached from the last step's button and from OnStoredSetupSet. The work is handed to
    /// roomService, which decides when it runs; Left cancels it if the user goes away in the
    /// meantime.
    /// </summary>
    private void Complete() => roomService.Proceed(() =>
    {
        if (!Model.CompleteSettings())
        {
            // The model did not accept the settings: stay here and show the setup as it is now.
            Refresh(Setup);
            return;
        }
        (Setup.PlayersType == Players.Type.Individual ? segueToSelectPlayerView : segueToSelectTeamView).Perform();
        // Stores the setup only after it was accepted, so a refused one does not become the next
        // "same game".
        Controller.StoreGameSetup();
    });

    private void ShowTooltip(string title, string tip) => Scene.Get<PopupOverlayView>().ShowTooltip(title, tip);
    private void ShowPlayersTooltip() => Scene.Get<PopupOverlayView>().ShowTooltipWithoutGenius(TooltipConstants.PLAYERS, TooltipConstants.PLAYERS_TIP);

    private void ShowPointsTooltip()
    {
        // Without a configuration the table is empty, and Number then gives 0 for each reward
        // instead of failing.
        var (texts, points) = (Scene.Get<Localisation>(), GlobalConfigModel.GlobalConfig?.PointsGameConfig.RewardPoints ?? []);
        Scene.Get<PopupOverlayView>().ShowPointsGameTooltip(texts.Text(TooltipConstants.POINTS_GAME), texts.Text(TooltipConstants.POINTS_GAME_TIP)
            .Replace("{correct}", Number("correctAnswerPoints"))
            .Replace("{incorrect}", Number("wrongAnswerDeductPoints"))
            .Replace("{ring}", Number("correctRingAnswerPoints"))
            .Replace("{final_round}", Number("finalRoundCompletePoints")));

        string Number(string reward) => points.GetValueOrDefault(reward).ToString(CultureInfo.InvariantCulture);
    }
}
