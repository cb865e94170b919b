namespace Quillory.Backend;

public interface IRoom
{
    bool IsHost { get; }

    /// <summary>Game player ids with the devices that hold them; null when the room has none.</summary>
    Dictionary<int, string>? GetRemotePlayers();
}
