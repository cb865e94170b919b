using Quillory.Data.Rooms;

namespace Quillory.Online.Rooms;

/// <summary>The remote calls of one model, to its counterparts on the other devices of the room.</summary>
/// <remarks>
/// A model declares each of its calls once, with the types of its arguments, and sends and handles it through that declaration:
/// <code>
/// var view = photonModel.View("Dice");
/// rollADiceEnded = view.Call&lt;string&gt;("RollADiceEnded", json => …);   // handled here on every device
/// updatedRollADice = view.Call("UpdatedRollADice", () => rollADiceUpdated.Send(To.Member(view.Sender), json));
/// …
/// rollADiceEnded.Send(To.All, json);                                   // has run here, too, when Send returns
/// updatedRollADice.Send(To.Host);                                      // runs at once when this device is the host
/// </code>
/// Arguments are texts, whole numbers, floats, switches, byte arrays and arrays of whole numbers. Outside a room nothing is sent or handled.
/// </remarks>
public sealed class RoomView
{
    private readonly RoomClient client;
    private readonly string name;
    private readonly Dictionary<string, RemoteCallBase> calls = [];

    internal RoomView(RoomClient client, string name) => (this.client, this.name) = (client, name);

    /// <summary>Who sent the call that is being handled.</summary>
    public RoomMember? Sender { get; private set; }

    public RemoteCall Call(string name, Action? handler = null) => Declare(new RemoteCall(this, name), call => call.Received += handler);
    public RemoteCall<T> Call<T>(string name, Action<T>? handler = null) where T : notnull =>
        Declare(new RemoteCall<T>(this, name), call => call.Received += handler);
    public RemoteCall<T1, T2> Call<T1, T2>(string name, Action<T1, T2>? handler = null) where T1 : notnull where T2 : notnull =>
        Declare(new RemoteCall<T1, T2>(this, name), call => call.Received += handler);
    public RemoteCall<T1, T2, T3> Call<T1, T2, T3>(string name, Action<T1, T2, T3>? handler = null) where T1 : notnull where T2 : notnull where T3 : notnull =>
        Declare(new RemoteCall<T1, T2, T3>(this, name), call => call.Received += handler);

    private T Declare<T>(T call, Action<T> prepare) where T : RemoteCallBase
    {
        calls.Add(call.Name, call);
        prepare(call);
        return call;
    }

    internal void Send(RemoteCallBase call, To to, object[] arguments)
    {
        if (client.State != RoomState.InRoom || client.Me is not { } me)
            return;
        var target = to.IsHost ? client.Host ?? client.Master : to.Target;
        if (target is null && !to.IsAll)
            return;
        // Sent before it runs here: what the handler sends in its turn comes behind it everywhere.
        if (target?.Number != me.Number)
            client.SendInRoom(new SendCall(new RoomCall(name, call.Name, [.. arguments.Select(RoomValue.Of)]), target?.Number, to.IsKept));
        if (to.IsAll || target!.Number == me.Number)
            Run(call, arguments, me);
    }

    internal void Receive(RoomCall received, RoomMember? sender)
    {
        if (calls.GetValueOrDefault(received.Name) is not { } call)
        {
            client.Scene.Log.Warning($"[RoomView] {name} has no call {received.Name}");
            return;
        }
        object[] arguments = [.. received.Arguments.Select(argument => argument.Content)];
        if (call.Takes(arguments))
            Run(call, arguments, sender);
        else
            client.Scene.Log.Error($"[RoomView] {name}.{received.Name} came with arguments that it doesn't take");
    }

    private void Run(RemoteCallBase call, object[] arguments, RoomMember? sender)
    {
        // A handler may send a call that runs here, too.
        var before = Sender;
        Sender = sender;
        try
        {
            call.Run(arguments);
        }
        finally
        {
            Sender = before;
        }
    }
}

/// <summary>Who gets a call.</summary>
public readonly record struct To
{
    internal bool IsAll { get; private init; }
    internal bool IsKept { get; private init; }
    internal bool IsHost { get; private init; }
    internal RoomMember? Target { get; private init; }

    /// <summary>Every device in the room; on the sender the call has run when the send returns.</summary>
    public static To All => new() { IsAll = true };

    /// <summary>Every device, and those that come into the room later, until the calls are cleared.</summary>
    public static To AllAndLater => new() { IsAll = true, IsKept = true };

    /// <summary>The device that created the room. From the host itself the call runs at once.</summary>
    public static To Host => new() { IsHost = true };

    public static To Member(RoomMember? member) => new() { Target = member };

    public static To Nobody => default;
}
