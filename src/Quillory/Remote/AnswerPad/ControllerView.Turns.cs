using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Video;
using Quillory.Questions;
using Quillory.Shell.Views;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Remote;

public sealed partial class ControllerView
{
    private readonly UISegue segueNext, segueToTimesUpView;

    /// <summary>Where the turn goes next, as the host has decided it. Nowhere until then.</summary>
    private UIView? nextView;

    private bool isFinalRoundLoading;

    /// <summary>The host has gone on while the final round's clip was still loading here.</summary>
    private Action? lateMove;

    private Timer? judging;

    /// <summary>Whose place the pad takes: it leads to where that leads, and back to it.</summary>
    public required QuestionView Question { get; init; }

    private void GoToSelectQuestionView(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        nextView = (GameController.GetPlayerSelectBoardType() is Board.Type.Virtual ? Question.SegueToSelectRemoteQuestionView
            : GameController.IsSelectedRingQuestion ? Question.SegueToSelectRingQuestionView
            : Question.SegueToSelectQuestionView).targetView;
    }

    private void SendStartNewRoundEvent(Player player, bool isFinalRound)
    {
        GameController.FollowRound(player, isFinalRound, PhotonController.IsHost);
        nextView = Question.SeguetoLeaderboasrdView.targetView;
    }

    private void SetNextPlayerEvent(Player player) => GameController.PassTurn(player, PhotonController.IsHost);

    private void SendRoundCompletedEvent()
    {
        GameController.PassRound(PhotonController.IsHost);
        nextView = Question.SeguetoLeaderboasrdView.targetView;
    }

    private void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        GameController.SetFinalRound(isFinalRound);
        isFinalRoundLoading = true;
        VideoController.LoadCategoryIntroVideo(Constants.FINAL_ROUND_VIDEO_TAG, 0);
    }

    private void SendFinalRoundContinuedEvent() => nextView = Question.SegueToFinalRoundView.targetView;

    private void SendGameCompletedEvent()
    {
        GameController.FollowCompletion(PhotonController.IsHost);
        nextView = Question.SegueToWinningView.targetView;
    }

    private void OnLoadVideoSuccessful(VideoTexture texture, string tag) => IntroIsReady(tag);

    private void IntroIsReady(string tag)
    {
        nextView = Question.SegueToQuestionIntroView.targetView;
        // After a skip the same side gets its next question at once.
        if (tag != Constants.FINAL_ROUND_VIDEO_TAG)
            GoOn();
        isFinalRoundLoading = false;
        lateMove?.Invoke();
        lateMove = null;
    }

    private void OnceDecided(Action move)
    {
        if (nextView is not null)
            move();
        else if (isFinalRoundLoading)
            lateMove = move;
    }

    private void OnNextPlayerTurn()
    {
        if (nextView is { } next)
            PhotonController.ButtonNextPlayerTappedEvent(next.Name);
    }

    private void MoveToNextTurnEvent(string viewName) => OnceDecided(() =>
    {
        GameController.CompleteQuestion();
        GoOn();
        Scene.Find<IQuestionRecord>()?.IsQuestionActive = false;
        GameController.SaveGame();
        nextView = null;
    });

    private void ContinueTurnEvent(string viewName) => OnceDecided(GoOn);

    private void GoOn()
    {
        if (nextView is { } next)
            segueNext.Perform(next);
    }

    private void ShowTimesUp()
    {
        if (Question.SegueToTimesUpView.targetView is { } timesUp)
            segueToTimesUpView.Perform(timesUp);
    }

    private void SendCloseTimesUpViewEvent() => Array.ForEach(answerButtons, button => button.DisableClick());

    /// <summary>The host has taken another question: the first one's media didn't load there.</summary>
    private void SetQuestionDataEvent(string json)
    {
        try
        {
            if (PhotonController.IsHost || Serialization.DeserializeObject<QuestionData>(json).QuestionMasterID == CurrentQuestion.QuestionMasterID)
                return;
        }
        catch (JsonException)
        {
            return;
        }
        GameController.AskQuestion(json);
        nextView = Question.SegueToQuestionIntroView.targetView;
        GoOn();
    }
}
