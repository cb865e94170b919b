namespace Quillory.Questions;

public sealed partial class QuestionView
{
    protected override void Subscribe()
    {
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
        room.SendTurnContinuedEvent += SendTurnStartedEvent;
        room.SendFinalRoundContinuedEvent += GoToFinalRoundView;
        room.MoveToNextTurnEvent += MoveToNextTurnEvent;
        room.ContinueTurnEvent += ContinueTurnEvent;
        room.TurnTimeOutEvent += TurnTimeOutEvent;
        room.SendCloseExplanationViewEvent += SendCloseExplanationViewEvent;
        room.SetControllerViewEvent += SetControllerViewEvent;
        room.SetQuestionDataEvent += SetQuestionDataEvent;
        room.SendTimeAssistEvent += SendTimeAssistEvent;
        room.SendSkipAssistEvent += SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent += SendFiftyFiftyAssistEvent;

        video.OnPlayQuestionVideo += OnPlayVideo;
        video.OnStopQuestionVideo += OnStopVideo;

    }

    protected override void Unsubscribe()
    {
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
        room.SendTurnContinuedEvent -= SendTurnStartedEvent;
        room.SendFinalRoundContinuedEvent -= GoToFinalRoundView;
        room.MoveToNextTurnEvent -= MoveToNextTurnEvent;
        room.ContinueTurnEvent -= ContinueTurnEvent;
        room.TurnTimeOutEvent -= TurnTimeOutEvent;
        room.SendCloseExplanationViewEvent -= SendCloseExplanationViewEvent;
        room.SetControllerViewEvent -= SetControllerViewEvent;
        room.SetQuestionDataEvent -= SetQuestionDataEvent;
        room.SendTimeAssistEvent -= SendTimeAssistEvent;
        room.SendSkipAssistEvent -= SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent -= SendFiftyFiftyAssistEvent;

        video.OnPlayQuestionVideo -= OnPlayVideo;
        video.OnStopQuestionVideo -= OnStopVideo;

    }
}
