/*
 * Asks the running services for stored files over HTTPS and checks tags, partial replies,
 * certificate trust and refusals. The services and their small content folder come from the shared
 * TestServices fixture. Most tests go through Send, which builds a fresh app for one request,
 * while the clip test hands the address to the video decoder instead.
 */
using System.Net;
using System.Net.Http.Headers;
using Quillory.Engine.Video;

namespace Quillory.Tests.Services;

public sealed class StorageTests(TestServices services) : IClassFixture<TestServices>
{
    /// <summary>
    /// Written by TestServices with the ten bytes "0123456789", which is where the length 10 and
    /// the part "234" come from.
    /// </summary>
    private const string Picture = "categories/facts.png";

    [Fact]
    public async Task A_file_has_a_strong_tag_by_which_a_device_keeps_its_copy()
    {
        using var head = await Send(HttpMethod.Head, Picture);
        var tag = head.Headers.ETag!;
        Assert.False(tag.IsWeak);
        Assert.Equal(("image/png", 10), (head.Content.Headers.ContentType!.MediaType, head.Content.Headers.ContentLength));

        using var same = await Send(HttpMethod.Get, Picture, request => request.Headers.IfNoneMatch.Add(tag));
        Assert.Equal(HttpStatusCode.NotModified, same.StatusCode);
    }

    [Fact]
    public async Task A_part_of_a_file_can_be_asked_for()
    {
        // Both ends of a byte range are inclusive, so 2 to 4 asks for three bytes.
        using var part = await Send(HttpMethod.Get, Picture, request => request.Headers.Range = new RangeHeaderValue(2, 4));
        Assert.Equal(HttpStatusCode.PartialContent, part.StatusCode);
        Assert.Equal("234", await part.Content.ReadAsStringAsync(TestContext.Current.CancellationToken));
    }

    [Fact]
    public void A_clip_is_streamed_only_from_whom_the_device_trusts()
    {
        // Leads from the data folder to its neighbour, the content folder of the running services.
        File.Copy(Fixture.Path("../Video/red-then-blue.mp4"), Path.Join(services.DataFolder, "../content/media/clip.mp4"), overwrite: true);
        var clip = services.Settings.Storage + "clip.mp4";
        Assert.Equal(2, new FfmpegDecoder(certificateFile: services.Settings.CertificateFile).Probe(clip).Length);
        // The address is the same as above, so the missing certificate file is what makes the
        // difference.
        Assert.Throws<InvalidDataException>(() => new FfmpegDecoder().Probe(clip));
    }

    /// <summary>
    /// Covers missing names, a folder, an existing file of a kind that is not served, and ways out
    /// of the folder with dots and slashes written as percent codes.
    /// </summary>
    [Theory]
    [InlineData("categories/missing.png")]
    [InlineData("categories")]
    [InlineData("")]
    [InlineData("categories/facts.svg")]
    [InlineData("%2e%2e/config/game.json")]
    [InlineData("categories/..%2f..%2fpages%2fsupport.html")]
    [InlineData("players/..%2fquillory.db")]
    [InlineData("players/..%5c..%5ccertificate.key")]
    [InlineData("/etc/passwd")]
    public async Task Nothing_else_is_given_out(string path)
    {
        using var reply = await Send(HttpMethod.Get, path);
        Assert.Equal(HttpStatusCode.NotFound, reply.StatusCode);
    }

    private async Task<HttpResponseMessage> Send(HttpMethod method, string path, Action<HttpRequestMessage>? prepare = null)
    {
        using var app = services.NewApp();
        // Without this option Uri could decode and collapse "%2e%2e/" itself, and the service
        // would never see the path under test.
        var address = new Uri(services.Settings.Storage + path, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true });
        using var request = new HttpRequestMessage(method, address);
        prepare?.Invoke(request);
        // SendAsync completes after the content is buffered, so the reply can still be read once
        // the app is disposed on return.
        return await app.Http.SendAsync(request, TestContext.Current.CancellationToken);
    }
}
