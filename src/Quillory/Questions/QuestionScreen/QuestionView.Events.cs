namespace Quillory.Questions;

public sealed partial class QuestionView
{
    private void Subscribe()
    {
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnNextPlayerSet += OnNextPlayerSet;
        game.OnTurnStarted += OnTurnStarted;
        game.OnTurnContinued += OnTurnContinued;
        game.OnCorrectAnswer += OnCorrectAnswer;
        game.OnWrongAnswer += OnWrongAnswer;
        game.OnRoundCompleted += OnRoundCompleted;
        game.OnRoundStarted += OnRoundStart;
        game.OnFinalRoundStarted += OnFinalRoundStarted;
        game.OnFinalRoundContinued += OnFinalRoundContinued;
        game.OnGameCompleted += OnGameCompleted;
        game.OnRingCollected += OnRingCollected;
        game.OnAssistsAwarded += OnAssistAwarded;
        game.OnGameTimeout += GameTimedOut;
        game.OnNextPlayerTurn += OnNextPlayerTurn;
        game.OnTurnTimerUpdated += UpdateQuestionTimer;
        game.OnExtraTimeAssist += OnExtraTimeAssist;
        game.OnSkipAssist += OnSkipAssist;
        game.OnFiftyFiftyAssist += OnFiftyFiftyAssist;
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
        room.SelectTimeAssistEvent += SelectTimeAssistEvent;
        room.SendTimeAssistEvent += SendTimeAssistEvent;
        room.SelectSkipAssistEvent += SelectSkipAssistEvent;
        room.SendSkipAssistEvent += SendSkipAssistEvent;
        room.SelectFiftyFiftyAssistEvent += SelectFiftyFiftyAssistEvent;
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
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnNextPlayerSet -= OnNextPlayerSet;
        game.OnTurnStarted -= OnTurnStarted;
        game.OnTurnContinued -= OnTurnContinued;
        game.OnCorrectAnswer -= OnCorrectAnswer;
        game.OnWrongAnswer -= OnWrongAnswer;
        game.OnRoundCompleted -= OnRoundCompleted;
        game.OnRoundStarted -= OnRoundStart;
        game.OnFinalRoundStarted -= OnFinalRoundStarted;
        game.OnFinalRoundContinued -= OnFinalRoundContinued;
        game.OnGameCompleted -= OnGameCompleted;
        game.OnRingCollected -= OnRingCollected;
        game.OnAssistsAwarded -= OnAssistAwarded;
        game.OnGameTimeout -= GameTimedOut;
        game.OnNextPlayerTurn -= OnNextPlayerTurn;
        game.OnTurnTimerUpdated -= UpdateQuestionTimer;
        game.OnExtraTimeAssist -= OnExtraTimeAssist;
        game.OnSkipAssist -= OnSkipAssist;
        game.OnFiftyFiftyAssist -= OnFiftyFiftyAssist;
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
        room.SelectTimeAssistEvent -= SelectTimeAssistEvent;
        room.SendTimeAssistEvent -= SendTimeAssistEvent;
        room.SelectSkipAssistEvent -= SelectSkipAssistEvent;
        room.SendSkipAssistEvent -= SendSkipAssistEvent;
        room.SelectFiftyFiftyAssistEvent -= SelectFiftyFiftyAssistEvent;
        room.SendFiftyFiftyAssistEvent -= SendFiftyFiftyAssistEvent;

        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError -= OnLoadVideoError;
        video.OnPlayQuestionVideo -= OnPlayVideo;
        video.OnStopQuestionVideo -= OnStopVideo;

        MicButton.OnToggleSet -= OnMicToggleSet;
        Voice?.OnReceivingAudio -= MicButton.AnimateMicrophone;
    }
}
