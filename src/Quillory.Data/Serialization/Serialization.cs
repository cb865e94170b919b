using System.Diagnostics;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>The records as text or bytes and back, as they are stored and as they travel.</summary>
/// <remarks>
/// Nothing is caught here: what cannot be read is an error of the caller's.
/// Where an operation takes a <c>log</c>, that is where its lines of information go.
/// </remarks>
public static class Serialization
{
    private static readonly JsonSerializerSettings Plain = new()
    {
        // Records tell their dates by their types: a player's name that looks like a date stays as it is.
        DateParseHandling = DateParseHandling.None,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
    };

    private static readonly JsonSerializerSettings WithoutLoops = new(Plain)
    {
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
    };

    private static readonly JsonSerializerSettings WithTypeNames = new()
    {
        DateParseHandling = DateParseHandling.None,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        TypeNameHandling = TypeNameHandling.All,
        SerializationBinder = new RecordNames(typeof(GameData), typeof(ReconnectData)),
    };

    public static string Serialize(GameData gameData, Action<string>? log = null)
    {
        log?.Invoke("[Serialization] Serialize GameData starts");
        var started = Stopwatch.GetTimestamp();
        var json = Write(gameData, WithTypeNames);
        log?.Invoke($"[Serialization] Serialize GameData finished: {(long)Stopwatch.GetElapsedTime(started).TotalMilliseconds} ms");
        return json;
    }

    public static GameData Deserialize(string json, Action<string>? log = null)
    {
        log?.Invoke("[Serialization] Deserialize GameData");
        return Read<GameData>(json, WithTypeNames);
    }

    public static byte[] SerializeAndCompress(GameData gameData, Action<string>? log = null)
    {
        log?.Invoke("[Serialization] SerializeAndCompress GameData");
        return TextCompression.Compress(Serialize(gameData, log));
    }

    public static GameData DecompressAndDeserialize(byte[]? bytes, Action<string>? log = null)
    {
        log?.Invoke("[Serialization] DecompressAndDeserialize GameData");
        return Deserialize(Decompress(bytes), log);
    }

    public static byte[] SerializePlayerData(Player player) => TextCompression.Compress(SerializeObject(player));
    public static Player DeserializePlayerData(byte[]? bytes) => DeserializeObject<Player>(Decompress(bytes));

    public static string SerializeReconnectData(ReconnectData reconnectData) => Write(reconnectData, WithoutLoops);

    /// <summary>Reads the record with type names, too: a room that was made again from a saved game holds them.</summary>
    public static ReconnectData DeserializeReconnectData(string json) => Read<ReconnectData>(json, WithTypeNames);

    public static string SerializeObject(object? record) => Write(record, Plain);
    public static T DeserializeObject<T>(string json) => Read<T>(json, WithoutLoops);

    /// <summary>For log lines: a loop is left out instead of being an error.</summary>
    public static string SerializeForDebugging(object? record) => Write(record, WithoutLoops);

    public static Dictionary<string, List<int>> DeserializeCategoriesWithIds(string json) => DeserializeObject<Dictionary<string, List<int>>>(json);
    public static Dictionary<string, string> CategoryWithRawString(string json) => DeserializeObject<Dictionary<string, string>>(json);
    public static List<QuestionData> CategoryAllQuestions(string json) => DeserializeObject<List<QuestionData>>(json);
    public static List<int> GetIDs(string json) => DeserializeObject<List<int>>(json);

    public static GlobalConfig DeserializeGlobalConfig(string json, Action<string>? log = null)
    {
        log?.Invoke("[Serialization] Deserialize GlobalConfig");
        return DeserializeObject<GlobalConfig>(json);
    }

    private static string Decompress(byte[]? bytes) =>
        TextCompression.Decompress(bytes) ?? throw new InvalidDataException("The compressed record is damaged.");

    private static string Write(object? record, JsonSerializerSettings settings)
    {
        var text = new StringWriter(new StringBuilder(4096), CultureInfo.InvariantCulture);
        JsonSerializer.Create(settings).Serialize(text, record);
        return text.ToString();
    }

    private static T Read<T>(string json, JsonSerializerSettings settings)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        var record = JsonSerializer.Create(settings).Deserialize<T>(reader);
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment)
                throw new JsonSerializationException("More text follows the record.");
        return record ?? throw new JsonSerializationException($"The text holds no {typeof(T).Name}.");
    }
}
