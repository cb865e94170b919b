using System.Diagnostics;
using Quillory.DevTools;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Benchmarks;

/// <summary>Screens on which much moves, from their entrance on, drawn by the processor at 1280 × 960: the slowest frame, and where it stands.</summary>
internal static class Screens
{
    private const int Runs = 3;
    private static readonly string[] Busy = ["Home.Home", "Question.Correct", "FinalRound.LastSeconds", "FinalRound.Won", "Winning.SixRings"];

    public static void Run()
    {
        foreach (var name in Busy)
        {
            var (milliseconds, at) = WorstFrame(Stage.Find(name)!);
            Console.WriteLine($"{name}: the slowest frame after the first takes {milliseconds:0.0} ms, {at:0.0} s after it was opened");
        }
    }

    private static (double Milliseconds, double At) WorstFrame(Stage stage)
    {
        var times = new double[(int)((stage.PictureAfter + 1) * 60)];
        Array.Fill(times, double.MaxValue);
        // The same frame again and again: what another program took from one run is missing in the next.
        for (var run = 0; run < Runs; run++)
            Play(stage, times);
        var worst = times.Skip(1).Max();
        return (worst, Array.LastIndexOf(times, worst) / 60.0);
    }

    private static void Play(Stage stage, double[] times)
    {
        var data = Directory.CreateTempSubdirectory("quillory-benchmark-");
        using (var scene = new Scene())
        {
            scene.Resize(1280, 960);
            using (scene.Enter())
            {
                new Device(Assets.FindFolder()!, data.FullName, () => new SilentOutput(), ReadsAtOnce: true).Open(scene);
                stage.Open(scene);
            }
            using var surface = SKSurface.Create(new SKImageInfo(1280, 960, SKColorType.Bgra8888, SKAlphaType.Opaque));
            for (var i = 0; i < times.Length; i++)
            {
                var started = Stopwatch.GetTimestamp();
                scene.Advance(1 / 60.0);
                scene.Painting.Draw(surface.Canvas);
                times[i] = Math.Min(times[i], Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            }
        }
        data.Delete(recursive: true);
    }
}
