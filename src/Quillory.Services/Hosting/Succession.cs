using System.Globalization;
using System.Net;
using Quillory.Data;
using Quillory.Data.Rooms;

namespace Quillory.Services.Hosting;

/// <summary>Services that a game has started make way for newer ones, as soon as no room is open.</summary>
internal sealed class Succession(ServiceOptions options, ContentFolder content, RoomService rooms, IHostApplicationLifetime lifetime)
{
    /// <summary>Whoever starts names its own <see cref="Changed"/> with it.</summary>
    public const string Header = "X-Successor";

    private readonly long own = Changed(content);
    private volatile bool isAwaited;

    /// <summary>When the program or its questions last changed. What else lies in the content is read anew as it changes.</summary>
    public static long Changed(ContentFolder content) =>
        Directory.EnumerateFiles(AppContext.BaseDirectory, "Quillory.*.dll")
            .Concat(Directory.EnumerateFiles(content.Root, "*.txt", SearchOption.AllDirectories))
            .Max(file => File.GetLastWriteTimeUtc(file).Ticks);

    /// <summary>Newer services wait, and nobody plays.</summary>
    public bool IsDue => isAwaited && rooms.IsEmpty;

    /// <summary>Says how the services are; they end after the answer that they don't go on.</summary>
    public bool GoesOn(HttpContext context)
    {
        // What somebody runs as a server has nobody who would start it again.
        if (options.UntilIdle is not null && context.Connection.RemoteIpAddress is { } address && IPAddress.IsLoopback(address)
            && long.TryParse(context.Request.Headers[Header], CultureInfo.InvariantCulture, out var other) && other > own)
            isAwaited = true;
        if (IsDue)
            lifetime.StopApplication();
        return !IsDue;
    }
}
