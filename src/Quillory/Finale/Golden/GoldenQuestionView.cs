/*
 * Shows the question, its time and its answers, and plays the reveal up to the win video or the
 * lose overlay. Prepare fills the screen, Entered runs the opening, and after that the clock
 * starts and the host's taps are taken. From there the model's events lead: OnSelectedAnswer marks
 * the choice and asks for the verdict, OnGoldenQuestionEnded reveals it, OnTimeout closes without
 * one. Restore catches up on a device that returns, using isAnswerShown and isResultShown so that
 * nothing is played twice. State must hold a question before the view is prepared.
 */
using Quillory.Data;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Questions;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Finale;

/// <summary>One question for the prize, on every device. The host's device takes the answer, the backend judges it.</summary>
public sealed partial class GoldenQuestionView : GoldenView
{
    /// <summary>Seconds after which a device that comes back shows the answer that was given.</summary>
    private const float BeforeRestoring = 3;

    private TextSizeUpdater textSizeUpdater = null!;
    private QuestionMedia questionImageRoot = null!;
    private UIQuestionAnimation questionAnimation = null!;
    private UIQuestionAnimation[] answersAnimation = [];
    private Sequence? answerSequence, showQuestionSequence;
    private Timer? reconnectSequence;
    /// <summary>
    /// These tell what this device has shown, as opposed to the record's flags, which tell what has
    /// happened in the game. Restore compares the two.
    /// </summary>
    private bool isAnswerShown, isResultShown;

    public GoldenQuestionView() => segueToGoldenQuestionWinView = new UISegue(this);

    public UISegue segueToGoldenQuestionWinView { get; }

    /// <summary>Seconds of suspense behind the sound of the answer.</summary>
    public float revealAnswerDelay { get; set; } = 0.5f;

    public override string StateName => States.GoldenQuestionView;

    private GoldenQuestionData State => Model.GoldenQuestionData!;
    private QuestionData Question => State.Question!;
    /// <summary>
    /// Made anew for each use, so nothing kept in the object itself lasts until the next call.
    /// </summary>
    private QuestionMusic Music => new(Audio, Video);
    private UIAnswerButton? SelectedButton => Array.Find(answers, answer => answer.IsSelected);
    /// <summary>
    /// null if CorrectAnswer matches no button; the reveal then goes on without its mark, and
    /// without blinking after a wrong answer.
    /// </summary>
    private UIAnswerButton? CorrectButton => Array.Find(answers, answer => answer.ButtonName == Question.CorrectAnswer);

    protected override void Built()
    {
        textSizeUpdater = new TextSizeUpdater(UIAnswerButton.LargestText, [.. answers.Select(answer => answer.Answer)]);
        questionAnimation = new UIQuestionAnimation("Question", questionPanel, new(0, -90));
        // Even places, A and C, get -320 and odd ones, B and D, 320, matching the two columns of
        // the grid.
        answersAnimation = [.. answers.Select((answer, i) => new UIQuestionAnimation(answer.ButtonName, answer.Parent!, new(i % 2 == 0 ? -320 : 320, 0), 0.4f))];
        questionImageRoot = new QuestionMedia();
        foreach (var answer in answers)
            answer.OnTapped = AnswerQuestion;
    }

    protected override void Subscribe()
    {
        // Held in locals, so that the removing lambdas reach the same objects as the adding ones.
        var (model, video) = (Model, VideoModel);
        Hear(OnTimeout, heard => model.OnTimeout += heard, heard => model.OnTimeout -= heard);
        Hear(OnSyncTimer, heard => model.OnSyncTimer += heard, heard => model.OnSyncTimer -= heard);
        Hear(OnSelectedAnswer, heard => model.OnSelectedAnswer += heard, heard => model.OnSelectedAnswer -= heard);
        Hear(OnGoldenQuestionEnded, heard => model.OnGoldenQuestionEnded += heard, heard => model.OnGoldenQuestionEnded -= heard);
        Hear(Audio.StopAllMusic, heard => model.OnGoldenQuestionCompleted += heard, heard => model.OnGoldenQuestionCompleted -= heard);
        Hear(Room.LocalFinishGame, heard => model.OnGoldenQuestionFinished += heard, heard => model.OnGoldenQuestionFinished -= heard);
        // Loaded or failed, the win video leads to the win view: a missing film must not hold up a
        // winner.
        Hear((VideoTexture _) => segueToGoldenQuestionWinView.Perform(), heard => video.OnLoadGoldenQuestionWinVideoSuccessfull += heard, heard => video.OnLoadGoldenQuestionWinVideoSuccessfull -= heard);
        Hear(segueToGoldenQuestionWinView.Perform, heard => video.OnLoadGoldenQuestionWinVideoError += heard, heard => video.OnLoadGoldenQuestionWinVideoError -= heard);
        Hear(() => ShowVideo(true), heard => video.OnPlayQuestionVideo += heard, heard => video.OnPlayQuestionVideo -= heard);
        Hear(() => ShowVideo(false), heard => video.OnStopQuestionVideo += heard, heard => video.OnStopQuestionVideo -= heard);
    }

    protected override void Prepare()
    {
        (isAnswerShown, isResultShown) = (false, false);
        var data = Question;
        loseOverlay.Hide();
        Logo.IsShown = questionTimer.IsShown = true;
        // No taps until the opening is over; Entered then switches them on for the host.
        answersGrid.TakesTaps = false;
        questionTimer.Init(data.TimeAllowed, State.Timer);
        // Comes before Populate, which fits the question's text to the MaxSize and padding set
        // here.
        ShowMedia(data);
        Populate(data);
        questionAnimation.Init();
        Array.ForEach(answersAnimation, answer => answer.Init());
        SetRevealShown(true);
        VideoModel.GoldenQuestionIntroVideoPlayer.Release();
    }

    protected override void Entered()
    {
        ShowTime(State.Timer);
        // The clock starts after the opening, so a fresh question loses no seconds to the
        // animation. Restore comes last, because StartGoldenQuestion may itself find the time used
        // up on a return.
        ShowQuestionAnimation(() =>
        {
            answersGrid.TakesTaps = Room.IsHost;
            Controller.StartGoldenQuestion();
            Restore();
        });
        LogAsHost((metrics, user, game) => metrics.LogGoldenQuestionStarted(user, game, Question.QuestionMasterID));
    }

    protected override void Left()
    {
        // The sequences and the delay end in calls that would start the clock or reveal a result
        // on a screen already left.
        showQuestionSequence?.Kill();
        answerSequence?.Kill();
        reconnectSequence?.Cancel();
        SetRevealShown(false);
        textSizeUpdater.ResetFontSize();
        questionTimer.StopTimer();
        loseOverlay.Hide();
        Music.StopLastSeconds();
        Audio.StopQuestionMusic();
        VideoModel.QuestionVideoPlayer.Release();
    }

    // The question

    private void ShowMedia(QuestionData data)
    {
        var picture = Model.QuestionImage;
        // A video counts if its player has a texture by now; with neither that nor a picture, the
        // card is laid out for text alone.
        var hasMedia = picture is not null || data.IsVideoType() && VideoModel.QuestionVideoPlayer.Texture is not null;
        questionImageRoot.IsShown = imageSectionRoot.IsShown = besideImage.IsShown = hasMedia;
        // Alone on its card it may be read from the other end of the room.
        question.MaxSize = hasMedia ? 122 : 148;
        questionRow.Padding = new(hasMedia ? 22 : 70, 22, hasMedia ? 56 : 70, 22);
        questionImageRoot.Open(viewContent);
        questionImageRoot.HasSound = data.IsSoundType();
        questionImageRoot.QuestionImage.Picture = picture;
        questionImageRoot.VideoRawImage.Texture = VideoModel.QuestionVideoPlayer.Texture;
        // Begins with the still picture; the OnPlayQuestionVideo event swaps in the film.
        ShowVideo(false);
        if (!data.IsVideoType())
            return;
        if (Video.QuestionVideoHasAudio)
            Audio.StopAllMusic();
        Video.PlayQuestionVideo();
    }

    private void ShowVideo(bool isPlaying) =>
        (questionImageRoot.VideoRawImage.IsShown, questionImageRoot.QuestionImage.IsShown) = (isPlaying, !isPlaying);

    private void Populate(QuestionData data)
    {
        string[] texts = [data.Answer1, data.Answer2, data.Answer3 ?? "", data.Answer4 ?? ""];
        // One text with such signs switches the font for the four answers, so that they look
        // alike.
        var hasSigns = texts.Any(text => text.ContainsSuperscriptOrSubscript());
        foreach (var (answer, text) in answers.Zip(texts))
        {
            answer.UpdateFont(hasSigns);
            answer.Init(text, data.CorrectAnswer);
        }
        // Font and text have to be in place by now, as the size is fitted to them.
        textSizeUpdater.ResetFontSize();
        textSizeUpdater.UpdateFontSize();
        question.Value = data.Question;
        // Lines are known once the card has its size.
        AtEndOfFrame(() =>
        {
            question.Value = BalancedLines.OfQuestion(data.Question, question);
            Array.ForEach(answers, answer => answer.Answer.Value = BalancedLines.Of(answer.Answer.Value, answer.Answer));
        });
    }

    private void ShowQuestionAnimation(Action onSuccess)
    {
        showQuestionSequence?.Kill();
        showQuestionSequence = Sequence();
        if (questionImageRoot.IsShown)
            showQuestionSequence
                .Wait(1)
                .Call(() => PlaySound(Constants.SFX_MAIN_QUESTION_MEDIA_IN))
                .Append(questionImageRoot.FlyTo(imageSectionRoot, 0.3f))
                .Call(() => questionImageRoot.Settle(imageSectionRoot));
        showQuestionSequence
            .Call(questionTimer.AnimateShow)
            .Call(() => PlaySound(Constants.SFX_MAIN_QUESTION_TEXT_IN))
            .Call(questionRevealAnimation.PlayAnimation)
            .Wait(0.1f)
            .Append(questionAnimation.Animate())
            .Wait(1)
            .Call(() => PlaySound(Constants.SFX_MAIN_QUESTION_CHOICES_IN))
            .Call(() => Array.ForEach(answerRevealAnimations, light => light.PlayAnimation()))
            .Wait(0.1f);
        // Noted before the loop, since inserting may lengthen the sequence. With the same start
        // the four answers come in together.
        var start = showQuestionSequence.Duration;
        foreach (var answer in answersAnimation)
            showQuestionSequence.Insert(start, answer.Animate());
        showQuestionSequence.Call(PlayMusic).Call(onSuccess);
    }

    private void SetRevealShown(bool isShown)
    {
        questionRevealAnimation.IsShown = isShown;
        Array.ForEach(answerRevealAnimations, light => light.IsShown = isShown);
    }

    // Time and music

    private void OnSyncTimer(int seconds)
    {
        // Equality is enough: the ticks go down by one, so the music for the last seconds starts a
        // single time.
        if (seconds == QuestionMusic.LastSeconds)
            Music.PlayLastSeconds(Question);
        ShowTime(seconds);
    }

    private void ShowTime(int seconds) => questionTimer.UpdateTimer(Question.TimeAllowed, seconds);

    private void PlayMusic()
    {
        // A slow device may still be opening when the answer is there.
        if (State is { IsAnswerSelected: false, IsGoldenQuestionFinish: false })
            Music.Begin(Question, State.Timer);
    }

    // The answer

    public void AnswerQuestion(string letter)
    {
        // The model checks the answer and the time as well; the check for the host is made here.
        if (!Room.IsHost || State is { IsAnswerSelected: true } or { Timer: <= 0 })
            return;
        Controller.SubmitAnswer(letter);
    }

    private void OnSelectedAnswer()
    {
        isAnswerShown = true;
        // Silence comes first, or the sound of the tap below would be stopped with the rest.
        Audio.StopAllSounds();
        Audio.StopAllMusic();
        Audio.StopQuestionMusic();
        Video.PauseQuestionVideo();
        PlaySound(Constants.SFX_MAIN_QUESTION_CHOICE_TAPPED);
        foreach (var answer in answers)
        {
            answer.IsSelected = answer.ButtonName == Question.SelectedAnswer;
            answer.SetState(answer.IsSelected ? UIAnswerButton.State.Selected : UIAnswerButton.State.NotIntractable);
        }
        // Asked for on the devices that show the answer, but the model lets the host alone
        // through, and not again after a verdict.
        Controller.ValidateGoldenQuestion();
    }

    private void OnGoldenQuestionEnded()
    {
        Scene.Log.Information("SendAnswerResultEvent");
        isResultShown = true;
        var isCorrect = State.IsAnswerCorrect;
        LogAsHost((metrics, user, game) => metrics.LogGoldenQuestionEnded(user, game, Question.QuestionMasterID, isCorrect));
        questionTimer.StopTimer();
        answerSequence?.Kill();
        // The wait is the delay plus the length of the sound: 0.5 and a sound of 1.2 seconds make
        // 1.7. If the catalogue has no such sound, the delay stands alone.
        answerSequence = Sequence()
            .Wait(revealAnswerDelay + (Scene.Get<SoundsCatalogue>().GetSound(Constants.SFX_SELECTANSWER, out var sound) ? sound.Length : 0))
            .Call(() =>
            {
                Audio.StopAllMusic();
                PlaySound(isCorrect ? Constants.SFX_MAIN_QUESTION_CORRECT_ANSWER : Constants.SFX_MAIN_QUESTION_WRONG_ANSWER);
            })
            .Wait(0.1f)
            .Call(() =>
            {
                // After a right answer this and the next line mean the same button; after a wrong
                // one the choice and the correct letter are marked differently.
                SelectedButton?.ShowVerdict(isCorrect);
                CorrectButton?.ShowVerdict(isCorrect: true);
            });
        // A right choice blinks itself; after a wrong one it is the answer that would have been
        // right.
        if ((isCorrect ? SelectedButton : CorrectButton) is { } blinking)
            answerSequence.Append(blinking.Blink(isCorrect));
        answerSequence.Call(() =>
        {
            Array.ForEach(answers, answer => answer.SetFinalState(Question.CorrectAnswer));
            if (isCorrect)
                ShowReward();
            else
                Lose();
            Controller.CompleteGoldenQuestion();
        });
        // The verdict comes at its own pace, however slow the game runs.
        answerSequence.Unscaled();
    }

    private void ShowReward()
    {
        Scene.Log.Information("->ShowReward");
        // Doesn't leave the screen by itself: the video's events, heard in Subscribe, perform the
        // segue.
        Video.LoadGoldenQuestionWinVideo("goldenQuestionWin.video", Model.Config?.WinVideo ?? "");
    }

    private void OnTimeout(int seconds)
    {
        // Tells a Restore that follows not to show the loss a second time, as when
        // StartGoldenQuestion finds no time left.
        isResultShown = true;
        ShowTime(seconds);
        questionTimer.StopTimer();
        Music.StopLastSeconds();
        Array.ForEach(answers, answer => answer.SetState(UIAnswerButton.State.NotIntractable));
        Lose();
        Controller.CompleteGoldenQuestion();
    }

    /// <summary>Above the question: everybody wants to see what would have been right.</summary>
    private void Lose()
    {
        PlaySound(Constants.SFX_GOLDEN_QUESTION_LOSE);
        Logo.IsShown = questionTimer.IsShown = false;
        loseOverlay.Show();
    }

    /// <summary>This device may be back after the answer, or after the time.</summary>
    private void Restore()
    {
        if (isResultShown)
            return;
        // Set by a timeout, but also by a validation that failed; a returning device shows both as
        // a loss.
        if (State.IsGoldenQuestionFinish)
        {
            Controller.StopQuestionTimer();
            OnTimeout(0);
        }
        else if (State.IsAnswerSelected && !isAnswerShown)
        {
            Controller.StopQuestionTimer();
            reconnectSequence = After(BeforeRestoring, () =>
            {
                // A live verdict may have come during the wait.
                if (isResultShown)
                    return;
                OnSelectedAnswer();
                // With the verdict already in the record, the request made by OnSelectedAnswer is
                // turned down and brings no event, so the reveal is started from here.
                if (State.IsAnswerValidated)
                    OnGoldenQuestionEnded();
            });
        }
    }
}
