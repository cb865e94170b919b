using Quillory.Data;

namespace Quillory.Tests.Robots;

/// <summary>What a side has given as its answer.</summary>
/// <param name="Ring">The colour that was played for; none in an ordinary question.</param>
/// <param name="IsTimeUp">Nothing follows in this turn, even after a right answer.</param>
internal sealed record Answer(bool IsRight, string? Ring = null, bool IsTimeUp = false);

/// <summary>How a game stands by the rules, counted without the app.</summary>
/// <param name="Streak">Right answers in the present turn.</param>
internal sealed record Standing(int Round, int Turn, int Streak, bool IsForPoints, params Standing.Side[] Sides)
{
    internal sealed record Side(string Name, int Points, params string[] Rings)
    {
        public override string ToString() => $"{Name} {Points} [{string.Join(' ', Rings.Order())}]";
    }

    public static Standing Of(GameData game) => new(
        game.RoundsPlayed, game.Players.FindIndex(side => side.UserId == game.CurrentPlayer.UserId), game.CurrentPlayer.AnsweredCounter, game.GameType is Game.Type.Points,
        [.. game.Players.Select(side => new Side(side.Name, side.CollectedPoints, [.. side.CollectedRings.Select(ring => ring.Color)]))]);

    public Side Current => Sides[Turn];

    public Standing After(Answer answer)
    {
        var earned = !answer.IsRight ? -50 : answer.Ring is null ? 100 * (Streak + 1) : 300;
        var after = Earn(earned);
        if (answer is { IsRight: true, Ring: { } ring } && !Current.Rings.Contains(ring))
            after = after.With(after.Current with { Rings = [.. Current.Rings, ring] });
        return answer is { IsRight: true, IsTimeUp: false } ? after with { Streak = Streak + 1 } : after.TurnOver();
    }

    public Standing Earn(int points) => IsForPoints ? With(Current with { Points = Current.Points + points }) : this;

    public Standing TurnOver() => Turn + 1 < Sides.Length ? this with { Turn = Turn + 1, Streak = 0 } : this with { Turn = 0, Streak = 0, Round = Round + 1 };

    private Standing With(Side changed) => this with { Sides = [.. Sides.Select((side, place) => place == Turn ? changed : side)] };

    /// <summary>Two standings are the same when they read the same.</summary>
    public override string ToString() => $"round {Round}, {Current.Name}'s turn: {string.Join(", ", Sides.AsEnumerable())}";
}
