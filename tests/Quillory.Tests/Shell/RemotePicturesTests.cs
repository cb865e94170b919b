/*
 * Checks how pictures are fetched for an owner with a limited life, read from the local folder,
 * and how forms make room for the keyboard. A fake download service hands out one task that the
 * test completes when it likes, and the scene's clock decides when results and timeouts arrive.
 * Results and error lines are collected in lists, so a callback that comes twice or not at all
 * shows up.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Tests.Shell;

public sealed class RemotePicturesTests : IDisposable
{
    private sealed class Downloads : IPictureDownloads
    {
        /// <summary>
        /// Open until a test sets it, so a download can also be left hanging or answered too late.
        /// </summary>
        public TaskCompletionSource<byte[]> Answer { get; } = new();
        public CancellationToken Cancellation { get; private set; }
        public string? Address { get; private set; }

        public Task<byte[]> Get(string address, CancellationToken cancellation)
        {
            (Address, Cancellation) = (address, cancellation);
            return Answer.Task;
        }
    }

    private readonly Scene scene = new();
    private readonly Downloads downloads = new();
    private readonly List<PixelPicture?> results = [];
    private readonly List<string> errors = [];
    private readonly Lifetime owner;

    public RemotePicturesTests()
    {
        // Registered in the scene, as the calls on the owner are given no download service.
        scene.Add<IPictureDownloads>(downloads);
        scene.Log.OnLine += (level, line) =>
        {
            if (level == LogLevel.Error)
                errors.Add(line);
        };
        owner = new Lifetime(scene);
    }

    public void Dispose() => scene.Dispose();

    private static byte[] Png(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>
    /// The callback waits for the next frame even when the bytes are there. The longer side is
    /// brought to 256, so 1000 by 500 becomes 256 by 128, and the copy at 100 becomes 100 by 50.
    /// The picture keeps the short name it was asked for, while the download gets a longer address.
    /// </summary>
    [Fact]
    public void A_picture_arrives_in_the_next_frame_and_fits()
    {
        owner.GetRemoteTextureWithResize("images/cat.png", results.Add, maxSize: 256);
        downloads.Answer.SetResult(Png(1000, 500));
        Assert.Empty(results);
        scene.Advance(0);
        var picture = Assert.Single(results)!;
        Assert.Equal((256, 128, "images/cat.png"), (picture.Width, picture.Height, picture.Name));
        Assert.EndsWith("/images/cat.png", downloads.Address);
        using var copy = picture.ResizedCopy(100);
        Assert.Equal((100, 50), (copy.Width, copy.Height));
    }

    /// <summary>
    /// The first 60 bytes of a picture can't be decoded. The caller still gets its callback, with
    /// null, and one error is logged.
    /// </summary>
    [Fact]
    public void Half_a_picture_is_none()
    {
        owner.GetRemoteTexture("cat.png", results.Add);
        downloads.Answer.SetResult(Png(64, 64)[..60]);
        scene.Advance(0);
        Assert.Equal([null], results);
        Assert.StartsWith("[GetRemoteTexture] Exception decoding texture from ", Assert.Single(errors));
    }

    /// <summary>
    /// Nothing at 29 s; at 30.1 s the caller gets null and the download is cancelled. An answer
    /// that comes later must not call back a second time.
    /// </summary>
    [Fact]
    public void Nobody_waits_longer_than_half_a_minute()
    {
        owner.GetRemoteTexture("cat.png", results.Add);
        scene.AdvanceBy(29);
        Assert.Empty(results);
        scene.AdvanceBy(1.1);
        Assert.Equal([null], results);
        Assert.True(downloads.Cancellation.IsCancellationRequested);
        downloads.Answer.SetResult(Png(4, 4));
        scene.Advance(0);
        Assert.Single(results);
    }

    /// <summary>
    /// Ending the owner cancels the download and, unlike the timeout, doesn't call back at all, not
    /// even with null, as the screen that would use the result is gone.
    /// </summary>
    [Fact]
    public void A_closed_screen_hears_nothing()
    {
        owner.GetRemoteTexture("cat.png", results.Add);
        owner.End();
        Assert.True(downloads.Cancellation.IsCancellationRequested);
        downloads.Answer.SetResult(Png(4, 4));
        scene.Advance(0);
        Assert.Empty(results);
    }

    [Fact]
    public void A_damaged_local_picture_is_none()
    {
        var folder = scene.Add(new DataFolder(Directory.CreateTempSubdirectory("pictures").FullName));
        // GetLocalTexture is given only a name, so the scene with the data folder has to be
        // entered.
        using var running = scene.Enter();
        folder.Write("good.png", Png(4, 4));
        folder.Write("bad.png", Png(64, 64)[..60]);
        foreach (var name in new[] { "good.png", "bad.png", "missing.png", "../outside.png" })
            ExtenssionMethods.GetLocalTexture(name, results.Add);
        // A damaged file, a missing one and a path that leads out of the folder all give null, in
        // the order asked and without a frame in between.
        Assert.Equal([true, false, false, false], results.Select(picture => picture is not null));
        Assert.All(errors, line => Assert.StartsWith("[ExtensionMethods] Error loading local image: ", line));
        Directory.Delete(folder.Root, recursive: true);
    }

    [Fact]
    public void A_form_moves_up_until_the_keyboard_has_room()
    {
        using var running = scene.Enter();
        var parent = scene.Root.Add(new Node().Size(500, 1000));
        var screen = scene.Root.Height;
        // Anchors and pivot at zero make the position the distance of the field's lower left
        // corner from that of the screen.
        var field = scene.Root.Add(new Node { AnchorMin = default, AnchorMax = default, Pivot = default }.Size(100, 50));
        field.AnchoredPosition = new(0, 0.4f * screen);
        // A field at 0.4 of the screen's height needs the form raised by 260; at 0.7 it is high
        // enough and the form stays.
        Assert.Equal(260, parent.GetKeyboardHeight(field).Y, 0.1f);
        field.AnchoredPosition = new(0, 0.7f * screen);
        Assert.Equal(0, parent.GetKeyboardHeight(field).Y);

        Assert.True(field.IsFullyVisibleFrom());
        // Half of the 100 wide field is now outside, so its two right corners remain visible. At
        // -200 its right edge is at -100 and nothing is left.
        field.AnchoredPosition = new(-50, 0);
        Assert.Equal(2, field.CountCornersVisibleFrom());
        field.AnchoredPosition = new(-200, 0);
        Assert.False(field.IsVisibleFrom());
    }
}
