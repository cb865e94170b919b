/*
 * Lists, adds, changes and deletes the teams of an account, each with two to four of its players.
 * Add and Update write the team's row first and then its members through SetMembers, all in one
 * transaction, so a refusal on the way leaves the stored team as it was. MembersOf reads the
 * players back in the order of their team_members rows and also serves Statistics.
 */
using Dapper;
using Microsoft.Data.Sqlite;
using Quillory.Data;
using Quillory.Services.Database;

namespace Quillory.Services.Backend;

internal sealed class SavedTeams(GameDatabase database)
{
    public Reply List(int account, NoRequest _)
    {
        using var connection = database.Open();
        // One query fetches the members of all the teams. A lookup answers an unknown key with an
        // empty sequence, so a team without rows gets an empty list.
        var members = MembersOf(connection, account);
        var teams = connection.Query<TeamInfoData>(
            "SELECT id AS Id, account_id AS UserId, name AS TeamName, logo AS LogoId FROM teams WHERE account_id = @account ORDER BY id", new { account }).ToList();
        foreach (var team in teams)
            team.TeamPlayers = [.. members[team.Id]];
        return new Reply { ["data"] = teams };
    }

    /// <summary>The members of every team of an account, in the order in which they were picked.</summary>
    public static ILookup<int, TeamMembersData> MembersOf(SqliteConnection connection, int account) =>
        connection.Query<TeamMembersData, PlayerData, TeamMembersData>($"""
            SELECT team_members.team_id AS UserTeamId, team_members.player_id AS UserChildId, team_members.id AS Id, {SavedPlayers.Columns}
            FROM team_members JOIN players ON players.id = team_members.player_id WHERE players.account_id = @account ORDER BY team_members.id
            """, (member, player) =>
            {
                // Dapper cuts each row at PlayerId: the columns before it fill the member, the
                // rest the player. SavedPlayers.Columns must therefore begin with PlayerId.
                member.PlayerData = player;
                return member;
            }, new { account }, splitOn: "PlayerId").ToLookup(member => member.UserTeamId);

    public Reply Add(int account, TeamRequest request)
    {
        var name = Texts.Needed(request.TeamName, "The team's name");
        using var connection = database.Open();
        using var transaction = connection.BeginTransaction();
        // RETURNING gives the new team's number, which its members need.
        var id = connection.ExecuteScalar<int>(
            "INSERT INTO teams (account_id, name, logo) VALUES (@account, @name, @LogoId) RETURNING id", new { account, name, request.LogoId }, transaction);
        SetMembers(connection, transaction, account, id, request.UserList);
        transaction.Commit();
        return new Reply { ["data"] = "Saved" };
    }

    public Reply Update(int account, TeamRequest request)
    {
        // Needed even when the stored name is to stay: a request without a name is refused either
        // way.
        var name = Texts.Needed(request.TeamName, "The team's name");
        using var connection = database.Open();
        using var transaction = connection.BeginTransaction();
        // A null TeamNameUpdate doesn't equal '0' and so takes the new name. Expect also proves
        // that the team belongs to the account, which the next statement relies on because it
        // names only the team.
        Expect(connection.Execute("UPDATE teams SET name = CASE @TeamNameUpdate WHEN '0' THEN name ELSE @name END, logo = @LogoId WHERE id = @TeamId AND account_id = @account",
            new { request.TeamNameUpdate, name, request.LogoId, request.TeamId, account }, transaction));
        // The members are replaced as a whole, so the new list also sets their order.
        connection.Execute("DELETE FROM team_members WHERE team_id = @TeamId", new { request.TeamId }, transaction);
        SetMembers(connection, transaction, account, request.TeamId, request.UserList);
        transaction.Commit();
        return new Reply { ["data"] = "Saved" };
    }

    public Reply Delete(int account, TeamRequest request)
    {
        using var connection = database.Open();
        Expect(connection.Execute("DELETE FROM teams WHERE id = @TeamId AND account_id = @account", new { request.TeamId, account }));
        return new Reply { ["data"] = "Deleted" };
    }

    /// <summary>
    /// Takes the number of rows a statement changed. Zero means that the team is gone or belongs to
    /// another account.
    /// </summary>
    private static void Expect(int changed)
    {
        if (changed == 0) throw new Refusal("This team isn't there any more.");
    }

    private static void SetMembers(SqliteConnection connection, SqliteTransaction transaction, int account, int team, string? list)
    {
        // Repeated numbers count once: 7, 7 and 9 make a team of two, but 7 and 7 are refused.
        var players = IdList.Read(list).Distinct().ToList();
        if (players.Count is < 2 or > 4) throw new Refusal("A team has two to four players.");
        // The SELECT finds no row for a player who is missing or belongs to another account, so
        // nothing is inserted and the count is 0. The exception leaves the transaction
        // uncommitted, and disposing of it takes back the members already written.
        foreach (var player in players)
            if (connection.Execute("INSERT INTO team_members (team_id, player_id) SELECT @team, id FROM players WHERE id = @player AND account_id = @account",
                    new { team, player, account }, transaction) == 0)
                throw new Refusal("A player of this team isn't there any more.");
    }
}
