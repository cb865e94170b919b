/*
 * Shows the ranking after a round and leads on to the next turn. The host computes the order,
 * keeps it in the reconnect record and sends it to the room; PopulatePlayerData stores what
 * arrives and draws it if the view is already there, otherwise ViewWillAppear does. If no podium
 * is taken two seconds after the view appeared, ShowLateRanking falls back on the record. A tap on
 * the button goes through the room too, and SendStartNewTurnEvent starts the turn once.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Play;

/// <summary>How the sides stand after a round. The host ranks them, and everybody may lead on.</summary>
public sealed partial class LeaderboardView : TurnView
{
    private const float LateRanking = 2, FirstPlaceRises = 0.6f;

    /// <summary>
    /// User ids, best first. Empty means that no ranking has arrived for this round.
    /// </summary>
    private List<int> rankedPlayers = [];
    private Timer? reconnectSequence;
    private bool isTurnStarted;

    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SegueToTimesUpView { get; }

    public LeaderboardView()
    {
        SegueToQuestionIntroView = new UISegue(this);
        SegueToTimesUpView = new UISegue(this);
    }

    public override string StateName => States.LeaderboardView;

    private ReconnectController Record => Scene.Get<ReconnectController>();

    // A ranking may arrive before this device has come here.
    public override void SetUp()
    {
        base.SetUp();
        PhotonModel.SendPlayersRankingEvent.Received += PopulatePlayerData;
        // A ranking left from the game before must not show up in the new one.
        GameModel.OnGameStarted += () => rankedPlayers = [];
    }

    protected override void OnDestroyed()
    {
        PhotonModel.SendPlayersRankingEvent.Received -= PopulatePlayerData;
        base.OnDestroyed();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        // Leaves before the fields are reset, so a ranking on show and the guard against a second
        // turn stay as they are.
        if (IsVisited)
        {
            Scene.Log.Warning("[LeaderboardView] Already shown. It won't resubscribe or re-create avatars. This prevents burst in next round.");
            Scene.Get<AnalyticsModel>().ProductMetrics.LogBurstPrevented();
            return;
        }
        base.ViewWillAppear(sourceView);
        isTurnStarted = false;
        MicButton.Init();
        Spotlight.Alpha = 0;
        Audio.StopAllMusic();
        Scene.Get<PostRoundMessagesController>().GetPostRoundMessage(message => Title.Value = message);
        AtEndOfFrame(() => Title.Value = BalancedLines.Of(Title.Value, Title));
        // The host draws nothing here: its podiums fill when the ranking event arrives, or by the
        // late check.
        if (PhotonController.IsHost && GameModel.GameData is not null)
            Rank();
        else if (rankedPlayers.Count > 0)
            ShowRanking();
        PhotonController.StartNewRound();
        arrowsAnimation.Init();
        arrowsAnimation.Animate(-1, null);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        reconnectSequence?.Cancel();
        reconnectSequence = After(LateRanking, ShowLateRanking);
    }

    protected override void Left()
    {
        reconnectSequence?.Cancel();
        arrowsAnimation.KillAnimation();
        // Otherwise the next visit would find these ids and show the old order.
        rankedPlayers = [];
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Until now they were still seen.
        PlayerPodiums.ForEach(podium => podium.ResetState());
    }

    protected override void Subscribe()
    {
        Hear(StartNewRoundEvent, heard => PhotonModel.StartNewRoundEvent += heard, heard => PhotonModel.StartNewRoundEvent -= heard);
        Hear(SendStartNewTurnEvent, PhotonModel.SendStartNewTurnEvent);
        Hear(SegueToTimesUpView.Perform, heard => GameModel.OnGameTimeout += heard, heard => GameModel.OnGameTimeout -= heard);
    }

    // The ranking

    private void Rank()
    {
        List<int> ids = [.. GameController.GetPlayersRanking(null).Select(player => player.UserId)];
        // Kept before it is sent, so that ShowLateRanking has an order even if the message doesn't
        // arrive.
        Record.SetRankedPlayers(ids);
        PhotonController.SendPlayersRanking(Serialization.SerializeObject(ids));
    }

    private void PopulatePlayerData(string json)
    {
        rankedPlayers = SidesInOrder.Read(json, Scene.Log);
        if (IsVisited)
            ShowRanking();
    }

    private void ShowLateRanking()
    {
        // One taken podium is enough to show that the ranking has been drawn.
        if (!PlayerPodiums.TrueForAll(podium => podium.currentState == UILeaderboardPlayer.State.Inactive))
            return;
        if (rankedPlayers.Count == 0)
            rankedPlayers = Record.GetRankedPlayers() ?? [];
        ShowRanking();
    }

    private void ShowRanking()
    {
        if (GameModel.GameData is not { Players: not null } game)
            return;
        var ranked = SidesInOrder.Of(rankedPlayers, game).Take(Places).ToList();
        PlayerPodiums.ForEach(podium => podium.ResetState());
        // The taken places stand in the middle.
        PlayerPodiums[4].MoveToFront();
        PlayerPodiums[5].MoveToFront();
        // Moving 4 and 5 to the end has restored the order 0 to 5, whatever the last ranking left.
        // For three sides 5 now goes to the start: 5, 0, 1, 2, 3, 4. With the last one hidden, 0,
        // 1 and 2 stand in the middle. For two sides 4 follows: 4, 5, 0, 1, 2, 3.
        if (ranked.Count <= 4)
            PlayerPodiums[5].MoveToBack();
        if (ranked.Count <= 2)
            PlayerPodiums[4].MoveToBack();
        // Five places have a middle, six haven't.
        PlayerPodiums.ForEach(podium => podium.IsShown = true);
        // Depends on the order set above, and on all being shown again, since another podium may
        // have been hidden before.
        LeraderboardContainer.Children[^1].IsShown = ranked.Count % 2 == 0;
        // The podium follows the order, the place comes from the standing: sides with equal
        // standing share a place and may both be first.
        for (var i = 0; i < ranked.Count; i++)
            PlayerPodiums[i].Init(ranked[i], Ranking.Place(game, ranked[i]), game);
        if (ranked.Count == 0)
            return;
        PodiumNames.ShowInOneSize(UILeaderboardPlayer.LargestName, [.. PlayerPodiums.Take(ranked.Count).Select(podium => podium.PlayerName)]);
        // The row has just been reordered, so the first podium's position is read only when the
        // frame is done.
        AtEndOfFrame(() =>
        {
            AimSpotlight();
            // Of several first ones none stands out.
            if (PlayerPodiums[1].currentState != UILeaderboardPlayer.State.Winner)
                Sequence().Wait(FirstPlaceRises).Append(Spotlight.FadeTo(1, 0.3f));
        });
    }

    // On to the next turn

    public void ButtonContinueTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        PhotonController.StartNewTurn();
    }

    /// <summary>
    /// Both outcomes are only logged, so a failed save doesn't hold up the game.
    /// </summary>
    private void StartNewRoundEvent() => GameController.SaveGamePerRound(
        () => Scene.Log.Information("Save game per round success"),
        error => Scene.Log.Error($"Save game per round error: {error}"));

    private void SendStartNewTurnEvent()
    {
        // Two devices may tap at once, or somebody again while the next screen loads.
        if (isTurnStarted)
            return;
        // Stays set until the view appears anew.
        isTurnStarted = true;
        GameController.StartNewTurn();
    }

    protected override void SendTurnStartedEvent(bool isFinalRound)
    {
        LeadToTurn(isFinalRound);
        // The record must not offer this order to the late check of the next round.
        Record.SetRankedPlayers(null);
    }

    protected override void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        base.SendFinalRoundStartedEvent(isFinalRound);
        Record.SetRankedPlayers(null);
    }

    protected override void IntroIsReady(string tag) => SegueToQuestionIntroView.Perform();

    /// <summary>The turn that ran out of time has ended before.</summary>
    protected override void SendCloseTimesUpViewEvent() { }

    // Other buttons

    public override void ButtonHomeTapped() => LeaveGame.Ask();
}
