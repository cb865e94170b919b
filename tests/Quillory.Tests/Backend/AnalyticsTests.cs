/*
 * Checks which analytics events the app sends, with their exact names, parameters and formats. The
 * constructor switches the hosted analytics on through a prepared backend answer, connects the
 * controller to a stub game and fills in two players and a question. A test then raises an event
 * of the stub or calls a group of metrics directly. Events() lets the scene run so that the
 * requests go out, turns them into text and empties the list, so each call gives only what came
 * since the one before.
 */
using Newtonsoft.Json.Linq;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Tests.Backend;

public sealed class AnalyticsTests : IDisposable
{
    /// <summary>
    /// One stub stands in for the running game, its setup, the room and the choice of categories,
    /// so a test changes all that the controller sees in one place. Its fixed times come back in
    /// the expected texts, such as 12 as time_spend.
    /// </summary>
    private sealed class Table : IRunningGame, IGameSetup, IRoom, ICategoryChoice
    {
        public event Action<Player, int>? OnCorrectAnswer;
        /// <summary>
        /// Handlers are dropped, as no test here gives a wrong answer.
        /// </summary>
        public event Action<Player, int>? OnWrongAnswer { add { } remove { } }
        public event Action? OnGameStarted;
        public event Action? OnGameCompleted;
        public GameData? GameData { get; set; }
        public int TurnTime => 40;
        public int SpentQuestionTime => 12;
        public int AssistExtraTimeSeconds => 15;
        public GameSetupData GameSetupData { get; } = new();
        public bool IsHost { get; set; } = true;
        public Dictionary<int, string>? RemotePlayers;
        public Dictionary<int, string>? GetRemotePlayers() => RemotePlayers;
        public bool UsedRandomSelection => true;
        public void SetRemoteConfigSorting(string sorting) { }
        /// <summary>
        /// The arguments are evaluated only if somebody listens; GameData must be set by then.
        /// </summary>
        public void AnswerRight() => OnCorrectAnswer?.Invoke(GameData!.CurrentPlayer, 10);
        public void Start() => OnGameStarted?.Invoke();
        public void Complete() => OnGameCompleted?.Invoke();
    }

    private readonly TestBackend backend = new();
    private readonly Table table = new();

    public AnalyticsTests()
    {
        backend.Answer = _ => TestBackend.Json("""{"IsAvailable":true,"AppId":"a","ProjectId":"p"}""");
        backend.Scene.Get<FirebaseModel>().Init(_ => { }, (_, _) => { });
        // Time for the answer to arrive. The requests are cleared only afterwards, or those of the
        // start would be counted among a test's own.
        backend.Scene.AdvanceBy(0.2);
        backend.Requests.Clear();
        backend.Settings.Set(Constants.USER_ID, 77);
        AnalyticsController.Instance.Connect(table, table, table, table);
        // The two sides differ in all that is reported: this one has an age, two rings and a
        // physical board, the other has no age, no rings and a virtual board. Missing values are
        // thereby covered too.
        var physical = new Player { UserId = 1, Ages = [AgeLevel.Age.ADULT], BoardType = Board.Type.Physical, CollectedRings = [new() { Color = "Red" }, new() { Color = "Blue" }] };
        var virtually = new Player { UserId = 2, Ages = [], BoardType = Board.Type.Virtual };
        table.GameSetupData.SelectedPlayers = [physical, virtually];
        table.GameData = new GameData
        {
            GameId = 5,
            Players = [physical, virtually],
            CurrentPlayer = virtually,
            CurrentQuestion = new() { QuestionMasterID = 9, TimeAllowed = 60 },
            Categories = [new() { Id = 3, Category = "Animals", PercentageUsed = "Infinity%" }],
        };
    }

    public void Dispose() => backend.Dispose();

    private static AnalyticsModel Analytics => AnalyticsController.Instance.AnalyticModel;

    /// <summary>The events sent since the last call: name, then parameters; texts in quotes.</summary>
    private List<string> Events()
    {
        // Requests go out as the scene runs, so without this step the list could still be empty.
        backend.Scene.AdvanceBy(0.5);
        // Values keep their JSON form, which shows the type that was sent: player_id=77 is a
        // number, game_id="5" is a text.
        var events = backend.Requests.Where(request => request.Path == "/hosted/events").Select(request => JObject.Parse(request.Body))
            .Select(sent => $"{sent["Name"]}: {string.Join(", ", sent["Parameters"]!.Select(parameter => $"{parameter["Name"]}={parameter["Value"]!.ToString(Newtonsoft.Json.Formatting.None)}"))}").ToList();
        backend.Requests.Clear();
        return events;
    }

    [Fact]
    public void A_started_game_is_told_by_its_host_alone()
    {
        // A guest's start must send nothing, or one game would be counted once for each device.
        table.IsHost = false;
        table.Start();
        Assert.Empty(Events());

        table.IsHost = true;
        table.Start();
        var events = Events();
        Assert.Equal(["game_started", "new_game_category_picked", "used_random_category_selection"], events.Select(text => text[..text.IndexOf(':')]));
        Assert.Contains("""player_id=77, game_id="5", date="2026-03-07", players_type="Unknown",""", events[0]);
        // A raw string can't end in a quote right before its closing quotes, hence the space that
        // TrimEnd takes away. In players_age_level, 3 is the adult and 0 the side without an age.
        Assert.Contains("""remote_players_count="0", local_players_count="2", remote_players_ids="[]", local_players_ids="[1,2]", selected_categories_id="[3]", user_id="77", players_age_level="[3,0]" """.TrimEnd(), events[0]);
        // "Infinity%" is no usable number: the numeric parameter falls to 0.0, while the text is
        // passed on as it came.
        Assert.EndsWith("""usage_percentage_numeric=0.0, usage_percentage_text="Infinity%" """.TrimEnd(), events[1]);
        Assert.Equal("5", backend.Scene.Get<CrashReporter>().UserMetadata["game_started_game_id"]);

        // The keys are user IDs: 2 moves from the local players to the remote ones, and 1 stays
        // local.
        table.RemotePlayers = new() { [2] = "phone" };
        table.Start();
        Assert.Contains("""remote_players_ids="[2]", local_players_ids="[1]" """.TrimEnd(), Events()[0]);
    }

    /// <summary>
    /// The winner is the current player at the time of completion, here the virtual side without
    /// rings. The lists follow the order of Players, and a side without rings keeps its place as an
    /// empty list.
    /// </summary>
    [Fact]
    public void A_finished_game_lists_every_side()
    {
        table.Complete();
        var sent = Assert.Single(Events());
        Assert.Contains("""winner_collected_rings="[]" """.TrimEnd(), sent);
        Assert.Contains("""winner_board_type="Virtual" """.TrimEnd(), sent);
        Assert.Contains("""all_collected_rings="[[\"Red\",\"Blue\"],[]]" """.TrimEnd(), sent);
        Assert.Contains("""all_board_type="[0,1]" """.TrimEnd(), sent);
    }

    /// <summary>
    /// The text is compared as a whole, so a renamed, added or reordered parameter fails. The unset
    /// category comes out as 0 and the missing age as "None"; only the assist marked as used is
    /// "True".
    /// </summary>
    [Fact]
    public void An_answer_is_told_with_the_state_of_its_question()
    {
        table.GameData!.CurrentQuestion!.Assists[Constants.ASSIST_HALFHALF] = true;
        table.AnswerRight();
        Assert.Equal("""
            question_answered: game_id="5", player_id="2", player_age_level="None", question_id="9", category_id="0", app_version="3.0.0", was_correct="True", time_allowed="60", time_spend="12", assist_half_half="True", assist_extra_time="False", is_ring_question="False"
            """, Assert.Single(Events()));
    }

    /// <summary>
    /// An ordinary question gives the turn's 40 and the spent 12 unchanged. For a ring question the
    /// 15 extra seconds come off: 40 - 15 = 25 remain, and 60 - 25 = 35 of the allowed time have
    /// elapsed.
    /// </summary>
    [Theory]
    [InlineData(false, "40", "12")]
    [InlineData(true, "25", "35")]
    public void Extra_time_is_not_time_that_was_left(bool isRing, string remaining, string elapsed)
    {
        table.GameData!.CurrentQuestion!.RingData = isRing ? new() : null;
        Analytics.GameSessionMetrics.LogAssistUsed(Constants.ASSIST_EXTRA_TIME, table, isRing ? "DragAndOrder" : "none", isRing ? 40 : 0);
        Assert.Contains($"""time_remaining="{remaining}", time_elapsed="{elapsed}" """.TrimEnd(), Assert.Single(Events()));
    }

    [Fact]
    public void Single_events_have_their_names_and_values()
    {
        var product = Analytics.ProductMetrics;
        // The same action has two names: at the very start it is video_played, further on
        // video_resumed. Seconds lose their fraction, so 12.7 becomes "12", and a missing address
        // becomes "none".
        product.LogInstructionsVideoAction(VideoAction.Played, 0.4, null);
        product.LogInstructionsVideoAction(VideoAction.Played, 12.7, "a.mp4");
        product.LogImageQuestionNotLoaded(new() { QuestionMasterID = 4 });
        product.LogServerOutageDetected("");
        product.LogJoinRoomSucceeded("eu_abcde", null);
        // Must come before the category detail, whose view_name is that of the last view reported.
        product.LogViewAppeared("ShopView");
        product.LogCategoryDetailShown(table.GameData!.Categories[0]);
        // A blank name for the first extra value is sent as meta_a_empty, since a parameter needs
        // a name; "metaB" is kept.
        Analytics.GameSessionMetrics.LogBonusEvent("QuizBomb", GameSessionMetrics.BonusEvent.Skipped, table.GameData, " ", "", "metaB", "");
        Analytics.RegistrationMetrics.LogUserRegistrationFailed("no");
        Assert.Equal(
            [
                """video_played: type="instructions", videoTime="0", videoUrlPath="none" """.TrimEnd(),
                """video_resumed: type="instructions", videoTime="12", videoUrlPath="a.mp4" """.TrimEnd(),
                """image_question_not_loaded: user_id="77", question_id="4", image_url="category_fallback" """.TrimEnd(),
                """server_outage_detected: user_id="77", message="empty" """.TrimEnd(),
                """join_game_succeeded: user_id="77", code="eu_abcde", game_id=-1""",
                """view_appeared: user_id="77", view_name="ShopView" """.TrimEnd(),
                """category_detail_shown: user_id="77", category_name="Animals", category_id="3", view_name="ShopView", meta="" """.TrimEnd(),
                """bonus_skipped: game_id="5", player_id="2", bonus_type="QuizBomb", meta_a_empty="", metaB="" """.TrimEnd(),
                """user_registration_failed: error="no", device_uid="device-1" """.TrimEnd(),
            ], Events());
    }

    [Fact]
    public void Calls_to_the_backend_are_told_without_their_token()
    {
        backend.Api.AccessToken = "secret";
        backend.Api.GetGeneralUserData(null, null);
        // The scene moves on by 75 seconds at once, yet the event is to say 60000 milliseconds.
        backend.Scene.Advance(75);
        Assert.Equal("""
            api_call_finished: user_id="77", device_uid="device-1", url="https://backend/api/users/generalUserDataV3", duration_ms=60000, result="Success"
            """, Assert.Single(Events()));
    }

    [Fact]
    public void The_users_properties_tell_the_ages_of_the_saved_players()
    {
        Analytics.SetPlayersProperties([new() { Age = AgeLevel.Age.ADULT }, new() { Age = AgeLevel.Age.JUNIOR }]);
        backend.Scene.AdvanceBy(0.2);
        // Properties are sent as a key and a value, so Events() can't read them. Every request is
        // looked at here, and any other one would fail the comparison. The age that no saved
        // player has is sent as false.
        Assert.Equal(["player_adult true", "player_teen false", "player_junior true"],
            backend.Requests.Select(request => JObject.Parse(request.Body)).Select(sent => $"{sent["Key"]} {sent["Value"]}"));
    }

    [Theory]
    [InlineData(80, 80)]
    [InlineData(100, 80)]
    public void Long_element_paths_are_cut(int length, int left) =>
        Assert.Equal(left, ProductMetrics.TruncateString(new string('a', length), 80).Length);

    /// <summary>
    /// Five taps are the fewest that are reported. Pauses of 0.9 stay below the threshold of 0.95,
    /// so eight taps form one series; pauses of 1.2 end the series after each tap.
    /// </summary>
    [Theory]
    [InlineData(4, 0.1, null)]
    [InlineData(5, 0.1, "5")]
    [InlineData(8, 0.9, "8")]
    [InlineData(8, 1.2, null)]
    public void Quick_taps_that_nothing_answers_are_reported_after_a_pause(int taps, double pause, string? reported)
    {
        var scene = backend.Scene;
        var initializer = new ModelsInitializer(Analytics);
        _ = new DetectMultipleTapsAttempt(initializer) { inactivityThreshold = 0.95f };
        // A tap before the models are initialized must not count: with it, the case of four taps
        // would reach five and be reported.
        Tap(scene);
        initializer.InitializeModels();
        var board = scene.Root.Add(new Box { Name = "Board", CatchesTaps = true, X = 900, Y = 600, SizeDelta = new(300, 300) });
        for (var i = 0; i < taps; i++)
        {
            Tap(scene);
            scene.AdvanceBy(pause);
        }
        // Longer than the threshold, so that the series ends and its report is sent.
        scene.AdvanceBy(2);
        var events = Events();
        if (reported is null)
            Assert.Empty(events);
        else
            Assert.EndsWith($"""possible_element=" > Board", tap_count="{reported}", position_x="1024", position_y="768", position_percentage_x="0", position_percentage_y="0" """.TrimEnd(), Assert.Single(events));
    }

    /// <summary>
    /// Each phase gets a frame of its own that takes no time, so the time between taps is just the
    /// pause that the test chooses.
    /// </summary>
    private static void Tap(Scene scene)
    {
        scene.Pointers.Send(PointerPhase.Down, 1024, 768);
        scene.Advance(0);
        scene.Pointers.Send(PointerPhase.Up, 1024, 768);
        scene.Advance(0);
    }
}
