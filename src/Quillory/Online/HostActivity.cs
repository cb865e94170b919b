using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>What the host runs and every device shows, with one record for its state.</summary>
/// <remarks>
/// The host alone changes the record. After every change it sends the whole record to all devices, itself included, in one of the
/// announcements that the activity declares; they take it over, and the screens hear of it. Whoever isn't the host asks it.
/// <code>
/// started = Announce("RingQuestionStarted", () => OnRingQuestionStarted?.Invoke());
/// submitted = View.Call("SubmitedAnswer", Way.TurnToHost, SubmitedAnswer);
/// …
/// started.Send();                  // host: when this returns, every handler has run here
/// submitted.Send();                // runs at once when this device is the host
/// </code>
/// </remarks>
public abstract class HostActivity<TRecord> : SceneObject, IModel where TRecord : class
{
    /// <param name="name">The same on every device.</param>
    protected HostActivity(PhotonModel room, string name) => (Room, View) = (room, room.View(name));

    /// <summary>This device runs the activity.</summary>
    public bool IsHost { get; set; }

    public Rgba LogColor { get; } = new(155, 255, 25);

    /// <summary>What was announced last; what the host changes and announces next.</summary>
    protected TRecord? Record { get; set; }

    protected PhotonModel Room { get; }

    /// <summary>For the calls that don't carry the record.</summary>
    protected RoomView View { get; }

    /// <summary>The device that made the room; empty when the room doesn't say.</summary>
    protected string HostPlayerId => Room.GetPhotonRoomCustomProperties(PhotonData.hostKey) as string ?? "";

    public void Init(Action<IModel>? onCompleted, Action<IModel, string>? onFailed) => onCompleted?.Invoke(this);

    /// <summary>Keeps the record for devices that come back.</summary>
    /// <param name="record">None when the activity is over.</param>
    protected abstract void Report(TRecord? record);

    /// <summary>A call with the record: every device takes it over and reports it before <paramref name="raise"/> runs.</summary>
    protected Announcement Announce(string name, Action raise) => AnnounceRaw(name, json =>
    {
        if (TakeOver(json))
            raise();
    });

    /// <summary>A call with the record that the activity handles on its own.</summary>
    /// <param name="handle">Gets the record's JSON.</param>
    protected Announcement AnnounceRaw(string name, Action<string> handle) => new(this, View.Call(name, Way.HostToAll, handle));

    /// <returns>False when it can't be read: then everything stays as it was.</returns>
    protected bool TakeOver(string json)
    {
        if (Read<TRecord>(json) is not { } record)
            return false;
        Record = record;
        Report(record);
        return true;
    }

    /// <returns>Null for what can't be read.</returns>
    protected T? Read<T>(string json) where T : class
    {
        try
        {
            return Serialization.DeserializeObject<T>(json);
        }
        catch (Exception fault) when (fault is JsonException or FormatException or OverflowException)
        {
            Scene.Log.Error($"[{GetType().Name}] What came can't be read: {fault.Message}");
            return null;
        }
    }

    protected string Json => Serialization.SerializeObject(Record);

    protected void Log(string message) => Scene.Log.Information(message.Colored(LogColor));

    protected sealed class Announcement(HostActivity<TRecord> activity, RemoteCall<string> call)
    {
        /// <summary>Tells all devices the record as it is now.</summary>
        public void Send() => call.Send(activity.Json);
    }
}
