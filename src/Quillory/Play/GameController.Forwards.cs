/*
 * Passes calls from the screens straight to GameModel, with the same arguments and no state of its
 * own. Operations that also touch the die, the question banks, the account or the reconnect record
 * are written out elsewhere in the class, and some of those call methods here. A step that needs
 * one of these helpers belongs there, so that what stands here stays a plain pass-through.
 */
using Quillory.Data;

namespace Quillory.Play;

// Each is the operation of the same name in GameModel.
public sealed partial class GameController
{
    /// <summary>
    /// Reads the model on each access, as the other properties here do, so a screen that keeps the
    /// value must ask again after a change.
    /// </summary>
    public bool IsGameSaved => model.IsGameSaved();
    public bool IsRingCategory => model.IsRingCategory;
    public int TotalTurnTime => model.TotalTurnTime;
    public int TurnTime => model.TurnTime;
    public TurnTime.Type TurnTimeType => model.TurnTimeType;
    public bool IsTurnTimeRunning => model.IsTurnTimeRunning;
    public CategoryData? CurrentCategory => model.CurrentCategory;
    public int CollectedPoints => model.CollectedPoints;

    // The game's road.

    public void JoinNewGame(GameData gameData) => model.JoinNewGame(gameData);
    public void ShufflePlayers(Action<List<Player>>? onSuccess) => model.ShufflePlayers(onSuccess);
    public void SetShufflePlayers(List<Player> players) => model.SetShufflePlayers(players);
    /// <summary>
    /// The one name that differs from the model's: the screens say GameOver, the model
    /// GameCompleted.
    /// </summary>
    public void GameOver() => model.GameCompleted();
    /// <summary>
    /// Leaves the reconnect record alone; DeleteGameSave is the call that clears it.
    /// </summary>
    public void FinishGame() => model.FinishGame();

    // Rounds and turns.

    public void StartNewRound() => model.StartNewRound();
    /// <summary>
    /// PassTurn picks this for the host and SetCurrentPlayer for the other devices, so a change to
    /// one usually needs a look at the other.
    /// </summary>
    public void StartNewTurn() => model.StartNewTurn();
    public void SetCurrentPlayer(Player currentPlayer) => model.SetCurrentPlayer(currentPlayer);
    public void SetupPlayer() => model.SetupPlayer();
    public void SyncPlayer(Player player) => model.SyncPlayer(player);
    public void SyncPlayers(List<Player> players, int currentPlayerId) => model.SyncPlayers(players, currentPlayerId);
    public void StartFinalRound() => model.StartFinalRound();
    public void SetFinalRound(bool isFinalRound) => model.SetFinalRound(isFinalRound);
    public void ReconnectFinalRound() => model.ReconnectFinalRound();
    public List<Player> GetPlayersRanking(Player? winner) => model.GetPlayersRanking(winner);
    public void SetTurnTimer() => model.SetTurnTimer();
    public void StartTurnTimer() => model.StartTurnTimer();
    /// <summary>
    /// Does not end the turn: TurnEnd does that and resets the die as well.
    /// </summary>
    public void StopTurnTimer() => model.StopTurnTimer();

    // Category and board.

    public void SelectCategory(CategoryData category) => model.SelectCategory(category);
    public void SelectRandomCategory(CategoryData category) => model.SelectRandomCategory(category);
    /// <summary>
    /// The ring colour is handed on unchecked here, as plain text.
    /// </summary>
    public void SelectRingCategory(CategoryData category, string ringColor) => model.SelectRingCategory(category, ringColor);
    public void SetAutoRingCategory(CategoryData category, string ringColor) => model.SetAutoRingCategory(category, ringColor);
    public void GetRandomCategory() => model.GetRandomCategory();
    public CategoryData? GetCategory(int categoryId) => model.GetCategory(categoryId);
    public void ResetSelectedCategory() => model.ResetSelectedCategory();
    public bool IsBoardAssign() => model.IsBoardAssign();
    public void SelectBoardType(Board.Type board) => model.SelectBoardType(board);
    public Board.Type GetPlayerSelectBoardType() => model.GetPlayerSelectBoardType();
    public void SetBoardPlayerMovement(bool value) => model.SetBoardPlayerMovement(value);
    public void VirtualBoardIndex(int index) => model.VirtualBoardIndex(index);
    public void SetControllerView(bool isSelected, int playerId) => model.SetControllerView(isSelected, playerId);
    public bool IsControllerViewSelected(int playerId) => model.IsControllerViewSelected(playerId);

    // Questions, answers, assists.

    public void ChooseQuestion() => model.ChooseQuestion();
    public void AskQuestion(string questionData) => model.AskQuestion(questionData);
    public void AnswerQuestion(string givenAnswer) => model.AnswerQuestion(givenAnswer);
    public void CompleteQuestion() => model.CompleteQuestion();
    public void AddRingCollected(int userId, string ringColor) => model.AddRingCollected(userId, ringColor);
    public void AddPoints(int amount) => model.AddPoints(amount);
    public void AddFinalRoundCompletionPoints() => model.AddFinalRoundCompletionPoints();
    public void GoToRingQuestions() => model.GoToRingQuestions();
    public void SetPreQuestionBoost() => model.SetPreQuestionBoost();
    /// <summary>
    /// The callback goes to the model as it is, without the Life.While wrapping that the question
    /// loading uses, so it has to cope with a screen that is gone.
    /// </summary>
    public void AddRewardedAssists(int amount, Action? onSuccess) => model.AddRewardedAssists(amount, onSuccess);
    public void LossAllAssists() => model.LossAllAssists();
    public bool IsAssistAvailable(string type) => model.IsAssistAvailable(type);
    /// <summary>
    /// The Assist and Update calls are separate operations of the model, and neither triggers the
    /// other at this level.
    /// </summary>
    public void AssistExtraTime() => model.AssistExtraTime();
    public void UpdateExtraTimeAssist() => model.UpdateExtraTimeAssist();
    public void AssistSkip() => model.AssistSkip();
    public void UpdateSkipAssist() => model.UpdateSkipAssist();
    public void AssistFiftyFifty() => model.AssistFiftyFifty();
    public void UpdateFiftyFiftyAssist() => model.UpdateFiftyFiftyAssist();

    // Saving.

    public void SaveGame() => model.SaveGame();
    public void SaveGameForReconnection() => model.SaveGameForReconnection();
    /// <summary>
    /// The flag is fixed to false here, so a screen cannot ask for the other way of loading.
    /// </summary>
    public void LoadGameFromSavedFile() => model.LoadGameFromSavedFile(isLoadForSave: false);
    public void SetGoldenQuestionConfig(Action? onSuccess) => model.SetGoldenQuestionConfig(onSuccess);
    public void SetWinningTestPlayerData(Player player) => model.SetWinningTestPlayerData(player);
}
