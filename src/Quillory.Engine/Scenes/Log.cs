namespace Quillory.Engine.Scenes;

public enum LogLevel { Information, Warning, Error }

/// <summary>The log of one device.</summary>
public sealed class Log
{
    public event Action<LogLevel, string>? OnLine;

    /// <summary>Tests set this, so that a fault in a callback fails them instead of being logged.</summary>
    public bool FaultsAreThrown { get; set; }

    public void Information(string message) => OnLine?.Invoke(LogLevel.Information, message);
    public void Warning(string message) => OnLine?.Invoke(LogLevel.Warning, message);
    public void Error(string message) => OnLine?.Invoke(LogLevel.Error, message);
}
