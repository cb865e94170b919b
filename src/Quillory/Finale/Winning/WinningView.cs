/*
 * Celebrates the winner: an announcement sounds while the podiums rise, then confetti, music and
 * the name come, and later perhaps the question for a review. Two strands run side by side and
 * meet in revealTime: StartWinSequence sets the moment of the reveal, and ShowRanking times the
 * podiums to it. The ranking can reach rankedPlayers from the host's message, even before the view
 * appears, or from the reconnect data two seconds after it has appeared. SetUp and OnDestroyed
 * frame the life of the view, while ViewWillAppear, Left and ViewDisappeared frame each visit.
 * Both the storing and the offer of a review hang on timers that Left must stop.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Finale;

/// <summary>The feast at the end of a game. The host stores the finished game meanwhile.</summary>
/// <remarks>This part celebrates; <c>.Ending</c> stores the game, offers the golden question and leads away.</remarks>
public sealed partial class WinningView : UIView, IReconnectableView
{
    private const float LateRanking = 2, BeforeReview = 5;

    /// <summary>
    /// User ids in the order of the ranking. Empty means that none is known yet.
    /// </summary>
    private List<int> rankedPlayers = [];
    private Timer? reconnectSequence, storing;
    private Sequence? winSequence;
    private Tween? podiumTween, titleTween;
    /// <summary>
    /// On the scene's unscaled clock, as is the sequence that reveals the winner. The two must
    /// agree, or the winner's podium would miss the fanfare.
    /// </summary>
    private double revealTime;

    public WinningView() => segueToGoldenQuestionIntroView = new UISegue(this);

    public UISegue segueToGoldenQuestionIntroView { get; }

    /// <summary>Added to the announcement's length: the winner comes with its last beats.</summary>
    public float revealWinnerDelay { get; set; } = -2;

    public string StateName => States.WinningView;

    private PhotonModel PhotonModel => Scene.Get<PhotonModel>();
    private PhotonController PhotonController => Scene.Get<PhotonController>();
    private GameModel GameModel => Scene.Get<GameModel>();
    private GameController GameController => Scene.Get<GameController>();
    private VideoModel VideoModel => Scene.Get<VideoModel>();
    private ReconnectController ReconnectController => Scene.Get<ReconnectController>();
    private IGoldenOffer Golden => Scene.Get<IGoldenOffer>();
    /// <summary>
    /// Worked out anew at each use, in the order of the places, so the winner comes first.
    /// </summary>
    private IEnumerable<UIWinningPodium> TakenPodiums => Podiums.Where(podium => podium.IsPlayerInitialized);

    public void UpdateReconnectData() => ReconnectController.SetReconnectState(StateName);

    // The host may be here, and tell the ranking, before this device is.
    public override void SetUp()
    {
        base.SetUp();
        // Heard for the whole life of the view and not just during a visit, unlike the events in
        // Listen. OnDestroyed must remove both handlers again, or the model would go on calling a
        // destroyed view.
        PhotonModel.SendPlayersRankingEvent.Received += SetupPodiumsInRankingOrder;
        PhotonModel.SendGameCompletedEvent.Received += ForgetRanking;
    }

    protected override void OnDestroyed()
    {
        PhotonModel.SendPlayersRankingEvent.Received -= SetupPodiumsInRankingOrder;
        PhotonModel.SendGameCompletedEvent.Received -= ForgetRanking;
        base.OnDestroyed();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        (isUnreported, isLeaving, isPlayAgainWanted) = (false, false, false);
        Listen();
        MicButton.Init();
        nextButton.IsShown = HomeButton.IsShown = false;
        reviewPopup.Prepare();
        winnerPodium.Prepare();
        congratulations.Alpha = 0;
        topBar.Term = "Game.WinnerIs";
        congratulations.IsShown = topBar.IsShown = true;
        runnersUp.ForEach(side => side.IsShown = false);

        // Must come before the ranking is shown, because ShowRanking reads revealTime. With the
        // time of an earlier visit the podiums would rise at once.
        StartWinSequence();
        // The host works out the ranking and sends it, but doesn't fill the podiums here: that
        // happens when the message is received, or in ShowLateRanking. Others show what they may
        // have received before the view appeared.
        if (PhotonController.IsHost && GameModel.GameData is not null)
            Rank();
        else
            ShowRanking();
        Scene.TimeScale = 1;
        // Unscaled, and kept in a field so that Left can cancel it: a game isn't stored from a
        // view that has been left.
        storing = Life.After(StoreDelay, StoreSaveGameData, unscaled: true);
        Audio.ResetMusicVolumeScale();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        UpdateReconnectData();
        reconnectSequence?.Cancel();
        reconnectSequence = After(LateRanking, ShowLateRanking);
    }

    protected override void Left()
    {
        // Stops what moves or is still to come but leaves the podiums filled, since they can be
        // seen until the view has gone. ViewDisappeared empties them.
        arrowsAnimation.KillAnimation();
        reconnectSequence?.Cancel();
        storing?.Cancel();
        winSequence?.Kill();
        podiumTween?.Kill();
        titleTween?.Kill();
        Audio.StopWinningMusic();
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The view may disappear without having been built, and then there is nothing to clear.
        if (podiumRow is null)
            return;
        // Until now they were still seen.
        Podiums.ForEach(podium => podium.ResetPodium());
        ConfettiBlastParticleSystem.ForEach(confetti => confetti.StopAndClear());
        goldenQuestionButtonRoot.DestroyChildren();
        nextButton.IsShown = false;
        // Otherwise the next game would open with the sides of this one.
        rankedPlayers = [];
    }

    private void Listen()
    {
        Hear(OnGameFinished, heard => GameModel.OnGameFinished += heard, heard => GameModel.OnGameFinished -= heard);
        Hear(GameController.FinishGame, heard => PhotonModel.FinishGameEvent += heard, heard => PhotonModel.FinishGameEvent -= heard);
        Hear(OnLeftRoomSuccessEvent, heard => PhotonModel.OnLeftRoomSuccessEvent += heard, heard => PhotonModel.OnLeftRoomSuccessEvent -= heard);
        Hear(SelectGoldenQuestionEvent, PhotonModel.SelectGoldenQuestionEvent);
        Hear(OnLoadGoldenQuestionIntroVideoSuccessfull, heard => VideoModel.OnLoadGoldenQuestionIntroVideoSuccessfull += heard, heard => VideoModel.OnLoadGoldenQuestionIntroVideoSuccessfull -= heard);
        // An error leads to the same method as a success, so a missing intro video can't hold up
        // the golden question.
        Hear(GoToGoldenQuestion, heard => VideoModel.OnLoadGoldenQuestionIntroVideoError += heard, heard => VideoModel.OnLoadGoldenQuestionIntroVideoError -= heard);
        if (Golden is { } golden)
            Hear(OnSendGoldenQuestionResultEvent, heard => golden.OnSendGoldenQuestionResultEvent += heard, heard => golden.OnSendGoldenQuestionResultEvent -= heard);
    }

    // The ranking

    private void Rank()
    {
        List<int> ids = [.. GameController.GetPlayersRanking(GameModel.GameData!.CurrentPlayer).Select(player => player.UserId)];
        // Kept here too, as ShowLateRanking falls back on it when no ranking has been received.
        ReconnectController.SetRankedPlayers(ids);
        PhotonController.SendPlayersRanking(Serialization.SerializeObject(ids));
    }

    /// <summary>The standings after the last round are not those of the game.</summary>
    private void ForgetRanking() => rankedPlayers = [];

    private void SetupPodiumsInRankingOrder(string json)
    {
        // Before the visit the ranking is only remembered, and ViewWillAppear or ShowLateRanking
        // shows it later.
        rankedPlayers = SidesInOrder.Read(json, Scene.Log);
        if (IsVisited)
            ShowRanking();
    }

    private void ShowLateRanking()
    {
        // A filled podium means that the ranking came in time. Filling it again would make the
        // podiums rise a second time.
        if (TakenPodiums.Any())
            return;
        if (rankedPlayers.Count == 0)
            rankedPlayers = ReconnectController.GetRankedPlayers() ?? [];
        ShowRanking();
    }

    private void ShowRanking()
    {
        // With no game, or no side to be put in order, it leaves everything as it is, so it may be
        // called before the ranking is known.
        if (GameModel.GameData is not { Players: not null } game || SidesInOrder.Of(rankedPlayers, game) is not { Count: > 0 } ranked)
            return;
        // A ranking can arrive more than once, and a shorter one must not leave sides of the last
        // standing.
        Podiums.ForEach(podium => podium.ResetPodium());
        runnersUp.ForEach(side => side.IsShown = false);
        var taken = Math.Min(ranked.Count, Podiums.Count);
        Scene.Log.Information($"Podium players count: {taken}");
        // Position puts the first side at 1 whatever its score, and gives the others 2 plus the
        // number of sides after the winner that score higher. Scores of 50, 50 and 30 behind the
        // winner give 2, 2 and 4.
        for (var place = 0; place < taken; place++)
            Podiums[place].Init(ranked[place], game, Position(ranked[place]));
        // Zip stops at the shorter list: with four sides one card is filled, and the other two
        // stay hidden.
        foreach (var (side, card) in ranked.Skip(taken).Zip(runnersUp))
        {
            card.IsShown = true;
            card.Init(side, game, Position(side));
        }
        congratulations.Value = ranked[0].Name;
        // Called by hand because podiums and cards have just been shown or hidden, and the padding
        // and margins depend on that.
        Arrange();
        // The last place comes first, and the winner with the fanfare.
        var untilReveal = MathF.Max(0, (float)(revealTime - Scene.UnscaledTime));
        // With 3 s left, the third place starts after 3 * 0.06 = 0.18 s, the second after 3 * 0.38
        // = 1.14 s and the winner after 3 s. If the reveal is over, all rise at once.
        for (var place = 0; place < taken; place++)
            Podiums[place].Rise(place == 0 ? untilReveal : untilReveal * (0.7f - 0.32f * place));
        PodiumNames.ShowInOneSize(UIWinningPodium.LargestName, [.. TakenPodiums.Select(podium => podium.PlayerName)]);

        // There is one winner. The others may share a place.
        int Position(Player side) => side == ranked[0] ? 1 : 2 + ranked.Skip(1).Count(other => Ranking.Score(game, other) > Ranking.Score(game, side));
    }

    // The feast

    private void StartWinSequence()
    {
        Scene.Log.Information("DoWinSequence");
        PlaySound(Constants.SFX_WINNER_ANNOUNCEMENT);
        var announcement = Scene.Get<SoundsCatalogue>().GetSound(Constants.SFX_WINNER_ANNOUNCEMENT, out var sound) ? sound.Length : 0;
        // An announcement of 5 s gives a delay of 3 s. Without the sound the sum is -2, which is
        // raised to 0, so the winner is revealed straight away.
        var delay = MathF.Max(0, announcement + revealWinnerDelay);
        revealTime = Scene.UnscaledTime + delay;
        winSequence?.Kill();
        winSequence = Sequence().Wait(delay).Call(Reveal).Wait(BeforeReview).Call(OfferReview);
        winSequence.Unscaled();
    }

    private void Reveal()
    {
        Audio.StopAllMusic();
        // If no ranking has come yet, the winner is taken from the model's own ranking. The check
        // for at least one player keeps its first entry from being missing.
        if (GameModel.GameData is { Players: { Count: > 0 } } game)
            Audio.PlayWinningMusic((SidesInOrder.Of(rankedPlayers, game).FirstOrDefault() ?? GameModel.GetPlayersRanking(null)[0]).CharacterName);
        Celebrate();
        podiumTween?.Kill();
        // The fade ends by putting an endless pulse into the same field, so that Left kills
        // whichever of the two is running.
        podiumTween = Sequence()
            .Append(winnerPodium.FadeTo(1, 0.4f))
            .Call(() => podiumTween = winnerPodium.FadeTo(0.4f, 1).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo));
        topBar.Term = "Game.Winner";
        congratulations.Scale = new(0.4f);
        // The applause comes after 0.5 + 1.2 = 1.7 s, because the joined tweens last as long as
        // the longer one. The podiums are looked up at that moment, so those filled in the
        // meantime clap too, all but the winner.
        titleTween = Sequence()
            .Append(congratulations.FadeTo(1, 0.2f))
            .Join(congratulations.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Wait(1.2f)
            .Call(() =>
            {
                foreach (var podium in TakenPodiums.Skip(1))
                    podium.Applaud();
            });
    }

    private void Celebrate()
    {
        ConfettiBlastParticleSystem[0].Burst(130);
        ConfettiBlastParticleSystem[1].Burst(130);
        // The rain goes on until it is stopped: Leave ends the flow, and ViewDisappeared also
        // clears what is still in the air.
        ConfettiBlastParticleSystem[2].Stream(26);
    }

    /// <summary>The feast once more.</summary>
    public void ShowWinner()
    {
        Scene.Log.Information("ShowWinner");
        Audio.PlayMusic(Constants.MUSIC_WINGAME);
        Celebrate();
        RequestStoreReview();
    }

    // The review

    private string? AmazonReview =>
        GlobalConfigModel.GlobalConfig?.ReviewConfig.ReviewUrl is { Length: > 0 } address
        && Scene.Get<SettingsModel>().IsRateAppUsingAmazonStore() && Scene.Get<GameRegistrationModel>().HavePurchasedOnAmazon
            ? address
            : null;

    /// <summary>Not where a yes would lead nowhere.</summary>
    private void OfferReview()
    {
        // The Amazon way needs an address, the setting and a purchase there, all three. If one is
        // lacking and the scene has no store, the popup doesn't come.
        if (!isLeaving && (AmazonReview is not null || Scene.Find<IStoreReview>() is not null))
            ShowReviewPopup();
    }

    public void ShowReviewPopup()
    {
        // The popup is made in Layout, and this method can be called from outside before the view
        // has been built.
        Build();
        reviewPopup.Open();
    }

    public void ButtonYesTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Log.Information($"[WinningView] IsRateAppUsingAmazonStore: {Scene.Get<SettingsModel>().IsRateAppUsingAmazonStore()}, HavePurchasedOnAmazon: {Scene.Get<GameRegistrationModel>().HavePurchasedOnAmazon}");
        // The Amazon page goes before the store's own request, so a player is sent to one of them,
        // not both.
        if (AmazonReview is { } address)
        {
            Scene.Log.Information($"[WinningView] It will open url for review on amazon: {address}");
            WebLinks.Open(Scene, address);
        }
        else
        {
            Scene.Log.Information("[WinningView] It will request review on store");
            RequestStoreReview();
        }
        HideReviewPopupOverlay();
    }

    public void RequestStoreReview() => Scene.Find<IStoreReview>()?.Request();

    public void HideReviewPopupOverlay()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        reviewPopup.Close();
    }
}
