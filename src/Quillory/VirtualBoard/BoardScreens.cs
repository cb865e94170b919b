using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>The board on the screen and the roll of its die, joined to the screens of a turn.</summary>
public static class BoardScreens
{
    public static void AddTo(UIStoryboard storyboard, QuestionScreens turn)
    {
        var board = storyboard.AddView(new SelectRemoteQuestionView());
        turn.Choice.SegueToRollADiceView.targetView = board.SegueToRollADiceView.targetView = storyboard.AddView(new RollADiceView());
        board.SegueNext.targetView = turn.Intro;
    }
}
