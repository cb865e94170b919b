namespace Quillory.Engine.Files;

/// <summary>Writes a file whole, with the folders on its way, or leaves the old one as it was. The files are for this user alone.</summary>
/// <remarks>The services, which do without the engine, compile this file, too.</remarks>
public static class WholeFile
{
    /// <summary>Of what isn't whole yet.</summary>
    public const string Ending = ".tmp";

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var unfinished = Begin(path);
        try
        {
            using (var file = Create(unfinished))
            {
                file.Write(content);
                // A rename may reach the disk before the content does.
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }

    public static async Task Write(string path, Func<Stream, Task> write)
    {
        var unfinished = Begin(path);
        try
        {
            await using (var file = Create(unfinished))
            {
                await write(file).ConfigureAwait(false);
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }

    /// <summary>Deletes what a killed process has left half written. Nobody else may be writing there.</summary>
    public static void DeleteUnfinished(string folder)
    {
        try
        {
            if (Directory.Exists(folder))
                foreach (var file in Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories))
                    File.Delete(file);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // It only takes room. The next start tries again.
        }
    }

    private static string Begin(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Two may write the same file at once: the last one to end counts.
        return $"{path}.{Guid.NewGuid():N}{Ending}";
    }

    private static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }
}
