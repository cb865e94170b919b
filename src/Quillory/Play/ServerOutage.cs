using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Play;

/// <summary>Tells the player that the backend is down, and repeats what it left unanswered when asked to.</summary>
internal sealed class ServerOutage : IDisposable
{
    // An alert drops another one like it until it has gone.
    private const float TimeToHide = 0.5f;

    private readonly ApiModel api;
    private readonly SceneObject game;
    private readonly ProductMetrics metrics;
    private readonly List<Action> unanswered = [];
    private bool wasLoading;

    public ServerOutage(ApiModel api, SceneObject game, ProductMetrics metrics)
    {
        (this.api, this.game, this.metrics) = (api, game, metrics);
        api.OnServerOutageDetected += ServerOutageDetected;
    }

    private LoadingView Loading => game.Scene.Get<LoadingView>();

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

    private void Ask() => new AppChecks(game).AskToTryAgain(Constants.TERM_SERVER_OUTAGE, _ => TryAgain());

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
        game.After(TimeToHide, () =>
        {
            if (unanswered.Count > 0)
                Ask();
        });
    }
}
