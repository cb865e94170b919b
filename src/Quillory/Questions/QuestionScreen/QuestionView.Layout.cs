/*
 * Builds the node tree of the question screen: a top row, the genius beside the question card and
 * answer keys, and a bottom row for player, turn overlays and assists. The nodes are stored in
 * fields while the nested expressions are evaluated, and the view's other methods work on those
 * fields, so Layout has to run before any of them. Order counts within Layout too, as some nodes
 * are handed on right after they are made. The positions derive from a few shared heights and
 * gaps.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Online;
using Quillory.Rings;
using Quillory.Shell;

namespace Quillory.Questions;

public sealed partial class QuestionView
{
    private const float Edge = 34, Gap = 26;
    private const float TopHeight = 232, AnswersHeight = 384, BottomHeight = 180;
    /// <summary>
    /// The head token is 180 wide, so 206 leaves 26 between it and the name. Name and offset
    /// together take 1106 of the 1150 given to the player's row.
    /// </summary>
    private const float NameWidth = 900, BesideHead = 206;

    /// <summary>From this shape on there is room for the genius beside the question.</summary>
    private const float GeniusShape = 1.6f;

    private QuestionViewLayoutConstructor layoutConstructor = null!;
    private UIMicrophoneButton MicButton = null!;
    private IconButton ControllerViewSwitchingButton = null!;
    private CategoryBanner CategoryQuestionBanner = null!;
    private UIQuestionTimer questionTimer = null!;
    private GeniusStand genius = null!;
    private QuestionMedia questionImageRoot = null!;
    private Node imageSectionRoot = null!;
    private Node besideImage = null!;
    private Node questionPanel = null!;
    private Text Question = null!;
    private Text QuestionDebugInfo = null!;
    private UIAnswerRevealAnimations questionRevealAnimation = null!;
    private Grid answersGrid = null!;
    /// <summary>
    /// Empty until AnswerKeys has run, so loops over the answers do nothing before that, and a
    /// lookup finds no key.
    /// </summary>
    private UIAnswerButton[] Answers = [];
    private UIAnswerRevealAnimations[] answerRevealAnimations = [];
    private Particles sparks = null!;
    private Node PlayerOverlay = null!;
    private Node headToken = null!;
    private Image Head = null!;
    private Node playerNameMask = null!;
    private Text PlayerName = null!;
    private Row ringsRow = null!;
    private UIRings Rings = null!;
    private UIPointsTab uiPointsTab = null!;
    private TurnOverlay NextPlayerOverlay = null!;
    private TurnOverlay ContinueTurnOverlay = null!;
    private Node AssistsCanvasGroup = null!;
    private UIAssists uiAssists = null!;
    private UIRewardAnimation AssistRewardAnimation = null!;

    protected override Node Backdrop() => new NightSky();

    protected override Node Layout()
    {
        // Card() runs here and sets imageSectionRoot and besideImage, which the layout constructor
        // takes below; evaluated later, it would leave null to be passed. The insets keep clear of
        // the rows: 34 + 232 + 26 = 292 at the top and 34 + 180 + 26 = 240 at the bottom.
        var middle = new Row(Gap + 10,
            genius = new GeniusStand().Wide(440),
            new Column(Gap, Card(), AnswerKeys()).Grows())
            .Fill(0, Edge + TopHeight + Gap, 0, Edge + BottomHeight + Gap);
        return new Node(
            layoutConstructor = new QuestionViewLayoutConstructor(
                new Node(new Node(
                    TopRow().High(TopHeight).Across(1, y: -Edge),
                    middle,
                    BottomRow().High(BottomHeight).Across(0, y: Edge)).Fill(48, 0, 48, 0)),
                FitTo, imageSectionRoot, besideImage) { tabletRatio = QuestionMedia.Shape, phoneRatio = QuestionMedia.Shape, WidestMargin = 70 },
            AssistRewardAnimation = new UIRewardAnimation(),
            QuestionDebugInfo = new Text(Fonts.Small) { Wraps = false, IsPlain = true }.High(36).Across(0).Hidden());
    }

    /// <summary>
    /// The timer is a square of 232 centred 116 in from the right, so its edge meets the edge of
    /// the row.
    /// </summary>
    private Node TopRow() => new Node(
        new Row(20,
            new IconButton(Pictures.Icon("home"), "Home", ButtonHomeTapped),
            SettingsButton(),
            MicButton = new UIMicrophoneButton(),
            ControllerViewSwitchingButton = new IconButton(Pictures.Icon("devices"), "AnswerPad", ButtonControllerViewSwitchedTapped))
        { Align = Align.Start, Stretches = false }.Size(600, 140).At(0, 1, 12, -6),
        CategoryQuestionBanner = new CategoryBanner().CentredAt(0.5f, 0.5f),
        questionTimer = new UIQuestionTimer().Size(TopHeight, TopHeight).CentredAt(1, 0.5f, -TopHeight / 2));

    /// <summary>
    /// Holds two places for the picture: besideImage inside the paper, next to the text, and
    /// imageSectionRoot in a row of its own over the card. Both go to the layout constructor. The
    /// reveal animation gets the same 64 as the paper's corner radius, so the two values should
    /// change together.
    /// </summary>
    private Node Card() => new Node(
        questionPanel = new Box { Colour = Palette.Paper, Radius = 64, Shadow = new(Palette.Shadow, 44, 20) }.With(
            new Row(56,
                besideImage = new Node(),
                Question = new Text(Fonts.Question) { MinSize = 52, MaxSize = 122, Ellipsis = true }.Grows())
            { Padding = new(22, 22, 56, 22) },
            questionRevealAnimation = new UIAnswerRevealAnimations("Question", "QuestionReveal", 64)),
        // The picture is there before the paper slides in below it.
        new Row(0, imageSectionRoot = new Node()) { Padding = 22, Align = Align.Start }).Grows();

    private Node AnswerKeys()
    {
        // These letters are what CorrectAnswer, SelectedAnswer and the fifty-fifty list are
        // compared with, so they must match the question data.
        Answers = [.. "ABCD".Select(letter => new UIAnswerButton(letter.ToString()))];
        answerRevealAnimations = [.. Answers.Select(answer => new UIAnswerRevealAnimations(answer.ButtonName))];
        // Zip pairs keys and lights by position and drops whatever has no partner, so both arrays
        // need the same order and length. Each pair gets a node of its own, which ShowVerdict
        // reads as the key's parent to place the sparks.
        answersGrid = new Grid(2, [.. Answers.Zip(answerRevealAnimations, (answer, light) => new Node(answer, light))]) { Gap = new(Gap, Gap - 4) };
        // The sparks share a parent with the grid, so a cell's position can be used for them
        // nearly as it is. They take no taps, which keeps the keys beneath them usable.
        return new Node(answersGrid, sparks = new Particles(Sparks, 80) { TakesTaps = false }).High(AnswersHeight);
    }

    /// <summary>
    /// The player's row and both turn overlays have the same size and place, so an overlay can
    /// stand where the player was. Reveal picks which one slides in.
    /// </summary>
    private Node BottomRow() => new Node(
        PlayerOverlay = new Node(
            headToken = Token(Head = new Image().Size(150, 150)).At(0, 0.5f),
            playerNameMask = new Node(
                PlayerName = new Text(Fonts.Head) { Align = TextAlign.Left, MinSize = 44, MaxSize = Fonts.Head.Size, Wraps = false, Ellipsis = true, IsPlain = true }
                    .Size(NameWidth, 92).At(0, 0.5f)) { Clips = true }.Size(NameWidth, 92).At(0, 1, BesideHead, -4),
            ringsRow = new Row(34, Rings = new UIRings(70), uiPointsTab = new UIPointsTab()) { Align = Align.Start, Stretches = false }.Size(NameWidth, 80).At(0, 0, BesideHead, 4))
            .Size(1150, BottomHeight).At(0, 0.5f),
        NextPlayerOverlay = new TurnOverlay(Data.Constants.NEXT_PLAYERS_TURN, ButtonNextPlayerTapped).Size(1150, BottomHeight).At(0, 0.5f),
        ContinueTurnOverlay = new TurnOverlay(Data.Constants.NEXT_QUESTION, ButtonContinuePlayerTapped).Size(1150, BottomHeight).At(0, 0.5f),
        AssistsCanvasGroup = new Node(
            uiAssists = new UIAssists(ButtonTimeAssistTapped, ButtonSkipAssistTapped, ButtonFiftyFiftyAssistTapped).At(1, 0.5f, -12, 20)).Size(600, BottomHeight).At(1, 0.5f));

    /// <summary>The round place of a genius's head.</summary>
    internal static Node Token(Image head) => new Box { Colour = Palette.CardEdge, ColourBelow = Palette.Card, Radius = 90, Border = 6, BorderColour = Palette.White.WithAlpha(40) }.Size(180, 180).With(head);

    /// <summary>
    /// Particles start from the whole rectangle, which is why ShowVerdict first lays the node as a
    /// strip along the winning key and only then sets off the burst.
    /// </summary>
    private static readonly ParticleEffect Sparks = new()
    {
        Shapes = [ParticleShape.Glow, ParticleShape.Star, ParticleShape.Paper], Colours = [Palette.Right, Palette.White, new(0x9B, 0xFF, 0xDA), new(0xFF, 0xE9, 0xA8)],
        Size = (18, 40), Speed = (300, 1050), Life = (0.5f, 1.1f), Direction = 90, Spread = 62, Gravity = 1500, Drag = 0.3f, FromWholeRectangle = true,
    };
}
