using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>A saved player of the account.</summary>
public sealed class PlayerData
{
    /// <summary>The backend's decimal id.</summary>
    [JsonProperty("id")] public string PlayerId = null!;
    /// <summary>The owning account.</summary>
    [JsonProperty("user_id")] public string? ParentId;
    [JsonProperty("firstName")] public string? FirstName;
    [JsonProperty("lastName")] public string? LastName;
    [JsonProperty("age")] public AgeLevel.Age Age;
    [JsonProperty("profilePic")] public string? ProfilePicturePath;
    [JsonProperty("status")] public int Status;
    [JsonProperty("AddExtraTime")] public bool AddExtraTime;
    /// <summary>The loaded picture: the drawing layer's, which this library doesn't know.</summary>
    [JsonIgnore] public object? ProfilePicture;
    [JsonIgnore] public CharacterData.CharacterName CharacterName = CharacterData.CharacterName.Unselected;
    /// <summary>Assists of each type that the player gets when a game starts.</summary>
    [JsonIgnore] public int AssistAmount = 1;
    [JsonIgnore] public PlayerStatsData? PlayerStatsData;
    [JsonIgnore] public string? DisplayName;
}
