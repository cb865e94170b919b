/*
 * Registers a game when it starts and takes in its results while it runs. Add creates the row and
 * its sides and issues the game token; Save then updates those rows and passes the questions heard
 * to AskedQuestions. Each works in one transaction, so a refusal or an error halfway leaves
 * nothing behind.
 */
using Dapper;
using Quillory.Data;
using Quillory.Services.Database;
using Quillory.Services.Tokens;

namespace Quillory.Services.Backend;

/// <summary>The record of every game: who played, how well, and who won.</summary>
internal sealed class Games(GameDatabase database, AskedQuestions asked, TokenStore tokens, TimeProvider clock)
{
    public Reply Add(int account, AddGameRequest request)
    {
        if (request.GameType is not (1 or 2)) throw new Refusal("We don't know this kind of game.");
        using var connection = database.Open();
        using var transaction = connection.BeginTransaction();
        // Read before the insert, or the new game would be the first of the three. The latest game
        // comes first, and 0 means that no winner has been saved.
        var winners = connection.Query<int>("SELECT winner FROM games WHERE account_id = @account ORDER BY id DESC LIMIT 3", new { account }, transaction).ToList();
        var id = connection.ExecuteScalar<int>("INSERT INTO games (account_id, type, created) VALUES (@account, @GameType, @now) RETURNING id",
            new { account, request.GameType, now = clock.GetUtcNow().ToUnixTimeSeconds() }, transaction);
        connection.Execute("INSERT INTO game_sides (game_id, side_id) VALUES (@id, @side)",
            IdList.Read(request.UserList).Distinct().Take(6).Select(side => new { id, side }), transaction);
        transaction.Commit();
        // Winners 5, 5, 5 set both flags. With 5, 5 only lastGameComplete is true, as three games
        // are needed, and with 0, 5, 5 neither is.
        return new Reply
        {
            ["gameId"] = id,
            ["sessionToken"] = tokens.Issue(TokenUse.Game, new TokenHolder(account, id.ToString())),
            ["lastGameComplete"] = winners is [not 0, ..],
            ["isWinnerLastThreeGames"] = winners is [not 0, _, _] && winners.Distinct().Count() == 1,
        };
    }

    /// <summary>The whole record so far. It may come twice or late: numbers only grow, and a won game stays won.</summary>
    public Reply Save(int account, SaveGameRequest request)
    {
        // Checked before anything is written, because the loops below read the members of each
        // entry.
        if ((request.Child ?? []).Concat<object?>(request.Category ?? []).Contains(null))
            throw new BadHttpRequestException("An entry of the record is null.");
        using var connection = database.Open();
        using var transaction = connection.BeginTransaction();
        // The update counts the row even if the winner stays the same, so 0 rows means that this
        // account has no such game. A missing winner is written as 0 and leaves the game open for
        // a later one.
        if (connection.Execute("UPDATE games SET winner = CASE winner WHEN 0 THEN @winner ELSE winner END WHERE id = @GameId AND account_id = @account",
                new { winner = request.Winner ?? 0, request.GameId, account }, transaction) == 0)
            throw new Refusal("This game was never registered.");
        // The CASE sees the value of asked from before this update. If 12 are stored and a late
        // record brings 9, both 12 and the rings saved with it stay. A side that Add didn't
        // register matches no row and is ignored.
        connection.Execute("""
            UPDATE game_sides SET asked = max(asked, @QuestionPlayed), correct = max(correct, @Correct), seconds = max(seconds, @TimeConsumed),
                rings = CASE WHEN @QuestionPlayed >= asked THEN @rings ELSE rings END
            WHERE game_id = @GameId AND side_id = @Id
            """, (request.Child ?? []).Select(side => new
        {
            request.GameId,
            side.Id,
            side.QuestionPlayed,
            side.Correct,
            side.TimeConsumed,
            rings = Texts.Bounded(side.Rings) ?? "",
        }), transaction);
        foreach (var category in request.Category ?? [])
            asked.Add(transaction, account, category.CategoryId, category.Questions);
        asked.Add(transaction, account, AskedQuestions.FinalRound, request.FinalRound?.Questions);
        // Results and heard questions become visible together.
        transaction.Commit();
        return new Reply { ["data"] = "Saved" };
    }
}
