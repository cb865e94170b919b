namespace Quillory.Services.Hosting;

/// <summary>What the services keep, readable by this user alone.</summary>
public sealed class ServicesFolder
{
    private ServicesFolder(string root) => Root = root;

    public string Root { get; }

    public static ServicesFolder Open(string path)
    {
        var folder = new ServicesFolder(Path.GetFullPath(path));
        Make(folder.Root);
        return folder;
    }

    public string PathOf(string name) => Path.Join(Root, name);

    public string FolderOf(string name)
    {
        var path = PathOf(name);
        Make(path);
        return path;
    }

    /// <summary>Writes the whole file or leaves the old one as it was.</summary>
    public void Write(string path, ReadOnlySpan<byte> content)
    {
        var unfinished = $"{path}.{Guid.NewGuid():N}.tmp";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var file = new FileStream(unfinished, options))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, path, overwrite: true);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    private static void Make(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
