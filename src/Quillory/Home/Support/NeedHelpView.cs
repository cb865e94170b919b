/*
 * Offers three ways to help: the web page, the instructions and the form for writing. The help
 * page is opened by whichever comes first, the end of sending a report about this device or a time
 * limit. The other two buttons and the home button go through Go, which plays the sound and then
 * moves on. Button texts are set by LocalisedButtons, when the view appears and after each change
 * of language.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Setup;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Where help is to be found.</summary>
public sealed class NeedHelpView : HomeBaseView
{
    private const float KeyWidth = 900, KeyHeight = 220;

    /// <summary>Seconds that the help page waits for the report about this device.</summary>
    private const float LongestWait = 5;

    private GeniusPlace genius = null!;
    private PushButton supportCenterButton = null!, viewInstructionsButton = null!;

    protected override TabMenu.Tab Tab => TabMenu.Tab.NONE;

    private SettingsModel Settings => Scene.Get<SettingsModel>();

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout() => new Node(
        Title("Support.Title", beside: 560),
        new Row(90,
            genius = new GeniusPlace().Size(700, 1040),
            new Column(48,
                supportCenterButton = new PushButton(Constants.TERM_HELP_CENTRE, ButtonSupportTapped, icon: Pictures.Icon("support")).Size(KeyWidth, KeyHeight),
                viewInstructionsButton = new PushButton("VIEW INSTRUCTIONS", ButtonInstructionsTapped, ButtonLook.Paper, Pictures.Icon("rules")).Size(KeyWidth, KeyHeight),
                new PushButton("Support.Write", ButtonWriteTapped, ButtonLook.Quiet, Pictures.Icon("edit")).Size(KeyWidth, KeyHeight)).Wide(KeyWidth)) { Stretches = false }.Fill(64, HeaderDepth, 64, MenuDepth + 32),
        new IconButton(Pictures.Icon("home"), "Home", ButtonHomeTapped).At(0, 1, 64, -44),
        Header(),
        Menu());

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // The view stays open while the language changes, so its texts have to follow.
        Hear(OnLanguageUpdated, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);
        // PreventOrphans works with the text node itself, so the texts wait until the end of the
        // frame.
        AtEndOfFrame(LocalisedButtons);
        genius.Place(CharacterData.CharacterName.Mirelda);
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        // The figure is placed on each appearance and let go here; it is null if the layout was
        // never built.
        genius?.Release();
    }

    private void OnLanguageUpdated(string region) => AtEndOfFrame(LocalisedButtons);

    private void LocalisedButtons()
    {
        var texts = Scene.Get<Engine.Files.Localisation>();
        // The Italian name is one that isn't to be broken anew.
        var help = texts.Text(Constants.TERM_HELP_CENTRE);
        // The other languages get line breaks suited to this button. They are worked out from the
        // plain translation each time, never from a text that already has breaks.
        supportCenterButton.Text!.Value = Settings.SelectedLanguage == "IT" ? help : TextUtils.PreventOrphans(help, supportCenterButton.Text);
        viewInstructionsButton.Text!.Value = TextUtils.PreventOrphans(texts.Text("VIEW INSTRUCTIONS"), viewInstructionsButton.Text);
    }

    /// <summary>Whoever helps there finds this device's report; the page opens without it, too.</summary>
    public void ButtonSupportTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<LoadingView>().Show();
        // Shared by the two callers of OpenPage. If the report is done after 2 seconds, the page
        // opens then, and the timer finds this true at 5 and does nothing; without an answer the
        // timer opens it.
        var isOpened = false;
        // Started before the report, so the limit holds however long sending takes.
        After(LongestWait, OpenPage);
        // Life.While ties the answer to this view's life, so that a late one doesn't open a page
        // for a view that is gone.
        SendIssueReport(Life.While(OpenPage));

        void OpenPage()
        {
            if (isOpened)
                return;
            isOpened = true;
            WebLinks.Open(Scene, Settings.GetHelpUrl());
            // Hidden only here, which is why OpenPage has to be reached even when the report
            // fails.
            Scene.Get<LoadingView>().Hide();
        }
    }

    /// <summary>
    /// Takes the sender from the registered account, as nothing is typed in here. onComplete is
    /// what opens the page.
    /// </summary>
    private void SendIssueReport(Action onComplete)
    {
        var account = Scene.Get<GameRegistrationModel>();
        var report = new UserReport { Summary = "Help page opened" };
        report.SetSender(account.UserId, account.User.Email, account.User.FirstName, account.User.LastName);
        Scene.Get<UserReporting>().Send(report, onComplete);
    }

    public void ButtonInstructionsTapped() => Go(MoveTo<RulesView>);
    public void ButtonWriteTapped() => Go(MoveTo<SupportView>);
    public void ButtonHomeTapped() => Go(() => GoTo(TabMenu.Tab.HOME));

    /// <summary>
    /// The sound comes first, because the move may take this view away.
    /// </summary>
    private void Go(Action move)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        move();
    }
}
