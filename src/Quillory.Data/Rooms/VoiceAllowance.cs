namespace Quillory.Data.Rooms;

/// <summary>Lets a device talk, and keeps it from flooding the others.</summary>
internal sealed class VoiceAllowance(TimeProvider clock)
{
    // A slow frame sends what has gathered in one go; and no two clocks run alike.
    private const double Most = RoomProtocol.VoicePacketsPerSecond / 2.0;
    private const double PerSecond = RoomProtocol.VoicePacketsPerSecond * 1.1;

    private double left = Most;
    private long since = clock.GetTimestamp();

    public bool Takes()
    {
        var now = clock.GetTimestamp();
        left = Math.Min(Most, left + clock.GetElapsedTime(since, now).TotalSeconds * PerSecond);
        since = now;
        if (left < 1)
            return false;
        left--;
        return true;
    }
}
