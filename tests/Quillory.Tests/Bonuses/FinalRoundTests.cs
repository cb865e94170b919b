/*
 * Tests the final round, from its number of questions and its time to the win or the passing of
 * the turn. The first test asks the model alone; the others play on a FinalTable, which connects
 * several devices and shows the round on each. A Screen wraps one device, gives access to its
 * answer keys and sums up its stars as a string of letters. Time moves only through Advance and
 * Until, so answers, late messages and the running clock can be placed exactly.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Online;

namespace Quillory.Tests.Bonuses;

public sealed class FinalRoundTests
{
    /// <summary>
    /// Attempt 1 takes the first number of questions and attempt 2 the second. Extra time
    /// multiplies: 60 by 1.25 gives 75, and 45 by 1.3 gives 58.5, which becomes 58.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 60, 5, 60)]
    [InlineData(2, 0, 60, 7, 60)]
    // The last number serves all later attempts.
    [InlineData(9, 0, 60, 7, 60)]
    [InlineData(1, 1.25f, 60, 5, 75)]
    [InlineData(1, 1.3f, 45, 5, 58)]
    public void An_attempt_has_its_number_of_questions_and_its_time(int attempt, float extraTime, int time, int questions, int seconds)
    {
        using var device = new TestDevice();
        using var running = device.Scene.Enter();
        FinalRoundStages.Prepare(device.Scene);
        var player = device.Scene.Get<GameModel>().GameData!.CurrentPlayer;
        (player.FinalRoundAttempts, player.IsAddExtraTime) = (attempt, extraTime > 0);
        GlobalConfigModel.GlobalConfig!.AddExtraTime = extraTime;
        var model = device.Scene.Get<FinalRoundModel>();
        model.InitFinalRound(new() { Adult = new() { Time = time, QuestionsCounter = [5, 7] } }, isHost: true, player.UserId);
        Assert.Equal((questions, seconds), (model.FinalRoundData!.TotalQuestions, model.FinalRoundData.TotalTime));
    }

    [Fact]
    public void A_wrong_answer_takes_a_right_one_back_and_the_last_one_wins()
    {
        using var table = new FinalTable(devices: 1, questions: 3, time: 60);
        var host = table.Screens[0];
        List<string> stars = [];
        // One on the way, each as soon as it can be given.
        foreach (var letter in "BAABAA")
        {
            var key = host.Key(letter);
            // The key is released when the next question is ready; an earlier tap would still fall
            // on the last one.
            table.Until(() => !key.IsSelected, 6);
            host.Device.Tap(key);
            // A second thought doesn't count.
            host.Device.Tap(host.Key(letter == 'A' ? 'B' : 'A'));
            // Stars pass through a state with the letter S, so they are read only when none is
            // left in it.
            table.Until(() => host.Stars.Contains('S') is false, 4);
            stars.Add(host.Stars);
        }
        // "A" is right. The first "B" has nothing to take back, the second turns CCD into CDD, and
        // two more right answers fill the row.
        Assert.Equal(["DDD", "CDD", "CCD", "CDD", "CCD", "CCC"], stars);
        var left = host.Round.TotalTime;
        table.Until(() => host.Scene.Get<WinningView>().InputActive, 6);
        // The time must not have moved since the last answer, so the clock stops with the win and
        // not with the view.
        Assert.Equal((left, true), (host.Round.TotalTime, host.Game.CurrentPlayer.IsFinalRoundWinner));
    }

    /// <summary>The next question comes while a device still shows how the last one was answered.</summary>
    [Theory, InlineData('A', "CCCS"), InlineData('B', "CSDD")]
    public void A_device_that_hears_late_of_an_answer_shows_the_next_question_fresh(char letter, string stars)
    {
        using var table = new FinalTable(devices: 2, questions: 4, time: 60);
        var (host, guest) = (table.Screens[0], table.Screens[1]);
        // Two passes, so both devices have two right answers before the second one stops hearing.
        foreach (var _ in "12")
            Answer('A');
        // From here on messages to the second device wait. The host's third answer and its next
        // question reach it together, once it hears again.
        guest.Hear(false);
        Answer(letter, 1.3);
        guest.Hear(true);
        table.Until(() => !guest.Key('A').IsSelected, 6);
        Assert.All("AB", key => Assert.Equal(UIAnswerButton.State.Default, guest.Key(key).CurrentState));
        // After two right answers, "A" makes three and "B" leaves one. The star after those is in
        // the state S, the rest are untouched.
        Assert.Equal(stars, guest.Stars);

        void Answer(char given, double wait = 0)
        {
            table.Until(() => !host.Key(given).IsSelected, 6);
            host.Device.Tap(host.Key(given));
            table.Advance(wait > 0 ? wait : 0.1);
        }
    }

    /// <summary>
    /// The time is 4 seconds and nobody answers, so it runs out on all three devices.
    /// </summary>
    [Fact]
    public void When_the_time_is_up_the_turn_passes_once_on_every_device()
    {
        using var table = new FinalTable(devices: 3, questions: 3, time: 4);
        table.Until(() => table.Screens.All(screen => screen.Scene.Get<TimesUpView>().InputActive), 8);
        // Two see it at the same time.
        foreach (var screen in table.Screens.Skip(1))
            screen.Device.Tap(640, 480);
        table.Until(() => table.Screens.All(screen => screen.Elsewhere.InputActive && !screen.View.IsVisible), 4);
        // Gives a second passing of the turn time to show: if both taps counted, the turn would be
        // with side 3 and not 2.
        table.Advance(1);
        Assert.All(table.Screens, screen => Assert.Equal((2, false), (screen.Game.CurrentPlayer.UserId, screen.Round.IsWinner)));
    }

    [Fact]
    public void Without_any_question_the_game_goes_on()
    {
        using var table = new FinalTable(devices: 1, questions: 3, time: 60, hasQuestions: false);
        table.Until(() => table.Screens[0].Elsewhere.InputActive, 4);
        Assert.Equal(2, table.Screens[0].Game.CurrentPlayer.UserId);
    }

    /// <summary>The final round of the first device's side on several devices. "A" is always right.</summary>
    private sealed class FinalTable : IDisposable
    {
        private readonly Table table;

        /// <summary>
        /// The first device decides about the game: it loses its questions before the game starts,
        /// starts it and sets up the round. The short wait lets the others receive this before any
        /// storyboard begins.
        /// </summary>
        public FinalTable(int devices, int questions, int time, bool hasQuestions = true)
        {
            table = Table.WithDevices([.. Enumerable.Range(1, devices).Select(number => $"device {number}")]);
            Screens = [.. table.Seats.Select(seat => new Screen(seat.Device))];
            // An empty list, not null, stands for a game that has run out of final questions.
            if (!hasQuestions)
                Screens[0].Game.UnansweredFinalRoundQuestions = [];
            table.Seats.First().Do(room => room.StartNewGame());
            Screens[0].Do(() => FinalRoundStages.Init(Screens[0].Scene, questions, time));
            Advance(0.1);
            foreach (var screen in Screens)
                screen.Do(screen.Scene.Get<UIStoryboard>().Begin);
        }

        public IReadOnlyList<Screen> Screens { get; }
        public void Advance(double seconds) => table.Advance(seconds);
        public void Until(Func<bool> condition, double atMost) => table.AdvanceUntil(condition, atMost);
        public void Dispose() => table.Dispose();
    }

    private sealed class Screen
    {
        public Screen(TestDevice device)
        {
            // Has to come first, because Scene is read from it.
            Device = device;
            using var running = Scene.Enter();
            View = FinalRoundStages.Prepare(Scene);
            Elsewhere = Scene.Get<UIStoryboard>().AddView(new PlainView());
            // Leaving the round leads to an empty view in place of the choice of a question. The
            // tests can thus see that the game goes on without building that screen.
            View.SegueToSelectQuestionView.targetView = Elsewhere;
        }

        public TestDevice Device { get; }
        public Scene Scene => Device.Scene;
        public FinalRoundQuestionView View { get; }
        public UIView Elsewhere { get; }
        public GameData Game => Scene.Get<GameModel>().GameData!;
        public FinalRoundData Round => Scene.Get<FinalRoundModel>().FinalRoundData!;

        /// <summary>The state of each shown star by its first letter.</summary>
        public string Stars => string.Concat(View.FindBelow<UIFinalRoundCorrectAnswer>().Where(star => star.IsShown).Select(star => star.CurrentState.ToString()[0]));

        /// <summary>
        /// Matches the first letter of the button's name and throws unless exactly one key fits.
        /// </summary>
        public UIFinalRoundAnswerButton Key(char letter) => View.FindBelow<UIFinalRoundAnswerButton>().Single(key => key.ButtonName[0] == letter);

        public void Do(Action action) => Device.Do(action);

        /// <summary>Or else what comes from the room waits.</summary>
        public void Hear(bool isOn) => Do(() => Scene.Get<Quillory.Online.PhotonModel>().MessagePassing(isOn));

        private sealed class PlainView : UIView;
    }
}
