using Quillory.Data;

namespace Quillory.Play;

/// <summary>The room in which the game is played.</summary>
public interface IGameRoom
{
    /// <summary>This device made the room and decides.</summary>
    bool IsHost { get; }

    bool IsGameStart { get; }

    /// <summary>This device's id, also outside of a room.</summary>
    string MyUserId { get; }

    string RoomName { get; }

    /// <summary>This device left the room or lost the connection to it.</summary>
    event Action? OnRoomLost;

    // From the host to every device, itself included.
    event Action<int>? SendTurnTimerUpdatedEvent;
    event Action<int>? SendSetTurnTimerEvent;
    event Action<int>? SendPointsAddedEvent;
    event Action<Player>? SendUpdatedAssistsEvent;
    event Action<int>? SetQuestionStatisticsEvent;

    void SendAnswerResult(AnswerResultData result);
    void SetQuestionStatistics(int value);
}
