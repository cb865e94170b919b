namespace Quillory.Questions;

public sealed partial class QuestionView
{
    private void Subscribe()
    {
        relay.Start();
        assistRelay.Start();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnTurnContinued += OnTurnContinued;
        game.OnCorrectAnswer += OnCorrectAnswer;
        game.OnWrongAnswer += OnWrongAnswer;
        game.OnFinalRoundContinued += OnFinalRoundContinued;
        game.OnRingCollected += OnRingCollected;
        game.OnAssistsAwarded += OnAssistAwarded;
        game.OnGameTimeout += GameTimedOut;
        game.OnNextPlayerTurn += OnNextPlayerTurn;
        game.OnTurnTimerUpdated += UpdateQuestionTimer;
        game.OnSkipAssist += OnSkipAssist;
        game.OnAnswerFromVoice += OnAnswerFromVoice;

        room.SubmitAnswerEvent += SubmitAnswerEvent;
        room.SelectAnswerEvent += SelectAnswerEvent;
        room.SendAnswerResultEvent += SendAnswerResultEvent;
        room.SendAssistsAwardedEvent += SendAssistsAwardedEvent;
        room.SendTurnStartedEvent += GoToSelectQuestionView;
        room.SendTurnContinuedEvent += GoToSelectQuestionView;
        room.SendRoundCompletedEvent += GoToLeaderboardView;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SendFinalRoundStartedEvent += GoToQuestionIntroView;
        room.SendFinalRoundContinuedEvent += GoToFinalRoundView;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
        room.MoveToNextTurnEvent += MoveToNextTurnEvent;
        room.ContinueTurnEvent += ContinueTurnEvent;
        room.TurnTimeOutEvent += TurnTimeOutEvent;
        room.SendCloseTimesUpViewEvent += SendCloseTimesUpViewEvent;
        room.SendCloseExplanationViewEvent += SendCloseExplanationViewEvent;
        room.SetControllerViewEvent += SetControllerViewEvent;
        room.SetQuestionDataEvent += SetQuestionDataEvent;
        room.OnLeftRoomSuccessEvent += OnLeftRoomSuccessEvent;
        room.SendTimeAssistEvent += SendTimeAssistEvent;
        room.SendSkipAssistEvent += SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent += SendFiftyFiftyAssistEvent;

        video.OnLoadIntroVideoSuccessfull += OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError += OnLoadVideoError;
        video.OnPlayQuestionVideo += OnPlayVideo;
        video.OnStopQuestionVideo += OnStopVideo;

        MicButton.OnToggleSet += OnMicToggleSet;
        Voice?.OnReceivingAudio += MicButton.AnimateMicrophone;
    }

    private void Unsubscribe()
    {
        relay.Stop();
        assistRelay.Stop();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnTurnContinued -= OnTurnContinued;
        game.OnCorrectAnswer -= OnCorrectAnswer;
        game.OnWrongAnswer -= OnWrongAnswer;
        game.OnFinalRoundContinued -= OnFinalRoundContinued;
        game.OnRingCollected -= OnRingCollected;
        game.OnAssistsAwarded -= OnAssistAwarded;
        game.OnGameTimeout -= GameTimedOut;
        game.OnNextPlayerTurn -= OnNextPlayerTurn;
        game.OnTurnTimerUpdated -= UpdateQuestionTimer;
        game.OnSkipAssist -= OnSkipAssist;
        game.OnAnswerFromVoice -= OnAnswerFromVoice;

        room.SubmitAnswerEvent -= SubmitAnswerEvent;
        room.SelectAnswerEvent -= SelectAnswerEvent;
        room.SendAnswerResultEvent -= SendAnswerResultEvent;
        room.SendAssistsAwardedEvent -= SendAssistsAwardedEvent;
        room.SendTurnStartedEvent -= GoToSelectQuestionView;
        room.SendTurnContinuedEvent -= GoToSelectQuestionView;
        room.SendRoundCompletedEvent -= GoToLeaderboardView;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SendFinalRoundStartedEvent -= GoToQuestionIntroView;
        room.SendFinalRoundContinuedEvent -= GoToFinalRoundView;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
        room.MoveToNextTurnEvent -= MoveToNextTurnEvent;
        room.ContinueTurnEvent -= ContinueTurnEvent;
        room.TurnTimeOutEvent -= TurnTimeOutEvent;
        room.SendCloseTimesUpViewEvent -= SendCloseTimesUpViewEvent;
        room.SendCloseExplanationViewEvent -= SendCloseExplanationViewEvent;
        room.SetControllerViewEvent -= SetControllerViewEvent;
        room.SetQuestionDataEvent -= SetQuestionDataEvent;
        room.OnLeftRoomSuccessEvent -= OnLeftRoomSuccessEvent;
        room.SendTimeAssistEvent -= SendTimeAssistEvent;
        room.SendSkipAssistEvent -= SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent -= SendFiftyFiftyAssistEvent;

        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError -= OnLoadVideoError;
        video.OnPlayQuestionVideo -= OnPlayVideo;
        video.OnStopQuestionVideo -= OnStopVideo;

        MicButton.OnToggleSet -= OnMicToggleSet;
        Voice?.OnReceivingAudio -= MicButton.AnimateMicrophone;
    }
}
