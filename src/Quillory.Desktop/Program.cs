using Quillory.Desktop;
using Quillory.Engine.Scenes;
using Quillory.Engine.Windowing;
using SkiaSharp;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}
if (options.Stage is { } name && name != Demonstration.StageName)
{
    Console.Error.WriteLine($"There is no stage {name}.");
    return 2;
}
var exitCode = 0;
try
{
    using var window = new GameWindow("Quillory", options.Renderer);
    using var scene = new Scene(window, Environment.TickCount);
    scene.Log.OnLine += (level, line) =>
    {
        if (level != LogLevel.Information)
            Console.Error.WriteLine(line);
    };
    using (scene.Enter())
    {
        scene.Root.Add(new Demonstration());
        using var icon = GameIcon.Draw(128);
        window.SetIcon(icon);
        if (options.Screenshot is { } file)
            scene.Root.Life.After(options.After, () => SaveAndQuit(window, file, scene), unscaled: true);
    }
    window.Run(scene);
    return exitCode;
}
catch (WindowException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

void SaveAndQuit(GameWindow window, string file, Scene scene)
{
    scene.Quit();
    try
    {
        using var picture = window.Picture();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        png.SaveTo(stream);
    }
    catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine($"The screenshot was not saved: {fault.Message}");
        exitCode = 1;
    }
}
