using Quillory.Backend;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Online;
using Quillory.Tests.Video;
using SkiaSharp;

namespace Quillory.Tests;

/// <summary>One device as a test holds it: no window, no sound, time as it likes, an empty data folder of its own.</summary>
public sealed class TestDevice : IDisposable
{
    private static readonly string AssetsFolder = Assets.FindFolder() ?? throw new DirectoryNotFoundException("The assets folder was not found.");
    private static readonly KnownVideos Videos = new();
    private readonly string folder = Directory.CreateTempSubdirectory("quillory-test-").FullName;

    private readonly Func<Scene> newScene;

    /// <param name="id">Names the device to others.</param>
    /// <param name="network">The way to the services; without it the device has none of what needs them.</param>
    /// <param name="opened">Adds to the scene, at every start of the app.</param>
    public TestDevice(
        int width = 1280, int height = 960, int seed = 1, string? id = null, Func<Scene, IDeviceFacts, IRoomConnection>? rooms = null,
        Func<HttpTransport>? network = null, BackendSettings? backend = null, IMicrophone? microphone = null, Action<Scene>? opened = null)
    {
        if (id is not null)
            File.WriteAllText(Path.Join(folder, "device-id"), id);
        newScene = () =>
        {
            var scene = new Scene(Platform, seed, new Log { FaultsAreThrown = true });
            scene.Log.OnLine += (level, line) => Lines.Add((level, line));
            scene.Resize(width, height);
            using (scene.Enter())
            {
                new Device(AssetsFolder, folder, () => new SilentOutput(), ReadsAtOnce: true, network, backend, rooms, Microphone: microphone is null ? null : () => microphone, Videos: Videos).Open(scene);
                opened?.Invoke(scene);
            }
            return scene;
        };
        Scene = newScene();
    }

    public QuietPlatform Platform { get; } = new();
    public Scene Scene { get; private set; }
    public List<(LogLevel Level, string Text)> Lines { get; } = [];

    /// <summary>Closes the app and starts it again: only what it has stored is left.</summary>
    /// <param name="isKilled">It had no time for last words.</param>
    public void Restart(bool isKilled = false)
    {
        if (!isKilled)
            Scene.Quit();
        Scene.Dispose();
        Scene = newScene();
    }

    /// <summary>Runs something in the app.</summary>
    public void Do(Action action)
    {
        using (Scene.Enter())
            action();
    }

    /// <summary>What is called so and takes taps now; of several the one above.</summary>
    public Node? Find(string name) => Scene.Root.FindBelow<Node>().LastOrDefault(node => node.Name == name && node.CatchesTaps && node.IsShownInScene);

    public bool Sees(string name) => Find(name) is not null;

    /// <summary>Touches what is called so.</summary>
    public void Tap(string name)
    {
        var target = Find(name);
        Assert.True(target is not null, $"There is no {name}.");
        Tap(target);
    }

    /// <summary>Touches the middle of a node as a finger does, whatever stands above it.</summary>
    public void Tap(Node node)
    {
        var point = node.CentreOnScreen;
        Tap(point.X, Scene.ScreenSize.Height - point.Y);
    }

    /// <summary>Pixels, y down.</summary>
    public void Tap(float x, float y)
    {
        Scene.Pointers.Send(PointerPhase.Down, x, y);
        Scene.Advance(1 / 60.0);
        Scene.Pointers.Send(PointerPhase.Up, x, y);
        Scene.Advance(1 / 60.0);
    }

    public void AdvanceUntil(Func<bool> condition, double atMost)
    {
        for (var left = atMost; !condition(); left -= 1 / 60.0)
        {
            Assert.True(left > 0, $"It did not happen within {atMost} s.");
            Scene.Advance(1 / 60.0);
        }
    }

    public void SavePicture(string name)
    {
        var artifacts = Path.Join(Path.GetDirectoryName(AssetsFolder), "artifacts");
        Directory.CreateDirectory(artifacts);
        using var picture = Scene.Painting.Picture();
        using var pixels = picture.PeekPixels() ?? throw new InvalidOperationException("The picture has no pixels.");
        // The best compression takes longer than the whole test.
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 2))!;
        using var file = File.Create(Path.Join(artifacts, name + ".png"));
        png.SaveTo(file);
    }

    public void Dispose()
    {
        Scene.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
