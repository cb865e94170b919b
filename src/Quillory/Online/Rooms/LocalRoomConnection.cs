using Quillory.Data.Rooms;
using Quillory.Engine.Scenes;

namespace Quillory.Online;

/// <summary>A link to rooms in this process: for tests with several devices, and screens opened alone.</summary>
/// <remarks>Notices come in the scene's next frame, so the order of the frames is the order of everything.</remarks>
public sealed class LocalRoomConnection(Scene scene, RoomService service, string userId, string region = "eu") : IRoomConnection, IDisposable
{
    private RoomGuest? guest;
    private bool isOpen;

    public event Action? OnOpened;
    public event Action<RoomNotice>? OnNotice;
    public event Action<DisconnectCause>? OnClosed;

    public string Region { get; private set; } = "";

    /// <summary>While it is set, every attempt to connect ends with it.</summary>
    public DisconnectCause? Fault { get; set; }

    /// <summary>Seconds that each notice takes.</summary>
    public float Delay { get; set; }

    public void Open(string wanted)
    {
        isOpen = true;
        if (Fault is { } cause)
        {
            scene.Post(() => End(cause));
            return;
        }
        Region = wanted.Length > 0 ? wanted : region;
        RoomGuest opened = null!;
        opened = guest = service.Connect(userId, userId, notice => Later(() =>
        {
            if (guest == opened)
                OnNotice?.Invoke(notice);
        }));
        Later(() =>
        {
            if (guest == opened)
                OnOpened?.Invoke();
        });
    }

    public void Send(RoomRequest request) => guest?.Take(request);

    public void Close() => Drop(DisconnectCause.ByClient);

    /// <summary>Cuts the link, as a lost network does.</summary>
    public void Drop(DisconnectCause cause = DisconnectCause.Other)
    {
        guest?.Drop();
        guest = null;
        scene.Post(() => End(cause));
    }

    public void Dispose() => guest?.Drop();

    private void Later(Action action) => scene.Post(Delay > 0 ? () => scene.Root.After(Delay, action) : action);

    private void End(DisconnectCause cause)
    {
        if (!isOpen)
            return;
        isOpen = false;
        OnClosed?.Invoke(cause);
    }
}
