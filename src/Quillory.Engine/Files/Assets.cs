namespace Quillory.Engine.Files;

/// <summary>The read-only files that ship with the game, by key.</summary>
/// <remarks>A key is a file's way below the folder without its ending, as in "Videos/Default/Splash". Case does not count;
/// a key with an ending names just that file.</remarks>
public sealed class Assets
{
    private readonly Dictionary<string, string> files = new(StringComparer.OrdinalIgnoreCase);
    private readonly Worker worker;

    /// <param name="folders">Searched in this order; a missing one holds nothing. Subfolders may stand here, too:
    /// their files are then also found without the folder's name.</param>
    public Assets(Worker worker, params IEnumerable<string> folders)
    {
        this.worker = worker;
        foreach (var folder in folders.Where(Directory.Exists))
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                var key = Path.GetRelativePath(folder, file).Replace('\\', '/');
                files.TryAdd(key, file);
                files.TryAdd(Path.ChangeExtension(key, null), file);
            }
    }

    /// <summary>The assets folder beside the program, or the repository's when the program was built in one.</summary>
    public static string? FindFolder(string? start = null)
    {
        for (var folder = new DirectoryInfo(start ?? AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Join(folder.FullName, "assets")))
                return Path.Join(folder.FullName, "assets");
        return null;
    }

    public string? PathOf(string key) => files.GetValueOrDefault(key);

    /// <summary>Reads an asset on the spot.</summary>
    /// <param name="read">Makes the asset of its file's path.</param>
    public AssetHandle<T> LoadNow<T>(string key, Func<string, T> read) where T : class
    {
        var handle = new AssetHandle<T>(key);
        var (value, error) = Read(key, read);
        handle.Arrive(value, error, done: null);
        return handle;
    }

    /// <summary>Reads an asset beside the frames. <paramref name="done"/> hears of it once, failed or not.</summary>
    public AssetHandle<T> Load<T>(string key, Func<string, T> read, Action<AssetHandle<T>> done) where T : class
    {
        var handle = new AssetHandle<T>(key);
        worker.Run(() => Read(key, read), result => handle.Arrive(result.Value, result.Error, done));
        return handle;
    }

    private (T? Value, string? Error) Read<T>(string key, Func<string, T> read) where T : class
    {
        if (PathOf(key) is not { } path)
            return (null, $"There is no asset '{key}'");
        try
        {
            return (read(path), null);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            return (null, $"Asset '{key}' can't be read: {e.Message}");
        }
    }
}
