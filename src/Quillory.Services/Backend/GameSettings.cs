using System.Collections.Concurrent;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Services.Content;
using Quillory.Services.Hosting;

namespace Quillory.Services.Backend;

/// <summary>The settings of the game as people edit them in content/config: a change counts from the next request on.</summary>
internal sealed class GameSettings(ContentFolder content, ServiceOptions options)
{
    private readonly LiveFile<JObject> common = new(content.PathOf("config", "game.json"), Parse);
    private readonly ConcurrentDictionary<string, LiveFile<JObject>> translations = new();
    private readonly LiveFile<ServiceContent> services = new(content.PathOf("config", "services.json"),
        text => Parse(text).ToObject<ServiceContent>()!);

    public ServiceContent Services => services.Value;

    public IReadOnlyList<RegionConfig> Regions => common.Value["regionsConfig"]!.ToObject<List<RegionConfig>>()!;

    public Reply Config(ConfigRequest request, HttpContext context) => new() { ["data"] = For(request.RegionId, context.Request.Host.Host) };

    public Reply General(NoRequest _)
    {
        var gates = common.Value["versionGate"]!.ToObject<List<VersionGate>>()!;
        return new Reply
        {
            ["data"] = new
            {
                country = Regions.Select(region => new { name = region.Name, language = region.Language, id = region.Id }),
                version = gates.Select(gate => new { device = gate.Device, gameVersion = gate.GameVersion, message = gate.Message, heading = gate.Heading }),
            },
        };
    }

    /// <summary>The message of the day; an app shows nothing when it has no text.</summary>
    public Reply Message(MessageRequest _)
    {
        var message = Services.Message;
        return new Reply { ["data"] = new { heading = message.Heading, message = message.Message, file = message.File, messageType = message.MessageType, id = message.Id } };
    }

    /// <summary>The whole tree for a region; an unknown one gets the first region's.</summary>
    public JObject For(int regionId, string host = "localhost")
    {
        var language = LanguageOf(Regions.FirstOrDefault(region => region.Id == regionId)?.Language);
        var tree = (JObject)common.Value.DeepClone();
        var translation = content.PathOf("config", $"game.{language}.json");
        if (File.Exists(translation))
            tree.Merge(translations.GetOrAdd(translation, path => new LiveFile<JObject>(path, Parse)).Value,
                new JsonMergeSettings { MergeArrayHandling = MergeArrayHandling.Merge });
        var pages = new ServiceSettings("", PagesPort: options.PagesPort, Host: host).Pages;
        foreach (var text in tree.Descendants().OfType<JValue>().Where(value => value.Type == JTokenType.String).ToList())
            text.Value = InLanguage((string)text.Value!).Replace("{pages}", pages);
        // The game does without a video that isn't there; an address of one would make it ask again and again.
        foreach (var video in tree.Descendants().OfType<JValue>().Where(value => value.Value is string path && path.EndsWith(".mp4") && !File.Exists(content.PathOf("media", path))).ToList())
            video.Value = null;
        foreach (var entry in tree["howToPlayConfig"]!.Where(entry => !File.Exists(content.PathOf("media", (string?)entry["video"]))).ToList())
            entry.Remove();
        return tree;

        // A film that nobody has made in this language yet is shown in English.
        string InLanguage(string text) => text.Replace("{language}", language) is var path && path != text && path.EndsWith(".mp4") && !File.Exists(content.PathOf("media", path))
            ? text.Replace("{language}", Languages.English)
            : path;
    }

    /// <summary>A language counts once it has its documents.</summary>
    private string LanguageOf(string? region) =>
        Languages.Of(region) is var language && File.Exists(content.PathOf("media", "documents", language, "rules.pdf")) ? language : Languages.English;

    private static JObject Parse(string text) => JObject.Parse(text, new JsonLoadSettings { CommentHandling = CommentHandling.Ignore });
}
