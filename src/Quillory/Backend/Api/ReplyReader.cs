using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quillory.Backend;

/// <summary>Makes records of what the backend answers.</summary>
internal static class ReplyReader
{
    private static readonly JsonSerializer Serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        DateParseHandling = DateParseHandling.None,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
    });

    public static JToken Parse(string text)
    {
        // A name that looks like a date stays a name.
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JToken.ReadFrom(reader);
    }

    public static T Read<T>(JToken? data) =>
        data is null ? throw new InvalidDataException("The reply holds no data.")
        : data.ToObject<T>(Serializer) ?? throw new InvalidDataException($"The reply holds no {typeof(T).Name}.");
}
