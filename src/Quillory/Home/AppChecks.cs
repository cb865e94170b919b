using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>What a home screen makes sure of when it appears: that the app is new enough, and that the device has sound and room.</summary>
internal sealed class AppChecks(SceneObject home)
{
    private const float LowVolume = 0.2f;
    private const ulong LeastFreeMB = 300;
    private const float PauseBeforeAskingAgain = 1;

    private bool memoryWarningShown, lowVolumeWarningShown;

    private Scene Scene => home.Scene;

    /// <summary>Once in a run of the app, whichever home comes first. An app that is too old gets no further.</summary>
    /// <param name="goOn">What comes after it.</param>
    public void AskForUpdateOnce(Action goOn)
    {
        var run = Scene.Find<AppRun>() ?? Scene.Add(new AppRun());
        if (run.FORCEUPDATE_POPUP)
        {
            goOn();
            return;
        }
        run.FORCEUPDATE_POPUP = true;
        ForceUpdate(goOn);
    }

    private void ForceUpdate(Action goOn)
    {
        if (Scene.Get<SettingsModel>().NeedForcedUpdate() is not { } gate)
        {
            CheckMemory();
            goOn();
            return;
        }
        // The gate's texts are ready ones, and its message is the short one.
        Scene.Get<IAlerts>().ShowAlert(new AlertData { TitleTerm = gate.Message, MessageTerm = gate.Heading, ButtonTerms = [Constants.TERM_UPDATE] }, localise: false, _ =>
        {
            Scene.Log.Information($"Open store: {gate.UpdateLink}");
            WebLinks.Open(Scene, gate.UpdateLink);
            home.After(PauseBeforeAskingAgain, () => ForceUpdate(goOn));
        });
    }

    private void CheckMemory()
    {
        if (memoryWarningShown || !MemoryInfo.IsBelowMinimum())
            return;
        memoryWarningShown = true;
        Scene.Get<IAlerts>().ShowAlert(new AlertData { TitleTerm = Constants.TERM_LOW_MEMORY_TITLE, MessageTerm = Constants.TERM_LOW_MEMORY_MESSAGE }, localise: true, onButton: null);
    }

    public void CheckSoundAndStorage()
    {
        if (!lowVolumeWarningShown && Ask(device => device.GetVolumeLevel() < LowVolume))
        {
            lowVolumeWarningShown = true;
            Scene.Get<ToastNotificationView>().ShowSoundOn();
        }
        if (IsStorageAlmostFull())
            Scene.Find<ModalView>()?.ShowStorageAlmostFullAlert();
    }

    public bool IsStorageAlmostFull() => Ask(device =>
    {
        var free = device.GetFreeSpaceMB();
        Scene.Log.Information($"Free storage is {free}MB");
        // What can't be measured counts as plenty.
        return unchecked((ulong)free) < LeastFreeMB;
    });

    /// <summary>The services have failed. On a full disk they can't work, which is nothing that time would mend.</summary>
    /// <param name="message">Said where the disk has room.</param>
    public void AskToTryAgain(string message, Action<string> tryAgain)
    {
        var isFull = IsStorageAlmostFull();
        Scene.Get<IAlerts>().Ask(isFull ? Constants.TERM_STORAGE_FULL_TITLE : Constants.TERM_ERROR, isFull ? Constants.TERM_STORAGE_FULL_MESSAGE : message, [Constants.TERM_TRY_AGAIN], tryAgain);
    }

    /// <summary>A question that the system can't answer is answered with no.</summary>
    private bool Ask(Func<NativeUtilsWrapper, bool> question)
    {
        var device = new NativeUtilsWrapper();
        try
        {
            device.Setup();
            return question(device);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Error(fault.Message);
            return false;
        }
        finally
        {
            device.Destroy();
        }
    }
}
