namespace Quillory.Remote;

public sealed partial class ControllerView
{
    protected override void Subscribe()
    {
        base.Subscribe();
        HearMoves();
        assistRelay.Start();
        Visit.AtEnd(assistRelay.Stop);
        var (game, room) = (GameModel, PhotonModel);
        Hear(OnTurnTimerUpdated, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);
        Hear(PhotonController.SendAssistsAwarded, heard => game.OnAssistsAwarded += heard, heard => game.OnAssistsAwarded -= heard);
        Hear(PhotonController.ScheduleTurnTimeOut, heard => game.OnGameTimeout += heard, heard => game.OnGameTimeout -= heard);
        Hear(OnCorrectAnswer, heard => game.OnCorrectAnswer += heard, heard => game.OnCorrectAnswer -= heard);
        Hear(OnWrongAnswer, heard => game.OnWrongAnswer += heard, heard => game.OnWrongAnswer -= heard);
        Hear(OnNextPlayerTurn, heard => game.OnNextPlayerTurn += heard, heard => game.OnNextPlayerTurn -= heard);
        Hear(OnSkipAssist, heard => game.OnSkipAssist += heard, heard => game.OnSkipAssist -= heard);

        Hear(SubmitAnswerEvent, heard => room.SubmitAnswerEvent += heard, heard => room.SubmitAnswerEvent -= heard);
        Hear(SelectAnswerEvent, heard => room.SelectAnswerEvent += heard, heard => room.SelectAnswerEvent -= heard);
        Hear(SendAnswerResultEvent, heard => room.SendAnswerResultEvent += heard, heard => room.SendAnswerResultEvent -= heard);
        Hear(SendTimeAssistEvent, heard => room.SendTimeAssistEvent += heard, heard => room.SendTimeAssistEvent -= heard);
        Hear(SendSkipAssistEvent, heard => room.SendSkipAssistEvent += heard, heard => room.SendSkipAssistEvent -= heard);
        Hear(SendFiftyFiftyAssistEvent, heard => room.SendFiftyFiftyAssistEvent += heard, heard => room.SendFiftyFiftyAssistEvent -= heard);
        Hear(SegueToTimesUpView.Perform, heard => room.TurnTimeOutEvent += heard, heard => room.TurnTimeOutEvent -= heard);
    }
}
