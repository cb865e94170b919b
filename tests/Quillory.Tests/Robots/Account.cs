using Quillory.Data;

namespace Quillory.Tests.Robots;

/// <summary>Counts a game along, and tells where the app has come to another result.</summary>
/// <remarks>What happens between two checks is a bonus game, an answer or both. Only what was interrupted before its result showed may have gone either way.</remarks>
internal sealed class Account
{
    private Standing? standing;
    private Change? bonus, answer;

    private sealed record Change(Func<Standing, Standing> Apply, bool IsSeen = false, bool IsInDoubt = false);

    public void Answered(Answer given) => answer = new(before => before.After(given));
    public void TurnLost() => answer = new(before => before.TurnOver());
    public void Won(int points) => bonus = new(before => before.Earn(points));

    /// <summary>The result has been on the screen: from now on it stands.</summary>
    public void ResultSeen() => (bonus, answer) = (bonus is null ? null : bonus with { IsSeen = true }, answer is null ? null : answer with { IsSeen = true });

    public void Interrupted() => (bonus, answer) = (Doubted(bonus), Doubted(answer));

    private static Change? Doubted(Change? change) => change is { IsSeen: false } ? change with { IsInDoubt = true } : change;

    /// <returns>What is wrong, or null.</returns>
    public string? Check(GameData game)
    {
        var now = Standing.Of(game);
        var possible = standing is null ? [now] : Apply(Apply([standing], bonus), answer).ToList();
        (standing, bonus, answer) = (now, null, null);
        return possible.Exists(one => $"{one}" == $"{now}") ? null : $"It should be {possible[0]}, but is {now}.";
    }

    /// <summary>Another device tells the same.</summary>
    public string? CheckCopy(GameData copy)
    {
        var shown = Standing.Of(copy) with { Round = standing!.Round };
        return $"{shown}" == $"{standing}" ? null : $"It shows {shown} instead of {standing}.";
    }

    private static IEnumerable<Standing> Apply(IEnumerable<Standing> before, Change? change) =>
        change is null ? before : before.Select(change.Apply).Concat(change.IsInDoubt ? before : []);
}
