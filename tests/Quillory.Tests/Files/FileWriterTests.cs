/*
 * Checks that FileWriter answers reads with what it was told last, whether or not the disk has it
 * yet, and that Finish brings the disk up to date. Failures come through a queue that the test
 * empties itself.
 */
using Quillory.Engine.Files;

namespace Quillory.Tests.Files;

public sealed class FileWriterTests : IDisposable
{
    private readonly TemporaryFolder temporary = new();

    [Fact]
    public void What_was_told_last_is_read_at_once_and_stays()
    {
        var folder = new DataFolder(temporary.Path);
        // A file called "taken/file" makes it impossible to write anything below that path.
        folder.Write("taken/file", "in the way");
        var failures = new Queue<Action>();
        using var files = new FileWriter(folder, failures.Enqueue);
        for (var i = 1; i <= 50; i++)
        {
            files.Write("game", $"{i}", Assert.Null);
            Assert.Equal($"{i}", files.ReadText("game"));
        }
        files.Write("old", "text", Assert.Null);
        files.Delete("old", Assert.Null);
        Assert.False(files.Has("old"));
        Exception? fault = null;
        files.Write("taken/file/below", "text", failure => fault = failure);

        files.Finish();
        Assert.Equal("50", folder.ReadText("game"));
        Assert.False(folder.Has("old"));
        // Finish has only queued the failure. The callback gets it when the queued action is
        // invoked.
        Assert.Null(fault);
        Assert.Single(failures).Invoke();
        Assert.NotNull(fault);

        // The disk wouldn't have it, but who goes on gets what was told.
        Assert.Equal("text", files.ReadText("taken/file/below"));
        files.DeleteFolder("taken");
        Assert.False(files.Has("taken/file/below"));
    }

    public void Dispose() => temporary.Dispose();
}
