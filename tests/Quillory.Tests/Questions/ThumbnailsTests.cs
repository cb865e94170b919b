/*
 * Checks where a thumbnail comes from: memory, a folder on disk or a host that counts its
 * requests. The tests go through Ask, which requests a picture, advances the scene so that the
 * result is delivered, and returns the number of pictures and of new requests. Starting the game
 * empties the memory, so the next Ask shows what the folder copy is worth. A result of (1, 0)
 * therefore means that a stored copy was used, and (1, 1) that the host was needed.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Files;
using SkiaSharp;

namespace Quillory.Tests.Questions;

public sealed class ThumbnailsTests : IDisposable
{
    private sealed class Host : IPictureDownloads
    {
        public readonly Dictionary<string, byte[]> Files = [];
        public int Requests { get; private set; }

        public Task<byte[]> Get(string address, CancellationToken cancellation)
        {
            Requests++;
            // Looks up only the part after the last slash, so "images/cat.jpg" finds "cat.jpg". An
            // unknown name gives a failed task instead of throwing at the call, as a download that
            // fails later would.
            return Files.TryGetValue(address.Split('/')[^1], out var file) ? Task.FromResult(file) : Task.FromException<byte[]>(new HttpRequestException("404"));
        }
    }

    private readonly TemporaryFolder temporary = new();
    private readonly Scene scene = new(log: new Log { FaultsAreThrown = true });
    private readonly IDisposable running;
    private readonly DataFolder folder;
    private readonly Host host = new();
    private readonly RunningGame game = new();
    private readonly ThumbnailsModel model;
    private readonly ThumbnailsController controller;

    public ThumbnailsTests()
    {
        running = scene.Enter();
        scene.Add<IPictureDownloads>(host);
        folder = scene.Add(new DataFolder(temporary.Path));
        model = new ThumbnailsModel(folder, new Worker(scene.Post, onTheSpot: true));
        controller = new ThumbnailsController(model, game);
        // The size is the one that Ask expects of each picture, and the JPEG format lets a test
        // see that the stored copy has been encoded anew.
        using var bitmap = new SKBitmap(8, 6);
        host.Files["cat.jpg"] = bitmap.Encode(SKEncodedImageFormat.Jpeg, 80).ToArray();
    }

    public void Dispose()
    {
        running.Dispose();
        scene.Dispose();
        temporary.Dispose();
    }

    /// <returns>The pictures that came, and how many requests the host got for them.</returns>
    private (int Pictures, int Requests) Ask(string address, string? timeStamp)
    {
        var before = host.Requests;
        var pictures = new List<PixelPicture>();
        controller.GetThumbnailImage(address, timeStamp, pictures.Add);
        scene.AdvanceBy(0.1);
        // A picture handed over must still be usable at this point. With no pictures the check
        // passes, which the tests of failed downloads rely on.
        Assert.All(pictures, picture => Assert.Equal((8, 6, false), (picture.Width, picture.Height, picture.IsDisposed)));
        return (pictures.Count, host.Requests - before);
    }

    [Fact]
    public void A_picture_comes_from_memory_then_from_the_folder_then_from_the_host()
    {
        const string stamp = "2026-03-01T10:00:00";
        Assert.Equal((1, 1), Ask("images/cat.jpg", stamp));
        // The manifest has the picture's name with another extension and keeps the time stamp that
        // the copy was asked for with.
        Assert.Equal($$"""{"Version":"1.0.0","TimeStamp":"{{stamp}}"}""" + "\n", folder.ReadText("cat.manifest"));
        // Bytes 1 to 3 of a PNG file spell "PNG", so the copy is a PNG although its name still
        // ends in .jpg.
        Assert.Equal("PNG"u8, folder.ReadBytes("cat.jpg").AsSpan(1, 3));
        // Memory is not checked against the time stamp: even another stamp gets the picture
        // already held, without a request.
        Assert.Equal((1, 0), Ask("images/cat.jpg", "a newer one"));

        var shown = model.Thumbnails[0].Image;
        game.Start();
        // Starting a game disposes the pictures in memory, so whoever still holds one must not
        // draw it afterwards.
        Assert.True(shown.IsDisposed);
        Assert.Equal((1, 0), Ask("images/cat.jpg", stamp));
        game.Start();
        // With memory empty again the folder decides, and its manifest has a different stamp, so
        // the host is asked.
        Assert.Equal((1, 1), Ask("images/cat.jpg", "a newer one"));
    }

    [Theory]
    [InlineData("stamp", "image")]
    [InlineData("stamp", "manifest")]
    [InlineData("stamp", "damaged image")]
    [InlineData("stamp", "damaged manifest")]
    [InlineData("stamp", "empty manifest")]
    [InlineData("stamp", "cache off")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void A_copy_that_is_not_whole_is_downloaded_again(string? stamp, string fault)
    {
        Ask("cat.jpg", stamp);
        // Empties the memory, so that the damage done to the folder copy below can have an effect.
        game.Start();
        switch (fault)
        {
            case "image": folder.Delete("cat.jpg"); break;
            case "manifest": folder.Delete("cat.manifest"); break;
            case "damaged image": folder.Write("cat.jpg", "?"); break;
            case "damaged manifest": folder.Write("cat.manifest", "?"); break;
            case "empty manifest": folder.Write("cat.manifest", ""); break;
            case "cache off": model.UsePersistentCache = false; break;
        }
        Assert.Equal((1, 1), Ask("cat.jpg", stamp));
        game.Start();
        model.UsePersistentCache = true;
        // The download above has mended the copy, so a stamped picture now needs no request.
        // Without a stamp no copy is ever reused, and the host is asked again. In the "cache off"
        // case the copy from the first Ask serves once the cache is on.
        Assert.Equal((1, string.IsNullOrEmpty(stamp) ? 1 : 0), Ask("cat.jpg", stamp));
    }

    /// <summary>
    /// The host is asked once and fails, and the callback stays uncalled rather than getting a null
    /// picture.
    /// </summary>
    [Theory]
    [InlineData("images/dog.png")]
    [InlineData("images/")]
    public void Without_a_picture_nobody_is_called(string address) => Assert.Equal((0, 1), Ask(address, "stamp"));

    [Theory]
    [InlineData("settings.json")]
    [InlineData("device-id")]
    [InlineData("..")]
    [InlineData(@"..\cat.png")]
    public void A_picture_never_takes_the_place_of_the_apps_own_files(string name)
    {
        host.Files[name] = host.Files["cat.jpg"];
        Assert.Equal((1, 1), Ask("images/" + name, "stamp"));
        // The picture is still delivered, but neither it nor a manifest is written to the folder
        // under such a name.
        Assert.Empty(Directory.GetFileSystemEntries(temporary.Path));
    }
}
