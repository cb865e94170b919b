/*
 * Times 600 frames of a scene with a background and six large, shadowed cards that swing up and
 * down without end. Run plays the same scene twice on one surface: the first pass warms up, the
 * second overwrites its times and is the one whose allocations are counted. The sorted times then
 * give the middle frame and one near the slow end.
 */
using System.Diagnostics;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using SkiaSharp;

namespace Quillory.Benchmarks;

/// <summary>Half of the screen moves, drawn by the processor at 1280 × 960: what a frame costs and what it leaves for the collector.</summary>
/// <remarks>A plain timed loop: the slowest frames count here, and a tool that reports means would hide them.</remarks>
internal static class BusyScreen
{
    private const int Frames = 600;

    public static void Run()
    {
        using var scene = new Scene();
        scene.Resize(1280, 960);
        using (scene.Enter())
            Fill(scene.Root);
        using var surface = SKSurface.Create(new SKImageInfo(1280, 960, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var times = new double[Frames];
        Play(scene, surface, times);
        // Read after the first pass, so that what is allocated once at the start stays out of the
        // figure. The counter covers this thread and no other.
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        Play(scene, surface, times);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        // Of 600 sorted times, index 300 is the middle and index 594 leaves five slower frames
        // above it.
        Console.WriteLine($"busy screen: a frame takes {times[Frames / 2]:0.0} ms, one of a hundred {times[Frames * 99 / 100]:0.0} ms; {allocated / Frames} bytes allocated in each");
    }

    private static void Play(Scene scene, SKSurface surface, double[] times)
    {
        for (var i = 0; i < times.Length; i++)
        {
            var started = Stopwatch.GetTimestamp();
            scene.Advance(1 / 60.0);
            scene.Painting.Draw(surface.Canvas);
            times[i] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        }
    }

    private static void Fill(Node root)
    {
        root.Add(new Box { Colour = new(62, 30, 128), ColourBelow = new(18, 12, 52) });
        for (var i = 0; i < 6; i++)
        {
            var card = root.Add(new Box { Colour = new(7, 198, 229), Radius = 64, Border = 10, BorderColour = SKColors.White, Shadow = new Shadow(SKColors.Black.WithAlpha(90), 40, 18) });
            // Two rows of three: i = 0, 1, 2 give 0.17, 0.5 and 0.83 of the width, and i = 3
            // starts again at the left in the other row.
            card.Size(420, 420).CentredAt((i % 3 + 0.5f) / 3, i < 3 ? 0.72f : 0.28f);
            card.ShiftTo(new(0, 60), 1.2f).Ease(Ease.InOutSine).Loop(-1, LoopType.Yoyo);
        }
    }
}
