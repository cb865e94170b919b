/*
 * Stores the finished game, offers the golden question and leads out of the view.
 * StoreSaveGameData starts it, two seconds after the view begins to appear: a host with an unsaved
 * game reports it first, and others go straight on to PlayGoldenQuestion, which decides which keys
 * come up. Leave finishes the game on this device; OnGameFinished then leaves the room, and
 * OnLeftRoomSuccessEvent hides the view and, if wanted, starts the next game.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Finale;

public sealed partial class WinningView
{
    private const float StoreDelay = 2;

    /// <summary>
    /// isUnreported holds from the start of the report until it succeeds, so also after a failure,
    /// and keeps the save from deletion by this view's DeleteGameSave. ViewWillAppear clears all
    /// three.
    /// </summary>
    private bool isUnreported, isLeaving, isPlayAgainWanted;

    /// <summary>Sets up the next game, once the host's device is home again.</summary>
    public Action? OnPlayAgain { get; set; }

    // Storing

    private void StoreSaveGameData()
    {
        Scene.Log.Information("StoreSaveGameData");
        // The pattern also fails for a missing game, so only a host with a game that is not yet
        // saved goes on to the report.
        if (!PhotonController.IsHost || GameModel.GameData is not { IsDataSavedToServer: false })
        {
            PlayGoldenQuestion();
            return;
        }
        isUnreported = true;
        // The config comes first and the report follows in its callback. The failure callback has
        // an argument, which WhileShown can't pass on, so it wraps the call there and runs it at
        // once.
        GameController.SetGoldenQuestionConfig(() => GameController.SaveGameDetailsToServer(WhileShown(Stored), alert => WhileShown(() => StoringFailed(alert))()));
    }

    private void Stored()
    {
        // Cleared first: from here on, leaving may delete the save.
        isUnreported = false;
        GameController.SaveGame();
        ReconnectController.ResetGameData();
        PlayGoldenQuestion();
        Scene.Log.Information("StoreSaveGameData Success");
    }

    /// <summary>Nobody may be held here, on no device.</summary>
    private void StoringFailed(AlertData alert)
    {
        Scene.Get<IAlerts>().ShowAlert(alert, localise: false, null);
        Golden?.SendNoGoldenQuestion();
        ShowHome();
    }

    /// <summary>
    /// Checks when the answer arrives, not when it is asked for. A success that comes after the
    /// view was left doesn't run Stored, so the game still counts as unreported.
    /// </summary>
    private Action WhileShown(Action action) => Life.While(() =>
    {
        if (IsVisited)
            action();
    });

    // The golden question

    private void PlayGoldenQuestion()
    {
        // A missing config counts as switched off, because null is not true.
        if (Golden is not { } golden || GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig.GoldenQuestionEnabled != true)
        {
            GameController.DeleteGameSave();
            ShowHome();
            ShowNext();
            return;
        }
        Scene.Log.Information($"IsPlayedGoldenQuestion: {golden.IsPlayedGoldenQuestion}");
        // If the question was asked for before, it isn't asked for again: the button comes if it
        // is there, otherwise the key for the next game. If not, the host asks now, and a guest
        // does nothing here but wait for OnSendGoldenQuestionResultEvent.
        if (golden.IsPlayedGoldenQuestion)
        {
            ShowHome();
            if (golden.IsGoldenQuestionSync)
                ShowGoldenQuestionButton();
            else
                ShowNext();
        }
        else if (PhotonController.IsHost)
            golden.PlayGoldenQuestion(true, GameModel.GameData?.SessionToken ?? "", null, error =>
            {
                ShowHome();
                Scene.Log.Error(error);
            });
    }

    private void OnSendGoldenQuestionResultEvent(bool isThere)
    {
        ShowHome();
        if (!isThere)
            return;
        ShowGoldenQuestionButton();
        if (PhotonController.IsHost && GameModel.GameData is { CurrentPlayer: { } player } game)
            Scene.Get<AnalyticsModel>().GoldenQuestionMetrics.LogGoldenQuestionOffered(player.UserId, game.GameId);
    }

    private void ShowGoldenQuestionButton()
    {
        // Emptied first, so that a second call doesn't leave two buttons. The button lies across
        // the same part of the head as the winner's name, which is therefore hidden.
        goldenQuestionButtonRoot.DestroyChildren();
        goldenQuestionButtonRoot.Add(Golden!.NewButton(GoldenQuestionButtonTapped));
        congratulations.IsShown = topBar.IsShown = nextButton.IsShown = false;
    }

    private void GoldenQuestionButtonTapped()
    {
        // The button shows on guests too, but their taps do nothing. The way on begins when
        // SelectGoldenQuestionEvent is heard, not here.
        if (!PhotonController.IsHost)
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        PhotonController.SelectGoldenQuestion();
    }

    private void SelectGoldenQuestionEvent() => Scene.Get<VideoController>().LoadGoldenQuestionIntroVideo(
        "goldenQuestionIntro.video", GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig.IntroVideo ?? "");

    /// <summary>
    /// The texture isn't needed here. A video that fails to load leads to the same
    /// GoToGoldenQuestion, so the question comes with or without it.
    /// </summary>
    private void OnLoadGoldenQuestionIntroVideoSuccessfull(VideoTexture texture) => GoToGoldenQuestion();

    private void GoToGoldenQuestion()
    {
        Audio.StopAllMusic();
        segueToGoldenQuestionIntroView.Perform();
    }

    // Away

    private void ShowHome()
    {
        // Several paths end here, some of them after one another. Without this the key would pop
        // up again each time.
        if (HomeButton.IsShown)
            return;
        HomeButton.IsShown = true;
        HomeButton.Scale = default;
        HomeButton.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    private void ShowNext()
    {
        nextButton.IsShown = true;
        nextButton.Scale = default;
        nextButton.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        arrowsAnimation.Init();
        arrowsAnimation.Animate(-1, null);
    }

    public void ButtonNextTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Confirm(Constants.TERM_WARNING, Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME, Leave);
    }

    /// <summary>Nothing can be lost any more, so it doesn't ask. Guests go home, where they can join the next game.</summary>
    public void ButtonPlayAgainTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        isPlayAgainWanted = PhotonController.IsHost;
        Leave();
    }

    private void Leave()
    {
        // The confirmation may be answered after the view has gone, and both keys lead here, so
        // only the first call during a visit does anything.
        if (isLeaving || !IsVisited)
            return;
        isLeaving = true;
        DeleteGameSave();
        ConfettiBlastParticleSystem.ForEach(confetti => confetti.Stop());
        // Also drops the offer of a review if it hasn't come yet.
        winSequence?.Kill();
        PhotonController.LocalFinishGame();
        Audio.StopAllMusic();
        Audio.ResetMusicVolumeScale();
    }

    /// <summary>A game that the backend hasn't got yet stays: the home reports it before the next one.</summary>
    private void DeleteGameSave()
    {
        if (!isUnreported)
            GameController.DeleteGameSave();
    }

    private void OnGameFinished()
    {
        // Repeated here because a game can finish without Leave having run on this device.
        DeleteGameSave();
        Golden?.Reset();
        PhotonController.LeaveRoom();
    }

    private void OnLeftRoomSuccessEvent()
    {
        Golden?.Reset();
        HideItself();
        Audio.StopAllMusic();
        Audio.ResetMusicVolumeScale();
        // The home comes right after this.
        if (isPlayAgainWanted)
            After(0, () => OnPlayAgain?.Invoke());
    }
}
