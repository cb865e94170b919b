/*
 * Builds the node tree of the question screen: timer, question card, four answer keys, logo and
 * the overlay for a lost game. Field calls Card and AnswerKeys, which store their nodes in fields
 * that the rest of the view fills, animates and hides later. Those fields are null or empty until
 * Field has run.
 */
using Quillory.Engine.Nodes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Finale;

public sealed partial class GoldenQuestionView
{
    /// <summary>
    /// The card keeps 430 + 26 + 34 = 490 free below it: the answers, the gap and the margin.
    /// </summary>
    private const float Edge = 34, Gap = 26, AnswersHeight = 430;

    private UIQuestionTimer questionTimer = null!;
    private Node questionPanel = null!, besideImage = null!, imageSectionRoot = null!;
    private Row questionRow = null!;
    private Text question = null!;
    private UIAnswerRevealAnimations questionRevealAnimation = null!;
    private UIAnswerButton[] answers = [];
    private UIAnswerRevealAnimations[] answerRevealAnimations = [];
    private Grid answersGrid = null!;
    private GoldenEnd loseOverlay = null!;

    /// <summary>
    /// Arguments are worked out from left to right, so Card has set imageSectionRoot and
    /// besideImage before they are passed on at the end. Moved ahead of it, they would still be
    /// null.
    /// </summary>
    protected override Node Field() => new Node(
        new QuestionViewLayoutConstructor(
            new Node(new Node(
                questionTimer = new UIQuestionTimer { GoldenQuestionTimer = true, DefaultColour = GoldLook.Gold }.Size(232, 232).CentredAt(1, 1, -116, -150),
                Card().Fill(0, HeadHeight + Edge, 0, AnswersHeight + Gap + Edge),
                AnswerKeys().High(AnswersHeight).Across(0, y: Edge)).Fill(48, 0, 48, 0)),
            null, imageSectionRoot, besideImage) { tabletRatio = QuestionMedia.Shape, phoneRatio = QuestionMedia.Shape, WidestMargin = 70 },
        Logo.Size(520, 243).CentredAt(0.5f, 1, 40, -146),
        loseOverlay = new GoldenEnd("Golden.NoLuck", ButtonPlayAgainTapped).High(212).Across(1, 520, 60, -36));

    /// <summary>
    /// The picture's place lies outside questionPanel, so the panel's animation doesn't carry it
    /// along; besideImage is an empty node in the question's row.
    /// </summary>
    private Node Card() => new Node(
        questionPanel = new Box { Colour = Palette.Paper, Radius = 64, Border = 8, BorderColour = GoldLook.Gold, Shadow = new(Palette.Shadow, 44, 20) }.With(
            questionRow = new Row(56,
                besideImage = new Node(),
                question = new Text(Fonts.Question) { MinSize = 52, MaxSize = 122, Ellipsis = true }.Grows()),
            questionRevealAnimation = new UIAnswerRevealAnimations("Question", "QuestionReveal", 64)),
        // The picture is there before the paper slides in below it.
        new Row(0, imageSectionRoot = new Node()) { Padding = 22, Align = Align.Start });

    /// <summary>
    /// Button and light share a Node, which Built animates as answer.Parent, so they move as one.
    /// </summary>
    private Node AnswerKeys()
    {
        answers = [.. "ABCD".Select(letter => new UIAnswerButton(letter.ToString()))];
        answerRevealAnimations = [.. answers.Select(answer => new UIAnswerRevealAnimations(answer.ButtonName))];
        return answersGrid = new Grid(2, [.. answers.Zip(answerRevealAnimations, (answer, light) => new Node(answer, light))]) { Gap = new(Gap, Gap - 4) };
    }
}
