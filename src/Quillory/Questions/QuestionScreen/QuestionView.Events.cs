namespace Quillory.Questions;

public sealed partial class QuestionView
{
    protected override void Subscribe()
    {
        base.Subscribe();
        HearMoves();
        assistRelay.Start();
        Visit.AtEnd(assistRelay.Stop);
        var (game, room, video) = (GameModel, PhotonModel, VideoModel);
        Hear(OnCorrectAnswer, heard => game.OnCorrectAnswer += heard, heard => game.OnCorrectAnswer -= heard);
        Hear(OnWrongAnswer, heard => game.OnWrongAnswer += heard, heard => game.OnWrongAnswer -= heard);
        Hear(OnRingCollected, heard => game.OnRingCollected += heard, heard => game.OnRingCollected -= heard);
        Hear(OnAssistAwarded, heard => game.OnAssistsAwarded += heard, heard => game.OnAssistsAwarded -= heard);
        Hear(GameTimedOut, heard => game.OnGameTimeout += heard, heard => game.OnGameTimeout -= heard);
        Hear(OnNextPlayerTurn, heard => game.OnNextPlayerTurn += heard, heard => game.OnNextPlayerTurn -= heard);
        Hear(UpdateQuestionTimer, heard => game.OnTurnTimerUpdated += heard, heard => game.OnTurnTimerUpdated -= heard);
        Hear(OnSkipAssist, heard => game.OnSkipAssist += heard, heard => game.OnSkipAssist -= heard);
        Hear(OnAnswerFromVoice, heard => game.OnAnswerFromVoice += heard, heard => game.OnAnswerFromVoice -= heard);

        Hear(SubmitAnswerEvent, heard => room.SubmitAnswerEvent += heard, heard => room.SubmitAnswerEvent -= heard);
        Hear(SelectAnswerEvent, heard => room.SelectAnswerEvent += heard, heard => room.SelectAnswerEvent -= heard);
        Hear(SendAnswerResultEvent, heard => room.SendAnswerResultEvent += heard, heard => room.SendAnswerResultEvent -= heard);
        Hear(SendAssistsAwardedEvent, heard => room.SendAssistsAwardedEvent += heard, heard => room.SendAssistsAwardedEvent -= heard);
        Hear(TurnTimeOutEvent, heard => room.TurnTimeOutEvent += heard, heard => room.TurnTimeOutEvent -= heard);
        Hear(SendCloseExplanationViewEvent, heard => room.SendCloseExplanationViewEvent += heard, heard => room.SendCloseExplanationViewEvent -= heard);
        Hear(SetControllerViewEvent, heard => room.SetControllerViewEvent += heard, heard => room.SetControllerViewEvent -= heard);
        Hear(SendTimeAssistEvent, heard => room.SendTimeAssistEvent += heard, heard => room.SendTimeAssistEvent -= heard);
        Hear(SendSkipAssistEvent, heard => room.SendSkipAssistEvent += heard, heard => room.SendSkipAssistEvent -= heard);
        Hear(SendFiftyFiftyAssistEvent, heard => room.SendFiftyFiftyAssistEvent += heard, heard => room.SendFiftyFiftyAssistEvent -= heard);

        Hear(OnPlayVideo, heard => video.OnPlayQuestionVideo += heard, heard => video.OnPlayQuestionVideo -= heard);
        Hear(OnStopVideo, heard => video.OnStopQuestionVideo += heard, heard => video.OnStopQuestionVideo -= heard);
    }
}
