using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Video;
using Quillory.Remote;
using Quillory.Shell.Overlays;
using Quillory.Shell.Views;

namespace Quillory.Questions;

public sealed partial class QuestionView
{
    public UISegue SeguetoLeaderboasrdView => SegueToLeaderboardView;
    public UISegue SegueToSelectQuestionView { get; }
    public UISegue SegueToSelectRingQuestionView { get; }
    public UISegue SegueToSelectRemoteQuestionView { get; }
    public UISegue SegueToQuestionIntroView { get; }
    public UISegue SegueToFinalRoundView { get; }
    public UISegue SegueToControllerView { get; }
    public UISegue SegueToTimesUpView { get; }
    public UISegue SegueToExplanationView { get; }
    public UISegue SegueToQuestionResultOverlayView { get; }

    /// <summary>Where the turn goes next, as the host has decided it. Empty until then.</summary>
    public UISegue? NextViewSegue { get; private set; }

    private bool isFinalRoundLoading;

    /// <summary>The host has gone on while the final round's clip was still loading here.</summary>
    private Action? lateMove;

    // Host: the rules have decided, everybody is told.
    private void OnTurnContinued(bool isFinalRound) => PhotonController.SendTurnContinued(isFinalRound);
    private void OnFinalRoundContinued() => PhotonController.SendFinalRoundContinued();
    private void OnRingCollected(int userId, string colour) => PhotonController.RingCollected(userId, colour);
    private void OnAssistAwarded(bool isPreQuestionBonus) => PhotonController.SendAssistsAwarded(isPreQuestionBonus);

    // Every device: the decision becomes the next view.
    private void SendAssistsAwardedEvent(bool isAwarded) => assistsAwarded = isAwarded;

    protected override void SendTurnStartedEvent(bool isFinalRound) =>
        LeadToTurn(isFinalRound, SegueToSelectRemoteQuestionView, SegueToSelectRingQuestionView, SegueToSelectQuestionView);

    protected override void Lead(UISegue segue) => NextViewSegue = segue;

    protected override void SendFinalRoundStartedEvent(bool isFinalRound)
    {
        // An earlier decision must not lead elsewhere meanwhile.
        NextViewSegue = null;
        isFinalRoundLoading = true;
        base.SendFinalRoundStartedEvent(isFinalRound);
    }

    private void GoToFinalRoundView() => NextViewSegue = SegueToFinalRoundView;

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

    private void OnceDecided(Action move)
    {
        if (NextViewSegue is not null)
            move();
        else if (isFinalRoundLoading)
            lateMove = move;
    }

    private void Leave(UISegue segue)
    {
        GameController.CompleteQuestion();
        segue.Perform();
        ReconnectController?.IsQuestionActive = false;
        GameController.SaveGame();
    }

    // Next and Continue.

    public void ButtonNextPlayerTapped()
    {
        Scene.Log.Information("Next player tapped");
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        if (NextViewSegue is not null)
            PhotonController.ButtonNextPlayerTappedEvent(NextViewName);
    }

    public void ButtonContinuePlayerTapped()
    {
        Scene.Log.Information("Continue player tapped");
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        if (NextViewSegue is not null)
            PhotonController.ButtonContinuePlayerTappedEvent(NextViewName);
    }

    private string NextViewName => NextViewSegue?.targetView?.Name ?? "";

    private void SendCloseExplanationViewEvent(bool isCorrect)
    {
        Scene.Log.Information($"CLOSE EXPLANATION EVENT = {isCorrect}");
        if (NextViewSegue?.targetView is null)
            Scene.Log.Warning("[skip-turn] SendCloseExplanationViewEvent — NextViewSegue not set, skipping");
        else if (isCorrect)
            PhotonController.ButtonContinuePlayerTappedEvent(NextViewName);
        else
            PhotonController.ButtonNextPlayerTappedEvent(NextViewName);
    }

    private void MoveToNextTurnEvent(string viewName)
    {
        Scene.Log.Information($"MoveToNextTurnEvent {viewName}");
        answerSequence?.Kill();
        if (PhotonController.IsHost)
        {
            ReconnectController?.SetReconnectTurnPlayer(GameData.CurrentPlayer.UserId);
            ReconnectController?.SetTurnTimer(GameData.TurnTimer);
        }
        OnceDecided(() =>
        {
            Leave(NextViewSegue!);
            NextViewSegue = null;
        });
    }

    private void ContinueTurnEvent(string viewName)
    {
        answerSequence?.Kill();
        OnceDecided(() => Leave(NextViewSegue!));
    }

    // Time-out.

    private void GameTimedOut()
    {
        // An answer or more time may still come in.
        if (SelectedButton is null)
            PhotonController.ScheduleTurnTimeOut();
    }

    private void TurnTimeOutEvent()
    {
        isQuestionTimeOut = true;
        questionTimer.StopTimer();
        SegueToTimesUpView.Perform();
        AudioController.StopQuestionMusic();
    }

    protected override void SendCloseTimesUpViewEvent()
    {
        if (PhotonController.IsHost && SelectedButton is null)
            GameController.GameTimeOut();
        foreach (var answer in Answers)
            if (answer.CurrentState is not UIAnswerButton.State.Hidden)
                answer.SetState(UIAnswerButton.State.NotIntractable);
    }

    private void OnNextPlayerTurn()
    {
        Scene.Log.Information("Next player Turn");
        PhotonController.ButtonNextPlayerTappedEvent(NextViewName);
    }

    /// <summary>The host has another question than this device shows: its media didn't load there.</summary>
    private void SetQuestionDataEvent(string json)
    {
        if (PhotonController.IsHost)
            return;
        try
        {
            if (Serialization.DeserializeObject<QuestionData>(json).QuestionMasterID == CurrentQuestion.QuestionMasterID)
                return;
        }
        catch (JsonException)
        {
            return;
        }
        GameController.AskQuestion(json);
        Leave(SegueToQuestionIntroView);
    }

    // Away from here.

    public void ButtonHomeTapped() => LeaveGame.Ask();

    public void ButtonControllerViewSwitchedTapped()
    {
        if (!PhotonController.IsClickAllowed)
        {
            Scene.Find<NotYourTurnView>()?.Show();
            return;
        }
        AudioController.PlaySound(Constants.SFX_BUTTONTAP);
        GameController.SetControllerView(true, PhotonController.MyPlayerId);
        PhotonController.SetControllerView(true, PhotonController.MyPlayerId);
        SegueToControllerView.Perform();
    }

    private void SetControllerViewEvent(bool isSelected, int playerId) => GameController.SetControllerView(isSelected, playerId);

    protected override void OnLeftRoomSuccessEvent()
    {
        sendAnswerSequence?.Kill();
        showQuestionSequence?.Kill();
        HideItself();
    }
}
