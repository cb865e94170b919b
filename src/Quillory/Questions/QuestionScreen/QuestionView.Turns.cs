/*
 * Brings a turn to its end: passes on what an answer has won, takes the Next and Continue taps,
 * and handles the time-out and leaving the room. The buttons don't change the view themselves;
 * they send NextViewName through PhotonController, and MoveToNextTurnEvent or ContinueTurnEvent
 * makes the move. A time-out goes from GameTimedOut to TurnTimeOutEvent, which opens the time's-up
 * view, and then to SendCloseTimesUpViewEvent once that closes.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

public sealed partial class QuestionView
{
    public UISegue SeguetoLeaderboasrdView => SegueToLeaderboardView;
    public UISegue SegueToControllerView { get; }
    public UISegue SegueToExplanationView { get; }
    public UISegue SegueToQuestionResultOverlayView { get; }

    // What an answer has won: the host tells everybody.
    private void OnRingCollected(int userId, string colour) => PhotonController.RingCollected(userId, colour);
    private void OnAssistAwarded(bool isPreQuestionBonus) => PhotonController.SendAssistsAwarded(isPreQuestionBonus);
    /// <summary>
    /// Reveal reads this flag as soon as the result comes in, so the event has to arrive before the
    /// result to have its full effect.
    /// </summary>
    private void SendAssistsAwardedEvent(bool isAwarded) => assistsAwarded = isAwarded;

    // Next and Continue.

    public void ButtonNextPlayerTapped()
    {
        Scene.Log.Information("Next player tapped");
        PlaySound(Constants.SFX_BUTTONTAP);
        // Until the next step is decided, a tap makes its sound and does nothing more.
        if (IsDecided)
            PhotonController.ButtonNextPlayerTappedEvent(NextViewName);
    }

    public void ButtonContinuePlayerTapped()
    {
        Scene.Log.Information("Continue player tapped");
        PlaySound(Constants.SFX_BUTTONTAP);
        if (IsDecided)
            PhotonController.ButtonContinuePlayerTappedEvent(NextViewName);
    }

    private void SendCloseExplanationViewEvent(bool isCorrect)
    {
        Scene.Log.Information($"CLOSE EXPLANATION EVENT = {isCorrect}");
        if (!IsDecided)
            Scene.Log.Warning("[skip-turn] SendCloseExplanationViewEvent — nothing is decided, skipping");
        else if (isCorrect)
            PhotonController.ButtonContinuePlayerTappedEvent(NextViewName);
        else
            PhotonController.ButtonNextPlayerTappedEvent(NextViewName);
    }

    protected override void MoveToNextTurnEvent(string viewName)
    {
        // The verdict sequence may still be running. Left alive, it would slide in overlays or
        // open the explanation after the move.
        answerSequence?.Kill();
        base.MoveToNextTurnEvent(viewName);
    }

    protected override void ContinueTurnEvent(string viewName)
    {
        answerSequence?.Kill();
        base.ContinueTurnEvent(viewName);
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
        // Keeps ShowExplanation from opening a second view over the time's-up view.
        isQuestionTimeOut = true;
        questionTimer.StopTimer();
        // The view gets the missed question before the segue opens it.
        Scene.Get<TimesUpView>().Missed = CurrentQuestion;
        SegueToTimesUpView.Perform();
        Audio.StopQuestionMusic();
    }

    protected override void SendCloseTimesUpViewEvent()
    {
        // Only the host ends the turn in the game, and only if no answer was marked in the
        // meantime. The keys still visible are locked on every device that hears the event.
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

    // Away from here.

    public override void ButtonHomeTapped() => LeaveGame.Ask();

    public void ButtonControllerViewSwitchedTapped()
    {
        if (!PhotonController.MayAct())
            return;
        PlaySound(Constants.SFX_BUTTONTAP);
        // Set here first and then sent, so this device has the change before its segue without
        // waiting for the event, which makes the same call.
        GameController.SetControllerView(true, PhotonController.MyPlayerId);
        PhotonController.SetControllerView(true, PhotonController.MyPlayerId);
        SegueToControllerView.Perform();
    }

    private void SetControllerViewEvent(bool isSelected, int playerId) => GameController.SetControllerView(isSelected, playerId);

    protected override void OnLeftRoomSuccessEvent()
    {
        // Stops a pending judgement and a question still being shown, so that neither carries on
        // after the room has been left.
        sendAnswerSequence?.Kill();
        showQuestionSequence?.Kill();
        HideItself();
    }
}
