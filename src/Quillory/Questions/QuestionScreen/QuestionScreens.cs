/*
 * Adds the views of a question turn to a storyboard and wires the segues between them, so that
 * choosing leads to the intro and the intro to the question. The caller gets the three main views
 * back as a record and sets the targets of the segues that leave the turn.
 */
using Quillory.Play;
using Quillory.Rings;
using Quillory.Shell;
using Quillory.VirtualBoard;

namespace Quillory.Questions;

/// <summary>The screens of a turn, and all that opens over them. Where a turn leads when it ends is for the caller to set.</summary>
public sealed record QuestionScreens(SelectQuestionView Choice, QuestionIntroView Intro, QuestionView Question)
{
    public static QuestionScreens AddTo(UIStoryboard storyboard)
    {
        var question = storyboard.AddView(new QuestionView());
        question.SegueToExplanationView.targetView = storyboard.AddView(new ExplanationView());
        question.SegueToQuestionResultOverlayView.targetView = storyboard.AddView(new QuestionResultOverlayView());
        // QuestionView looks up TimesUpView, PointsEarnedView, AssistsAwardedView and
        // RingAwardView by type in the scene, so they have to be added here although no segue is
        // wired to them.
        storyboard.AddView(new TimesUpView());
        storyboard.AddView(new OutOfTimeOverlayView());
        storyboard.AddView(new PointsEarnedView());
        storyboard.AddView(new AssistsAwardedView());
        storyboard.AddView(new RingAwardView());
        storyboard.AddView(new NotYourTurnView(storyboard.Scene.Get<GameModel>()));

        var choice = storyboard.AddView(new SelectQuestionView());
        var intro = storyboard.AddView(new QuestionIntroView());
        choice.SegueToSelectBoardTypeView.targetView = storyboard.AddView(new SelectBoardTypeView());
        choice.SegueNext.targetView = intro;
        intro.SegueToQuestionView.targetView = question;
        return new QuestionScreens(choice, intro, question);
    }
}
