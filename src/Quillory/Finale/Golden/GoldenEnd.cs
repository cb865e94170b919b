/*
 * Offers the button for another game, alone or on a card beside a message, and brings it in with a
 * fade and a pop. It starts hidden; Show runs the entrance and then sets the arrows moving, and
 * Hide takes all of it back so that Show can begin afresh.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Tweens;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>The way on after the golden question, with a kind word for those who won nothing.</summary>
internal sealed class GoldenEnd : Node
{
    private readonly UIArrowsAnimation arrows;
    /// <summary>
    /// Null when no term was given; Show then skips the balancing of lines.
    /// </summary>
    private readonly Label? message;
    private Tween? showing;

    /// <param name="term">None: the key alone.</param>
    public GoldenEnd(string? term, Action playAgain)
    {
        var key = new PushButton("Game.PlayAgain", playAgain) { Radius = 60 };
        key.Text!.MaxSize = 60;
        arrows = key.Add(new UIArrowsAnimation(size: 40).CentredAt(1, 0.5f, -50, 8));
        if (term is null)
            Add(key);
        else
            Add(new Box { Radius = 76, Colour = Palette.Paper, ColourBelow = Palette.PaperShade, Shadow = new(Palette.Shadow, 46, 20) }).Add(new Row(36,
                message = new Label(Fonts.PaperText, term) { MaxLines = 2, MinSize = 36, MaxSize = 60 }.Grows(1.35f),
                key.Grows()) { Padding = new(56, 28, 32, 28) });
        Hide();
    }

    public void Hide()
    {
        // If the entrance is killed before its last step, the arrows don't start.
        showing?.Kill();
        arrows.KillAnimation();
        arrows.Init();
        (IsShown, Alpha) = (false, 0);
    }

    public void Show(float seconds = 0.5f)
    {
        showing?.Kill();
        IsShown = true;
        // Put off to the end of the frame, since the lines are balanced against the label itself,
        // which was hidden until now.
        AtEndOfFrame(() => message?.Value = BalancedLines.Of(message.Value, message));
        Scale = new(0.8f);
        showing = Sequence().Append(FadeTo(1, seconds)).Join(ScaleTo(1, seconds).Ease(Curves.Popup)).Call(() => arrows.Animate(-1, null));
    }
}
