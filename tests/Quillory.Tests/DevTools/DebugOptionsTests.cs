/*
 * Drives the debug options by key, by tap and by direct call, and checks what reaches the models.
 * The constructor sets up a device with a sample game, the options and their panel. xUnit creates
 * a new instance for each test, so switches set in one do not carry over to another. Tests that
 * call models directly enter the scene first.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Play;

namespace Quillory.Tests.DevTools;

public sealed class DebugOptionsTests : IDisposable
{
    private readonly TestDevice device = new();
    private readonly SampleGame game;
    private readonly DebugOptions options;
    private readonly DebugPanel panel;

    public DebugOptionsTests()
    {
        // The scene stays entered until the constructor returns, so the game, the options and the
        // panel are all made inside it.
        using var running = device.Scene.Enter();
        game = new SampleGame(device.Scene);
        options = device.Scene.Add(new DebugOptions());
        panel = device.Scene.Show(new DebugPanel(options));
    }

    public void Dispose() => device.Dispose();

    private T Get<T>() where T : class => device.Scene.Get<T>();

    private void Tap(string name)
    {
        // Keys are named after members of DebugOptions, which lets the tests use nameof. First
        // throws if the panel has no such key.
        var key = panel.FindBelow<Node>().First(node => node.Name == name);
        // The key may lie outside the visible part of the list, so it is scrolled into view, and
        // the scene moves on for half a second before the tap.
        panel.FindBelow<ScrollView>().Single().ScrollTo(key);
        device.Scene.AdvanceBy(0.5);
        device.Tap(key);
    }

    [Fact]
    public void F12_opens_a_panel_whose_switches_reach_the_game()
    {
        // The constructor has already shown the panel, so the first press hides it and the second
        // brings it back.
        device.Scene.Keyboard.Press(new(Key.F12));
        Assert.False(panel.IsVisible);
        device.Scene.Keyboard.Press(new(Key.F12));
        device.Scene.AdvanceBy(0.2);
        Tap(nameof(DebugOptions.QuestionFilterEnum));
        Assert.Equal(QuestionFilter.FilterType.Audio, Get<GameModel>().QuestionTypeFilter);
        Tap(nameof(DebugOptions.LogAllCategories));
        Assert.Contains(device.Lines, line => line.Text == "  1: (1) ANIMALS AND NATURE");
    }

    [Fact]
    public void Without_a_game_its_options_do_nothing()
    {
        // A second device without a game: each of the three calls must write its line to the log
        // instead of throwing.
        using var home = new Setup.SetupTable();
        var atHome = home.Device.Scene.Add(new DebugOptions());
        atHome.ForceFinalRound();
        atHome.ForceGoldenQuestion();
        atHome.SetPlayersData();
        Assert.Equal(3, home.Device.Lines.Count(line => line.Text.Contains("There is no game")));
    }

    [Fact]
    public void Of_two_forced_bonuses_the_wheel_comes_first_and_the_bomb_next()
    {
        using var running = device.Scene.Enter();
        GlobalConfigModel.GlobalConfig!.SpinWheelConfig = new() { Options = ["wheelspin_lose", "wheelspin_assists_1"] };
        (options.OverrideQuizBomb, options.OverrideSpinTheWheel) = (true, true);
        Get<BoostsModel>().CheckForBoosts(game.Data);
        // The first check leaves the flag of the wheel down and that of the bomb up, and the
        // second takes down the bomb's too. Each check thus uses up one bonus.
        Assert.Equal((false, true), (Get<BoostsModel>().SpinTheWheelBoost, Get<BoostsModel>().QuizBombBoost));
        Get<BoostsModel>().CheckForBoosts(game.Data);
        Assert.False(Get<BoostsModel>().QuizBombBoost);
    }

    [Fact]
    public void A_named_jackpot_result_goes_before_a_forced_win_and_is_used_once()
    {
        using var running = device.Scene.Enter();
        var config = new BonusJackpotConfig { Symbols = [new() { Id = "bell", Reward = 100 }, new() { Id = "star", Reward = 200 }], SymbolWinProbabilities = [] };
        (options.OverrideJackpotResult, options.OverrideJackpotWin) = ("lose", true);
        var jackpot = Get<BonusJackpotModel>();
        jackpot.InitBonus(config, true, 1);
        // A result of null is a lost game. The named result is emptied as it is used, so the
        // second call falls back to the forced win, which is still switched on.
        Assert.Equal((null, ""), (jackpot.GameData!.Result, options.OverrideJackpotResult));
        jackpot.InitBonus(config, true, 1);
        Assert.NotNull(jackpot.GameData!.Result);
    }

    /// <summary>
    /// The side starts with two rings and 3 right answers. Asking for 4 rings keeps those two and
    /// adds two; 2 and 7 leave none. The answers are taken over in all three cases.
    /// </summary>
    [Theory]
    [InlineData("4", "12", "Yellow Red Green Orange", 12)]
    [InlineData("2", "12", "", 12)]
    [InlineData("7", "12", "", 12)]
    // Neither a field without a number counts nor what follows it.
    [InlineData("x", "12", "Yellow Red", 3)]
    [InlineData("4", "1o", "Yellow Red Green Orange", 3)]
    public void Testers_end_the_game_with_the_results_they_want(string rings, string answers, string held, int right)
    {
        using var running = device.Scene.Enter();
        options.SetPlayersData();
        var view = device.Scene.Show(new WinningTestView());
        var side = game.Data.Players[0];
        side.CollectedRings = [new() { Color = "Yellow" }, new() { Color = "Red" }];
        side.CorrectAnswers = 3;
        var cell = view.FindBelow<UIPlayerCell>().First();
        // Zip pairs the fields with the values by position: points, rings, answers and a fourth
        // that is not checked. Points come first, so 900 arrives even where a later field holds no
        // number.
        foreach (var (field, value) in cell.FindBelow<TextField>().Zip(["900", rings, answers, "15"]))
            field.Value = value;
        cell.ButtonSetPlayerDataTapped();
        Assert.Equal((held, 900, right), (string.Join(' ', side.CollectedRings.Select(ring => ring.Color)), side.CollectedPoints, side.CorrectAnswers));
    }
}
