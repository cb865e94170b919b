using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Data.Rooms;

namespace Quillory.Online;

/// <summary>Who may send a call, and who gets it. From anybody else it is dropped where it arrives.</summary>
public enum Way
{
    /// <summary>The host's decision, for every device; on the host it has run when the send returns.</summary>
    HostToAll,

    /// <summary>The same, also for devices that come into the room later, until the calls are cleared.</summary>
    HostToAllAndLater,

    /// <summary>For the host, from the device that holds the side whose turn it is, or from the host itself: then it runs at once.</summary>
    TurnToHost,

    /// <summary>For the host, from any device.</summary>
    AnyToHost,
    AnyToAll,

    /// <summary>From the room's master, which stands in for a lost host in this alone.</summary>
    MasterToAll,
}

/// <summary>One call between the devices of a room: declared once, sent and handled through this.</summary>
public abstract class RemoteCallBase(RoomView view, string name, Way way, params Type[] types)
{
    public string Name => name;
    public Way Way => way;

    /// <returns>The arguments as the handlers take them; null when they are others than declared.</returns>
    internal object[]? Read(IReadOnlyList<RoomValue> arguments)
    {
        if (arguments.Count != types.Length)
            return null;
        var read = new object[types.Length];
        for (var i = 0; i < types.Length; i++)
            if (CallArgument.Read(arguments[i].Content, types[i]) is { } argument)
                read[i] = argument;
            else
                return null;
        return read;
    }

    internal abstract void Run(object[] arguments);

    private protected void Send(params object[] arguments) => view.Send(this, null, arguments);
    private protected void Answer(params object[] arguments) => view.Send(this, view.Sender, arguments);
}

public sealed class RemoteCall(RoomView view, string name, Way way) : RemoteCallBase(view, name, way)
{
    public event Action? Received;
    public void Send() => base.Send();
    internal override void Run(object[] arguments) => Received?.Invoke();
}

public sealed class RemoteCall<T>(RoomView view, string name, Way way) : RemoteCallBase(view, name, way, typeof(T)) where T : notnull
{
    public event Action<T>? Received;
    public void Send(T argument) => base.Send(argument);

    /// <summary>Only to the device whose call is being handled.</summary>
    public void Answer(T argument) => base.Answer(argument);

    /// <summary>For a device that was away when it came: all who listen here hear it now.</summary>
    public void MakeUpFor(T argument) => Received?.Invoke(argument);

    internal override void Run(object[] arguments) => Received?.Invoke((T)arguments[0]);
}

public sealed class RemoteCall<T1, T2>(RoomView view, string name, Way way) : RemoteCallBase(view, name, way, typeof(T1), typeof(T2))
    where T1 : notnull where T2 : notnull
{
    public event Action<T1, T2>? Received;
    public void Send(T1 first, T2 second) => base.Send(first, second);
    internal override void Run(object[] arguments) => Received?.Invoke((T1)arguments[0], (T2)arguments[1]);
}

/// <summary>How the game's own records travel: a side as packed bytes, a verdict as JSON, a board by its name. All else goes as it is.</summary>
internal static class CallArgument
{
    public static object Write(object argument) => argument switch
    {
        Player player => Serialization.SerializePlayerData(player),
        AnswerResultData result => Serialization.SerializeObject(result),
        Board.Type board => board.ToString(),
        _ => argument,
    };

    /// <returns>Null for what can't be read as this type.</returns>
    public static object? Read(object value, Type type)
    {
        if (value.GetType() == type)
            return value;
        try
        {
            return value switch
            {
                byte[] bytes when type == typeof(Player) => Serialization.DeserializePlayerData(bytes),
                string json when type == typeof(AnswerResultData) => Serialization.DeserializeObject<AnswerResultData>(json),
                string name when type == typeof(Board.Type) && Enum.TryParse<Board.Type>(name, out var board) && Enum.IsDefined(board) => board,
                _ => null,
            };
        }
        catch (Exception fault) when (fault is JsonException or InvalidDataException or FormatException)
        {
            return null;
        }
    }
}
