/*
 * Opens named stages of the program on a raster surface and measures two things: the processor
 * time a screen takes while it waits, and the slowest frame of a lively one. Open prepares a fresh
 * scene, device and data folder for each run and passes scene and canvas to the given action. Rest
 * uses it once for each waiting screen; WorstFrame uses it through Play several times and combines
 * the runs.
 */
using System.Diagnostics;
using Quillory.DevTools;
using Quillory.Engine.Audio;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Benchmarks;

/// <summary>Screens on which much moves, from their entrance on, drawn by the processor at 1280 × 960: the slowest frame, where it stands, and what they cost while nobody does anything.</summary>
internal static class Screens
{
    private const int Runs = 3;
    private static readonly string[] Busy = ["Home.Home", "Question.Correct", "FinalRound.LastSeconds", "FinalRound.Won", "Winning.SixRings", "Prize.WheelTurns"];

    private static readonly string[] Waiting = ["Home.Home", "Question.Play"];

    public static void Run()
    {
        foreach (var name in Waiting)
            Console.WriteLine($"{name}: waiting takes {Rest(Stage.Find(name)!) * 100:0} % of a processor");
        foreach (var name in Busy)
        {
            var (milliseconds, at) = WorstFrame(Stage.Find(name)!);
            Console.WriteLine($"{name}: the slowest frame after the first takes {milliseconds:0.0} ms, {at:0.0} s after it was opened");
        }
    }

    /// <summary>
    /// Keeps the shortest time of each frame over the three runs, then takes the longest of these.
    /// </summary>
    private static (double Milliseconds, double At) WorstFrame(Stage stage)
    {
        // One second more than the stage's PictureAfter: a value of 2 gives 180 frames.
        var times = new double[(int)((stage.PictureAfter + 1) * 60)];
        // The first run has to win every comparison in Play, whatever its times are.
        Array.Fill(times, double.MaxValue);
        // The same frame again and again: what another program took from one run is missing in the next.
        for (var run = 0; run < Runs; run++)
            Play(stage, times);
        // Leaves out the opening frame. The index below is looked up in the whole array, so it
        // still counts from the opening: index 90 is 1.5 s.
        var worst = times.Skip(1).Max();
        return (worst, Array.LastIndexOf(times, worst) / 60.0);
    }

    /// <summary>The part of a processor that a screen takes, with frames as the window asks for them.</summary>
    private static double Rest(Stage stage)
    {
        // Seconds of the scene, which pass faster than real ones as nothing sleeps here. If the 20
        // measured ones cost 0.6 s of processor time, the result is 0.03.
        const double settling = 10, measured = 20;
        var before = TimeSpan.Zero;
        Open(stage, (scene, canvas) =>
        {
            for (double time = 0, step; time < settling + measured; time += step)
            {
                // A busy scene gets 60 frames a second. Otherwise the step reaches to the next
                // timer, but is no shorter than a frame and no longer than a second.
                step = scene.IsBusy ? 1 / 60.0 : Math.Clamp(scene.SecondsToNextTimer, 1 / 60.0, 1);
                // Overwritten until the scene has settled, so the last reading is the one that
                // counts. It covers the whole process with all its threads.
                if (time < settling)
                    before = Environment.CpuUsage.TotalTime;
                scene.Advance(step);
                if (scene.Painting.IsDirty)
                    scene.Painting.Draw(canvas);
            }
        });
        return (Environment.CpuUsage.TotalTime - before).TotalSeconds / measured;
    }

    private static void Play(Stage stage, double[] times) => Open(stage, (scene, canvas) =>
    {
        for (var i = 0; i < times.Length; i++)
        {
            var started = Stopwatch.GetTimestamp();
            scene.Advance(1 / 60.0);
            scene.Painting.Draw(canvas);
            // Keeps the better of this run and those before it.
            times[i] = Math.Min(times[i], Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }
    });

    private static void Open(Stage stage, Action<Scene, SKCanvas> run)
    {
        var data = Directory.CreateTempSubdirectory("quillory-benchmark-");
        // A block, not a declaration, so that the scene is disposed before its data folder is
        // deleted.
        using (var scene = new Scene())
        {
            scene.Resize(1280, 960);
            // The scene is entered for the opening only and left again before the measuring
            // starts.
            using (scene.Enter())
            {
                new Device(Assets.FindFolder()!, data.FullName, () => new SilentOutput(), ReadsAtOnce: true).Open(scene);
                stage.Open(scene);
            }
            using var surface = SKSurface.Create(new SKImageInfo(1280, 960, SKColorType.Bgra8888, SKAlphaType.Opaque));
            run(scene, surface.Canvas);
        }
        data.Delete(recursive: true);
    }
}
