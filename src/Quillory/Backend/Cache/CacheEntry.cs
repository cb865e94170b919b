namespace Quillory.Backend;

/// <summary>One cached file.</summary>
public sealed class CacheEntry
{
    public string Key = "";
    /// <summary>Where below the storage host it came from.</summary>
    public string Path = "";
    /// <summary>Null when the server sent none.</summary>
    public string? ETag;
    public string Filename = "";
    /// <summary>Bytes; null in lists that were written before there was this field.</summary>
    public long? Size;
}
