/*
 * Builds the node tree of the answer pad: a top bar with buttons, a prompt and the timer, the grid
 * of answer keys, and a footer with the player, the points and the assists. Layout stores the
 * nodes in fields while it creates them, so the turn logic can use them only after it has run.
 */
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Remote;

public sealed partial class ControllerView
{
    private const float Edge = 40, Gap = 30, TopHeight = 190;

    private IconButton controllerViewButton = null!;
    private UIQuestionTimer questionTimer = null!;
    private UIControllerViewAnswerButton[] answerButtons = [];
    private UIUserFooter userFooter = null!;
    private UIPointsTab uiPointsTab = null!;
    private Node assistsGroup = null!;
    private UIAssists uiAssists = null!;
    private UIRewardAnimation assistRewardAnimation = null!;

    protected override Node Backdrop() => new NightSky();

    /// <summary>
    /// The keys fill what the two bars leave. Their top inset is Edge + TopHeight + Gap = 40 + 190
    /// + 30 = 260, and the bottom one adds UIUserFooter.Depth in the same way, so a bar that
    /// changes its height moves the keys with it.
    /// </summary>
    protected override Node Layout() => new Node(
        new Node(
            new Row(20,
                new IconButton(Pictures.Icon("home"), "Home", ButtonHomeTapped),
                SettingsButton(),
                controllerViewButton = new IconButton(Pictures.Icon("television"), "QuestionScreen", ButtonControllerViewSwitchedTapped))
                { Align = Align.Start, Stretches = false }.Size(460, TopHeight).At(0, 0.5f),
            new Label(Fonts.Head, "Online.LookAtHost") { MaxLines = 2, MinSize = 44, MaxSize = Fonts.Head.Size }.Fill(460, 0, 460, 0),
            questionTimer = new UIQuestionTimer().Size(TopHeight, TopHeight).CentredAt(1, 0.5f, -TopHeight / 2)).High(TopHeight).Across(1, Edge + 8, Edge + 8, -Edge),
        Keys().Fill(Edge, Edge + TopHeight + Gap, Edge, Edge + UIUserFooter.Depth + Gap),
        new Node(
            userFooter = new UIUserFooter().Fill(0, 0, 640, 0),
            uiPointsTab = new UIPointsTab().High(80).Size(260, 80).At(1, 0.5f, -570),
            assistsGroup = new Node(
                uiAssists = new UIAssists(ButtonTimeAssistTapped, ButtonSkipAssistTapped, ButtonFiftyFiftyAssistTapped).At(1, 0.5f, 0, 20)).Size(560, UIUserFooter.Depth).At(1, 0.5f))
            .High(UIUserFooter.Depth).Across(0, Edge + 8, Edge + 8, Edge),
        assistRewardAnimation = new UIRewardAnimation());

    /// <summary>In the places that the answers have on the big screen.</summary>
    private Grid Keys()
    {
        // Each letter is also the name by which a key is compared with the submitted and the
        // correct answer, so it has to match the question data.
        answerButtons = [.. "ABCD".Select(letter => new UIControllerViewAnswerButton(letter.ToString()))];
        return new Grid(2, answerButtons) { Gap = new(Gap, Gap) };
    }
}
