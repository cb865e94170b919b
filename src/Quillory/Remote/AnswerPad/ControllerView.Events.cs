namespace Quillory.Remote;

public sealed partial class ControllerView
{
    private void Listen()
    {
        isListening = true;
        relay.Start();
        assistRelay.Start();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnTurnTimerUpdated += OnTurnTimerUpdated;
        game.OnTurnContinued += PhotonController.SendTurnContinued;
        game.OnFinalRoundContinued += PhotonController.SendFinalRoundContinued;
        game.OnAssistsAwarded += PhotonController.SendAssistsAwarded;
        game.OnGameTimeout += PhotonController.ScheduleTurnTimeOut;
        game.OnCorrectAnswer += OnCorrectAnswer;
        game.OnWrongAnswer += OnWrongAnswer;
        game.OnNextPlayerTurn += OnNextPlayerTurn;
        game.OnSkipAssist += OnSkipAssist;

        room.OnLeftRoomSuccessEvent += HideItself;
        room.SubmitAnswerEvent += SubmitAnswerEvent;
        room.SelectAnswerEvent += SelectAnswerEvent;
        room.SendAnswerResultEvent += SendAnswerResultEvent;
        room.SendTimeAssistEvent += SendTimeAssistEvent;
        room.SendSkipAssistEvent += SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent += SendFiftyFiftyAssistEvent;
        room.SendTurnStartedEvent += GoToSelectQuestionView;
        room.SendTurnContinuedEvent += GoToSelectQuestionView;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SendRoundCompletedEvent += SendRoundCompletedEvent;
        room.SendFinalRoundStartedEvent += SendFinalRoundStartedEvent;
        room.SendFinalRoundContinuedEvent += SendFinalRoundContinuedEvent;
        room.SendGameCompletedEvent += SendGameCompletedEvent;
        room.MoveToNextTurnEvent += MoveToNextTurnEvent;
        room.ContinueTurnEvent += ContinueTurnEvent;
        room.TurnTimeOutEvent += ShowTimesUp;
        room.SendCloseTimesUpViewEvent += SendCloseTimesUpViewEvent;
        room.SetQuestionDataEvent += SetQuestionDataEvent;

        video.OnLoadIntroVideoSuccessfull += OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError += IntroIsReady;
    }

    private void StopListening()
    {
        if (!isListening)
            return;
        isListening = false;
        relay.Stop();
        assistRelay.Stop();
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        game.OnTurnTimerUpdated -= OnTurnTimerUpdated;
        game.OnTurnContinued -= PhotonController.SendTurnContinued;
        game.OnFinalRoundContinued -= PhotonController.SendFinalRoundContinued;
        game.OnAssistsAwarded -= PhotonController.SendAssistsAwarded;
        game.OnGameTimeout -= PhotonController.ScheduleTurnTimeOut;
        game.OnCorrectAnswer -= OnCorrectAnswer;
        game.OnWrongAnswer -= OnWrongAnswer;
        game.OnNextPlayerTurn -= OnNextPlayerTurn;
        game.OnSkipAssist -= OnSkipAssist;

        room.OnLeftRoomSuccessEvent -= HideItself;
        room.SubmitAnswerEvent -= SubmitAnswerEvent;
        room.SelectAnswerEvent -= SelectAnswerEvent;
        room.SendAnswerResultEvent -= SendAnswerResultEvent;
        room.SendTimeAssistEvent -= SendTimeAssistEvent;
        room.SendSkipAssistEvent -= SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent -= SendFiftyFiftyAssistEvent;
        room.SendTurnStartedEvent -= GoToSelectQuestionView;
        room.SendTurnContinuedEvent -= GoToSelectQuestionView;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SendRoundCompletedEvent -= SendRoundCompletedEvent;
        room.SendFinalRoundStartedEvent -= SendFinalRoundStartedEvent;
        room.SendFinalRoundContinuedEvent -= SendFinalRoundContinuedEvent;
        room.SendGameCompletedEvent -= SendGameCompletedEvent;
        room.MoveToNextTurnEvent -= MoveToNextTurnEvent;
        room.ContinueTurnEvent -= ContinueTurnEvent;
        room.TurnTimeOutEvent -= ShowTimesUp;
        room.SendCloseTimesUpViewEvent -= SendCloseTimesUpViewEvent;
        room.SetQuestionDataEvent -= SetQuestionDataEvent;

        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError -= IntroIsReady;
    }
}
