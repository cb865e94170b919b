using Quillory.Engine.Nodes;
using Quillory.Shell;
using SkiaSharp;

namespace Quillory.Questions;

public abstract partial class AnswerPopup
{
    private const float SignSize = 190;

    private Box background = null!;
    private Box popupRect = null!;
    private Box sign = null!;
    private Image signIcon = null!;
    private Column content = null!;
    private Text message = null!;
    private Text solution = null!;
    private Row solutionColours = null!;
    private UIPercentageBar correctnessPercentageBar = null!;
    private UIThumbsButtons uiThumbsButtons = null!;
    private PushButton nextButton = null!;
    private UIArrowsAnimation arrowsAnimation = null!;

    /// <summary>How the words look.</summary>
    protected virtual Text Message() => new(Fonts.PaperHead) { MaxLines = 3 };

    /// <summary>Stands above the words; none when they speak for themselves.</summary>
    protected virtual Node? Heading() => null;

    protected override Node Layout() => new Node(
        background = new Box { Colour = Palette.Shade, CatchesTaps = true }.Fill(-4, -4, -4, -4),
        popupRect = new Box { Colour = Palette.Paper, Radius = 72, Shadow = new(Palette.Shadow, 60, 26), CatchesTaps = true }.Size(1560, 800).With(
            content = new Column(40) { Padding = new(90, SignSize / 2 + 40, 90, 70), FitsHeight = true }.Across(0.5f).With(
                [.. Heading() is { } heading ? [heading] : Array.Empty<Node>(), .. Content()]),
            sign = new Box { Radius = SignSize, Border = 14, BorderColour = Palette.Paper }.Size(SignSize, SignSize).CentredAt(0.5f, 1).With(
                signIcon = new Image { Tint = Palette.White }.Size(110, 110))));

    private Node[] Content() =>
    [
        message = Message(),
        solution = new Text(Fonts.PaperHead with { Colour = Palette.RightDeep }) { MinSize = 44, MaxSize = 84, MaxLines = 3 },
        solutionColours = new Row(24).High(120),
        correctnessPercentageBar = new UIPercentageBar().Wide(1120),
        uiThumbsButtons = new UIThumbsButtons(),
        new Node(
            nextButton = new PushButton(Data.Constants.NEXT_QUESTION, ButtonNextTapped) { Name = "Next" }.Size(720, 140),
            arrowsAnimation = new UIArrowsAnimation(colour: Palette.Accent).CentredAt(0.5f, 0.5f, 480)).High(140),
    ];

    private void ShowColours(IReadOnlyList<SKColor> colours)
    {
        solutionColours.DestroyChildren();
        solutionColours.With([.. colours.Select(colour => new Box { Colour = colour, Radius = 34, Border = 4, BorderColour = Palette.Ink.WithAlpha(60) }.Wide(150))]);
        solutionColours.IsShown = colours.Count > 0;
    }

    /// <summary>The popup is as high as what it says, as far as the screen goes.</summary>
    private void FitPopup()
    {
        content.LayoutNow();
        message.Value = BalancedLines.Of(message.Value, message);
        content.LayoutNow();
        var height = MathF.Min(content.Height, viewContent.Height - SignSize - 40);
        popupRect.SizeDelta = popupRect.SizeDelta with { Y = height };
        // The longest texts are written smaller, and nothing hangs over the edge.
        content.Scale = new(height / content.Height);
        popupRect.Y = -SignSize / 4;
    }
}
