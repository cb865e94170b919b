namespace Quillory.Services.Hosting;

/// <summary>Knows whether anybody needs the services. An open connection of a room is a request that goes on: it counts all the time.</summary>
internal sealed class Activity(TimeProvider clock)
{
    private int running;
    private long lastEnd = clock.GetTimestamp();

    public void Begin() => Interlocked.Increment(ref running);

    public void End()
    {
        Interlocked.Exchange(ref lastEnd, clock.GetTimestamp());
        Interlocked.Decrement(ref running);
    }

    public bool HasRestedFor(TimeSpan time) => Volatile.Read(ref running) == 0 && clock.GetElapsedTime(Interlocked.Read(ref lastEnd)) >= time;
}
