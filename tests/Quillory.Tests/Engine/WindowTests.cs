/*
 * Covers the outermost layer: the real program in a window, and the pacing of its frames. The
 * first test starts a virtual X server, runs the desktop program on it as a separate process,
 * watches the screen through the server's memory file and then asks the program to end. The pacing
 * tests need no window: they hand FramePacer invented clock times and check the seconds it
 * returns.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using Quillory.Engine.Files;
using Quillory.Engine.Windowing;
using SkiaSharp;

namespace Quillory.Tests.Engine;

public sealed class WindowTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    [Fact]
    public async Task The_program_opens_its_window_draws_and_ends_cleanly()
    {
        Assert.SkipUnless(IsInstalled("Xvfb"), "Xvfb, the virtual screen, is not installed.");
        // Ends the waiting when the test run is cancelled or when Patience is over, whichever
        // comes first.
        using var end = CancellationTokenSource.CreateLinkedTokenSource(TestContext.Current.CancellationToken);
        end.CancelAfter(Patience);
        using var screen = await VirtualScreen.Start(end.Token);
        // The program's data goes into the screen's temporary folder, so it is deleted together
        // with the screen.
        using var game = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Quillory.Desktop.dll"), "--stage", "Home.Home", "--data", screen.Folder])
        {
            Environment = { ["DISPLAY"] = screen.Display, ["SDL_VIDEO_DRIVER"] = "x11" },
            RedirectStandardError = true,
        })!;
        try
        {
            // Reading starts at once, since a full error pipe would block the program. The text is
            // compared only after the exit, when it is complete.
            var complaints = game.StandardError.ReadToEndAsync(end.Token);
            // Another process draws: all that can be done is to look again.
            while (screen.CountColours() < 500 && !game.HasExited)
                await Task.Delay(50, end.Token);
            // Saved before the check, so that there is a picture to look at even when the program
            // has ended early.
            screen.Save("window.png");
            Assert.False(game.HasExited);

            AskToEnd(game);
            await game.WaitForExitAsync(end.Token);
            Assert.Equal("", await complaints);
            Assert.Equal(0, game.ExitCode);
        }
        finally
        {
            // A failure or timeout above would otherwise leave the program running after its
            // screen is gone.
            if (!game.HasExited)
                game.Kill();
        }
    }

    [Fact]
    public void Frames_cover_even_steps_and_add_up_to_the_real_time()
    {
        const double period = 1 / 60.0;
        var pacer = new FramePacer(period);
        pacer.Start(0);
        var (total, now) = (0.0, 0.0);
        for (var frame = 1; frame <= 6000; frame++)
        {
            // Woken up to 3 ms late, and a frame left out now and then.
            now = (frame + frame / 100) * period + frame % 7 * 0.0005;
            var seconds = pacer.Begin(now, wasIdle: false);
            var steps = frame % 100 == 0 ? 2 : 1;
            // The raw gaps between wakings vary by up to 3 ms, yet the result may stray only 0.5
            // ms from whole periods.
            Assert.InRange(seconds, steps * period - 0.0005, steps * period + 0.0005);
            total += seconds;
        }
        // Rounding to even steps must not add up to a drift over the 6000 frames.
        Assert.Equal(now, total, 0.005);
    }

    [Fact]
    public void A_stall_is_cut_short_but_sleep_counts()
    {
        var pacer = new FramePacer(1 / 60.0);
        pacer.Start(0);
        // Five seconds without idling are a stall and are cut to LongestFrame. The next call still
        // counts from 5, not from the shortened time, so the idle sleep until 8 gives the full 3.
        Assert.Equal(FramePacer.LongestFrame, pacer.Begin(5, wasIdle: false));
        Assert.Equal(3, pacer.Begin(8, wasIdle: true), 1e-9);
        Assert.Equal(1 / 60.0, pacer.Remaining(8), 1e-9);
    }

    private static void AskToEnd(Process process)
    {
        // Process.Kill would end the process by force on Linux; the TERM signal lets it clean up.
        // The wait below is for the kill command only, so callers wait for the process themselves.
        using var kill = Process.Start("kill", ["-TERM", process.Id.ToString()]);
        kill.WaitForExit();
    }

    private static bool IsInstalled(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, program)));

    /// <summary>An X server whose screen is a file in memory that we can read.</summary>
    private sealed class VirtualScreen : IDisposable
    {
        /// <summary>
        /// Field initializers run before the constructor body, so the folder exists when the server
        /// is told to put its screen file there.
        /// </summary>
        private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("quillory-screen");
        private readonly Process server;

        /// <summary>
        /// With -displayfd 1 the server picks a free display and writes its number to standard
        /// output, which Start reads.
        /// </summary>
        private VirtualScreen() => server = Process.Start(new ProcessStartInfo("Xvfb",
            ["-displayfd", "1", "-screen", "0", "1280x960x24", "-nolisten", "tcp", "-fbdir", folder.FullName])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;

        public string Folder => folder.FullName;
        public string Display { get; private set; } = "";

        public static async Task<VirtualScreen> Start(CancellationToken end)
        {
            var screen = new VirtualScreen();
            // The server takes a free number and tells it once it is ready.
            screen.Display = ":" + await screen.server.StandardOutput.ReadLineAsync(end);
            return screen;
        }

        private SKBitmap Read()
        {
            // The server keeps this file open and goes on writing to it, so sharing has to allow
            // both.
            using var file = new FileStream(Path.Combine(folder.FullName, "Xvfb_screen0"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var data = new byte[file.Length];
            file.ReadExactly(data);
            // An XWD file: the length of its header, then among other numbers width (4), height (5), bytes a row (12) and colours (19).
            int Header(int index) => BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(index * 4));
            var (width, height, row) = (Header(4), Header(5), Header(12));
            var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
            // The pixels follow the header and a colour table of 12 bytes an entry. They are
            // copied as one block, which relies on rows of exactly 4 bytes a pixel without
            // padding: 1280 pixels make 5120 bytes.
            data.AsSpan(Header(0) + Header(19) * 12, row * height).CopyTo(bitmap.GetPixelSpan());
            return bitmap;
        }

        public int CountColours()
        {
            using var picture = Read();
            return picture.Pixels.Distinct().Count();
        }

        public void Save(string name)
        {
            using var picture = Read();
            // The artifacts folder lies beside the assets folder and is created when missing; an
            // older picture of the same name is overwritten.
            using var file = File.Create(Path.Combine(Directory.CreateDirectory(Path.Join(Assets.FindFolder(), "..", "artifacts")).FullName, name));
            picture.Encode(file, SKEncodedImageFormat.Png, 100);
        }

        public void Dispose()
        {
            // Asked, not killed: it removes its socket and its lock.
            AskToEnd(server);
            // The folder may go only after the server has ended, as its screen file lies in there.
            server.WaitForExit();
            server.Dispose();
            folder.Delete(recursive: true);
        }
    }
}
