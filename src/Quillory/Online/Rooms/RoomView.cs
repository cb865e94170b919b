using Quillory.Data.Rooms;

namespace Quillory.Online;

/// <summary>The remote calls of one model, to its counterparts on the other devices of the room.</summary>
/// <remarks>
/// A model declares each of its calls once, with the types of its arguments and its <see cref="Way"/>, and sends and handles it through that declaration:
/// <code>
/// var view = photonModel.View("Dice");
/// rollADiceEnded = view.Call&lt;string&gt;("RollADiceEnded", Way.HostToAll, json => …);   // handled here on every device
/// updatedRollADice = view.Call("UpdatedRollADice", Way.AnyToHost, () => rollADiceUpdated.Answer(json));
/// …
/// rollADiceEnded.Send(json);        // does nothing on a device that isn't the host
/// </code>
/// Arguments are texts, whole numbers, floats, switches, byte arrays, arrays of whole numbers, and the records that <see cref="CallArgument"/> knows.
/// Outside a room nothing is sent or handled.
/// </remarks>
public sealed class RoomView
{
    private readonly RoomClient client;
    private readonly string name;
    private readonly Dictionary<string, RemoteCallBase> calls = [];

    internal RoomView(RoomClient client, string name) => (this.client, this.name) = (client, name);

    /// <summary>Who sent the call that is being handled.</summary>
    public RoomMember? Sender { get; private set; }

    public RemoteCall Call(string name, Way way, Action? handler = null) => Declare(new RemoteCall(this, name, way), call => call.Received += handler);
    public RemoteCall<T> Call<T>(string name, Way way, Action<T>? handler = null) where T : notnull =>
        Declare(new RemoteCall<T>(this, name, way), call => call.Received += handler);
    public RemoteCall<T1, T2> Call<T1, T2>(string name, Way way, Action<T1, T2>? handler = null) where T1 : notnull where T2 : notnull =>
        Declare(new RemoteCall<T1, T2>(this, name, way), call => call.Received += handler);

    private T Declare<T>(T call, Action<T> prepare) where T : RemoteCallBase
    {
        calls.Add(call.Name, call);
        prepare(call);
        return call;
    }

    /// <param name="target">One device in place of those that the call's way leads to.</param>
    internal void Send(RemoteCallBase call, RoomMember? target, object[] arguments)
    {
        if (client.State != RoomState.InRoom || client.Me is not { } me || !client.MaySend(call.Way, me))
            return;
        if (call.Way is Way.AnyToHost or Way.TurnToHost)
            target = client.Decider;
        RoomValue[] values = [.. arguments.Select(argument => RoomValue.Of(CallArgument.Write(argument)))];
        // Sent before it runs here: what the handler sends in its turn comes behind it everywhere.
        if (target != me)
            client.SendInRoom(new SendCall(new RoomCall(name, call.Name, values), target?.Number, call.Way is Way.HostToAllAndLater));
        if (target is null || target == me)
            Run(call, call.Read(values)!, me);
    }

    /// <summary>The one place where calls arrive from other devices.</summary>
    internal void Receive(RoomCall received, RoomMember? sender)
    {
        if (calls.GetValueOrDefault(received.Name) is not { } call)
            client.Scene.Log.Warning($"[RoomView] {name} has no call {received.Name}");
        else if (sender is null || !client.MaySend(call.Way, sender) || call.Way is Way.AnyToHost or Way.TurnToHost && client.Me != client.Decider)
            client.Scene.Log.Warning($"[RoomView] {name}.{received.Name} is not for {sender?.UserId} to send here");
        else if (call.Read(received.Arguments) is { } arguments)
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
