/*
 * Checks the message inbox from its file up to its views. The store tests write and read
 * inbox.json through Store and Folder, without a view. The view tests call Open, which builds the
 * home screen, the list and the message view in the scene of one TestDevice; then Receive hands in
 * a push message, Tap presses something by name, and the model or the views are read. Do enters
 * the scene for an action and lets time pass afterwards. Two tests leave that device aside: the
 * prize code test builds its own, and the one about a new user runs against AppTable.
 */
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Home;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Tests.Home;

public sealed class InboxTests : IDisposable
{
    private readonly TestDevice device = new();
    /// <summary>
    /// Null until Open has run, so a test that reads it has to call Open first.
    /// </summary>
    private HomeRegisteredView home = null!;

    public void Dispose() => device.Dispose();

    private MessagesModel Model => device.Scene.Get<MessagesModel>();
    private DataFolder Folder => device.Scene.Get<DataFolder>();
    /// <summary>
    /// Gives a new Inbox at each use, so a Load after an AddMessage goes through another object
    /// than the one that wrote.
    /// </summary>
    private Inbox Store => new(device.Scene.Get<FileWriter>(), device.Scene.Log);

    private bool IsOpen<T>() where T : Quillory.Shell.UIView => device.Scene.Get<T>().InputActive;

    /// <summary>
    /// The action runs inside the entered scene, and the scene is left again before time moves on
    /// by 1. What the action sets going has therefore had that step when the next assertion reads
    /// the views.
    /// </summary>
    private void Do(Action action)
    {
        using (device.Scene.Enter())
            action();
        device.Scene.AdvanceBy(1);
    }

    /// <summary>
    /// The two message views are added to the scene first, because Show is given them by looking
    /// them up there.
    /// </summary>
    private void Open() => Do(() =>
    {
        home = HomeStages.Make(device.Scene);
        device.Scene.Add(new HomeTabs { [TabMenu.Tab.HOME] = home });
        device.Scene.Add(new InboxView());
        device.Scene.Add(new MessageView());
        device.Scene.Show(home, device.Scene.Get<InboxView>(), device.Scene.Get<MessageView>());
    });

    private void Tap(string name)
    {
        device.Tap(name);
        device.Scene.AdvanceBy(1);
    }

    /// <summary>
    /// Both the id and a text may be null, so a test can send a message without an id or a key
    /// without a text. A key given twice would throw in ToDictionary.
    /// </summary>
    private void Receive(string? id, params (string Key, string? Text)[] payload) => Do(() =>
        Model.OnDataMessageReceived(id, payload.ToDictionary(entry => entry.Key, entry => entry.Text!)));

    [Fact]
    public void The_file_has_its_form()
    {
        var date = new DateTime(2025, 3, 5, 10, 0, 0, DateTimeKind.Local);
        // The body looks like a date on purpose: it has to come back from the file as the same
        // text, not as a parsed and rewritten date.
        Store.AddMessage(new MessageData { Id = "m1", Date = date, MessageTitle = "T", MessageBody = "2025-01-01T00:00:00Z" });
        // With two dollar signs a hole needs double braces, so the single ones are plain JSON. The
        // offset comes from zzz, the zone of the machine at that date, which lets the text match
        // in any time zone.
        Assert.Equal(
            $$"""[{"Id":"m1","Date":"{{date:yyyy-MM-ddTHH:mm:sszzz}}","MessageTitle":"T","MessageBody":"2025-01-01T00:00:00Z","ActionButton":null,"ActionLink":null,"Read":false}]""" + "\n",
            Folder.ReadText("inbox.json"));
        var message = Assert.Single(Store.Load());
        // Kind is compared by itself, because two DateTime values are equal when their ticks are,
        // whatever their kinds.
        Assert.Equal((date, DateTimeKind.Local, "2025-01-01T00:00:00Z"), (message.Date, message.Date.Kind, message.MessageBody));
    }

    /// <summary>
    /// An empty file and a JSON null count as an empty inbox, and no copy is kept. An entry with an
    /// unreadable date still counts, so the third text gives 3. A text cut off in the middle of "b"
    /// gives the 1 entry before it, and a text that is no list gives 0; these three are kept as
    /// damaged.
    /// </summary>
    [Theory]
    [InlineData("", 0, false)]
    [InlineData("null", 0, false)]
    [InlineData("""[{"Id":"a"},{"Id":"b","Date":"yesterday"},{"Id":"c"}]""", 3, true)]
    [InlineData("""[{"Id":"a"},{"Id":"b","Da""", 1, true)]
    [InlineData("{ lost", 0, true)]
    public void A_damaged_file_gives_what_it_can_and_is_kept(string text, int messages, bool isKept)
    {
        Folder.Write("inbox.json", text);
        Assert.Equal(messages, Store.Load().Count);
        Store.AddMessage(new MessageData { Id = "new" });
        Assert.Equal(messages + 1, Store.Load().Count);
        // Read after AddMessage has written, so the copy has to hold the text as it was before the
        // new message. Null stands for no copy.
        Assert.Equal(isKept ? text : null, Folder.Has("inbox.json.damaged") ? Folder.ReadText("inbox.json.damaged") : null);
    }

    [Fact]
    public void A_push_message_comes_once_and_has_the_button_it_names()
    {
        Open();
        Receive("plain", ("message_title", "T"));
        Receive("plain", ("message_title", "Again"));
        Receive("button", ("action_button", null));
        Receive(null, ("message_title", "T"));
        // The later message stands first. The second "plain" is dropped and the first title stays,
        // and the message without an id leaves nothing. A button key with a null text gives an
        // empty string, while a missing key gives null.
        Assert.Equal([("button", null, ""), ("plain", "T", null)], Model.GetMessages().Select(message => (message.Id, message.MessageTitle, message.ActionButton)));
    }

    /// <summary>
    /// BE picks the text under message_title_nl. For DE the payload has no text of its own, so
    /// message_title is used.
    /// </summary>
    [Theory]
    [InlineData("BE", "Hallo")]
    [InlineData("DE", "Hello")]
    public void A_message_is_read_in_the_language_of_the_device(string region, string title)
    {
        Open();
        Do(() => device.Scene.Get<SettingsModel>().SetAppLanguage(region));
        Receive("news", ("message_title", "Hello"), ("message_title_nl", "Hallo"));
        Assert.Equal(title, Model.GetMessages()[0].MessageTitle);
    }

    [Fact]
    public void A_message_that_is_pending_opens_by_itself_once()
    {
        Open();
        Receive("news", ("message_title", "News"));
        Tap("Inbox");
        // The tap on Inbox goes straight to the message: the list isn't visible, and the message
        // counts as read already.
        Assert.Equal((true, false, false), (IsOpen<MessageView>(), device.Scene.Get<InboxView>().IsVisible, Model.HasUnreadMessage));
        Tap("Back");
        Assert.Equal((true, false), (IsOpen<InboxView>(), device.Scene.Get<MessageView>().IsVisible));

        Tap("Close");
        Receive("more", ("message_title", "More"));
        // A second message has arrived, yet this call has to lead to the list and not into the
        // message.
        Do(device.Scene.Get<MessagesController>().ShowInbox);
        Assert.True(IsOpen<InboxView>());
    }

    [Fact]
    public void The_list_comes_back_until_the_last_message_is_deleted()
    {
        Open();
        Receive("one");
        Receive("two");
        // Asks the model for the list, so that "one" can be tapped there although both messages
        // are unread.
        Do(Model.ShowInbox);
        Tap("one");
        Tap("Home.DeleteMessage");
        Assert.True(IsOpen<InboxView>());
        Tap("two");
        Tap("Home.DeleteMessage");
        // With the last message gone there is no list to return to, so both views close and home
        // takes input again.
        Assert.Equal((false, false, true), (device.Scene.Get<InboxView>().IsVisible, device.Scene.Get<MessageView>().IsVisible, home.InputActive));
    }

    [Fact]
    public void The_list_counts_what_is_new()
    {
        Open();
        Do(Model.ShowInbox);
        Assert.Null(Unread());
        Receive("one");
        Receive("two");
        Assert.Equal("(2)", Unread());
        Tap("one");
        Tap("Back");
        Assert.Equal("(1)", Unread());
        Tap("Home.MarkAllRead");
        Assert.Null(Unread());

        // Null means that no counter is shown, whether it is hidden or absent. More than one shown
        // counter would throw in SingleOrDefault.
        string? Unread() => device.Scene.Get<InboxView>().FindBelow<UIUnreadCounter>().SingleOrDefault(counter => counter.IsShownInScene)?.Value;
    }

    [Fact]
    public void The_button_of_a_message_follows_its_link()
    {
        Open();
        Receive("news", ("action_button", "Go"), ("action_link", "https://example.org/news"));
        Tap("Inbox");
        Tap(Constants.TERM_GO_TO_WEBSITE);
        Assert.Equal(["https://example.org/news"], device.Platform.OpenedAddresses);
        Assert.False(device.Scene.Get<MessageView>().IsVisible);
    }

    [Fact]
    public void Welcome_messages_follow_the_language_and_stay_read()
    {
        Open();
        var version = new Version(3, 0);
        // The four calls end in two messages: the two calls for newly registered users leave one
        // between them, and the call with isRegistered false adds none.
        Do(() =>
        {
            Model.AddDefaultNewlyRegisteredMessage(new Version(4, 0), isRegistered: true);
            Model.AddDefaultPreviouslyRegisteredMessage(version, isRegistered: false);
            Model.AddDefaultNewlyRegisteredMessage(version, isRegistered: true);
            Model.AddDefaultAllRegisteredMessage(version, isRegistered: true);
            Model.MarkAllRead();
        });
        var before = Model.GetMessages();
        Do(() => device.Scene.Get<SettingsModel>().SetAppLanguage("DE"));
        var after = Model.GetMessages();
        Assert.Equal(["DefaultMessageRegisteredAll", "DefaultMessageRegisteredNew"], after.Select(message => message.Id));
        // The constant true on the expected side demands that the messages are still read after
        // the change of language, with the dates they had before it.
        Assert.Equal(before.Select(message => (message.Date, true)), after.Select(message => (message.Date, message.Read)));
        Assert.Equal("Willkommen am Tisch!", after[1].MessageTitle);
    }

    /// <summary>
    /// The code is kept in one case of the four: on the host, after a correct answer that needs no
    /// approval.
    /// </summary>
    [Theory]
    [InlineData(true, true, false, true)]
    [InlineData(true, false, false, false)]
    [InlineData(true, true, true, false)]
    [InlineData(false, true, false, false)]
    public void A_prize_code_is_kept_where_it_was_won(bool isHost, bool isCorrect, bool needsApproval, bool isKept)
    {
        using var table = new TestDevice(rooms: (scene, facts) => new LocalRoomConnection(scene, new RoomService(), facts.UniqueId));
        // Declared after the table, so it is disposed before it: the scene is left before its
        // device goes.
        using var running = table.Scene.Enter();
        OfflineServices.AddTo(table.Scene);
        // The object itself isn't used; constructing it in this scene is what sets the host apart
        // from the other case.
        if (isHost)
            _ = new SampleGame(table.Scene);
        table.Scene.Get<MessagesController>().OnGoldenQuestionEnded(new() { IsAnswerCorrect = isCorrect, AdminApprovalRequired = needsApproval, PrizeCode = "TOAST" });
        Assert.Equal(isKept ? ["voucher_TOAST Your prize code: TOAST"] : [], table.Scene.Get<MessagesModel>().GetMessages().Select(message => $"{message.Id} {message.MessageTitle}"));
    }

    /// <summary>From the services: the welcome, and the message to everybody.</summary>
    [Fact]
    public async Task A_new_user_has_post()
    {
        await using var table = await AppTable.Start();
        var seat = table.Seats[0];
        seat.Register();
        seat.WaitFor<HomeRegisteredView>();
        // The post arrives some time after registration, so the test waits for the third message
        // instead of reading at once.
        table.Until(() => seat.Get<MessagesModel>().GetMessages().Count == 3, atMost: 10, "post");
        Assert.Equal(["house-rules", "DefaultMessageRegisteredAll", "DefaultMessageRegisteredNew"], seat.Get<MessagesModel>().GetMessages().Select(message => message.Id));
        Assert.NotEmpty(seat.Get<PushNotificationController>().FirebaseToken);

        // Its letters follow the language, and stay read.
        seat.Do(seat.Get<MessagesModel>().MarkAllRead);
        seat.Do(() => seat.Get<SettingsModel>().SetAppLanguage("DE"));
        table.Advance(1);
        Assert.Contains(seat.Get<MessagesModel>().GetMessages(), message => message is { MessageTitle: "Drei Hausregeln, die helfen", Read: true });

        // What is thrown away stays away, whoever sent it, until a tester empties the inbox.
        foreach (var message in seat.Get<MessagesModel>().GetMessages())
            seat.Do(() => seat.Get<MessagesModel>().DeleteMessage(message.Id));
        // Both a change of language and a restart could bring the deleted messages back, so both
        // happen before the inbox is looked at.
        seat.Do(() => seat.Get<SettingsModel>().SetAppLanguage("UK"));
        table.Advance(1);
        Restart();
        Assert.Empty(seat.Get<MessagesModel>().GetMessages());
        seat.Do(() => seat.Get<MessagesModel>().OnDataMessageReceived("house-rules", new Dictionary<string, string>()));
        // The deleted id is pushed once more and must not become pending, which shows that the id
        // is remembered after its message has gone.
        Assert.Null(seat.Get<MessagesModel>().PendingMessage);
        seat.Do(() => new DebugOptions().ClearInbox());
        Restart();
        Assert.Equal(3, seat.Get<MessagesModel>().GetMessages().Count);

        // Starts the app again on the same device and waits for home. The further 3 give the
        // services time to deliver, so an empty inbox afterwards means that messages were refused
        // and not merely late.
        void Restart()
        {
            seat.Device.Restart();
            seat.Open();
            seat.WaitFor<HomeRegisteredView>();
            table.Advance(3);
        }
    }

    /// <summary>The disk has the one file already, and not yet the other.</summary>
    [Fact]
    public void A_crash_while_a_message_is_deleted_leaves_it_to_be_deleted_again()
    {
        Store.AddMessage(new MessageData { Id = "news" });
        var before = Folder.ReadText("inbox.json");
        Store.Delete("news");
        // Puts the older list back while leaving the rest of what Delete wrote, which is the state
        // after a stop between the two writes.
        Folder.Write("inbox.json", before);
        Assert.Single(Store.Load());
        Store.Delete("news");
        // The second Delete has to remove the message although its id was dealt with before, and
        // the id must stay known as one that was had.
        Assert.Equal((0, true), (Store.Load().Count, Store.HasHad("news")));
    }
}
