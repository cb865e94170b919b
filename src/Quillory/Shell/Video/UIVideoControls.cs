/*
 * Shows, hides and fades the buttons over a video and turns taps and keys into events; it plays
 * nothing itself. Init puts it to rest, and SetPlaying must follow once a video runs, or taps stay
 * without effect. Fades all run in one sequence, which StartSequence replaces, so that two never
 * work on the same alpha.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Engine.Tweens;

namespace Quillory.Shell;

/// <summary>The buttons over a playing video. A tap anywhere brings them; while the video plays they leave by themselves. Their keys work all the time.</summary>
public sealed partial class UIVideoControls : Node, IPointerDownHandler, IShortcutHandler
{
    private const float controlsFadeInDuration = 0.4f;
    private const float controlsFadeOutDuration = 0.4f;
    private const float controlsAutoFadeOutWait = 2;

    private bool isVideoPlaying;
    private bool isVideoLoaded;
    /// <summary>
    /// True only while a fade-out runs; a tap in that time brings the buttons back instead of
    /// hiding them.
    /// </summary>
    private bool isControlsFadingOut;
    private Sequence? controlsSequence;

    public UIVideoControls()
    {
        CatchesTaps = true;
        Add(Layout(Scene.Get<PictureLibrary>()));
        PlayPauseToggle.OnToggleSet += (isOn, _) => OnPlayPause(isOn);
        Init();
    }

    /// <summary>On while the video plays.</summary>
    public UIToggle PlayPauseToggle { get; private set; } = null!;

    public bool AreShown => Controls.IsShown;

    public event Action? OnPlay;
    public event Action? OnPause;
    public event Action? OnClose;
    public event Action? OnForward;
    public event Action? OnBackward;

    /// <summary>Before a video: nothing to see, and taps do nothing.</summary>
    public void Init()
    {
        // Killed first, or a fade still running would go on changing the alpha that is set below.
        controlsSequence?.Kill();
        closeButton.IsActive = false;
        Controls.IsShown = false;
        Controls.Alpha = 0;
        (isVideoPlaying, isVideoLoaded, isControlsFadingOut) = (false, false, false);
        Shortcuts = [];
    }

    /// <summary>The video plays; the buttons wait for the first tap.</summary>
    public void SetPlaying()
    {
        closeButton.IsActive = true;
        PlayPauseToggle.Init(isOn: true);
        (isVideoPlaying, isVideoLoaded) = (true, true);
        Shortcuts = [Key.Escape, Key.Enter, Key.Space];
    }

    void IPointerDownHandler.OnPointerDown(PointerEvent pointer) => OnScreenPointerDown();

    void IShortcutHandler.OnShortcut(Key key)
    {
        // Escape closes; Enter and Space, the other two keys of SetPlaying, switch between play
        // and pause.
        if (key is Key.Escape)
            ButtonCloseTapped();
        else
            OnPlayPause(PlayPauseToggle.IsOn = !isVideoPlaying);
    }

    public void OnScreenPointerDown()
    {
        if (!isVideoLoaded)
            return;
        if (isControlsFadingOut || !Controls.IsShown)
            ShowControls();
        else
            HideControls();
    }

    public void ButtonCloseTapped()
    {
        PlayPauseToggle.SetState(true);
        OnClose?.Invoke();
    }

    public void ButtonForwardTapped()
    {
        PlayAfterJump();
        OnForward?.Invoke();
    }

    public void ButtonBackwardTapped()
    {
        PlayAfterJump();
        OnBackward?.Invoke();
    }

    private void ShowControls()
    {
        // While playing, the fade-out starts 0.4 + 2 = 2.4 after the tap and ends at 2.8. In a
        // pause it is left out, and the buttons stay.
        StartSequence();
        Controls.IsShown = true;
        controlsSequence!.Append(Controls.FadeTo(1, controlsFadeInDuration));
        if (isVideoPlaying)
            AppendFadeOut(controlsSequence.Wait(controlsAutoFadeOutWait));
    }

    private void HideControls()
    {
        StartSequence();
        AppendFadeOut(controlsSequence!);
    }

    private void StartSequence()
    {
        controlsSequence?.Kill();
        // A killed fade-out does not get to its last call, which would clear this flag.
        isControlsFadingOut = false;
        controlsSequence = Sequence();
    }

    private void AppendFadeOut(Sequence sequence) => sequence
        .Call(() => isControlsFadingOut = true)
        .Append(Controls.FadeTo(0, controlsFadeOutDuration))
        .Call(() =>
        {
            isControlsFadingOut = false;
            Controls.IsShown = false;
        });

    private void OnPlayPause(bool isOn)
    {
        isVideoPlaying = isOn;
        StartSequence();
        if (isOn)
        {
            // The buttons stay for 0.4 more, then fade for 0.4. A pause takes the other branch:
            // they stand there at once, with an empty sequence that hides nothing.
            AppendFadeOut(controlsSequence!.Wait(controlsFadeInDuration));
            OnPlay?.Invoke();
        }
        else
        {
            Controls.IsShown = true;
            Controls.Alpha = 1;
            OnPause?.Invoke();
        }
        PlayPauseToggle.SetState(isOn);
    }

    // A jump plays on from the new place, also out of a pause: the toggle must say so.
    private void PlayAfterJump()
    {
        if (isVideoPlaying)
            return;
        // Must be set before ShowControls, which reads it to decide whether the buttons leave
        // again.
        isVideoPlaying = true;
        PlayPauseToggle.Init(isOn: true);
        ShowControls();
    }
}
