using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>Tells the player that the backend is down, and repeats what it left unanswered when asked to.</summary>
internal sealed class ServerOutage : IDisposable
{
    // An alert drops another one like it until it has gone.
    private const float TimeToHide = 0.5f;

    private readonly ApiModel api;
    private readonly Lifetime life;
    private readonly ProductMetrics metrics;
    private readonly List<Action> unanswered = [];
    private bool wasLoading;

    public ServerOutage(ApiModel api, Lifetime life, ProductMetrics metrics)
    {
        (this.api, this.life, this.metrics) = (api, life, metrics);
        api.OnServerOutageDetected += ServerOutageDetected;
    }

    private LoadingView Loading => life.Scene.Get<LoadingView>();

    public void Dispose() => api.OnServerOutageDetected -= ServerOutageDetected;

    private void ServerOutageDetected(string dataAsText, Action retry)
    {
        metrics.LogServerOutageDetected(dataAsText);
        if (Loading is { IsVisible: true })
        {
            wasLoading = true;
            Loading.Hide();
        }
        unanswered.Add(retry);
        Ask();
    }

    private void Ask() => life.Scene.Get<IAlerts>().Ask(Constants.TERM_ERROR, Constants.TERM_SERVER_OUTAGE, [Constants.TERM_TRY_AGAIN], _ => TryAgain());

    private void TryAgain()
    {
        if (unanswered.Count == 0)
            return;
        // Whoever had covered the screen uncovers it. Over any other screen it would stay for ever.
        if (wasLoading)
            Loading.Show();
        wasLoading = false;
        var retries = unanswered.ToList();
        unanswered.Clear();
        retries.ForEach(retry => retry());
        life.After(TimeToHide, () =>
        {
            if (unanswered.Count > 0)
                Ask();
        });
    }
}
