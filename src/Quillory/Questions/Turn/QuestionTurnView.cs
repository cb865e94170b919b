using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Finale;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Base of the screens on which a question is answered. Where the host's decision leads is kept until the words on it are read.</summary>
public abstract partial class QuestionTurnView : TurnView
{
    private bool isFinalRoundLoading;

    /// <summary>The host has gone on while the final round's clip was still loading here.</summary>
    private Action? lateMove;

    protected QuestionTurnView()
    {
        SegueToQuestionIntroView = new UISegue(this);
        SegueToFinalRoundView = new UISegue(this);
        SegueToTimesUpView = Overlay();
    }

    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SegueToFinalRoundView { get; }
    public UISegue SegueToTimesUpView { get; }

    /// <summary>Where the turn goes next, as the host has decided it. Empty until then.</summary>
    public UISegue? NextViewSegue { get; protected set; }

    protected string NextViewName => NextViewSegue?.targetView?.Name ?? "";

    protected UISegue Overlay() => new(this) { transitionType = UISegue.TransitionType.presentOnTop, animatedTransition = false };

    public override void SetUp()
    {
        base.SetUp();
        SegueToQuestionIntroView.targetView ??= Scene.Find<QuestionIntroView>();
        SegueToFinalRoundView.targetView ??= Scene.Find<FinalRoundQuestionView>();
        SegueToTimesUpView.targetView ??= Scene.Find<TimesUpView>();
    }

    private UISegue[] Ways =>
    [
        SegueToSelectQuestionView, SegueToSelectRingQuestionView, SegueToSelectRemoteQuestionView, SegueToQuestionIntroView, SegueToFinalRoundView, SegueToTimesUpView,
        SegueToLeaderboardView, SegueToWinningView,
    ];

    public override void ViewWillAppear(UIView? sourceView)
    {
        (NextViewSegue, isFinalRoundLoading, lateMove) = (null, false, null);
        base.ViewWillAppear(sourceView);
        PhotonModel.NextView = () => IsDecided ? NextViewName : null;
        Visit.AtEnd(() => PhotonModel.NextView = null);
    }

    protected override void Lead(UISegue segue) => NextViewSegue = segue;

    protected override void SendTurnStartedEvent(bool isFinalRound) =>
        LeadToTurn(isFinalRound);

    protected override void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        // An earlier decision must not lead elsewhere meanwhile.
        NextViewSegue = null;
        isFinalRoundLoading = true;
        base.SendFinalRoundStartedEvent(isFinalRound);
    }

    protected override void IntroIsReady(string tag)
    {
        NextViewSegue = SegueToQuestionIntroView;
        // After a skip the same side gets its next question at once.
        if (tag != Constants.FINAL_ROUND_VIDEO_TAG)
            Leave(NextViewSegue);
        isFinalRoundLoading = false;
        lateMove?.Invoke();
        lateMove = null;
    }

    protected override void SendCloseTimesUpViewEvent() { }

    /// <summary>Goes on where the host's decision leads, as soon as that can be shown.</summary>
    protected void OnceDecided(Action move)
    {
        if (NextViewSegue is not null)
            move();
        else if (isFinalRoundLoading)
            lateMove = move;
    }

    protected bool IsDecided => NextViewSegue is not null || isFinalRoundLoading;

    protected void Leave(UISegue segue)
    {
        GameController.CompleteQuestion();
        segue.Perform();
        ReconnectController.IsQuestionActive = false;
        GameController.SaveGame();
    }

    protected override void Subscribe()
    {
        var (game, room) = (GameModel, PhotonModel);
        Hear(PhotonController.SendTurnContinued, heard => game.OnTurnContinued += heard, heard => game.OnTurnContinued -= heard);
        Hear(PhotonController.SendFinalRoundContinued, heard => game.OnFinalRoundContinued += heard, heard => game.OnFinalRoundContinued -= heard);
        Hear(SendTurnStartedEvent, room.SendTurnContinuedEvent);
        Hear(GoToFinalRoundView, room.SendFinalRoundContinuedEvent);
    }

    /// <summary>For the screens that everybody leaves together, when somebody taps Next.</summary>
    protected void HearMoves()
    {
        var room = PhotonModel;
        Hear(MoveToNextTurnEvent, room.MoveToNextTurnEvent);
        Hear(ContinueTurnEvent, room.ContinueTurnEvent);
        Hear(SetQuestionDataEvent, room.SetQuestionDataEvent);
    }

    private void GoToFinalRoundView() => Lead(SegueToFinalRoundView);

    protected virtual void MoveToNextTurnEvent(string viewName)
    {
        Scene.Log.Information($"MoveToNextTurnEvent {viewName}");
        FollowHost(viewName);
        OnceDecided(() =>
        {
            Leave(NextViewSegue!);
            NextViewSegue = null;
        });
    }

    protected virtual void ContinueTurnEvent(string viewName)
    {
        FollowHost(viewName);
        OnceDecided(() => Leave(NextViewSegue!));
    }

    /// <summary>This device may have missed the decision, or may know less of the side in turn: what the host names counts.</summary>
    private void FollowHost(string viewName)
    {
        // An intro needs its clip first.
        if (!PhotonController.IsHost && !isFinalRoundLoading && viewName != NextViewName
            && Array.Find(Ways, way => way != SegueToQuestionIntroView && way.targetView?.Name == viewName) is { } way)
            NextViewSegue = way;
    }

    /// <summary>The host has another question than this device shows: its media didn't load there.</summary>
    private void SetQuestionDataEvent(string json)
    {
        try
        {
            if (PhotonController.IsHost || Serialization.DeserializeObject<QuestionData>(json).QuestionMasterID == GameData.CurrentQuestion!.QuestionMasterID)
                return;
        }
        catch (JsonException)
        {
            return;
        }
        Leave(SegueToQuestionIntroView);
        // Once the intro is there to load it.
        After(0, () => GameController.AskQuestion(json));
    }
}
