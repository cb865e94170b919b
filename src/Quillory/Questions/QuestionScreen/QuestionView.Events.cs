/*
 * Ties the question view to the game, the room and the video through one Subscribe override, which
 * runs the base class's subscriptions first. Each Hear call pairs a handler with its source, so a
 * new event needs its line here before its handler can run.
 */
namespace Quillory.Questions;

public sealed partial class QuestionView
{
    protected override void Subscribe()
    {
        base.Subscribe();
        HearMoves();
        HearAssists();
        HearVerdict();
        // The removing lambdas capture these locals, so a handler is taken off the same model
        // object it was added to, even if the property returns another by then.
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        // C# lets other classes touch an event only with += and -=, so both are passed as lambdas.
        // The room's events are objects and can be handed over whole.
        Hear(OnRingCollected, heard => game.OnRingCollected += heard, heard => game.OnRingCollected -= heard);
        Hear(OnAssistAwarded, heard => game.OnAssistsAwarded += heard, heard => game.OnAssistsAwarded -= heard);
        Hear(GameTimedOut, heard => game.OnGameTimeout += heard, heard => game.OnGameTimeout -= heard);
        Hear(OnNextPlayerTurn, heard => game.OnNextPlayerTurn += heard, heard => game.OnNextPlayerTurn -= heard);
        Hear(UpdateQuestionTimer, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);
        Hear(OnSkipAssist, heard => game.OnSkipAssist += heard, heard => game.OnSkipAssist -= heard);
        Hear(OnAnswerFromVoice, heard => game.OnAnswerFromVoice += heard, heard => game.OnAnswerFromVoice -= heard);

        Hear(SubmitAnswerEvent, room.SubmitAnswerEvent);
        Hear(SelectAnswerEvent, room.SelectAnswerEvent);
        Hear(SendAnswerResultEvent, room.SendAnswerResultEvent);
        Hear(SendAssistsAwardedEvent, room.SendAssistsAwardedEvent);
        Hear(TurnTimeOutEvent, room.TurnTimeOutEvent);
        Hear(SendCloseExplanationViewEvent, room.SendCloseExplanationViewEvent);
        Hear(SetControllerViewEvent, room.SetControllerViewEvent);
        Hear(SendTimeAssistEvent, room.SendTimeAssistEvent);
        Hear(SendSkipAssistEvent, room.SendSkipAssistEvent);
        Hear(SendFiftyFiftyAssistEvent, room.SendFiftyFiftyAssistEvent);

        Hear(OnPlayVideo, heard => video.OnPlayQuestionVideo += heard, heard => video.OnPlayQuestionVideo -= heard);
        Hear(OnStopVideo, heard => video.OnStopQuestionVideo += heard, heard => video.OnStopQuestionVideo -= heard);
    }
}
