namespace Quillory.Engine.Scenes;

public enum LogLevel { Information, Warning, Error }

/// <summary>The log of one device.</summary>
public sealed class Log
{
    public event Action<LogLevel, string>? OnLine;

    /// <summary>Takes what nobody should read there out of every line.</summary>
    public Func<string, string>? Redact { get; set; }

    /// <summary>Tests set this, so that a fault in a callback fails them instead of being logged.</summary>
    public bool FaultsAreThrown { get; set; }

    public void Information(string message) => Write(LogLevel.Information, message);
    public void Warning(string message) => Write(LogLevel.Warning, message);
    public void Error(string message) => Write(LogLevel.Error, message);

    private void Write(LogLevel level, string message) => OnLine?.Invoke(level, Redact?.Invoke(message) ?? message);
}
