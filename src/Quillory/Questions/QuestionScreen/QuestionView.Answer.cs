/*
 * Takes an answer from the tap to the verdict and through what follows it. AnswerQuestion marks
 * the key and submits the letter; SubmitAnswerEvent records it and has GameController judge it
 * after a short wait; SelectAnswerEvent and SendAnswerResultEvent show choice and verdict. Reveal
 * plays the verdict as one timed sequence, at whose end FollowUp chains assists, ring and points
 * by callbacks until ShowExplanation frees the turn buttons. The flag isJudged and the recorded
 * SelectedAnswer decide what a late or repeated event may still change, also for a device that
 * reconnects.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Play;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Questions;

public sealed partial class QuestionView
{
    /// <summary>Seconds in which the chosen answer stays lit before the host judges it.</summary>
    private const float JudgingTime = 1;

    private const float OverlayTime = 0.5f;

    /// <summary>Seconds after which a device that comes back sends its answer again.</summary>
    private const float ResubmissionTime = 3;

    private Engine.Scenes.Timer? resubmission;
    /// <summary>
    /// Set as soon as a result comes in. From then on SubmitAnswerEvent leaves the recorded answer
    /// alone, SelectAnswerEvent turns away a different letter, and a pending resubmission does
    /// nothing.
    /// </summary>
    private bool isJudged;

    /// <summary>
    /// Null as long as no key is marked. The time-out and the assists use that as their test for
    /// whether an answer has been given on this device.
    /// </summary>
    private UIAnswerButton? SelectedButton => Array.Find(Answers, answer => answer.IsSelected);
    private UIAnswerButton? CorrectButton => Array.Find(Answers, answer => answer.ButtonName == CurrentQuestion.CorrectAnswer);

    public void AnswerQuestion(string letter)
    {
        if (!PhotonController.MayAct() || !string.IsNullOrEmpty(CurrentQuestion.SelectedAnswer))
            return;
        Scene.Log.Information($"Is Host Active : {PhotonController.IsHostActive}");
        Scene.Log.Information($"Select Answer : {letter}");
        // Without an active host nobody would take the answer in, so nothing is marked and the
        // keys stay open for another try.
        if (!PhotonController.IsHostActive)
            return;
        Select(letter);
        ControllerViewSwitchingButton.IsActive = false;
        PhotonController.SubmitAnswer(letter);
    }

    /// <summary>
    /// Marks one key and locks the others, while keys removed by fifty-fifty stay hidden. With A
    /// and D hidden, "B" leaves B selected and C locked. A later call with another letter moves the
    /// mark, since IsSelected is set anew on each key.
    /// </summary>
    private void Select(string letter)
    {
        foreach (var answer in Answers)
        {
            answer.IsSelected = answer.ButtonName == letter;
            if (answer.IsSelected)
                answer.SetState(UIAnswerButton.State.Selected);
            else if (answer.CurrentState is not UIAnswerButton.State.Hidden)
                answer.SetState(UIAnswerButton.State.NotIntractable);
        }
        AssistsCanvasGroup.TakesTaps = false;
        Music.StopLastSeconds();
        Audio.StopQuestionMusic();
    }

    /// <summary>The host takes an answer in. One that comes before the verdict replaces an earlier one.</summary>
    private void SubmitAnswerEvent(string letter)
    {
        Scene.Log.Information($"SubmitAnswerEvent : {letter}");
        // A slow device hasn't heard yet that the question is skipped.
        if (CurrentQuestion.Assists.GetValueOrDefault(Constants.ASSIST_SKIP))
            return;
        // Takes back the time-out that GameTimedOut may have scheduled; otherwise the turn could
        // still run out with an answer in hand.
        PhotonController.CancelTurnTimeOut();
        if (!isJudged)
            CurrentQuestion.SelectedAnswer = letter;
        GameController.SaveGame();
        // Killing the earlier wait leaves only the last letter to be judged: "A" and then "C"
        // within the second leads to a single AnswerQuestion("C").
        sendAnswerSequence?.Kill();
        sendAnswerSequence = Sequence().Wait(JudgingTime).Call(() => GameController.AnswerQuestion(letter));
        Music.StopLastSeconds();
    }

    private void SelectAnswerEvent(string letter)
    {
        Scene.Log.Information($"SelectAnswerEvent : {letter}");
        // It comes too late: the verdict on another answer is being shown.
        if (isJudged && SelectedButton is { } judged && judged.ButtonName != letter)
            return;
        // Everything is silenced before the tap sound starts; the other way round, the tap would
        // be cut off too.
        Audio.StopAllSounds();
        Audio.StopAllMusic();
        VideoController.PauseQuestionVideo();
        PlaySound(Constants.SFX_MAIN_QUESTION_CHOICE_TAPPED);
        Select(letter);
        genius.Play("Waiting1", 0.3f);
    }

    private void SendAnswerResultEvent(AnswerResultData result)
    {
        Scene.Log.Information("SendAnswerResultEvent");
        isJudged = true;
        Reveal(TakeOver(result, HasTimeLeft), result);
    }

    /// <summary>
    /// The player is fixed when the sequence is built and compared with the current player near its
    /// end. If the ids differ by then, the turn has passed on, and even a right answer shows the
    /// next-player overlay.
    /// </summary>
    private void Reveal(Player player, AnswerResultData result)
    {
        var isCorrect = result.IsCorrectAnswer;
        answerSequence?.Kill();
        uiAssists.DisableInteraction();
        ControllerViewSwitchingButton.IsActive = false;
        questionTimer.StopTimer();
        // Loads the ring video early, while the verdict plays. With assists won, FollowUp loads it
        // only after their animation has finished.
        if (isCorrect && GameController.IsRingCategory && !assistsAwarded)
            LoadRingVideo();

        answerSequence = Sequence()
            .Wait(SuspenseTime)
            .Call(() =>
            {
                Audio.StopAllMusic();
                PlaySound(isCorrect ? Constants.SFX_MAIN_QUESTION_CORRECT_ANSWER : Constants.SFX_MAIN_QUESTION_WRONG_ANSWER);
                genius.Play(isCorrect ? "CorrectAnswer" : "WrongAnswer", 0.5f);
            })
            .Wait(0.1f)
            .Call(() => ShowVerdict(isCorrect));
        // A right answer blinks on the chosen key, a wrong one on the key that would have been
        // right. If that key isn't found, the sequence goes on without the blink. The choice is
        // made now, not when the blink is due.
        if ((isCorrect ? SelectedButton : CorrectButton) is { } blinking)
            answerSequence.Append(blinking.Blink(isCorrect));
        answerSequence
            .Call(() =>
            {
                Array.ForEach(Answers, answer => answer.SetFinalState(CurrentQuestion.CorrectAnswer));
                // A right answer in the last moment ends the turn all the same. By now every device has heard whose turn it is.
                var goesOn = isCorrect && GameData.CurrentPlayer.UserId == player.UserId;
                var overlay = goesOn ? ContinueTurnOverlay : NextPlayerOverlay;
                overlay.ShowHead(HeadOf(GameData.CurrentPlayer));
                // The overlay slides in with its button locked. ShowExplanation unlocks it at the
                // end of the follow-up, so nobody moves on while gains are still being shown.
                UpdateTurnButtons(false);
                SetState(goesOn ? State.ContinueTurn : State.NextPlayer);
                overlay.SlideIn(OverlayTime);
            })
            .Wait(OverlayTime)
            .Call(() => FollowUp(player, result));
        // The verdict comes at its own pace, however slow the game runs.
        answerSequence.Unscaled();
    }

    /// <summary>
    /// The suspense lasts at least as long as the selection sound: one of 2 seconds adds 2 to the
    /// reveal delay, and a sound missing from the catalogue adds nothing.
    /// </summary>
    private float SuspenseTime =>
        revealAnswerDelay + (Scene.Get<SoundsCatalogue>().GetSound(Constants.SFX_SELECTANSWER, out var sound) ? sound.Length : 0);

    /// <summary>
    /// After a wrong answer two keys change: the chosen one shakes and the correct one is shown as
    /// right. Sparks fly only for a right answer.
    /// </summary>
    private void ShowVerdict(bool isCorrect)
    {
        if (!isCorrect && SelectedButton is { } wrong)
        {
            wrong.ShowVerdict(isCorrect: false);
            wrong.Shake();
        }
        if ((isCorrect ? SelectedButton : CorrectButton) is not { } right)
            return;
        right.ShowVerdict(isCorrect: true);
        if (!isCorrect)
            return;
        // The key shares a grid cell with its reveal light, so the cell gives the place. A cell
        // 800 wide gets a strip of sparks 720 wide and 20 high, centred on it.
        var place = right.Parent!;
        sparks.Size(place.Width * 0.9f, 20).CentredAt(0, 1, place.X, place.Y + place.Height * 0.4f);
        sparks.Burst(46);
    }

    // What follows the verdict: won assists, a won ring, earned points, and then the words.
    private void FollowUp(Player player, AnswerResultData result)
    {
        // Each step starts the next through its callback, so an animation that never called back
        // would leave the turn buttons locked.
        if (!result.IsCorrectAnswer)
            ShowResult(player);
        else if (assistsAwarded)
            Scene.Get<AssistsAwardedView>().AnimateView(() =>
            {
                if (GameController.IsRingCategory)
                    LoadRingVideo();
                ShowGains(player, result);
            });
        else
            ShowGains(player, result);
    }

    /// <summary>
    /// Without a ring, points lead to the result and the points tab is updated. With a ring, the
    /// award comes first, then the points, then the explanation.
    /// </summary>
    private void ShowGains(Player player, AnswerResultData result)
    {
        if (!GameController.IsRingCategory)
            ShowPoints(result, () => ShowResult(player));
        else
            Scene.Get<RingAwardView>().AnimateView(() => ShowPoints(result, ShowExplanation));
    }

    private void ShowResult(Player player)
    {
        ShowExplanation();
        uiPointsTab.UpdatePoints(player.CollectedPoints);
    }

    /// <summary>
    /// Outside points games the callback runs at once, so the chain doesn't stall where there is
    /// nothing to show.
    /// </summary>
    private void ShowPoints(AnswerResultData result, Action onComplete)
    {
        if (GameData.GameType is Game.Type.Points)
            Scene.Get<PointsEarnedView>().Animate(result.EarnedPoints, onComplete);
        else
            onComplete();
    }

    private void LoadRingVideo()
    {
        if (GameData.SelectedRing is { } ring)
            VideoController.LoadRingVideo(ring.Color);
    }

    private void ShowExplanation()
    {
        Scene.Log.Information("ShowExplanation");
        // With the host gone the screen returns to the answering state, and the turn buttons stay
        // locked.
        if (!PhotonController.IsHostActive)
        {
            SetState(State.Answering);
            return;
        }
        // After a time-out TurnTimeOutEvent has already opened the time's-up view, so nothing is
        // opened on top of it. The turn buttons are freed all the same.
        if (!isQuestionTimeOut)
            (CurrentQuestion.HasHint ? SegueToExplanationView : SegueToQuestionResultOverlayView).Perform();
        UpdateTurnButtons(true);
    }

    private void UpdateTurnButtons(bool isTappable)
    {
        NextPlayerOverlay.SetTappable(isTappable);
        ContinueTurnOverlay.SetTappable(isTappable);
    }

    /// <summary>A device that comes back finds assists and an answer on the question.</summary>
    private void ReconnectEvent()
    {
        foreach (var answer in Answers)
            if (!IsAvailable(answer.ButtonName))
                answer.SetState(UIAnswerButton.State.Hidden);
        var question = CurrentQuestion;
        var isAnswered = !string.IsNullOrEmpty(question.SelectedAnswer);
        SetRevealShown(!isAnswered);
        if (!isAnswered)
            return;
        // A second return within the three seconds replaces the first, so the answer goes out
        // once.
        resubmission?.Cancel();
        resubmission = After(ResubmissionTime, () =>
        {
            // The game may have gone on in the meantime, or its verdict have come.
            if (isJudged || GameData.CurrentQuestion?.QuestionMasterID != question.QuestionMasterID || string.IsNullOrEmpty(question.SelectedAnswer))
                return;
            // The host submits the answer again, which starts the judging afresh. Another device
            // only catches up on a verdict that has already been shown elsewhere.
            if (PhotonController.IsHost)
            {
                Scene.Log.Information($"ReconnectEvent :: SubmitAnswer {question.SelectedAnswer}");
                PhotonController.SubmitAnswer(question.SelectedAnswer);
            }
            else if (GameData.Verdict is { } verdict && verdict.IsShown())
                ShowMissedVerdict(verdict);
        });
    }

    /// <summary>The others have it on their screens already.</summary>
    private void ShowMissedVerdict(Verdict verdict)
    {
        // The answer is marked first, because Reveal looks for the selected key. The assists flag
        // is set before the verdict is heard, since Reveal and FollowUp both read it.
        SelectAnswerEvent(CurrentQuestion.SelectedAnswer!);
        assistsAwarded = verdict.HasWonAssists;
        LeadAsDecided(verdict.Next);
        HearMissed(verdict);
    }
}
