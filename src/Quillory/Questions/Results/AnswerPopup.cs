using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>What follows an answer: a few words, how others did, and the way on. Every device closes it when the host says so.</summary>
public abstract partial class AnswerPopup : UIView
{
    private readonly UISegue segueClose;
    private Sequence? sequence;
    private QuestionFeedbackType questionFeedback;
    private int askedId;

    protected AnswerPopup()
    {
        segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss, animatedTransition = false };
        // The verdict comes while the popup is still hidden.
        Room.SendAnswerResultEvent.Received += AnswerResult;
    }

    protected bool wasCorrectAnswer { get; private set; }
    protected PhotonModel Room { get; } = Scene.Current.Get<PhotonModel>();
    protected GameData Game => Scene.Get<GameModel>().GameData!;

    /// <summary>Seconds until Next comes in, once the popup is there.</summary>
    protected virtual float TimeToNext => 0.1f;

    /// <summary>A term, or a text that stands for itself.</summary>
    protected abstract string Words();

    protected virtual void AnswerResult(AnswerResultData result) =>
        (wasCorrectAnswer, askedId) = (result.IsCorrectAnswer, Serialization.DeserializePlayerData(result.CurrentPlayer).UserId);

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(AnimateHide, Room.TurnTimeOutEvent);
        Hear(Closed, Room.SendCloseExplanationViewEvent);
        Hear(AnimateHide, heard => Room.OnLeftRoomSuccessEvent += heard, heard => Room.OnLeftRoomSuccessEvent -= heard);
        Hear(Disconnected, heard => Room.OnServerDisconnected += heard, heard => Room.OnServerDisconnected -= heard);
        Hear(HostUpdated, heard => Room.OnHostPlayerUpdatedEvent += heard, heard => Room.OnHostPlayerUpdatedEvent -= heard);
        Hear(Like, heard => uiThumbsButtons.OnLikeTapped += heard, heard => uiThumbsButtons.OnLikeTapped -= heard);
        Hear(Dislike, heard => uiThumbsButtons.OnDislikeTapped += heard, heard => uiThumbsButtons.OnDislikeTapped -= heard);

        uiThumbsButtons.Init();
        questionFeedback = QuestionFeedbackType.None;
        ShowVerdict();
        var share = Game.questionCorrectnessData;
        correctnessPercentageBar.SetVisibility(share >= 0);
        correctnessPercentageBar.Set(share);
        AnimateShow();
        arrowsAnimation.Init();
        arrowsAnimation.Animate(-1, null);
    }

    protected override void Left()
    {
        arrowsAnimation.KillAnimation();
        arrowsAnimation.Init();
        correctnessPercentageBar.KillAnimation();
    }

    protected override void OnDestroyed() => Room.SendAnswerResultEvent.Received -= AnswerResult;

    public void ButtonNextTapped()
    {
        Scene.Log.Information($"Question feedback: {questionFeedback}");
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<PhotonController>().CloseExplanationView(wasCorrectAnswer);
        if (Game is { CurrentQuestion: { } question, CurrentPlayer: { } player })
            Scene.Get<AnalyticsModel>().QuestionsMetrics.LogQuestionFeedback(question, questionFeedback, wasCorrectAnswer, player);
    }

    private void AnimateShow()
    {
        sequence?.Kill();
        popupRect.Scale = default;
        (background.Alpha, nextButton.Alpha, nextButton.TakesTaps) = (0, 0, false);
        sequence = Sequence()
            .Wait(0.1f)
            .Append(background.FadeTo(1, 0.2f))
            .Append(popupRect.ScaleTo(1, 0.25f).Ease(Curves.Popup))
            .Wait(TimeToNext)
            .Call(() => nextButton.TakesTaps = true)
            .Append(nextButton.FadeTo(1, 0.25f));
    }

    private void AnimateHide()
    {
        sequence?.Kill();
        sequence = Sequence()
            .Append(popupRect.ScaleTo(0, 0.2f).Ease(Curves.Hide))
            .Join(background.FadeTo(0, 0.2f))
            .Join(nextButton.FadeTo(0, 0.2f))
            .Call(segueClose.Perform);
    }

    private void Closed(bool isCorrect) => AnimateHide();
    private void Disconnected(DisconnectCause cause) => AnimateHide();

    private void HostUpdated(bool hostChanged, bool isGameStart)
    {
        if (hostChanged)
            AnimateHide();
    }

    private void Like() => Rate(QuestionFeedbackType.Like);
    private void Dislike() => Rate(QuestionFeedbackType.Dislike);

    private void Rate(QuestionFeedbackType feedback)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        questionFeedback = feedback;
    }

    private void ShowVerdict()
    {
        var texts = Scene.Get<Localisation>();
        message.Value = texts.Text(Words());
        solution.Value = wasCorrectAnswer ? "" : RightAnswer.Say(Game.CurrentQuestion, texts);
        solution.IsShown = solution.Value.Length > 0;
        ShowColours(wasCorrectAnswer ? [] : RightAnswer.Colours(Game.CurrentQuestion));
        // A right answer in the last moment ends the turn all the same.
        var next = wasCorrectAnswer && Game.CurrentPlayer.UserId == askedId ? Constants.NEXT_QUESTION : Constants.NEXT_PLAYERS_TURN;
        nextButton.SetButtonData(new ButtonData { TermKey = next, Text = texts.Text(next) });
        (sign.Colour, sign.ColourBelow) = wasCorrectAnswer ? (Palette.Right, Palette.RightDeep) : (Palette.Wrong, Palette.WrongDeep);
        signIcon.Picture = Scene.Get<PictureLibrary>().Icon(wasCorrectAnswer ? "check" : "cross");
        AtEndOfFrame(FitPopup);
    }
}
