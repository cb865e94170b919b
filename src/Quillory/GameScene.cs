/*
 * Builds the game inside a scene in two passes, models and controllers first, then views, and
 * starts the storyboard last. Parts find each other through the scene by type or are handed over
 * as constructor arguments, so the order of the lines matters: what a line takes must have been
 * added above it or come with the scene's services. Larger parts add their own pieces through
 * AddTo and return what later lines have to connect.
 */
using Quillory.Backend;
using Quillory.Bonuses;
using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Home;
using Quillory.Online;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Rings;
using Quillory.Setup;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory;

/// <summary>Puts the whole game into a scene: every model and controller, every view, and which view leads to which.</summary>
/// <remarks>The scene must hold the services of a <see cref="Device"/> with a network. New models join here or in the <c>…Models</c> of their part, new views in its <c>…Screens</c>.</remarks>
public static class GameScene
{
    /// <summary>
    /// The scene stays entered until the method returns, so the building and the start of the
    /// storyboard both happen within it.
    /// </summary>
    public static void Open(Scene scene)
    {
        using var running = scene.Enter();
        AddModels(scene);
        // Begin comes after AddViews has returned, when the segues set there have their targets.
        AddViews(scene).Begin();
    }

    /// <summary>
    /// Touches no view, and can therefore run without AddViews.
    /// </summary>
    internal static void AddModels(Scene scene)
    {
        // These come from the device's services and must be in the scene before this method runs.
        var (api, store, device, config) = (scene.Get<ApiModel>(), scene.Get<SettingsStore>(), scene.Get<IDeviceFacts>(), scene.Get<GlobalConfigModel>());
        var analytics = scene.Get<AnalyticsModel>();

        // Add returns what it was given, so a model is registered and kept in a local for the
        // controllers below.
        var registration = scene.Add(new GameRegistrationModel(api, store, device, analytics.RegistrationMetrics));
        scene.Add(new GameRegistrationController(registration));
        var settings = scene.Add(new SettingsModel(api, store, scene.Get<Localisation>(), device));
        scene.Add(new SettingsController(registration, settings, config));
        scene.Add(new GlobalConfigController(config, settings));

        var catalogue = scene.Add(new CatalogModel(api));
        var categories = scene.Add(new CategoriesModel(scene.Get<Localisation>()));
        // Arguments are evaluated first, so the controller of the categories joins the scene
        // before the catalogue's.
        scene.Add(new CatalogController(catalogue, scene.Add(new CategoriesController(categories, catalogue)), registration, settings));
        scene.Add(new HomeModel());
        scene.Add(new InstructionsController(scene.Add(new InstructionsModel(store))));
        var adverts = scene.Add(new AdvertisementModel());
        scene.Add(new AdvertisementController(adverts, config, registration));

        var push = scene.Add(new PushNotificationModel());
        scene.Add(new PushNotificationController(push));
        // The inbox is made here and handed straight to the model; it is not added to the scene
        // itself, so Get cannot be relied on to find it.
        var messages = scene.Add(new MessagesModel(new Inbox(scene.Get<FileWriter>(), scene.Log), scene.Get<Localisation>(), device, scene.Get<FirebaseController>(), analytics.InboxMessagingMetrics));
        scene.Add(new MessagesController(messages, push, settings, registration));
        scene.Add(new UserReporting(scene.Get<DataFolder>(), scene.Get<Worker>(), device));
        var packs = scene.Add(new MultiPacksModel());
        scene.Add(new MultiPacksController(packs, catalogue, categories));

        // The Firebase and analytics controllers are older than these models, so they cannot get
        // them in their constructors and are connected once the models exist.
        scene.Get<FirebaseController>().Connect(registration, push, categories);
        scene.Get<AnalyticsController>().Connect(registration);
        scene.Get<AnalyticsController>().Connect(settings);
        // Kept because both the players' controller and the analytics below need it.
        var setup = SetupModels.AddTo(scene);
        scene.Add(new PlayersImageCache());
        var players = scene.Add(new PlayersModel(api, store));
        scene.Add(new PlayersController(players, registration, setup));
        var geniuses = scene.Add(new GeniusesInfoModel(scene.Get<GeniusesCatalogue>(), analytics.ProductMetrics));
        scene.Add(new GeniusesInfoController(geniuses));
        // Comes before the thumbnails, the messages after a round and the analytics, which are all
        // given this model.
        var game = GameModels.AddTo(scene);
        // The questions just played count as seen there.
        game.OnGameSavedToServer += scene.Get<CatalogController>().Reload;
        RingModels.AddTo(scene);
        BonusModels.AddTo(scene);
        var thumbnails = scene.Add(new ThumbnailsModel(scene.Get<DataFolder>(), scene.Get<Worker>()));
        scene.Add(new ThumbnailsController(thumbnails, game));
        var postRound = scene.Add(new PostRoundMessagesModel(game));
        scene.Add(new PostRoundMessagesController(postRound));
        var (finalRound, golden) = FinaleModels.AddTo(scene);
        scene.Get<AnalyticsController>().Connect(finalRound);
        // The data is read when the event fires, not while connecting, as there need be no golden
        // question yet. The event must come while the data is still set.
        golden.OnGoldenQuestionEnded += () => scene.Get<MessagesController>().OnGoldenQuestionEnded(golden.GoldenQuestionData!);
        var sharing = scene.Add(new SharingModel());
        scene.Add(new SharingController(sharing));
        scene.Get<AnalyticsController>().Connect(sharing);
        scene.Get<AnalyticsController>().Connect(game, setup, scene.Get<PhotonModel>(), categories);

        // Has to stay last: it is given the models that the scene holds at this point, and one
        // added further down could be missed.
        scene.Add(new DetectMultipleTapsAttempt(scene.Add(new ModelsInitializer(scene.All<IModel>()))));
    }

    /// <summary>
    /// Returns the storyboard without starting it. AddModels must have run, since views and
    /// handlers here fetch controllers and models from the scene.
    /// </summary>
    private static UIStoryboard AddViews(Scene scene)
    {
        var storyboard = scene.Root.Add(new UIStoryboard { Name = "Main" });
        // Both are created for what their constructors do; nothing here needs them afterwards.
        _ = new FocusRing(scene);
        _ = new NativeMobileInput(storyboard);
        // Subscribed before Begin, so that the first view can be logged as well.
        storyboard.OnViewShown += view => scene.Get<AnalyticsModel>().ProductMetrics.LogViewAppeared(view.Name);

        // Made before the other views because most of the groups below lead back to it or take it
        // as an argument.
        var home = storyboard.AddView(new HomeRegisteredView());
        SetupScreens.AddTo(storyboard, home);
        var guests = HomeScreens.AddTo(storyboard, home);
        // RegisterGameView must be in the scene by now, which is why the splash view follows the
        // screens of setup and home.
        storyboard.initialView = storyboard.AddView(new SplashView { RegisterGameView = scene.Get<RegisterGameView>(), GuestHome = guests, PlayNewGameView = home });

        AddTurns(storyboard, home);
        home.ReconnectView = storyboard.AddView(new ReconnectView { Home = home });
        RemoteScreens.AddTo(storyboard, home);
        (guests.ReconnectView, guests.JoinGameView) = (scene.Get<ReconnectView>(), scene.Get<SelectRemotePlayerView>());
        storyboard.AddView(new ChooseCharacterView());
        storyboard.AddView(new VideoPlayerView());
        storyboard.AddView(new SoundSettingsOverlayView());
        storyboard.AddView(new PhotoGalleryView());
        storyboard.AddView(new PopupOverlayView());
        storyboard.AddView(new LoadingView());
        storyboard.AddView(new ToastNotificationView());
        storyboard.AddView(new ModalView()).OnRulesLinkTapped += scene.Get<InstructionsController>().ShowRulesView;
        scene.Add(new ViewSyncWatchguard(storyboard, scene.Get<PhotonModel>(), scene.Get<ReconnectModel>()));
        if (scene.Get<IDeviceFacts>().IsDevelopmentBuild)
        {
            // The debug options join the scene in development builds alone, so other code must not
            // count on finding them.
            storyboard.AddView(new DebugPanel(scene.Add(new DebugOptions())));
            storyboard.AddView(new WinningTestView());
            storyboard.AddView(new ActivityTestView());
        }
        return storyboard;
    }

    /// <summary>From one turn to the next, and to the standings between the rounds.</summary>
    private static void AddTurns(UIStoryboard storyboard, HomeRegisteredView home)
    {
        // Holds the views for choosing, introducing and asking a question; the bonus, board and
        // ring screens attach themselves to these.
        var turn = QuestionScreens.AddTo(storyboard);
        BonusScreens.AddTo(storyboard, turn.Intro);
        BoardScreens.AddTo(storyboard, turn);
        RingScreens.AddTo(storyboard, turn);
        // PlayGameView is looked up, not made here, so AddTurns has to run after the screens that
        // add it.
        storyboard.Scene.Get<PlayGameView>().SegueToSelectQuestionView.targetView = turn.Choice;
        turn.Choice.SegueBack.targetView = home;
        turn.Intro.SegueToFinalRoundQuestionView.targetView = FinaleScreens.AddTo(storyboard, home);
        var leaderboard = storyboard.AddView(new LeaderboardView());
        // After the standings play resumes at the intro, whereas a game just set up enters at the
        // choice of question.
        leaderboard.SegueToQuestionIntroView.targetView = turn.Intro;
        leaderboard.SegueToTimesUpView.targetView = storyboard.Scene.Get<TimesUpView>();
    }
}
