using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell.Audio;
using Quillory.Shell.Settings;
using Quillory.Shell.Video;
using Quillory.Shell.Views;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Questions;

/// <summary>Base of the screens that a turn passes through. Each hears what the host has decided, and overrides what that means to it alone.</summary>
/// <remarks>What only one screen hears, it adds in <see cref="Subscribe"/>. The host's rules are passed on to all devices while such a screen is shown.</remarks>
public abstract class TurnView : SettingsView, IReconnectableView
{
    private TurnRelay? relay;
    private Timer? restart;

    protected TurnView()
    {
        SegueToLeaderboardView = new UISegue(this);
        SegueToWinningView = new UISegue(this);
    }

    public UISegue SegueToLeaderboardView { get; }
    public UISegue SegueToWinningView { get; }

    public abstract string StateName { get; }

    protected bool IsListening { get; private set; }
    protected GameModel GameModel => Scene.Get<GameModel>();
    protected GameController GameController => Scene.Get<GameController>();
    protected PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    protected PhotonController PhotonController => Scene.Get<PhotonController>();
    protected VideoModel VideoModel => Scene.Get<VideoModel>();
    protected VideoController VideoController => Scene.Get<VideoController>();
    protected AudioController AudioController => Scene.Get<AudioController>();
    protected IQuestionRecord? ReconnectController => Scene.Find<IQuestionRecord>();
    protected GameData GameData => GameModel.GameData!;
    protected bool IsIndividual => GameData.PlayersType is Players.Type.Individual;
    protected string Text(string term) => Scene.Get<Localisation>().Text(term);

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        StopListening();
        StartListening();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
    }

    public override void ViewWillDissappear()
    {
        base.ViewWillDissappear();
        StopListening();
    }

    public virtual void UpdateReconnectData() => ReconnectController?.SetReconnectState(StateName);

    private void StartListening()
    {
        IsListening = true;
        (relay ??= new TurnRelay(GameModel, PhotonController)).Start();
        var (room, video) = (PhotonModel, VideoModel);
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendTurnStartedEvent += SendTurnStartedEvent;
        room.SendRoundCompletedEvent += SendRoundCompletedEvent;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SendFinalRoundStartedEvent += SendFinalRoundStartedEvent;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
        room.SendCloseTimesUpViewEvent += SendCloseTimesUpViewEvent;
        room.GoToBackViewEvent += GoToBackViewEvent;
        room.OnHostPlayerUpdatedEvent += OnHostPlayerUpdatedEvent;
        room.OnLeftRoomSuccessEvent += OnLeftRoomSuccessEvent;
        video.OnLoadIntroVideoSuccessfull += OnLoadIntroVideoSuccessfull;
        video.OnLoadIntroVideoError += IntroIsReady;
        Subscribe();
    }

    private void StopListening()
    {
        restart?.Cancel();
        var (room, video) = (PhotonModel, VideoModel);
        room.OnLeftRoomSuccessEvent -= OnLeftRoomSuccessEvent;
        if (!IsListening)
            return;
        IsListening = false;
        relay!.Stop();
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendTurnStartedEvent -= SendTurnStartedEvent;
        room.SendRoundCompletedEvent -= SendRoundCompletedEvent;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SendFinalRoundStartedEvent -= SendFinalRoundStartedEvent;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
        room.SendCloseTimesUpViewEvent -= SendCloseTimesUpViewEvent;
        room.GoToBackViewEvent -= GoToBackViewEvent;
        room.OnHostPlayerUpdatedEvent -= OnHostPlayerUpdatedEvent;
        video.OnLoadIntroVideoSuccessfull -= OnLoadIntroVideoSuccessfull;
        video.OnLoadIntroVideoError -= IntroIsReady;
        Unsubscribe();
    }

    protected virtual void Subscribe() { }
    protected virtual void Unsubscribe() { }

    /// <summary>The same screen for the next side: the sky stays, all else begins anew.</summary>
    protected void BeginAgain(Node content)
    {
        ViewWillDissappear();
        content.Alpha = 0;
        // A room that is left meanwhile has no next side.
        PhotonModel.OnLeftRoomSuccessEvent += OnLeftRoomSuccessEvent;
        restart = After(1, () =>
        {
            ViewWillAppear(this);
            ViewAppeared();
        });
    }

    /// <summary>Where the host's decision leads. A screen that still has something to show keeps it for later.</summary>
    protected virtual void Lead(UISegue segue) => segue.Perform();

    // What the host has decided, on every device.

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);
    private void SendRoundCompletedEvent() => GameController.PassRound(PhotonController.IsHost);

    private void SendGameCompletedEvent() => Lead(SegueToWinningView);

    protected abstract void SendTurnStartedEvent(bool isFinalRound);

    /// <summary>The host has decided it before this device came back.</summary>
    /// <param name="state">One of <see cref="States"/>.</param>
    protected void LeadAsDecided(string? state)
    {
        if (state == States.LeaderboardView)
            Lead(SegueToLeaderboardView);
        else if (state == States.QuestionIntroView)
            SendFinalRoundStartedEvent(true);
        else
            SendTurnStartedEvent(false);
    }

    /// <summary>A turn begins on the side's board, before the categories of its ring question, or before all of them.</summary>
    protected void LeadToTurn(bool isFinalRound, UISegue board, UISegue ring, UISegue choice)
    {
        GameController.SetFinalRound(isFinalRound);
        Lead(GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? board : GameController.IsSelectedRingQuestion ? ring : choice);
    }

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        if (IsVisible)
            Lead(SegueToLeaderboardView);
    }

    protected virtual void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        VideoController.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
    }

    protected virtual void SendCloseTimesUpViewEvent() => GameController.TurnEnd();
    protected virtual void GoToBackViewEvent() { }
    protected virtual void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart) { }
    protected virtual void OnLeftRoomSuccessEvent() => HideItself();

    private void OnLoadIntroVideoSuccessfull(VideoTexture texture, string tag) => IntroIsReady(tag);

    /// <summary>The clip has loaded, or can't be: without it the turn goes on all the same.</summary>
    protected abstract void IntroIsReady(string tag);
}
