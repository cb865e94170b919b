namespace Quillory.Data;

/// <summary>A game being set up, as the settings store keeps it.</summary>
public sealed class GameSetupData
{
    public int GameId;
    public string RoomName = "";
    public Players.Type PlayersType;
    public TurnTime.Type TurnTimeType = TurnTime.Type.Normal;
    public Game.Type GameType;
    public int TargetedRings;
    public bool IsBonusesActive = true;
    public List<PlayerData>? Players;
    public List<TeamInfoData>? Teams;
    public List<Player>? SelectedPlayers;
    public List<CategoryData>? Categories;
}

public static class GameSetup
{
    public const int LeastSides = 2, MostSides = 6;

    /// <summary>The wizard's steps.</summary>
    public enum State { GameType, PlayersType, GameTimer, Other }
}
