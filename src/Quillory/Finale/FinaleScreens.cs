using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>The final round, and the winning view with the golden question behind it.</summary>
public static class FinaleScreens
{
    public static FinalRoundQuestionView AddTo(UIStoryboard storyboard, HomeRegisteredView home)
    {
        var winning = storyboard.AddView(new WinningView { OnPlayAgain = home.ButtonNewGameTapped });
        winning.segueToGoldenQuestionIntroView.targetView = GoldenScreens.AddTo(storyboard, home.ButtonNewGameTapped);
        return storyboard.AddView(new FinalRoundQuestionView());
    }
}
