/*
 * Moves the running game from side to side and into the final round, and announces the steps by
 * events. StartNewTurn opens a turn, ContinueTurn carries it on, and TurnEnd passes it to the next
 * side or completes the round. The same call may come twice, so the ids already handled are kept:
 * a repeated end is dropped, and a repeated start of the final round adds no attempt. NewQuestion
 * clears the question ids, without which a question drawn again could not end its turn.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Play;

/// <summary>Whose turn it is: rounds, turns and the way into the final round.</summary>
internal sealed class TurnFlow(CurrentGame game, TurnTimer timer, Func<bool> isHost, Log log)
{
    private const int None = -1;

    private int turnEndedForQuestionId = None;
    private int turnEndedForFinalRoundId = None;
    private int finalRoundStartedByQuestionId = None;
    // Grows with every turn, so that one turn counts one attempt however often its final round is started.
    private int turn;
    /// <summary>
    /// Differs from the initial 0 of the turn counter, so an attempt counts even before the first
    /// increment.
    /// </summary>
    private int turnOfLastAttempt = None;

    public event Action<Player, bool>? OnRoundStarted;
    public event Action<bool>? OnTurnStarted;
    public event Action<bool>? OnTurnContinued;
    public event Action<Player>? OnNextPlayerSet;
    public event Action? OnRoundCompleted;
    public event Action<bool>? OnFinalRoundStarted;
    public event Action? OnFinalRoundContinued;

    private int CurrentQuestionId => game.Data?.CurrentQuestion?.QuestionMasterID ?? None;

    /// <summary>
    /// With a target of 6, 5 rings give false and 6 or more give true. Without a game or a current
    /// player it is false.
    /// </summary>
    public bool IsFinalRoundActivated() =>
        game.Data is { CurrentPlayer: { } player } data && player.CollectedRings.Count >= data.TargetedRings;

    /// <summary>
    /// Needs at least one side. The first one becomes current before the event, because
    /// IsFinalRoundActivated judges the current player's rings.
    /// </summary>
    public void StartNewRound()
    {
        var data = game.Running;
        turn++;
        data.CurrentPlayer = data.Players[0];
        data.CurrentPlayer.AnsweredCounter = 0;
        data.RoundsPlayed++;
        // What the last turn's end has set is the time of the last side, which may have extra time.
        if (isHost() && data.TurnTimeType is not TurnTime.Type.NoTimer)
            timer.SetTurnTimer();
        OnRoundStarted?.Invoke(data.CurrentPlayer, IsFinalRoundActivated());
    }

    /// <summary>
    /// Stores a state decided elsewhere: it raises no event and leaves the turn counter alone.
    /// </summary>
    public void SetStartNewRoundEvent(Player currentPlayer, bool isFinalRound)
    {
        game.Running.CurrentPlayer = currentPlayer;
        game.Running.IsFinalRound = isFinalRound;
    }

    public void StartNewTurn()
    {
        var data = game.Running;
        // Cleared before the rings are checked, since StartFinalRound sets it again when they
        // suffice.
        data.IsFinalRound = false;
        game.ChangeCurrentSide(player => player.AnsweredCounter = 0);
        data.PreQuestionBonus = false;
        if (IsFinalRoundActivated())
            StartFinalRound();
        else
            OnTurnStarted?.Invoke(data.IsFinalRound);
    }

    /// <summary>
    /// Looks the side up by user id and stores the game's own object, not the one passed in. An
    /// unknown id changes nothing.
    /// </summary>
    public void SetCurrentPlayer(Player currentPlayer)
    {
        if (game.Side(currentPlayer.UserId) is not { } side)
            return;
        game.Running.CurrentPlayer = side;
        side.AnsweredCounter = 0;
        game.Running.PreQuestionBonus = false;
    }

    public void ContinueTurn()
    {
        if (game.Running.IsFinalRound)
        {
            // An answer that was sent twice decides the same way twice.
            if (CurrentQuestionId != None && CurrentQuestionId == finalRoundStartedByQuestionId)
                StartFinalRound();
            else
                FinalRoundContinued();
        }
        else if (IsFinalRoundActivated())
        {
            // If question 40 brings the last ring, 40 is kept here. The same answer again finds
            // IsFinalRound set and 40 matching, so it starts the final round again instead of
            // continuing it.
            finalRoundStartedByQuestionId = CurrentQuestionId;
            StartFinalRound();
        }
        else
            OnTurnContinued?.Invoke(game.Running.IsFinalRound);
    }

    public void StartFinalRound()
    {
        game.Running.IsFinalRound = true;
        if (turnOfLastAttempt != turn)
            game.ChangeCurrentSide(player => player.FinalRoundAttempts++);
        turnOfLastAttempt = turn;
        OnFinalRoundStarted?.Invoke(true);
    }

    public void FinalRoundContinued() => OnFinalRoundContinued?.Invoke();
    public void RoundCompleted() => OnRoundCompleted?.Invoke();

    /// <summary>A question may come again when its category runs out: the turn that it ends then is another one.</summary>
    public void NewQuestion()
    {
        turnEndedForQuestionId = None;
        finalRoundStartedByQuestionId = None;
    }

    public void TurnEnd() => EndOnce(ref turnEndedForQuestionId, CurrentQuestionId, "question");
    public void TurnEnd(int finalRoundId) => EndOnce(ref turnEndedForFinalRoundId, finalRoundId, "final round");

    private void EndOnce(ref int endedFor, int id, string kind)
    {
        // None means that no id is known, so it never counts as a repeat and passes the turn each
        // time.
        if (id != None && id == endedFor)
        {
            log.Information($"[skip-turn] TurnEnd skipped — already ended for {kind} {id}");
            return;
        }
        // Stored before the turn passes, so that a handler calling TurnEnd again for this id is
        // turned away.
        endedFor = id;
        PassTurn();
    }

    private void PassTurn()
    {
        if (game.Data is not { Players: { } sides, CurrentPlayer: { } current } data)
            return;
        turn++;
        // With three sides, index 1 gives 2, the last side; index 2 gives 3, which equals the
        // count and completes the round, with CurrentPlayer left on the last side. An id that is
        // not found gives 0, the first side.
        var next = sides.FindIndex(side => side.UserId == current.UserId) + 1;
        if (next == sides.Count)
            OnRoundCompleted?.Invoke();
        else
        {
            data.CurrentPlayer = sides[next];
            OnNextPlayerSet?.Invoke(data.CurrentPlayer);
        }
        if (data.TurnTimeType is not TurnTime.Type.NoTimer)
            timer.SetTurnTimer();
    }
}
