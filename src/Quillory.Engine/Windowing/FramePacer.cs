namespace Quillory.Engine.Windowing;

/// <summary>Says when the next frame is due and how much time it covers.</summary>
/// <remarks>
/// Frames cover whole steps of the screen's rhythm, so that a movement advances evenly although the system wakes us now a little early, now a little late.
/// A tenth of the difference is made up in each frame: the sum stays the real time.
/// </remarks>
public sealed class FramePacer(double period)
{
    /// <summary>After a longer stall (a busy machine, a stopped process) the game goes on where it was instead of leaping.</summary>
    public const double LongestFrame = 0.1;

    private double last;

    public double Period { get; set; } = period;

    public void Start(double now) => last = now;

    /// <summary>Seconds until the next frame should begin; 0 when it is due.</summary>
    public double Remaining(double now)
    {
        var remaining = last + Period - now;
        // A screen that sets the pace itself may be a hair faster than it says.
        return remaining < Period * 0.05 ? 0 : remaining;
    }

    /// <summary>Begins a frame and returns the seconds that it covers.</summary>
    /// <param name="wasIdle">There was nothing to do since the last frame: then all the time that has passed counts.</param>
    public double Begin(double now, bool wasIdle)
    {
        var passed = now - last;
        if (wasIdle || passed > LongestFrame)
        {
            last = now;
            return wasIdle ? passed : LongestFrame;
        }
        var even = Math.Max(1, Math.Round(passed / Period)) * Period;
        var seconds = Math.Max(0, even + (passed - even) * 0.1);
        last += seconds;
        return seconds;
    }
}
