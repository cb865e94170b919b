namespace Quillory.Online.Rooms;

/// <summary>One call between the devices of a room: declared once, sent and handled through this.</summary>
public abstract class RemoteCallBase(RoomView view, string name, params Type[] types)
{
    public string Name => name;

    internal bool Takes(object[] arguments) => types.SequenceEqual(arguments.Select(argument => argument.GetType()));
    internal abstract void Run(object[] arguments);

    private protected void Send(To to, params object[] arguments) => view.Send(this, to, arguments);
}

public sealed class RemoteCall(RoomView view, string name) : RemoteCallBase(view, name)
{
    public event Action? Received;
    public void Send(To to) => base.Send(to);
    internal override void Run(object[] arguments) => Received?.Invoke();
}

public sealed class RemoteCall<T>(RoomView view, string name) : RemoteCallBase(view, name, typeof(T)) where T : notnull
{
    public event Action<T>? Received;
    public void Send(To to, T argument) => base.Send(to, [argument]);
    internal override void Run(object[] arguments) => Received?.Invoke((T)arguments[0]);
}

public sealed class RemoteCall<T1, T2>(RoomView view, string name) : RemoteCallBase(view, name, typeof(T1), typeof(T2))
    where T1 : notnull where T2 : notnull
{
    public event Action<T1, T2>? Received;
    public void Send(To to, T1 first, T2 second) => base.Send(to, [first, second]);
    internal override void Run(object[] arguments) => Received?.Invoke((T1)arguments[0], (T2)arguments[1]);
}

public sealed class RemoteCall<T1, T2, T3>(RoomView view, string name) : RemoteCallBase(view, name, typeof(T1), typeof(T2), typeof(T3))
    where T1 : notnull where T2 : notnull where T3 : notnull
{
    public event Action<T1, T2, T3>? Received;
    public void Send(To to, T1 first, T2 second, T3 third) => base.Send(to, [first, second, third]);
    internal override void Run(object[] arguments) => Received?.Invoke((T1)arguments[0], (T2)arguments[1], (T3)arguments[2]);
}
