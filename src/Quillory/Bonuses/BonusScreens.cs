using Quillory.Questions;
using Quillory.Shell.Views;

namespace Quillory.Bonuses;

/// <summary>The bonus games' screens, which open above the question's intro.</summary>
public static class BonusScreens
{
    public static void AddTo(UIStoryboard storyboard, QuestionIntroView intro)
    {
    }

    private static void Add(QuestionIntroView intro, IBonusModel game, UIView view) =>
        intro.BonusGames.Add((game, new UISegue(intro) { transitionType = UISegue.TransitionType.presentOnTop, targetView = view }));
}
