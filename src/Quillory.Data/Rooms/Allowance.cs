namespace Quillory.Data.Rooms;

/// <summary>So many things at once, and so many a second after that.</summary>
public sealed class Allowance(TimeProvider clock, double most, double perSecond)
{
    private readonly Lock gate = new();
    private double taken;
    private long since = clock.GetTimestamp();

    /// <summary>The next one has to wait.</summary>
    public bool IsSpent
    {
        get
        {
            lock (gate)
                return Taken > most - 1;
        }
    }

    public bool Takes()
    {
        lock (gate)
        {
            (taken, since) = (Taken, clock.GetTimestamp());
            if (taken > most - 1)
                return false;
            taken++;
            return true;
        }
    }

    private double Taken => Math.Max(0, taken - clock.GetElapsedTime(since).TotalSeconds * perSecond);
}
