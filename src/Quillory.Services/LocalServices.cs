/*
 * Runs all services in one web application on two ports, HTTPS and plain HTTP, over one data
 * folder. Start claims the folder, builds and maps the application while the questions load,
 * starts it, and then reads back the ports it got. The claim is held for as long as the
 * application lives; whoever calls Start waits for Ended and then disposes.
 */
using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.Logging.Console;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Services.Backend;
using Quillory.Services.Content;
using Quillory.Services.Database;
using Quillory.Services.Hosted;
using Quillory.Services.Hosting;
using Quillory.Services.House;
using Quillory.Services.Rooms;
using Quillory.Services.Storage;
using Quillory.Services.Tokens;

namespace Quillory.Services;

/// <summary>All services in one: backend, storage host, hosted app services and rooms.</summary>
public sealed class LocalServices : IAsyncDisposable
{
    // A player's picture is the largest thing that anybody sends.
    private const int LargestBody = 4 << 20;

    private readonly WebApplication app;
    private readonly IDisposable claim;

    private LocalServices(WebApplication app, IDisposable claim, ServiceSettings settings) =>
        (this.app, this.claim, Settings) = (app, claim, settings);

    /// <summary>With the ports that were really taken.</summary>
    public ServiceSettings Settings { get; }

    /// <summary>Completes when the services have ended: by a signal, or for want of anything to do.</summary>
    public Task Ended => app.WaitForShutdownAsync();

    /// <exception cref="AlreadyRunningException">Others serve this data folder already.</exception>
    /// <exception cref="ContentException">The question files hold mistakes.</exception>
    public static async Task<LocalServices> Start(ServiceOptions options)
    {
        var data = ServicesFolder.Open(options.DataFolder);
        var content = new ContentFolder(options.ContentFolder ?? ContentFolder.Find());
        // From here on the claim has to be given back: by the catch below when the start fails,
        // otherwise by DisposeAsync. What changes the folder's files comes after it.
        var claim = await DataClaim.Take(data, Succession.Rank(options, content));
        try
        {
            // The ports as they were asked for, where 0 still means any free one; the second
            // KeepPorts has the real ones.
            new ServiceSettings(data.Root, options.Port, options.PagesPort).KeepPorts();
            WholeFile.DeleteUnfinished(data.Root);
            // Loads on another thread while the application is built. Build only gets the task,
            // not its result.
            var library = Task.Run(() => ContentLibrary.Load(content.Root));
            var app = Build(options, data, content, library);
            Map(app);
            // Awaited before the start, so that mistakes in the questions come out of this method
            // and no request is served without them.
            await library;
            await app.StartAsync();
            var settings = SettingsOf(app, data.Root);
            settings.KeepPorts();
            return new LocalServices(app, claim, settings);
        }
        catch
        {
            claim.Dispose();
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        // The claim goes last: until the application has stopped and its services are disposed,
        // they may still use the folder.
        await app.StopAsync();
        await app.DisposeAsync();
        claim.Dispose();
    }

    private static WebApplication Build(ServiceOptions options, ServicesFolder data, ContentFolder content, Task<ContentLibrary> library)
    {
        var builder = WebApplication.CreateSlimBuilder();
        // Addresses carry tokens, and requests people's data: only what goes wrong is told.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        // The standard output says that the services are ready, and nothing else.
        builder.Services.Configure<ConsoleLoggerOptions>(console => console.LogToStandardErrorThreshold = LogLevel.Trace);
        // The slim builder leaves out Kestrel's HTTPS configuration, so it is added here.
        builder.WebHost.UseKestrelHttpsConfiguration().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = LargestBody;
            var certificate = ServerCertificates.For(options, data);
            Listen(options.Port, listen => listen.UseHttps(certificate));
            Listen(options.PagesPort, _ => { });

            void Listen(int port, Action<Microsoft.AspNetCore.Server.Kestrel.Core.ListenOptions> configure)
            {
                if (options.LocalNetwork) kestrel.ListenAnyIP(port, configure);
                else if (port == 0) kestrel.Listen(IPAddress.Loopback, port, configure);
                else kestrel.ListenLocalhost(port, configure);
            }
        });
        // The library's factory blocks until loading is done; as Start awaits the task first,
        // services made during the start find it complete.
        builder.Services
            .AddSingleton(options).AddSingleton(options.Clock).AddSingleton(data).AddSingleton(content)
            .AddSingleton(_ => library.GetAwaiter().GetResult())
            .AddSingleton<GameDatabase>()
            .AddSingleton<TokenStore>()
            .AddSingleton<Activity>().AddSingleton<Succession>().AddHostedService<IdleEnd>()
            .AddBackend()
            .AddHostedAppServices()
            .AddStorageHost()
            .AddSingleton<Neighbours>().AddSingleton<HouseRooms>().AddHostedService<HouseDoor>()
            .AddRooms();
        return builder.Build();
    }

    private static void Map(WebApplication app)
    {
        // Stands before routing, so that it sees a request before an endpoint is chosen for it.
        app.UseMiddleware<RequestGuard>();
        app.UseRouting();
        app.MapPages();
        app.MapBackend();
        app.MapStorageHost();
        app.MapHostedAppServices();
        app.MapRooms();
    }

    private static ServiceSettings SettingsOf(WebApplication app, string dataFolder)
    {
        // Only right after StartAsync: until then a port asked for as 0 has no number here.
        var addresses = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;
        return new ServiceSettings(dataFolder, PortOf("https:"), PortOf("http:"));

        int PortOf(string scheme) => new Uri(addresses.First(address => address.StartsWith(scheme, StringComparison.Ordinal))).Port;
    }
}
