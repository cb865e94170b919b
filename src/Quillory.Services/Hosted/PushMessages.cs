/*
 * Hands each device the messages that it hasn't confirmed yet. After first gives new files in the
 * folder a sequence number, then moves the device's mark up to the message it names, and returns
 * what lies beyond the mark. Marks and numbers live in the database, the contents stay in the
 * files and are read anew on each call. TokenOf and IsTokenOf tie a device to its token without
 * storing it.
 */
using System.Security.Cryptography;
using System.Text;
using Dapper;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Services.Database;
using Quillory.Services.Hosting;
using Quillory.Services.Tokens;

namespace Quillory.Services.Hosted;

/// <summary>Messages to every device: each JSON file that somebody puts into the folder "push" is one, named by its file.</summary>
internal sealed class PushMessages(ServicesFolder data, GameDatabase database, ILogger<PushMessages> log)
{
    /// <summary>
    /// In bytes: 64 &lt;&lt; 10 is 65,536. Larger files are passed over without a warning.
    /// </summary>
    private const int Longest = 64 << 10;

    private readonly string folder = data.FolderOf("push");
    private readonly byte[] key = KeyOf(data);

    /// <summary>Made from the device's id and a key of this machine: the same each time, and kept nowhere.</summary>
    public string TokenOf(string device) => Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(device)));

    /// <summary>
    /// The comparison takes the same time wherever two tokens of equal length differ, so its
    /// duration doesn't tell how much of a guess was right.
    /// </summary>
    public bool IsTokenOf(string device, string? token) =>
        token is not null && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(TokenOf(device)), Encoding.UTF8.GetBytes(token));

    /// <summary>A message that the device names has arrived: neither it nor an earlier one comes again, even after a restart.</summary>
    public IReadOnlyList<PushMessage> After(string device, string id)
    {
        using var connection = database.Open();
        Collect(connection);
        var hash = Secrets.Hash(device);
        // An unknown id counts as 0, and max keeps the mark from moving back: a device at 5 that
        // names message 3 stays at 5. SQLite needs "WHERE true" to tell the upsert's ON CONFLICT
        // from a join's ON.
        connection.Execute("""
            INSERT INTO push_devices (device_hash, seen) SELECT @hash, coalesce((SELECT sequence FROM push_messages WHERE id = @id), 0) WHERE true
            ON CONFLICT DO UPDATE SET seen = max(seen, excluded.seen)
            """, new { hash, id });
        // Files that are gone, too large or unreadable come back as null, and OfType drops them.
        return [.. connection.Query<string>(
                "SELECT id FROM push_messages WHERE sequence > (SELECT seen FROM push_devices WHERE device_hash = @hash) ORDER BY sequence", new { hash })
            .Select(Read).OfType<PushMessage>()];
    }

    private void Collect(Microsoft.Data.Sqlite.SqliteConnection connection)
    {
        // The oldest file is numbered first, but a number once given stays: a file added later
        // comes after those already known, however old its date.
        var names = new DirectoryInfo(folder).GetFiles("*.json").OrderBy(file => file.LastWriteTimeUtc).Select(file => Path.GetFileNameWithoutExtension(file.Name)).ToList();
        // The count spares a write when all names are known. Otherwise all are offered, and IGNORE
        // passes over the known ones.
        if (names.Count > connection.ExecuteScalar<int>("SELECT count(*) FROM push_messages WHERE id IN @names", new { names }))
            connection.Execute("INSERT OR IGNORE INTO push_messages (id) VALUES (@name)", names.Select(name => new { name }));
    }

    private PushMessage? Read(string id)
    {
        var file = new FileInfo(Path.Join(folder, id + ".json"));
        if (!file.Exists || file.Length > Longest)
            return null;
        try
        {
            var message = JObject.Parse(File.ReadAllText(file.FullName));
            // Replaces any id in the file, because the device names this one in its next call and
            // it has to match the table.
            message[nameof(PushMessage.Id)] = id;
            return message.ToObject<PushMessage>();
        }
        catch (Exception fault) when (fault is Newtonsoft.Json.JsonException or IOException)
        {
            log.LogWarning("Push message {Id} can't be read: {Message}", id, fault.Message);
            return null;
        }
    }

    private static byte[] KeyOf(ServicesFolder data)
    {
        var path = data.PathOf("push.key");
        // Written once and then reused: with another key, tokens that devices already hold would
        // no longer match.
        if (!File.Exists(path))
            WholeFile.Write(path, RandomNumberGenerator.GetBytes(32));
        return File.ReadAllBytes(path);
    }
}
