/*
 * Climbs from the folder of the test binaries to the assets, once, and joins relative paths to
 * them.
 */
namespace Quillory.Tests.Content;

/// <summary>The assets of the repository that these tests were built in.</summary>
internal static class ContentFolder
{
    private static readonly string Root = Find();

    public static string PathOf(string relativePath) => Path.Join(Root, relativePath);

    private static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        // Asks for the languages folder too, so that another folder named assets doesn't end the
        // climb.
        while (!Directory.Exists(Path.Join(folder.FullName, "assets", "languages")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("There is no assets folder above the tests.");
        return Path.Join(folder.FullName, "assets");
    }
}
