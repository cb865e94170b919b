namespace Quillory.Services.Hosting;

/// <summary>Ends the services when nobody has needed them for the time that the command line gives, or newer ones wait.</summary>
internal sealed class IdleEnd(ServiceOptions options, Activity activity, Succession succession, TimeProvider clock, IHostApplicationLifetime lifetime) : BackgroundService
{
    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        if (options.UntilIdle is not { } patience)
            return;
        using var timer = new PeriodicTimer(patience / 10, clock);
        while (!activity.HasRestedFor(patience) && !succession.IsDue)
            await timer.WaitForNextTickAsync(stoppingToken);
        lifetime.StopApplication();
    }
}
