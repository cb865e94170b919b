/*
 * Lists, adds, edits and deletes the players of one account and keeps their stored pictures in
 * step with their rows. The statements name the account as well as the player, so another
 * account's player counts as not there. Add and Edit first check the request through Values; Edit
 * and Delete then ask PictureOf, which finds the old picture and refuses when the player is gone.
 * An old picture is forgotten only after the database has let go of it.
 */
using Dapper;
using Quillory.Data;
using Quillory.Services.Database;

namespace Quillory.Services.Backend;

/// <summary>The people who play at an account's table.</summary>
internal sealed class SavedPlayers(GameDatabase database, PlayerPictures pictures)
{
    /// <summary>A player's row as the app knows it.</summary>
    public const string Columns = """
        CAST(players.id AS TEXT) AS PlayerId, CAST(players.account_id AS TEXT) AS ParentId, players.first_name AS FirstName, players.last_name AS LastName,
        players.age AS Age, players.picture AS ProfilePicturePath, 1 AS Status, players.extra_time AS AddExtraTime
        """;

    public Reply List(int account, NoRequest _)
    {
        using var connection = database.Open();
        return new Reply
        {
            ["childList"] = connection.Query<PlayerData>($"SELECT {Columns} FROM players WHERE account_id = @account ORDER BY id", new { account }),
        };
    }

    public Reply Add(int account, PlayerRequest request)
    {
        // Comes first because it can refuse: no picture is kept for a request that fails these
        // checks.
        var values = Values(account, request);
        using var connection = database.Open();
        var picture = request.ProfilePic is { Length: > 0 } packed ? pictures.Keep(packed) : "";
        values.Add("picture", picture);
        connection.Execute("""
            INSERT INTO players (account_id, first_name, last_name, age, extra_time, picture)
            VALUES (@account, @first, @last, @age, @extraTime, @picture)
            """, values);
        return new Reply("Saved");
    }

    /// <summary>Without a new picture the old one stays: the app sends none when it couldn't load it.</summary>
    public Reply Edit(int account, PlayerRequest request)
    {
        var values = Values(account, request);
        using var connection = database.Open();
        // Refuses a missing player before the new picture is kept, so the update below needn't
        // count its rows.
        var old = PictureOf(connection, account, request.ChildId);
        var picture = request.ProfilePic is { Length: > 0 } packed ? pictures.Keep(packed) : old;
        values.Add("id", request.ChildId);
        values.Add("picture", picture);
        connection.Execute("""
            UPDATE players SET first_name = @first, last_name = @last, age = @age, extra_time = @extraTime, picture = @picture
            WHERE id = @id AND account_id = @account
            """, values);
        // Waits until the row names the new picture. If none was sent, both are equal and the old
        // one stays.
        if (picture != old) pictures.Forget(old);
        return new Reply { ["data"] = "Saved" };
    }

    public Reply Delete(int account, PlayerRequest request)
    {
        using var connection = database.Open();
        // Must be read now, as the path goes with the row.
        var picture = PictureOf(connection, account, request.ChildId);
        using (var transaction = connection.BeginTransaction())
        {
            // The player goes first because the next statement counts who is left, which relies on
            // the team_members rows going with their player. A team of two then counts 1 and is
            // deleted; a team of three counts 2 and stays.
            connection.Execute("DELETE FROM players WHERE id = @ChildId AND account_id = @account", new { request.ChildId, account }, transaction);
            // One alone is no team.
            connection.Execute("DELETE FROM teams WHERE account_id = @account AND (SELECT count(*) FROM team_members WHERE team_id = teams.id) < 2", new { account }, transaction);
            transaction.Commit();
        }
        // Only after the commit: a deletion that is rolled back still needs its picture.
        pictures.Forget(picture);
        return new Reply { ["data"] = "Deleted" };
    }

    /// <summary>
    /// No row gives null and so the refusal. A player without a picture has "" in the row and
    /// passes.
    /// </summary>
    private static string PictureOf(Microsoft.Data.Sqlite.SqliteConnection connection, int account, int id) =>
        connection.QuerySingleOrDefault<string>("SELECT picture FROM players WHERE id = @id AND account_id = @account", new { id, account })
        ?? throw new Refusal("This player isn't there any more.");

    /// <summary>
    /// Returns DynamicParameters so that the callers can add the picture and the id to the shared
    /// values. The last name may be null, the first name may not.
    /// </summary>
    private static DynamicParameters Values(int account, PlayerRequest request)
    {
        if (!Enum.IsDefined((AgeLevel.Age)request.AgeId)) throw new Refusal("We don't know this age group.");
        return new DynamicParameters(new
        {
            account,
            first = Texts.Needed(request.FirstName, "The first name"),
            last = Texts.Bounded(request.LastName),
            age = request.AgeId,
            extraTime = request.AddExtraTime,
        });
    }
}
