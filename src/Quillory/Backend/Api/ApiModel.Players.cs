/*
 * Manages the account's players and teams on the backend and fetches their statistics. The
 * operations pass their request to Call, which posts it and reads the envelope into the response
 * class; GetPlayers builds its record by hand, because its list lies elsewhere in the reply. No
 * player or team is cached here, so after a change the caller fetches the list again to see the
 * result. A team names its members in one string of ids, which GetPlayersList makes from the
 * loaded players.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillory.Data;

namespace Quillory.Backend;

/// <summary>The account's saved players and teams, and their statistics.</summary>
public sealed partial class ApiModel
{
    /// <summary>
    /// AddPlayerResponse declares a message but no id, so the new player's id has to come from a
    /// later GetPlayers.
    /// </summary>
    public void AddPlayer(AddPlayerRequest request, Action<AddPlayerResponse>? Response, Action<string>? OnError) =>
        Call("users/addUserV2", request, Response, OnError);

    /// <summary>
    /// The order of the assignments matters: Read throws when the envelope is null, so the lines
    /// after it can use the envelope without a check. The exception becomes OnError in Call. Status
    /// and message turn null if they are objects or arrays, where a direct cast would throw.
    /// </summary>
    public void GetPlayers(GetPlayersRequest request, Action<GetPlayersResponse>? Response, Action<string>? OnError) =>
        Call("users/getChildListV2", request, (_, envelope) => new GetPlayersResponse
        {
            // The list stands beside the status, not in the inner data.
            ResponseData = ReplyReader.Read<GetPlayersResponse.Data>(envelope),
            Status = (string?)(envelope!["status"] as JValue),
            Message = (string?)(envelope["message"] as JValue),
        }, Response, OnError);

    /// <summary>
    /// The request can't say which members have changed, so the caller fills in the whole player
    /// and not just the edited part.
    /// </summary>
    public void EditPlayer(EditPlayerRequest request, Action<EditPlayerResponse>? Response, Action<string>? OnError) =>
        Call("users/editChildUserV2", request, Response, OnError);

    public void DeletePlayer(DeletePlayerRequest request, Action<DeletePlayerResponse>? Response, Action<string>? OnError) =>
        Call("users/deleteChildUser", request, Response, OnError);

    /// <summary>
    /// GetPlayersList joins the ids with commas and no spaces: players 4 and 9 give "4,9", and an
    /// empty list gives an empty string.
    /// </summary>
    public void AddTeam(AddTeamRequest request, Action<AddTeamResponse>? Response, Action<string>? OnError) =>
        Call("user_games/addTeam", request, Response, OnError);

    /// <summary>
    /// Nothing here compares the new name with the old one, so the caller has to work out
    /// TeamNameUpdate before the call.
    /// </summary>
    public void UpdateTeam(UpdateTeamRequest request, Action<UpdateTeamResponse>? Response, Action<string>? OnError) =>
        Call("user_games/updateTeam", request, Response, OnError);

    public void DeleteTeam(DeleteTeamRequest request, Action<DeleteTeamResponse>? Response, Action<string>? OnError) =>
        Call("user_games/deleteTeam", request, Response, OnError);

    public void GetTeamInfo(GetTeamInfoRequest request, Action<GetTeamInfoResponse>? Response, Action<string>? OnError) =>
        Call("user_games/getTeamInfoV3", request, Response, OnError);

    /// <summary>
    /// One endpoint gives the statistics of players and of teams; the request's Type chooses
    /// between them.
    /// </summary>
    public void GetPlayerStats(GetPlayerStatsRequest request, Action<GetPlayerStatsResponse>? Response, Action<string>? OnError) =>
        Call("user_games/getPlayersStatsV4", request, Response, OnError);

    /// <summary>The ids as a team's request lists them.</summary>
    public static string GetPlayersList(List<PlayerData> players) => string.Join(',', players.Select(player => player.PlayerId));

    /// <summary>
    /// Json.NET gives members without an Order the value -1, so Order = 1 puts these shared ones
    /// behind those of the subclass: userParentId or childId comes first, then the names and the
    /// rest. A shared member added without it would move ahead of them.
    /// </summary>
    public abstract class PlayerRequest : RequestData
    {
        [JsonProperty("firstName", Order = 1)] public string? FirstName;
        [JsonProperty("lastName", Order = 1)] public string? LastName;
        /// <summary>Name of the <see cref="AgeLevel.Age"/>.</summary>
        [JsonProperty("age", Order = 1)] public string? Age;
        [JsonProperty("profilePic", Order = 1)] public string? ProfilePic;
        /// <summary>Number of the same <see cref="AgeLevel.Age"/>.</summary>
        [JsonProperty("age_id", Order = 1)] public int AgeId;
        /// <summary>The account's region code.</summary>
        [JsonProperty("country", Order = 1)] public string? Country;
        [JsonProperty("country_id", Order = 1)] public int CountryId;
        [JsonProperty("AddExtraTime", Order = 1)] public bool AddExtraTime;
    }

    public sealed class AddPlayerRequest : PlayerRequest
    {
        /// <summary>The account.</summary>
        [JsonProperty("userParentId")] public int Id;
    }

    public sealed class AddPlayerResponse : ResponseData
    {
        [JsonProperty("message")] public string? Message;
    }

    public sealed class GetPlayersRequest : RequestData
    {
        [JsonProperty("userParentId")] public int UserId;
    }

    public sealed class GetPlayersResponse : ResponseData
    {
        [JsonProperty("data")] public Data? ResponseData;
        [JsonProperty("message")] public string? Message;

        /// <summary>
        /// GetPlayers reads this from the whole envelope, so childList is looked for beside the
        /// status. If the key is missing the list stays empty and the call still succeeds; an
        /// explicit JSON null replaces the list with null.
        /// </summary>
        public sealed class Data
        {
            [JsonProperty("childList")] public List<PlayerData> Players = [];
        }
    }

    public sealed class EditPlayerRequest : PlayerRequest
    {
        [JsonProperty("childId")] public int PlayerId;
    }

    /// <summary>
    /// The text comes from data here, as in the replies to deleting a player and to changing a
    /// team, but from message in AddPlayerResponse. The key follows the endpoint, not the name of
    /// the field.
    /// </summary>
    public sealed class EditPlayerResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    /// <summary>
    /// The player's id is the one member declared here, whereas DeleteTeamRequest names the account
    /// as well.
    /// </summary>
    public sealed class DeletePlayerRequest : RequestData
    {
        [JsonProperty("childId")] public int PlayerId;
    }

    public sealed class DeletePlayerResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    public sealed class AddTeamRequest : RequestData
    {
        /// <summary>The account.</summary>
        [JsonProperty("userId")] public int Id;
        [JsonProperty("teamName")] public string? TeamName;
        [JsonProperty("logoId")] public string? LogoId;
        /// <summary>From <see cref="GetPlayersList"/>.</summary>
        [JsonProperty("userList")] public string? UserList;
    }

    public sealed class AddTeamResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    public sealed class UpdateTeamRequest : RequestData
    {
        /// <summary>The account.</summary>
        [JsonProperty("userId")] public int Id;
        [JsonProperty("teamName")] public string? TeamName;
        [JsonProperty("logoId")] public string? LogoId;
        /// <summary>From <see cref="GetPlayersList"/>.</summary>
        [JsonProperty("userList")] public string? UserList;
        [JsonProperty("teamId")] public int TeamId;
        /// <summary>"1" when the name has changed, else "0".</summary>
        [JsonProperty("teamNameUpdate")] public string? TeamNameUpdate;
    }

    public sealed class UpdateTeamResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    public sealed class DeleteTeamRequest : RequestData
    {
        /// <summary>The account.</summary>
        [JsonProperty("userId")] public int Id;
        [JsonProperty("teamId")] public int TeamId;
    }

    public sealed class DeleteTeamResponse : ResponseData
    {
        [JsonProperty("data")] public string? Message;
    }

    public sealed class GetTeamInfoRequest : RequestData
    {
        [JsonProperty("userId")] public int UserId;
    }

    /// <summary>
    /// The envelope's data is the list itself, so the common reading is enough. It is read as a
    /// whole: one team that can't be read ends the call in OnError.
    /// </summary>
    public sealed class GetTeamInfoResponse : ResponseData
    {
        [JsonProperty("message")] public string? Message;
        [JsonProperty("data")] public List<TeamInfoData> TeamInfo = [];
    }

    public sealed class GetPlayerStatsRequest : RequestData
    {
        [JsonProperty("userId")] public int UserId;
        /// <summary><see cref="Terms.PLAYER"/> or <see cref="Terms.TEAM"/>.</summary>
        [JsonProperty("type")] public string? Type;
    }

    /// <summary>
    /// Players and teams arrive in the same list type, so the caller has to remember which Type it
    /// asked for. Without data the list stays empty.
    /// </summary>
    public sealed class GetPlayerStatsResponse : ResponseData
    {
        [JsonProperty("message")] public string? Message;
        [JsonProperty("data")] public List<PlayerStatsData> PlayersStats = [];
    }
}
