/*
 * Checks that SettingsStore keeps values across instances, survives a damaged file and saves by
 * itself as time passes. A second store on the same folder plays the next start of the app, as it
 * knows only what is on the disk. The tests run inside an entered scene, whose clock drives the
 * saving.
 */
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Tests.Files;

public sealed class SettingsStoreTests : IDisposable
{
    private readonly TemporaryFolder temporary = new();
    private readonly Scene scene = new();
    private readonly Scene.Running running;

    public SettingsStoreTests() => running = scene.Enter();

    private DataFolder Folder => new(temporary.Path);

    public void Dispose()
    {
        // The scene is left before it is disposed of, and the folder goes last.
        running.Dispose();
        scene.Dispose();
        temporary.Dispose();
    }

    [Fact]
    public void What_was_saved_is_there_the_next_time_and_the_rest_is_not()
    {
        var store = new SettingsStore(Folder);
        store.Set("name", "Zoë \"Z\"");
        store.Set("games", -3);
        store.Set("volume", 0.7f);
        store.Set("gone", 1);
        store.Delete("gone");
        store.Save();
        // Set after Save, and no time passes in the scene, so this value never reaches the file.
        store.Set("later", 1);

        var next = new SettingsStore(Folder);

        Assert.Equal("Zoë \"Z\"", next.GetText("name"));
        Assert.Equal(-3, next.GetInt("games"));
        Assert.Equal(0.7f, next.GetFloat("volume"));
        Assert.False(next.Has("gone") || next.Has("later"));
        // A value of another kind counts as missing and gives the default.
        Assert.Equal(5, next.GetInt("name", 5));
    }

    /// <summary>
    /// The file is empty, cut off, a list, null, or has the same name twice. None of them may stop
    /// the store from starting or from saving over it.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"volume\": 0.5")]
    [InlineData("[1]")]
    [InlineData("null")]
    [InlineData("{\"a\":1,\"a\":2}")]
    public void A_damaged_file_gives_defaults_and_can_be_replaced(string content)
    {
        Folder.Write("settings.json", content);

        var store = new SettingsStore(Folder);
        Assert.Equal(0.7f, store.GetFloat("volume", 0.7f));
        store.Set("volume", 0.2f);
        store.Save();

        Assert.Equal(0.2f, new SettingsStore(Folder).GetFloat("volume"));
    }

    [Fact]
    public void A_change_reaches_the_disk_by_itself_as_soon_as_the_disk_takes_it()
    {
        var store = new SettingsStore(Folder);
        // Nothing can be written where a folder stands.
        Directory.CreateDirectory(Folder.PathOf("settings.json"));
        store.Set("volume", 0.2f);
        // Long enough for the store to try to save, which fails as long as the folder is in the
        // way.
        scene.AdvanceBy(1.1);
        Directory.Delete(Folder.PathOf("settings.json"));
        // No new change is made here, so the value gets to the disk by a later attempt of the
        // store's own.
        scene.AdvanceBy(31);
        Assert.Equal(0.2f, new SettingsStore(Folder).GetFloat("volume"));

        // After the failure an ordinary change is saved as promptly as before.
        store.Set("volume", 0.3f);
        scene.AdvanceBy(1.1);
        Assert.Equal(0.3f, new SettingsStore(Folder).GetFloat("volume"));
    }
}
