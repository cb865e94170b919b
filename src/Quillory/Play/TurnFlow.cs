using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>Whose turn it is: rounds, turns and the way into the final round.</summary>
/// <remarks>Each decision is noted in the game's <see cref="Verdict"/>, by which a repeated one is recognised also after a restart.</remarks>
internal sealed class TurnFlow(CurrentGame game, TurnTimer timer, Func<bool> isHost, Log log)
{
    private const int None = -1;

    public event Action<Player, bool>? OnRoundStarted;
    public event Action<bool>? OnTurnStarted;
    public event Action<bool>? OnTurnContinued;
    public event Action<Player>? OnNextPlayerSet;
    public event Action? OnRoundCompleted;
    public event Action<bool>? OnFinalRoundStarted;
    public event Action? OnFinalRoundContinued;

    private int CurrentQuestionId => game.Data?.CurrentQuestion?.QuestionMasterID ?? None;

    public bool IsFinalRoundActivated() =>
        game.Data is { CurrentPlayer: { } player } data && player.CollectedRings.Count >= data.TargetedRings;

    public void StartNewRound()
    {
        var data = game.Running;
        data.CurrentPlayer = data.Players[0];
        BeginTurn();
        data.RoundsPlayed++;
        // What the last turn's end has set is the time of the last side, which may have extra time.
        if (isHost() && data.TurnTimeType is not TurnTime.Type.NoTimer)
            timer.SetTurnTimer();
        LeadTo(States.LeaderboardView);
        OnRoundStarted?.Invoke(data.CurrentPlayer, IsFinalRoundActivated());
    }

    public void StartNewTurn()
    {
        var data = game.Running;
        data.IsFinalRound = false;
        BeginTurn();
        data.PreQuestionBonus = false;
        if (IsFinalRoundActivated())
            StartFinalRound();
        else
        {
            LeadToCategories();
            OnTurnStarted?.Invoke(data.IsFinalRound);
        }
    }

    public void SetCurrentPlayer(Player currentPlayer)
    {
        if (game.Side(currentPlayer.UserId) is not { } side)
            return;
        game.Running.CurrentPlayer = side;
        BeginTurn();
        game.Running.PreQuestionBonus = false;
    }

    private void BeginTurn()
    {
        game.CurrentPlayer.AnsweredCounter = 0;
        game.IsSideGreeted = false;
    }

    public void ContinueTurn() => Once(CurrentQuestionId, null, () =>
    {
        if (game.Running.IsFinalRound)
            FinalRoundContinued();
        else if (IsFinalRoundActivated())
            StartFinalRound();
        else
        {
            LeadToCategories();
            OnTurnContinued?.Invoke(game.Running.IsFinalRound);
        }
    });

    public void StartFinalRound()
    {
        game.Running.IsFinalRound = true;
        // Started again by the same decision, it is the same attempt.
        if (game.Running.Verdict?.Next != States.QuestionIntroView)
            game.CurrentPlayer.FinalRoundAttempts++;
        LeadTo(States.QuestionIntroView);
        OnFinalRoundStarted?.Invoke(true);
    }

    public void FinalRoundContinued()
    {
        LeadTo(States.FinalRoundView);
        OnFinalRoundContinued?.Invoke();
    }

    public void RoundCompleted() => OnRoundCompleted?.Invoke();
    public void TurnEnd() => Once(CurrentQuestionId, "question", PassTurn);
    public void TurnEnd(int finalRoundId) => Once(finalRoundId, "final round", PassTurn);

    /// <summary>The game goes on on this screen, wherever a device was when the host decided it.</summary>
    public void LeadTo(string state) => (game.Running.Verdict ??= new()).Next = state;

    private void LeadToCategories() => LeadTo(
        game.CurrentPlayer.BoardType is Board.Type.Virtual ? States.SelectRemoteQuestionView
        : game.CurrentPlayer.IsSelectedRingQuestion ? States.SelectRingQuestionView
        : States.SelectQuestionView);

    /// <summary>A question, or a final round, decides about its turn once, however often its end is reported.</summary>
    private void Once(int id, string? ended, Action decide)
    {
        if (game.Data is not { Players: not null, CurrentPlayer: { } current } data)
            return;
        var isKnown = id != None && data.Verdict is { IsOver: false } verdict && verdict.Id == id;
        if (isKnown && data.Verdict!.Next is { } next)
        {
            if (ended is not null)
                log.Information($"[skip-turn] TurnEnd skipped — already ended for {ended} {id}");
            TellAgain(next, hasPassed: data.Verdict.PlayerId != current.UserId);
            return;
        }
        if (!isKnown)
            data.Verdict = new() { Id = id, PlayerId = current.UserId };
        decide();
    }

    private void PassTurn()
    {
        var (data, current) = (game.Running, game.CurrentPlayer);
        current.IsMomentActiveOnBoard = false;
        var next = data.Players.IndexOf(current) + 1;
        if (next == data.Players.Count)
            OnRoundCompleted?.Invoke();
        else
        {
            data.CurrentPlayer = data.Players[next];
            OnNextPlayerSet?.Invoke(data.CurrentPlayer);
        }
        if (data.TurnTimeType is not TurnTime.Type.NoTimer)
            timer.SetTurnTimer();
    }

    /// <summary>Devices that came back since, this one too, may not have heard where the turn goes.</summary>
    private void TellAgain(string next, bool hasPassed)
    {
        if (next == States.LeaderboardView)
            OnRoundStarted?.Invoke(game.CurrentPlayer, IsFinalRoundActivated());
        else if (hasPassed)
            OnNextPlayerSet?.Invoke(game.CurrentPlayer);
        else if (next == States.QuestionIntroView)
            OnFinalRoundStarted?.Invoke(true);
        else if (next == States.FinalRoundView)
            OnFinalRoundContinued?.Invoke();
        else
            OnTurnContinued?.Invoke(false);
    }
}
