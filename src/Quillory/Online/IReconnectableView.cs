namespace Quillory.Online;

/// <summary>A screen of the running game, to which a device can come back.</summary>
public interface IReconnectableView
{
    string StateName { get; }

    /// <summary>A device on this screen keeps up with a host in that state.</summary>
    bool KeepsUpWith(string state) => state == StateName;

    /// <summary>Records that the game is here now.</summary>
    void UpdateReconnectData();
}
