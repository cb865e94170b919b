using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>Keeps large files of the storage host on the device. Each use asks the host whether the copy still holds.</summary>
/// <remarks>The list of entries on the disk is the only one: it is read anew for every question.</remarks>
public sealed class WebFileCache : SceneObject, IWebFileCache
{
    private readonly WebClient client;

    public WebFileCache(IHttp http) => client = new WebClient(http, Life);

    /// <summary>Folder of the files and of their list.</summary>
    public string RootPath { get; set; } = "";

    /// <summary>Name of the list without ".json".</summary>
    public string CacheName { get; set; } = "";

    private DataFolder Folder => new(RootPath);
    private string ListName => CacheName + ".json";

    /// <summary>Brings the local address of the file, after a download when the copy is missing or old.</summary>
    public void GetFile(string key, string baseUrl, string path, Action<string> onLocalUrl, Action<string> onError)
    {
        var url = baseUrl + path;
        Scene.Log.Information($"Getting file from {url}");
        if (!IsSafeName(key + Path.GetExtension(path)))
        {
            onError($"No file can be named after key {key}");
            return;
        }
        if (!HasKey(key))
        {
            Scene.Log.Information($"Entry not found for key {key}");
            Download(key, url, path, onLocalUrl, onError);
            return;
        }
        Scene.Log.Information($"Entry found for key {key}");
        client.GetRemoteFileETag(url, tag =>
        {
            if (FindByKey(key) is not { } entry)
                onError($"No cache entry for key {key}");
            else if (entry.Path == path && entry.ETag == tag && IsWhole(entry))
            {
                Scene.Log.Information($"Entry is up to date for key {key}");
                Answer(key, onLocalUrl, onError);
            }
            else
            {
                Scene.Log.Information($"Entry is not up to date for key {key}");
                Delete(key);
                Download(key, url, path, onLocalUrl, error => onError($"{error} {url}"));
            }
        }, error => onError($"{error} getting etag for {url}"));
    }

    private void Download(string key, string url, string path, Action<string> onLocalUrl, Action<string> onError)
    {
        // Swept at the next start if this run ends before the file has its own name.
        var download = Folder.PathOf($"{Guid.NewGuid():N}{WholeFile.Ending}");
        client.DownloadFile(url, download, tag =>
        {
            Add(new CacheEntry { Key = key, Path = path, ETag = tag, Filename = FreeName(key, path) }, download);
            Answer(key, address =>
            {
                Scene.Log.Information($"Entry saved for key {key} at {address}");
                onLocalUrl(address);
            }, onError);
        }, onError);
    }

    private void Answer(string key, Action<string> onLocalUrl, Action<string> onError)
    {
        if (GetLocalUrl(key) is { } address)
            onLocalUrl(address);
        else
            onError($"No local url for key {key}");
    }

    /// <summary>Newest first; an entry that can't be read is left out.</summary>
    public List<CacheEntry> LoadEntries()
    {
        var entries = new List<CacheEntry>();
        try
        {
            foreach (var item in Folder.Has(ListName) ? ReplyReader.Parse(Folder.ReadText(ListName)) : new JArray())
                if (ReadEntry(item) is { Key.Length: > 0 } entry && IsSafeName(entry.Filename))
                    entries.Add(entry);
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Scene.Log.Error($"Can't load cache entries: {fault.Message}");
        }
        return entries;
    }

    private CacheEntry? ReadEntry(JToken item)
    {
        try
        {
            return ReplyReader.Read<CacheEntry>(item);
        }
        catch (Exception fault)
        {
            Scene.Log.Error(fault.Message);
            return null;
        }
    }

    public void SaveEntries(List<CacheEntry> entries)
    {
        try
        {
            Folder.Write(ListName, Serialization.SerializeObject(entries) + "\n");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Error($"Can't save file to local storage: {fault.Message}");
        }
    }

    /// <summary>Takes the downloaded file over, unless the key has one by now.</summary>
    public void Add(CacheEntry entry, string download)
    {
        try
        {
            if (HasKey(entry.Key))
            {
                File.Delete(download);
                return;
            }
            entry.Size = new FileInfo(download).Length;
            File.Move(download, Folder.PathOf(entry.Filename), overwrite: true);
            SaveEntries([entry, .. LoadEntries()]);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Error(fault.Message);
        }
    }

    public void Delete(string key)
    {
        var entries = LoadEntries();
        if (entries.Find(entry => entry.Key == key) is not { } found)
            return;
        entries.Remove(found);
        SaveEntries(entries);
        try
        {
            Folder.Delete(found.Filename);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Error(fault.Message);
        }
    }

    public CacheEntry? FindByKey(string key) => LoadEntries().Find(entry => entry.Key == key);
    public bool HasKey(string key) => FindByKey(key) is not null;
    public int Count() => LoadEntries().Count;

    public string? GetLocalUrl(string key)
    {
        if (FindByKey(key) is { } entry)
            return $"file://{RootPath}/{entry.Filename}";
        Scene.Log.Information($"No cache entry for key {key}");
        return null;
    }

    private bool IsWhole(CacheEntry entry)
    {
        var file = new FileInfo(Folder.PathOf(entry.Filename));
        return file.Exists && (entry.Size is null || entry.Size == file.Length);
    }

    /// <summary>The key in small letters with the path's ending; numbered when another key has taken that name.</summary>
    private string FreeName(string key, string path)
    {
        var taken = LoadEntries().Where(entry => entry.Key != key).Select(entry => entry.Filename).ToHashSet(StringComparer.OrdinalIgnoreCase);
        var (name, ending) = (key.ToLowerInvariant(), Path.GetExtension(path));
        var result = name + ending;
        for (var number = 2; taken.Contains(result); number++)
            result = $"{name}-{number}{ending}";
        return result;
    }

    /// <summary>Names come from outside and must stay in the folder; what ends in ".json" there is the app's own.</summary>
    private static bool IsSafeName(string? name) =>
        name is { Length: > 0 }
        && !name.Contains("..", StringComparison.Ordinal)
        && name.IndexOfAny(['/', '\\', ':', '*', '?', '"', '<', '>', '|', '\0']) < 0
        && !name.EndsWith(".json", StringComparison.OrdinalIgnoreCase);
}
