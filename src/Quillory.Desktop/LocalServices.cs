using System.Diagnostics;
using System.Globalization;
using Quillory.Data;

namespace Quillory.Desktop;

/// <summary>Runs the services on this machine when nobody else does.</summary>
/// <remarks>They are a process of their own: other players in the house may still need them when this game ends. Unused, they end by themselves.</remarks>
internal sealed class LocalServices(ServiceSettings settings)
{
    private const string Program = "Quillory.Services";
    private const string MinutesUnused = "10";
    private const long PauseBetweenStarts = 10_000;
    private static readonly TimeSpan StartingTime = TimeSpan.FromSeconds(30);

    private readonly Lock gate = new();
    private Task start = Task.CompletedTask;
    private long lastStart = -PauseBetweenStarts;

    /// <summary>Ends when the services answer, or can't be started. Those that run already cost no time.</summary>
    public Task Start() => settings.AreRunning ? start : StartNew();

    /// <summary>Where others run, the new process ends at once, or takes over when it is newer and nobody plays.</summary>
    public Task StartNew()
    {
        lock (gate)
        {
            if (start.IsCompleted && Environment.TickCount64 - lastStart >= PauseBetweenStarts)
            {
                lastStart = Environment.TickCount64;
                start = Task.Run(Run);
            }
            return start;
        }
    }

    /// <summary>Lets requests wait for the services, and starts them again for one that finds them gone.</summary>
    public HttpMessageHandler Through(HttpMessageHandler inner) => new Gate(this, inner);

    private async Task Run()
    {
        if (Find() is not { } program)
        {
            Console.Error.WriteLine($"{Program} is missing: there is nobody to register with.");
            return;
        }
        try
        {
            using var services = Process.Start(Detached(program))!;
            using var patience = new CancellationTokenSource(StartingTime);
            // One line says that they are ready. None: others are, or something is wrong.
            if (await services.StandardOutput.ReadLineAsync(patience.Token) is null)
                Console.Error.Write(await services.StandardError.ReadToEndAsync(patience.Token));
        }
        catch (Exception fault) when (fault is System.ComponentModel.Win32Exception or OperationCanceledException)
        {
            Console.Error.WriteLine($"The services don't start: {fault.Message}");
        }
    }

    /// <summary>In a session of its own, Ctrl+C in the game's terminal doesn't reach it.</summary>
    private ProcessStartInfo Detached(string program)
    {
        const string session = "/usr/bin/setsid";
        var start = File.Exists(session) ? new ProcessStartInfo(session, [program]) : new ProcessStartInfo(program);
        foreach (var argument in new[] { "--house", "--until-idle", MinutesUnused, "--port", Text(settings.Port), "--pages-port", Text(settings.PagesPort) })
            start.ArgumentList.Add(argument);
        // Not the game's own: whoever reads those would wait for the services to end, too.
        start.RedirectStandardInput = start.RedirectStandardOutput = start.RedirectStandardError = true;
        start.CreateNoWindow = true;
        return start;
    }

    private static string Text(int port) => port.ToString(CultureInfo.InvariantCulture);

    /// <summary>Beside the installed game, or where the repository builds it.</summary>
    private static string? Find()
    {
        var file = OperatingSystem.IsWindows() ? Program + ".exe" : Program;
        var here = new DirectoryInfo(AppContext.BaseDirectory);
        return new[] { Path.Join(here.FullName, "services", file), Path.Join(here.FullName, "..", "..", "..", "..", Program, "bin", here.Parent?.Name, here.Name, file) }
            .FirstOrDefault(File.Exists);
    }

    private sealed class Gate(LocalServices services, HttpMessageHandler inner) : DelegatingHandler(inner)
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            await services.start.WaitAsync(cancellationToken);
            try
            {
                return await base.SendAsync(request, cancellationToken);
            }
            catch (HttpRequestException fault) when (fault.HttpRequestError == HttpRequestError.ConnectionError)
            {
                await services.StartNew().WaitAsync(cancellationToken);
                return await base.SendAsync(request, cancellationToken);
            }
        }
    }
}
