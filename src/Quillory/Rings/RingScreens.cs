/*
 * Adds the ring screens to the storyboard and ties them to the screens of a turn: the choice leads
 * to the intro, and the intro to the screen of the kind. The turn's question screen must have its
 * targets already, since they are copied here, and RingsModel must be in the scene.
 */
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Rings;

/// <summary>The road of a ring question, from the choice of its category to the award.</summary>
public static class RingScreens
{
    /// <summary>Joins them to the other screens of a turn.</summary>
    public static void AddTo(UIStoryboard storyboard, QuestionScreens turn)
    {
        var (scene, question) = (storyboard.Scene, turn.Question);
        var choice = storyboard.AddView(new SelectRingQuestionView());
        choice.SegueNext.targetView = turn.Intro;
        List<RingQuestionBaseView> screens =
        [
            storyboard.AddView(new RingMultipleChoiceTextView()), storyboard.AddView(new RingSingleChoiceTextView()), storyboard.AddView(new RingMultipleChoiceImagesView()),
            storyboard.AddView(new RingSliderRangeView()), storyboard.AddView(new RingDragAndOrderView()), storyboard.AddView(new RingDragAndMatchView()),
        ];
        foreach (var screen in screens)
        {
            screen.SegueToExplanationView.targetView = question.SegueToExplanationView.targetView;
            screen.SegueToQuestionResultOverlayView.targetView = question.SegueToQuestionResultOverlayView.targetView;
            // Pairs each model with the way to its screen. First throws when no model names this
            // view.
            turn.Intro.RingQuestions.Add((scene.Get<RingsModel>().Models.First(model => model.Type.View == screen.StateName), new UISegue(turn.Intro) { targetView = screen }));
        }
    }
}
