using Quillory.Engine.Scenes;

namespace Quillory.Backend;

/// <summary>One endpoint called too often in a short time.</summary>
public sealed class ApiBurstInfo(string endpoint, int occurrencesInWindow, List<string> window, bool rejectRequestOnBurstDetected)
{
    public readonly string BurstId = $"burst_{Scene.Current.Random.Next(100000, 999999)}";
    public readonly string Endpoint = endpoint;
    /// <summary>Seconds since the app has started.</summary>
    public readonly float DetectionTime = (float)Scene.Current.UnscaledTime;
    public readonly int OccurrencesInWindow = occurrencesInWindow;
    public readonly string[] WindowSnapshot = [.. window];
    public readonly List<string> SampledStackTraces = [];
    public readonly bool RejectRequestOnBurstDetected = rejectRequestOnBurstDetected;
}
