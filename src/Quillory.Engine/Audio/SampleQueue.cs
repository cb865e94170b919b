/*
 * Keeps the samples in a ring: first is the oldest one's place, count how many follow, going on at
 * index 0 after the array's end. The lock guards both.
 */
namespace Quillory.Engine.Audio;

/// <summary>Carries samples from one thread to another. When it is full, the oldest make room.</summary>
public sealed class SampleQueue(int capacity)
{
    private readonly Lock gate = new();
    private readonly float[] samples = new float[capacity];
    private int first;
    private int count;

    public int Count
    {
        get
        {
            lock (gate)
                return count;
        }
    }

    public void Write(ReadOnlySpan<float> added)
    {
        // Of more than the whole capacity only the newest part can stay.
        added = added[Math.Max(0, added.Length - capacity)..];
        lock (gate)
        {
            // With capacity 10 and 8 waiting, 5 new ones drop the 3 oldest. A negative number
            // drops nothing.
            Drop(count + added.Length - capacity);
            var at = (first + count) % capacity;
            // Two copies: up to the array's end, then the rest from index 0.
            var untilEnd = Math.Min(added.Length, capacity - at);
            added[..untilEnd].CopyTo(samples.AsSpan(at));
            added[untilEnd..].CopyTo(samples);
            count += added.Length;
        }
    }

    /// <returns>How many there were, at most as many as fit.</returns>
    public int Read(Span<float> into)
    {
        lock (gate)
        {
            var taken = Math.Min(into.Length, count);
            var untilEnd = Math.Min(taken, capacity - first);
            samples.AsSpan(first, untilEnd).CopyTo(into);
            samples.AsSpan(0, taken - untilEnd).CopyTo(into[untilEnd..]);
            Drop(taken);
            return taken;
        }
    }

    public void Clear()
    {
        lock (gate)
            Drop(count);
    }

    /// <summary>
    /// Callers hold the lock and pass at most count.
    /// </summary>
    private void Drop(int dropped)
    {
        if (dropped <= 0)
            return;
        first = (first + dropped) % capacity;
        count -= dropped;
    }
}
