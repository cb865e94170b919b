/*
 * Adds a view for each bonus game to the storyboard and lists it, with its model and a segue from
 * the intro, in the intro's BonusGames. The models are taken from the scene, so BonusModels.AddTo
 * has to run first.
 */
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Bonuses;

/// <summary>The bonus games' screens, which open above the question's intro.</summary>
public static class BonusScreens
{
    public static void AddTo(UIStoryboard storyboard, QuestionIntroView intro)
    {
        var scene = storyboard.Scene;
        Add(intro, scene.Get<PointsGrabModel>(), storyboard.AddView(new BonusPointsGrabView()));
        Add(intro, scene.Get<PitfallModel>(), storyboard.AddView(new BonusPitfallView()));
        Add(intro, scene.Get<SpinWheelModel>(), storyboard.AddView(new BonusSpinWheelView()));
        Add(intro, scene.Get<QuizBombModel>(), storyboard.AddView(new BonusQuizBombView()));
        Add(intro, scene.Get<BonusJackpotModel>(), storyboard.AddView(new BonusJackpotView()));
    }

    /// <summary>
    /// Model and segue stay together as a pair, so each call must name the view that belongs to its
    /// model.
    /// </summary>
    private static void Add(QuestionIntroView intro, IBonusModel game, UIView view) =>
        intro.BonusGames.Add((game, new UISegue(intro) { transitionType = UISegue.TransitionType.presentOnTop, targetView = view }));
}
