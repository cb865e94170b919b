using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Services.Hosting;
using Quillory.Services.Tokens;

namespace Quillory.Services.Hosted;

/// <summary>What the apps report, one line each, to be read by people: events.log in the services' data folder.</summary>
internal sealed partial class EventLog(ServicesFolder data, TimeProvider clock)
{
    private const long LargestFile = 10 << 20;
    private const string Private =
        @"(?:\w*token|\w*email\w*|(?:discount|prize)?code|dob|dateOfBirth|\w*phone\w*|address\w*|city|postcode|(?:first|last|user|player|display)_?name|profilePic\w*|device_uid)";

    private readonly Lock gate = new();
    private readonly string path = data.PathOf("events.log");

    public void Event(string device, HostedEvent entry) =>
        Write(device, $"{Plain(entry.Name)} {string.Join(' ', entry.Parameters.Select(Text))}");

    public void Property(string device, UserProperty property) => Write(device, $"is {Text(new EventParameter(property.Key, property.Value))}");

    private static string Text(EventParameter parameter) =>
        $"{Plain(parameter.Name)}={(PrivateName().IsMatch(parameter.Name) ? "***" : PrivateMember().Replace(JsonConvert.SerializeObject(parameter.Value), "$1***"))}";

    /// <summary>A name can't begin a line of its own.</summary>
    private static string Plain(string name) => NoWord().Replace(name, "_");

    private void Write(string device, string text)
    {
        // The device's id is half of a login: a few letters of its hash tell two devices apart.
        var line = $"{clock.GetLocalNow().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)} {Secrets.Hash(device)[..6]} {text}\n";
        lock (gate)
        {
            if (new FileInfo(path) is { Exists: true, Length: > LargestFile })
                File.Move(path, path + ".old", overwrite: true);
            File.AppendAllText(path, line);
        }
    }

    [GeneratedRegex($"^{Private}$", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex PrivateName();

    /// <summary>In a record that stands as JSON text in a value.</summary>
    [GeneratedRegex($$"""(\\"{{Private}}\\":)(?:\\".*?(?<!\\\\)\\"|[^,}\\]+)""", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex PrivateMember();

    [GeneratedRegex(@"[^\w.:-]")]
    private static partial Regex NoWord();
}
