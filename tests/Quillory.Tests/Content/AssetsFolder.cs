/*
 * Joins a relative path to the assets folder the engine finds.
 */
using Quillory.Engine.Files;

namespace Quillory.Tests.Content;

internal static class AssetsFolder
{
    public static string PathOf(string relativePath) => Path.Join(Assets.FindFolder(), relativePath);
}
