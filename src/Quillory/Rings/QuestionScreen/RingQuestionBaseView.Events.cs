using Quillory.Online;
using Quillory.Play;

namespace Quillory.Rings;

public abstract partial class RingQuestionBaseView
{
    protected override void Subscribe()
    {
        base.Subscribe();
        HearVerdict();
        var (game, room, model) = (GameModel, PhotonModel, Model);
        Hear(OnTurnTimerUpdated, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);
        Hear(PhotonController.ScheduleTurnTimeOut, heard => game.OnGameTimeout += heard, heard => game.OnGameTimeout -= heard);
        Hear(OnUpdateExtraTimeAssist, heard => game.OnUpdateExtraTimeAssist += heard, heard => game.OnUpdateExtraTimeAssist -= heard);
        Hear(OnUpdateSkipAssist, heard => game.OnUpdateSkipAssist += heard, heard => game.OnUpdateSkipAssist -= heard);
        Hear(OnUpdateFiftyFiftyAssist, heard => game.OnUpdateFiftyFiftyAssist += heard, heard => game.OnUpdateFiftyFiftyAssist -= heard);

        Hear(SendAnswerResultEvent, room.SendAnswerResultEvent);
        Hear(TurnTimeOutEvent, room.TurnTimeOutEvent);
        Hear(SendCloseExplanationViewEvent, room.SendCloseExplanationViewEvent);
        Hear(SendTimeAssistEvent, room.SendTimeAssistEvent);
        Hear(SendSkipAssistEvent, room.SendSkipAssistEvent);
        Hear(SendFiftyFiftyAssistEvent, room.SendFiftyFiftyAssistEvent);

        Hear(RingQuestionUpdated, heard => model.OnRingQuestionUpdated += heard, heard => model.OnRingQuestionUpdated -= heard);
        Hear(RingQuestionEnded, heard => model.OnRingQuestionEnded += heard, heard => model.OnRingQuestionEnded -= heard);
        Hear(OnRingDataUpdate, heard => model.OnRingDataUpdate += heard, heard => model.OnRingDataUpdate -= heard);
        Hear(OnCompleted, heard => model.OnCompleted += heard, heard => model.OnCompleted -= heard);
        Hear(OnSelectedExtraTimeAssist, heard => model.OnSelectedExtraTimeAssist += heard, heard => model.OnSelectedExtraTimeAssist -= heard);
        Hear(OnSkipQuestionAssist, heard => model.OnSkipQuestionAssist += heard, heard => model.OnSkipQuestionAssist -= heard);
        Hear(GameController.UpdateExtraTimeAssist, heard => model.OnUpdateExtraTimeAssistAmount += heard, heard => model.OnUpdateExtraTimeAssistAmount -= heard);
        Hear(GameController.UpdateSkipAssist, heard => model.OnUpdateSkipAssistAmount += heard, heard => model.OnUpdateSkipAssistAmount -= heard);
    }
}
