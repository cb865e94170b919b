using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Quillory.Data;
using Quillory.Services;
using Quillory.Services.Backend;
using Quillory.Services.Hosting;
using Quillory.Tests.Files;

namespace Quillory.Tests.Services;

/// <summary>Each with services of its own: they end here, or grow impatient.</summary>
public sealed class RunningTests
{
    [Fact]
    public async Task Everything_is_there_after_a_restart()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        using var before = await services.NewApp().SignUp();
        var player = await before.AddPlayer("Ada");
        var certificate = File.ReadAllText(services.Settings.CertificateFile);

        await services.Restart();

        using var after = services.NewApp(before.Device);
        after.Token = before.Token;
        Assert.Equal(player, (int)(await after.Ask("users/getChildListV2", new { }))["childList"]![0]!["id"]!);
        await after.Login(before.UserId);
        Assert.Equal(certificate, File.ReadAllText(services.Settings.CertificateFile));
        Assert.DoesNotContain(before.Token, Everything());
        Assert.DoesNotContain(before.Device, Everything());

        string Everything() => string.Concat(Directory.EnumerateFiles(services.DataFolder).Where(file => !file.EndsWith(".lock"))
            .Select(file => System.Text.Encoding.Latin1.GetString(ReadShared(file))));
    }

    private static byte[] ReadShared(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var copy = new MemoryStream();
        file.CopyTo(copy);
        return copy.ToArray();
    }

    [Fact]
    public async Task A_second_start_notices_the_first()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        await Assert.ThrowsAsync<AlreadyRunningException>(() => LocalServices.Start(services.Options));
        Assert.Equal(services.Settings, ServiceSettings.Last(services.DataFolder).WithFreePorts());
        Assert.True(services.Settings.AreRunning);
    }

    [Fact]
    public void A_port_that_another_program_has_is_left_to_it()
    {
        using var folder = new TemporaryFolder();
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        var taken = ((IPEndPoint)other.LocalEndpoint).Port;
        Assert.NotEqual(taken, new ServiceSettings(folder.Path, taken).WithFreePorts().Port);
    }

    [Fact]
    public async Task A_login_that_fails_again_and_again_has_to_wait_and_nobody_else()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        using var app = await services.NewApp().SignUp();
        using var stranger = services.NewApp();
        for (var attempt = 0; attempt < LoginLimit.Failures; attempt++)
            Assert.Contains("register", await stranger.Refused("users/checkLogin", new { id = app.UserId, deviceToken = stranger.Device }));
        using var reply = await stranger.Post("users/checkLogin", $"{{'id':{app.UserId},'deviceToken':'{stranger.Device}'}}");
        Assert.Equal(HttpStatusCode.TooManyRequests, reply.StatusCode);
        await app.Login(app.UserId);
    }

    [Fact]
    public async Task A_login_outlasts_a_clock_that_is_set_right_and_ends_after_a_month()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        var clock = new WrongClock();
        using var folder = new TemporaryFolder();
        await using var running = await LocalServices.Start(services.Options with { DataFolder = folder.Path, Clock = clock });
        using var app = await new TestApp(running.Settings, "device").SignUp();
        foreach (var years in new[] { 2, -2 })
        {
            clock.Error = TimeSpan.FromDays(365 * years);
            Assert.NotEqual(0, await app.AddPlayer("Ada"));
        }
        clock.Passed = TimeSpan.FromDays(31);
        Assert.Contains("expired", await app.Refused("users/getChildListV2"));
    }

    private sealed class WrongClock : TimeProvider
    {
        public TimeSpan Error { get; set; }
        public TimeSpan Passed { get; set; }
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Error + Passed;
        public override long GetTimestamp() => base.GetTimestamp() + (long)(Passed.TotalSeconds * TimestampFrequency);
    }

    [Fact]
    public async Task A_damaged_database_is_set_aside_and_a_new_one_begins()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        using var before = await services.NewApp().SignUp();
        foreach (var damage in new Action<FileStream>[] { file => file.Write(new byte[5000].Select((_, i) => (byte)(i * 7)).ToArray()), file => file.SetLength(file.Length / 2) })
        {
            await services.Restart(() =>
            {
                using var file = File.Open(Path.Join(services.DataFolder, "quillory.db"), FileMode.Open);
                damage(file);
            });
            using var after = await services.NewApp().SignUp();
            Assert.NotEqual(0, await after.AddPlayer("Ada"));
        }
        Assert.NotEmpty(Directory.GetFiles(services.DataFolder, "damaged-*.db"));
    }

    [Fact]
    public async Task The_first_line_says_that_the_services_are_ready_whatever_has_happened_before()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        using var folder = new TemporaryFolder();
        File.WriteAllText(Path.Join(folder.Path, "quillory.db"), "This is no database.");
        using var program = Process.Start(new ProcessStartInfo(Path.Join(AppContext.BaseDirectory, "Quillory.Services"),
            ["--data", folder.Path, "--content", services.Options.ContentFolder!, "--port", "0", "--pages-port", "0"]) { RedirectStandardOutput = true })!;
        var line = await program.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken);
        program.Kill();
        await program.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.StartsWith("Ready at https://localhost:", line);
        Assert.NotEmpty(Directory.GetFiles(folder.Path, "damaged-*.db"));
    }

    [Fact]
    public async Task The_key_is_for_this_user_only_and_plain_HTTP_for_pages_only()
    {
        await using var services = new TestServices();
        await services.InitializeAsync();
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Join(services.DataFolder, "certificate.key")));
        using var browser = new HttpClient { BaseAddress = new Uri(services.Settings.Pages) };
        browser.DefaultRequestHeaders.Add("Accept-Language", "de-AT,en;q=0.5");
        Assert.Contains("Hilfe", await browser.GetStringAsync("support", TestContext.Current.CancellationToken));
        Assert.Equal(HttpStatusCode.NotFound, (await browser.GetAsync("hosted/status", TestContext.Current.CancellationToken)).StatusCode);
    }

    [Theory]
    [InlineData("--port 7000 --local-network --certificate chain.pem --key key.pem --until-idle 1.5", true)]
    [InlineData("--port 70000", false)]
    [InlineData("--until-idle 0", false)]
    [InlineData("--data", false)]
    [InlineData("--verbose yes", false)]
    public void A_command_line_makes_sense_or_not(string line, bool makesSense) => Assert.Equal(makesSense, ServiceOptions.Parse(line.Split(' ')) is not null);
}
