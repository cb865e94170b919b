using System.Globalization;
using System.Net;
using Quillory.Data.Rooms;
using Quillory.Services.House;

namespace Quillory.Services.Hosting;

/// <summary>Services that a game has started make way for newer ones, or for a server's, as soon as no room is open.</summary>
internal sealed class Succession(ServiceOptions options, ContentFolder content, RoomService rooms, HouseRooms elsewhere, IHostApplicationLifetime lifetime)
{
    /// <summary>Whoever would like to take over names its <see cref="Rank"/> with it.</summary>
    public const string Header = "X-Successor";

    private readonly long own = Rank(options, content);
    private volatile bool isAwaited;

    /// <summary>When the program or its questions last changed: both are read at the start alone. A server, which nobody would start again, comes before all.</summary>
    public static long Rank(ServiceOptions options, ContentFolder content) => options.UntilIdle is null ? long.MaxValue
        : Directory.EnumerateFiles(AppContext.BaseDirectory, "Quillory.*.dll")
            .Concat(Directory.EnumerateFiles(content.Root, "*.txt", SearchOption.AllDirectories))
            .Max(file => File.GetLastWriteTimeUtc(file).Ticks);

    /// <summary>Others wait, and nobody plays.</summary>
    public bool IsDue => isAwaited && rooms.IsEmpty && elsewhere.IsEmpty;

    /// <summary>False when the services end now, for whoever asks.</summary>
    public bool GoOn(HttpContext context)
    {
        if (context.Connection.RemoteIpAddress is { } address && IPAddress.IsLoopback(address)
            && long.TryParse(context.Request.Headers[Header], CultureInfo.InvariantCulture, out var other) && other > own)
            isAwaited = true;
        if (!IsDue)
            return true;
        lifetime.StopApplication();
        return false;
    }
}
