/*
 * Gives a test a new folder of its own and deletes it with all its contents on disposal.
 */
namespace Quillory.Tests.Files;

internal sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("quillory-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
