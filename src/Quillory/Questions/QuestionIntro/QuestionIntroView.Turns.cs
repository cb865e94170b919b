using Quillory.Data;
using Quillory.Engine.Video;

namespace Quillory.Questions;

public sealed partial class QuestionIntroView
{
    private readonly List<Action> unsubscribe = [];
    private bool isWaitingForFinalRound;

    protected override void Subscribe()
    {
        var (game, room, video, audio) = (GameModel, PhotonModel, VideoModel, AudioModel);
        game.OnQuestionChoose += OnQuestionChoose;
        game.OnQuestionAsked += OnQuestionAsked;
        game.OnQuestionChooseFailed += OnQuestionChooseFailed;
        game.OnGoToRingReward += SegueToRingQuestionView.Perform;

        room.SelectQuestionEvent += SelectQuestionEvent;
        room.SetQuestionDataEvent += GameController.AskQuestion;
        room.SelectFinalRoundQuestionEvent += SelectFinalRoundQuestionEvent;
        room.SendNoBoostGivenEvent += SendNoBoostGivenEvent;
        room.SendPreQuestionBoostEvent += SendPreQuestionBoostEvent;
        room.SelectBoardTypeEvent += GameController.SelectBoardType;
        room.ShowQuestionEvent += ShowQuestionEvent;

        video.OnLoadQuestionVideoSuccessfull += OnLoadQuestionVideoSuccessfull;
        video.OnErrorLoadingQuestionVideo += OnErrorLoadingQuestionVideo;
        video.OnPlayCategoryVideo += ShowVideo;
        video.OnStopCategoryVideo += HideVideo;
        video.OnCompletedCategoryVideo += OnFinalRoundVideoCompleted;
        audio.OnQuestionAudioLoaded += OnQuestionAudioLoaded;
        audio.OnErrorLoadingAudio += OnErrorLoadingAudio;

        newTurnOverlay.OnAnimationCompleted += NewTurnAnimation;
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

    protected override void Unsubscribe()
    {
        var (game, room, video, audio) = (GameModel, PhotonModel, VideoModel, AudioModel);
        game.OnQuestionChoose -= OnQuestionChoose;
        game.OnQuestionAsked -= OnQuestionAsked;
        game.OnQuestionChooseFailed -= OnQuestionChooseFailed;
        game.OnGoToRingReward -= SegueToRingQuestionView.Perform;

        room.SelectQuestionEvent -= SelectQuestionEvent;
        room.SetQuestionDataEvent -= GameController.AskQuestion;
        room.SelectFinalRoundQuestionEvent -= SelectFinalRoundQuestionEvent;
        room.SendNoBoostGivenEvent -= SendNoBoostGivenEvent;
        room.SendPreQuestionBoostEvent -= SendPreQuestionBoostEvent;
        room.SelectBoardTypeEvent -= GameController.SelectBoardType;
        room.ShowQuestionEvent -= ShowQuestionEvent;

        video.OnLoadQuestionVideoSuccessfull -= OnLoadQuestionVideoSuccessfull;
        video.OnErrorLoadingQuestionVideo -= OnErrorLoadingQuestionVideo;
        video.OnPlayCategoryVideo -= ShowVideo;
        video.OnStopCategoryVideo -= HideVideo;
        video.OnCompletedCategoryVideo -= OnFinalRoundVideoCompleted;
        audio.OnQuestionAudioLoaded -= OnQuestionAudioLoaded;
        audio.OnErrorLoadingAudio -= OnErrorLoadingAudio;

        newTurnOverlay.OnAnimationCompleted -= NewTurnAnimation;
        unsubscribe.ForEach(remove => remove());
        unsubscribe.Clear();
    }

    // What the host has decided, on every device

    protected override void SendTurnStartedEvent(bool isFinalRound) =>
        LeadToTurn(isFinalRound, SegueToSelectRemoteQuestionView, SegueToSelectRingQuestionView, SegueToSelectQuestionView);

    protected override void GoToBackViewEvent()
    {
        GameController.ResetSelectedCategory();
        SegueBack.Perform();
    }

    protected override void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        isWaitingForFinalRound = true;
        SetVisible(false);
        base.SendFinalRoundStartedEvent(isFinalRound);
    }

    /// <summary>This screen follows itself, now in the final round.</summary>
    protected override void IntroIsReady(string tag)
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

    protected override void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        if (!GameData.IsFinalRound || isHostLost)
            return;
        VideoModel.CategoryVideoPlayer.time = 0;
        VideoController.PlayCategoryVideo();
    }

    protected override void OnLeftRoomSuccessEvent()
    {
        getBonusData?.Kill();
        Dismiss();
    }
}
