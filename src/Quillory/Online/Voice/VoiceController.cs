using Quillory.Data;
using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>The voices of the devices in the room, as screens use them.</summary>
public sealed class VoiceController : SceneObject
{
    private readonly VoiceModel model;
    private readonly PhotonModel room;
    private bool isNoMicAlertShown;

    public VoiceController(VoiceModel model, PhotonModel room)
    {
        (this.model, this.room) = (model, room);
        model.OnMicrophonePermissionEvent += PermissionAnswered;
        room.OnLeftRoomSuccessEvent += LeftRoom;
        room.OnServerDisconnected += Disconnected;
    }

    /// <summary>Somebody on this device is heard, or no longer.</summary>
    public event Action<bool>? OnReceivingAudio { add => model.OnReceivingAudio += value; remove => model.OnReceivingAudio -= value; }

    /// <summary>Whether the microphone is switched on, after every change and every attempt; it comes in the next frame.</summary>
    public event Action<bool>? OnSwitched { add => model.OnSwitched += value; remove => model.OnSwitched -= value; }

    /// <summary>There is a microphone, and somebody else has been in the room.</summary>
    public bool IsVoiceChatAvailable => model.HasMicrophone && !room.IsLocalGame;

    /// <summary>Switched on, also while the connection is still being made.</summary>
    public bool IsTransmittingAudio => model.IsSwitchedOn;
    public bool IsMicPermissionGranted => model.IsMicPermisionGranted();

    /// <summary>The player has been asked in this room whether to talk, or has nothing to talk with.</summary>
    public bool MicModalShown
    {
        get => model.MicModalShown || !model.HasMicrophone;
        set => model.MicModalShown = value;
    }

    /// <summary>Puts the voice chat into the scene, which has its rooms already.</summary>
    public static VoiceModel AddTo(Scene scene, IMicrophone microphone)
    {
        using var running = scene.Enter();
        var model = scene.Add(new VoiceModel(scene.Add(microphone), scene.Get<RoomClient>()));
        var controller = scene.Add(new VoiceController(model, scene.Get<PhotonModel>()));
        scene.Get<PhotonController>().VoiceModel = controller;
        return model;
    }

    public void ManageTrasmitVoice(bool isOn) => model.ManageTrasmitVoice(isOn);
    public void SetMicrophonePermission() => model.SetMicrophonePermission();

    protected override void OnDestroyed()
    {
        model.OnMicrophonePermissionEvent -= PermissionAnswered;
        room.OnLeftRoomSuccessEvent -= LeftRoom;
        room.OnServerDisconnected -= Disconnected;
    }

    private void LeftRoom()
    {
        model.MicModalShown = false;
        model.VoiceServerDisconnect();
    }

    private void Disconnected(DisconnectCause cause) => model.VoiceServerDisconnect();

    private void PermissionAnswered(bool isGranted)
    {
        if (isGranted || isNoMicAlertShown)
            return;
        isNoMicAlertShown = true;
        Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, Constants.TERM_MICROPHONE_PERMISSION);
    }
}
