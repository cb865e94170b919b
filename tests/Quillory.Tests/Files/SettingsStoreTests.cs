using Quillory.Engine.Files;

namespace Quillory.Tests.Files;

public sealed class SettingsStoreTests : IDisposable
{
    private readonly TemporaryFolder temporary = new();

    private DataFolder Folder => new(temporary.Path);

    public void Dispose() => temporary.Dispose();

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
        store.Set("later", 1);

        var next = new SettingsStore(Folder);

        Assert.Equal("Zoë \"Z\"", next.GetText("name"));
        Assert.Equal(-3, next.GetInt("games"));
        Assert.Equal(0.7f, next.GetFloat("volume"));
        Assert.False(next.Has("gone") || next.Has("later"));
        Assert.Equal(5, next.GetInt("name", 5));
    }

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
}
