/*
 * Spends, grants and clears the assists of the side in turn, working on the Player objects of the
 * shared CurrentGame. Using extra time or skip takes two calls: the Assist method acts on the
 * timer, saves and reports, and the Update method takes one off the amount. AssistFiftyFifty draws
 * the letters and deducts in one go. Deductions go through Take, which does not look whether
 * anything is left, so IsAvailable has to be asked first.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>The assists of the side whose turn it is: using them, winning and losing them.</summary>
internal sealed class Assists(CurrentGame game, TurnTimer timer, Action save, Action<string> report, Scene scene)
{
    public const int ExtraSeconds = 15;
    /// <summary>
    /// Positions in a player's Assists list, which must therefore keep this order; IsAvailable
    /// searches by Type instead.
    /// </summary>
    private const int ExtraTime = 0, Skip = 1, FiftyFifty = 2;

    public event Action? OnExtraTimeAssist;
    public event Action? OnSkipAssist;
    public event Action<List<string>, int>? OnFiftyFiftyAssist;
    public event Action? OnUpdateExtraTimeAssist;
    public event Action? OnUpdateSkipAssist;
    public event Action? OnUpdateFiftyFiftyAssist;
    public event Action? OnLostAllAssistReward;

    /// <summary>The side has this assist, has not used it on the question, and has neither answered nor skipped that.</summary>
    public bool IsAvailable(string type) =>
        game.Data is { CurrentQuestion: { } question, CurrentPlayer: { Assists: { } assists } }
        && string.IsNullOrEmpty(question.SelectedAnswer)
        && !question.Assists.GetValueOrDefault(type)
        && !question.Assists.GetValueOrDefault(Constants.ASSIST_SKIP)
        && assists.Exists(assist => assist.Type == type && assist.Amount > 0);

    public void AssistExtraTime()
    {
        timer.Add(ExtraSeconds);
        save();
        OnExtraTimeAssist?.Invoke();
        report(Constants.ASSIST_EXTRA_TIME);
    }

    public void AssistSkip()
    {
        timer.Stop();
        save();
        OnSkipAssist?.Invoke();
        report(Constants.ASSIST_SKIP);
    }

    public void AssistFiftyFifty()
    {
        List<string> wrong = ["A", "B", "C", "D"];
        // With "B" correct, A, C and D remain. Drawing D and then A leaves C beside the right
        // answer. Without a known answer all four letters stay in the draw.
        wrong.Remove(game.Running.CurrentQuestion?.CorrectAnswer ?? "");
        List<string> taken = [];
        while (taken.Count < 2)
        {
            var letter = wrong[scene.Random.Next(wrong.Count)];
            // Removing the drawn letter keeps the second draw from repeating it.
            wrong.Remove(letter);
            taken.Add(letter);
        }
        Take(FiftyFifty);
        OnFiftyFiftyAssist?.Invoke(taken, game.CurrentPlayer.Assists[FiftyFifty].Amount);
        report(Constants.ASSIST_HALFHALF);
    }

    public void UpdateExtraTimeAssist()
    {
        Take(ExtraTime);
        OnUpdateExtraTimeAssist?.Invoke();
    }

    public void UpdateSkipAssist(Action moveQuestion)
    {
        Take(Skip);
        // The deduction comes before the move and the event after it, so listeners act once
        // moveQuestion has run.
        moveQuestion();
        OnUpdateSkipAssist?.Invoke();
    }

    public void UpdateFiftyFiftyAssist()
    {
        Take(FiftyFifty);
        OnUpdateFiftyFiftyAssist?.Invoke();
    }

    public void AddRewardedAssists(int amount, Action? onSuccess)
    {
        scene.Log.Information($"Add assists: {amount}");
        // Three means one of each kind. Any other amount is drawn one by one from 0 and 1, extra
        // time or skip, so fifty-fifty is never among them; zero or less gives nothing.
        int[] kinds = amount == 3 ? [ExtraTime, Skip, FiftyFifty] : [.. Enumerable.Range(0, Math.Max(0, amount)).Select(_ => scene.Random.Next(2))];
        if (game.CurrentPlayer is { } player)
            foreach (var kind in kinds)
                player.Assists[kind].Amount++;
        onSuccess?.Invoke();
    }

    public void LossAllAssists()
    {
        scene.Log.Information("Loss all assists:");
        game.CurrentPlayer?.Assists.ForEach(assist => assist.Amount = 0);
        OnLostAllAssistReward?.Invoke();
        save();
    }

    /// <summary>Takes over what a bonus game has changed on another device.</summary>
    public void Sync(Player changed)
    {
        if (game.Side(changed.UserId) is not { } side)
            return;
        // The list is replaced as a whole, and the side found in this game becomes the current
        // player, not the object that came in. An unknown user changes nothing.
        side.Assists = changed.Assists;
        game.Running.CurrentPlayer = side;
        save();
    }

    private void Take(int kind)
    {
        game.CurrentPlayer.Assists[kind].Amount--;
        // It was used in the moment between the end of the time and its sign: without time it would be worth nothing.
        if (timer.SecondsLeft <= 0)
            timer.Add(ExtraSeconds);
    }
}
