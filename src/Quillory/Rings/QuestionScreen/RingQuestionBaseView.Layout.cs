using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

public abstract partial class RingQuestionBaseView
{
    private const float Edge = 34, Side = 48, Gap = 26;
    private const float TopHeight = 232, QuestionHeight = 236, BottomHeight = 180, BesideHead = 206;

    /// <summary>From this shape on there is room for the genius beside the question.</summary>
    private const float GeniusShape = 1.6f;

    private UIMicrophoneButton MicButton = null!;
    private UIQuestionRing ring = null!;
    private Text titleText = null!, hint = null!, question = null!, QuestionDebugInfo = null!;
    private UIPointsTab uiPointsTab = null!;
    private UIQuestionTimer questionTimer = null!;
    private GeniusStand genius = null!;
    private Node mainCanvasGroup = null!;
    private UIAnswerRevealAnimations questionRevealAnimation = null!;
    private Image head = null!;
    private Text playerName = null!;
    private Node assistsCanvasGroup = null!;
    private UIAssists uiAssists = null!;

    /// <summary>The submit button; it also tells how it went.</summary>
    protected UIRingLockInButtonAnimation lockInButton { get; private set; } = null!;

    /// <summary>The rings of the side whose turn it is.</summary>
    protected UIRings footerRings { get; private set; } = null!;

    protected UIRewardAnimation AssistRewardAnimation { get; private set; } = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>What the kind asks with; it gets all the room below the question.</summary>
    protected abstract Node AnswerArea();

    protected override Node Layout() => new Node(
        new Node(
            TopRow().High(TopHeight).Across(1, y: -Edge),
            new Row(Gap + 10,
                genius = new GeniusStand().Wide(440),
                mainCanvasGroup = new Column(Gap, Card(), AnswerArea().Grows()).Grows())
                .Fill(0, Edge + TopHeight + Gap, 0, Edge + BottomHeight + Gap),
            BottomRow().High(BottomHeight).Across(0, y: Edge)).Fill(Side, 0, Side, 0),
        AssistRewardAnimation = new UIRewardAnimation(),
        QuestionDebugInfo = new Text(Fonts.Small) { Wraps = false, IsPlain = true }.High(36).Across(0).Hidden());

    private Node TopRow()
    {
        var icons = Scene.Get<PictureLibrary>();
        return new Node(
            new Row(20,
                new IconButton(icons.Icon("home"), "Home", ButtonHomeTapped),
                SettingsButton(),
                MicButton = new UIMicrophoneButton())
            { Align = Align.Start, Stretches = false }.Size(440, 140).At(0, 1, 12, -6),
            new Row(36,
                ring = new UIQuestionRing().Size(216, 216),
                new Column(6,
                    titleText = new Text(Fonts.Title) { MinSize = 60, MaxSize = 104, Wraps = false, Align = TextAlign.Left },
                    new Row(28, hint = new Text(Fonts.Label) { Wraps = false, Colour = Palette.Soft }, uiPointsTab = new UIPointsTab()) { Align = Align.Start, Stretches = false }))
            { Stretches = false }.Fill(440, 0, TopHeight + 10, 0),
            questionTimer = new UIQuestionTimer().Size(TopHeight, TopHeight).CentredAt(1, 0.5f, -TopHeight / 2));
    }

    private Node Card() => new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 44, 20) }.High(QuestionHeight).With(
        question = new Text(Fonts.Question) { MinSize = 48, MaxSize = 96, MaxLines = 3, Ellipsis = true }.Fill(64, 18, 64, 18),
        questionRevealAnimation = new UIAnswerRevealAnimations("Question", "QuestionReveal", 64));

    private Node BottomRow() => new Row(40,
        new Node(
            QuestionView.Token(head = new Image().Size(150, 150)).At(0, 0.5f),
            playerName = new Text(Fonts.Head) { Align = TextAlign.Left, MinSize = 40, MaxSize = 76, Wraps = false, Ellipsis = true, IsPlain = true }.High(92).Across(1, BesideHead, 0, -4),
            new Row(0, footerRings = new UIRings(66)) { Align = Align.Start, Stretches = false }.High(76).Across(0, BesideHead, 0, 8)).High(BottomHeight).Grows(),
        lockInButton = new UIRingLockInButtonAnimation(ButtonSubmitTapped),
        assistsCanvasGroup = new Node(
            uiAssists = new UIAssists(ButtonExtraTimeAssistTapped, ButtonSkipAssistTapped, ButtonFiftyFiftyAssistTapped).At(1, 0.5f, -12, 20)).Size(540, BottomHeight))
    { Stretches = false };

    protected override void Arrange()
    {
        genius.IsShown = Width / Height >= GeniusShape;
        if (IsVisible && Player is { } player)
            genius.Show(player.CharacterName);
    }
}
