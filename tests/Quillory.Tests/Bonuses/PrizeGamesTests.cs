/*
 * Plays the wheel, the quiz bomb and the reels by pointer on one device, and at the end the wheel
 * and the bomb on several devices at once. Open prepares a model, shows its view and waits until
 * it has come in; a test then pulls or taps and runs the scene's clock until the bonus completes.
 * Chance is taken out by the models' override switches, which have to be set before InitBonus. The
 * fields count completed bonuses and ring rewards; xUnit makes a new instance for each test, so
 * they start at 0.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Data.Bonuses;
using Quillory.DevTools;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Tests.Bonuses;

/// <summary>Wheel, bomb and reels, played on their screens.</summary>
public sealed class PrizeGamesTests : IDisposable
{
    /// <summary>
    /// The order counts: results are indexes into such a list, and the reel test expects its cells
    /// in this order.
    /// </summary>
    private static readonly List<string> Options = ["wheelspin_assists_3", "wheelspin_lose", "wheelspin_go_to_ring", "no_reward"];

    private readonly TestDevice device = new();
    private readonly GameData game;
    private int rings, completed;

    public PrizeGamesTests()
    {
        using var running = device.Scene.Enter();
        game = new SampleGame(device.Scene).Data;
        BonusModels.AddTo(device.Scene);
        // Going to a ring is announced by the game model and not by the wheel, so it is counted
        // here for all tests.
        device.Scene.Get<GameModel>().OnGoToRingReward += () => rings++;
    }

    public void Dispose() => device.Dispose();

    /// <summary>
    /// Copies the amounts into a new array, so a value taken before a bonus doesn't change with it.
    /// </summary>
    private int[] Assists => [.. game.CurrentPlayer.Assists.Select(assist => assist.Amount)];

    /// <summary>
    /// The wish and the completion handler come before InitBonus, because the result is settled
    /// there and a bonus may end at once. The three seconds let the view come in before it is
    /// touched.
    /// </summary>
    private (TModel, TView) Open<TModel, TView>(BonusConfigBase config, Action<TModel>? wish = null) where TModel : class, IBonusModel where TView : BonusGameView, new()
    {
        using var running = device.Scene.Enter();
        var model = device.Scene.Get<TModel>();
        wish?.Invoke(model);
        model.OnCompleted += () => completed++;
        model.InitBonus(config, true, 1);
        var view = device.Scene.Show(new TView());
        device.Scene.AdvanceBy(3);
        return (model, view);
    }

    /// <summary>
    /// Presses 40 pixels below the handle's top, drags down and lets go, with a frame after each
    /// step so that the scene sees three separate events. The way is given in units and turned into
    /// pixels, so it is the same pull at any screen size.
    /// </summary>
    private void Pull(UIHandle handle, float units)
    {
        var point = handle.BoundsOnScreen();
        var way = units * device.Scene.PixelsPerUnit;
        device.Scene.Pointers.Send(PointerPhase.Down, point.MidX, point.Top + 40);
        device.Scene.Advance(1 / 60.0);
        device.Scene.Pointers.Send(PointerPhase.Move, point.MidX, point.Top + 40 + way);
        device.Scene.Advance(1 / 60.0);
        device.Scene.Pointers.Send(PointerPhase.Up, point.MidX, point.Top + 40 + way);
        device.Scene.Advance(1 / 60.0);
    }

    [Theory]
    [InlineData("assists_", 1, 0)]
    [InlineData("go_to_ring", 0, 1)]
    [InlineData("lose", 0, 0)]
    public void A_long_pull_turns_the_wheel_and_gives_what_it_stops_at(string reward, int newAssists, int newRings)
    {
        // Exactly one of the three switches is on in each row, so the draw can only end at the
        // wanted kind of reward.
        var (model, view) = Open<SpinWheelModel, BonusSpinWheelView>(new SpinWheelConfig { Options = Options }, model =>
            (model.OverrideWinAssists, model.OverrideWinGoToRing, model.OverrideBadLuck) = (reward == "assists_", reward == "go_to_ring", reward == "lose"));
        var before = Assists;
        var handle = view.FindBelow<UIHandle>().Single();
        // 200 units are too short and must leave the lever unpulled; 420 are enough. The handle
        // has to be usable again after the short pull.
        Pull(handle, 200);
        Assert.False(model.GameData!.IsLeverPulled);
        Pull(handle, 420);
        Assert.True(model.GameData!.IsLeverPulled);
        device.AdvanceUntil(() => completed == 1, atMost: 15);
        Assert.Contains(reward, model.GameData.GetReward());
        // The wheel has to come to rest at the angle that was settled beforehand, not just show
        // the right reward.
        Assert.Equal(model.GameData.WheelStopAngle, model.GameData.WheelAngle, 0.01);
        // Three assists are one of each kind.
        Assert.Equal(before.Select(amount => amount + newAssists), Assists);
        Assert.Equal(newRings, rings);
    }

    [Fact]
    public void A_heading_comes_letter_by_letter_even_if_its_place_changes_meanwhile()
    {
        using var running = device.Scene.Enter();
        var heading = device.Scene.Root.Add(new UISpinToWinHeading(Fonts.Title).At(0, 0).Size(900, 150));
        heading.Init("Spin the wheel");
        heading.Animate();
        // Far enough for the first letters to have begun and too early for the last.
        device.Scene.AdvanceBy(0.2);
        // A new size forces a new layout in the middle of the animation, which must not lose the
        // letters' scales.
        heading.Size(700, 150);
        device.Scene.AdvanceBy(0.05);
        var scales = heading.Layout.CharacterScales!;
        // The first letter is ahead of the sixth, the sixth has started and the last is still
        // hidden.
        Assert.True(scales[0] > scales[5] && scales[5] > 0 && scales[^1] == 0);
        device.Scene.AdvanceBy(1);
        // Once all letters are there, the scales are dropped altogether.
        Assert.Null(heading.Layout.CharacterScales);
    }

    [Fact]
    public void Who_stands_before_a_ring_is_not_led_to_one()
    {
        game.CurrentCategory = new CategoryData { IsRing = true };
        using var running = device.Scene.Enter();
        var model = device.Scene.Get<SpinWheelModel>();
        // The draw is by chance, hence the repetition. With two ring slices out of three, an
        // unguarded draw would hardly land on index 2, the "lose" slice, thirty times running.
        for (var i = 0; i < 30; i++)
        {
            model.InitBonus(new SpinWheelConfig { Options = ["go_to_ring", "go_to_ring", "lose"] }, true, 1);
            Assert.Equal(2, model.GameData!.Result);
        }
        // For a player before a ring, the ring slice is gone and another "lose" stands in front,
        // so the wheel keeps four slices.
        var config = new GlobalConfig { SpinWheelConfig = { Options = ["assists_1", "lose", "go_to_ring", "no_reward"] } };
        Assert.Equal(["lose", "assists_1", "lose", "no_reward"], ((SpinWheelConfig)model.ConfigOf(config, game)).Options);
        // The shared configuration keeps its own list, as later wheels are made from it.
        Assert.Equal(4, config.SpinWheelConfig.Options.Count);

        var skipped = 0;
        model.OnSkipBonus += () => skipped++;
        // With nothing but ring slices there is nothing left to draw, so the bonus is skipped.
        model.InitBonus(new SpinWheelConfig { Options = ["go_to_ring"] }, true, 1);
        Assert.Equal(1, skipped);
    }

    [Fact]
    public void A_reel_of_rewards_repeats_them_upwards_and_clicks_at_each()
    {
        using var running = device.Scene.Enter();
        var reel = device.Scene.Root.Add(new UISpinWheelRewardCarousel());
        // The second Init has to replace the cells of the first; a leftover would show in the list
        // of eight below.
        reel.Init(2, ["wheelspin_lose"]);
        reel.Init(1, Options);
        // Sorted by falling Y, since the order of the children needn't be that of their places.
        var cells = reel.content.Children.Cast<UISpinWheelCarouselCell>().OrderByDescending(cell => cell.Y).ToList();
        Assert.Equal([.. Options, .. Options], cells.Select(cell => cell.optionKey));
        Assert.Equal(["3 assists", "No luck!", "Go to a ring"], cells.Take(3).Select(cell => cell.FindBelow<Text>().Single().Value));
        // The rewarded cell is the one in the second round: four options and index 1 make cell 5.
        Assert.Same(cells[5], reel.GetRewardedItem(1));

        reel.IsSpinning = true;
        // The numbers are running totals of click players. One click comes at the start, none by
        // -213, the second at -214 and no more by -300. The tiny advance only gives the reel a
        // frame in which to notice its new place.
        Assert.Equal([1, 1, 2, 2], new[] { 0, -213, -214, -300 }.Select(place =>
        {
            reel.content.Y = place;
            device.Scene.Advance(0.001);
            return device.Scene.Get<AudioModel>().Players.Count(player => player.Name == Constants.SFX_WHEEL_CLICK);
        }));
    }

    /// <summary>
    /// Four whole turns, -1440, are followed by the slice's centre: for slice 3 of 8 that is 3
    /// times 45 degrees, -1575. The place from 0 to 1 moves the stop over the slice less 4 degrees
    /// at each edge, so 18.5 either way. With 45 or 90 options nothing is left of the slice, and
    /// the stop is its centre wherever the place lies.
    /// </summary>
    [Theory]
    [InlineData(3, 8, 0, -1593.5f)]
    [InlineData(3, 8, 1, -1556.5f)]
    [InlineData(2, 45, 0.2f, -1456)]
    [InlineData(1, 90, 0.9f, -1444)]
    public void The_wheel_stops_within_the_slice_and_off_its_pegs(int result, int options, float place, float angle) =>
        Assert.Equal(angle, SpinWheelModel.StopAngle(result, options, place), 0.001);

    /// <summary>
    /// Shared by the bomb tests. Those that need a certain outcome set an override and don't rely
    /// on the probability.
    /// </summary>
    private static readonly QuizBombConfig Bomb = new() { WinProbability = 100, Rewards = ["quizbomb_assists_3", "quizbomb_go_to_ring"] };

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void The_bomb_pays_or_takes_all_assists(bool wins, int newAssists)
    {
        var (model, view) = Open<QuizBombModel, BonusQuizBombView>(Bomb, model => (model.OverrideWinAssists, model.OverrideLossAssists) = (wins, !wins));
        // Worked out before the tap: a win with three assists adds one of each kind, a loss leaves
        // none at all.
        var expected = Assists.Select(amount => wins ? amount + newAssists : 0).ToArray();
        List<int> seconds = [];
        model.OnSyncCountdownTimer += seconds.Add;
        device.Tap(view.FindBelow<UIBomb>().Single());
        // Too late to leave it alone.
        model.SkipTapped(1);
        device.AdvanceUntil(() => completed == 1, atMost: 10);
        // The count includes both the 3 at the start and the 0 at the bang.
        Assert.Equal([3, 2, 1, 0], seconds);
        Assert.Equal(expected, Assists);
    }

    [Fact]
    public void A_bomb_left_alone_changes_nothing()
    {
        var (model, view) = Open<QuizBombModel, BonusQuizBombView>(Bomb);
        var (before, skipped) = (Assists, 0);
        model.OnSkipBonus += () => skipped++;
        device.Tap(view.FindBelow<PushButton>().Single(button => button.Name == "Bonus.QuizBombSkip"));
        device.Scene.AdvanceBy(5);
        // Skipping and completing are different endings, and exactly one of them may be announced.
        Assert.Equal((1, 0), (skipped, completed));
        Assert.Equal(before, Assists);
        Assert.False(view.IsVisible);
    }

    [Fact]
    public void A_host_who_left_while_the_fuse_burnt_finds_it_burning()
    {
        // Restores a burning bomb with two seconds left, without InitBonus, which would begin a
        // new one. Showing the view has to be enough to let the countdown go on to its end.
        using (device.Scene.Enter())
            device.Scene.Get<QuizBombModel>().SetGameData(new QuizBombData { IsBombTapped = true, CountdownTimer = 2, IsWinner = true, Result = 0, Rewards = Bomb.Rewards }, isHost: true);
        var model = device.Scene.Get<QuizBombModel>();
        model.OnCompleted += () => completed++;
        using (device.Scene.Enter())
            device.Scene.Show(new BonusQuizBombView());
        device.AdvanceUntil(() => completed == 1, atMost: 12);
    }

    /// <summary>
    /// Bell and crown share the wins 3 to 1. "gone" has a weight but no symbol, so it must never be
    /// drawn.
    /// </summary>
    private static readonly BonusJackpotConfig Reels = new()
    {
        WinProbability = 100,
        Symbols = [new() { Id = "bell", Reward = 100 }, new() { Id = "crown", Reward = 1000 }],
        SymbolWinProbabilities = [new() { Id = "bell", Probability = 3 }, new() { Id = "crown", Probability = 1 }, new() { Id = "gone", Probability = 50 }],
    };

    [Theory]
    [InlineData("crown", 1000)]
    [InlineData("lose", 0)]
    public void The_reels_stop_at_what_was_drawn_and_pay_once(string wish, int points)
    {
        game.GameType = Game.Type.Points;
        var (model, view) = Open<BonusJackpotModel, BonusJackpotView>(Reels, model => (model.OverrideBonus, model.OverrideResult) = (true, wish));
        var before = game.CurrentPlayer.CollectedPoints;
        device.Tap(view.FindBelow<UITapToSpinButton>().Single());
        device.AdvanceUntil(() => completed == 1, atMost: 12);
        // Asks for completion a second time; the points checked below must have been paid only
        // once.
        model.CompleteBonus();
        // The last symbol of each reel is where it stops. A win shows crowns alone, a loss at
        // least two different symbols.
        var stops = model.GameData!.Reels!.Select(reel => reel.Symbols![^1].Id).Distinct().ToList();
        Assert.Equal(points > 0, stops is ["crown"]);
        Assert.True(points > 0 || stops.Count > 1);
        Assert.Equal(before + points, game.CurrentPlayer.CollectedPoints);
        // The reels grow longer from left to right.
        Assert.Equal([32, 45, 60], model.GameData.Reels!.Select(reel => reel.Symbols!.Count));
        // The configuration is shared by the tests, so playing must not mark its own symbols.
        Assert.False(Reels.Symbols![1].IsJackpot);
    }

    /// <summary>
    /// The crown has 1 of 4 parts and comes first, so it takes the draws up to 0.25 and the bell
    /// the rest, the very end at 1 included. Were the 50 of "gone" counted, these borders would lie
    /// elsewhere.
    /// </summary>
    [Theory]
    [InlineData(0, "crown")]
    [InlineData(0.24f, "crown")]
    [InlineData(0.26f, "bell")]
    [InlineData(1, "bell")]
    public void A_symbols_weight_is_its_share_of_the_wins(float part, string symbol) => Assert.Equal(symbol, BonusJackpotModel.DrawSymbol(Reels, part)!.Id);

    [Fact]
    public void A_machine_without_symbols_makes_room_for_the_question()
    {
        using var running = device.Scene.Enter();
        var model = device.Scene.Get<BonusJackpotModel>();
        // The skip is raised from within InitBonus, so the handler has to be there first. Here the
        // field counts skips.
        model.OnSkipBonus += () => completed++;
        // The empty configuration is logged as a fault, which would otherwise be thrown and end
        // the test.
        device.Scene.Log.FaultsAreThrown = false;
        model.InitBonus(new BonusJackpotConfig(), true, 1);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Every_wheel_stops_at_the_same_place_whoever_pulls()
    {
        using var table = BonusGamesTests.Begin(boosts =>
        {
            GlobalConfigModel.GlobalConfig!.SpinWheelConfig = new SpinWheelConfig { Options = Options };
            (boosts.SpinTheWheelBoost, boosts.Scene.Get<SpinWheelModel>().OverrideWinAssists) = (true, true);
        });
        table.Until(() => BonusGamesTests.Everywhere<BonusSpinWheelView>(table, view => view.InputActive), atMost: 9);
        // Counts starts on the host, where both pulls meet; the later one must not start a second
        // spin.
        var spins = 0;
        table.Host.Get<SpinWheelModel>().OnBonusGameStarted += () => spins++;
        // Both at once.
        foreach (var screen in table.Screens)
            screen.Do(() => screen.Get<SpinWheelModel>().PullLever(1));
        table.Until(() => BonusGamesTests.Everywhere<QuestionView>(table, view => view.IsVisible), atMost: 25);
        Assert.Equal(1, spins);
        // One distinct value means that all devices ended at the same angle; the next line asks
        // the same of the assists.
        Assert.Single(table.Screens.Select(screen => screen.Get<SpinWheelModel>().GameData!.WheelAngle).Distinct());
        Assert.Single(table.Screens.Select(screen => string.Join(' ', screen.Data.CurrentPlayer.Assists.Select(assist => assist.Amount))).Distinct());
    }

    [Fact]
    public void A_bomb_is_lit_or_left_alone_but_not_both()
    {
        using var table = BonusGamesTests.Begin(boosts =>
        {
            GlobalConfigModel.GlobalConfig!.QuizBombConfig = Bomb;
            (boosts.QuizBombBoost, boosts.Scene.Get<QuizBombModel>().OverrideLossAssists) = (true, true);
        });
        table.Until(() => BonusGamesTests.Everywhere<BonusQuizBombView>(table, view => view.InputActive), atMost: 9);
        // The host's tap comes first, so the other device's skip has to lose although that device
        // still shows an untouched bomb.
        table.Host.Do(() => table.Host.Get<QuizBombModel>().BombTapped(1));
        // It hasn't heard of the tap yet.
        table.Screens[1].Do(() => table.Screens[1].Get<QuizBombModel>().SkipTapped(1));
        table.Until(() => BonusGamesTests.Everywhere<QuestionView>(table, view => view.IsVisible), atMost: 20);
        // The loss was wished for, so empty assists on each device prove that the bomb went off
        // and wasn't skipped.
        Assert.All(table.Screens, screen => Assert.All(screen.Data.CurrentPlayer.Assists, assist => Assert.Equal(0, assist.Amount)));
    }
}
