/*
 * Tests the web file cache against a made-up host. The constructor lets the test backend answer
 * from a dictionary of paths, tags and contents, so a test changes the remote side by changing
 * that dictionary. Get asks the cache for one file, lets the scene run on and returns the single
 * answer, a local address or an error text. Asked then tells which requests that one call cost,
 * which is how a download is told from a mere check of the tag.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using Quillory.Backend;

namespace Quillory.Tests.Backend;

public sealed class WebFileCacheTests : IDisposable
{
    private readonly TestBackend backend = new();
    /// <summary>
    /// Keys are absolute paths with their leading slash. A null tag makes the host send the file
    /// without an ETag.
    /// </summary>
    private readonly Dictionary<string, (string? Tag, string Content)> host = [];
    private readonly WebFileCache cache;

    public WebFileCacheTests()
    {
        cache = new WebFileCache(backend.Scene.Get<IHttp>()) { RootPath = backend.Folder, CacheName = "video_cache" };
        backend.Answer = request =>
        {
            if (!host.TryGetValue(request.RequestUri!.AbsolutePath, out var file))
                return new HttpResponseMessage(HttpStatusCode.NotFound);
            var response = new HttpResponseMessage { Content = new StringContent(request.Method == HttpMethod.Head ? "" : file.Content) };
            response.Headers.ETag = file.Tag is null ? null : EntityTagHeaderValue.Parse(file.Tag);
            return response;
        };
        host["/videos/intro.MP4"] = ("\"1\"", "first");
        host["/videos/new.MP4"] = (null, "second");
    }

    public void Dispose() => backend.Dispose();

    /// <summary>
    /// Both callbacks write to one list, so a failure comes back as text beginning with "error: ".
    /// The parameter host hides the field of the same name.
    /// </summary>
    private string Get(string key, string path, string host = "https://storage/")
    {
        var answers = new List<string>();
        // Without this, Asked would also list the requests of earlier calls.
        backend.Requests.Clear();
        cache.GetFile(key, host, path, answers.Add, error => answers.Add("error: " + error));
        backend.Scene.AdvanceBy(0.1);
        // Fails when no callback came within the 0.1 seconds, or more than one.
        return Assert.Single(answers);
    }

    private string Asked => string.Join(' ', backend.Requests.Select(request => request.Method));
    private string Local(string name) => $"file://{backend.Folder}/{name}";
    private string Content(string name) => File.ReadAllText(Path.Join(backend.Folder, name));

    [Fact]
    public void A_file_is_downloaded_once_and_again_when_it_has_changed()
    {
        Assert.Equal(Local("intro_video.MP4"), Get("Intro_Video", "videos/intro.MP4"));
        Assert.Equal("GET", Asked);
        // The scheme in capitals must be accepted too, and an unchanged tag costs a HEAD alone.
        Assert.Equal(Local("intro_video.MP4"), Get("Intro_Video", "videos/intro.MP4", "HTTPS://storage/"));
        Assert.Equal("HEAD", Asked);

        host["/videos/intro.MP4"] = ("\"2\"", "changed");
        Get("Intro_Video", "videos/intro.MP4");
        Assert.Equal(("HEAD GET", "changed"), (Asked, Content("intro_video.MP4")));

        // A second key for the same path gets its own entry. The first key then moves to another
        // path but keeps its file name, and the untagged file is not downloaded a second time.
        Get("Other", "videos/intro.MP4");
        Get("Intro_Video", "videos/new.MP4");
        Get("Intro_Video", "videos/new.MP4");
        Assert.Equal(("HEAD", "second"), (Asked, Content("intro_video.MP4")));
        Assert.Equal(["Intro_Video", "Other"], cache.LoadEntries().Select(entry => entry.Key));
        Assert.EndsWith("]\n", Content("video_cache.json"));
    }

    /// <summary>
    /// Null leaves no local file at all; "fir" leaves three of the five characters of "first". The
    /// host's tag is unchanged in both cases, so the tag alone can't reveal the damage.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("fir")]
    public void A_copy_that_is_gone_or_cut_off_is_downloaded_again(string? left)
    {
        Get("Intro", "videos/intro.MP4");
        var file = Path.Join(backend.Folder, "intro.MP4");
        File.Delete(file);
        if (left is not null)
            File.WriteAllText(file, left);
        Assert.Equal(Local("intro.MP4"), Get("Intro", "videos/intro.MP4"));
        Assert.Equal("first", File.ReadAllText(file));
    }

    /// <summary>
    /// File names are in lower case, so "A" and "a" would both become a.MP4; the later key gets
    /// "-2" added.
    /// </summary>
    [Fact]
    public void Keys_that_differ_in_their_case_have_a_file_each()
    {
        Assert.Equal(Local("a.MP4"), Get("A", "videos/intro.MP4"));
        Assert.Equal(Local("a-2.MP4"), Get("a", "videos/new.MP4"));
        Assert.Equal(("first", "second"), (Content("a.MP4"), Content("a-2.MP4")));
    }

    [Fact]
    public void Failures_say_what_went_wrong()
    {
        Assert.Equal("error: HTTP is not allowed", Get("Intro", "videos/intro.MP4", "http://storage/"));
        Assert.Equal("error: GET request to https://storage/none.mp4 failed with error 404", Get("Intro", "none.mp4"));
        Get("Intro", "videos/intro.MP4");
        // The file is cached by now, so the request that fails is the check of the tag, and the
        // message says so.
        backend.Answer = _ => throw new HttpRequestException(HttpRequestError.ConnectionError);
        Assert.Equal("error: Cannot connect to destination host getting etag for https://storage/videos/intro.MP4", Get("Intro", "videos/intro.MP4"));
    }

    /// <summary>
    /// The first two keys contain a path separator. The third is refused although its key is plain,
    /// because the extension comes from the path and makes settings.json.
    /// </summary>
    [Theory]
    [InlineData("../intro", "videos/intro.MP4")]
    [InlineData("a/b", "videos/intro.MP4")]
    [InlineData("settings", "videos/settings.json")]
    public void A_key_never_leads_to_another_file(string key, string path)
    {
        Assert.StartsWith("error: No file can be named", Get(key, path));
        Assert.Empty(backend.Requests);
    }

    [Fact]
    public void A_damaged_list_costs_only_what_is_damaged()
    {
        var list = Path.Join(backend.Folder, "video_cache.json");
        // Only "z" is kept: "x" points out of the folder, "y" has text for its size and 7 is no
        // entry. A missing size does no harm.
        File.WriteAllText(list, """[{"Key":"x","Filename":"../../x","Size":1},{"Key":"y","Filename":"y.mp4","Size":"many"},7,{"Key":"z","Path":"p","Filename":"z.mp4"}]""", Encoding.UTF8);
        Assert.Equal(["z"], cache.LoadEntries().Select(entry => entry.Key));
        // This can't be parsed as a whole, so the list counts as empty, the failure is logged and
        // the next download starts a new list.
        File.WriteAllText(list, "[{");
        Assert.Equal(0, cache.Count());
        Assert.Contains(backend.Log, line => line.StartsWith("Can't load cache entries: "));
        Get("Intro", "videos/intro.MP4");
        Assert.Equal(1, cache.Count());
    }
}
