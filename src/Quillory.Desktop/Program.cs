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
        if (options.Screenshot is not null)
            scene.Root.Life.After(options.After, scene.Quit, unscaled: true);
    }
    window.Run(scene);
    return options.Screenshot is null || Save(window.Picture(), options.Screenshot) ? 0 : 1;
}
catch (WindowException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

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
