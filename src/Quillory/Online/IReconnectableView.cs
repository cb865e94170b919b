namespace Quillory.Online;

/// <summary>A screen of the running game, to which a device can come back.</summary>
public interface IReconnectableView
{
    string StateName { get; }

    /// <summary>Records that the game is here now.</summary>
    void UpdateReconnectData();
}
