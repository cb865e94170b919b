/*
 * Fixes the texts by which devices find the same room property; constants are copied into the
 * assemblies that use them, so a changed value needs those rebuilt and misses entries written
 * under the old text.
 */
namespace Quillory.Data;

/// <summary>Keys of the room's properties.</summary>
public static class PhotonData
{
    public const string hostStateKey = "HostState";
    public const string hostKey = "Host";
    public const string turnPlayerId = "TurnPlayerId";
    public const string finalRoundTimer = "FinalRoundTimer";
    public const string compressedGameData = "CompressedGameData";
    public const string reconnectGameData = "ReconnectGameData";
    public const string remotePlayers = "RemotePlayers";
    public const string onlinePlayers = "OnlinePlayers";
    public const string selectedPlayers = "SelectedPlayers";
    public const string currentQuestion = "CurrentQuestion";
    public const string goldenQuestionTimer = "GoldenQuestionTimer";
    public const string goldenQuestionConfig = "GoldenQuestionConfig";
}

public static class PhotonRegion
{
    /// <summary>
    /// Numbered by place from ASIA at 0, so a code inserted earlier shifts those behind it.
    /// </summary>
    public enum RegionCode { ASIA, AU, CAE, CN, EU, IN, JP, RU, RUE, ZA, SA, KR, TR, US, USW }
}
