using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>Orders the sides for the leaderboard, the winning view and the game's record.</summary>
internal static class Ranking
{
    private static readonly string[] Places = ["1st", "2nd", "3rd", "4th", "5th", "6th"];

    /// <summary>How a place, from 1, is called.</summary>
    public static string TermOf(int place) => Places[Math.Clamp(place, 1, Places.Length) - 1];

    /// <summary>What the sides play for.</summary>
    public static int Score(GameData game, Player side) => game.GameType is Game.Type.Points ? side.CollectedPoints : side.CollectedRings.Count;

    /// <summary>From 1. Sides with the same score share a place, whatever their order says.</summary>
    public static int Place(GameData game, Player side) => 1 + game.Players.Count(other => Score(game, other) > Score(game, side));

    /// <summary>The sides, best first. Refreshes their shares of right answers; the turn order stays.</summary>
    /// <param name="winner">Comes first in a standard game, once it has won the final round.</param>
    public static List<Player> Of(GameData game, Player? winner, Log log)
    {
        foreach (var side in game.Players)
        {
            side.AnsweredPercentage = side.QuestionsPlayed <= 0 ? 0 : side.CorrectAnswers * 100 / side.QuestionsPlayed;
            log.Information($"Player Name : {side.Name}, Percentage : {side.AnsweredPercentage}");
        }
        // Each sort keeps the order of equals, so the last one counts most.
        var ranked = Sort(game.Players, side => side.AnsweredPercentage, "Correct Answer Percentage");
        ranked = Sort(ranked, side => side.CollectedRings.Count, "Collected Rings");
        if (game.GameType is Game.Type.Points)
            return Sort(ranked, side => side.CollectedPoints, "Collected Points");
        if (winner is { IsFinalRoundWinner: true } && ranked.Find(side => side.UserId == winner.UserId) is { } first)
        {
            ranked.Remove(first);
            ranked.Insert(0, first);
        }
        return ranked;

        List<Player> Sort<T>(List<Player> sides, Func<Player, T> value, string name)
        {
            List<Player> sorted = [.. sides.OrderByDescending(value)];
            log.Information($"Players Sorting ({name}) :{string.Join(',', sorted.Select(side => side.Name))}");
            return sorted;
        }
    }
}
