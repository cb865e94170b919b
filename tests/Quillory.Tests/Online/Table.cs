using Microsoft.Extensions.Time.Testing;
using Quillory.Data.Rooms;
using Quillory.DevTools;
using Quillory.Online;

namespace Quillory.Tests.Online;

/// <summary>Several devices around one room service. The first one hosts.</summary>
public sealed class Table : IDisposable
{
    private const double Frame = 1 / 60.0;

    private readonly FakeTimeProvider clock = new();
    private readonly Dictionary<string, Seat> seats = [];

    private Table(IEnumerable<string> names)
    {
        Rooms = new RoomService(clock);
        foreach (var name in names)
            seats.Add(name, new Seat(Rooms, name));
    }

    public RoomService Rooms { get; }
    public Seat this[string name] => seats[name];
    public IReadOnlyCollection<Seat> Seats => seats.Values;

    /// <summary>All devices are in the first one's room.</summary>
    public static Table WithDevices(params string[] names)
    {
        var table = Connected(names);
        var host = table.Seats.First();
        host.Do(room => room.CreateRoom(""));
        table.AdvanceUntil(() => host.Model.IsRoomCreated);
        foreach (var guest in table.Seats.Skip(1))
        {
            guest.Do(room => room.JoinRoom(host.Model.Room));
            table.AdvanceUntil(() => guest.Model.IsRoomCreated);
        }
        table.Advance(0.1);
        return table;
    }

    /// <summary>The devices are connected and in no room.</summary>
    public static Table Connected(params string[] names)
    {
        var table = new Table(names);
        foreach (var seat in table.Seats)
            seat.Do(room => room.Connect());
        table.AdvanceUntil(() => table.Seats.All(seat => seat.Model.IsConnected));
        return table;
    }

    /// <summary>The game begins. Each guest has the side of its number, the host has the others.</summary>
    public void StartGame()
    {
        foreach (var (seat, place) in Seats.Select((seat, place) => (seat, place)).Skip(1))
            seat.Do(room => room.SelectRemotePlayer([place + 1]));
        // By then the claims have come round.
        Advance(0.7);
        Seats.First().Do(room => room.StartNewGame());
    }

    /// <summary>Runs the frames of all devices in turn.</summary>
    public void Advance(double seconds)
    {
        for (; seconds > 1e-9; seconds -= Frame)
        {
            clock.Advance(TimeSpan.FromSeconds(Frame));
            foreach (var seat in seats.Values)
                seat.Device.Scene.Advance(Frame);
        }
    }

    public void AdvanceUntil(Func<bool> condition, double atMost = 2)
    {
        for (; !condition(); atMost -= Frame)
        {
            Assert.True(atMost > 0, "It did not happen in time.");
            Advance(Frame);
        }
    }

    public void Dispose()
    {
        foreach (var seat in seats.Values)
            seat.Device.Dispose();
    }
}

public sealed class Seat
{
    public Seat(RoomService rooms, string name)
    {
        Name = name;
        Device = new TestDevice(id: name, rooms: (scene, facts) => Link = new LocalRoomConnection(scene, rooms, facts.UniqueId), microphone: Microphone,
            opened: scene => scene.Storyboard().Begin());
    }

    public string Name { get; }
    public TestDevice Device { get; }
    public TestMicrophone Microphone { get; } = new();
    public LocalRoomConnection Link { get; private set; } = null!;
    public PhotonModel Model => Device.Scene.Get<PhotonModel>();
    public PhotonController Controller => Device.Scene.Get<PhotonController>();

    /// <summary>What happened here, in its order, as far as a test writes it down.</summary>
    public List<string> Heard { get; } = [];

    public void Do(Action<PhotonController> action)
    {
        using (Device.Scene.Enter())
            action(Controller);
    }
}
