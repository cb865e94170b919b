/*
 * Holds the team being made or edited and talks to the backend about teams. CreateNewTeam or
 * SelectTeam comes first; naming and picking then change CurrentTeam and PickedPlayers, and
 * AddTeam or EditTeam sends both. Saving and deleting answer through the events, whereas the list
 * methods answer through their callbacks.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Setup;

/// <remarks>Teams: a name and two to four of the saved players.</remarks>
public sealed partial class PlayersModel
{
    /// <summary>
    /// Raised by a new name and by a pick that really changes the list, but not by creating,
    /// selecting or clearing.
    /// </summary>
    public event Action<TeamInfoData>? OnCurrentTeamDataUpdated;
    public event Action? OnTeamSelected;
    public event Action? OnTeamAdded;
    public event Action? OnTeamEdited;
    public event Action? OnTeamDeleted;

    /// <summary>The team being made or edited: a saved one is the record of the list that it was chosen from.</summary>
    public TeamInfoData CurrentTeam { get; private set; } = new();

    /// <summary>The current team isn't saved yet.</summary>
    public bool NewTeam { get; private set; }

    /// <summary>The current team's players, as they were picked.</summary>
    public List<PlayerData> PickedPlayers { get; } = [];

    /// <summary>Leaves the picked players to the caller.</summary>
    public void CreateNewTeam()
    {
        CurrentTeam = new TeamInfoData { TeamName = "", TeamPlayers = [] };
        NewTeam = true;
    }

    public void SelectTeam(TeamInfoData team)
    {
        // The picks belong to the team before. Those of the selected team are not filled in from
        // its record, so they must be picked afterwards.
        PickedPlayers.Clear();
        (CurrentTeam, NewTeam) = (team, false);
        // Comes last, so that listeners find the new team and an empty list of picks.
        OnTeamSelected?.Invoke();
    }

    public void SetTeamName(string teamName)
    {
        // Writes into the record itself, so a list holding the same object sees the name before it
        // is saved. Only leading spaces go: "  Owls " becomes "Owls ".
        CurrentTeam.TeamName = teamName.TrimStart();
        OnCurrentTeamDataUpdated?.Invoke(CurrentTeam);
    }

    public void PickPlayer(PlayerData playerData)
    {
        // Compares ids, because a list that was read anew has other objects for the same players.
        // A second pick changes nothing and raises no event.
        if (PickedPlayers.Exists(player => player.PlayerId == playerData.PlayerId))
            return;
        PickedPlayers.Add(playerData);
        OnCurrentTeamDataUpdated?.Invoke(CurrentTeam);
    }

    public void UnPickPlayer(PlayerData playerData)
    {
        if (PickedPlayers.RemoveAll(player => player.PlayerId == playerData.PlayerId) > 0)
            OnCurrentTeamDataUpdated?.Invoke(CurrentTeam);
    }

    /// <summary>
    /// Raises no event; a screen that shows the picks has to refresh itself.
    /// </summary>
    public void ClearPickedPlayers() => PickedPlayers.Clear();

    public void AddTeam(UserData user) =>
        ApiModel.AddTeam(new() { Id = user.UserId, TeamName = CurrentTeam.TeamName, LogoId = "0", UserList = ApiModel.GetPlayersList(PickedPlayers) },
            response => Succeed("Team added", response.Message, OnTeamAdded),
            error => Fail("Failed to add team", error, ErrorCodes.AddTeam, OnError));

    /// <summary>
    /// The caller must say whether the name changed, since SetTeamName has already overwritten the
    /// old one. The whole list of picks is sent, not just the differences.
    /// </summary>
    public void EditTeam(UserData user, bool TeamNameChanged) =>
        ApiModel.UpdateTeam(new()
        {
            Id = user.UserId, TeamId = CurrentTeam.Id, TeamName = CurrentTeam.TeamName, TeamNameUpdate = TeamNameChanged ? "1" : "0",
            LogoId = "0", UserList = ApiModel.GetPlayersList(PickedPlayers),
        },
            response => Succeed("Team edited", response.Message, OnTeamEdited),
            error => Fail("Failed to edit team", error, ErrorCodes.UpdateTeam, OnError));

    /// <summary>
    /// CurrentTeam stays as it is after success, so listeners of OnTeamDeleted can still read which
    /// team it was.
    /// </summary>
    public void DeleteTeam(UserData user) =>
        ApiModel.DeleteTeam(new() { Id = user.UserId, TeamId = CurrentTeam.Id },
            response => Succeed("Team deleted", response.Message, OnTeamDeleted),
            error => Fail("Failed to delete team", error, ErrorCodes.DeleteTeam, OnError));

    /// <summary>The teams with their names, in the backend's order.</summary>
    public void GetTeamsData(int userId, Action<List<TeamInfoData>> onTeamInfoData, Action<string> onError) =>
        ApiModel.GetTeamInfo(new() { UserId = userId }, response =>
        {
            foreach (var team in response.TeamInfo)
                team.DisplayName = SideNames.OfTeam(team.TeamName);
            onTeamInfoData(response.TeamInfo);
        }, onError);

    /// <summary>The teams with their results, the best first.</summary>
    public void GetTeamsDataAndStats(int userId, Action<List<TeamInfoData>> onTeamsData, Action<AlertData> onError) =>
        GetTeamsData(userId, teams => GetRanking(userId, Constants.TEAM, ranking =>
        {
            // Reached only when both requests, teams and then ranking, have succeeded; if either
            // fails, onError is called instead of onTeamsData.
            Scene.Log.Information($"GetTeamsDataAndStats: Got {ranking.Count} team stats");
            foreach (var team in teams)
            {
                // The id decides, and the name is tried only when no entry has that id. Without
                // either match the team keeps null for its results.
                team.TeamStatsData = ranking.Find(stats => stats.TeamId == team.Id) ?? ranking.Find(stats => stats.UserName == team.TeamName);
                Scene.Log.Information($"Team {team.Id}: Stats found = {team.TeamStatsData is not null}");
            }
            // A team without results ranks below one with no wins: 0, none and 3 wins come out as
            // 3, 0, none. Equal teams keep the backend's order, as the sort is stable.
            onTeamsData(BestFirst(teams, team => team.TeamStatsData));
        }, onError), error => Fail("Failed to get teams", error, ErrorCodes.GetTeamInfo, onError));
}
