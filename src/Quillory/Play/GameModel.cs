using Newtonsoft.Json;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>The game in progress on this device, as the screens and the room know it. The rules lie in the classes beside it.</summary>
/// <remarks>
/// The host alone decides; the other devices apply what it tells. Whether an operation may run here is the caller's to know,
/// except where the operation itself says that it is the host's.
/// </remarks>
public sealed partial class GameModel : SceneObject, IModel, IRunningGame, IRoomGame
{
    private readonly CurrentGame game = new();
    private readonly PhotonModel room;
    private readonly IQuestionStatistics statistics;
    private readonly QuestionSelector selector;
    private readonly ICatalogueItems catalogue;
    private readonly SettingsStore settings;
    private readonly TurnFlow turns;
    private readonly TurnTimer timer;
    private readonly TimePlayed timePlayed;
    private readonly CategoryChoice categories;
    private readonly BoardChoice board;
    private readonly QuestionChoice questions;
    private readonly QuestionPicture picture;
    private readonly Points points;
    private readonly Assists assists;
    private readonly Judge judge;
    private readonly GameSave save;
    private readonly GameRecord record;

    // Which age group a question is drawn for is chance as well, and writing a side as JSON draws one, too, also outside of a scene.
    static GameModel()
    {
        var elsewhere = Chance.Below;
        Chance.Below = count => Scene.IsAnyRunning ? Scene.Current.Random.Next(count) : elsewhere(count);
    }

    public GameModel(
        ApiModel api, AnalyticsModel analytics, PhotonModel room, QuestionSelector selector, IQuestionStatistics statistics, PersistenceForRecovery recovery, ICatalogueItems catalogue)
    {
        (this.room, this.selector, this.statistics, this.catalogue) = (room, selector, statistics, catalogue);
        settings = Scene.Get<SettingsStore>();
        bool IsHost() => room.IsHost;
        var operations = new GameModelOperations(selector, Scene.Log);
        save = new GameSave(game, room, recovery, Scene.Get<Persistence>(), settings, Scene.Log);
        record = new GameRecord(game, save, room, api, Scene.Log);
        timer = new TurnTimer(game, Life, IsHost, () => GlobalConfigModel.GlobalConfig);
        timePlayed = new TimePlayed(game, Life);
        turns = new TurnFlow(game, timer, IsHost, Scene.Log);
        categories = new CategoryChoice(game);
        board = new BoardChoice(game, SaveGame);
        questions = new QuestionChoice(game, selector, operations, Scene);
        picture = new QuestionPicture(game, Scene, analytics.ProductMetrics);
        points = new Points(game, IsHost, () => PointsGameConfig, Scene.Log);
        assists = new Assists(game, timer, SaveGame, type => analytics.GameSessionMetrics.LogAssistUsed(type, this, "none", 0), Scene);
        judge = new Judge(game, points, assists, questions, operations, room, timer, Scene.Log);
    }

    public const int AssistExtraTimeSeconds = Assists.ExtraSeconds;

    /// <summary>For testers: the sides play in the order in which they were set up.</summary>
    public bool BypassShufflingOfPlayersOption { get; set; }

    /// <summary>For testers: the next question is treated as its category's last one.</summary>
    public bool SetCategoryOutOfQuestion { get => questions.SetCategoryOutOfQuestion; set => questions.SetCategoryOutOfQuestion = value; }

    /// <summary>For testers: which questions are asked.</summary>
    public QuestionFilter.FilterType QuestionTypeFilter { get => questions.Filter; set => questions.Filter = value; }

    /// <summary>Shown by the testers' options; no rule reads it.</summary>
    public int FinalRoundRingsRequirement { get; set; } = 6;

    /// <summary>Null before the first game and after <see cref="FinishGame"/>.</summary>
    public GameData? GameData => game.Data;

    /// <summary>The side that the question was put to. While its answer is shown, the turn may have passed on already.</summary>
    public Player? AskedPlayer => game.Data is { } data ? data.Verdict is { } verdict && verdict.IsShown() ? game.Side(verdict.PlayerId) : data.CurrentPlayer : null;

    /// <summary>The side in turn has had its greeting, on whichever screen its turn began.</summary>
    public bool IsSideGreeted { get => game.IsSideGreeted; set => game.IsSideGreeted = value; }

    public CategoryData? CurrentCategory => game.Data?.CurrentCategory;
    public bool IsRingCategory => CurrentCategory?.IsRing ?? false;
    public int CollectedPoints => game.Data?.CurrentPlayer?.CollectedPoints ?? 0;
    public int EarnedPoints => points.AtStake;
    public int TurnTime => timer.SecondsLeft;
    public int TotalTurnTime => timer.TotalTurnTime;
    public TurnTime.Type TurnTimeType => game.Data?.TurnTimeType ?? default;
    public bool IsTurnTimeOut => TurnTime == 0;
    public bool IsTurnTimeRunning => timer.IsRunning;

    /// <summary>Seconds.</summary>
    public int SpendQuestionTime => timer.SecondsSpent;

    public PointsGameConfig? PointsGameConfig => GlobalConfigModel.GlobalConfig?.PointsGameConfig;
    public string QuestionPool => selector.LastQuestionGotFrom;
    public string QuestionPriorites => selector.QuestionPriorites;
    public int? BreakingNewsCategoryId => catalogue.GetCategoryId("category_BREAKING NEWS");

    /// <summary>Host: the age group for which the last question was drawn.</summary>
    public AgeLevel.Age? ServedAge => questions.ServedAge;

    int IRunningGame.SpentQuestionTime => SpendQuestionTime;
    int IRunningGame.AssistExtraTimeSeconds => AssistExtraTimeSeconds;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        room.OnRoomLost += ResetGame;
        room.SendTurnTimerUpdatedEvent.Received += timer.ShowHostsTick;
        room.SendSetTurnTimerEvent.Received += timer.SetSeconds;
        room.SendPointsAddedEvent.Received += points.SetTotal;
        room.SendUpdatedAssistsEvent.Received += assists.Sync;
        room.SetQuestionStatisticsEvent.Received += SetQuestionStatistics;
        onCompleted(this);
    }

    protected override void OnDestroyed()
    {
        room.OnRoomLost -= ResetGame;
        room.SendTurnTimerUpdatedEvent.Received -= timer.ShowHostsTick;
        room.SendSetTurnTimerEvent.Received -= timer.SetSeconds;
        room.SendPointsAddedEvent.Received -= points.SetTotal;
        room.SendUpdatedAssistsEvent.Received -= assists.Sync;
        room.SetQuestionStatisticsEvent.Received -= SetQuestionStatistics;
        picture.Stop();
    }

    // The game's road.

    public void CreateNewGame(GameData gameData, Action? onComplete)
    {
        game.Data = gameData;
        gameData.CurrentPlayer = null!;
        onComplete?.Invoke();
        OnGameCreated?.Invoke();
    }

    public void JoinNewGame(GameData gameData)
    {
        game.Data = gameData;
        if (room.IsHost && save.SavedGameExists())
            save.RestoreQuestions(gameData);
        gameData.CurrentPlayer = null!;
        OnGameJoined?.Invoke();
    }

    /// <summary>Takes over the room's game on a device that returns to it.</summary>
    public void SetGameData(GameData gameData)
    {
        game.Data = gameData;
        if (!room.IsHost || !room.IsGameStart || !save.SavedGameExists())
            return;
        // A host that never left has them still, and newer than its files.
        if (gameData.UnansweredQuestions is null)
            save.RestoreQuestions(gameData);
        timePlayed.Start();
    }

    public void ShufflePlayers(Action<List<Player>>? onSuccess)
    {
        if (!BypassShufflingOfPlayersOption)
        {
            var order = game.Running.Players.ToArray();
            Scene.Random.Shuffle(order);
            game.Running.Players = [.. order];
        }
        onSuccess?.Invoke(game.Running.Players);
    }

    public void SetShufflePlayers(List<Player> players) => game.Running.Players = players;

    public void StartNewGame()
    {
        ResetGame();
        timePlayed.Start();
        OnGameStarted?.Invoke();
    }

    /// <summary>The current side has won the final round.</summary>
    public void GameCompleted() => save.Together(() =>
    {
        // Only a game that nobody has won yet gives them.
        points.AddFinalRoundCompletionPoints();
        game.CurrentPlayer.IsFinalRoundWinner = true;
        turns.LeadTo(States.WinningView);
        OnGameCompleted?.Invoke();
    });

    public void FinishGame()
    {
        game.Data = null;
        OnGameFinished?.Invoke();
    }

    /// <summary>Stops what runs by itself. The game stays and can go on.</summary>
    public void ResetGame()
    {
        timer.Halt();
        timePlayed.Stop();
        picture.Stop();
    }

    // Rounds and turns. The host's screens pass a decision on within the call: the whole chain of them is one save.

    public void StartNewRound() => save.Together(turns.StartNewRound);

    /// <summary>The host has begun a round.</summary>
    public void SetStartNewRoundEvent(Player currentPlayer, bool isFinalRound)
    {
        Replace(currentPlayer);
        turns.SetCurrentPlayer(currentPlayer);
        game.Running.IsFinalRound = isFinalRound;
    }

    public void StartNewTurn() => save.Together(turns.StartNewTurn);
    public void SetCurrentPlayer(Player currentPlayer) => turns.SetCurrentPlayer(currentPlayer);
    public void SetupPlayer() => OnPlayerSet?.Invoke(game.CurrentPlayer);
    public void ContinueTurn() => save.Together(turns.ContinueTurn);

    /// <summary>Ends the turn, once for each question.</summary>
    public void TurnEnd() => save.Together(turns.TurnEnd);

    /// <inheritdoc cref="TurnEnd()"/>
    public void TurnEnd(int finalRoundId) => save.Together(() => turns.TurnEnd(finalRoundId));

    public void RoundCompleted() => turns.RoundCompleted();
    public bool IsFinalRoundActivated() => turns.IsFinalRoundActivated();
    public void StartFinalRound() => save.Together(turns.StartFinalRound);

    /// <summary>Host: the first question of an attempt is chosen. Whoever comes back from now on comes to it.</summary>
    public void FinalRoundBegun()
    {
        if (game.Data is not null)
            save.Together(() => turns.LeadTo(States.FinalRoundView));
    }

    public void FinalRoundContinued() => turns.FinalRoundContinued();
    public void SetFinalRound(bool isFinalRound) => game.Running.IsFinalRound = isFinalRound;
    public void ReconnectFinalRound() => SetFinalRound(true);

    /// <summary>Takes over the host's record of one side, but for the pictures, which don't travel.</summary>
    public void SyncPlayer(Player player)
    {
        Replace(player);
        if (game.Data is { } data)
            data.PreQuestionBonus = false;
    }

    public void SyncPlayers(List<Player> players, int currentPlayerId)
    {
        foreach (var player in players)
            Replace(player);
    }

    private void Replace(Player player)
    {
        if (game.Side(player.UserId) is not { } before)
            return;
        player.ProfileSprites = before.ProfileSprites;
        game.Running.Players[game.Running.Players.IndexOf(before)] = player;
    }

    public List<Player> GetPlayersRanking(Player? winner) => Ranking.Of(game.Running, winner, Scene.Log);

    public void GetPlayerName(int playerId, Action<string>? onSuccess, Action? onFailed)
    {
        if (game.Side(playerId) is { } side)
            onSuccess?.Invoke(side.Name);
        else
            onFailed?.Invoke();
    }

    // Category and board.

    public void SelectCategory(CategoryData category) => categories.Select(category, isRandom: false);
    public void SelectRandomCategory(CategoryData category) => categories.Select(category, isRandom: true);
    public void SelectRingCategory(CategoryData category, string ringColor) => categories.SelectRing(category, ringColor);
    public void GetRandomCategory() => categories.GetRandomCategory();
    public CategoryData? GetCategory(int categoryId) => categories.GetCategory(categoryId);
    public void ResetSelectedCategory() => game.Running.CurrentCategory = null;
    public void SetAutoRingCategory(CategoryData category, string ringColor) => categories.SetAutoRingCategory(category, ringColor);
    public void SelectBoardType(Board.Type type) => board.SelectBoardType(type);
    public void VirtualBoardIndex(int index) => board.VirtualBoardIndex(index);
    public void SetBoardPlayerMovement(bool value) => board.SetBoardPlayerMovement(value);
    public bool IsBoardAssign() => board.IsBoardAssign();
    public Board.Type GetPlayerSelectBoardType() => board.GetPlayerSelectBoardType();
    public void SetControllerView(bool isSelected, int playerId) => board.SetControllerView(isSelected, playerId);
    public bool IsControllerViewSelected(int id) => board.IsControllerViewSelected(id);

    // Questions.

    public void ChooseQuestion() => questions.ChooseQuestion();
    public void ChooseRingQuestion(string ringType, Action? onSuccess, Action? onFailed) => questions.ChooseRingQuestion(ringType, onSuccess, onFailed);

    public QuestionData? GetRingQuestionFromBank(string ringType, AgeLevel.Age age, string categoryKey, CategoryData currentCategory) =>
        questions.GetRingQuestionFromBank(ringType, age, categoryKey, currentCategory);

    /// <summary>Whether an unasked question of the type is left for the current side.</summary>
    public bool RingQuestionAvailable(string ringType) => questions.RingQuestionAvailable(ringType);

    public QuestionData? ChoosePitfallQuestion()
    {
        game.Running.Verdict = null;
        return questions.ChoosePitfallQuestion();
    }

    public void AnswerPitfallQuestion(QuestionData questionData) => questions.AnswerPitfallQuestion(questionData);
    public QuestionData? ChooseFinalRoundQuestion() => questions.ChooseFinalRoundQuestion();
    public void AddToAnsweredFinalRoundQuestions(QuestionData questionData) => judge.AddToAnsweredFinalRoundQuestions(questionData);
    public void RemoveCurrentQuestion() => questions.RemoveCurrentQuestion();

    /// <summary>Makes the host's question the current one on this device.</summary>
    /// <param name="questionData">JSON of a <see cref="QuestionData"/>.</param>
    public void AskQuestion(string questionData)
    {
        QuestionData question;
        try
        {
            question = Serialization.DeserializeObject<QuestionData>(questionData);
        }
        catch (JsonException fault)
        {
            Scene.Log.Error($"The question can't be read: {fault.Message}");
            return;
        }
        game.Running.Verdict = null;
        questions.MakeCurrent(question);
        // The share of the question before says nothing about this one.
        game.Running.questionCorrectnessData = -1;
        if (TurnTimeType is Data.TurnTime.Type.NoTimer)
            SetTurnTimer();
        Scene.Log.Information($"Ask question: {questionData}");
        OnQuestionAsked?.Invoke(question);
        LoadQuestionStatistics();
        SaveGame();
    }

    public void LoadQuestionStatistics()
    {
        if (room.IsHost && game.Data?.CurrentQuestion is { } question)
            statistics.LoadQuestionStatistics(question, room.SetQuestionStatisticsEvent.Send);
    }

    private void SetQuestionStatistics(int value)
    {
        if (game.Data is { } data)
            data.questionCorrectnessData = value;
    }

    /// <param name="onResult">Gets the picture, which is then the caller's, or none.</param>
    public void GetQuestionImage(Action<PixelPicture?> onResult) => picture.Load(onResult);

    /// <summary>Everybody leaves the current question. Takes the traces of its turn off it.</summary>
    public void CompleteQuestion()
    {
        game.Data?.Verdict?.IsOver = true;
        if (game.Data?.CurrentQuestion is not { } question)
            return;
        question.SelectedAnswer = null;
        question.Assists = new QuestionData().Assists;
        question.RemoveFiftyAssistAnswers?.Clear();
    }

    // Answers, points, rings.

    public void AnswerQuestion(string givenAnswer) => save.Together(() => judge.AnswerQuestion(givenAnswer));
    public void AnswerQuestionFromVoice(string answer) => OnAnswerFromVoice?.Invoke(answer);
    public void EndRingQuestion(bool isWinner, Action<int>? onSuccess) => save.Together(() => judge.EndRingQuestion(isWinner, onSuccess));
    public void AnswerFinalRoundQuestion(QuestionData questionData, bool isCorrect) => save.Together(() => judge.AnswerFinalRoundQuestion(questionData, isCorrect));
    public void MoveCurrentQuestionToAnswered() => judge.MoveCurrentQuestionToAnswered();
    public void MoveQuestionToAnswered(QuestionData questionData, string categoryKey) => judge.MoveQuestionToAnswered(questionData, categoryKey);
    public void AddRingCollected(int userId, string ringColor) => judge.AddRingCollected(userId, ringColor);
    public int PointsToEarn() => points.PointsToEarn();
    public void AddPoints(int amount) => points.AddPoints(amount);

    /// <summary>Acts on the host alone, and only until the game is completed.</summary>
    public void AddFinalRoundCompletionPoints() => points.AddFinalRoundCompletionPoints();

    // Assists and rewards.

    /// <summary>Whether the current side can use the assist on the current question: until it has answered, or is told that its time is up.</summary>
    /// <param name="type">One of the assist types, such as <see cref="Constants.ASSIST_SKIP"/>.</param>
    public bool IsAssistAvailable(string type) => !room.IsTimeUpShown && assists.IsAvailable(type);

    public void AssistExtraTime() => assists.AssistExtraTime();
    public void AssistSkip() => assists.AssistSkip();
    public void AssistFiftyFifty() => assists.AssistFiftyFifty();
    public void UpdateExtraTimeAssist() => assists.UpdateExtraTimeAssist();
    public void UpdateSkipAssist() => assists.UpdateSkipAssist(MoveCurrentQuestionToAnswered);
    public void UpdateFiftyFiftyAssist() => assists.UpdateFiftyFiftyAssist();
    public void AddRewardedAssists(int amount, Action? onSuccess) => assists.AddRewardedAssists(amount, onSuccess);
    public void LossAllAssists() => assists.LossAllAssists();

    public void SetPreQuestionBoost()
    {
        Scene.Log.Information("SetPreQuestionBoost");
        game.Running.PreQuestionBonus = true;
    }

    public void GoToRingQuestions()
    {
        game.Running.GoToRingBonus = true;
        OnGoToRingReward?.Invoke();
        SaveGame();
    }

    // Time.

    public int GetTotalTurnTime() => timer.TotalTurnTime;
    public void SetTurnTimer() => timer.SetTurnTimer();

    /// <summary>Host: starts the countdown, or starts it anew.</summary>
    public void StartTurnTimer() => timer.Start();

    /// <summary>Host.</summary>
    public void StopTurnTimer() => timer.Stop();

    public void GameTimeOut() => OnNextPlayerTurn?.Invoke();

    // Saving.

    /// <summary>Saves a decision of another model with what follows from it: both, or neither.</summary>
    public void SaveTogether(Action decide) => save.Together(decide);

    /// <summary>Saves a game that has started; before that it does nothing.</summary>
    public void SaveGame() => save.Save();

    public void SaveGameForReconnection() => save.SaveForReconnection();
    public bool SavedGameExists() => save.SavedGameExists();
    public bool IsGameSaved() => save.IsGameSaved();
    public void DeleteGameSave() => save.Delete();
    public void LoadGameFromSavedFile(bool isLoadForSave) => save.Load(isLoadForSave);
    public void AddNewGame(UserData? user, Action? onComplete, Action<AlertData>? onError) => record.AddNewGame(user, onComplete, onError);

    /// <summary>Reports the ended or abandoned game to the backend, from the device of its host.</summary>
    public void SaveGame(UserData? user, string hostPlayerId, Action? onComplete, Action<AlertData>? onError) =>
        record.SaveGame(user, hostPlayerId, onComplete, onError);

    public void SaveGamePerRound(UserData user, Action? onComplete, Action<string>? onError) => record.SaveGamePerRound(user, onComplete, onError);

    public void SetGoldenQuestionConfig(Action? onSuccess)
    {
        var json = Serialization.SerializeObject(GlobalConfigModel.GlobalConfig?.GoldenQuestionConfig);
        game.Running.GoldenQuestionConfig = json;
        Scene.Log.Information($"SetGoldenQUestionConfig {json}");
        SaveGame();
        onSuccess?.Invoke();
    }

    /// <summary>For testers: forgets everything about this device's user and closes the app.</summary>
    public void LogoutGame()
    {
        DeleteGameSave();
        settings.DeleteAll();
        Scene.Quit();
    }

    /// <summary>For testers: gives a side the results of the record.</summary>
    public void SetWinningTestPlayerData(Player player)
    {
        if (game.Side(player.UserId) is not { } side)
            return;
        side.CollectedPoints = player.CollectedPoints;
        side.CollectedRings = player.CollectedRings;
        side.CorrectAnswers = player.CorrectAnswers;
        side.QuestionsPlayed = player.QuestionsPlayed;
        SaveGame();
        Scene.Log.Information($"SetWinningTestPlayerData-> Name :{side.Name},Points :{side.CollectedPoints},Rings :{side.CollectedRings.Count}, "
            + $"Corrected Answer : {side.CorrectAnswers}, Total Questions Played :{side.QuestionsPlayed}");
    }
}
