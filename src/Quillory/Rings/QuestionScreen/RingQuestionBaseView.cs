using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Rings;

/// <summary>What the screens of all ring questions share: the question, its time, the side that plays, and everything around the answer.</summary>
/// <remarks>
/// A kind adds its <see cref="AnswerArea"/>, fills it in <see cref="PopulateQuestion"/>, brings it in with <see cref="ShowAnswers"/>, keeps it up to date in
/// <see cref="RingQuestionUpdated"/>, says in <see cref="IsComplete"/> whether it can be locked in, closes it in <see cref="CloseAnswers"/>, and tells how the answer was in <see cref="RingQuestionEnded"/>.
/// This part sets the screen up; <c>.Assists</c> spends assists, <c>.Result</c> has what follows the verdict, <c>.Turns</c> leads on, <c>.Events</c> lists what is heard.
/// </remarks>
public abstract partial class RingQuestionBaseView : QuestionTurnView
{
    private const int LastSeconds = 6;
    private const float RestoreDelay = 2;

    private readonly RingType type;
    private Typewriter title = null!;
    private UIRingsWonAnimation ringsWonAnimation = null!;
    private Tween? showSequence;
    private Timer? assistBlock, restoring;
    private bool hasPlayedTimeRunningOutSFX;

    /// <summary>The answers are all there, and still wait for the key.</summary>
    private bool areAnswersOpen;

    /// <summary>Somebody has moved or chosen something: before that, Enter was meant for what came before.</summary>
    private bool isTouched;

    protected RingQuestionBaseView(RingType type)
    {
        this.type = type;
        SegueToExplanationView = Overlay();
        SegueToQuestionResultOverlayView = Overlay();
    }

    public override string StateName => type.View;

    /// <summary>The kind's way to the host.</summary>
    protected abstract IRingQuestionController Controller { get; }

    protected IRingQuestionModel Model => Controller.Question;
    protected bool IsDevelopmentBuild => Scene.Get<IDeviceFacts>().IsDevelopmentBuild;

    /// <summary>The side that answers: after the verdict the game's current one may be the next.</summary>
    protected Player? Player => Model.State is { } state ? GameData.Players.Find(player => player.UserId == state.PlayerId) : null;

    // What the kinds add. Each calls its base first.

    /// <summary>Fills the answers from the model's record. They come in later.</summary>
    protected virtual void PopulateQuestion() => Scene.Log.Information("PopulateQuestion");

    /// <summary>What is to be done, in a few words.</summary>
    protected abstract string Hint { get; }

    /// <summary>The answers come in. The kind's own timeline starts here.</summary>
    protected abstract void ShowAnswers();

    /// <summary>Seconds until the answers can be touched, asked for once they come in.</summary>
    protected virtual float TimeToShowAnswers => 0;

    /// <summary>The record has changed; a device that comes back gets it so, too.</summary>
    protected virtual void RingQuestionUpdated()
    {
        Scene.Log.Information("RingQuestionUpdated");
        isTouched = true;
        UpdateSubmitButton();
    }

    /// <summary>The answer can be locked in as it stands.</summary>
    protected virtual bool IsComplete => true;

    /// <summary>The answers take no more touches.</summary>
    protected abstract void CloseAnswers();

    protected override void Built()
    {
        title = new Typewriter(titleText);
        ringsWonAnimation = new UIRingsWonAnimation(footerRings);
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        if (!Model.HasRingData)
        {
            Scene.Log.Error($"[{StateName}] RingData is null in ViewWillAppear");
            return;
        }
        reveal = null;
        explanationShown = isCompleted = hasPlayedTimeRunningOutSFX = areAnswersOpen = isTouched = false;
        MicButton.Init();
        lockInButton.Init();
        UpdateSubmitButton();
        PopulateQuestion();
        BaseInit(Model.State!.RingData!.Question);
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        if (!Model.HasRingData)
            return;
        ShowAnimation(() =>
        {
            ShowAnswers();
            // Nobody loses time on a question that can't be read yet, or locks an answer in that he hasn't seen.
            After(TimeToShowAnswers, () =>
            {
                if (!IsOpen)
                    return;
                areAnswersOpen = true;
                UpdateSubmitButton();
                Controller.PopulatedQuestion();
            });
        });
        restoring = After(RestoreDelay, Restore);
    }

    protected override void Left()
    {
        showSequence?.Kill();
        reveal?.Kill();
        assistBlock?.Cancel();
        restoring?.Cancel();
        questionTimer.StopTimer();
        uiAssists.DisableAnimators();
        footerRings.KillAnimation();
        ring.KillAnimation();
        ringsWonAnimation.Hide();
        AssistRewardAnimation.Reset();
        Controller.Reset();
    }

    private void BaseInit(string text)
    {
        Scene.Log.Information("Init View");
        var player = Player ?? GameData.CurrentPlayer;
        uiAssists.Init(player);
        questionTimer.TimeToStartRunningOut = GameData.TurnTimeType is TurnTime.Type.NoTimer ? 5 : 30;
        questionTimer.Init(GameModel.TotalTurnTime, GameModel.TurnTime);
        title.Clear();
        hint.Value = Hint;
        question.Value = text;
        AtEndOfFrame(() => question.Value = BalancedLines.OfQuestion(text, question));
        question.Alpha = mainCanvasGroup.Alpha = 0;
        uiPointsTab.SetVisibility(GameData.GameType is Game.Type.Points);
        uiPointsTab.SetPoints(player.CollectedPoints);
        playerName.Value = player.Name;
        head.Picture = Scene.Get<GeniusesCatalogue>().GetGeniusHeadSprite(player.CharacterName) is { } sprite ? Scene.Get<PictureLibrary>()[sprite] : null;
        footerRings.UpdateEarnedRings(player, GameData.TargetedRings);
        footerRings.AnimateRings();
        ring.SetColor(GameData.SelectedRing?.Color);
        ring.Init();
        genius.Show(player.CharacterName);
        genius.Play("Idle", 0.3f);
        AssistRewardAnimation.Init();
        ManageAssistsGroup(isBlock: false);
        UpdateAssists();
        ShowDebugInfo();
    }

    private void ShowDebugInfo()
    {
        QuestionDebugInfo.IsShown = IsDevelopmentBuild;
        if (!IsDevelopmentBuild || GameData.CurrentQuestion is not { } asked)
            return;
        var category = GameData.CurrentCategory;
        QuestionDebugInfo.Value = $"Id: {asked.QuestionMasterID}; CatId: {asked.CategoryID}; Priority: {asked.HigherPriority}; Age IDs: {asked.AgeID}"
            + $" ; Date created: {asked.CreatedDate:d}; HPC: {category?.HighestPriorityChance}; LPD: {category?.LowerPriorityDepth}; "
            + $"Pool: {GameModel.QuestionPool}; Priorites : [{GameModel.QuestionPriorites}]; ";
    }

    /// <summary>The entrance, up to the answers.</summary>
    private void ShowAnimation(Action onComplete)
    {
        showSequence?.Kill();
        showSequence = Sequence()
            .Call(() =>
            {
                PlaySound(Constants.SFX_RING_QUESTION_TITLE_IN);
                title.ShowText(Text(Constants.RING_QUESTION));
                ring.RingAnimation();
            })
            .Wait(1)
            .Call(() =>
            {
                PlaySound(Constants.SFX_RING_QUESTION_TEXT_IN);
                questionRevealAnimation.PlayAnimation();
            })
            .Wait(0.2f)
            .Call(() => question.Alpha = 1)
            .Wait(0.2f)
            .Append(mainCanvasGroup.FadeTo(0.5f, 0.25f))
            .Call(() =>
            {
                questionTimer.AnimateShow();
                onComplete();
                genius.Play("Thinking1", 0.4f);
            })
            .Append(mainCanvasGroup.FadeTo(1, 0.25f))
            .Call(() => uiAssists.Show(Audio))
            .Wait(0.5f)
            .Call(() =>
            {
                if (IsOpen && !hasPlayedTimeRunningOutSFX)
                    Audio.PlayMusic(Constants.MUSIC_QUESTIONSCREENRING);
            });
    }

    /// <summary>Still waits for its answer.</summary>
    private bool IsOpen => Model.State is { IsAnswersSelected: false } && !IsUsed(Constants.ASSIST_SKIP);

    private bool IsUsed(string assist) => GameData.CurrentQuestion?.Assists.GetValueOrDefault(assist) == true;

    /// <summary>A device that comes back shows what has happened to the question.</summary>
    private void Restore()
    {
        if (Model.State is not { } state)
            return;
        if (HasAnswer)
            RingQuestionUpdated();
        if (IsUsed(Constants.ASSIST_SKIP))
        {
            GameController.StopTurnTimer();
            Model.After(0.1f, Model.SkipQuestionAssist);
        }
        else if (state.IsAnswersSelected && reveal is null)
        {
            GameController.StopTurnTimer();
            if (!PhotonController.IsHost && GameData.Verdict is { } verdict && verdict.IsShown())
                HearMissed(verdict);
            Model.After(RestoreDelay, Model.RingDataUpdate);
        }
    }

    /// <summary>The record isn't as it was at the start: there is something to restore.</summary>
    protected abstract bool HasAnswer { get; }

    protected void UpdateSubmitButton()
    {
        lockInButton.IsActive = areAnswersOpen && IsComplete;
        lockInButton.Shortcuts = isTouched ? [Key.Enter] : [];
    }

    private void EndAnswering()
    {
        areAnswersOpen = false;
        UpdateSubmitButton();
        CloseAnswers();
    }

    public virtual void ButtonSubmitTapped()
    {
        if (PhotonController.IsClickAllowed)
            ManageAssistsGroup(isBlock: true);
        Controller.SubmitAnswer();
    }

    // Time.

    private void OnTurnTimerUpdated(int seconds)
    {
        questionTimer.UpdateTimer(GameModel.TotalTurnTime, seconds);
        if (seconds > LastSeconds && hasPlayedTimeRunningOutSFX)
            GoOnWithMusic();
        else if (seconds <= LastSeconds && !hasPlayedTimeRunningOutSFX)
        {
            hasPlayedTimeRunningOutSFX = true;
            Audio.StopAllMusic();
            Audio.PlaySoundIfNotPlaying(Constants.MUSIC_RINGSCREENLASTFOURSECONDS);
        }
        if (seconds > 0)
            return;
        assistBlock?.Cancel();
        assistBlock = After(1, () => ManageAssistsGroup(isBlock: true));
    }

    private void TurnTimeOutEvent()
    {
        genius.Play("WrongAnswer", 0.5f);
        SegueToTimesUpView.Perform();
    }

    protected override void SendCloseTimesUpViewEvent()
    {
        EndAnswering();
        // What stands there counts.
        if (PhotonController.IsHost)
            Controller.SubmitAnswer();
    }
}
