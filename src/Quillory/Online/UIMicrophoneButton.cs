/*
 * Shows the microphone's state as an icon and passes taps on to the voice chat, when the scene has
 * one. A tap changes the look at once, and the voice chat's report through OnSwitched then sets it
 * again to what really happened. OnReceivingAudio drives the glow, which runs only while the
 * button is on.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>Turns the device's voice on and off, and glows while it is heard.</summary>
public sealed class UIMicrophoneButton : UIButton
{
    /// <summary>
    /// The face stops this far above the bottom, so the edge shows beneath it: size 120 gives a
    /// button of 120 by 134.
    /// </summary>
    private const float Thickness = 14;

    private readonly VoiceController? voice;
    private readonly Image buttonIcon;
    private readonly Box glow;
    private bool isOn;
    private Tween? pulse;

    public UIMicrophoneButton(float size = 120)
    {
        Name = "Microphone";
        glow = Add(new Box { Colour = Palette.Right, Radius = size }.Fill(-12, -12, -12, -12));
        Add(new Box { Colour = ButtonLook.Quiet.Edge, Radius = size });
        Add(new Box { Colour = ButtonLook.Quiet.Face, ColourBelow = ButtonLook.Quiet.FaceBelow, Radius = size }.Fill(bottom: Thickness));
        buttonIcon = Add(new Image { Tint = Palette.White }.Size(60, 60).CentredAt(0.5f, 0.5f, 0, Thickness / 2));
        this.Size(size, size + Thickness);
        // A microphone that can't be switched on, or was switched off elsewhere, must not look live.
        voice = Scene.Find<VoiceController>();
        voice?.OnSwitched += SetState;
        voice?.OnReceivingAudio += AnimateMicrophone;
        Init(false, false);
    }

    /// <summary>
    /// Raised by taps alone, not when the state is set from code or by the voice chat.
    /// </summary>
    public event Action<bool>? OnToggleSet;

    /// <summary>As the voice chat is now. For a screen that appears.</summary>
    public void Init() => Init(voice?.IsTransmittingAudio == true, voice?.IsVoiceChatAvailable == true);

    /// <param name="isEnable">Whether there is a voice chat at all.</param>
    public void Init(bool isOn, bool isEnable)
    {
        IsShown = isEnable;
        SetState(isOn);
        StopGlow();
    }

    public void SetState(bool isOn)
    {
        this.isOn = isOn;
        buttonIcon.Picture = Scene.Get<PictureLibrary>().Icon(isOn ? "microphone-on" : "microphone-off");
        if (!isOn)
            StopGlow();
    }

    public void AnimateMicrophone(bool enablePulse)
    {
        if (!isOn || !IsShownInScene)
            return;
        pulse?.Kill();
        // The fade out lasts as long as the glow is strong: from 0.4 it takes 0.4, the pace of the
        // fade in.
        pulse = enablePulse ? glow.FadeTo(1, 1).Loop(-1, LoopType.Yoyo) : glow.FadeTo(0, glow.Alpha);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        // This flips the field first, so the calls below pass the new state.
        SetState(!isOn);
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        voice?.ManageTrasmitVoice(isOn);
        OnToggleSet?.Invoke(isOn);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Without this the voice chat would go on calling a destroyed button.
        voice?.OnSwitched -= SetState;
        voice?.OnReceivingAudio -= AnimateMicrophone;
    }

    private void StopGlow()
    {
        pulse?.Kill();
        glow.Alpha = 0;
    }
}
