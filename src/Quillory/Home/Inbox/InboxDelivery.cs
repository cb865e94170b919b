using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Brings the post to the home of a user with an account. What it says to whom depends on the account's players.</summary>
/// <param name="openInbox">For a message that the app was opened with.</param>
internal sealed class InboxDelivery(SceneObject home, Action openInbox)
{
    /// <summary>Ends when the home goes: the players may come later.</summary>
    private Lifetime? showing;

    private Scene Scene => home.Scene;

    /// <param name="isStart">The app has just been started.</param>
    public void Begin(bool isStart)
    {
        End();
        showing = new Lifetime(Scene);
        Scene.Get<PlayersController>().GetPlayersDataAndStats(Constants.PLAYER,
            showing.While<List<PlayerData>>(players => Deliver(players, isStart)),
            showing.While<AlertData>(alert => Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null)));
    }

    public void End()
    {
        showing?.End();
        showing = null;
    }

    private void Deliver(List<PlayerData> players, bool isStart)
    {
        var messages = Scene.Get<MessagesController>();
        if (players.Exists(player => player.PlayerStatsData?.GamePlayed > 0))
            messages.AddDefaultPreviouslyRegisteredMessage();
        else
            messages.AddDefaultNewlyRegisteredMessage();
        messages.AddDefaultAllRegisteredMessage();
        messages.FetchPendingMessages();

        var analytics = Scene.Get<AnalyticsModel>();
        if (isStart && Scene.Get<MessagesModel>().PendingMessage is { } pending && !Scene.Get<GameModel>().IsGameSaved())
        {
            openInbox();
            analytics.InboxMessagingMetrics.LogAppOpenedFromNotification(pending);
        }
        messages.CheckUpdatedInbox();

        analytics.SetDevelopmentProperty(Scene.Get<IDeviceFacts>().IsDevelopmentBuild);
        analytics.SetRegistrationProperty("registered");
        analytics.SetPlayersProperties(players);
    }
}
