using System.Collections.Concurrent;
using System.Net;

namespace Quillory.Services.Backend;

/// <summary>Slows down whoever tries one login after the other.</summary>
internal sealed class LoginLimit(TimeProvider clock)
{
    public const int Failures = 20;
    public static readonly TimeSpan Pause = TimeSpan.FromMinutes(5);

    private readonly ConcurrentDictionary<IPAddress, (int Count, long Since)> failed = new();

    public void Check(IPAddress? address)
    {
        if (failed.TryGetValue(address ?? IPAddress.None, out var entry) && entry.Count >= Failures && clock.GetElapsedTime(entry.Since) < Pause)
            throw new Refusal("Too many logins have failed. Please wait a few minutes.");
    }

    public void Count(IPAddress? address) => failed.AddOrUpdate(address ?? IPAddress.None, (1, clock.GetTimestamp()),
        (_, entry) => clock.GetElapsedTime(entry.Since) < Pause ? (entry.Count + 1, entry.Since) : (1, clock.GetTimestamp()));
}
