/*
 * Plays the app on a test device against running services, from the splash through registration to
 * the home screen and over restarts. HTTP requests pass through Line, which notes the path and,
 * while Cut is set, answers matching requests with a fault. Start opens the app and ends the
 * splash video, and Register goes on through the form until the home screen takes input. Tests
 * about a second start call Register, then device.Restart, then Start again. Cut has to be set
 * before the step whose request is to fail, and it stays in force until it is set to null.
 */
using System.Net;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Data.Rooms;
using Quillory.Engine.Files;
using Quillory.Home;
using Quillory.Online;
using Quillory.Shell;
using Quillory.Tests.Services;

namespace Quillory.Tests.Shell;

/// <summary>The whole app against the real services, from the splash on, with a network that can be cut.</summary>
public sealed class StartTests : IClassFixture<TestServices>, IDisposable
{
    /// <summary>
    /// Theories pass these names as strings and parse them back, since a public test method cannot
    /// have a parameter of a private type.
    /// </summary>
    private enum Fault { Unreachable, Outage, Refusal, TooMany }

    private sealed class Line(ServiceSettings settings) : ServiceLine(settings)
    {
        /// <summary>
        /// The path is compared with the end of the request path, so "users/checkLogin" matches
        /// under whatever prefix the backend has. Null lets requests through.
        /// </summary>
        public (string Path, Fault Fault)? Cut { get; set; }
        public List<string> Calls { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Noted before the cut is looked at, so failed requests count in Calls as well.
            Calls.Add(request.RequestUri!.AbsolutePath);
            // An unreachable network is an exception, an outage or too many requests is a status
            // code, and a refusal is an answer whose JSON body says error. The app meets three
            // different kinds of failure here.
            if (Cut is { } cut && request.RequestUri.AbsolutePath.EndsWith(cut.Path, StringComparison.Ordinal))
                return cut.Fault switch
                {
                    Fault.Unreachable => throw new HttpRequestException(HttpRequestError.ConnectionError),
                    Fault.Outage => Task.FromResult(new HttpResponseMessage(HttpStatusCode.ServiceUnavailable)),
                    Fault.TooMany => Task.FromResult(new HttpResponseMessage(HttpStatusCode.TooManyRequests)),
                    _ => Task.FromResult(Backend.TestBackend.Json("""{"data":{"status":"error","message":"No"}}""")),
                };
            return base.SendAsync(request, cancellationToken);
        }
    }

    private readonly TestServices services;
    private readonly Line line;
    private readonly TestDevice device;

    public StartTests(TestServices services)
    {
        this.services = services;
        line = new Line(services.Settings);
        // The network factory wraps the same line in a new transport whenever it is called, so
        // Calls and Cut carry over to the next one.
        device = new TestDevice(
            rooms: (scene, facts) => new LocalRoomConnection(scene, new RoomService(), facts.UniqueId),
            network: () => new HttpTransport(new Kept(line), onTheSpot: true),
            backend: new BackendSettings { PROD_HOST = services.Settings.Backend, HostedServices = services.Settings.Hosted });
    }

    /// <summary>Outlives the app that it is used by.</summary>
    private sealed class Kept(HttpMessageHandler inner) : DelegatingHandler(inner)
    {
        /// <summary>
        /// Leaving out the base call keeps the disposal from reaching the inner handler, which
        /// DelegatingHandler would otherwise dispose along with itself. The line is then still
        /// usable by a later transport, and the test class disposes it.
        /// </summary>
        protected override void Dispose(bool disposing) { }
    }

    /// <summary>
    /// The device goes first, because its transports send through the line.
    /// </summary>
    public void Dispose()
    {
        device.Dispose();
        line.Dispose();
    }

    private T View<T>() where T : UIView => device.Scene.Get<T>();
    private RegisterGameView Form => View<RegisterGameView>();

    /// <summary>The app is opened, and the opening skipped.</summary>
    private void Start()
    {
        GameScene.Open(device.Scene);
        using (device.Scene.Enter())
            View<SplashView>().OnVideoEnds();
    }

    /// <summary>
    /// Waits for InputActive and not just for visibility, so that the tap that follows is not lost
    /// on a view that does not take input yet.
    /// </summary>
    private void WaitFor<T>() where T : UIView => device.AdvanceUntil(() => View<T>().InputActive, atMost: 10);

    private void Answer(string term)
    {
        // Looked up afresh at each check and null while the alert is hidden, so a button of an
        // alert that has gone is not tapped by mistake.
        UIButton? Button() => View<ModalView>() is { IsVisible: true } alert ? alert.FindBelow<PushButton>().FirstOrDefault(button => button.Name == term && button.IsShownInScene) : null;
        // The pattern fails for null as well as for a button that is not at its full size, so the
        // tap waits for both.
        device.AdvanceUntil(() => Button() is { Scale.X: 1 }, atMost: 30);
        device.Tap(Button()!);
    }

    private void Complete() => device.Tap(Form.FindBelow<PushButton>().Single(button => button.Name == "Account.Complete"));

    /// <summary>
    /// Leaves a registered user on the home screen, with the requests of that first start already
    /// in line.Calls.
    /// </summary>
    private void Register()
    {
        Start();
        WaitFor<RegisterGameView>();
        AppSeat.FillIn(Form);
        Complete();
        WaitFor<HomeRegisteredView>();
    }

    [Fact]
    public void An_alert_can_lead_to_the_rules()
    {
        Register();
        var alert = View<ModalView>();
        // With localiseMessage false the term itself is the message, so the link markup gets to
        // the text node as it is written here.
        using (device.Scene.Enter())
            alert.ShowAlert(new AlertData { MessageTerm = "<link=\"app://rulesView\">All about the rules of the game</link>" }, localiseMessage: false, null);
        device.Scene.AdvanceBy(1);
        // The node is found by the address inside its markup, which Value still contains.
        device.Tap(alert.FindBelow<Quillory.Engine.Nodes.Text>().First(text => text.Value.Contains("rulesView", StringComparison.Ordinal)));
        WaitFor<RulesView>();
        Assert.False(alert.IsVisible);
    }

    [Fact]
    public void A_new_user_registers_and_is_logged_in_at_the_next_start()
    {
        Register();
        Assert.False(View<LoadingView>().IsVisible);

        // The form is not filled in again after this, so the names checked below must come from
        // what the device and the services have kept.
        device.Restart();
        Start();
        WaitFor<HomeRegisteredView>();
        var account = device.Scene.Get<GameRegistrationModel>();
        Assert.True(account.IsRegistered);
        Assert.Equal(("Ada", "Lovelace", "ada@example.org"), (account.User.FirstName, account.User.LastName, account.User.Email));
        Assert.NotEmpty(device.Scene.Get<Quillory.Questions.CategoriesModel>().Categories!);
    }

    /// <summary>
    /// The first part of a case is the request that fails, the second how it fails, and the third
    /// the button of the alert. The two catalogue cases offer OK where the others offer to try
    /// again.
    /// </summary>
    [Theory]
    [InlineData("users/generalUserDataV3", nameof(Fault.Unreachable))]
    [InlineData("users/generalUserDataV3", nameof(Fault.Outage))]
    [InlineData("users/GetConfig", nameof(Fault.Unreachable))]
    [InlineData("users/checkLogin", nameof(Fault.Unreachable))]
    [InlineData("users/checkLogin", nameof(Fault.Outage))]
    [InlineData("users/checkLogin", nameof(Fault.TooMany))]
    [InlineData("categories/GetCatalog", nameof(Fault.Unreachable), Constants.TERM_OK)]
    [InlineData("categories/GetCatalog", nameof(Fault.Refusal), Constants.TERM_OK)]
    public void Whatever_fails_at_the_start_can_be_tried_again(string path, string fault, string button = Constants.TERM_TRY_AGAIN)
    {
        // Registration runs with the line intact, so the fault strikes the second start, where a
        // known user is logged in.
        Register();
        device.Restart();
        line.Cut = (path, Enum.Parse<Fault>(fault));
        Start();
        // Once in vain.
        Answer(button);
        // The request was cut during the retry too, so the splash must still be there. The second
        // answer, after the cut is lifted, then has a new alert to act on.
        device.Scene.AdvanceBy(7);
        Assert.True(View<SplashView>().IsVisible);
        line.Cut = null;
        Answer(button);
        WaitFor<HomeRegisteredView>();
        Assert.False(View<LoadingView>().IsVisible);
    }

    /// <summary>
    /// The first two texts of the alert are its title and message. For a refusal the message is the
    /// "No" that Line sends, shown untranslated, while the title is still in German.
    /// </summary>
    [Theory]
    [InlineData(nameof(Fault.Unreachable), "Hoppla!", "Wir kommen nicht ins Internet. Prüft eure Verbindung und versucht es noch einmal.")]
    [InlineData(nameof(Fault.TooMany), "Das ist ja seltsam", "Da ging etwas schief, und ihr könnt nichts dafür. Versucht es noch einmal. Code: 4004")]
    [InlineData(nameof(Fault.Refusal), "Hoppla!", "No")]
    public void Players_read_why_a_list_does_not_come_in_their_own_language(string fault, string title, string message)
    {
        Register();
        device.Do(() => device.Scene.Get<Localisation>().CurrentLanguage = "DE");
        line.Cut = ("users/getChildListV2", Enum.Parse<Fault>(fault));
        device.Tap("Home.Players");
        device.AdvanceUntil(() => View<ModalView>().IsVisible, atMost: 2);
        Assert.Equal([title, message], View<ModalView>().FindBelow<Quillory.Engine.Nodes.Text>().Take(2).Select(text => text.Value));
    }

    [Fact]
    public void An_account_that_the_backend_refuses_leads_to_the_form()
    {
        Register();
        device.Restart();
        // A refusal differs from an unreachable login: the services did answer and turned the
        // account down, so the form is expected and no alert to try again.
        line.Cut = ("users/checkLogin", Fault.Refusal);
        Start();
        WaitFor<RegisterGameView>();
    }

    [Fact]
    public void Who_registered_but_could_not_log_in_does_not_register_twice()
    {
        Start();
        WaitFor<RegisterGameView>();
        AppSeat.FillIn(Form);
        // The registration itself gets through and the login after it fails, which leaves a user
        // whom the services know but who is not logged in.
        line.Cut = ("users/checkLogin", Fault.Unreachable);
        Complete();
        Answer(Constants.TERM_OK);
        device.Scene.AdvanceBy(1);
        Assert.False(View<LoadingView>().IsVisible);
        line.Cut = null;
        Complete();
        WaitFor<HomeRegisteredView>();
        // Calls would hold a second registration even if it had failed, so a single entry proves
        // that the second Complete went straight to the login.
        Assert.Single(line.Calls, call => call.EndsWith("users/register"));
    }

    [Fact]
    public void The_services_greet_who_has_just_signed_up()
    {
        // The configuration belongs to the fixture that the tests of this class share, so the
        // former text is written back in the finally block, even when an assertion fails.
        var settings = Path.Join(services.DataFolder, "../content/config/services.json");
        var before = File.ReadAllText(settings);
        File.WriteAllText(settings, before.Replace("\"Message\": \"\"", "\"Message\": \"Have fun\""));
        try
        {
            Register();
            device.AdvanceUntil(() => View<ModalView>().IsVisible, atMost: 1);
            Assert.Equal(["Hello", "Have fun"], View<ModalView>().FindBelow<Quillory.Engine.Nodes.Text>().Take(2).Select(text => text.Value));
        }
        finally
        {
            File.WriteAllText(settings, before);
        }
    }

    [Fact]
    public void Many_quick_taps_on_what_does_not_answer_are_reported()
    {
        Register();
        // Six taps on the same spot, where nothing answers, with no time passing between them in
        // this loop. The log is read after the scene has moved on by one.
        for (var tap = 0; tap < 6; tap++)
            device.Tap(3, 3);
        device.Scene.AdvanceBy(1);
        Assert.Contains("unresponsive_interaction_detected", File.ReadAllText(Path.Join(services.DataFolder, "events.log")));
    }

    [Fact]
    public void The_form_says_what_is_wrong_and_speaks_the_language_of_the_chosen_country()
    {
        Start();
        WaitFor<RegisterGameView>();
        AppSeat.FillIn(Form);
        // The fourth text field gets an address with a capital letter. Both address fields then
        // carry a hint, and no registration is sent.
        Form.FindBelow<Quillory.Engine.Nodes.TextField>().ElementAt(3).Value = "Ada@example.org";
        Complete();
        Assert.Equal(["Account.HintEmail", "Account.HintConfirmEmail"], Form.FindBelow<FormField>().Where(field => field.HasHint).Select(field => field.HintTerm));
        Assert.DoesNotContain(line.Calls, call => call.EndsWith("users/register"));

        var (purchase, country) = (Form.FindBelow<Dropdown>().First(), Form.FindBelow<Dropdown>().Last());
        // Keeps the index of the choice, to show below that a change of language leaves it alone.
        var chosen = purchase.Value = 2;
        country.Value = country.Options.ToList().IndexOf("Deutschland");
        using (device.Scene.Enter())
            country.Report();
        // Choosing the country switches the form to German: the purchase stays at index 2, its
        // caption is now the German one, and the user has the country code.
        Assert.Equal((chosen, "Im Spielzeugladen", "DE"), (purchase.Value, purchase.Caption, device.Scene.Get<GameRegistrationModel>().User.CountryCode));
    }

    [Fact]
    public void The_agreement_of_the_region_is_asked_for_and_its_failure_uncovers_the_screen()
    {
        Start();
        WaitFor<RegisterGameView>();
        Form.SegueToUserAgreement.Perform();
        WaitFor<UserAgreementOverlay>();
        // Calls holds the whole path here, so the entry is compared in full and not by its end.
        Assert.Contains("/storage/documents/en/agreement-v1.pdf", line.Calls);
        device.AdvanceUntil(() => !View<LoadingView>().IsVisible, atMost: 1);
    }

    [Fact]
    public void An_app_of_the_former_generation_asks_for_a_new_registration()
    {
        Register();
        // Overwrites the stored version before the restart, so the next start finds an older app's
        // settings together with a registered user. The form must appear and the user id must read
        // as 0.
        device.Scene.Get<SettingsStore>().Set(Constants.VERSION, "2.9.1");
        device.Restart();
        Start();
        WaitFor<RegisterGameView>();
        Assert.Equal(0, device.Scene.Get<SettingsStore>().GetInt(Constants.USER_ID));
    }

    [Fact]
    public void The_alert_of_a_lost_room_service_tries_what_has_failed()
    {
        // With the first request cut, the start is already stuck when the splash hears of the lost
        // room service.
        line.Cut = ("users/generalUserDataV3", Fault.Unreachable);
        Start();
        using (device.Scene.Enter())
            View<SplashView>().OnServerDisconnected(DisconnectCause.ServerTimeout);
        device.Scene.AdvanceBy(0.5);
        // One call so far: the disconnection must not repeat the request by itself. After the
        // button is pressed the count is 2, although the cut still makes that request fail.
        Assert.Single(line.Calls, call => call.EndsWith(line.Cut.Value.Path));
        Answer(Constants.TERM_TRY_AGAIN);
        device.Scene.AdvanceBy(0.1);
        Assert.Equal(2, line.Calls.Count(call => call.EndsWith(line.Cut.Value.Path)));
    }

    [Fact]
    public void A_room_service_that_comes_back_starts_the_app_again()
    {
        // The cut keeps the app from getting past its start. MustRestart is checked before the
        // drop, so that the failed request alone is shown not to set it.
        line.Cut = ("users/generalUserDataV3", Fault.Unreachable);
        Start();
        device.Scene.AdvanceBy(0.5);
        Assert.False(device.Scene.MustRestart);
        ((LocalRoomConnection)device.Scene.Get<IRoomConnection>()).Drop();
        device.AdvanceUntil(() => device.Scene.MustRestart, atMost: 10);
    }
}
