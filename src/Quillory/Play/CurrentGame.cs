using Quillory.Data;

namespace Quillory.Play;

/// <summary>The game on this device, shared by the classes that hold its rules.</summary>
internal sealed class CurrentGame
{
    public GameData? Data { get; set => (field, IsForgotten) = (value, false); }

    /// <summary>It was left for good: nothing that still runs may save it again.</summary>
    public bool IsForgotten { get; set; }

    /// <summary>The side in turn has had its greeting, on whichever screen its turn began.</summary>
    public bool IsSideGreeted { get; set; }

    public GameData Running => Data ?? throw new InvalidOperationException("There is no game.");
    public Player CurrentPlayer => Running.CurrentPlayer;
    public bool IsPointsGame => Data?.GameType is Game.Type.Points;
    public string CategoryKey => Data?.CurrentCategory?.Category ?? "";

    public Player? Side(int userId) => Data?.Players?.Find(side => side.UserId == userId);
}
