/*
 * Connects the answer pad to the game model and the room model. Each handler on the game model is
 * passed with one lambda that attaches it and one that detaches it, whereas the room's events are
 * handed over as they are. Timer and turn events of the game drive the pad or PhotonController,
 * while the room's events carry what was chosen, submitted and judged.
 */
namespace Quillory.Remote;

public sealed partial class ControllerView
{
    protected override void Subscribe()
    {
        base.Subscribe();
        HearMoves();
        HearAssists();
        HearVerdict();
        var (game, room) = (GameModel, PhotonModel);
        Hear(OnTurnTimerUpdated, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);
        Hear(PhotonController.SendAssistsAwarded, heard => game.OnAssistsAwarded += heard, heard => game.OnAssistsAwarded -= heard);
        Hear(PhotonController.ScheduleTurnTimeOut, heard => game.OnGameTimeout += heard, heard => game.OnGameTimeout -= heard);
        Hear(OnNextPlayerTurn, heard => game.OnNextPlayerTurn += heard, heard => game.OnNextPlayerTurn -= heard);
        Hear(OnSkipAssist, heard => game.OnSkipAssist += heard, heard => game.OnSkipAssist -= heard);

        Hear(SubmitAnswerEvent, room.SubmitAnswerEvent);
        Hear(SelectAnswerEvent, room.SelectAnswerEvent);
        Hear(SendAnswerResultEvent, room.SendAnswerResultEvent);
        Hear(SendTimeAssistEvent, room.SendTimeAssistEvent);
        Hear(SendSkipAssistEvent, room.SendSkipAssistEvent);
        Hear(SendFiftyFiftyAssistEvent, room.SendFiftyFiftyAssistEvent);
        // A timeout told by the room leads straight to the times-up view, with no handler of the
        // pad in between.
        Hear(SegueToTimesUpView.Perform, room.TurnTimeOutEvent);
    }
}
