using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.VirtualBoard;

/// <summary>The board on the screen and the roll of its die, joined to the screens of a turn.</summary>
public static class BoardScreens
{
    public static SelectRemoteQuestionView AddTo(UIStoryboard storyboard, QuestionScreens turn)
    {
        var board = storyboard.AddView(new SelectRemoteQuestionView());
        turn.Choice.SegueToRollADiceView.targetView = board.SegueToRollADiceView.targetView = storyboard.AddView(new RollADiceView());
        turn.Choice.SegueToVirtualBoardView.targetView = turn.Intro.SegueToSelectRemoteQuestionView.targetView = turn.Question.SegueToSelectRemoteQuestionView.targetView = board;
        board.SegueBack.targetView = turn.Choice;
        board.SegueNext.targetView = turn.Intro;
        return board;
    }
}
