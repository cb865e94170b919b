/*
 * Runs a home screen from which a game can be begun, continued or joined. Appearing listens for
 * changes, starts GameRejoin and then the update check, which is given ShowMessage to go on with;
 * ShowMessage in turn resumes the rejoin. NewGameStart handles the new game, including the
 * question about a saved one. Leaving clears the code and stops both helpers.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A home around one great key, with the league table at hand. No way of the app leads here yet.</summary>
public sealed partial class HomePlayNewGameView : UIView
{
    private readonly UISegue SegueToNewGameSetupView, SegueToJoinGameView, SegueToReconnectView, SegueToScreen, SegueToSupportView;
    private readonly AppChecks checks;
    private readonly NewGameStart newGame;
    /// <summary>
    /// Created at the first appearance and kept for later ones. The button handlers rely on that,
    /// so they can't run before ViewWillAppear.
    /// </summary>
    private GameRejoin? rejoin;

    public HomePlayNewGameView()
    {
        (SegueToNewGameSetupView, SegueToJoinGameView, SegueToReconnectView, SegueToScreen) = (new UISegue(this), new UISegue(this), new UISegue(this), new UISegue(this));
        SegueToSupportView = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
        checks = new AppChecks(this);
        newGame = new NewGameStart(this, SegueToNewGameSetupView.Perform);
    }

    /// <summary>
    /// The targets are set from outside, and the segue to the setup wizard is performed by
    /// NewGameStart, not by a handler here.
    /// </summary>
    public UIView? NewGameSetupView { set => SegueToNewGameSetupView.targetView = value; }
    public UIView? JoinGameView { set => SegueToJoinGameView.targetView = value; }
    public UIView? ReconnectView { set => SegueToReconnectView.targetView = value; }

    private GameModel Game => Scene.Get<GameModel>();
    private SettingsModel Settings => Scene.Get<SettingsModel>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(ShowSavedGame, heard => Game.OnGameSaveDeleted += heard, heard => Game.OnGameSaveDeleted -= heard);
        Hear(ShowLanguage, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);
        // The events report later changes, so the present state is shown by hand here and in the
        // next line.
        ShowSavedGame();
        ShowLanguage(Settings.SelectedLanguage);
        Audio.PlayMusic(Constants.MUSIC_STARTSCREEN);
        (rejoin ??= new GameRejoin(this, SegueToReconnectView.Perform, SegueToJoinGameView.Perform)).Begin();
        // Must follow the creation of rejoin, which ShowMessage uses without a null check.
        checks.AskForUpdateOnce(ShowMessage);
        // Sets the picture small and upright, ready for Animate to whirl it up once the screen has
        // appeared.
        PlayNewGameButton.Init();
        Version.Value = Scene.Get<IDeviceFacts>().AppVersion;
        Tamsk.Place(CharacterData.CharacterName.Tamsk);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        PlayNewGameButton.Animate();
    }

    protected override void Left()
    {
        // A code typed earlier must not wait in the field at the next visit.
        JoinInputField.Value = "";
        newGame.Cancel();
        rejoin?.End();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The null check covers a view whose layout was never built.
        Tamsk?.Release();
    }

    private void ShowSavedGame() => AutoSaveButton.IsShown = Game.IsGameSaved();
    private void ShowLanguage(string code) => LanguangeCode.Value = code;

    /// <summary>What the backend has to say to this region, and then the saved game.</summary>
    private void ShowMessage() => Settings.ShowMessage(Life.While<ApiModel.GetMessageResponse>(response =>
    {
        // A missing answer, a null message and an empty one all count as nothing to say. Whichever
        // way this goes, Resume has to be called in the end: here, after the alert's button, or
        // after an error. Otherwise the rejoin would stay halted.
        if (response.ResponseData is not { Message: { Length: > 0 } message } data)
            rejoin!.Resume();
        else
            Scene.Get<IAlerts>().ShowAlert(new AlertData { TitleTerm = data.Heading ?? "", MessageTerm = message, ButtonTerms = [Constants.TERM_UPDATE] }, localise: false, _ => rejoin!.Resume());
    }), Life.While<string>(error =>
    {
        Scene.Log.Error($"Can't show message {error}");
        rejoin!.Resume();
    }));

    // Buttons

    public void ButtonPlayNewGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Comes before the question, so that an automatic return to the old game can't cut in
        // while the player decides.
        rejoin!.CallOff();
        // Play runs at once if no game is saved, else after the player has agreed to lose it.
        newGame.Ask(newGame.Play);
    }

    public void ButtonPlayAutosavedGameTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        rejoin!.Return(isAutomatic: false);
    }

    public void ButtonJoinTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Spaces around the code are dropped, so " AB12 " joins with "AB12", and a field of spaces
        // gets the warning.
        if (JoinInputField.Value.Trim() is { Length: > 0 } code)
            rejoin!.Join(code);
        else
            Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, Constants.PLEASE_ENTER_JOIN_CODE);
    }

    public void ButtonBookTapped()
    {
        Scene.Log.Information("Book button tapped");
        PlaySound(Constants.SFX_BUTTONTAP);
        // The target is given with the call, so this one segue serves both the rules and the
        // league table.
        SegueToScreen.Perform(Scene.Get<RulesView>());
    }

    public void ButtonLeaderboardTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        SegueToScreen.Perform(Scene.Get<LeagueTableView>());
    }

    public void ButtonQuestionMarkTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        SegueToSupportView.Perform(Scene.Get<SupportOverlayView>());
    }
}
