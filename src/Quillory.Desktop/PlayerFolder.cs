namespace Quillory.Desktop;

/// <summary>Where one player's device keeps its files. A second game on this machine is another device and takes the next folder.</summary>
internal sealed class PlayerFolder : IDisposable
{
    private readonly FileStream? claim;

    private PlayerFolder(string path, FileStream? claim) => (Path, this.claim) = (path, claim);

    public string Path { get; }

    /// <summary>The first that no other game uses.</summary>
    public static PlayerFolder ClaimNext(string home)
    {
        for (var number = 1; ; number++)
            if (Claim(System.IO.Path.Join(home, "players", $"{number}")) is { } folder)
                return folder;
    }

    /// <summary>None while another game uses the folder: the two would write over each other's files.</summary>
    public static PlayerFolder? Claim(string path)
    {
        var file = System.IO.Path.Join(path, "playing.lock");
        try
        {
            Directory.CreateDirectory(path);
            // The system gives the claim back when the process ends, however it ends.
            return new PlayerFolder(path, new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // Or nothing can be written here, as on a full disk: the game opens all the same, and says so.
            return IsClaimed(file) ? null : new PlayerFolder(path, null);
        }
    }

    private static bool IsClaimed(string file)
    {
        try
        {
            if (File.Exists(file))
                new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None).Dispose();
            return false;
        }
        catch (IOException)
        {
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Dispose() => claim?.Dispose();
}
