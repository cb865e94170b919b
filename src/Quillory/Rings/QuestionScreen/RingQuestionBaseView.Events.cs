using Quillory.Questions;

namespace Quillory.Rings;

public abstract partial class RingQuestionBaseView
{
    private TurnRelay? relay;
    private bool isSubscribed;

    private void Subscribe()
    {
        isSubscribed = true;
        (relay ??= new TurnRelay(GameModel, PhotonController)).Start();
        var (game, room, video, model) = (GameModel, PhotonModel, VideoModel, Model);
        game.OnTurnContinued += PhotonController.SendTurnContinued;
        game.OnCorrectAnswer += OnCorrectAnswer;
        game.OnWrongAnswer += OnWrongAnswer;
        game.OnTurnTimerUpdated += OnTurnTimerUpdated;
        game.OnGameTimeout += PhotonController.ScheduleTurnTimeOut;
        game.OnUpdateExtraTimeAssist += OnUpdateExtraTimeAssist;
        game.OnUpdateSkipAssist += OnUpdateSkipAssist;
        game.OnUpdateFiftyFiftyAssist += OnUpdateFiftyFiftyAssist;

        room.SendTurnStartedEvent += GoToSelectQuestionView;
        room.SendTurnContinuedEvent += GoToSelectQuestionView;
        room.SendFinalRoundStartedEvent += GoToQuestionIntroView;
        room.SendRoundCompletedEvent += GoToLeaderboardView;
        room.SetNextPlayerEvent += SetNextPlayerEvent;
        room.SendStartNewRoundEvent += SendStartNewRoundEvent;
        room.SendAnswerResultEvent += SendAnswerResultEvent;
        room.TurnTimeOutEvent += TurnTimeOutEvent;
        room.SendCloseTimesUpViewEvent += SendCloseTimesUpViewEvent;
        room.SendCloseExplanationViewEvent += SendCloseExplanationViewEvent;
        room.SendTimeAssistEvent += SendTimeAssistEvent;
        room.SendSkipAssistEvent += SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent += SendFiftyFiftyAssistEvent;
        room.OnHostPlayerUpdatedEvent += OnHostPlayerUpdatedEvent;
        room.OnLeftRoomSuccessEvent += OnLeftRoomSuccessEvent;

        video.OnLoadIntroVideoSuccessfull += OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError += OnLoadVideoError;

        model.OnRingQuestionUpdated += RingQuestionUpdated;
        model.OnRingQuestionEnded += RingQuestionEnded;
        model.OnRingDataUpdate += OnRingDataUpdate;
        model.OnCompleted += OnCompleted;
        model.OnSelectedExtraTimeAssist += OnSelectedExtraTimeAssist;
        model.OnSkipQuestionAssist += OnSkipQuestionAssist;
        model.OnUpdateExtraTimeAssistAmount += GameController.UpdateExtraTimeAssist;
        model.OnUpdateSkipAssistAmount += GameController.UpdateSkipAssist;

    }

    private void Unsubscribe()
    {
        if (!isSubscribed)
            return;
        isSubscribed = false;
        relay?.Stop();
        var (game, room, video, model) = (GameModel, PhotonModel, VideoModel, Model);
        game.OnTurnContinued -= PhotonController.SendTurnContinued;
        game.OnCorrectAnswer -= OnCorrectAnswer;
        game.OnWrongAnswer -= OnWrongAnswer;
        game.OnTurnTimerUpdated -= OnTurnTimerUpdated;
        game.OnGameTimeout -= PhotonController.ScheduleTurnTimeOut;
        game.OnUpdateExtraTimeAssist -= OnUpdateExtraTimeAssist;
        game.OnUpdateSkipAssist -= OnUpdateSkipAssist;
        game.OnUpdateFiftyFiftyAssist -= OnUpdateFiftyFiftyAssist;

        room.SendTurnStartedEvent -= GoToSelectQuestionView;
        room.SendTurnContinuedEvent -= GoToSelectQuestionView;
        room.SendFinalRoundStartedEvent -= GoToQuestionIntroView;
        room.SendRoundCompletedEvent -= GoToLeaderboardView;
        room.SetNextPlayerEvent -= SetNextPlayerEvent;
        room.SendStartNewRoundEvent -= SendStartNewRoundEvent;
        room.SendAnswerResultEvent -= SendAnswerResultEvent;
        room.TurnTimeOutEvent -= TurnTimeOutEvent;
        room.SendCloseTimesUpViewEvent -= SendCloseTimesUpViewEvent;
        room.SendCloseExplanationViewEvent -= SendCloseExplanationViewEvent;
        room.SendTimeAssistEvent -= SendTimeAssistEvent;
        room.SendSkipAssistEvent -= SendSkipAssistEvent;
        room.SendFiftyFiftyAssistEvent -= SendFiftyFiftyAssistEvent;
        room.OnHostPlayerUpdatedEvent -= OnHostPlayerUpdatedEvent;
        room.OnLeftRoomSuccessEvent -= OnLeftRoomSuccessEvent;

        video.OnLoadIntroVideoSuccessfull -= OnLoadVideoSuccessful;
        video.OnLoadIntroVideoError -= OnLoadVideoError;

        model.OnRingQuestionUpdated -= RingQuestionUpdated;
        model.OnRingQuestionEnded -= RingQuestionEnded;
        model.OnRingDataUpdate -= OnRingDataUpdate;
        model.OnCompleted -= OnCompleted;
        model.OnSelectedExtraTimeAssist -= OnSelectedExtraTimeAssist;
        model.OnSkipQuestionAssist -= OnSkipQuestionAssist;
        model.OnUpdateExtraTimeAssistAmount -= GameController.UpdateExtraTimeAssist;
        model.OnUpdateSkipAssistAmount -= GameController.UpdateSkipAssist;

    }
}
