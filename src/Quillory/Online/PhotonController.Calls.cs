/*
 * Hands the wishes of screens and the decisions of the host to the PhotonModel and keeps no state
 * of its own. Most methods send one call directly; what the model does when that call arrives
 * decides whether it has an effect. Several requests, such as an answer or a tap on a button, come
 * back from the host as a second call that moves the devices on. Methods that go through an
 * operation of the model leave it to check for the host, write room properties or hand over the
 * turn before anything is sent.
 */
using Quillory.Backend;
using Quillory.Data;

namespace Quillory.Online;

// Each sends the call that it names, or passes on to the operation of the same name in the model.
public sealed partial class PhotonController
{
    // The lobby.

    public GameData? GetGameDataFromRoom() => model.GetGameDataFromRoom();
    public Dictionary<int, string>? GetAllRemotePlayers() => model.GetAllRemotePlayers();
    public string? GetSelectedRemotePlayers() => model.GetSelectedRemotePlayers();
    /// <summary>
    /// The model refuses the claim once the game has started, and the host also refuses ids that no
    /// side of its game has.
    /// </summary>
    public void SelectRemotePlayer(List<int> playerIds) => model.SelectRemotePlayer.Send([.. playerIds]);
    /// <summary>
    /// Has an effect only before the game starts: the model then stores the status as a room
    /// property and sends it on with its sender.
    /// </summary>
    public void UpdateRemotePlayerStatus(string json) => model.UpdateRemotePlayerStatus.Send(json);
    public void ShufflePlayers(string json) => model.OnShufflePlayers.Send(json);
    /// <summary>
    /// Does nothing on a guest. The host closes the room to new members before it sends the start.
    /// </summary>
    public void StartNewGame() => model.StartNewGame();

    // What a device asks the host for.

    public void SelectRollADice() => model.SelectRollADiceEvent.Send();
    public void SelectCategory(int categoryId, bool isRandom) => model.SelectCategoryEvent.Send(categoryId, isRandom);
    public void SelectRandomQuestion() => model.SelectRandomQuestionEvent.Send();
    public void SelectQuestion() => model.SelectQuestionEvent.Send();
    public void SelectFinalRoundQuestion() => model.SelectFinalRoundQuestionEvent.Send();
    public void SelectRingCategory(int categoryId, string ringColor) => model.SelectRingCategoryEvent.Send(categoryId, ringColor);
    public void SelectRingQuestion() => model.SelectRingQuestionEvent.Send();
    public void StartNewTurn() => model.SendStartNewTurnEvent.Send();
    /// <summary>
    /// The model answers this request with SelectAnswerEvent, which carries the answer on.
    /// </summary>
    public void SubmitAnswer(string answer) => model.SubmitAnswerEvent.Send(answer);
    /// <summary>
    /// The view is only a proposal. If the model's NextView is set, its view goes first: null drops
    /// the tap, and an empty one falls back to this name.
    /// </summary>
    public void ButtonNextPlayerTappedEvent(string viewName) => model.ButtonNextPlayerTappedEvent.Send(viewName);
    public void ButtonContinuePlayerTappedEvent(string viewName) => model.ButtonContinuePlayerTappedEvent.Send(viewName);
    public void ButtonBackTappedEvent() => model.ButtonBackTappedEvent.Send();
    /// <summary>
    /// Counts only while the model shows that time is up, so a late tap can't end the next turn.
    /// </summary>
    public void CloseTimesUpView() => model.CloseTimesUpView.Send();
    /// <summary>
    /// Shares its pause with CloseTimesUpView: after either overlay closes at second 10, neither
    /// closes again before second 12.
    /// </summary>
    public void CloseExplanationView(bool isCorrectAnswer) => model.CloseExplanationView.Send(isCorrectAnswer);
    public void SetControllerView(bool isSelected, int playerId) => model.SetControllerViewEvent.Send(isSelected, playerId);

    // Assists: asked for, and given.

    public void SelectTimeAssist() => model.SelectTimeAssistEvent.Send();
    public void SelectSkipAssist() => model.SelectSkipAssistEvent.Send();
    public void SelectFiftyFiftyAssist() => model.SelectFiftyFiftyAssistEvent.Send();
    public void SendTimeAssist(int amount) => model.SendTimeAssistEvent.Send(amount);
    /// <summary>
    /// On arrival the model also clears the room properties, because the skipped question is over.
    /// </summary>
    public void SendSkipAssist(bool isRing, int amount) => model.SendSkipAssistEvent.Send(amount);
    public void SendFiftyFiftyAssist(string answers, int amount) => model.SendFiftyFiftyAssistEvent.Send(answers, amount);
    public void SendFiftyFiftyAssist(int amount) => SendFiftyFiftyAssist("", amount);
    public void SendAssistsAwarded(bool isPreQuestionBonus) => model.SendAssistsAwardedEvent.Send(isPreQuestionBonus);
    public void SendUpdatedAssists(Player player) => model.SendUpdatedAssistsEvent.Send(player);

    // What the host has decided.

    public void SendCurrentCategoryData(string json) => model.SendCurrentCategoryData(json);
    public void SendCurrentRingCategoryData(string json) => model.SetCurrentRingCategoryDataEvent.Send(json);
    /// <summary>
    /// The model writes the question to the room properties before it sends the call. Arriving
    /// category data clears those properties, so the category has to go out first.
    /// </summary>
    public void SendQuestionData(string json) => model.SendQuestionData(json);
    public void ShowQuestion() => model.ShowQuestionEvent.Send();
    public void SendAnswerResult(AnswerResultData result) => model.SendAnswerResultEvent.Send(result);
    public void SendRoundCompleted() => model.SendRoundCompletedEvent.Send();
    /// <summary>
    /// On the host the model writes the turn's player to the room before the call goes out.
    /// </summary>
    public void SetNextPlayer(Player player) => model.SetNextPlayer(player);
    public void SendTurnStarted(bool isFinalRound) => model.SendTurnStartedEvent.Send(isFinalRound);
    public void SendTurnContinued(bool isFinalRound) => model.SendTurnContinuedEvent.Send(isFinalRound);
    public void SendFinalRoundStarted(bool isFinalRound) => model.SendFinalRoundStartedEvent.Send(isFinalRound);
    public void SendFinalRoundContinued() => model.SendFinalRoundContinuedEvent.Send();
    public void SendStartNewRound(Player player, bool isFinalRound) => model.SendStartNewRound(player, isFinalRound);
    /// <summary>
    /// Sends nothing. On the host the model raises its own event a second later; SendStartNewRound
    /// is the one that travels.
    /// </summary>
    public void StartNewRound() => model.StartNewRound();
    public void RingCollected(int playerId, string ringColor) => model.RingCollectedEvent.Send(playerId, ringColor);
    public void SendPlayersRanking(string json) => model.SendPlayersRankingEvent.Send(json);
    public void SendGameCompleted() => model.SendGameCompletedEvent.Send();
    public void SendNoBoostGiven() => model.SendNoBoostGivenEvent.Send();
    public void SendPreQuestionBoost() => model.SendPreQuestionBoostEvent.Send();
    public void SelectGoldenQuestion() => model.SelectGoldenQuestionEvent.Send();
    /// <summary>
    /// Ends the game on this device alone. The finished state also keeps a later departure of the
    /// host from being announced here.
    /// </summary>
    public void LocalFinishGame() => model.LocalFinishGame();

    // The board.

    public void SelectBoardType(Board.Type board)
    {
        // A request, which the model answers with SelectBoardTypeEvent. The choice is reported
        // here, on the device that made it, and not where the call arrives.
        model.SelectBoardType.Send(board);
        Scene.Get<AnalyticsController>().ReportBoardTypeSelected(board);
    }

    public void SelectVitualBoard() => model.SelectVitualBoard.Send();
    public void SelectBoardCategory(string json) => model.SelectBoardCategory.Send(json);

    // Each change on the host.

    public void OnTurnTimerUpdate(int seconds) => model.SendTurnTimerUpdatedEvent.Send(seconds);
    /// <summary>
    /// Serve attaches this to the game's event, as it does its two neighbours, so the parameters
    /// have to fit that event.
    /// </summary>
    public void OnSetTurnTimer(int seconds) => model.SendSetTurnTimerEvent.Send(seconds);
    public void OnPointsUpdated(int total) => model.SendPointsAddedEvent.Send(total);
}
