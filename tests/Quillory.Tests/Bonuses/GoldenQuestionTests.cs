/*
 * Drives the bonus at the end of a game on two simulated devices, from the feast through spin and
 * question to a voucher, a claim form or the way home. AtTheFeast brings both devices to the
 * winning screen with scripted backend replies. Spin, Wait and Answer then have to run in that
 * order, as each waits for a state that the step before leads to. The host does the tapping, and
 * the guest is checked for following along without getting the host's keys or codes. The last two
 * tests use a single device and no table.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Play;

namespace Quillory.Tests.Bonuses;

public sealed class GoldenQuestionTests
{
    /// <summary>
    /// Goes into the reply to play as it stands. The 20 seconds are what the time-out test counts
    /// down, and the four answers give the four letters of Keys.
    /// </summary>
    private const string Question = """{"questionMasterId":9,"question":"Which?","answer1":"One","answer2":"Two","answer3":"Three","answer4":"Four","time_Allowed":20}""";

    /// <summary>Two devices at the end of a game, with everything that follows it.</summary>
    private static LobbyTable AtTheFeast(bool isWon, string validate, int prize = 5, string? play = null, Queue<string>? claims = null)
    {
        // Replies are chosen by a part of the path. Each claim takes the next reply from the
        // queue, so a test that claims has to pass one reply for each attempt. The spaces between
        // the last braces of the play reply are needed: a raw string with two dollar signs can't
        // hold four closing braces in a row.
        var table = new LobbyTable(devices: 2, backend: path => path switch
        {
            _ when path.Contains("golden_question/play") => play ??
                $$"""{"data":{"status":"success","fruitMachineWin":{{(isWon ? "true" : "false")}},"prizeDetails":{"prizeTypeId":{{prize}},"message":"A surprise"},"goldenQuestionToken":"gold","goldenQuestion":{{Question}} } }""",
            _ when path.Contains("golden_question/validate") => validate,
            _ when path.Contains("golden_question/claim") => claims!.Dequeue(),
            _ when path.Contains("saveGamesDetails") => """{"data":{"status":"success","message":"","data":"saved"}}""",
            _ => null,
        });
        // The guest takes its player before the host starts the game.
        table.Screens[1].Do(() => table.Screens[1].Get<PhotonController>().SelectRemotePlayer([2]));
        table.Advance(0.8);
        table.Host.Tap("Button Play");
        // The game has begun for everyone only when each device has left the lobby, so nothing
        // below runs on a device that lags behind.
        table.Until(() => table.Screens.All(screen => screen.Elsewhere.IsVisible && !screen.Lobby.IsVisible), atMost: 6);
        foreach (var screen in table.Screens)
            screen.Do(() =>
            {
                // The symbols get prize types 4, 5 and 6 from their places. The default prize 5 is
                // therefore "cake", and 77 has no symbol.
                GlobalConfigModel.GlobalConfig!.GoldenQuestionConfig = new()
                {
                    GoldenQuestionEnabled = true,
                    Symbols = [.. new[] { "bread", "cake", "tea" }.Select((name, place) => new GoldenSpinSymbol { Id = name, PrizeTypeId = place + 4, Name = name })],
                };
                var storyboard = screen.Get<UIStoryboard>();
                // The feast is added by hand, so its way to the golden question has to be set here
                // too; it leads to the screens that GoldenScreens adds to the same storyboard.
                var feast = storyboard.AddView(new WinningView());
                feast.SetUp();
                feast.segueToGoldenQuestionIntroView.targetView = GoldenScreens.AddTo(storyboard, null);
            });
        // Only the host starts the turn and ends the game, while the feast is afterwards shown on
        // both devices.
        table.Host.Do(() =>
        {
            table.Host.Get<GameController>().StartNewTurn();
            table.Host.Get<GameController>().GameOver();
        });
        foreach (var screen in table.Screens)
            screen.Show(screen.Get<WinningView>());
        return table;
    }

    /// <summary>
    /// Waits until the view takes input on both devices, not merely until it is visible, so that a
    /// tap that follows isn't lost. Tests that call it straight after Spin allow 24 seconds, as the
    /// reels have to stop first.
    /// </summary>
    private static void Wait<T>(LobbyTable table, double atMost = 12) where T : UIView =>
        table.Until(() => table.Screens.All(screen => screen.Get<T>().InputActive), atMost);

    /// <summary>
    /// Leads from the feast to the turning reels by the host's taps alone, and checks on the way
    /// that the guest isn't offered the key that starts them.
    /// </summary>
    private static void Spin(LobbyTable table)
    {
        table.Until(() => table.Screens.All(screen => screen.Sees("GoldenQuestion")), atMost: 5);
        table.Advance(0.6);
        table.Host.Tap("GoldenQuestion");
        Wait<GoldenSpinView>(table);
        table.Advance(1.6);
        Assert.False(table.Screens[1].Sees("Bonus.JackpotSpin"));
        table.Host.Tap("Bonus.JackpotSpin");
    }

    /// <summary>
    /// Lets the guest tap first and checks that this selects nothing, then answers as the host. The
    /// guest's letter differs from the host's: for "B" it taps "A", for "A" it taps "C".
    /// </summary>
    private static void Answer(LobbyTable table, string letter)
    {
        table.Until(() => table.Host.Get<GoldenQuestionModel>().GoldenQuestionData is { IsGoldenQuestionStarted: true }, atMost: 6);
        var guest = table.Screens[1];
        guest.Tap(letter == "A" ? "C" : "A");
        table.Advance(0.1);
        Assert.False(guest.Get<GoldenQuestionModel>().GoldenQuestionData!.IsAnswerSelected);
        table.Host.Tap(letter);
    }

    /// <summary>
    /// Puts the first letters of the answer keys' states together in the order of the keys, so one
    /// string shows how all of them look.
    /// </summary>
    private static string Keys(LobbyTable.Screen screen) =>
        string.Concat(screen.Get<GoldenQuestionView>().FindBelow<UIAnswerButton>().Select(key => key.CurrentState.ToString()[0]));

    [Fact]
    public void A_won_prize_is_played_for_and_its_code_comes_to_the_host()
    {
        using var table = AtTheFeast(isWon: true, """{"data":{"status":"success","isCorrect":true,"correctAnswer":"B","discountCode":"CAKE-1"}}""");
        Spin(table);
        // Both devices have to name the same reward, though only the host tapped.
        table.Until(() => table.Screens.All(screen => screen.Get<GoldenQuestionModel>().Reward == "cake"), atMost: 4);
        // The last symbol of a reel is the one it stops at. All reels must end on the cake and
        // already stand at their stop position on both devices.
        Assert.All(table.Screens, screen => Assert.All(screen.Get<GoldenQuestionModel>().SpinData!.Reels!,
            reel => Assert.Equal(("cake", reel.NormalisedStopPosition), (reel.Symbols![^1].Name, reel.NormalisedPosition))));
        Wait<GoldenQuestionView>(table, 16);
        Answer(table, "B");
        Wait<GoldenQuestionWinView>(table);
        table.Until(() => table.Host.Get<VoucherCodePopupView>().InputActive, atMost: 6);
        table.Advance(1);
        Assert.Contains(table.Host.Get<VoucherCodePopupView>().FindBelow<Text>(), text => text.Value.Contains("CAKE-1"));
        // The code belongs to the host, so the guest sees neither the popup nor, below, the
        // message.
        Assert.False(table.Screens[1].Get<VoucherCodePopupView>().IsVisible);
        // It is there, too, after the popup was closed in a hurry.
        Assert.Equal([true, false], table.Screens.Select(screen => screen.Get<MessagesModel>().GetMessages().Exists(message => message.Id == "voucher_CAKE-1")));
        // One validation and one play request for the whole round: a second would mean that a step
        // was repeated.
        Assert.Equal(1, table.Host.Requests.Count(request => request.Contains("golden_question/validate")));
        Assert.Equal(1, table.Host.Requests.Count(request => request.Contains("golden_question/play")));
        table.Host.Tap("Button Close");
        table.Advance(1);
        table.Host.Tap("Game.PlayAgain");
        table.Until(() => !table.Host.Get<GoldenQuestionWinView>().IsVisible, atMost: 4);
    }

    [Fact]
    public void A_prize_that_has_to_be_looked_at_is_claimed_with_a_form()
    {
        // The approval flag in place of a discount code is what leads to the form. The first claim
        // is refused and the second accepted.
        using var table = AtTheFeast(isWon: true, """{"data":{"status":"success","isCorrect":true,"correctAnswer":"B","adminApprovalRequired":true}}""",
            claims: new(["""{"data":{"status":"error","message":"Busy"}}""", """{"data":{"status":"success"}}"""]));
        Spin(table);
        Wait<GoldenQuestionView>(table, 24);
        Answer(table, "B");
        Wait<GoldenQuestionWinView>(table);
        var host = table.Host;
        var form = host.Get<ClaimPrizeFormOverlay>();
        table.Until(() => form.InputActive, atMost: 6);
        Assert.False(table.Screens[1].Get<ClaimPrizeFormOverlay>().IsVisible);

        // Zip ends with the shorter list, so a call with seven values fills the first seven fields
        // and leaves the later ones as they were.
        void FillIn(params string[] values) => host.Do(() =>
        {
            foreach (var (field, value) in form.FindBelow<TextField>().Zip(values))
                field.Value = value;
        });
        // Filters the host's requests anew at each call, so the count grows as claims are sent.
        IEnumerable<string> Claims() => host.Requests.Where(request => request.Contains("golden_question/claim"));

        // The two addresses differ only in their capital A, which is enough for a hint. Nothing
        // may be sent while a field has one.
        FillIn("Ada", "Lovelace", "31", "4", "1990", "ada@example.org", "Ada@example.org", "", "Flat 2", "Ely", "CB7");
        host.Tap("Golden.SendClaim");
        // The day that April doesn't have, and the other e-mail.
        Assert.Equal((2, 0), (form.FindBelow<FormField>().Count(field => field.HasHint), Claims().Count()));

        // Mends the date and the repeated e-mail; the flat, the city and the postcode stay from
        // the first filling.
        FillIn("Ada", "Lovelace", "7", "4", "1990", "ada@example.org", "ada@example.org");
        host.Tap("Golden.SendClaim");
        table.Until(() => host.Sees(Constants.TERM_OK), atMost: 3);
        // After a refusal the loading sign is gone, the prize still counts as unclaimed and the
        // entries are kept, so the host can simply send again.
        Assert.Equal((false, false, "Flat 2"), (host.IsLoading, host.Get<GoldenQuestionModel>().IsPrizeClaimed, host.Get<ClaimPrizeModel>().FormData.AdditionalAddress));
        table.Advance(1);
        host.Tap(Constants.TERM_OK);
        table.Advance(1);

        // Sends the same form once more without filling it in, which works only because the
        // refusal left it open.
        host.Tap("Golden.SendClaim");
        table.Until(() => !form.IsVisible, atMost: 3);
        Assert.Equal((false, true), (host.IsLoading, host.Get<GoldenQuestionModel>().IsPrizeClaimed));
        // The first tap sent nothing because of the hints, so three taps make two claims.
        Assert.Equal(2, Claims().Count());
        // Both claims carry the same data. Day 7, month 4 and year 1990 become "1990-04-07", and
        // the empty first address line leaves just the flat.
        Assert.All(Claims(), claim => Assert.Contains(
            """
            "goldenQuestionToken":"gold","firstName":"Ada","lastName":"Lovelace","dob":"1990-04-07","address":"Flat+2","city":"Ely","postcode":"CB7","email":"ada@example.org","agreedPublicity":false
            """, claim));
    }

    [Fact]
    public void A_wrong_answer_shows_the_right_one_and_the_way_on()
    {
        using var table = AtTheFeast(isWon: true, """{"data":{"status":"success","isCorrect":false,"correctAnswer":"A"}}""");
        Spin(table);
        Wait<GoldenQuestionView>(table, 24);
        Answer(table, "C");
        table.Until(() => table.Screens.All(screen => screen.Sees("Game.PlayAgain")), atMost: 8);
        // The right answer A shows C and the host's wrong answer C shows I; B and D stay at N. The
        // guest has to show the same.
        Assert.All(table.Screens, screen => Assert.Equal("CNIN", Keys(screen)));
        table.Advance(1);
        table.Host.Tap("Game.PlayAgain");
        table.Until(() => !table.Host.Get<GoldenQuestionView>().IsVisible, atMost: 4);
        // Going on clears the mark of a played golden question, which would otherwise reach into
        // the next game.
        Assert.False(table.Host.Get<GoldenQuestionModel>().IsPlayedGoldenQuestion);
    }

    [Fact]
    public void The_time_runs_out_on_every_device()
    {
        using var table = AtTheFeast(isWon: true, "");
        List<int> seconds = [];
        // Listens on the guest, so the seconds have to arrive from the host's clock.
        table.Screens[1].Get<GoldenQuestionModel>().OnSyncTimer += seconds.Add;
        Spin(table);
        Wait<GoldenQuestionView>(table, 24);
        table.Until(() => table.Screens.All(screen => screen.Sees("Game.PlayAgain")), atMost: 30);
        // The ticks run from 19 down to 0, each once and in order; the full 20 isn't announced.
        Assert.Equal(Enumerable.Range(0, 20).Reverse(), seconds);
        // An answer after the end must not reach the backend.
        table.Host.Tap("B");
        Assert.DoesNotContain(table.Host.Requests, request => request.Contains("golden_question/validate"));
    }

    [Fact]
    public void A_lost_spin_never_looks_like_a_prize_and_ends_there()
    {
        using var table = AtTheFeast(isWon: false, "");
        Spin(table);
        table.Until(() => table.Screens.All(screen => screen.Sees("Game.PlayAgain")), atMost: 6);
        // The reels' last symbols must not all be alike, or a lost spin would look like a win.
        Assert.All(table.Screens, screen => Assert.NotEqual(1, screen.Get<GoldenQuestionModel>().SpinData!.Reels!.Select(reel => reel.Symbols![^1].Id).Distinct().Count()));
        // Long enough for a won spin to have moved on; a lost one has to stay on the reels.
        table.Advance(6);
        Assert.All(table.Screens, screen => Assert.True(screen.Get<GoldenSpinView>().IsVisible));
    }

    [Fact]
    public void A_prize_without_a_symbol_is_played_for_all_the_same()
    {
        // No symbol has prize type 77, so the reward takes its words from the message in the
        // reply.
        using var table = AtTheFeast(isWon: true, "", prize: 77);
        Spin(table);
        Wait<GoldenQuestionView>(table, 24);
        Assert.Equal("A surprise", table.Host.Get<GoldenQuestionModel>().Reward);
    }

    [Fact]
    public void Without_a_golden_question_everybody_gets_home()
    {
        // The refused play request must leave a way home on both devices and not offer the golden
        // key.
        using var table = AtTheFeast(isWon: true, "", play: """{"data":{"status":"error","message":"None left"}}""");
        table.Until(() => table.Screens.All(screen => screen.Sees("Home")), atMost: 5);
        Assert.All(table.Screens, screen => Assert.False(screen.Sees("GoldenQuestion")));
    }

    /// <summary>
    /// Of a 20 second question, the time left is the lesser of what was stored and 20 less the
    /// seconds since the timestamp, but not below 0. Stored 20 after 12 seconds gives 8; stored 14
    /// after 25 gives 0. A timestamp 100 seconds ahead, as from a changed clock, adds nothing to
    /// the stored 5.
    /// </summary>
    [Theory]
    [InlineData(8, 12, 8)]
    // Closed before the last seconds were stored.
    [InlineData(20, 12, 8)]
    [InlineData(14, 25, 0)]
    [InlineData(5, -100, 5)]
    public void A_host_that_returns_goes_on_with_the_time_that_is_left(int stored, int since, int left)
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        _ = new Quillory.DevTools.SampleGame(device.Scene);
        var model = device.Scene.Get<GoldenQuestionModel>();
        var now = new DateTimeOffset(device.Scene.Get<IDeviceFacts>().Now).ToUnixTimeSeconds();
        // The role of host and the stored data have to be in place before StartGoldenQuestion,
        // which works out the time left from them.
        model.SetGoldenQuestion(new(), null, isHost: true, isPlayedGoldenQuestion: true, null);
        model.SetGoldenQuestionData(new() { Question = new() { TimeAllowed = 20 }, IsGoldenQuestionStarted = true, Timer = stored, Timestamp = now - since });
        model.StartGoldenQuestion();
        // One second of slack, since the clock may tick between reading it above and starting the
        // question.
        Assert.InRange(model.GoldenQuestionData!.Timer, Math.Max(0, left - 1), left);
        Assert.Equal(left == 0, model.GoldenQuestionData.IsGoldenQuestionFinish);
    }

    [Fact]
    public void The_golden_key_never_stays_without_words()
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        var key = device.Scene.Root.Add(new UIGoldenQuestionButton().High(250).Across(1, 240, 240, -10));
        var words = key.FindBelow<Text>().Last();
        // In the middle of each of its texts, twice round.
        for (var i = 0; i < 4; i++)
        {
            // Looks at 1.4, 4.25, 7.1 and 9.95 seconds, when the words have to be fully opaque and
            // not fading from one text to the next.
            device.Scene.AdvanceBy(i == 0 ? 1.4 : 2.85);
            Assert.Equal(1, words.Alpha);
        }
    }
}
