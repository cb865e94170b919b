namespace Quillory.Remote;

public sealed partial class ControllerView
{
    private void Listen()
    {
        relay.Start();
        assistRelay.Start();
        Visit.AtEnd(relay.Stop);
        Visit.AtEnd(assistRelay.Stop);
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        Hear(OnTurnTimerUpdated, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);
        Hear(PhotonController.SendTurnContinued, heard => game.OnTurnContinued += heard, heard => game.OnTurnContinued -= heard);
        Hear(PhotonController.SendFinalRoundContinued, heard => game.OnFinalRoundContinued += heard, heard => game.OnFinalRoundContinued -= heard);
        Hear(PhotonController.SendAssistsAwarded, heard => game.OnAssistsAwarded += heard, heard => game.OnAssistsAwarded -= heard);
        Hear(PhotonController.ScheduleTurnTimeOut, heard => game.OnGameTimeout += heard, heard => game.OnGameTimeout -= heard);
        Hear(OnCorrectAnswer, heard => game.OnCorrectAnswer += heard, heard => game.OnCorrectAnswer -= heard);
        Hear(OnWrongAnswer, heard => game.OnWrongAnswer += heard, heard => game.OnWrongAnswer -= heard);
        Hear(OnNextPlayerTurn, heard => game.OnNextPlayerTurn += heard, heard => game.OnNextPlayerTurn -= heard);
        Hear(OnSkipAssist, heard => game.OnSkipAssist += heard, heard => game.OnSkipAssist -= heard);

        Hear(HideItself, heard => room.OnLeftRoomSuccessEvent += heard, heard => room.OnLeftRoomSuccessEvent -= heard);
        Hear(SubmitAnswerEvent, heard => room.SubmitAnswerEvent += heard, heard => room.SubmitAnswerEvent -= heard);
        Hear(SelectAnswerEvent, heard => room.SelectAnswerEvent += heard, heard => room.SelectAnswerEvent -= heard);
        Hear(SendAnswerResultEvent, heard => room.SendAnswerResultEvent += heard, heard => room.SendAnswerResultEvent -= heard);
        Hear(SendTimeAssistEvent, heard => room.SendTimeAssistEvent += heard, heard => room.SendTimeAssistEvent -= heard);
        Hear(SendSkipAssistEvent, heard => room.SendSkipAssistEvent += heard, heard => room.SendSkipAssistEvent -= heard);
        Hear(SendFiftyFiftyAssistEvent, heard => room.SendFiftyFiftyAssistEvent += heard, heard => room.SendFiftyFiftyAssistEvent -= heard);
        Hear(GoToSelectQuestionView, heard => room.SendTurnStartedEvent += heard, heard => room.SendTurnStartedEvent -= heard);
        Hear(GoToSelectQuestionView, heard => room.SendTurnContinuedEvent += heard, heard => room.SendTurnContinuedEvent -= heard);
        Hear(SetNextPlayerEvent, heard => room.SetNextPlayerEvent += heard, heard => room.SetNextPlayerEvent -= heard);
        Hear(SendStartNewRoundEvent, heard => room.SendStartNewRoundEvent += heard, heard => room.SendStartNewRoundEvent -= heard);
        Hear(SendRoundCompletedEvent, heard => room.SendRoundCompletedEvent += heard, heard => room.SendRoundCompletedEvent -= heard);
        Hear(SendFinalRoundStartedEvent, heard => room.SendFinalRoundStartedEvent += heard, heard => room.SendFinalRoundStartedEvent -= heard);
        Hear(SendFinalRoundContinuedEvent, heard => room.SendFinalRoundContinuedEvent += heard, heard => room.SendFinalRoundContinuedEvent -= heard);
        Hear(SendGameCompletedEvent, heard => room.SendGameCompletedEvent += heard, heard => room.SendGameCompletedEvent -= heard);
        Hear(MoveToNextTurnEvent, heard => room.MoveToNextTurnEvent += heard, heard => room.MoveToNextTurnEvent -= heard);
        Hear(ContinueTurnEvent, heard => room.ContinueTurnEvent += heard, heard => room.ContinueTurnEvent -= heard);
        Hear(ShowTimesUp, heard => room.TurnTimeOutEvent += heard, heard => room.TurnTimeOutEvent -= heard);
        Hear(SendCloseTimesUpViewEvent, heard => room.SendCloseTimesUpViewEvent += heard, heard => room.SendCloseTimesUpViewEvent -= heard);
        Hear(SetQuestionDataEvent, heard => room.SetQuestionDataEvent += heard, heard => room.SetQuestionDataEvent -= heard);

        Hear(OnLoadVideoSuccessful, heard => video.OnLoadIntroVideoSuccessfull += heard, heard => video.OnLoadIntroVideoSuccessfull -= heard);
        Hear(IntroIsReady, heard => video.OnLoadIntroVideoError += heard, heard => video.OnLoadIntroVideoError -= heard);
    }
}
