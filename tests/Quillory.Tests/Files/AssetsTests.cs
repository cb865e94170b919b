/*
 * Checks how Assets finds a file by its key and what becomes of an asset that is no longer wanted.
 * The worker works on the spot but puts its announcements into a queue, so a test decides when
 * they are delivered.
 */
using Quillory.Engine.Files;

namespace Quillory.Tests.Files;

public sealed class AssetsTests : IDisposable
{
    private readonly TemporaryFolder temporary = new();
    private readonly Queue<Action> posted = new();
    private readonly Assets assets;

    public AssetsTests()
    {
        var folder = new DataFolder(temporary.Path);
        folder.Write("videos/default/Splash.mp4", "a clip");
        folder.Write("catalogues/CategoryIntroData.json", "a list");
        assets = new Assets(new Worker(posted.Enqueue, onTheSpot: true), temporary.Path, Path.Join(temporary.Path, "catalogues"), "nowhere");
    }

    public void Dispose() => temporary.Dispose();

    /// <summary>
    /// Case and extension don't matter, and the catalogues are found without their folder. An
    /// unknown key, or one that leads out of the folder, gives an error and no value.
    /// </summary>
    [Theory]
    [InlineData("Videos/Default/Splash", "a clip")]
    [InlineData("videos/default/splash.mp4", "a clip")]
    [InlineData("CategoryIntroData", "a list")]
    [InlineData("Videos/Default/Other", null)]
    [InlineData("../settings", null)]
    public void A_key_finds_its_file(string key, string? content)
    {
        var handle = assets.LoadNow(key, File.ReadAllText);

        Assert.Equal(content, handle.Value);
        Assert.Equal(content is null, handle.Error is not null);
    }

    [Fact]
    public void An_asset_released_on_its_way_is_given_back_and_not_announced()
    {
        var late = new MemoryStream();
        var handle = assets.Load("CategoryIntroData", _ => late, _ => Assert.Fail("Nobody waits for it."));
        handle.Release();

        // The release came before the delivery, so running the delivery now has to close the
        // stream without calling the receiver.
        posted.Dequeue()();

        Assert.False(late.CanRead);
    }
}
