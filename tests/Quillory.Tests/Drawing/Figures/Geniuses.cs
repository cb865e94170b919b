/*
 * Gives the figure tests the names of the geniuses and loads their figures from the assets folder,
 * which it finds by climbing from the test's output folder to the one that holds Quillory.slnx.
 */
using Quillory.Engine.Drawing;

namespace Quillory.Tests.Drawing.Figures;

internal static class Geniuses
{
    public static readonly string[] Names =
        ["Tamsk", "Pasko", "Lunor", "Mirelda", "Brastow", "Quenby", "Zelvina", "Fennick", "Ashlow", "Renwy"];

    public static readonly string Assets = FindAssets(AppContext.BaseDirectory);

    public static Figure Load(string name) => Figure.Load(Path.Combine(Assets, "Genius", name + ".json"));

    /// <summary>
    /// GetDirectoryName returns null above the root, which ends the climb with an exception; as
    /// this runs in a static initialiser, callers see it inside a TypeInitializationException.
    /// </summary>
    private static string FindAssets(string folder) =>
        File.Exists(Path.Combine(folder, "Quillory.slnx"))
            ? Path.Combine(folder, "assets")
            : FindAssets(Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("assets"));
}
