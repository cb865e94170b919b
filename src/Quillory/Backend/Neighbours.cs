using Quillory.Data;

namespace Quillory.Backend;

// What the backend's side of the app hears from and asks of the models beside it; each of those models implements its own.

public interface IRegions
{
    event Action<string>? OnLanguageUpdated;

    /// <summary>The region before, and the new one.</summary>
    event Action<string, string>? OnRegionUpdated;

    int GetRegionId(string countryCode);
}

public interface ILogin
{
    event Action? OnSuccessLogin;
    event Action<ApiModel.RegisterUserResponse>? OnUserRegistered;
}

public interface IPushReceiver
{
    void OnMessageReceived(object sender, PushMessage message);
    void OnTokenReceived(object sender, string token);
}

public interface ICategoryChoice
{
    /// <summary>The categories of the game being set up came from the random choice.</summary>
    bool UsedRandomSelection { get; }

    void SetRemoteConfigSorting(string sorting);
}

public interface IRunningGame
{
    event Action<Player, int>? OnCorrectAnswer;
    event Action<Player, int>? OnWrongAnswer;
    event Action? OnGameStarted;
    event Action? OnGameCompleted;

    GameData? GameData { get; }

    /// <summary>Seconds left.</summary>
    int TurnTime { get; }

    /// <summary>Seconds spent on the current question.</summary>
    int SpentQuestionTime { get; }

    /// <summary>What the extra-time assist adds.</summary>
    int AssistExtraTimeSeconds { get; }
}

public interface IGameSetup
{
    GameSetupData GameSetupData { get; }
}

public interface IRoom
{
    bool IsHost { get; }

    /// <summary>Game player ids with the devices that hold them; null when the room has none.</summary>
    Dictionary<int, string>? GetRemotePlayers();
}

public interface IFinalRound
{
    event Action<bool>? OnCompletedQuestion;
    FinalRoundData? FinalRoundData { get; }
}

public interface ISharing
{
    event Action? OnShareCode;
}
