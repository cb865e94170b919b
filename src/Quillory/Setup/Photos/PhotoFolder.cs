/*
 * Finds picture files by their endings and returns their full paths, or an empty list when the
 * folder is missing or reading it fails.
 */
namespace Quillory.Setup;

/// <summary>The photos in a folder and those below it, the newest first.</summary>
internal static class PhotoFolder
{
    private const int Most = 500;
    private const int Deepest = 5;
    /// <summary>
    /// Compared without regard to case, so "A.JPG" counts too.
    /// </summary>
    private static readonly string[] Endings = [".jpg", ".jpeg", ".png", ".webp"];

    /// <summary>
    /// DoNotVerify gives the path even if the folder doesn't exist; List then answers with nothing.
    /// </summary>
    public static string Default => Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);

    public static List<string> List(string folder)
    {
        if (!Directory.Exists(folder))
            return [];
        var options = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = Deepest, IgnoreInaccessible = true };
        try
        {
            // The list is filled inside the try, because the files are only walked through while
            // it fills. Sorting precedes Take, so the newest 500 of all are kept; equal times are
            // ordered by path.
            return [.. new DirectoryInfo(folder).EnumerateFiles("*", options)
                .Where(file => Endings.Contains(file.Extension, StringComparer.OrdinalIgnoreCase))
                .OrderByDescending(file => file.LastWriteTimeUtc).ThenBy(file => file.FullName, StringComparer.Ordinal).Take(Most).Select(file => file.FullName)];
        }
        // A drive that is pulled out meanwhile.
        catch (IOException)
        {
            return [];
        }
    }
}
