/*
 * Holds the SQL that builds the database, one step for each version. GameDatabase.Prepare takes
 * the file's user_version as the index of the first step to run, and stores version + 1 in the
 * same transaction as the step: a new file at 0 gets both steps, one at 1 just the second, and a
 * step that fails leaves file and version as they were. New steps therefore go at the end; one
 * inserted or removed further up would make existing files skip or repeat a step.
 */
namespace Quillory.Services.Database;

/// <summary>
/// Deleting an account takes its tokens, players, teams, games and asked questions along, and
/// through these the team members, sides and golden questions; the cascades work because
/// GameDatabase turns foreign keys on in its connection string. A side_id has no such reference, as
/// games.type decides whether it is a player or a team, so sides outlive a deleted player. Support
/// requests, counters and the push tables name no account and stay. The upserts of DocumentStore
/// and PushMessages need the primary and unique keys here: without them a repeated insert would add
/// a second row.
/// </summary>
internal static class Schema
{
    /// <summary>What each version added. A step that was once released stays as it is: people's files went through it.</summary>
    public static readonly string[] Steps =
    [
        """
        CREATE TABLE accounts (
            id INTEGER PRIMARY KEY AUTOINCREMENT, device_hash TEXT NOT NULL, created INTEGER NOT NULL,
            first_name TEXT, last_name TEXT, email TEXT, dob TEXT, postcode TEXT, telephone TEXT,
            country_code TEXT, country_id INTEGER, place_of_purchase TEXT, hear_from TEXT, marketing INTEGER, marketing_sms INTEGER);

        CREATE TABLE tokens (
            id INTEGER PRIMARY KEY, hash TEXT NOT NULL UNIQUE, use INTEGER NOT NULL,
            account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE, subject TEXT NOT NULL, issued INTEGER NOT NULL);
        CREATE INDEX tokens_of_holder ON tokens (account_id, use, subject);

        CREATE TABLE players (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            first_name TEXT NOT NULL, last_name TEXT, age INTEGER NOT NULL, extra_time INTEGER NOT NULL, picture TEXT NOT NULL DEFAULT '');
        CREATE INDEX players_of_account ON players (account_id);

        CREATE TABLE teams (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            name TEXT NOT NULL, logo INTEGER NOT NULL);
        CREATE TABLE team_members (
            id INTEGER PRIMARY KEY, team_id INTEGER NOT NULL REFERENCES teams ON DELETE CASCADE,
            player_id INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, UNIQUE (team_id, player_id));

        -- type 1: the sides are players; 2: they are teams. winner is 0 until the game is complete.
        CREATE TABLE games (
            id INTEGER PRIMARY KEY AUTOINCREMENT, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            type INTEGER NOT NULL, created INTEGER NOT NULL, winner INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE game_sides (
            game_id INTEGER NOT NULL REFERENCES games ON DELETE CASCADE, side_id INTEGER NOT NULL,
            asked INTEGER NOT NULL DEFAULT 0, correct INTEGER NOT NULL DEFAULT 0, seconds INTEGER NOT NULL DEFAULT 0, rings TEXT NOT NULL DEFAULT '',
            PRIMARY KEY (game_id, side_id)) WITHOUT ROWID;

        -- category 0 is the final round.
        CREATE TABLE asked_questions (
            id INTEGER PRIMARY KEY, account_id INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
            category_id INTEGER NOT NULL, question_id INTEGER NOT NULL, UNIQUE (account_id, category_id, question_id));

        CREATE TABLE golden_questions (
            game_id INTEGER PRIMARY KEY REFERENCES games ON DELETE CASCADE, question_id INTEGER NOT NULL, prize INTEGER NOT NULL,
            answer TEXT, code TEXT NOT NULL DEFAULT '', claim TEXT);

        CREATE TABLE support_requests (id INTEGER PRIMARY KEY, received INTEGER NOT NULL, request TEXT NOT NULL);

        CREATE TABLE counters (
            collection TEXT NOT NULL, document TEXT NOT NULL, field TEXT NOT NULL, value INTEGER NOT NULL,
            PRIMARY KEY (collection, document, field)) WITHOUT ROWID;

        CREATE TABLE push_messages (sequence INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE);
        CREATE TABLE push_devices (device_hash TEXT PRIMARY KEY, seen INTEGER NOT NULL) WITHOUT ROWID;
        """,
        // Without these, each of many accounts looks through what belongs to all.
        """
        CREATE INDEX tokens_by_age ON tokens (issued);
        CREATE INDEX games_of_account ON games (account_id);
        CREATE INDEX teams_of_account ON teams (account_id);
        CREATE INDEX teams_of_player ON team_members (player_id);
        """,
    ];
}
