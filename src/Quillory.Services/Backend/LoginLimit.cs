/*
 * Counts failed logins in memory by account and device. Check is meant to run before a login is
 * tried and Count after it has failed; a restart forgets everything.
 */
using System.Collections.Concurrent;

namespace Quillory.Services.Backend;

/// <summary>Slows down whoever tries the same login again and again. Others at the same address aren't touched by it.</summary>
internal sealed class LoginLimit(TimeProvider clock)
{
    public const int Failures = 20;
    public static readonly TimeSpan Pause = TimeSpan.FromMinutes(5);
    /// <summary>
    /// From this many entries on, Count first drops those whose pause is over.
    /// </summary>
    private const int Most = 10_000;

    private readonly ConcurrentDictionary<(int Account, string DeviceHash), (int Count, long Since)> failed = new();

    /// <exception cref="BadHttpRequestException">Too many have failed.</exception>
    public void Check(int account, string deviceHash)
    {
        if (failed.TryGetValue((account, deviceHash), out var entry) && entry.Count >= Failures && !IsOver(entry))
            throw new BadHttpRequestException("Too many logins have failed.", StatusCodes.Status429TooManyRequests);
    }

    public void Count(int account, string deviceHash)
    {
        if (failed.Count >= Most)
            foreach (var (login, old) in failed)
                if (IsOver(old))
                    failed.TryRemove(login, out _);
        // Since keeps the time of the first failure, so further ones don't prolong the pause.
        // After five minutes Check lets the login pass, and the next failure starts again at 1.
        failed.AddOrUpdate((account, deviceHash), (1, clock.GetTimestamp()), (_, entry) => IsOver(entry) ? (1, clock.GetTimestamp()) : (entry.Count + 1, entry.Since));
    }

    private bool IsOver((int Count, long Since) entry) => clock.GetElapsedTime(entry.Since) >= Pause;
}
