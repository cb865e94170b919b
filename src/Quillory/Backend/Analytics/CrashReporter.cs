namespace Quillory.Backend;

/// <summary>What a report of a crash or by a user tells about the run.</summary>
public sealed class CrashReporter
{
    private readonly Dictionary<string, string> metadata = [];

    public IReadOnlyDictionary<string, string> UserMetadata => metadata;

    public void SetUserMetadata(string key, string value) => metadata[key] = value;
}
