/*
 * Stages for the inbox and the single message, fed with invented post. The Inbox helper builds the
 * home with both views over it and returns the messages model; Receive then hands that model a
 * payload in the form of a push message, so the letters take the route of received post. Each
 * stage ends by opening the list or a message, or leaves the home in front with something new
 * waiting.
 */
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

internal static class InboxStages
{
    /// <summary>
    /// Holds blank lines, bold type and an app link, so that the message view has markup to render
    /// and a link to tap.
    /// </summary>
    private const string Long =
        "Sechs neue Kategorien sind da: von Vulkanen bis zu Vorabendserien, von Käsesorten bis zu Kometen.\n\nSeht euch <link=\"app://rulesView\"><b>die Regeln</b></link> noch einmal an, bevor ihr loslegt, denn eine Kleinigkeit hat sich geändert: Wer die letzte Frage einer Runde schafft, darf die nächste Kategorie aussuchen.\n\nUnd vergesst nicht, Oma einzuladen. Sie hat beim letzten Mal gewonnen und wartet seitdem auf die Revanche. Ein Gerät am Fernseher genügt, alle anderen spielen am Handy mit.";

    private static MessagesModel Inbox(Scene scene, string language = "UK")
    {
        var home = HomeStages.Make(scene);
        // The language is set before a stage adds its messages or opens a view.
        scene.Get<SettingsModel>().SetAppLanguage(language);
        scene.Add(new InboxView());
        scene.Add(new MessageView());
        scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home, [TabMenu.Tab.GENIUSES] = new GeniusesView(), [TabMenu.Tab.PLAYERS] = new PlayersView() });
        scene.Show(home, scene.Get<InboxView>(), scene.Get<MessageView>());
        return scene.Get<MessagesModel>();
    }

    private static void Receive(MessagesModel inbox, string id, string title, string body, string? button = null)
    {
        var payload = new Dictionary<string, string> { ["message_title"] = title, ["message_body"] = body, ["action_link"] = "app://rulesView" };
        // Without a button text the key is left out altogether instead of being sent empty.
        if (button is not null)
            payload["action_button"] = button;
        inbox.OnDataMessageReceived(id, payload);
    }

    [Stage] static void Post(Scene scene)
    {
        var inbox = Inbox(scene, "DE");
        inbox.ForceAddAllDefault();
        Receive(inbox, "long", "Sechs neue Kategorien, und eine davon hat sich Tante Hildegard gewünscht", Long);
        // The order makes the mixture: what came before this call is read, while the two letters
        // received after it stay unread, so the counter and the button for marking have something
        // to show.
        inbox.MarkAllRead();
        Receive(inbox, "code", "Euer Gewinncode: TOAST", "Bravo, ihr habt die goldene Frage geschafft!");
        Receive(inbox, "rules", "Drei Hausregeln, die helfen", "Lest die Frage laut vor, damit alle mitraten können. Die Jüngsten fangen an. Und wer gewinnt, kocht den Tee.");
        inbox.ShowInbox();
    }

    [Stage] static void NoPost(Scene scene) => Inbox(scene).ShowInbox();

    [Stage] static void LongMessage(Scene scene)
    {
        var inbox = Inbox(scene, "DE");
        Receive(inbox, "long", "Sechs neue Kategorien, und eine davon hat sich Tante Hildegard gewünscht", Long, "Zu den neuen Kategorien");
        // Relies on Receive having left its message as the pending one.
        inbox.SelectMessage(inbox.PendingMessage);
    }

    [Stage] static void Message(Scene scene)
    {
        var inbox = Inbox(scene);
        inbox.AddDefaultNewlyRegisteredMessage(new Version(3, 0), isRegistered: true);
        // Index 0 needs the line before it: with an empty inbox it would throw.
        inbox.SelectMessage(inbox.GetMessages()[0]);
    }

    /// <summary>Something new is in there.</summary>
    [Stage] static void HomeWithPost(Scene scene)
    {
        Receive(Inbox(scene), "one", "Hello", "Is anybody there?");
    }
}
