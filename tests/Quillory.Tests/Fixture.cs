using System.Runtime.CompilerServices;

namespace Quillory.Tests;

/// <summary>Files that lie beside the test that uses them.</summary>
internal static class Fixture
{
    public static string Path(string name, [CallerFilePath] string test = "") =>
        System.IO.Path.Join(System.IO.Path.GetDirectoryName(test), name);
}
