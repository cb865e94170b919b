/*
 * Runs single bonus games on a table of two devices and checks that both show the same. Begin
 * builds the table with bonuses on, lets the caller choose the bonus on the host and taps a
 * category, so a test starts with the bonus game on its way. From there the tests act on the host
 * or on the second screen, let time pass and compare models and views of both. Begin and
 * Everywhere are internal, so other tests of the assembly can use them.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;
using Quillory.Tests.Questions;

namespace Quillory.Tests.Bonuses;

/// <summary>Bonus games from the choice of the category to what follows them, on the screens of two devices.</summary>
public sealed class BonusGamesTests
{
    /// <summary>
    /// The order matters: the data is changed first, the models are added before the game begins,
    /// the screens are added to the storyboard after that, and the choice is made before the
    /// category is tapped.
    /// </summary>
    internal static TurnTable Begin(Action<BoostsModel> choose, Game.Type type = Game.Type.Standard, Action<GameData>? change = null)
    {
        var game = new TurnTable(2, change: data =>
        {
            (data.IsBonusesActive, data.GameType) = (true, type);
            data.Categories.Add(new CategoryData { Id = 100, Category = "PITFALL" });
            data.UnansweredQuestions!["PITFALL"] =
                [new QuestionData { QuestionMasterID = 900, CategoryID = 100, AgeID = "1,2,3", Question = "Up?", Answer1 = "Yes", Answer2 = "No", CorrectAnswer = "A", HigherPriority = 1 }];
            // Runs last, so a caller can take back what was just set up, such as the pitfall's
            // category.
            change?.Invoke(data);
        });
        foreach (var screen in game.Screens)
            screen.Do(() => BonusModels.AddTo(screen.Scene));
        game.Begin(Board.Type.Physical);
        foreach (var screen in game.Screens)
            screen.Do(() => BonusScreens.AddTo(screen.Get<UIStoryboard>(), screen.Get<QuestionIntroView>()));
        game.Host.Do(() =>
        {
            var config = GlobalConfigModel.GlobalConfig!;
            config.PitfallConfig = new PitfallConfig { Timer = 5 };
            // Short times keep the tests quick. Coins are worth 10 and come back after one second;
            // the sums in the tests below rest on these numbers.
            config.PointsGrabConfig = new PointsGrabConfig { GameTime = 6, SpinSpeed = 5, CoinsCount = 3, CoinReward = 10, RareCoinReward = 50, RespawnTime = 1 };
            choose(game.Host.Get<BoostsModel>());
        });
        game.Host.Tap("OUR PLANET");
        return game;
    }

    internal static bool Everywhere<T>(TurnTable game, Func<T, bool> condition) where T : class => game.Screens.All(screen => condition(screen.Get<T>()));

    /// <summary>
    /// "A" is right, "B" is wrong and null lets the five seconds run out.
    /// </summary>
    [Theory]
    [InlineData("A")]
    [InlineData("B")]
    [InlineData(null)]
    public void Pitfall_leads_to_a_ring_or_ends_the_turn(string? answer)
    {
        using var game = Begin(boosts => boosts.PitfallBoost = true);
        // Counts over both devices, so a ring that is announced once on each makes 2.
        var rings = 0;
        game.Screens.ForEach(screen => screen.Get<GameModel>().OnGoToRingReward += () => rings++);
        game.Until(() => Everywhere<BonusPitfallView>(game, view => view.InputActive), atMost: 9);
        game.Advance(2);
        Assert.True(Everywhere<BonusPitfallView>(game, view => view.answerButtons[1].Text!.Value.StartsWith("No", StringComparison.Ordinal)));
        // It is the host's turn, so this tap only brings up a notice. If it counted as an answer,
        // the cases "A" and null would go wrong.
        game.Screens[1].Tap("B");
        Assert.True(game.Screens[1].Get<NotYourTurnView>().IsVisible);
        if (answer is not null)
            game.Host.Tap(answer);
        game.Until(() => Everywhere<BonusPitfallView>(game, view => !view.IsVisible), atMost: 16);
        Assert.Equal(answer == "A" ? 2 : 0, rings);
        // A wrong or missing answer passes the turn to side 2 on both devices, without a question
        // in between.
        if (answer != "A")
            game.Until(() => game.Screens.All(screen => screen.Data.CurrentPlayer.UserId == 2 && screen.Get<SelectQuestionView>().IsVisible), atMost: 5);
        // Otherwise the next side's turn would pass for one that had its bonus.
        Assert.Equal(answer == "A", game.Host.Get<ReconnectModel>().GetBonusData() is { IsCompleted: true });
    }

    [Fact]
    public void Without_a_question_for_it_the_pitfall_makes_room()
    {
        // Begin has added the category by the time this runs, so the game starts with no question
        // for the pitfall.
        using var game = Begin(boosts => boosts.PitfallBoost = true, change: data => data.Categories.RemoveAll(category => category.Category == "PITFALL"));
        game.Until(() => Everywhere<QuestionView>(game, view => view.IsVisible), atMost: 12);
    }

    [Fact]
    public void Grabbed_points_count_once_and_on_every_device()
    {
        using var game = Begin(boosts => boosts.PointsGrabBoost = true, Game.Type.Points);
        var before = game.Host.Data.CurrentPlayer.CollectedPoints;
        // Three slots match the configured number of coins, so the view is filled on both devices.
        game.Until(() => Everywhere<BonusPointsGrabView>(game, view => view.UISlots.Count == 3), atMost: 9);
        game.Advance(0.5);
        var (host, guest) = (game.Host.Get<PointsGrabModel>(), game.Screens[1].Get<PointsGrabModel>());
        // The side is the host's: another device gets nothing.
        game.Screens[1].Do(() => guest.CollectCoin(1, 2));
        game.Advance(0.3);
        Assert.Equal(0, host.GameData!.TotalCollectedPoints);

        // Two devices tap the same coin.
        game.Host.Do(() => game.Host.Get<PhotonModel>().SetTurnPlayerToRoom(guest.Scene.Get<PhotonModel>().MyUserId, 1));
        // The turn now belongs to the second device's user, and both collect the same coin before
        // either has heard of the other.
        game.Host.Do(() => host.CollectCoin(1, 1));
        game.Screens[1].Do(() => guest.CollectCoin(1, 1));
        game.Advance(0.3);
        Assert.False(game.Screens[1].Get<BonusPointsGrabView>().UISlots[0].HasCoin);
        // One coin's worth, not 20, although both devices took it.
        Assert.Equal(10, guest.GameData!.TotalCollectedPoints);
        // Together with the 0.3 seconds above this is longer than the respawn time of one second,
        // so the coin is back and can be taken again.
        game.Advance(1.2);
        Assert.True(game.Screens[1].Get<BonusPointsGrabView>().UISlots[0].HasCoin);
        game.Screens[1].Do(() => guest.CollectCoin(1, 1));
        game.Until(() => host.GameData!.GameTime <= 0, atMost: 7);
        // Too late.
        game.Screens[1].Do(() => guest.CollectCoin(1, 2));
        game.Until(() => Everywhere<QuestionView>(game, view => view.IsVisible), atMost: 16);
        // Two coins of 10 counted: the shared one and the one that came back. The tap out of turn
        // and the late one added nothing.
        Assert.All(game.Screens, screen => Assert.Equal(before + 20, screen.Data.CurrentPlayer.CollectedPoints));
    }

    [Fact]
    public void A_device_that_comes_back_takes_up_the_game_where_it_is()
    {
        using var game = Begin(boosts => boosts.PointsGrabBoost = true, Game.Type.Points);
        game.Until(() => Everywhere<BonusPointsGrabView>(game, view => view.InputActive), atMost: 9);
        game.Advance(2);
        var (host, guest) = (game.Host.Get<PointsGrabModel>(), game.Screens[1].Get<PointsGrabModel>());
        game.Host.Do(() => host.CollectCoin(1, 2));
        game.Advance(0.2);
        // Read from the second device although the host took the coin, so the record has to be
        // passed on while the game runs.
        var record = game.Screens[1].Get<ReconnectModel>().GetBonusData()!;
        Assert.Equal(10, record.PointsGrabData!.TotalCollectedPoints);
        // Stands in for the return: the second device is given the record as a guest. It must not
        // become host, and both devices must still reach the question.
        game.Screens[1].Do(() => game.Screens[1].Get<BoostsModel>().SetBoostData(record, false));
        Assert.False(guest.IsHost);
        game.Until(() => Everywhere<QuestionView>(game, view => view.IsVisible), atMost: 20);
    }
}
