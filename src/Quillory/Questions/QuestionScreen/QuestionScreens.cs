using Quillory.Play;
using Quillory.Remote;
using Quillory.Shell.Views;

namespace Quillory.Questions;

/// <summary>The question screen and all that opens over it.</summary>
public static class QuestionScreens
{
    /// <returns>The question screen. Where it leads after the turn is for the caller to set.</returns>
    public static QuestionView AddTo(UIStoryboard storyboard)
    {
        var view = storyboard.AddView(new QuestionView());
        view.SegueToExplanationView.targetView = storyboard.AddView(new ExplanationView());
        view.SegueToQuestionResultOverlayView.targetView = storyboard.AddView(new QuestionResultOverlayView());
        view.SegueToTimesUpView.targetView = storyboard.AddView(new TimesUpView());
        storyboard.AddView(new OutOfTimeOverlayView());
        storyboard.AddView(new PointsEarnedView());
        storyboard.AddView(new AssistsAwardedView());
        storyboard.AddView(new NotYourTurnView(storyboard.Scene.Get<GameModel>()));
        return view;
    }
}
