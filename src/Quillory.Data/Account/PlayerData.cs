using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>A saved player of the account.</summary>
public sealed class PlayerData : ISavedSide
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
    [JsonIgnore] public PlayerStatsData? PlayerStatsData;

    [JsonIgnore] public string? DisplayName { get; set; }
    [JsonIgnore] public CharacterData.CharacterName CharacterName { get; set; } = CharacterData.CharacterName.Unselected;
    [JsonIgnore] public int AssistAmount { get; set; } = 1;
    string ISavedSide.SideId => PlayerId;
}
