/*
 * Keeps one absolute root, created by Open before anybody gets the instance, and builds paths
 * under it: PathOf only joins, while FolderOf also creates the folder.
 */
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

    private static void Make(string path)
    {
        // The overload with a Unix mode throws on Windows, so there the folder gets the rights it
        // inherits.
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
