using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>A short game between the choice of the category and the question. The host runs it, every device shows it.</summary>
/// <remarks>It is initialised, started, updated any number of times, ended (the result shows) and completed (its screen closes).</remarks>
public interface IBonusModel : IBonusGame, IModel
{
    event Action? OnBonusGameStarted;
    event Action? OnBonusGameUpdated;

    /// <summary>The game's name where its chances are set: "spinToWin".</summary>
    string Id { get; }

    /// <summary>The game's name in the record with which devices return.</summary>
    string BonusType { get; }

    /// <summary>This device runs the game.</summary>
    bool IsHost { get; }

    /// <summary>What the game is played with in this turn.</summary>
    BonusConfigBase ConfigOf(GlobalConfig config, GameData game);

    /// <summary>Host: makes the game's state and opens it on every device.</summary>
    /// <param name="playerId">The side whose turn it is.</param>
    void InitBonus(BonusConfigBase bonusConfig, bool isHost, int playerId);

    /// <summary>Takes up the game in which this device left.</summary>
    void SetGameData(BonusGameData gameData, bool isHost);

    // The host's steps; other devices may call them, and nothing happens.

    void StartBonusGame();
    void UpdateBonusGame();
    void EndBonusGame();

    /// <summary>The result has been seen.</summary>
    void CompleteBonus();

    /// <summary>The room is left: nothing goes on.</summary>
    void Reset();
}
