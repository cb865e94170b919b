/*
 * Runs the game from the command line to the exit code: 0 when it ended well, 1 when something on
 * the machine failed, 2 when the command line is wrong. It claims a player's folder, opens one
 * window and runs scenes in it, one after the other, until one ends without asking for a restart.
 * Connected describes the device for the full game; a stage alone gets one without microphone,
 * camera or services. Connected uses assets, data and options from the main path, so it can only
 * be called once these are set.
 */
using Quillory;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Desktop;
using Quillory.DevTools;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Engine.Windowing;
using Quillory.Online;
using SkiaSharp;

if (Options.Parse(args) is not { } options)
    return Fail(Options.Usage, 2);
if (options.ListsStages)
{
    Console.WriteLine(string.Join('\n', Stage.All));
    return 0;
}
// Null stands for two things here, no stage asked for and none found; the next check tells them
// apart by the option.
var stage = options.Stage is null ? null : Stage.Find(options.Stage);
if (options.Stage is not null && stage is null)
    return Fail($"There is no stage {options.Stage}: --stages lists them.", 2);
if (Assets.FindFolder() is not { } assets)
    return Fail("The folder assets, which belongs beside the game, is missing.", 1);

// Declared before the window, so it is disposed after it: the folder stays claimed until window
// and scenes are gone. Only a folder that was named can come back as null, since ClaimNext goes on
// until it has one.
using var folder = options.Data is null ? PlayerFolder.ClaimNext(Options.Home) : PlayerFolder.Claim(options.Data);
if (folder is null)
    return Fail($"Another game is running with {options.Data}.", 1);
var data = folder.Path;
try
{
    // The first paint makes the drawing library look through all of the system's fonts: it does so while the window opens.
    var drawing = Task.Run(() => new SKPaint().Dispose());
    using var window = new GameWindow("Quillory", options.Renderer);
    var device = (stage is null ? Connected(window) : new Device(assets, data, () => new SoundCardOutput())) with { IsDevelopmentBuild = options.IsDevelopmentBuild };
    drawing.Wait();
    var icon = Task.Run(() => ReadIcon(Path.Join(assets, "icon.png")));
    for (var mustRestart = true; mustRestart;)
    {
        using var scene = new Scene(window, Environment.TickCount);
        scene.Log.OnLine += (level, line) =>
        {
            if (level >= options.LogLevel)
                Console.Error.WriteLine(line);
        };
        using (scene.Enter())
        {
            device.Open(scene);
            const string fullscreen = "fullscreen";
            var settings = scene.Get<SettingsStore>();
            // The handler is set anew for each scene, so that after a restart a change goes to the
            // settings of the running scene and not to those of a disposed one.
            window.IsFullscreen = settings.GetInt(fullscreen) == 1;
            window.OnFullscreenChanged = isFull => settings.Set(fullscreen, isFull ? 1 : 0);
            (stage?.Open ?? GameScene.Open)(scene);
            // Unscaled, so the screenshot is taken even if the stage halts the game's time.
            if (options.Screenshot is not null)
                scene.Root.Life.After(options.After, scene.Quit, unscaled: true);
        }
        // Waits for the decoding if it is still under way; after a restart the result is there at
        // once. Null leaves the window's icon as it was.
        if (icon.Result is { } sign)
            window.SetIcon(sign);
        window.Run(scene);
        mustRestart = scene.MustRestart;
    }
    // The last scene is disposed by now but the window is still open, so its picture can be taken.
    // A failed save turns the exit code into 1.
    return options.Screenshot is null || Save(window.Picture(), options.Screenshot) ? 0 : 1;
}
catch (WindowException fault)
{
    return Fail(fault.Message, 1);
}

// A device that reaches the services: those of the given host, or this machine's own, which it starts.
Device Connected(GameWindow window)
{
    var services = options.Services is { } host
        ? new ServiceSettings(ServiceSettings.DefaultDataFolder, Host: host)
        : ServiceSettings.Last(ServiceSettings.DefaultDataFolder).WithFreePorts();
    var certificate = options.Services is null ? services.CertificateFile : options.Certificate;
    // Stays null when a host was given: then nothing is started here, and neither Through nor
    // Prepare is handed on.
    var local = options.Services is null ? new LocalServices(services) : null;
    local?.StartNew();
    Constants.STORAGE_HOST_BASE_URL = services.Storage;
    Constants.SUPPORT_PAGE_URL = services.SupportPage;
    return new Device(assets, data, () => new SoundCardOutput(),
        Microphone: () => new SoundCardMicrophone(),
        Camera: window.Camera,
        Network: () => HttpTransport.Create(certificate, local is null ? null : local.Through),
        Backend: new BackendSettings { PROD_HOST = services.Backend, HostedServices = services.Hosted, CertificateFile = certificate },
        Online: OnlineSettings.For(services) with { CertificateFile = certificate, Prepare = local is null ? null : local.Start });
}

static int Fail(string reason, int exitCode)
{
    Console.Error.WriteLine(reason);
    return exitCode;
}

// Null when the file can't be decoded. The resized bitmap is a new one, so the decoded one can be
// disposed here.
static SKBitmap? ReadIcon(string file)
{
    using var drawn = SKBitmap.Decode(file);
    return drawn?.Resize(new SKImageInfo(128, 128, SKColorType.Bgra8888, SKAlphaType.Unpremul), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
}

// Only trouble with the file is caught and reported; any other exception goes up to the caller.
static bool Save(SKImage picture, string file)
{
    try
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        png.SaveTo(stream);
        return true;
    }
    catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine($"The screenshot was not saved: {fault.Message}");
        return false;
    }
}
