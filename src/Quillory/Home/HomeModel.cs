using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>What the screens around the home share: where to go back to, and wishes that one has and another fulfils.</summary>
public sealed class HomeModel : SceneObject
{
    /// <summary>The screen from which the profile or the sound settings were opened.</summary>
    public UIView? BackView { get; private set; }

    public event Action? OnShowInstructions;

    /// <summary>The home of somebody with an account shows; one without; neither.</summary>
    public event Action? OnUpdateAnimatedBackgroundPosition, OnUpdateUnregisteredAnimatedBackgroundPosition, OnResetAnimatedBackgroundPosition;

    public void SetInitState() => OnUpdateAnimatedBackgroundPosition?.Invoke();
    public void SetUnregisterInitState() => OnUpdateUnregisteredAnimatedBackgroundPosition?.Invoke();
    public void ResetAnimatedBackgroundPosition() => OnResetAnimatedBackgroundPosition?.Invoke();

    /// <summary>Ends all that a game has left to be heard.</summary>
    public void StartMusic(string music)
    {
        var audio = Scene.Get<AudioController>();
        audio.StopOtherMusic(music);
        audio.PlayMusic(music);
        foreach (var sound in Sounds.EndingTimers)
            audio.StopSound(sound);
        audio.DestroyAllVoiceObjects();
    }

    /// <summary>Between those screens the way back stays what it was: it would go round in circles.</summary>
    public void SetBackView(UIView view)
    {
        if (view is not (SoundSettingsView or MyProfileView or EditMyProfileView))
            BackView = view;
    }

    public void ShowInstructions() => OnShowInstructions?.Invoke();
}
