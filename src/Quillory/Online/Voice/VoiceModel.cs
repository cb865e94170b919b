using Quillory.Engine.Audio;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>Talks with the other devices of the room. Nothing is heard or sent before the player has switched the microphone on.</summary>
public sealed class VoiceModel : SceneObject, IModel, IVoiceTransmission
{
    /// <summary>Louder than this is speech.</summary>
    public const float VoiceAmplitudeThreshold = 0.1f;

    private readonly IMicrophone microphone;
    private readonly RoomClient client;
    private readonly VoiceRecorder recorder;
    private readonly Dictionary<int, VoiceSpeaker> speakers = [];
    private EachFrame? listening;
    private bool isConnecting;

    public VoiceModel(IMicrophone microphone, RoomClient client)
    {
        (this.microphone, this.client) = (microphone, client);
        recorder = new VoiceRecorder(microphone, Scene);
        client.OnVoiceJoined += Connected;
        client.OnVoice += Hear;
        client.OnMemberLeft += member => Silence(member.Number);
    }

    /// <summary>Whether the app may use the microphone.</summary>
    public event Action<bool>? OnMicrophonePermissionEvent;
    public event Action<bool>? OnTransmitVoice;

    /// <summary>Somebody speaks at this device, or no longer.</summary>
    public event Action<bool>? OnReceivingAudio;

    /// <summary>What <see cref="IsSwitchedOn"/> is after every change and every attempt, in the next frame.</summary>
    public event Action<bool>? OnSwitched;

    public bool HasMicrophone => microphone.IsThere;
    public bool IsConnected { get; private set; }
    public bool IsReceivingAudio { get; private set; }
    public bool IsTransmittingAudio => recorder.IsRecording;

    /// <summary>The player wants to talk: the device does, or will once it is connected.</summary>
    public bool IsSwitchedOn { get; private set; }

    /// <summary>The "turn on your microphone" prompt has been shown in this room.</summary>
    public bool MicModalShown { get; set; }

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    public bool IsMicPermisionGranted() => microphone.IsAllowed;

    /// <param name="onSuccess">Called once the system has been asked; never when it needn't be.</param>
    public void SetMicrophonePermission(Action? onSuccess = null)
    {
        if (microphone.IsAllowed)
            return;
        microphone.Ask(isGranted => Scene.Post(() => OnMicrophonePermissionEvent?.Invoke(isGranted)));
        onSuccess?.Invoke();
    }

    public void ManageTrasmitVoice(bool isMicOn)
    {
        if (isMicOn)
            SwitchOn();
        else
            SwitchOff();
        TellSwitch();
    }

    public void VoiceServerConnect()
    {
        if (IsConnected)
        {
            Scene.Log.Information("Already connected to voice server");
            return;
        }
        Scene.Log.Information("Connecting to voice server");
        isConnecting = true;
        client.JoinVoice();
    }

    public void VoiceServerDisconnect()
    {
        // A switch-on that still waits for its connection must not come true in the next room.
        (isConnecting, IsSwitchedOn) = (false, false);
        if (IsConnected)
        {
            Scene.Log.Information("Disconnecting from voice server");
            StopTransmission();
            IsConnected = false;
            client.LeaveVoice();
            foreach (var number in speakers.Keys)
                Silence(number);
        }
        else
            Scene.Log.Information("Already disconnected from voice server");
        TellSwitch();
    }

    protected override void OnDestroyed() => recorder.Stop();

    private void SwitchOn()
    {
        if (!microphone.IsAllowed)
            Scene.Log.Warning("No microphone permission");
        else if (client.State != RoomState.InRoom)
            Scene.Log.Warning("There is no room to talk in");
        else if (!IsSwitchedOn)
        {
            IsSwitchedOn = true;
            if (IsConnected)
                StartTransmission();
            else if (!isConnecting)
                VoiceServerConnect();
        }
    }

    private void SwitchOff()
    {
        if (IsConnected)
            StopTransmission();
        else if (!IsSwitchedOn)
            Scene.Log.Warning("Unexpected voice state.");
        IsSwitchedOn = false;
    }

    private void Connected()
    {
        if (!isConnecting)
            return;
        (isConnecting, IsConnected) = (false, true);
        if (IsSwitchedOn)
            StartTransmission();
    }

    private void StartTransmission()
    {
        recorder.Start(onFailed: () =>
        {
            ManageTrasmitVoice(false);
            OnMicrophonePermissionEvent?.Invoke(false);
        });
        listening = Life.EachFrame(_ => Transmit());
        OnTransmitVoice?.Invoke(true);
    }

    private void StopTransmission()
    {
        listening?.Stop();
        recorder.Stop();
        SetReceivingAudio(false);
        OnTransmitVoice?.Invoke(false);
    }

    private void Transmit()
    {
        recorder.Read(client.SendVoice);
        SetReceivingAudio(recorder.CurrentPeakAmp > VoiceAmplitudeThreshold);
    }

    private void SetReceivingAudio(bool isSpeaking)
    {
        if (IsReceivingAudio == isSpeaking)
            return;
        IsReceivingAudio = isSpeaking;
        OnReceivingAudio?.Invoke(isSpeaking);
    }

    private void TellSwitch() => Scene.Post(() => OnSwitched?.Invoke(IsSwitchedOn));

    private void Hear(int member, byte[] packet)
    {
        if (!IsConnected)
            return;
        // The home ends all speakers; whoever goes on talking gets a new one.
        if (!speakers.TryGetValue(member, out var speaker) || speaker.IsDestroyed)
            speakers[member] = speaker = new VoiceSpeaker(Scene.Get<AudioModel>());
        speaker.Play(packet);
    }

    private void Silence(int member)
    {
        if (speakers.Remove(member, out var speaker))
            speaker.Destroy();
    }
}
