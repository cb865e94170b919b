using System.Text;

namespace Quillory.Engine.Files;

/// <summary>The folder in which one device keeps its files.</summary>
public sealed class DataFolder(string root)
{
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    public string Root { get; } = Path.GetFullPath(root);

    /// <summary>The place of a file named by its way from the root, with "/" between folders.</summary>
    /// <exception cref="ArgumentException">The name leads out of the folder.</exception>
    public string PathOf(string relativePath)
    {
        var path = Path.GetFullPath(Path.Join(Root, relativePath));
        if (path != Root && !path.StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new ArgumentException($"'{relativePath}' leads out of the data folder.", nameof(relativePath));
        return path;
    }

    public bool Has(string relativePath) => File.Exists(PathOf(relativePath));

    public string ReadText(string relativePath) => File.ReadAllText(PathOf(relativePath), Utf8);

    public byte[] ReadBytes(string relativePath) => File.ReadAllBytes(PathOf(relativePath));

    public void Write(string relativePath, string text) => Write(relativePath, Utf8.GetBytes(text));

    /// <summary>Writes the whole file or leaves the old one as it was.</summary>
    public void Write(string relativePath, ReadOnlySpan<byte> content) => WholeFile.Write(PathOf(relativePath), content);

    /// <summary>Deletes a file; a missing one is no error.</summary>
    public void Delete(string relativePath)
    {
        var path = PathOf(relativePath);
        if (File.Exists(path))
            File.Delete(path);
    }

    /// <summary>Deletes a folder below the root with everything in it.</summary>
    public void DeleteFolder(string relativePath)
    {
        var path = PathOf(relativePath);
        if (path == Root)
            throw new ArgumentException("The data folder itself stays.", nameof(relativePath));
        if (Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }
}
