using System.Diagnostics;

namespace Quillory.Benchmarks;

/// <summary>From starting the built program to its first frame, saved and ended: a little more than a player waits.</summary>
internal static class FirstFrame
{
    public static void Run(string program)
    {
        var picture = Path.GetTempFileName();
        var times = new double[5];
        for (var i = 0; i < times.Length; i++)
        {
            var started = Stopwatch.GetTimestamp();
            using var game = Process.Start(program, ["--screenshot", picture, "--after", "0"]);
            game.WaitForExit();
            if (game.ExitCode != 0)
                return;
            times[i] = Stopwatch.GetElapsedTime(started).TotalSeconds;
        }
        File.Delete(picture);
        Array.Sort(times);
        Console.WriteLine($"first frame: {times[times.Length / 2]:0.00} s after the start, {times[^1]:0.00} s at worst");
    }
}
