/*
 * Checks when the selector draws a bonus and which one, on plain game data without a device.
 * NewGame makes the sides and Selector wraps the weights in a configuration; the tests then move
 * RoundsPlayed and CurrentPlayer by hand and call Select. As the draw depends on the round, the
 * side and what was already drawn, tests that want a draw each time use one side and go on by
 * three rounds.
 */
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Tests.Bonuses;

public sealed class BonusSelectorTests
{
    private static GameData NewGame(Game.Type type = Game.Type.Standard, int sides = 4)
    {
        var players = Enumerable.Range(1, sides).Select(id => new Player { UserId = id, Name = $"Side {id}" }).ToList();
        return new GameData { GameType = type, Players = players, CurrentPlayer = players[0], CurrentCategory = new CategoryData { Category = "A" }, RoundsPlayed = 1 };
    }

    /// <summary>
    /// The random numbers have a fixed seed, so the draws are the same in each run.
    /// </summary>
    private static BonusSelector Selector(GameData game, int freeRounds = 0, params (string Id, float Weight)[] bonuses) => new(
        game, new BonusConfig { BonusFreeRounds = freeRounds, Probabilities = [.. bonuses.Select(bonus => new BonusProbability { Id = bonus.Id, Probability = bonus.Weight })] },
        new Random(5), new Log());

    [Theory]
    [InlineData(2)]
    [InlineData(0)]
    [InlineData(-3)]
    public void Each_side_has_one_draw_in_its_rounds(int freeRounds)
    {
        var game = NewGame();
        var selector = Selector(game, freeRounds, ("prequestion", 1));
        for (game.RoundsPlayed = 1; game.RoundsPlayed <= 8; game.RoundsPlayed++)
        {
            // With 2 free rounds, rounds 1 and 2 give negative places and no draw. Round 3 is
            // place 0, where sides 0 and 2 draw; round 4 is place 1, for sides 1 and 3; round 5 is
            // place 2, for nobody. Then it starts over. A negative setting counts as 0.
            var place = game.RoundsPlayed - 1 - Math.Max(0, freeRounds);
            foreach (var (side, player) in game.Players.Index())
            {
                game.CurrentPlayer = player;
                Assert.Equal(place >= 0 && place % 3 == side % 2, selector.Select() is not null);
                // The same side's next question in the round.
                Assert.Null(selector.Select());
            }
        }
    }

    /// <summary>
    /// A points game has jackpot and pointsgrab in place of spinToWin and quizbomb. The pitfall
    /// drops out in a ring category and for a side with six rings, while five still allow it.
    /// </summary>
    [Theory]
    [InlineData(Game.Type.Standard, false, 0, "pitfall prequestion quizbomb spinToWin")]
    [InlineData(Game.Type.Points, false, 5, "jackpot pitfall pointsgrab prequestion")]
    [InlineData(Game.Type.Points, true, 0, "jackpot pointsgrab prequestion")]
    [InlineData(Game.Type.Standard, false, 6, "prequestion quizbomb spinToWin")]
    public void The_game_and_its_turn_allow_some(Game.Type type, bool isRing, int rings, string expected)
    {
        var drawn = new SortedSet<string>(StringComparer.Ordinal);
        var game = NewGame(type, sides: 1);
        game.CurrentCategory!.IsRing = isRing;
        game.CurrentPlayer.CollectedRings = [.. Enumerable.Range(0, rings).Select(_ => new Ring())];
        var selector = Selector(game, 0, ("spinToWin", 1), ("pitfall", 1), ("pointsgrab", 1), ("quizbomb", 1), ("jackpot", 1), ("prequestion", 1), ("unknown", 9));
        // Rounds 1, 4, 7 up to 298 make 100 draws. The unknown id has the largest weight, yet it
        // must not turn up or leave a round empty.
        for (; game.RoundsPlayed < 300; game.RoundsPlayed += 3)
            drawn.Add(selector.Select()!.Id!);
        Assert.Equal(expected, string.Join(' ', drawn));
    }

    [Fact]
    public void Weights_decide_how_often()
    {
        var game = NewGame(sides: 1);
        var selector = Selector(game, 0, ("spinToWin", 1), ("quizbomb", 1), ("prequestion", 2), ("pitfall", 0));
        var drawn = new Dictionary<string, int>();
        // Makes 4000 draws. The weights add up to 4, so about 1000 are expected for a weight of 1
        // and 2000 for a weight of 2, with 150 allowed either way.
        for (; game.RoundsPlayed < 12_000; game.RoundsPlayed += 3)
        {
            var id = selector.Select()!.Id!;
            drawn[id] = drawn.GetValueOrDefault(id) + 1;
        }
        Assert.InRange(drawn["spinToWin"], 850, 1150);
        Assert.InRange(drawn["prequestion"], 1850, 2150);
        Assert.DoesNotContain("pitfall", drawn.Keys);
    }

    [Fact]
    public void Without_any_weight_the_first_comes_and_without_any_bonus_none()
    {
        Assert.Equal("quizbomb", Selector(NewGame(), 0, ("quizbomb", 0), ("prequestion", 0)).Select()?.Id);
        // The jackpot needs a points game and this one is standard, so nothing is left to draw
        // from.
        Assert.Null(Selector(NewGame(), 0, ("jackpot", 1)).Select());
    }
}
