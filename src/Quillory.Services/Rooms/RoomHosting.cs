/*
 * Registers the rooms with SignalR and maps their hub, taking limits, timing and JSON format from
 * RoomProtocol.
 */
using Microsoft.AspNetCore.Http.Connections;
using Quillory.Data.Rooms;

namespace Quillory.Services.Rooms;

/// <summary>The rooms of this region over the network.</summary>
internal static class RoomHosting
{
    public static IServiceCollection AddRooms(this IServiceCollection services)
    {
        // One for the whole process: SignalR makes a new hub for each call, so what devices share
        // has to live outside it.
        services.AddSingleton<RoomService>();
        services
            .AddSignalR(options =>
            {
                options.MaximumReceiveMessageSize = RoomProtocol.LongestRequest;
                options.ClientTimeoutInterval = RoomProtocol.Patience;
                options.KeepAliveInterval = RoomProtocol.Pulse;
            })
            .AddJsonProtocol(options => RoomProtocol.Configure(options.PayloadSerializerOptions));
        return services;
    }

    /// <summary>
    /// Other transports are refused, so a client must be able to open a web socket.
    /// </summary>
    public static void MapRooms(this WebApplication app) =>
        app.MapHub<RoomHub>("/" + RoomProtocol.Path, options => options.Transports = HttpTransportType.WebSockets);
}
