using Quillory.Data;

// Not Quillory.Game: that would hide the records' type Game from every namespace below Quillory.
namespace Quillory.Play;

// What the rules of a game hear from and ask of the models beside them; each of those models implements its own.

/// <summary>The room in which the game is played.</summary>
public interface IGameRoom
{
    /// <summary>This device made the room and decides.</summary>
    bool IsHost { get; }

    bool IsGameStart { get; }

    /// <summary>This device's id, also outside of a room.</summary>
    string MyUserId { get; }

    string RoomName { get; }

    /// <summary>This device left the room or lost the connection to it.</summary>
    event Action? OnRoomLost;

    // From the host to every device, itself included.
    event Action<int>? SendTurnTimerUpdatedEvent;
    event Action<int>? SendSetTurnTimerEvent;
    event Action<int>? SendPointsAddedEvent;
    event Action<Player>? SendUpdatedAssistsEvent;
    event Action<int>? SetQuestionStatisticsEvent;

    /// <summary>A device asks for the turn's countdown to stop (true) or to start.</summary>
    event Action<bool>? UpdateTurnTimerEvent;

    void SendAnswerResult(AnswerResultData result);
    void SetQuestionStatistics(int value);
}

/// <summary>The record with which a device returns to its game.</summary>
public interface IReconnection
{
    /// <summary>Empty without a record in memory.</summary>
    string HostPlayerId { get; }

    void InitReconnectData(string hostState, string roomName, string hostPlayerId);
    void SetReconnectPlayers(Dictionary<int, string> remotePlayers);
    void ClearReconnectData();
}

/// <summary>The host's files with the pools of questions, which the saved game leaves out.</summary>
public interface IQuestionRecovery
{
    void SaveQuestionsIds(GameData gameData);

    /// <summary>Throws when a file that it needs is missing or damaged.</summary>
    void RestoreQuestionsContentFromSavedFiles(GameData gameData);
}

/// <summary>One draw of a question.</summary>
/// <param name="CategoryKey">Whose pools to draw from; null for the final round's.</param>
/// <param name="RingType">Null for a normal question.</param>
/// <param name="HighestPriorityChance">Percent.</param>
public sealed record QuestionDraw(
    GameData Game,
    string? CategoryKey,
    AgeLevel.Age IdealAge,
    string? RingType,
    QuestionSorting.SortingType Sorting,
    QuestionFilter.FilterType Filter,
    int HighestPriorityChance,
    int LowerPriorityDepth);

/// <summary>Chooses questions. It leaves the pools as they are, but for questions that are in one twice.</summary>
public interface IQuestionSelector
{
    /// <summary>"unanswered", "spentMinusAnswered", "spent", "answered" or "None".</summary>
    string LastQuestionGotFrom { get; }

    string QuestionPriorites { get; }

    void SetAlternativeAgeGroups(AgeLevel.Age idealAgeGroup);

    /// <summary>Null when there is no question left at all.</summary>
    QuestionData? GetQuestion(QuestionDraw draw);
}

/// <summary>Fetches the game's banks of questions. Each load ends in exactly one of its callbacks.</summary>
public interface IQuestionBanks
{
    void LoadQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError);
    void LoadFinalRoundQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError);
    void SortSequentialQuestions(GameData gameData);
}

public interface IQuestionStatistics
{
    /// <param name="onLoaded">Gets the percentage of right answers, -1 while too few are known.</param>
    void LoadQuestionStatistics(QuestionData question, Action<int> onLoaded);
}

public interface ICatalogueItems
{
    /// <summary>Null when the catalogue has no such item.</summary>
    int? GetCategoryId(string category);
}

public interface IAccount
{
    UserData? User { get; }
}

public interface IRoundSaving
{
    /// <summary>The region wants the game's record after every round.</summary>
    bool IsEnableSaveRoundGameDetails();
}

public interface IDie
{
    /// <summary>Acts on the host alone.</summary>
    void ResetRollADiceResult();
}
