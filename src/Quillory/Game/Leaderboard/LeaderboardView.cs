/*
 * Shows the order of the sides after a round and leads on to the next turn, the final round or the
 * winner's screen. The host ranks the sides and sends their ids; PopulatePlayerData keeps them and
 * ShowRanking draws them while the view is shown. If no podium is filled some time after
 * appearing, ShowLateRanking tries again, with the reconnect data if need be. The continue button
 * only tells PhotonController; the handlers set up in Listen then drive GameController and perform
 * the segues.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell.Audio;
using Quillory.Shell.Overlays;
using Quillory.Shell.Settings;
using Quillory.Shell.Video;
using Quillory.Shell.Views;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Play;

/// <summary>How the sides stand after a round. The host ranks them, and everybody may lead on.</summary>
public sealed partial class LeaderboardView : SettingsView, IReconnectableView
{
    private const float LateRanking = 2, FirstPlaceRises = 0.6f;

    /// <summary>
    /// User ids from first place down. They are kept from the moment they arrive until the view is
    /// left or a game starts; empty means that no ranking is known.
    /// </summary>
    private List<int> rankedPlayers = [];
    private Timer? reconnectSequence;
    /// <summary>
    /// The first holds from ViewWillAppear to ViewDisappeared, and so outlasts Left; the second
    /// lets one new turn through for each appearance.
    /// </summary>
    private bool isViewShown, isTurnStarted;

    public UISegue SegueToSelectQuestionView { get; }
    public UISegue SegueToSelectRingQuestionView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }
    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SegueToWinningView { get; }
    public UISegue SegueToTimesUpView { get; }

    public LeaderboardView()
    {
        SegueToSelectQuestionView = new UISegue(this);
        SegueToSelectRingQuestionView = new UISegue(this);
        SegueToSelectRemoteQuestionView = new UISegue(this);
        SegueToQuestionIntroView = new UISegue(this);
        SegueToWinningView = new UISegue(this);
        SegueToTimesUpView = new UISegue(this);
    }

    public string StateName => States.LeaderboardView;

    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    private PhotonController PhotonController => Scene.Get<PhotonController>();
    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private AudioController AudioController => Scene.Get<AudioController>();
    private ReconnectController? ReconnectController => Scene.Find<ReconnectController>();
    private LoadingView? Loading => Scene.Find<LoadingView>();

    public void UpdateReconnectData() => ReconnectController?.SetReconnectState(StateName);

    // A ranking may arrive before this device has come here.
    public override void SetUp()
    {
        base.SetUp();
        PhotonModel.SendPlayersRankingEvent += PopulatePlayerData;
        // Ids from an earlier game must not be drawn in a new one.
        GameModel.OnGameStarted += () => rankedPlayers = [];
    }

    protected override void OnDestroyed()
    {
        // Looked up with Find, because the model may already be gone when the scene is taken down.
        if (Scene.Find<PhotonModel>() is { } room)
            room.SendPlayersRankingEvent -= PopulatePlayerData;
        base.OnDestroyed();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        if (isViewShown)
        {
            Scene.Log.Warning("[LeaderboardView] Already shown. It won't resubscribe or re-create avatars. This prevents burst in next round.");
            Scene.Get<AnalyticsModel>().ProductMetrics.LogBurstPrevented();
            return;
        }
        base.ViewWillAppear(sourceView);
        (isViewShown, isTurnStarted) = (true, false);
        Listen();
        MicButton.Init();
        Spotlight.Alpha = 0;
        AudioController.StopAllMusic();
        Scene.Get<PostRoundMessagesController>().GetPostRoundMessage(message => Title.Value = message);
        AtEndOfFrame(() => Title.Value = BalancedLines.Of(Title.Value, Title));
        // Rank draws nothing itself: the host's podiums, too, are filled by PopulatePlayerData or
        // ShowLateRanking. Another device draws at once if the ranking came before it did, and
        // otherwise waits for the event.
        if (PhotonController.IsHost && GameModel.GameData is not null)
            Rank();
        else if (rankedPlayers.Count > 0)
            ShowRanking();
        // Comes after Listen, so that the events which follow from it find their handlers in
        // place.
        PhotonController.StartNewRound();
        arrowsAnimation.Init();
        arrowsAnimation.Animate(-1, null);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
        // An earlier wait is cancelled first, or two of them could end in this view.
        reconnectSequence?.Cancel();
        reconnectSequence = After(LateRanking, ShowLateRanking);
    }

    protected override void Left()
    {
        reconnectSequence?.Cancel();
        arrowsAnimation.KillAnimation();
        // Forgotten here, so that the next round can't open with this round's order. The podiums
        // are cleared later, in ViewDisappeared.
        rankedPlayers = [];
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Until now they were still seen.
        PlayerPodiums.ForEach(podium => podium.ResetState());
        isViewShown = false;
    }

    /// <summary>
    /// Each Hear takes a handler with the way to add it and the way to remove it. Most PhotonModel
    /// events lead to methods of this view, while the turn, final round and completion events of
    /// GameModel are handed straight to PhotonController to be sent. That is why the host's steps
    /// and everybody's steps don't call one another directly.
    /// </summary>
    private void Listen()
    {
        Hear(SendStartNewRoundEvent, heard => PhotonModel.SendStartNewRoundEvent += heard, heard => PhotonModel.SendStartNewRoundEvent -= heard);
        Hear(StartNewRoundEvent, heard => PhotonModel.StartNewRoundEvent += heard, heard => PhotonModel.StartNewRoundEvent -= heard);
        Hear(SendStartNewTurnEvent, heard => PhotonModel.SendStartNewTurnEvent += heard, heard => PhotonModel.SendStartNewTurnEvent -= heard);
        Hear(SendTurnStartedEvent, heard => PhotonModel.SendTurnStartedEvent += heard, heard => PhotonModel.SendTurnStartedEvent -= heard);
        Hear(SendFinalRoundStartedEvent, heard => PhotonModel.SendFinalRoundStartedEvent += heard, heard => PhotonModel.SendFinalRoundStartedEvent -= heard);
        Hear(SendGameCompletedEvent, heard => PhotonModel.SendGameCompletedEvent += heard, heard => PhotonModel.SendGameCompletedEvent -= heard);
        Hear(HideItself, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(PhotonController.SendTurnStarted, heard => GameModel.OnTurnStarted += heard, heard => GameModel.OnTurnStarted -= heard);
        Hear(PhotonController.SendFinalRoundStarted, heard => GameModel.OnFinalRoundStarted += heard, heard => GameModel.OnFinalRoundStarted -= heard);
        Hear(PhotonController.SendGameCompleted, heard => GameModel.OnGameCompleted += heard, heard => GameModel.OnGameCompleted -= heard);
        Hear(SegueToTimesUpView.Perform, heard => GameModel.OnGameTimeout += heard, heard => GameModel.OnGameTimeout -= heard);
        Hear(OnLoadVideoSuccessful, heard => VideoModel.OnLoadIntroVideoSuccessfull += heard, heard => VideoModel.OnLoadIntroVideoSuccessfull -= heard);
        Hear(OnLoadVideoError, heard => VideoModel.OnLoadIntroVideoError += heard, heard => VideoModel.OnLoadIntroVideoError -= heard);
    }

    // The ranking

    private void Rank()
    {
        // Only the ids travel, best side first. They are also stored for a reconnect, where
        // ShowLateRanking looks when no ranking has arrived.
        List<int> ids = [.. GameController.GetPlayersRanking(null).Select(player => player.UserId)];
        ReconnectController?.SetRankedPlayers(ids);
        PhotonController.SendPlayersRanking(Serialization.SerializeObject(ids));
    }

    private void PopulatePlayerData(string json)
    {
        rankedPlayers = SidesInOrder.Read(json, Scene.Log);
        // Before the view is shown the ids are only kept; ViewWillAppear picks them up.
        if (isViewShown)
            ShowRanking();
    }

    private void ShowLateRanking()
    {
        // One podium in use is enough to show that a ranking has been drawn, and drawing it again
        // would reset the podiums before everybody's eyes.
        if (!PlayerPodiums.TrueForAll(podium => podium.currentState == UILeaderboardPlayer.State.Inactive))
            return;
        if (rankedPlayers.Count == 0)
            rankedPlayers = ReconnectController?.GetRankedPlayers() ?? [];
        ShowRanking();
    }

    private void ShowRanking()
    {
        if (GameModel.GameData is not { Players: not null } game)
            return;
        // Ids become sides here, and no more of them are kept than there are places.
        var ranked = SidesInOrder.Of(rankedPlayers, game).Take(Places).ToList();
        // All podiums are emptied first, since the loop below fills only the taken ones and a side
        // from an earlier drawing could stay in the rest.
        PlayerPodiums.ForEach(podium => podium.ResetState());
        // The taken places stand in the middle.
        PlayerPodiums[4].MoveToFront();
        PlayerPodiums[5].MoveToFront();
        // With five or six sides both podiums stay at the front, with three or four one goes to
        // each end, and with two or fewer both go to the back.
        if (ranked.Count <= 4)
            PlayerPodiums[5].MoveToBack();
        if (ranked.Count <= 2)
            PlayerPodiums[4].MoveToBack();
        for (var i = 0; i < ranked.Count; i++)
            PlayerPodiums[i].Init(ranked[i], i + 1, game);
        // With nobody ranked there are no names to size and there is no first place to light.
        if (ranked.Count == 0)
            return;
        PodiumNames.ShowInOneSize(UILeaderboardPlayer.LargestName, [.. PlayerPodiums.Take(ranked.Count).Select(podium => podium.PlayerName)]);
        // The podiums have just been moved, so the spotlight is aimed only at the end of the
        // frame. It then waits for the first place to rise before it fades in.
        AtEndOfFrame(() =>
        {
            AimSpotlight();
            Sequence().Wait(FirstPlaceRises).Append(Spotlight.FadeTo(1, 0.3f));
        });
    }

    // On to the next turn

    public void ButtonContinueTapped()
    {
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        // The turn doesn't begin here but when SendStartNewTurnEvent is heard.
        PhotonController.StartNewTurn();
    }

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
    }

    /// <summary>
    /// A save that fails is only logged; the game goes on without it.
    /// </summary>
    private void StartNewRoundEvent() => GameController.SaveGamePerRound(
        () => Scene.Log.Information("Save game per round success"),
        error => Scene.Log.Error($"Save game per round error: {error}"));

    private void SendStartNewTurnEvent()
    {
        // Two devices may tap at once, or somebody again while the next screen loads.
        if (isTurnStarted)
            return;
        // Set before the call, so that a second event raised during it is ignored too.
        // ViewWillAppear clears it for the next round.
        isTurnStarted = true;
        GameController.StartNewTurn();
    }

    private void SendTurnStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        // A virtual board goes before a ring question: a side with both gets the remote screen.
        // Ring questions on other boards get the ring screen, and everything else the plain one.
        var next = GameController.GetPlayerSelectBoardType() == Board.Type.Virtual ? SegueToSelectRemoteQuestionView
            : GameController.IsSelectedRingQuestion ? SegueToSelectRingQuestionView
            : SegueToSelectQuestionView;
        next.Perform();
        // The stored ranking has done its work once the turn starts, and must not turn up after a
        // later reconnect.
        ReconnectController?.SetRankedPlayers(null);
    }

    private void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        // The segue waits for the outcome of this load.
        Scene.Get<VideoController>().LoadCategoryIntroVideo(CategoryIntroAsset.FinalRound, 0);
        ReconnectController?.SetRankedPlayers(null);
    }

    /// <summary>
    /// Both outcomes lead on, so a video that can't be loaded doesn't hold up the final round.
    /// </summary>
    private void OnLoadVideoSuccessful(VideoTexture texture, string tag) => SegueToQuestionIntroView.Perform();
    private void OnLoadVideoError(string tag) => SegueToQuestionIntroView.Perform();

    private void SendGameCompletedEvent()
    {
        // Added before the segue, so that the winning view opens on the final points.
        GameController.AddFinalRoundCompletionPoints();
        SegueToWinningView.Perform();
    }

    // Other buttons

    public void ButtonHomeTapped() => LeaveGame.Ask();
}
