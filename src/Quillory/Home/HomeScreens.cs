/*
 * Assembles the views around a home and links those that refer to one another. The given home goes
 * into the tabs, the remaining views are added to the storyboard, and the home for users without
 * an account is built last and returned. The order matters, because some views are fetched from
 * the scene by type: the editors, the category selection and the home model must be there before
 * the call, and the shop before the league table.
 */
using Quillory.Data;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>All that can be reached from the home outside a game, and the home of those without an account.</summary>
public static class HomeScreens
{
    /// <returns>The second of the two homes.</returns>
    public static HomeUnregisteredView AddTo(UIStoryboard storyboard, HomeRegisteredView home)
    {
        var scene = storyboard.Scene;
        scene.Add(new HomeTabs
        {
            [TabMenu.Tab.HOME] = home,
            [TabMenu.Tab.GENIUSES] = storyboard.AddView(new GeniusesView()),
            [TabMenu.Tab.PLAYERS] = storyboard.AddView(new PlayersView { PlayerEditor = scene.Get<EditProfileView>(), TeamEditor = scene.Get<EditTeamView>() }),
            [TabMenu.Tab.WAYS_TO_PLAY] = storyboard.AddView(new TVPlayView()),
            [TabMenu.Tab.SHOP] = storyboard.AddView(new ShopView()),
        });
        storyboard.AddView(new TablePlayView());
        storyboard.AddView(new RemotePlayView());
        storyboard.AddView(new TravelPlayView());
        var rules = storyboard.AddView(new RulesView());
        storyboard.AddView(new HowToPlayOverlayView());
        storyboard.AddView(new NeedHelpView());
        storyboard.AddView(new SupportView());
        // The shop was added with the tabs above, which is why it can be fetched here; adding the
        // table earlier would break that lookup.
        storyboard.AddView(new LeagueTableView { ShopView = scene.Get<ShopView>(), RulesView = rules, SupportView = storyboard.AddView(new SupportOverlayView()) });
        storyboard.AddView(new InboxView());
        storyboard.AddView(new MessageView());
        scene.Get<SelectCategoriesView>().SegueToPurchaseCategoryView.targetView = storyboard.AddView(new PurchaseCategoryView());
        storyboard.AddView(new HomeMenuOverlayView());
        storyboard.AddView(new SoundSettingsView());
        storyboard.AddView(new MyProfileView());
        storyboard.AddView(new EditMyProfileView());
        storyboard.AddView(new SelectRegionView());
        var agreement = storyboard.AddView(new UserAgreementOverlay());
        // The token is passed as a function, so the controller is looked up when registration asks
        // for it and not while the screens are being built.
        var register = storyboard.AddView(new RegisterGameView { HomeView = home, UserAgreementView = agreement, PushToken = () => scene.Get<PushNotificationController>().FirebaseToken });
        storyboard.AddView(new InstructionsOverlayView());
        storyboard.AddView(new FirstGameInfoPopupView());
        storyboard.AddView(new IntroView());
        var guests = storyboard.AddView(new HomeUnregisteredView
        {
            RegisterGameView = register,
            JoinGameOverlay = storyboard.AddView(new UnregisteredJoinGameOverlayView { UserAgreementView = agreement, ShowInstructions = scene.Get<HomeModel>().ShowInstructions }),
        });
        // The two views need each other: the home takes the registration view at its creation, so
        // the way back can be set only once both exist.
        register.BackView = guests;
        return guests;
    }
}
