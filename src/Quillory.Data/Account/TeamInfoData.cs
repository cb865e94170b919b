/*
 * Maps a saved team and its member links to and from JSON, and lets the team stand as a side of a
 * game just as a saved player does. Fields with a key travel in JSON; the ignored ones are filled
 * at run time and lost when the record is serialized.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>A saved team of the account.</summary>
public sealed class TeamInfoData : ISavedSide
{
    [JsonProperty("user_id")] public int UserId;
    [JsonProperty("teamName")] public string? TeamName;
    [JsonProperty("logoId")] public int LogoId;
    [JsonProperty("id")] public int Id;
    /// <summary>
    /// Stays null when the JSON lacks the key, which differs from an empty list, so check before
    /// looping.
    /// </summary>
    [JsonProperty("user_team_childs")] public List<TeamMembersData>? TeamPlayers;
    [JsonIgnore] public PlayerStatsData? TeamStatsData;

    [JsonIgnore] public string? DisplayName { get; set; }
    [JsonIgnore] public CharacterData.CharacterName CharacterName { get; set; } = CharacterData.CharacterName.Unselected;
    [JsonIgnore] public int AssistAmount { get; set; } = 1;
    /// <summary>
    /// The invariant culture keeps the id's text independent of the device's language: Id 12 gives
    /// "12".
    /// </summary>
    string ISavedSide.SideId => Id.ToString(CultureInfo.InvariantCulture);
}

public sealed class TeamMembersData
{
    [JsonProperty("user_team_id")] public int UserTeamId;
    /// <summary>The member's <see cref="PlayerData.PlayerId"/>, here as a number.</summary>
    [JsonProperty("user_child_id")] public int UserChildId;
    [JsonProperty("id")] public int Id;
    [JsonProperty("user_childs")] public PlayerData? PlayerData;
}
