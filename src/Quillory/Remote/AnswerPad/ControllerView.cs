/*
 * Runs one turn on the answer pad, from the staggered entrance of the keys to the reveal of the
 * result. A tap lights its key and goes to PhotonController; the room's events then select the
 * key, start the judging and play the reveal. Which answer is selected is kept in the keys'
 * isSelected flags, not in a field of the view. Leaving the view stops the sequences, the judging
 * and the question timer, so that they don't go on behind the next view.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Remote;

/// <summary>The answer pad: four keys in the hand, while everybody looks at the question on the host's screen.</summary>
/// <remarks>It follows the host as the question screen does. <c>.Turns</c> leads on after the answer, <c>.Assists</c> spends assists, <c>.Events</c> lists what the pad hears.</remarks>
public sealed partial class ControllerView : QuestionTurnView
{
    private const int LastSeconds = 5;

    /// <summary>Seconds in which the tapped key stays lit before the host judges it.</summary>
    private const float JudgingTime = 0.5f;

    /// <summary>
    /// The entrance of the keys and the reveal of the answer. Each is killed before a new one
    /// starts, and both when the view is left.
    /// </summary>
    private Sequence? show, answerSequence;

    public ControllerView()
    {
        SegueToQuestionView = new UISegue(this);
    }

    /// <summary>It stands for the question screen.</summary>
    public override string StateName => States.QuestionView;

    private QuestionData CurrentQuestion => GameData.CurrentQuestion!;
    private QuestionMusic Music => new(Audio, VideoController);
    private UIControllerViewAnswerButton? Selected => Array.Find(answerButtons, button => button.isSelected);

    protected override void Built() => Array.ForEach(answerButtons, button => button.OnTapped += AnswerQuestion);

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        var player = GameData.CurrentPlayer;
        userFooter.Init(player, GameData.TargetedRings);
        uiAssists.Init(player);
        uiAssists.Show(player, CurrentQuestion);
        questionTimer.TimeToStartRunningOut = GameData.TurnTimeType is TurnTime.Type.NoTimer ? 5 : 30;
        questionTimer.Init(GameModel.TotalTurnTime, GameModel.TurnTime);
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(player.CollectedPoints);
        controllerViewButton.IsActive = true;
        assistRewardAnimation.Init();
        assistsGroup.TakesTaps = true;
        // ShowKey sets up hidden keys only, so those left over from the last question have to be
        // hidden before the entrance.
        foreach (var button in answerButtons)
        {
            button.isSelected = false;
            button.SetHide();
        }
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        questionTimer.UpdateTimer(GameModel.TotalTurnTime, GameModel.TurnTime);
        show?.Kill();
        // Steps of 0.15 s follow a wait of 0.5 s: the four keys come at 0.5, 0.65, 0.8 and 0.95 s,
        // the question timer at 1.1 s and the assists at 1.35 s.
        show = Sequence().Wait(0.5f);
        foreach (var button in answerButtons)
            show.Call(() => ShowKey(button)).Wait(0.15f);
        show.Call(questionTimer.AnimateShow)
            .Wait(0.25f)
            .Call(() => uiAssists.Show(Audio))
            .Call(() =>
            {
                // The turn timer is started by the host alone, and only after the keys and assists
                // have been shown. An entrance that FinishEntrance cuts short doesn't get here, as
                // an answer has been chosen by then.
                if (PhotonController.IsHost)
                    GameController.StartTurnTimer();
            });
    }

    protected override void Left()
    {
        show?.Kill();
        answerSequence?.Kill();
        judging?.Cancel();
        assistRewardAnimation.Reset();
        uiAssists.DisableAnimators();
        Array.ForEach(answerButtons, button => button.DisableAnimator());
        questionTimer.StopTimer();
    }

    private void ShowKey(UIControllerViewAnswerButton button)
    {
        // A key that is shown already is skipped, so FinishEntrance can go over all keys without
        // setting any up twice. Keys removed by the fifty-fifty assist stay hidden; comparing with
        // true lets every key through when the list is null.
        if (button.IsHidden && CurrentQuestion.RemoveFiftyAssistAnswers?.Contains(button.ButtonName) != true)
            button.Init(CurrentQuestion.CorrectAnswer, PhotonController.IsClickAllowed);
    }

    /// <summary>Somebody was faster than the keys.</summary>
    private void FinishEntrance()
    {
        // Nothing is left to do when no entrance was started or it has already ended.
        if (show is not { IsPlaying: true })
            return;
        show.Kill();
        Array.ForEach(answerButtons, ShowKey);
        questionTimer.AnimateShow();
    }

    private void OnTurnTimerUpdated(int seconds)
    {
        // Testing for exactly 5 starts the music on that one tick, and not at all if an answer is
        // selected by then.
        if (seconds == LastSeconds && Selected is null)
            Music.PlayLastSeconds(CurrentQuestion);
        questionTimer.UpdateTimer(GameModel.TotalTurnTime, seconds);
        if (seconds <= 0)
            assistsGroup.TakesTaps = false;
    }

    // The answer

    public void AnswerQuestion(string letter)
    {
        if (!PhotonController.MayAct() || !PhotonController.IsHostActive)
            return;
        // The key lights before the room has answered, so the tap is felt at once.
        Select(letter);
        PhotonController.SubmitAnswer(letter);
    }

    private void Select(string letter)
    {
        // The host's word comes back to the key that is lit already.
        var isNew = Selected?.ButtonName != letter;
        // isSelected has to be set before DisableClick, which fades a key only if it isn't
        // selected.
        foreach (var button in answerButtons)
        {
            button.isSelected = button.ButtonName == letter;
            button.DisableClick();
            if (button.isSelected && isNew)
                button.SetSelected();
        }
        assistsGroup.TakesTaps = false;
        uiAssists.DisableInteraction();
        controllerViewButton.IsActive = false;
    }

    private void SelectAnswerEvent(string letter)
    {
        Audio.StopAllSounds();
        Audio.StopAllMusic();
        PlaySound(Constants.SFX_SELECTANSWER);
        // The entrance has to end before the selection: a hidden key ignores SetSelected, and a
        // key set up afterwards would lose its selection, because Init clears isSelected.
        FinishEntrance();
        Select(letter);
    }

    private void SubmitAnswerEvent(string letter)
    {
        PhotonController.CancelTurnTimeOut();
        CurrentQuestion.SelectedAnswer = letter;
        judging?.Cancel();
        // If a second letter comes within the half second, the first is dropped and only the
        // second is judged.
        judging = After(JudgingTime, () => GameController.AnswerQuestion(letter));
    }

    private void SendAnswerResultEvent(AnswerResultData result)
    {
        var player = TakeOver(result, HasTimeLeft);
        questionTimer.StopTimer();
        controllerViewButton.IsActive = false;
        Reveal(result.IsCorrectAnswer, player.CollectedPoints);
    }

    private void Reveal(bool isCorrect, int points)
    {
        // The reveal waits until the selection sound has had time to end: with a sound of 1.4 s it
        // starts after 1.5 s, with none in the catalogue after 0.1 s.
        var suspense = Scene.Get<SoundsCatalogue>().GetSound(Constants.SFX_SELECTANSWER, out var sound) ? sound.Length : 0;
        answerSequence?.Kill();
        answerSequence = Sequence()
            .Wait(0.1f + suspense)
            .Call(() =>
            {
                Audio.StopAllMusic();
                PlaySound(isCorrect ? Constants.SFX_MAIN_QUESTION_CORRECT_ANSWER : Constants.SFX_MAIN_QUESTION_WRONG_ANSWER);
            });
        if (isCorrect)
            answerSequence
                .Call(() => Selected?.SetFlash())
                .Wait(1)
                .Call(() => Selected?.SetCorrect());
        else
            answerSequence.Call(() =>
            {
                // Selected is looked up when this step runs, not when the sequence is built.
                // Without a selected key only the correct answer is shown.
                Selected?.SetIncorrect();
                Array.Find(answerButtons, button => button.ButtonName == CurrentQuestion.CorrectAnswer)?.SetCorrect();
            });
        // This follows either ending, so the new points appear two seconds after the result.
        answerSequence.Wait(2).Call(() => uiPointsTab.UpdatePoints(points));
    }

    // Away from here

    public void ButtonControllerViewSwitchedTapped()
    {
        if (!PhotonController.MayAct())
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        GameController.SetControllerView(false, PhotonController.MyPlayerId);
        PhotonController.SetControllerView(false, PhotonController.MyPlayerId);
        SegueToQuestionView.Perform();
    }
}
