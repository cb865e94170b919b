/*
 * Gives the home screens their shared frame: tab menu, header buttons, navigation and the answers
 * to events of the models. A derived screen calls Menu, and Header if it wants one, while it
 * builds its layout; ViewWillAppear then fills the menu and subscribes through Hear. Tab taps,
 * links and visits to settings or profile pass through AskToLeave, which a screen can override to
 * hold its user back. Moves to other views end in one of two segues, one for changing screens and
 * one for presenting on top. Follow turns a link into an action, or into null if there is nothing
 * to open.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Base of the screens that the tab menu reaches. They put <see cref="Menu"/> and <see cref="Header"/> into their layout.</summary>
public abstract class HomeBaseView : UIView
{
    /// <summary>What the menu covers at the foot of the screen.</summary>
    protected const float MenuDepth = 214;

    /// <summary>What title and buttons take at its head.</summary>
    protected const float HeaderDepth = 212;

    private readonly UISegue segueToTab, segueToOverlay;
    /// <summary>
    /// Null until Layout has called Menu. ViewWillAppear relies on it, so a derived screen can't
    /// leave the menu out, whereas the inbox button below may stay null.
    /// </summary>
    private UITabMenu? tabMenu;
    private UIButtonInbox? buttonInbox;

    protected HomeBaseView()
    {
        segueToTab = new UISegue(this);
        segueToOverlay = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
    }

    /// <summary>The tab under which this screen stands.</summary>
    protected abstract TabMenu.Tab Tab { get; }

    /// <summary>
    /// Term and icon for each tab that can stand in the menu. Other values throw, so a new key in
    /// HomeTabs needs its line here as well.
    /// </summary>
    private static (string Term, string Icon) CaptionOf(TabMenu.Tab tab) => tab switch
    {
        TabMenu.Tab.HOME => ("Home.Home", "home"),
        TabMenu.Tab.GENIUSES => ("Home.Geniuses", "character"),
        TabMenu.Tab.PLAYERS => ("Home.Players", "players"),
        TabMenu.Tab.WAYS_TO_PLAY => ("Home.WaysToPlay", "devices"),
        TabMenu.Tab.SHOP => ("Home.Shop", "categories"),
        _ => throw new ArgumentOutOfRangeException(nameof(tab), tab, "The menu has no such tab."),
    };

    /// <param name="beside">Room for buttons on either side.</param>
    protected static Label Title(string term, float beside = 360) =>
        new Label(Fonts.Title, term) { MaxLines = 1, MinSize = 52, MaxSize = Fonts.Title.Size }.High(HeaderDepth).Across(1, beside, beside);

    protected UITabMenu Menu()
    {
        // The keys are sorted because a dictionary promises no order; the menu thus follows the
        // order of the enum's values. In a scene without HomeTabs the menu has this screen's own
        // tab alone.
        var tabs = Scene.Find<HomeTabs>()?.Keys.Order().ToList() ?? [Tab];
        tabMenu = new UITabMenu(Tab, [.. tabs.Select(tab => new UITabMenuButton(tab, CaptionOf(tab).Term, Pictures.Icon(CaptionOf(tab).Icon)))]);
        // The width grows with the tabs: 48 + 5 * 340 = 1748 for five, 728 for two.
        return tabMenu.Size(48 + tabs.Count * 340, 170).At(0.5f, 0, 0, 32);
    }

    /// <param name="more">What the screen has beside the menu.</param>
    protected UIHeaderButtons Header(params ReadOnlySpan<Node> more)
    {
        // Kept in a field so that OnInboxUpdated can change its state later. The screen's own
        // nodes come before the inbox and menu buttons in the row.
        buttonInbox = new UIButtonInbox(ButtonInboxTapped);
        return new UIHeaderButtons([.. more, buttonInbox, new IconButton(Pictures.Icon("menu"), "Menu", ButtonHamburgerTapped)]).High(128).Across(1, 64, 64, -44);
    }

    public void ButtonInboxTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        OnInboxSelected();
    }

    public void ButtonHamburgerTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        ShowOnTop<HomeMenuOverlayView>();
    }

    private MessagesModel Messages => Scene.Get<MessagesModel>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Needs the menu that Layout has made, and comes before the subscription to its taps.
        tabMenu!.Init(isRegistered: true);
        // Held in locals so that the adding and the removing lambda of each pair act on the same
        // object.
        var (menu, categories, instructions, videos) = (tabMenu, Scene.Get<CategoriesModel>(), Scene.Get<InstructionsModel>(), Scene.Get<VideoModel>());
        var (settings, registration) = (Scene.Get<SettingsModel>(), Scene.Get<GameRegistrationModel>());
        // Each handler goes to Hear with both its subscription and its removal. A new event needs
        // both halves, on the same event, or the handler would outlive the visit.
        Hear(ButtonTapMenuTapped, heard => menu.OnTapMenuTapped += heard, heard => menu.OnTapMenuTapped -= heard);
        Hear(ShowItem, heard => categories.OnSelectCategoryToPurchase += heard, heard => categories.OnSelectCategoryToPurchase -= heard);
        Hear(OnSelectCategoryToPurchaseError, heard => categories.OnSelectCategoryToPurchaseError += heard, heard => categories.OnSelectCategoryToPurchaseError -= heard);
        Hear(OnShowSoundSettings, heard => settings.OnShowSoundSettings += heard, heard => settings.OnShowSoundSettings -= heard);
        Hear(OnShowMyProfile, heard => registration.OnShowMyProfile += heard, heard => registration.OnShowMyProfile -= heard);
        Hear(OnInboxSelected, heard => Messages.OnInboxSelected += heard, heard => Messages.OnInboxSelected -= heard);
        Hear(OnMessageSelected, heard => Messages.OnMessageSelected += heard, heard => Messages.OnMessageSelected -= heard);
        Hear(OnSelected, heard => Messages.OnActionLink += heard, heard => Messages.OnActionLink -= heard);
        Hear(OnMessageDeleted, heard => Messages.OnMessageDeleted += heard, heard => Messages.OnMessageDeleted -= heard);
        Hear(OnInboxUpdated, heard => Messages.OnInboxUpdated += heard, heard => Messages.OnInboxUpdated -= heard);
        // The event tells only of later changes, so the button is set once by hand for what the
        // inbox holds already.
        OnInboxUpdated();
        Hear(OnCloseVideoPlayer, heard => videos.OnCloseVideoPlayer += heard, heard => videos.OnCloseVideoPlayer -= heard);
        Hear(OnShowHowToPlayOverlay, heard => instructions.OnShowHowToPlayOverlay += heard, heard => instructions.OnShowHowToPlayOverlay -= heard);
        Hear(OnViewInstructionsSelected, heard => instructions.OnViewInstructionsSelected += heard, heard => instructions.OnViewInstructionsSelected -= heard);
    }

    /// <summary>
    /// Serves the header button, the model's event and the way back from a deleted message or a
    /// declined link; an override changes all of these.
    /// </summary>
    protected virtual void OnInboxSelected() => ShowOnTop<InboxView>();
    private void OnMessageSelected() => ShowOnTop<MessageView>();
    private void OnInboxUpdated() => buttonInbox?.SetState(Messages.HasUnreadMessage);

    private void OnMessageDeleted()
    {
        // The deleted message leads back to the list, but an emptied inbox isn't opened again.
        if (Messages.HasMessages)
            OnInboxSelected();
    }

    /// <summary>What was chosen of the catalogue.</summary>
    protected void ShowItem() => ShowOnTop<PurchaseCategoryView>();

    /// <summary>
    /// Logs the id for the maintainer, tells the user in general terms and moves to the shop, where
    /// something else can be chosen.
    /// </summary>
    private void OnSelectCategoryToPurchaseError(int categoryId)
    {
        Scene.Log.Warning($"Unable to find category with id = {categoryId}");
        Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.CATEGORY_NOT_AVAILABLE_ERROR);
        MoveTo<ShopView>();
    }

    /// <summary>Every way out of the screen comes by here: one with something unsaved asks first.</summary>
    /// <param name="stay">What to go back to instead.</param>
    protected virtual void AskToLeave(Action leave, Action? stay = null) => leave();

    private void OnShowSoundSettings() => VisitFromHere<SoundSettingsView>();
    private void OnShowMyProfile() => VisitFromHere<MyProfileView>();

    private void VisitFromHere<T>() where T : UIView => AskToLeave(() =>
    {
        // Set inside the callback, not before the question: if the user stays, the former back
        // view must remain as it was.
        Scene.Get<HomeModel>().SetBackView(this);
        MoveTo<T>();
    });

    /// <summary>To the screen from which this one was visited.</summary>
    protected void GoBack()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // BackView is null if no visit has been recorded; the home tab then serves as the way
        // back.
        segueToTab.Perform(Scene.Get<HomeModel>().BackView ?? Scene.Get<HomeTabs>()[TabMenu.Tab.HOME]);
    }

    /// <summary>Whoever has seen one video may want the next.</summary>
    private void OnCloseVideoPlayer()
    {
        // Without a configuration the comparison with null is false and nothing opens. With a
        // count of 1 there is no next video, so it takes at least 2.
        if (GlobalConfigModel.GlobalConfig?.HowToPlayConfig.Count > 1)
            OnShowHowToPlayOverlay();
    }

    private void OnShowHowToPlayOverlay() => ShowOnTop<HowToPlayOverlayView>();
    private void OnViewInstructionsSelected(int page) => MoveTo<RulesView>();

    protected void MoveTo<T>() where T : UIView => segueToTab.Perform(Scene.Get<T>());
    protected void ShowOnTop<T>() where T : UIView => segueToOverlay.Perform(Scene.Get<T>());

    private void ButtonTapMenuTapped(TabMenu.Tab tab)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        AskToLeave(() => GoTo(tab));
    }

    /// <summary>
    /// Goes at once, without AskToLeave; a caller that has to ask wraps it, as ButtonTapMenuTapped
    /// does. The indexer throws for a tab that HomeTabs doesn't hold.
    /// </summary>
    protected void GoTo(TabMenu.Tab tab) => segueToTab.Perform(Scene.Get<HomeTabs>()[tab]);

    // Links of adverts and messages

    /// <summary>Where a link leads; nowhere for one that the app doesn't know.</summary>
    protected virtual Action? Follow(string link)
    {
        const string category = "app://shopCategory?id=", video = "app://video?id=", instructions = "app://instructionsView?page=";
        var address = link.Trim();
        // Web addresses are tried first; what WebLinks doesn't accept is compared with the app's
        // own links.
        if (WebLinks.AddressOf(address) is { } page)
            return () => WebLinks.Open(Scene, page);
        if (address.StartsWith(category, StringComparison.Ordinal))
            return int.TryParse(address[category.Length..], CultureInfo.InvariantCulture, out var id) ? () => Scene.Get<CategoriesController>().SelectCategoryToPurchase(id) : null;
        // The id isn't checked here, so the link counts as known; ShowInstructionVideo tells the
        // user if there is no video for it.
        if (address.StartsWith(video, StringComparison.Ordinal))
            return () => ShowInstructionVideo(address[video.Length..]);
        if (address.StartsWith(instructions, StringComparison.Ordinal))
            return int.TryParse(address[instructions.Length..], CultureInfo.InvariantCulture, out var number) ? () => Instructions.ViewInstructions(number) : null;
        // Whole links only, compared exactly. An arm whose condition fails, for example because no
        // configuration has been loaded, falls through to null, so the link is treated as unknown
        // instead of opening an empty view.
        return address switch
        {
            "config://whatsNewConfig" when WebLinks.AddressOf(GlobalConfigModel.GlobalConfig?.WhatsNewConfig.Url) is { } news => () => WebLinks.Open(Scene, news),
            "app://storyVideoView" when GlobalConfigModel.GlobalConfig?.IntroConfig.Video is { Length: > 0 } => ShowOnTop<IntroView>,
            "app://shopView" or "app://shopView-onSale" => MoveTo<ShopView>,
            "app://rulesView" => MoveTo<RulesView>,
            "app://videosView" when GlobalConfigModel.GlobalConfig?.HowToPlayConfig.Count > 0 => Instructions.ShowHowToPlayOverlay,
            "app://instructionsView" => () => Instructions.ViewInstructions(0),
            _ => null,
        };
    }

    private InstructionsController Instructions => Scene.Get<InstructionsController>();

    /// <summary>
    /// Follow only returns the action, so an unknown link is logged without bothering the user with
    /// a question. For a known one, AskToLeave gets the inbox as the place to go back to if the
    /// user decides to stay.
    /// </summary>
    public virtual void OnSelected(string link)
    {
        Scene.Log.Information($"Will launch link {link}");
        if (Follow(link) is { } go)
            AskToLeave(go, OnInboxSelected);
        else
            Scene.Log.Information($"Target {link} not implemented");
    }

    public void ShowInstructionVideo(string id)
    {
        Scene.Log.Information($"Showing video with id: {id}");
        PlaySound(Constants.SFX_BUTTONTAP);
        // A null path means that there is nothing to play, and the alert takes the place of the
        // player.
        if (Scene.Get<VideoModel>().GetInstructionsVideoPath(id) is { } path)
            Scene.Get<VideoPlayerView>().ShowVideo(id, path);
        else
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_VIDEO_UNAVAILABLE);
    }
}
