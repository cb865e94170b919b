/*
 * Checks the file layer on a real temporary folder: saving, loading, deleting, file names and the
 * test for a record held elsewhere. Failures there are logged instead of thrown, so the
 * constructor collects the error lines and the tests read them.
 */
using System.Globalization;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Files;

namespace Quillory.Tests.Shell;

public sealed class PersistenceTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly List<string> errors = [];
    private readonly Persistence persistence;

    public PersistenceTests()
    {
        var log = new Log();
        log.OnLine += (level, line) =>
        {
            if (level is LogLevel.Error)
                errors.Add(line);
        };
        persistence = new Persistence(new DataFolder(folder.Path), log);
    }

    public void Dispose() => folder.Dispose();

    /// <summary>
    /// Neither a missing record nor a free one counts as blocked. Only the handle opened with
    /// FileShare.None, which shuts out other openers, makes it so.
    /// </summary>
    [Fact]
    public void A_record_that_another_program_holds_is_not_a_missing_one()
    {
        using var device = new TestDevice();
        var record = new ReconnectFile(persistence, device.Scene.Root.Life);
        Assert.False(record.IsBlocked);
        record.SaveNow("{}");
        Assert.False(record.IsBlocked);
        using var held = new FileStream(Path.Join(folder.Path, ReconnectFile.SavedReconnectDataFilename), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Assert.True(record.IsBlocked);
    }

    [Fact]
    public void A_saved_text_comes_back_with_a_line_break()
    {
        persistence.SaveFile("banks/one.json", "Zoë");

        // The line break is part of what comes back, so a caller that compares texts must allow
        // for it.
        Assert.Equal("Zoë" + Environment.NewLine, persistence.LoadFile("banks/one.json"));
        Assert.True(persistence.Exists("banks/one.json"));
        Assert.False(persistence.Exists("banks"));
        persistence.DeleteDirectory("banks");
        // The file went with its folder, and deleting it again is no error.
        persistence.DeleteFile("banks/one.json");
        Assert.False(persistence.Exists("banks/one.json"));
        Assert.Empty(errors);
    }

    [Fact]
    public void Failures_are_logged_and_not_thrown()
    {
        Directory.CreateDirectory(Path.Join(folder.Path, "taken"));
        persistence.SaveFile("taken", "text");
        persistence.DeleteDirectory("");
        persistence.DeleteDirectory("missing");
        Assert.Null(persistence.LoadFile("missing"));

        // Four calls and a load leave three errors, so one of the folder deletions passes quietly.
        // Only the third to fifth word of each line are compared, which keeps paths and system
        // messages out.
        Assert.Equal(["save file to", "delete directory", "read file from"], errors.Select(error => string.Join(' ', error.Split(' ', ':')[2..5]).Trim()));
    }

    [Theory]
    [InlineData("Arts & Crafts, Vol. (2)", "", "arts___crafts__vol___2_")]
    [InlineData("../ÉTÉ€", "", "___été_")]
    [InlineData("QUIZ", "tr", "quız")]
    public void Any_name_can_name_a_file(string name, string culture, string encoded) =>
        Assert.Equal(encoded, Persistence.EncodeForFilename(name, CultureInfo.GetCultureInfo(culture)));
}
