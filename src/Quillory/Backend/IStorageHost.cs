namespace Quillory.Backend;

/// <summary>Fetches a file of the storage host.</summary>
public interface IStorageHost
{
    /// <param name="done">Called once, in the scene, however it ends.</param>
    void Get(string url, Action<StorageReply> done);
}

/// <param name="Content">None when the request failed.</param>
/// <param name="Error">Why it failed, for the log.</param>
public sealed record StorageReply(byte[]? Content, string? Error);
