using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>A saved team of the account.</summary>
public sealed class TeamInfoData
{
    [JsonProperty("user_id")] public int UserId;
    [JsonProperty("teamName")] public string? TeamName;
    [JsonProperty("logoId")] public int LogoId;
    [JsonProperty("id")] public int Id;
    [JsonProperty("user_team_childs")] public List<TeamMembersData>? TeamPlayers;
    [JsonIgnore] public CharacterData.CharacterName CharacterName = CharacterData.CharacterName.Unselected;
    /// <summary>Assists of each type that the team gets when a game starts.</summary>
    [JsonIgnore] public int AssistAmount = 1;
    [JsonIgnore] public string? DisplayName;
    [JsonIgnore] public PlayerStatsData? TeamStatsData;
}

public sealed class TeamMembersData
{
    [JsonProperty("user_team_id")] public int UserTeamId;
    /// <summary>The member's <see cref="PlayerData.PlayerId"/>, here as a number.</summary>
    [JsonProperty("user_child_id")] public int UserChildId;
    [JsonProperty("id")] public int Id;
    [JsonProperty("user_childs")] public PlayerData? PlayerData;
}
