using Quillory.Data;
using Quillory.Engine.Video;

namespace Quillory.Questions;

public sealed partial class QuestionIntroView
{
    private readonly List<Action> unsubscribe = [];
    private bool isSubscribed, isWaitingForFinalRound;

    private void Subscribe()
    {
        isSubscribed = true;
        relay.Start();
        var (game, room, video, audio) = (GameModel, PhotonModel, VideoModel, AudioModel);
        game.OnQuestionChoose += OnQuestionChoose;
        game.OnQuestionAsked += OnQuestionAsked;
        game.OnQuestionChooseFailed += OnQuestionChooseFailed;
        game.OnGoToRingReward += SegueToRingQuestionView.Perform;

        room.SelectQuestionEvent += SelectQuestionEvent;
        room.SetQuestionDataEvent += GameController.AskQuestion;
        room.SelectFinalRoundQuestionEvent += SelectFinalRoundQuestionEvent;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
        room.GoToBackViewEvent += GoToBackViewEvent;
        room.OnLeftRoomSuccessEvent += OnLeftRoomSuccessEvent;
        room.SendRoundCompletedEvent += GoToLeaderboardView;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendTurnStartedEvent += GoToSelectQuestionView;
        room.SendFinalRoundStartedEvent += GoToQuestionIntroView;
        room.SendNoBoostGivenEvent += SendNoBoostGivenEvent;
        room.SendPreQuestionBoostEvent += SendPreQuestionBoostEvent;
        room.SendCloseTimesUpViewEvent += GameController.TurnEnd;
        room.SelectBoardTypeEvent += GameController.SelectBoardType;
        room.ShowQuestionEvent += ShowQuestionEvent;
        room.OnHostPlayerUpdatedEvent += OnHostPlayerUpdatedEvent;

        video.OnLoadIntroVideoSuccessfull += OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError += OnLoadVideoError;
        video.OnLoadQuestionVideoSuccessfull += OnLoadQuestionVideoSuccessfull;
        video.OnErrorLoadingQuestionVideo += OnErrorLoadingQuestionVideo;
        video.OnPlayCategoryVideo += ShowVideo;
        video.OnStopCategoryVideo += HideVideo;
        video.OnCompletedCategoryVideo += OnFinalRoundVideoCompleted;
        audio.OnQuestionAudioLoaded += OnQuestionAudioLoaded;
        audio.OnErrorLoadingAudio += OnErrorLoadingAudio;

        newTurnOverlay.OnAnimationCompleted += NewTurnAnimation;
        MicButton.OnToggleSet += MicToggled;
        Voice?.OnReceivingAudio += MicButton.AnimateMicrophone;
        SubscribeToBonuses();
    }

    /// <summary>Whatever the game has of them.</summary>
    private void SubscribeToBonuses()
    {
        if (Boosts is { } boosts)
        {
            Hear(NoBoostGiven, heard => boosts.OnNoBoostGiven += heard, heard => boosts.OnNoBoostGiven -= heard);
            Hear(OnPreQuestionBoost, heard => boosts.OnPreQuestionBoost += heard, heard => boosts.OnPreQuestionBoost -= heard);
        }
        foreach (var (bonus, segue) in BonusGames)
        {
            Hear(() => OnBonusInitialized(segue), heard => bonus.OnInitialized += heard, heard => bonus.OnInitialized -= heard);
            Hear(OnBonusCompleted, heard => bonus.OnCompleted += heard, heard => bonus.OnCompleted -= heard);
            Hear(OnBonusCompleted, heard => bonus.OnSkipBonus += heard, heard => bonus.OnSkipBonus -= heard);
            Hear(() => SetVisible(true), heard => bonus.OnBonusGameEnded += heard, heard => bonus.OnBonusGameEnded -= heard);
        }
        foreach (var (question, segue) in RingQuestions)
        {
            Hear(() => OnRingInitialized(question, segue), heard => question.OnInitialized += heard, heard => question.OnInitialized -= heard);
            Hear(() => OnRingCompleted(question), heard => question.OnCompleted += heard, heard => question.OnCompleted -= heard);
        }
        if (FinalRound is { } round)
            Hear(FinalRoundInitialized, heard => round.OnInitialized += heard, heard => round.OnInitialized -= heard);
    }

    private void Hear(Action handler, Action<Action> add, Action<Action> remove)
    {
        add(handler);
        unsubscribe.Add(() => remove(handler));
    }

    private void Unsubscribe()
    {
        if (!isSubscribed)
            return;
        isSubscribed = false;
        relay.Stop();
        var (game, room, video, audio) = (GameModel, PhotonModel, VideoModel, AudioModel);
        game.OnQuestionChoose -= OnQuestionChoose;
        game.OnQuestionAsked -= OnQuestionAsked;
        game.OnQuestionChooseFailed -= OnQuestionChooseFailed;
        game.OnGoToRingReward -= SegueToRingQuestionView.Perform;

        room.SelectQuestionEvent -= SelectQuestionEvent;
        room.SetQuestionDataEvent -= GameController.AskQuestion;
        room.SelectFinalRoundQuestionEvent -= SelectFinalRoundQuestionEvent;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
        room.GoToBackViewEvent -= GoToBackViewEvent;
        room.OnLeftRoomSuccessEvent -= OnLeftRoomSuccessEvent;
        room.SendRoundCompletedEvent -= GoToLeaderboardView;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendTurnStartedEvent -= GoToSelectQuestionView;
        room.SendFinalRoundStartedEvent -= GoToQuestionIntroView;
        room.SendNoBoostGivenEvent -= SendNoBoostGivenEvent;
        room.SendPreQuestionBoostEvent -= SendPreQuestionBoostEvent;
        room.SendCloseTimesUpViewEvent -= GameController.TurnEnd;
        room.SelectBoardTypeEvent -= GameController.SelectBoardType;
        room.ShowQuestionEvent -= ShowQuestionEvent;
        room.OnHostPlayerUpdatedEvent -= OnHostPlayerUpdatedEvent;

        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError -= OnLoadVideoError;
        video.OnLoadQuestionVideoSuccessfull -= OnLoadQuestionVideoSuccessfull;
        video.OnErrorLoadingQuestionVideo -= OnErrorLoadingQuestionVideo;
        video.OnPlayCategoryVideo -= ShowVideo;
        video.OnStopCategoryVideo -= HideVideo;
        video.OnCompletedCategoryVideo -= OnFinalRoundVideoCompleted;
        audio.OnQuestionAudioLoaded -= OnQuestionAudioLoaded;
        audio.OnErrorLoadingAudio -= OnErrorLoadingAudio;

        newTurnOverlay.OnAnimationCompleted -= NewTurnAnimation;
        MicButton.OnToggleSet -= MicToggled;
        Voice?.OnReceivingAudio -= MicButton.AnimateMicrophone;
        unsubscribe.ForEach(remove => remove());
        unsubscribe.Clear();
    }

    // What the host has decided, on every device

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);

    private void GoToSelectQuestionView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        if (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual)
        {
            Scene.Log.Information("GoToSelectQuestionView : Virtual Board");
            SegueToSelectRemoteQuestionView.Perform();
            return;
        }
        Scene.Log.Information($"GoToSelectQuestionView :{GameController.IsSelectedRingQuestion}");
        (GameController.IsSelectedRingQuestion ? SegueToSelectRingQuestionView : SegueToSelectQuestionView).Perform();
    }

    private void GoToLeaderboardView() => GameController.PassRound(PhotonController.IsHost);

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        if (IsVisible)
            SegueToLeaderboardView.Perform();
    }

    private void SendGameCompletedEvent()
    {
        GameController.FollowCompletion(PhotonController.IsHost);
        SegueToWinningView.Perform();
    }

    private void GoToBackViewEvent()
    {
        GameController.ResetSelectedCategory();
        SegueBack.Perform();
    }

    private void GoToQuestionIntroView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        isWaitingForFinalRound = true;
        SetVisible(false);
        VideoController.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
    }

    private void OnLoadVideoSuccessful(VideoTexture texture, string tag) => BeginAgain();
    private void OnLoadVideoError(string tag) => BeginAgain();

    /// <summary>This screen follows itself, now in the final round.</summary>
    private void BeginAgain()
    {
        if (!isWaitingForFinalRound)
            return;
        isWaitingForFinalRound = false;
        After(0, () =>
        {
            ViewWillDissappear();
            ShowItself();
        });
    }

    private void OnFinalRoundVideoCompleted() => finalRoundVideoCompleted = true;

    private void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        if (!GameData.IsFinalRound || isHostLost)
            return;
        VideoModel.CategoryVideoPlayer.time = 0;
        VideoController.PlayCategoryVideo();
    }

    private void OnLeftRoomSuccessEvent()
    {
        getBonusData?.Kill();
        Dismiss();
    }
}
