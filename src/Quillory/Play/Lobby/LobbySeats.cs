using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Online;

namespace Quillory.Play;

/// <summary>Which sides other devices play for, or are choosing, as the room tells it.</summary>
internal sealed class LobbySeats(PhotonController room, Log log)
{
    /// <summary>Per side's id: the device that plays for it.</summary>
    private Dictionary<int, string> connectedRemotePlayers = [];

    /// <summary>Per place in the lobby: the device that is choosing that side.</summary>
    private Dictionary<int, string> selectedRemotePlayers = [];

    public void Clear() => (connectedRemotePlayers, selectedRemotePlayers) = ([], []);

    public void Read()
    {
        connectedRemotePlayers = room.GetAllRemotePlayers() ?? [];
        if (room.GetSelectedRemotePlayers() is { Length: > 0 } picks)
            ReadPicks(picks);
        else
            selectedRemotePlayers = [];
    }

    /// <param name="picks">The choices as they were just broadcast, which the room's own copy may not have yet.</param>
    public void Read(string picks)
    {
        connectedRemotePlayers = room.GetAllRemotePlayers() ?? [];
        ReadPicks(picks);
    }

    private void ReadPicks(string json)
    {
        try
        {
            selectedRemotePlayers = Serialization.DeserializeObject<Dictionary<int, string>>(json);
        }
        catch (JsonException fault)
        {
            log.Error($"[PlayGameView] {fault.Message}");
        }
    }

    public UIReadyPlayerCell.State Of(int playerId, int place) =>
        connectedRemotePlayers.ContainsKey(playerId) ? UIReadyPlayerCell.State.Ready
        : selectedRemotePlayers.ContainsKey(place) ? UIReadyPlayerCell.State.Connecting
        : UIReadyPlayerCell.State.Free;

    /// <summary>Every other device in the room plays for somebody.</summary>
    public bool EveryDeviceHasASide()
    {
        if (room.OnlinePlayers is not { Count: > 0 } devices)
            return true;
        return room.GetAllRemotePlayers() is { } seats && devices.TrueForAll(seats.ContainsValue);
    }
}
