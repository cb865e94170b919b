/*
 * Builds the screen of the setup wizard: four pages in one node, the genius with a speech bubble,
 * the header, the next key and a cover for the opening video. Layout calls one method per page,
 * and these assign the fields while they create the nodes. Arrange then places genius, bubble and
 * pages according to the window's shape; the other nodes keep the places that Layout gave them.
 * Small builders such as Card, Head and Why give the pages a common look.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Engine.Video;
using Quillory.Shell;

namespace Quillory.Setup;

public sealed partial class NewGameSetupView
{
    /// <summary>Wider windows have room for the genius beside the pages, others below them.</summary>
    private const float WideShape = 1.55f;

    /// <summary>
    /// All nodes below are null until Layout has run. Each is assigned within the expression that
    /// builds its page, so a page taken out of Layout would leave its fields null.
    /// </summary>
    private SetupHeader header = null!;
    private Node pages = null!, gameTypeState = null!, playersTypeState = null!, gameTimerState = null!, otherState = null!;
    private UIGameSetupButton standardGame = null!, pointsGame = null!, individualsGame = null!, teamsGame = null!;
    private VideoImage standardGameVideoPlayerImage = null!, pointsGameVideoPlayerImage = null!, videoRawImage = null!;
    private PlayersTypeDecoration individuals = null!, teams = null!;
    private Node sameGameRow = null!;
    private UISetupToggle turnTimerToggle = null!, bonusesToggle = null!;
    private UITurnTimerSlider turnTimeSlider = null!;
    private Label noTimer = null!;
    private UIGameDurationSlider gameDurationSlider = null!;
    private Node screenshotsCanvas = null!, standardBonuses = null!, pointsBonuses = null!;
    private GeniusPlace geniusRect = null!;
    private Node videoRoot = null!;
    private SpeechBubble speechBubble = null!;
    private NextButton buttonNext = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The video cover starts hidden and catches taps, so that the pages under it get none while it
    /// is shown. Its skip key appears only in development.
    /// </summary>
    protected override Node Layout() => new Node(
        geniusRect = new GeniusPlace(),
        header = new SetupHeader("Setup.GameType", ButtonBackTapped, ButtonHomeTapped, SettingsButton()),
        pages = new Node(GameTypePage(), PlayersTypePage(), TimerPage(), OtherPage()),
        speechBubble = new SpeechBubble(),
        buttonNext = new NextButton(ButtonNextTapped).At(1, 0, -80, 84),
        videoRoot = new NightSky { Name = "SetupVideo", CatchesTaps = true }.With(
            videoRawImage = new VideoImage { Fit = Fit.Cover },
            new IconButton(Pictures.Icon("skip-video"), "SkipVideo", SkipVideo) { IsShown = IsDevelopment }.At(1, 0, -84, 84)).Hidden());

    /// <summary>
    /// The two video images have no picture yet; PlayPreview loads a clip into each and fades it
    /// in.
    /// </summary>
    private Node GameTypePage() => gameTypeState = new Column(40,
        new Row(56,
            (standardGame = new UIGameSetupButton(TooltipConstants.STANDARD_GAME, "Setup.StandardWhy", new Preview(standardGameVideoPlayerImage = new VideoImage()),
                () => ShowTooltip(TooltipConstants.STANDARD_GAME, TooltipConstants.STANDARD_GAME_TIP))).Grows(),
            (pointsGame = new UIGameSetupButton(TooltipConstants.POINTS_GAME, "Setup.PointsWhy", new Preview(pointsGameVideoPlayerImage = new VideoImage()), ShowPointsTooltip)).Grows()).Grows(),
        sameGameRow = new Row(24,
            new PushButton("Setup.SameGame", ButtonSameGameTapped, ButtonLook.Quiet, Pictures.Icon("replay")).Size(760, 124),
            Help("SameGame?", () => ShowTooltip(TooltipConstants.LOAD_STORED_SETUP, TooltipConstants.LOAD_STORED_SETUP_TIP)))
            { Stretches = false }.High(124));

    /// <summary>
    /// Both help keys open the same tip, as it concerns the choice between individuals and teams,
    /// not one of them.
    /// </summary>
    private Node PlayersTypePage() => playersTypeState = new Row(56,
        (individualsGame = new UIGameSetupButton("Setup.Individuals", "Setup.IndividualsWhy", Sky(individuals = new PlayersTypeDecoration(
            (CharacterData.CharacterName.Pasko, 0.17f, 0.74f), (CharacterData.CharacterName.Zelvina, 0.49f, 0.74f), (CharacterData.CharacterName.Fennick, 0.82f, 0.74f))),
            ShowPlayersTooltip)).Grows(),
        (teamsGame = new UIGameSetupButton("Setup.Teams", "Setup.TeamsWhy", Sky(teams = new PlayersTypeDecoration(
            (CharacterData.CharacterName.Brastow, 0.19f, 0.8f), (CharacterData.CharacterName.Lunor, 0.81f, 0.8f),
            (CharacterData.CharacterName.Mirelda, 0.36f, 0.72f), (CharacterData.CharacterName.Quenby, 0.64f, 0.72f))),
            ShowPlayersTooltip)).Grows());

    /// <summary>
    /// Takes its colours from Preview, so these pictures have the same background as those of the
    /// game types.
    /// </summary>
    private static Box Sky(Node scene) => new Box { Colour = Preview.Above, ColourBelow = Preview.Below }.With(scene);

    /// <summary>
    /// The label and the slider fill the same space, so whatever switches the timer must show one
    /// and hide the other.
    /// </summary>
    private Node TimerPage() => gameTimerState = Card(
        Head(TooltipConstants.TURN_TIME, turnTimerToggle = new UISetupToggle("TurnTimer"), () => ShowTooltip(TooltipConstants.TURN_TIME, TooltipConstants.TURN_TIME_TIP)),
        new Node(
            noTimer = new Label(Fonts.PaperHead, "Setup.NoTimer") { MaxLines = 3, MinSize = 44, MaxSize = 72, Colour = Palette.InkSoft }.Fill(80, 0, 80),
            turnTimeSlider = new UITurnTimerSlider().Fill(60, 0, 60)).Grows(),
        Why("Setup.TimerWhy"));

    /// <summary>
    /// The duration's tip is chosen when the key is tapped, not when the page is built, so it
    /// follows a game type that was changed in between. The two lists of bonuses share one node and
    /// must likewise not be visible together.
    /// </summary>
    private Node OtherPage() => otherState = new Row(56,
        Card(
            Head(TooltipConstants.GAME_DURATION, null, () => ShowTooltip(TooltipConstants.GAME_DURATION, Setup.GameType == Game.Type.Standard
                ? TooltipConstants.GAME_DURATION_STANDARD_TIP : TooltipConstants.GAME_DURATION_POINTS_TIP)),
            (gameDurationSlider = new UIGameDurationSlider()).Grows(),
            Why("Setup.DurationWhy")).Grows(),
        Card(
            Head(TooltipConstants.BONUSES, bonusesToggle = new UISetupToggle("Bonuses", hasWord: false), () => ShowTooltip(TooltipConstants.BONUSES, TooltipConstants.BONUSES_TIP)),
            (screenshotsCanvas = new Node(
                standardBonuses = Bonuses(("random", "Bonus.SpinWheel"), ("bomb", "Bonus.QuizBomb"), ("hole", "Bonus.Pitfall")),
                pointsBonuses = Bonuses(("coins", "Bonus.PointsGrab"), ("ticket", "Bonus.Jackpot"), ("hole", "Bonus.Pitfall")))).Grows(),
            Why("Setup.BonusesWhy")).Grows());

    private static Box Card(params ReadOnlySpan<Node> content) => new Box { Colour = Palette.Paper, Radius = 56, Shadow = new(Palette.Shadow, 44, 22), CatchesTaps = true }
        .With(new Column(10, content) { Padding = new(52, 36, 52, 40) });

    /// <summary>
    /// Without a toggle the row has only the title and the help key. The title takes the spare
    /// width, which pushes the others to the right edge.
    /// </summary>
    private Row Head(string term, Node? toggle, Action showTooltip)
    {
        var row = new Row(20, new Label(Fonts.PaperHead, term) { Align = TextAlign.Left, MaxLines = 1, MinSize = 40, MaxSize = 72 }.Grows()) { Stretches = false }.High(124);
        if (toggle is not null)
            row.Add(toggle);
        // The key is named after the term, so two heads with one term would have keys of the same
        // name.
        row.Add(Help(term + "?", showTooltip));
        return row;
    }

    private static Label Why(string term) => new Label(Fonts.PaperText, term) { MaxLines = 2, MinSize = 32, MaxSize = 46, Colour = Palette.InkSoft }.High(110);

    private static HelpButton Help(string name, Action showTooltip) => new(name, showTooltip);

    /// <summary>
    /// Makes one row of icon and words per entry, in the given order. Three rows of 132 with gaps
    /// of 26 need 3 * 132 + 2 * 26 = 448 units of height.
    /// </summary>
    private Node Bonuses(params ReadOnlySpan<(string Icon, string Term)> games)
    {
        var list = new Column(26);
        foreach (var (icon, term) in games)
            list.Add(new Row(28,
                new Box { Colour = Palette.AccentLight, ColourBelow = Palette.Accent, Radius = 36 }.Size(132, 132).With(
                    new Image(Pictures.Icon(icon)) { Tint = Palette.White }.Size(84, 84)),
                new Label(Fonts.PaperText, term) { Align = TextAlign.Left, MaxLines = 2, MinSize = 36, MaxSize = 56 }.Grows()) { Padding = new(30, 0) }.High(132));
        return list;
    }

    /// <summary>
    /// Both branches set the same three nodes, so a window that changes its shape keeps nothing of
    /// the earlier arrangement. A node placed in only one branch would stay where it was.
    /// </summary>
    protected override void Arrange()
    {
        // A 16:9 window has 1.78 and is wide, a 4:3 one has 1.33 and isn't; exactly 1.55 isn't
        // either.
        var isWide = Width / Height > WideShape;
        speechBubble.SpeaksFromBelow = isWide;
        if (isWide)
        {
            // The genius's column takes 22.5% of the width within limits: 2000 gives 450, raised
            // to 560; 3000 gives 675; 4000 gives 900, cut to 740.
            var host = Math.Clamp(Width * 0.225f, 560, 740);
            geniusRect.Size(host - 60, 860).At(0, 0, 70, 40);
            speechBubble.Size(host - 40, 330).At(0, 1, 70, -SetupHeader.Depth - 30);
            // The bubble ends at 70 + host - 40 = host + 30, so the pages start 80 units to its
            // right.
            pages.Fill(host + 110, SetupHeader.Depth + 10, 80, 310);
        }
        else
        {
            // The genius spans 60 to 400 and the bubble starts at 440; the tail at its left, 58
            // long, bridges the 40 between them.
            geniusRect.Size(340, 404).At(0, 0, 60, 28);
            speechBubble.Size(900, 210).At(0, 0, 440, 84);
            // The genius stands 28 above the bottom and is 404 high, so it reaches 432; an inset
            // of 470 keeps the pages clear of it.
            pages.Fill(80, SetupHeader.Depth + 10, 80, 470);
        }
    }
}
