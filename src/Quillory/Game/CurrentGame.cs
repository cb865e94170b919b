using Quillory.Data;

namespace Quillory.Play;

/// <summary>The game on this device, shared by the classes that hold its rules.</summary>
internal sealed class CurrentGame
{
    public GameData? Data { get; set; }

    /// <summary>Somebody has won it.</summary>
    public bool IsCompleted { get; set; }

    public GameData Running => Data ?? throw new InvalidOperationException("There is no game.");
    public Player CurrentPlayer => Running.CurrentPlayer;
    public bool IsPointsGame => Data?.GameType is Game.Type.Points;
    public string CategoryKey => Data?.CurrentCategory?.Category ?? "";

    public Player? Side(int userId) => Data?.Players?.Find(side => side.UserId == userId);

    /// <summary>Changes the side whose turn it is, and its entry in the list of sides.</summary>
    /// <remarks>They are two objects where the current side came from the host by itself.</remarks>
    public void ChangeCurrentSide(Action<Player> change)
    {
        if (Data?.CurrentPlayer is not { } current)
            return;
        change(current);
        if (Side(current.UserId) is { } entry && !ReferenceEquals(entry, current))
            change(entry);
    }

    /// <summary>Makes the current side one object with its entry again after the game was read from a text.</summary>
    public void JoinCurrentSideToItsEntry()
    {
        if (Data is not { CurrentPlayer: { } current, Players: { } sides })
            return;
        var place = sides.FindIndex(side => side.UserId == current.UserId);
        if (place >= 0)
            sides[place] = current;
    }
}
