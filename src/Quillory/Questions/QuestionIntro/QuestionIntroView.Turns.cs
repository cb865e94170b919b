/*
 * Connects the intro to the events of the game, the room, video and audio, boosts, bonus games,
 * ring questions and the final round, and acts on what the host has decided. Subscribe gives each
 * handler to Hear, which leads to the view's other parts, such as OnQuestionAsked for loading. A
 * final round restarts this same screen: SendFinalRoundStartedEvent hides it and sets
 * isWaitingForFinalRound, and IntroIsReady then closes and shows it again.
 */
using Quillory.Data;

namespace Quillory.Questions;

public sealed partial class QuestionIntroView
{
    /// <summary>
    /// True from the start of the final round until the intro is ready; it tells IntroIsReady to
    /// restart the screen.
    /// </summary>
    private bool isWaitingForFinalRound;

    protected override void Subscribe()
    {
        // Held in locals so that adding and removing a handler reach the same objects, whatever
        // the properties return later.
        var (game, room, video, audio) = (GameModel, PhotonModel, VideoModel, AudioModel);
        // A C# event can't be passed as a value, so Hear gets one lambda that adds the handler and
        // one that removes it.
        Hear(OnQuestionChoose, heard => game.OnQuestionChoose += heard, heard => game.OnQuestionChoose -= heard);
        Hear(OnQuestionAsked, heard => game.OnQuestionAsked += heard, heard => game.OnQuestionAsked -= heard);
        Hear(OnQuestionChooseFailed, heard => game.OnQuestionChooseFailed += heard, heard => game.OnQuestionChooseFailed -= heard);
        Hear(SegueToRingQuestionView.Perform, heard => game.OnGoToRingReward += heard, heard => game.OnGoToRingReward -= heard);

        // The room's events are objects that can be passed themselves, so they need no such pair.
        Hear(SelectQuestionEvent, room.SelectQuestionEvent);
        Hear(GameController.AskQuestion, room.SetQuestionDataEvent);
        Hear(SelectFinalRoundQuestionEvent, room.SelectFinalRoundQuestionEvent);
        Hear(SendNoBoostGivenEvent, room.SendNoBoostGivenEvent);
        Hear(SendPreQuestionBoostEvent, room.SendPreQuestionBoostEvent);
        Hear(GameController.SelectBoardType, room.SelectBoardTypeEvent);
        Hear(ShowQuestionEvent, room.ShowQuestionEvent);

        Hear(OnLoadQuestionVideoSuccessfull, heard => video.OnLoadQuestionVideoSuccessfull += heard, heard => video.OnLoadQuestionVideoSuccessfull -= heard);
        Hear(OnErrorLoadingQuestionVideo, heard => video.OnErrorLoadingQuestionVideo += heard, heard => video.OnErrorLoadingQuestionVideo -= heard);
        Hear(ShowVideo, heard => video.OnPlayCategoryVideo += heard, heard => video.OnPlayCategoryVideo -= heard);
        Hear(HideVideo, heard => video.OnStopCategoryVideo += heard, heard => video.OnStopCategoryVideo -= heard);
        Hear(OnFinalRoundVideoCompleted, heard => video.OnCompletedCategoryVideo += heard, heard => video.OnCompletedCategoryVideo -= heard);
        Hear(OnQuestionAudioLoaded, heard => audio.OnQuestionAudioLoaded += heard, heard => audio.OnQuestionAudioLoaded -= heard);
        Hear(OnErrorLoadingAudio, heard => audio.OnErrorLoadingAudio += heard, heard => audio.OnErrorLoadingAudio -= heard);

        Hear(NewTurnAnimation, heard => newTurnOverlay.OnAnimationCompleted += heard, heard => newTurnOverlay.OnAnimationCompleted -= heard);
        SubscribeToBonuses();
    }

    private void SubscribeToBonuses()
    {
        var (boosts, finalRound) = (Boosts, FinalRound);
        Hear(NoBoostGiven, heard => boosts.OnNoBoostGiven += heard, heard => boosts.OnNoBoostGiven -= heard);
        Hear(OnPreQuestionBoost, heard => boosts.OnPreQuestionBoost += heard, heard => boosts.OnPreQuestionBoost -= heard);
        // The loop variables are new in each round, so each lambda keeps its own game and segue.
        foreach (var (bonus, segue) in BonusGames)
        {
            Hear(() => OnBonusInitialized(segue), heard => bonus.OnInitialized += heard, heard => bonus.OnInitialized -= heard);
            Hear(OnBonusCompleted, heard => bonus.OnCompleted += heard, heard => bonus.OnCompleted -= heard);
            // A skipped bonus game counts as completed, or the turn would stop here.
            Hear(OnBonusCompleted, heard => bonus.OnSkipBonus += heard, heard => bonus.OnSkipBonus -= heard);
            // Only brings the intro back into view; the turn itself waits for OnCompleted.
            Hear(() => SetVisible(true), heard => bonus.OnBonusGameEnded += heard, heard => bonus.OnBonusGameEnded -= heard);
        }
        foreach (var (question, segue) in RingQuestions)
        {
            // Passes the question along, so that the shared handler knows which kind has begun.
            Hear(() => OnRingInitialized(question, segue), heard => question.OnInitialized += heard, heard => question.OnInitialized -= heard);
            Hear(() => OnRingCompleted(question), heard => question.OnCompleted += heard, heard => question.OnCompleted -= heard);
        }
        Hear(FinalRoundInitialized, heard => finalRound.OnInitialized += heard, heard => finalRound.OnInitialized -= heard);
    }

    // What the host has decided, on every device

    protected override void SendTurnStartedEvent(bool isFinalRound) =>
        LeadToTurn(isFinalRound);

    protected override void GoToBackViewEvent()
    {
        // The choice is dropped before the screen changes, so that the screen behind doesn't open
        // with the old category.
        GameController.ResetSelectedCategory();
        SegueBack.Perform();
    }

    protected override void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        // Set before the base call, in case that makes the intro ready at once; IntroIsReady would
        // otherwise ignore it.
        isWaitingForFinalRound = true;
        SetVisible(false);
        base.SendFinalRoundStartedEvent(isFinalRound);
    }

    /// <summary>This screen follows itself, now in the final round.</summary>
    protected override void IntroIsReady(string tag)
    {
        // Outside the change to a final round there is nothing to restart. The tag isn't looked
        // at.
        if (!isWaitingForFinalRound)
            return;
        // Cleared before the delayed restart, so that a second call in the meantime doesn't start
        // another.
        isWaitingForFinalRound = false;
        // Put off rather than done inside the event's own call. The screen is left before it is
        // shown, since the same instance serves both times.
        After(0, () =>
        {
            ViewWillDissappear();
            ShowItself();
        });
    }

    private void OnFinalRoundVideoCompleted() => finalRoundVideoCompleted = true;

    protected override void OnHostPlayerUpdatedEvent(bool isHostLost, bool isGameStart)
    {
        // Only a final round that still has a host plays its video again, from the beginning.
        if (!GameData.IsFinalRound || isHostLost)
            return;
        VideoModel.CategoryVideoPlayer.time = 0;
        VideoController.PlayCategoryVideo();
    }

    protected override void OnLeftRoomSuccessEvent()
    {
        // The pending fetch of bonus data is stopped first, so that it can't act on a dismissed
        // screen.
        getBonusData?.Kill();
        Dismiss();
    }
}
