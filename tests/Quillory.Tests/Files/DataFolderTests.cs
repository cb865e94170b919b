/*
 * Checks that DataFolder keeps names inside its root and that a write either replaces the whole
 * file or leaves no trace. The root lies one level down in the temporary folder, so there is an
 * outside to escape to.
 */
using Quillory.Engine.Files;

namespace Quillory.Tests.Files;

public sealed class DataFolderTests : IDisposable
{
    private readonly TemporaryFolder temporary = new();

    private DataFolder Folder => new(Path.Join(temporary.Path, "device"));

    public void Dispose() => temporary.Dispose();

    /// <summary>
    /// The last name leads to a neighbour whose path also begins with "device", so comparing the
    /// beginnings of the paths as mere text wouldn't catch it.
    /// </summary>
    [Theory]
    [InlineData("../elsewhere.txt")]
    [InlineData("saves/../../elsewhere.txt")]
    [InlineData("../device2/file.txt")]
    public void No_name_leads_out_of_the_folder(string name) => Assert.Throws<ArgumentException>(() => Folder.Write(name, "text"));

    [Fact]
    public void A_write_replaces_the_whole_file_and_leaves_nothing_beside_it()
    {
        Folder.Write("saves/game.json", "a long first text");
        Folder.Write("saves/game.json", "Zoë");

        Assert.Equal("Zoë"u8.ToArray(), Folder.ReadBytes("saves/game.json"));
        Assert.Single(Directory.GetFiles(Folder.PathOf("saves")));
    }

    [Fact]
    public void A_write_that_fails_leaves_nothing_behind()
    {
        // A folder stands where the file should go, which makes the write fail.
        Directory.CreateDirectory(Folder.PathOf("taken"));

        Assert.ThrowsAny<Exception>(() => Folder.Write("taken", "text"));
        Assert.Empty(Directory.GetFiles(Folder.Root));
    }
}
