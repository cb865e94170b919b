using System.Globalization;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>How long a turn lasts, and the host's countdown of it.</summary>
internal sealed class TurnTimer(CurrentGame game, Lifetime life, Func<bool> isHost, Func<GlobalConfig?> config)
{
    private const int SecondsWithoutConfiguration = 30;

    private Routine? countdown;
    // Tells a countdown that one of its own listeners has stopped it or started another.
    private int current;

    public event Action<int>? OnSetTurnTimer;

    /// <summary>Each second on the host, which tells the others.</summary>
    public event Action<int>? OnTurnTimerUpdate;

    /// <summary>Each second on every device.</summary>
    public event Action<int>? OnTurnTimerUpdated;

    public event Action? OnGameTimeout;

    public int SecondsLeft => game.Data?.TurnTimer ?? 0;
    public bool IsRunning { get; private set; }

    /// <summary>Seconds counted since the last start.</summary>
    public int SecondsSpent { get; private set; }

    public int TotalTurnTime => config()?.TurnTimesConfig is not { } times || game.Data is not { } data
        ? SecondsWithoutConfiguration
        : TimeFor(data.Players?.Count ?? 0, data.TurnTimeType switch
        {
            TurnTime.Type.Slow => times.SlowTurnTimes,
            TurnTime.Type.Normal => times.NormalTurnTimes,
            TurnTime.Type.Fast or TurnTime.Type.NoTimer => times.FastTurnTimes,
        });

    /// <summary>The time for this number of sides, or else for the nearest that has one.</summary>
    private static int TimeFor(int sides, Dictionary<string, int> times) =>
        times.TryGetValue(sides.ToString(CultureInfo.InvariantCulture), out var seconds) ? seconds
        : times.Where(entry => int.TryParse(entry.Key, CultureInfo.InvariantCulture, out _))
            .OrderBy(entry => Math.Abs(int.Parse(entry.Key, CultureInfo.InvariantCulture) - sides))
            .Select(entry => entry.Value)
            .FirstOrDefault(SecondsWithoutConfiguration);

    public void SetTurnTimer()
    {
        var data = game.Running;
        var seconds = data.TurnTimeType is TurnTime.Type.NoTimer ? data.CurrentQuestion?.TimeAllowed ?? 0 : TotalTurnTime;
        if (data.CurrentPlayer is { IsAddExtraTime: true } && config()?.AddExtraTime is > 0 and var factor)
            seconds = (int)(factor * seconds);
        Set(seconds);
    }

    private void Set(int seconds)
    {
        game.Running.TurnTimer = seconds;
        OnSetTurnTimer?.Invoke(seconds);
    }

    /// <summary>More time for the turn: a countdown that has ended goes on.</summary>
    public void Add(int seconds)
    {
        Set(SecondsLeft + seconds);
        if (!IsRunning && isHost() && SecondsLeft > 0)
            Resume();
    }

    public void Start()
    {
        if (!isHost())
            return;
        SecondsSpent = 0;
        Resume();
    }

    /// <summary>Starts the countdown without forgetting the time spent on the question.</summary>
    public void Resume()
    {
        Halt();
        IsRunning = true;
        countdown = life.Run(CountDown(current));
    }

    public void Stop()
    {
        if (isHost())
            Halt();
    }

    /// <summary>Stops on any device: the game goes on later, or is over.</summary>
    public void Halt()
    {
        current++;
        IsRunning = false;
        countdown?.Stop();
        countdown = null;
    }

    public void ShowHostsTick(int seconds)
    {
        SetSeconds(seconds);
        OnTurnTimerUpdated?.Invoke(seconds);
    }

    public void SetSeconds(int seconds)
    {
        if (game.Data is { } data)
            data.TurnTimer = seconds;
    }

    private IEnumerable<Wait> CountDown(int me)
    {
        while (SecondsLeft > 0)
        {
            yield return Wait.Seconds(1);
            if (game.Data is not { } data)
                yield break;
            data.TurnTimer--;
            SecondsSpent++;
            OnTurnTimerUpdate?.Invoke(data.TurnTimer);
            if (current != me)
                yield break;
        }
        IsRunning = false;
        OnGameTimeout?.Invoke();
    }
}
