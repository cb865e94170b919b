/*
 * Asks the questions of the final round and shows how they were answered. ViewWillAppear sets the
 * screen from the round and the game, then schedules the first question and the start of the
 * attempt. From there a loop runs: a tap is submitted to the host, the accepted answer comes back
 * to every device, CompleteQuestion scores it, and after the result's animation UpdateFinalRound
 * brings the next question or the end. Devices make the same calls, but the model lets the host's
 * alone score and advance. Left stops the timers and sequences that are still pending.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Finale;

/// <summary>The final round on every device: answer by answer towards the trophy, against the clock.</summary>
/// <remarks>This part asks and judges; <c>.Turns</c> ends the attempt and leads on.</remarks>
public sealed partial class FinalRoundQuestionView : QuestionTurnView
{
    /// <summary>Seconds from which on the clock warns, and those in which the heart beats.</summary>
    private const int RunningOut = 30, LastSeconds = 6, Heartbeat = 15;

    private const float BeforeQuestion = 0.5f, AfterWrongAnswer = 1;

    private TextSizeUpdater textSizeUpdater = null!;
    private Typewriter titleAnimation = null!;
    private Sequence? showQuestion;
    private Timer? starting, populating, updating;
    private int fullTime, shownRightAnswers;

    public override string StateName => States.FinalRoundView;

    private FinalRoundModel FinalRoundModel => Scene.Get<FinalRoundModel>();
    private FinalRoundController FinalRoundController => Scene.Get<FinalRoundController>();
    /// <summary>
    /// Assumes that an attempt exists. Messages from the host can replace the record, so delayed
    /// callbacks should read this again instead of keeping an older one.
    /// </summary>
    private FinalRoundData Round => FinalRoundModel.FinalRoundData!;

    protected override void Built()
    {
        textSizeUpdater = new TextSizeUpdater(UIFinalRoundAnswerButton.LargestText, [.. answerButtons.Select(button => button.Answer)]);
        titleAnimation = new Typewriter(title);
        foreach (var button in answerButtons)
            button.OnTapped = AnswerQuestion;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Audio.StopAllMusic();
        Audio.PlayMusic(Constants.MUSIC_FINALROUNDSELECTQUESTION);
        MicButton.Init();

        var (round, game) = (Round, GameModel.GameData!);
        ShowPath(round.TotalQuestions);
        rule.Value = Scene.Get<Engine.Files.Localisation>().Text("FinalRound.Rule").Replace("{answers}", $"{round.TotalQuestions}");
        // Set before UpdateMarkers, which drops a star when the number has fallen. A count of 4
        // left from an earlier attempt would otherwise make a star fall at the start of this one.
        shownRightAnswers = round.TotalCorrectAnswer;
        UpdateMarkers();
        // The time left on arrival counts as full: a device that returns with 20 seconds to go
        // starts with a full clock of 20. The minimum of 1 keeps the total above zero when the
        // time has run out.
        fullTime = Math.Max(1, round.TotalTime);
        QuestionTimer.Init(fullTime, round.TotalTime);
        QuestionTimer.AnimateShow();
        footer.Init(game.CurrentPlayer, game.TargetedRings);
        genius.Show(game.CurrentPlayer.CharacterName);
        genius.Play("Idle", 0.3f);
        uiPointsTab.SetVisibility(game.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(game.CurrentPlayer.CollectedPoints);
        titleAnimation.Clear();
        question.Value = " ";
        questionTextParticle.Init();
        foreach (var button in answerButtons)
            button.Init(" ", "");
        // Spaces the stars anew, as ShowPath may have changed their number.
        Arrange();
        pressure.Prepare();
        populating = After(BeforeQuestion, PopulateQuestion);
        starting = After(0, StartOnceSeen);
    }

    /// <summary>Nobody loses time while the loading overlay of a return covers the question.</summary>
    private void StartOnceSeen()
    {
        // Looks again on later frames until the overlay is gone. Each wait is stored in the same
        // field, so Left can cancel the latest one.
        if (Scene.Find<LoadingView>() is { IsVisible: true })
            starting = After(0, StartOnceSeen);
        else
            FinalRoundModel.StartFinalRound();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        titleAnimation.ShowText(Scene.Get<Engine.Files.Localisation>().Text(Constants.FINAL_ROUND));
        footer.Rings.AnimateRings();
    }

    protected override void Left()
    {
        // Stops the countdown and gives up the host's role in the model, so that late calls from
        // this screen change nothing. The record itself stays.
        FinalRoundController.Reset();
        starting?.Cancel();
        populating?.Cancel();
        updating?.Cancel();
        showQuestion?.Kill();
        footer.Rings.KillAnimation();
        Array.ForEach(answerButtons, button => button.KillAnimations());
        correctAnswers.ForEach(marker => marker.StopAnimations());
        textSizeUpdater.ResetFontSize();
        QuestionTimer.StopTimer();
        pressure.Stop();
        Audio.StopSound(Constants.MUSIC_FINALSCREENLASTFOURSECONDS);
    }

    // The question

    private void PopulateQuestion()
    {
        // Without a question the host ends the attempt.
        if (Round.SelectQuestionData is not { } data)
            return;
        // The old entrance would otherwise go on playing its steps over the new question.
        showQuestion?.Kill();
        // This device may still show how the last question was answered. That marks both keys.
        Array.ForEach(answerButtons, button => button.KillAnimations());
        questionTextParticle.Init();
        question.Value = data.Question;
        // The size found for the last answers must not carry over, so it is reset before the new
        // texts are set and worked out again after them.
        textSizeUpdater.ResetFontSize();
        answerButtons[0].Init(data.Answer1, data.CorrectAnswer);
        answerButtons[1].Init(data.Answer2, data.CorrectAnswer);
        textSizeUpdater.UpdateFontSize();
        // Lines are known once everything has its size.
        AtEndOfFrame(() =>
        {
            question.Value = BalancedLines.OfQuestion(data.Question, question);
            Array.ForEach(answerButtons, button => button.Answer.Value = BalancedLines.Of(button.Answer.Value, button.Answer));
        });
        // Has to come before the next star is selected, since it sets all stars to Correct or
        // Default and would wipe the selection.
        UpdateMarkers();
        // With 3 right answers of 5, index 3 marks the fourth star as the next goal. With 5 of 5
        // there is none left to mark.
        if (Round.TotalCorrectAnswer < Round.TotalQuestions)
            correctAnswers[Round.TotalCorrectAnswer].SetState(UIFinalRoundCorrectAnswer.State.Selected);
        QuestionView.ShowDebugInfo(questionDebugInfo, data, GameModel);
        ShowQuestion();
    }

    private void ShowQuestion()
    {
        showQuestion = Entrance();
        // The waits add up to 1.6 seconds. The first question appears 0.5 seconds after the
        // screen, so it counts as readable at about 2.1: the countdown's ticks near 1 and 2 take
        // nothing off, and the one near 3 is the first to do so.
        FinalRoundModel.WaitForReaders(showQuestion.Duration);
    }

    private Sequence Entrance() => Sequence()
        .Call(questionTextParticle.Play)
        .Wait(0.25f)
        .Call(answerButtons[0].TextParticle.Play)
        .Wait(0.25f)
        .Call(() =>
        {
            PlaySound(Constants.SFX_FINAL_ROUND_QUESTION_TEXT_IN);
            answerButtons[1].TextParticle.Play();
        })
        .Wait(0.3f)
        .Call(answerButtons[0].PlayShine)
        .Wait(0.4f)
        .Call(answerButtons[1].PlayShine)
        .Wait(0.4f)
        .Call(() =>
        {
            genius.Play("Thinking1", 0.3f);
            // Read when the entrance ends, not when it is built: on a device that comes back, the
            // question may already have its answer.
            SetSelected(Round.IsAnswerSelected);
        });

    private void SetSelected(bool isSelected) => Array.ForEach(answerButtons, button => button.IsSelected = isSelected);
    /// <summary>
    /// Null when no letter fits, as with the empty answer that a newly served question starts with.
    /// </summary>
    private UIFinalRoundAnswerButton? Button(string? letter) => Array.Find(answerButtons, button => button.ButtonName == letter);

    // The answer

    public void AnswerQuestion(string letter)
    {
        if (!PhotonController.MayAct() || !PhotonController.IsHostActive)
            return;
        FinalRoundController.SubmitAnswer(letter);
        // Marks both keys without waiting for the host, whose record sets IsAnswerSelected here a
        // little later. If two devices tap, the host takes the first answer.
        SetSelected(true);
    }

    private void OnSelectedAnswer()
    {
        // A slow device may still be showing the question.
        showQuestion?.Kill();
        SetSelected(true);
        PlaySound(Constants.SFX_FINAL_ROUND_QUESTION_CHOICE_TAPPED);
        genius.Play("Idle", 0.3f);
        Button(Round.SelectedAnswer)?.SetState(UIAnswerButton.State.Selected);
        // Called on every device, but just the host scores, and IsQuestionCompleted keeps it from
        // scoring twice. The result comes back through OnCompletedQuestion.
        FinalRoundController.CompleteQuestion();
    }

    private void OnCompletedQuestion(bool isRight)
    {
        if (Button(Round.SelectedAnswer) is not { } button)
            return;
        if (isRight)
            button.PlayCorrectAnswer(() =>
            {
                UpdateMarkers();
                // The message brought the new score with it, so the third right answer lights
                // index 2.
                var star = correctAnswers[Math.Max(0, Round.TotalCorrectAnswer - 1)];
                star.Animate(Audio);
                Sparkle(star, 26);
                genius.Play("CorrectAnswer", 0.3f);
            }, FinalRoundModel.UpdateFinalRound);
        else
            button.PlayWrongAnswer(Audio, () =>
            {
                UpdateMarkers();
                genius.Play("WrongAnswer", 0.3f);
                Button(Round.SelectQuestionData?.CorrectAnswer)?.SetState(UIAnswerButton.State.Correct);
                // Leaves a second to see the correct answer before the next question. A right
                // answer goes on as soon as its animation is done.
                updating = After(AfterWrongAnswer, FinalRoundModel.UpdateFinalRound);
            });
    }

    /// <summary>A wrong answer has taken one back.</summary>
    private void UpdateMarkers()
    {
        var right = Round.TotalCorrectAnswer;
        for (var i = 0; i < correctAnswers.Count; i++)
            correctAnswers[i].SetState(i < right ? UIFinalRoundCorrectAnswer.State.Correct : UIFinalRoundCorrectAnswer.State.Default);
        // From 3 right answers to 2, stars 0 and 1 stay Correct and star 2 falls. A wrong answer
        // at 0 leaves the count at 0, so nothing falls.
        if (right < shownRightAnswers)
            correctAnswers[right].Drop();
        shownRightAnswers = right;
    }

    // The clock

    private void OnSyncTimer(int seconds)
    {
        QuestionTimer.UpdateTimer(fullTime, seconds);
        // The beat grows as time runs out: 1 - 15 / 30 = 0.5 at 15 seconds, about 0.97 at 1, and
        // none at 0.
        if (seconds is <= Heartbeat and > 0)
            pressure.Beat(1 - seconds / (2f * Heartbeat));
        if (seconds <= LastSeconds)
        {
            Audio.StopAllMusic();
            // Reached on each tick from 6 seconds down, so the sound is started just if it isn't
            // playing yet. A device that returns at 4 seconds gets it too.
            Audio.PlaySoundIfNotPlaying(Constants.MUSIC_FINALSCREENLASTFOURSECONDS);
        }
        Scene.Get<ReconnectController>().SetFinalRoundTimer(seconds);
    }

    private void OnFinalRoundTimeOut()
    {
        SetSelected(true);
        Audio.StopAllMusic();
        pressure.Stop();
        // Closing this notice leads to EndFinalRound through SendCloseTimesUpViewEvent; until then
        // the attempt stays open on the host.
        SegueToTimesUpView.Perform();
        genius.Play("WrongAnswer", 0.3f);
    }
}
