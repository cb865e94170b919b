using Quillory.Data.Rooms;

namespace Quillory.Online;

/// <summary>The link to the room service of one region. It can be opened again and again; its events come in the scene's frames.</summary>
public interface IRoomConnection
{
    event Action? OnOpened;
    event Action<RoomNotice>? OnNotice;

    /// <summary>Raised once for every <see cref="Open"/>: the link is lost, was closed, or didn't come about.</summary>
    event Action<DisconnectCause>? OnClosed;

    /// <summary>Where the link leads, such as "eu".</summary>
    string Region { get; }

    /// <param name="region">Empty for the best one.</param>
    void Open(string region);

    void Send(RoomRequest request);
    void Close();
}

/// <summary>Why there is no link to the room service any more.</summary>
public enum DisconnectCause
{
    /// <summary>The app itself asked for it.</summary>
    ByClient,
    /// <summary>The name of the service was not found.</summary>
    NameNotFound,
    /// <summary>The app has heard nothing from the service for too long.</summary>
    ClientTimeout,
    /// <summary>The service has heard nothing from the app for too long.</summary>
    ServerTimeout,
    Other,
}
