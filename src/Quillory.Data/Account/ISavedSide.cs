namespace Quillory.Data;

/// <summary>A saved player or team of the account: each can be a side of a game.</summary>
public interface ISavedSide
{
    /// <summary>Tells it from the account's others of its kind.</summary>
    string SideId { get; }

    string? DisplayName { get; }

    /// <summary>Chosen anew for each game, like the assists.</summary>
    CharacterData.CharacterName CharacterName { get; set; }

    /// <summary>Assists of each type that the side gets when a game starts.</summary>
    int AssistAmount { get; set; }
}
