namespace Quillory.Desktop;

/// <summary>Where one player's device keeps its files. A second game on this machine is another device and takes the next folder.</summary>
internal sealed class PlayerFolder : IDisposable
{
    private readonly FileStream? claim;

    private PlayerFolder(string path, FileStream? claim) => (Path, this.claim) = (path, claim);

    public string Path { get; }

    public static PlayerFolder Claim(string home)
    {
        for (var number = 1; ; number++)
        {
            var path = System.IO.Path.Join(home, "players", $"{number}");
            try
            {
                Directory.CreateDirectory(path);
                // The system gives the claim back when the process ends, however it ends.
                return new PlayerFolder(path, new FileStream(System.IO.Path.Join(path, "playing.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
            }
            catch (IOException) when (number < 100)
            {
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                // Nothing can be written here, as on a full disk: the game opens all the same, and says so.
                return new PlayerFolder(path, null);
            }
        }
    }

    public void Dispose() => claim?.Dispose();
}
