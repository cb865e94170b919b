using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;

namespace Quillory.Shell;

/// <summary>Plays the opening and takes the app through its start: models, language, configuration, login, adverts and catalogue.</summary>
/// <remarks>It never stands still: whatever fails on the way is offered to be tried again, here or by the controller that asked for it.</remarks>
public sealed partial class SplashView : UIView
{
    /// <summary>Seconds into the clip until emblem and name stand.</summary>
    private const double LogoTime = 2.2;
    private const float SoundFade = 0.35f, PictureFade = 0.6f;

    private readonly UISegue NextViewSegue;
    private VideoObject? videoPlayer;
    private Routine? watch;
    private Routine? waitForSetup;
    private bool hasVideoEnded;
    private string? mustLoginAgain;
    private bool setupCompleted;

    public SplashView() => NextViewSegue = new UISegue(this);

    /// <summary>Where a user without an account goes on.</summary>
    public required UIView RegisterGameView { get; init; }

    /// <summary>Leads somebody without an account back into the game of others.</summary>
    public UIView? GuestHome { get; init; }

    /// <summary>Where an account holder goes on.</summary>
    public required UIView PlayNewGameView { get; init; }

    /// <summary>The rest of the clip only fills the time until the home is there.</summary>
    private bool IsLogoDone => hasVideoEnded || videoPlayer?.time >= LogoTime;

    private ModelsInitializer Initializer => Scene.Get<ModelsInitializer>();
    private GameRegistrationModel Registration => Scene.Get<GameRegistrationModel>();
    private GameRegistrationController RegistrationController => Scene.Get<GameRegistrationController>();
    private AdvertisementModel Adverts => Scene.Get<AdvertisementModel>();
    private PhotonModel Rooms => Scene.Get<PhotonModel>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        spinner.IsShown = false;
        var config = Scene.Get<GlobalConfigModel>();
        Hear(OnInitComplete, heard => Initializer.OnModelsInitializationComplete += heard, heard => Initializer.OnModelsInitializationComplete -= heard);
        Hear(OnGlobalConfigUpdated, heard => config.OnGlobalConfigUpdated += heard, heard => config.OnGlobalConfigUpdated -= heard);
        Hear(OnSuccessLogin, heard => Registration.OnSuccessLogin += heard, heard => Registration.OnSuccessLogin -= heard);
        Hear(OnLoginFailed, heard => Registration.OnLoginFailed += heard, heard => Registration.OnLoginFailed -= heard);
        Hear(OnAllAdvertisementsLoaded, heard => Adverts.OnAdvertisementsLoaded += heard, heard => Adverts.OnAdvertisementsLoaded -= heard);
        Hear(OnServerDisconnected, heard => Rooms.OnServerDisconnected += heard, heard => Rooms.OnServerDisconnected -= heard);
        PlayVideo();
        // While the clip plays; its first picture goes first.
        After(0, Initializer.InitializeModels);
    }

    protected override void Left()
    {
        Rooms.OnServerConnected -= OnServerConnected;
        watch?.Stop();
        waitForSetup?.Stop();
        spinner.IsShown = false;
        if (videoPlayer?.AudioSource is { } sound)
            Life.Tween(() => sound.Volume, value => sound.Volume = value, 0, SoundFade);
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // Not before: the last picture of the clip fades with the screen.
        videoPlayer?.Destroy();
        videoPlayer = null;
    }

    private void PlayVideo()
    {
        videoPlayer = new VideoObject(Scene.Get<VideoServices>());
        videoPlayer.loopPointReached += OnVideoEnds;
        videoPlayer.LoadAndPrepareFromAddressable("Splash", texture =>
        {
            video.Texture = texture;
            // The clip comes out of the dark, which is deeper than the night around it.
            video.Alpha = 0;
            video.FadeTo(1, PictureFade);
            videoPlayer.Play();
        }, OnSplashVideoError);
    }

    public void OnSplashVideoError(string message)
    {
        Scene.Log.Error($"Splash video error: {message}. Skipping video");
        OnVideoEnds();
    }

    public void OnVideoEnds()
    {
        // A broken clip reports its error and its end.
        if (hasVideoEnded)
            return;
        hasVideoEnded = true;
        video.CatchesTaps = false;
        ShowSpinner();
        watch = Run(OfferToTryAgain());
    }

    /// <summary>Developers needn't see the opening every time.</summary>
    public void StopVideoPlayer()
    {
        if (!Scene.Get<IDeviceFacts>().IsDevelopmentBuild)
            return;
        videoPlayer?.Stop();
        OnVideoEnds();
    }

    public void ShowSpinner() => spinner.IsShown = true;

    private void OnInitComplete()
    {
        var settings = Scene.Get<SettingsStore>();
        if (settings.GetText(Constants.FORCE_REGISTER, "false") == "true")
        {
            Registration.ClearDataForUpgrade();
            NextViewSegue.targetView = RegisterGameView;
        }
        Scene.Get<SettingsController>().CheckAppLanguage();
        waitForSetup = Run(CheckIfSetupCompleted());
    }

    private void OnGlobalConfigUpdated() => RegistrationController.LoginUser();

    private void OnSuccessLogin()
    {
        NextViewSegue.targetView = PlayNewGameView;
        Scene.Get<AdvertisementController>().LoadAdvertisements();
    }

    private void OnLoginFailed(LoginFailure failure, string error)
    {
        // A new account would put the stored one out of reach: that is for users whom the backend doesn't know.
        if (failure is LoginFailure.MustWait or LoginFailure.NoAnswer)
        {
            mustLoginAgain = failure.Message(error);
            return;
        }
        if (failure is LoginFailure.UnknownAccount)
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, failure.Message(error));
        NextViewSegue.targetView = failure is LoginFailure.NoAccount && GuestHome is not null && Scene.Get<GameModel>().IsGameSaved() ? GuestHome : RegisterGameView;
        setupCompleted = true;
    }

    private void OnAllAdvertisementsLoaded(AdvertisementsData data) => setupCompleted = true;

    private IEnumerable<Wait> CheckIfSetupCompleted()
    {
        yield return Wait.Until(() => IsLogoDone && setupCompleted && (Scene.Get<CategoriesModel>().Categories is not null || !Registration.IsRegistered));
        GoToNextView();
    }

    public void GoToNextView() => NextViewSegue.Perform();

    /// <summary>Asks again and again, and only while no other alert shows: one like it would swallow this one, and with it the way on.</summary>
    private IEnumerable<Wait> OfferToTryAgain()
    {
        while (true)
        {
            yield return Wait.Until(() => (mustLoginAgain is not null || Initializer.FailedModels.Count > 0) && !Scene.Get<ModalView>().IsVisible);
            ShowTryAgain(mustLoginAgain ?? Constants.TERM_NO_INTERNET_CONNECTION);
        }
    }

    /// <summary>Does nothing for what has not failed yet: that is still on its way.</summary>
    private void TryAgain(string button)
    {
        Initializer.InitializeFailedModels();
        if (mustLoginAgain is null)
            return;
        mustLoginAgain = null;
        RegistrationController.LoginUser();
    }

    private void ShowTryAgain(string message) => new AppChecks(this).AskToTryAgain(message, TryAgain);

    public void OnServerDisconnected(DisconnectCause cause)
    {
        if (cause == DisconnectCause.ByClient)
            return;
        Rooms.OnServerConnected -= OnServerConnected;
        Rooms.OnServerConnected += OnServerConnected;
        if (!Scene.Get<ModalView>().IsVisible)
            ShowTryAgain(Constants.TERM_NO_INTERNET_CONNECTION);
    }

    /// <summary>What was loaded before the connection was lost may be half of it: the whole app starts again.</summary>
    private void OnServerConnected()
    {
        Scene.Tweens.KillAll();
        Rooms.Disconnect();
        Scene.Get<ModalView>().Hide();
        Scene.Get<SettingsStore>().Save();
        Scene.Restart();
    }
}
