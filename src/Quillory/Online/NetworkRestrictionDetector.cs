using System.Net.NetworkInformation;
using Quillory.Backend;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>Finds out whether a network lets the web through and keeps the game's rooms out.</summary>
/// <param name="executor">Owns the requests.</param>
public sealed class NetworkRestrictionDetector(SceneObject executor, string supportPage)
{
    public event Action? OnNetworkRestrictsGaming;
    public event Action? OnConnectionTimeout;

    /// <summary>Whether the machine has a network at all.</summary>
    public Func<bool> IsNetworkReachable { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    public void OnPhotonServerDisconnected(DisconnectCause cause)
    {
        executor.Scene.Log.Information($"Disconnected from the room service: {cause}");
        if (cause is DisconnectCause.NameNotFound && IsNetworkReachable())
            Probe();
        else if (cause is DisconnectCause.ClientTimeout)
        {
            executor.Scene.Log.Warning(
                $"[NetworkTimeout] Disconnected due to timeout: {cause}. Heartbeats were not sent in time - possible device throttling or main thread freeze.");
            OnConnectionTimeout?.Invoke();
        }
    }

    private void Probe() => executor.Scene.Find<IHttp>()?.Send(HttpCall.Head(supportPage), executor.Life, request =>
    {
        // A refusal is an answer, too.
        if (request.Reply.Outcome is RequestOutcome.ConnectionError)
            return;
        OnNetworkRestrictsGaming?.Invoke();
        executor.Scene.Find<AnalyticsModel>()?.ProductMetrics.LogNetworkRestricted();
    });
}
