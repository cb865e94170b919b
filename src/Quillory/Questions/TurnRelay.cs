/*
 * Passes the game model's events on to the room, from Start until Stop. Both can be called
 * repeatedly.
 */
using Quillory.Data;
using Quillory.Online;
using Quillory.Play;

namespace Quillory.Questions;

/// <summary>Tells every device what the host's rules have decided about turns and rounds, while its screen is shown.</summary>
internal sealed class TurnRelay(GameModel game, PhotonController room)
{
    /// <summary>
    /// Keeps a second Start from adding the handlers twice, which would send each decision twice.
    /// </summary>
    private bool isOn;

    public void Start()
    {
        if (isOn)
            return;
        isOn = true;
        game.OnNextPlayerSet += room.SetNextPlayer;
        game.OnTurnStarted += room.SendTurnStarted;
        game.OnFinalRoundStarted += room.SendFinalRoundStarted;
        game.OnRoundCompleted += room.SendRoundCompleted;
        game.OnRoundStarted += room.SendStartNewRound;
        game.OnGameCompleted += room.SendGameCompleted;
    }

    public void Stop()
    {
        if (!isOn)
            return;
        isOn = false;
        // Mirrors Start line by line: a handler added there but not removed here would go on
        // sending after Stop.
        game.OnNextPlayerSet -= room.SetNextPlayer;
        game.OnTurnStarted -= room.SendTurnStarted;
        game.OnFinalRoundStarted -= room.SendFinalRoundStarted;
        game.OnRoundCompleted -= room.SendRoundCompleted;
        game.OnRoundStarted -= room.SendStartNewRound;
        game.OnGameCompleted -= room.SendGameCompleted;
    }
}
