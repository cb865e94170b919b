namespace Quillory.Backend;

/// <summary>Keeps large files of the storage host on the device and asks before each use whether they are still the newest.</summary>
public interface IWebFileCache
{
    /// <summary>Ends in exactly one of the callbacks: a file:// address, or why there is none.</summary>
    void GetFile(string key, string baseUrl, string path, Action<string> onLocalUrl, Action<string> onError);
}
