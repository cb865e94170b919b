/*
 * Runs the question screen from appearing to leaving. ViewWillAppear resets the turn's flags and
 * has Init fill the screen from GameModel.AskedPlayer and CurrentQuestion, so both must be set by
 * then. ViewAppeared then plays the entrance as one timeline, whose last step lets the host start
 * the turn timer. An answer may arrive while the entrance still runs, so the steps that start the
 * timer or the music ask IsOpen again when their moment comes. Left stops the clock, music, video
 * and pending delays, because the same view is filled again for a later question.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Engine.Video;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>Shows a turn's question on every device, takes the answer and tells how it went. The host alone judges.</summary>
/// <remarks>
/// This part sets the screen up and presents the question; <c>.Answer</c> takes an answer and reveals the verdict,
/// <c>.Turns</c> leads on from there, <c>.Assists</c> spends assists, <c>.Events</c> lists what the screen hears.
/// </remarks>
public sealed partial class QuestionView : QuestionTurnView
{
    /// <summary>What stands at the lower left.</summary>
    public enum State { Answering, NextPlayer, ContinueTurn }

    /// <summary>Letters of this size can be read from the other end of the room.</summary>
    private const float ComfortableSize = 64;

    /// <summary>
    /// Keeps the answer texts at one common size, so it has to be updated again after their texts,
    /// font or room change.
    /// </summary>
    private TextSizeUpdater answerSizes = null!;
    private UIQuestionAnimation questionAnimation = null!;
    /// <summary>
    /// In the order of Answers, each with its letter as name, by which the entrance finds out
    /// whether the answer is still on offer.
    /// </summary>
    private UIQuestionAnimation[] answersAnimation = [];
    private Sequence? answerSequence;
    private Sequence? showQuestionSequence;
    private Sequence? sendAnswerSequence;
    /// <summary>
    /// The delayed lock on the assists once time is up; cancelled on leaving so that it can't hit
    /// the next question.
    /// </summary>
    private Engine.Scenes.Timer? assistBlock;
    private bool isQuestionTimeOut;
    /// <summary>
    /// True while the music of the last seconds is on, not merely once it has been played: it goes
    /// back to false when the clock rises above the limit again.
    /// </summary>
    private bool hasPlayedTimeRunningOutSFX;
    private bool assistsAwarded;

    public QuestionView()
    {
        SegueToControllerView = new UISegue(this);
        SegueToExplanationView = Overlay();
        SegueToQuestionResultOverlayView = Overlay();
    }

    /// <summary>Offers devices other than the host the answer pad.</summary>
    public bool overrideUseControllerView { get; set; } = true;

    /// <summary>Seconds of suspense behind the sound of the answer.</summary>
    public float revealAnswerDelay { get; set; } = 0.5f;

    public State CurrentState { get; private set; }
    public override string StateName => States.QuestionView;

    /// <summary>
    /// Throws further on if no question is set, so use it only while a turn has one.
    /// </summary>
    private QuestionData CurrentQuestion => GameData.CurrentQuestion!;
    /// <summary>
    /// Built anew at each access, so nothing may be remembered in it between two calls.
    /// </summary>
    private QuestionMusic Music => new(Audio, VideoController);

    /// <summary>Still waits for its answer: somebody may have been faster than the entrance.</summary>
    private bool IsOpen => IsVisible && SelectedButton is null && string.IsNullOrEmpty(CurrentQuestion.SelectedAnswer) && !CurrentQuestion.Assists.GetValueOrDefault(Constants.ASSIST_SKIP);

    protected override void Built()
    {
        answerSizes = new TextSizeUpdater(UIAnswerButton.LargestText, [.. Answers.Select(answer => answer.Answer)]);
        questionAnimation = new UIQuestionAnimation("Question", questionPanel, new(0, -90));
        // Even answers come from the left and odd ones from the right: index 0 starts at -320,
        // index 1 at 320. The parent is moved, not the button, because the button shifts itself
        // when it shakes.
        answersAnimation = [.. Answers.Select((answer, i) => new UIQuestionAnimation(answer.ButtonName, answer.Parent!, new(i % 2 == 0 ? -320 : 320, 0), 0.4f))];
        questionImageRoot = new QuestionMedia();
        VideoModel.OnLoadQuestionVideoSuccessfull += OnLoadQuestionVideoSuccessfull;
    }

    protected override void OnDestroyed()
    {
        // Built assigns this just before it subscribes, so null means there is no subscription to
        // take back.
        if (questionImageRoot is null)
            return;
        VideoModel.OnLoadQuestionVideoSuccessfull -= OnLoadQuestionVideoSuccessfull;
        CategoryQuestionBanner.KillAnimation();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Scene.Log.Information("Question view ViewWillAppear");
        // Has to precede everything that may judge or update the clock, or the last question's
        // flags would decide for this one.
        isQuestionTimeOut = hasPlayedTimeRunningOutSFX = isJudged = false;
        // The still picture comes first; the video takes its place when OnPlayVideo is called.
        ShowPicture();
        MicButton.Init();
        Init();
        foreach (var answer in Answers)
            answer.OnTapped = AnswerQuestion;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        // Brings the clock in line before the entrance, which matters when the turn is already
        // partly used up.
        UpdateQuestionTimer(GameModel.TurnTime);
        ShowQuestionAnimation(() =>
        {
            // The host alone starts the clock, and not if the question was answered or skipped
            // during the entrance.
            if (PhotonController.IsHost && IsOpen)
                GameController.StartTurnTimer();
            if (GameData.CurrentCategory?.IsRing == true)
                CategoryQuestionBanner.AnimateBanner();
        });
    }

    public override void UpdateReconnectData()
    {
        ReconnectController.SetReconnectState(StateName);
        ReconnectController.IsQuestionActive = true;
    }

    protected override void Left()
    {
        base.Left();
        answerSequence?.Kill();
        assistBlock?.Cancel();
        resubmission?.Cancel();
        SetRevealShown(false);
        Scene.Get<PointsEarnedView>().Reset();
        Scene.Get<AssistsAwardedView>().Reset();
        AssistRewardAnimation.Reset();
        answerSizes.ResetFontSize();
        questionTimer.StopTimer();
        uiAssists.DisableAnimators();
        Rings.KillAnimation();
        CategoryQuestionBanner.KillAnimation();
        Audio.StopQuestionMusic();
        VideoModel.QuestionVideoPlayer.Release();
    }

    // Set-up.

    private void Init()
    {
        var (player, question) = (GameModel.AskedPlayer!, CurrentQuestion);
        if (HasOwnMedia)
            questionImageRoot.Open(viewContent);
        else
            questionImageRoot.Settle(imageSectionRoot);
        ControllerViewSwitchingButton.IsActive = true;
        uiAssists.Init(player);
        // Sets when the timer starts to look short of time: at 5 in a game without a timer,
        // otherwise at 30.
        questionTimer.TimeToStartRunningOut = GameData.TurnTimeType is TurnTime.Type.NoTimer ? 5 : 30;
        questionTimer.Init(GameModel.TotalTurnTime, GameModel.TurnTime);
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(player.CollectedPoints);
        SetState(State.Answering);
        PlayerName.Value = player.Name;
        Head.Picture = HeadOf(player);
        Rings.UpdateEarnedRings(player, GameData.TargetedRings);
        genius.Show(player.CharacterName);
        genius.Play("Idle", 0.3f);
        AssistRewardAnimation.Init();
        uiAssists.Show(player, question);
        AssistsCanvasGroup.TakesTaps = true;
        PopulateAnswers(question);
        ShowText(question.Question);
        CategoryQuestionBanner.Show(GameData.CurrentCategory, ColourOf(GameData.CurrentCategory), Text("RANDOMS"), Text(Constants.RING_QUESTION));
        ShowMedia(question);
        // Moves the question and answers out of sight for the entrance. If an answer is already
        // recorded they stay where they are.
        if (string.IsNullOrEmpty(question.SelectedAnswer))
        {
            questionAnimation.Init();
            Array.ForEach(answersAnimation, answer => answer.Init());
        }
        NextPlayerOverlay.Prepare();
        ContinueTurnOverlay.Prepare();
        // Closed to zero width, keeping its height, so that the entrance can unroll the name to
        // NameWidth.
        playerNameMask.SizeDelta = playerNameMask.SizeDelta with { X = 0 };
        ShowDebugInfo(QuestionDebugInfo, question, GameModel);
        ReconnectEvent();
        ControllerViewSwitchingButton.IsShown = overrideUseControllerView && !PhotonController.IsHost;
    }

    private Picture? HeadOf(Player? player) =>
        player is not null && Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(player.CharacterName) is { } head ? Pictures[head] : null;

    /// <summary>Colours don't travel with the category: the game's own list has them.</summary>
    private SKColor ColourOf(CategoryData? category)
    {
        // An alpha of zero counts as "no colour sent". The category is then looked up by its Id,
        // and if that fails too the default colour remains.
        var colour = category?.CategoryColor ?? default;
        if (colour.A == 0)
            colour = GameData.Categories?.Find(known => known.Id == category?.Id)?.CategoryColor ?? default;
        return colour.ToColour();
    }

    private void PopulateAnswers(QuestionData question)
    {
        // Missing third and fourth answers become empty texts, so there are four texts to index
        // and Answers may not be longer than that.
        string[] texts = [question.Answer1, question.Answer2, question.Answer3 ?? "", question.Answer4 ?? ""];
        // One text with raised or lowered signs switches the font of all the answers, so that they
        // keep looking alike.
        var hasSigns = texts.Any(text => text.ContainsSuperscriptOrSubscript());
        for (var i = 0; i < Answers.Length; i++)
        {
            Answers[i].UpdateFont(hasSigns);
            Answers[i].Init(texts[i], question.CorrectAnswer);
        }
        // Comes after the loop because the common size depends on all the texts and on the font
        // chosen for them.
        answerSizes.UpdateFontSize();
        // Balances what the button shows by then, including the mark that development builds
        // append, and not the raw text.
        AtEndOfFrame(() => Array.ForEach(Answers, answer => answer.Answer.Value = BalancedLines.Of(answer.Answer.Value, answer.Answer)));
    }

    private void ShowText(string text)
    {
        Question.Value = text;
        // Starts from the normal shape each time; otherwise a short question would inherit the
        // narrower picture of a long one before it.
        layoutConstructor.tabletRatio = QuestionMedia.Shape;
        // Lines are known once the card has its size.
        AtEndOfFrame(() =>
        {
            // A long text gets some of the picture's room where the window is narrow.
            if (Question.FittedSize < ComfortableSize)
            {
                // With a fitted size of 52, below 64, the ratio drops to 1, which makes the
                // picture as wide as high in a 4:3 window. The layout must run at once, because
                // the lines below are balanced for the width the text has then.
                layoutConstructor.tabletRatio = 1;
                layoutConstructor.LayoutNow();
            }
            Question.Value = BalancedLines.OfQuestion(text, Question);
            // Media that still covers the content is left alone; the entrance will bring it here.
            if (questionImageRoot.Parent == imageSectionRoot)
                questionImageRoot.Settle(imageSectionRoot);
        });
    }

    private void FitTo(float windowShape)
    {
        // Changing the picture's ratio further down doesn't report a new window shape, so this
        // isn't called again in a circle.
        genius.IsShown = windowShape >= GeniusShape;
        // The name stands below the whole figure or beside its head.
        headToken.IsShown = !genius.IsShown;
        playerNameMask.X = ringsRow.X = genius.IsShown ? 0 : BesideHead;
        // A hidden screen needs no more than this, and may have no player or question yet; Init
        // does the rest when it appears.
        if (!IsVisible)
            return;
        genius.Show(GameModel.AskedPlayer!.CharacterName);
        // The old common size was found for the old width, so it is dropped before measuring
        // again.
        answerSizes.ResetFontSize();
        answerSizes.UpdateFontSize();
        ShowText(CurrentQuestion.Question);
    }

    private void ShowMedia(QuestionData question)
    {
        // An image that can't be drawn gives null and so an empty picture instead of an exception.
        questionImageRoot.QuestionImage.Picture = question.Image as IDrawable;
        // It may have loaded before this screen was first built, and heard of it.
        questionImageRoot.VideoRawImage.Texture = VideoModel.QuestionVideoPlayer.Texture;
        questionImageRoot.HasSound = question.IsSoundType();
        if (!question.IsVideoType())
            return;
        // Silences the music first, so that it doesn't play over the video's own sound.
        if (VideoController.QuestionVideoHasAudio)
            Audio.StopAllMusic();
        VideoController.PlayQuestionVideo();
    }

    /// <summary>For testers: where the question comes from.</summary>
    internal static void ShowDebugInfo(Text line, QuestionData question, GameModel game)
    {
        line.IsShown = line.Scene.Get<IDeviceFacts>().IsDevelopmentBuild;
        if (!line.IsShown)
            return;
        var category = game.GameData?.CurrentCategory;
        line.Value = $"Id: {question.QuestionMasterID}; CatId: {question.CategoryID}; Priority: {question.HigherPriority}; Age IDs: {question.AgeID}"
            + $"; Date created: {question.CreatedDate:d}; HPC: {category?.HighestPriorityChance}; LPD: {category?.LowerPriorityDepth}; "
            + $"Pool: {game.QuestionPool}; Priorites : [{game.QuestionPriorites}]; ";
    }

    private void SetRevealShown(bool isShown)
    {
        questionRevealAnimation.IsShown = isShown;
        Array.ForEach(answerRevealAnimations, light => light.IsShown = isShown);
    }

    private void SetState(State state)
    {
        // Shows exactly one of the three overlays, so use this method rather than switching them
        // singly.
        CurrentState = state;
        PlayerOverlay.IsShown = state is State.Answering;
        NextPlayerOverlay.IsShown = state is State.NextPlayer;
        ContinueTurnOverlay.IsShown = state is State.ContinueTurn;
    }

    // The entrance.

    private void ShowQuestionAnimation(Action onSuccess)
    {
        // An entrance still under way would otherwise go on moving the same nodes and call its own
        // onSuccess as well.
        showQuestionSequence?.Kill();
        showQuestionSequence = Sequence();
        // Own media stays large for one second, then flies for 0.3 seconds and is settled in its
        // section before the rest comes in.
        if (HasOwnMedia)
            showQuestionSequence
                .Wait(1)
                .Call(() => PlaySound(Constants.SFX_MAIN_QUESTION_MEDIA_IN))
                .Append(questionImageRoot.FlyTo(imageSectionRoot, 0.3f))
                .Call(() => questionImageRoot.Settle(imageSectionRoot));
        showQuestionSequence
            .Call(questionTimer.AnimateShow)
            .Append(playerNameMask.ResizeTo(playerNameMask.SizeDelta with { X = NameWidth }, 0.3f))
            .Call(() => PlaySound(Constants.SFX_MAIN_QUESTION_TEXT_IN))
            .Call(questionRevealAnimation.PlayAnimation)
            .Call(() => genius.Play("Thinking1", 0.4f))
            .Wait(0.1f)
            .Append(questionAnimation.Animate())
            .Wait(1)
            .Call(() => PlaySound(Constants.SFX_MAIN_QUESTION_CHOICES_IN))
            .Call(() => uiAssists.Show(Audio))
            .Call(() =>
            {
                foreach (var light in answerRevealAnimations.Where(light => IsAvailable(light.Name)))
                    light.PlayAnimation();
            })
            .Wait(0.1f);
        // Remembered before the wait, so that all answers are inserted at the same moment and come
        // in together instead of one after another.
        var start = showQuestionSequence.Duration;
        showQuestionSequence.Wait(0.1f);
        // Answers taken away by the fifty assist get no animation. SetDefaultPos acts right now,
        // while the timeline is being built, and leaves their alpha alone, so those hidden by Init
        // stay invisible.
        foreach (var answer in answersAnimation)
            if (IsAvailable(answer.Name))
                showQuestionSequence.Insert(start, answer.Animate());
            else
                answer.SetDefaultPos();
        // Music and callback come last, so the turn timer doesn't start before the answers are due
        // on screen.
        showQuestionSequence
            .Call(Rings.AnimateRings)
            .Call(PlayMusic)
            .Call(onSuccess);
    }

    /// <summary>Otherwise the category's picture stands in, which everybody has just seen as large as the screen.</summary>
    private bool HasOwnMedia => CurrentQuestion.IsVideoType() || CurrentQuestion.ImageURL is { Length: > 0 };

    /// <summary>
    /// Without a list nothing has been removed: the null result differs from true, so the answer
    /// counts as available.
    /// </summary>
    private bool IsAvailable(string letter) => CurrentQuestion.RemoveFiftyAssistAnswers?.Contains(letter) != true;

    // Time, media and music.

    private void UpdateQuestionTimer(int seconds)
    {
        // The clock runs on until the verdict, but nobody has to hurry any more.
        if (IsOpen && seconds <= QuestionMusic.LastSeconds != hasPlayedTimeRunningOutSFX)
        {
            // Flips whenever the clock crosses the limit, in either direction. Falling to
            // LastSeconds starts the urgent music once, not at every tick; if time is added, the
            // usual music goes on.
            hasPlayedTimeRunningOutSFX = !hasPlayedTimeRunningOutSFX;
            if (hasPlayedTimeRunningOutSFX)
                Music.PlayLastSeconds(CurrentQuestion);
            else
                Music.GoOn(CurrentQuestion);
        }
        questionTimer.UpdateTimer(GameController.TotalTurnTime, seconds);
        if (seconds > 0)
            return;
        // More updates may arrive at zero, so the pending lock is replaced and not doubled.
        // Assists can still be tapped for one more second.
        assistBlock?.Cancel();
        assistBlock = After(1, () => AssistsCanvasGroup.TakesTaps = false);
    }

    private void PlayMusic()
    {
        // Stays silent if the answer came during the entrance.
        if (IsOpen)
            Music.Begin(CurrentQuestion, GameModel.TurnTime);
    }

    private void ShowPicture() => (questionImageRoot.QuestionImage.IsShown, questionImageRoot.VideoRawImage.IsShown) = (true, false);
    private void OnPlayVideo() => (questionImageRoot.QuestionImage.IsShown, questionImageRoot.VideoRawImage.IsShown) = (false, true);
    /// <summary>
    /// Doesn't bring the picture back; ShowPicture does that when the screen next appears.
    /// </summary>
    private void OnStopVideo() => questionImageRoot.VideoRawImage.IsShown = false;
    internal void OnLoadQuestionVideoSuccessfull(VideoTexture texture) => questionImageRoot.VideoRawImage.Texture = texture;
}
