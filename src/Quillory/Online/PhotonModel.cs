using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Online;

/// <summary>The device's place in the room of its game. Every game has one, also when it is played on one device.</summary>
/// <remarks>
/// This part keeps the connection; <c>.Rooms</c> enters and leaves rooms, <c>.Properties</c> has what the devices of a room share,
/// <c>.Game</c> what the calls of the game do here. Screens go through <see cref="PhotonController"/>.
/// </remarks>
public sealed partial class PhotonModel : RpcDispatcher, IModel, IRoom
{
    private const float reconnectionTime = 5;
    private const int RegionAttempts = 3;
    private const float RegionPause = 1;
    private static readonly Rgba LogColour = new(51, 204, 102);

    private readonly RoomClient client;
    private readonly SettingsStore settings;
    private readonly string deviceId;
    private Timer? reconnecting;
    private string? codeToJoin;
    private int regionAttempts;

    public PhotonModel(RoomClient client, SettingsStore settings, string deviceId) : base(client.View(nameof(RpcDispatcher)))
    {
        (this.client, this.settings, this.deviceId) = (client, settings, deviceId);
        client.TurnDevice = () => client.LatestProperty(PhotonData.turnPlayerId) as string;
        client.IsBetweenScreens = () => Scene.Find<UIStoryboard>()?.IsMoving == true;
        client.OnConnected += OnConnectedToMaster;
        client.OnDisconnected += OnDisconnected;
        ListenToRoom();
        ListenToCalls();
        Scene.OnBackground += GoToBackground;
    }

    /// <summary>The device can create or join a room now.</summary>
    public event Action? OnServerConnected;

    /// <summary>The next attempt to connect has been arranged already.</summary>
    public event Action<DisconnectCause>? OnServerDisconnected;

    /// <summary>The app was hidden during a game: what should outlive it is kept now.</summary>
    public event Action? OnPlayerGoesInBackground;

    /// <summary>The region of the last connection; empty before the first.</summary>
    public string CurrentRegion { get; private set; } = "";

    /// <summary>The region that a join code asks for, while the device moves there.</summary>
    public string TargetRegion { get; private set; } = "";

    public bool IsChangingRegion { get; private set; }

    /// <summary>Connected, and in no room.</summary>
    public bool IsConnected => client.State == RoomState.Idle;

    /// <summary>False while the device is on its way out.</summary>
    public bool IsAllowedToPerformAction => client.State is not (RoomState.Leaving or RoomState.Disconnecting);

    /// <summary>The remote calls of another model. It asks once, when it is made.</summary>
    /// <inheritdoc cref="RoomView" path="/remarks"/>
    public RoomView View(string name) => client.View(name);

    /// <summary>Reports completion without waiting for the room service.</summary>
    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed)
    {
        onCompleted(this);
        Connect("");
    }

    /// <param name="region">Empty for the best one.</param>
    public void Connect(string region) => client.Connect(region);

    public void Disconnect()
    {
        Log("Disconnect Event");
        client.Disconnect();
    }

    /// <summary>Holds incoming calls and changes of properties back, or lets them through again in their order.</summary>
    public void MessagePassing(bool isRunning) => client.Pause(!isRunning);

    public bool IsMessagePassing => !client.IsPaused;

    protected override void OnDestroyed() => Scene.OnBackground -= GoToBackground;

    private void OnConnectedToMaster()
    {
        CurrentRegion = client.Region;
        reconnecting?.Cancel();
        OnServerConnected?.Invoke();
        Log($"OnConnectedToMaster {deviceId}");
        if (codeToJoin is not { } code)
            return;
        StopJoining();
        JoinRoom(code);
    }

    private void ChangeRegion(string region, string code)
    {
        (IsChangingRegion, TargetRegion, codeToJoin, regionAttempts) = (true, region, code, 0);
        client.Disconnect();
    }

    private void OnDisconnected(DisconnectCause cause)
    {
        reconnecting?.Cancel();
        if (!IsChangingRegion)
            reconnecting = After(reconnectionTime, () => Connect(""));
        else if (regionAttempts++ == 0)
            Connect(TargetRegion);
        else if (regionAttempts <= RegionAttempts)
            reconnecting = After(RegionPause, () => Connect(TargetRegion));
        else
        {
            StopJoining();
            Connect("");
            JoinFailed(UnknownGame, Text(Constants.CHECK_GAME_CODE));
        }
        OnRoomLost?.Invoke();
        OnServerDisconnected?.Invoke(cause);
    }

    /// <summary>The window was hidden or minimised. The game goes on in there, and the others with it; but nobody sees whether the machine is about to sleep.</summary>
    private void GoToBackground()
    {
        if (IsGameStart && IsRoomCreated)
            OnPlayerGoesInBackground?.Invoke();
    }

    private void Log(string message) => Scene.Log.Information(("[PhotonModel] " + message).Colored(LogColour));

    private string Text(string term) => Scene.Get<Localisation>().Text(term);
}
