using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using Quillory.Finale;
using Quillory.Online;
using Quillory.Play;
using Quillory.Rings;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Questions;

/// <summary>Base of the screens that a turn passes through. Each hears what the host has decided, and overrides what that means to it alone.</summary>
/// <remarks>What only one screen hears, it adds in <see cref="Subscribe"/>. The host's rules are passed on to all devices while such a screen is shown.</remarks>
public abstract class TurnView : SettingsView, IReconnectableView
{
    protected TurnView()
    {
        SegueToSelectQuestionView = new UISegue(this);
        SegueToSelectRingQuestionView = new UISegue(this);
        SegueToSelectRemoteQuestionView = new UISegue(this);
        SegueToLeaderboardView = new UISegue(this);
        SegueToWinningView = new UISegue(this);
    }

    // Wherever a turn stands, the next one may begin, and its round or the game may end.

    public UISegue SegueToSelectQuestionView { get; }
    public UISegue SegueToSelectRingQuestionView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }
    public UISegue SegueToLeaderboardView { get; }
    public UISegue SegueToWinningView { get; }

    /// <summary>The roads lead to the screens of this scene; a stage may have none of them, or others.</summary>
    public override void SetUp()
    {
        base.SetUp();
        SegueToSelectQuestionView.targetView ??= Scene.Find<SelectQuestionView>();
        SegueToSelectRingQuestionView.targetView ??= Scene.Find<SelectRingQuestionView>();
        SegueToSelectRemoteQuestionView.targetView ??= Scene.Find<SelectRemoteQuestionView>();
        SegueToLeaderboardView.targetView ??= Scene.Find<LeaderboardView>();
        SegueToWinningView.targetView ??= Scene.Find<WinningView>();
    }

    public abstract string StateName { get; }

    protected GameModel GameModel => Scene.Get<GameModel>();
    protected GameController GameController => Scene.Get<GameController>();
    protected PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    protected PhotonController PhotonController => Scene.Get<PhotonController>();
    protected VideoModel VideoModel => Scene.Get<VideoModel>();
    protected VideoController VideoController => Scene.Get<VideoController>();
    protected ReconnectController ReconnectController => Scene.Get<ReconnectController>();
    protected GameData GameData => GameModel.GameData!;
    protected bool IsIndividual => GameData.PlayersType is Players.Type.Individual;
    protected string Text(string term) => Scene.Get<Localisation>().Text(term);

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Whoever comes into the room from now on hears no more of the move that led here.
        ReconnectController.SetReconnectState(StateName);
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        // Host: the rules have decided, everybody is told.
        Hear(PhotonController.SetNextPlayer, heard => game.OnNextPlayerSet += heard, heard => game.OnNextPlayerSet -= heard);
        Hear(PhotonController.SendTurnStarted, heard => game.OnTurnStarted += heard, heard => game.OnTurnStarted -= heard);
        Hear(PhotonController.SendRoundCompleted, heard => game.OnRoundCompleted += heard, heard => game.OnRoundCompleted -= heard);
        Hear(PhotonController.SendStartNewRound, heard => game.OnRoundStarted += heard, heard => game.OnRoundStarted -= heard);
        Hear(PhotonController.SendFinalRoundStarted, heard => game.OnFinalRoundStarted += heard, heard => game.OnFinalRoundStarted -= heard);
        Hear(PhotonController.SendGameCompleted, heard => game.OnGameCompleted += heard, heard => game.OnGameCompleted -= heard);

        Hear(SetNextPlayerEvent, room.SetNextPlayerEvent);
        Hear(SendTurnStartedEvent, room.SendTurnStartedEvent);
        Hear(SendRoundCompletedEvent, room.SendRoundCompletedEvent);
        Hear(SendStartNewRoundEvent, room.SendStartNewRoundEvent);
        Hear(SendFinalRoundStartedEvent, room.SendFinalRoundStartedEvent);
        Hear(SendGameCompletedEvent, room.SendGameCompletedEvent);
        Hear(SendCloseTimesUpViewEvent, room.SendCloseTimesUpViewEvent);
        Hear(GoToBackViewEvent, room.GoToBackViewEvent);
        Hear(OnHostPlayerUpdatedEvent, heard => room.OnHostPlayerUpdatedEvent += heard, heard => room.OnHostPlayerUpdatedEvent -= heard);
        Hear(OnLeftRoomSuccessEvent, heard => room.OnLeftRoomSuccessEvent += heard, heard => room.OnLeftRoomSuccessEvent -= heard);
        Hear(OnLoadIntroVideoSuccessfull, heard => video.OnLoadIntroVideoSuccessfull += heard, heard => video.OnLoadIntroVideoSuccessfull -= heard);
        Hear(IntroIsReady, heard => video.OnLoadIntroVideoError += heard, heard => video.OnLoadIntroVideoError -= heard);
        Subscribe();
    }

    /// <summary>Whether the turn begins here: true once in each turn, whichever screen asks.</summary>
    protected bool MayGreet()
    {
        if (GameModel.IsSideGreeted || GameData.CurrentPlayer.AnsweredCounter != 0)
            return false;
        PhotonController.TellWhoIsMissed();
        return GameModel.IsSideGreeted = true;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
    }

    public virtual void UpdateReconnectData() => ReconnectController.SetReconnectState(StateName);

    public virtual void ButtonHomeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        LeaveGame.Ask();
    }

    /// <summary>The visit has begun: what else the screen hears.</summary>
    protected virtual void Subscribe() { }

    /// <summary>The same screen for the next side: the sky stays, all else begins anew.</summary>
    protected void BeginAgain(Node content)
    {
        ViewWillDissappear();
        content.Alpha = 0;
        // A room that is left meanwhile has no next side.
        BeginVisit();
        Hear(OnLeftRoomSuccessEvent, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Visit.After(1, () =>
        {
            ViewWillAppear(this);
            ViewAppeared();
        });
    }

    /// <summary>A category is chosen: its intro comes once the clip has loaded.</summary>
    protected void LeadToIntro(string clip, CategoryData category)
    {
        AwaitMove();
        VideoController.LoadCategoryIntroVideo(clip, category.Id);
        ReconnectController.SetReconnectState(States.QuestionIntroView);
        ReconnectController.SetReconnectCategory(category);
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
    protected void LeadToTurn(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        Lead(GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? SegueToSelectRemoteQuestionView
            : GameController.IsSelectedRingQuestion ? SegueToSelectRingQuestionView
            : SegueToSelectQuestionView);
    }

    protected virtual void SendStartNewRoundEvent(Player player, bool isFinalRound)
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
