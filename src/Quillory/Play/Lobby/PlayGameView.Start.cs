/*
 * Runs the start of the game, from the tap on Play to the segue to the first turn. The host
 * shuffles the sides and broadcasts them; when the order comes back through OnShufflePlayers it
 * loads both sets of questions and calls StartNewGame. Later events start the game and the round
 * on the devices, and the round's event leads to the clip or straight to HandOver. Three flags
 * keep an early tap, an early round and a second handover in order.
 */
using Newtonsoft.Json;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Play;

// From Play on the devices go through the same steps, each told by the host: order of the sides, start, first round, and the first turn's screen.
public sealed partial class PlayGameView
{
    private const float BeforeLoading = 1, BeforeVideo = 2, FadeToTurn = 0.5f;

    /// <summary>
    /// Unlike the other two, isPlayWanted is not reset when the view appears; StopWaiting clears
    /// it, also on leaving.
    /// </summary>
    private bool isPlayWanted, hasRoundBegun, isLeaving;

    // Play, on the host

    public void ButtonPlayTapped()
    {
        PlaySound(Constants.SFX_PLAY_GAME_BUTTON_TAPPED);
        // This asks the room itself, not the seats last drawn, and passes when no other device is
        // present.
        if (!seats.EveryDeviceHasASide())
        {
            After(0.25f, () => Scene.Get<IAlerts>().Tell(Constants.TERM_PLEASE_WAIT, Constants.TERM_REMOTEPLAYER_NOT_SELECTED_AVATAR));
            return;
        }
        ShowPlay(false);
        Loading.Show();
        isPlayWanted = true;
        // Everything that is saved from here on carries the game's id.
        if (!isRegistering)
            Play();
    }

    private void Play() => GameController.ShufflePlayers(players =>
    {
        // The host sends the new order rather than only keeping it, since its own loading also
        // begins in OnShufflePlayers.
        PhotonController.ShufflePlayers(Serialization.SerializeObject(players));
        PhotonController.SetGameDataToRoom();
    });

    private void StopWaiting()
    {
        // The loading view is hidden only if a tap on Play put it up.
        if (isPlayWanted)
            Loading.Hide();
        isPlayWanted = false;
    }

    /// <summary>
    /// The final round's questions are requested only once the first set has arrived, and
    /// StartNewGame only after both. Each failure carries its own error code.
    /// </summary>
    private void LoadQuestions() => GameController.LoadQuestions(
        () => GameController.LoadFinalRoundQuestions(Visit.While(PhotonController.StartNewGame), error => OnLoadingFailed(error, ErrorCodes.GetFinalRoundQuestions)),
        error => OnLoadingFailed(error, ErrorCodes.GetQuestions));

    private void OnLoadingFailed(string error, int code)
    {
        if (!IsVisited)
            return;
        StopWaiting();
        // Play comes back so the host can try again; a new tap repeats the shuffle as well as the
        // loading.
        ShowPlay(true);
        ShowAlert(new AlertData(error, code), localise: false, null);
    }

    // The start, on every device

    private void OnShufflePlayers(string json)
    {
        try
        {
            GameController.SetShufflePlayers(Serialization.DeserializeObject<List<Player>>(json));
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"[PlayGameView] {fault.Message}");
            // An unreadable order stops here, so the host does not go on to load questions for it.
            return;
        }
        if (PhotonController.IsHost)
            Visit.After(BeforeLoading, LoadQuestions);
    }

    private void StartGameEvent() => GameController.StartNewGame(PhotonController.GetAllRemotePlayers() ?? []);

    private void OnGameStarted()
    {
        // The other devices get the round through SendStartNewRoundEvent instead of starting one
        // themselves.
        if (!PhotonController.IsHost)
            return;
        GameController.StartNewRound();
        if (GameController.TurnTimeType == TurnTime.Type.NoTimer)
            return;
        GameController.SetTurnTimer();
        ReconnectController.SetTurnTimer(GameModel.GameData!.TurnTimer);
    }

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        // Set before the reconnect state changes, so that KeepsUpWith accepts SelectQuestionView
        // while this view is still up.
        hasRoundBegun = true;
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        ReconnectController.SetReconnectState(States.SelectQuestionView);
        GameController.SaveGame();
        if (VideoModel.StartGameVideoState == VideoModel.VideoState.Loaded)
        {
            Visit.After(BeforeVideo, PlayVideo);
            return;
        }
        // With no clip to wait for, the loading view goes and the turn follows at once.
        StopWaiting();
        HandOver();
        Scene.Log.Warning("Error loading start game video, video is not loaded");
    }

    private void OnLoadStartGameVideoSuccessfull(VideoTexture texture) => videoRawImage.Texture = texture;

    private void PlayVideo()
    {
        StopWaiting();
        videoRoot.IsShown = true;
        Audio.PauseAllMusic();
        VideoController.PlayStartGameVideo();
    }

    private void HandOver()
    {
        // The curtain's callback, the end of the clip and a missing clip all lead here; the flag
        // lets the first one through and keeps the segue from being performed twice.
        if (isLeaving)
            return;
        isLeaving = true;
        videoRawImage.FadeTo(0, FadeToTurn).OnComplete(() =>
        {
            // The room may have been lost in the meantime.
            if (IsVisible)
                SegueToSelectQuestionView.Perform();
        });
    }

    /// <summary>For testers.</summary>
    public void StopGameSetupVideo()
    {
        if (Scene.Get<IDeviceFacts>().IsDevelopmentBuild)
            VideoController.ForwardToEndStartGameVideo();
    }
}
