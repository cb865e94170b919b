/*
 * Adds up the finished figures in game_sides for each player or team of an account, the most wins
 * first. Of picks the query by the request's type; both queries share Sums, and Teams adds the
 * players from SavedTeams.MembersOf. The inner joins and the condition on asked leave out whoever
 * hasn't been asked a question.
 */
using Dapper;
using Quillory.Data;
using Quillory.Services.Database;

namespace Quillory.Services.Backend;

/// <summary>How the account's players and teams have done, for those who have played.</summary>
internal sealed class Statistics(GameDatabase database)
{
    /// <summary>
    /// In SQLite a comparison is 1 or 0, so its sum counts the wins: for side 5, the winners 5, 8
    /// and 5 give 2. A game whose winner is null adds nothing.
    /// </summary>
    private const string Sums = """
        count(*) AS GamePlayed, sum(games.winner = game_sides.side_id) AS Wins,
        sum(game_sides.asked) AS QuestionsAskedCount, sum(game_sides.correct) AS QuestionCorrect
        """;

    public Reply Of(int account, StatisticsRequest request) => request.Type switch
    {
        Constants.PLAYER => Players(account),
        Constants.TEAM => Teams(account),
        _ => throw new Refusal("There are statistics of players and of teams."),
    };

    private Reply Players(int account)
    {
        using var connection = database.Open();
        // A side_id is a player's number in games of type 1 and a team's in type 2. Without the
        // condition on the type, player 4 would also collect the games of team 4.
        var statistics = connection.Query<PlayerStatsData>($"""
            SELECT players.id AS UserChildId, players.account_id AS UserId, players.first_name AS UserName, players.picture AS ProfilePicture,
                CASE players.age WHEN 1 THEN 'JUNIOR' WHEN 2 THEN 'TEEN' WHEN 3 THEN 'ADULT' ELSE 'UNKNOWN' END AS Age, {Sums}
            FROM players JOIN game_sides ON game_sides.side_id = players.id JOIN games ON games.id = game_sides.game_id
            WHERE players.account_id = @account AND games.account_id = @account AND games.type = 1 AND game_sides.asked > 0
            GROUP BY players.id ORDER BY Wins DESC, players.id
            """, new { account });
        return new Reply { ["data"] = statistics };
    }

    private Reply Teams(int account)
    {
        using var connection = database.Open();
        var members = SavedTeams.MembersOf(connection, account);
        var statistics = connection.Query<PlayerStatsData>($"""
            SELECT teams.id AS TeamId, teams.account_id AS UserId, teams.name AS UserName, {Sums}
            FROM teams JOIN game_sides ON game_sides.side_id = teams.id JOIN games ON games.id = game_sides.game_id
            WHERE teams.account_id = @account AND games.account_id = @account AND games.type = 2 AND game_sides.asked > 0
            GROUP BY teams.id ORDER BY Wins DESC, teams.id
            """, new { account }).ToList();
        foreach (var team in statistics)
            team.Players = [.. members[team.TeamId].Select(member => member.PlayerData!)];
        return new Reply { ["data"] = statistics };
    }
}
