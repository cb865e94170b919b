/*
 * Builds the golden question's screens and overlays and joins them by their segues. The four
 * screens exist before the first segue gets its target, because intro and spin lead to each other.
 * The caller gets the intro as the way in; from there it goes to the spin or the question, and
 * from the question to the win.
 */
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Finale;

/// <summary>The golden question's screens, from the offer after the game to the prize.</summary>
public static class GoldenScreens
{
    public static GoldenQuestionIntroView AddTo(UIStoryboard storyboard, Action? playAgain)
    {
        var intro = storyboard.AddView(new GoldenQuestionIntroView());
        var spin = storyboard.AddView(new GoldenSpinView { OnPlayAgain = playAgain });
        var question = storyboard.AddView(new GoldenQuestionView { OnPlayAgain = playAgain });
        var win = storyboard.AddView(new GoldenQuestionWinView { OnPlayAgain = playAgain });
        intro.segueToGoldenSpin.targetView = spin;
        intro.segueToGoldenQuestion.targetView = question;
        spin.segueToGoldenQuestionIntroView.targetView = intro;
        question.segueToGoldenQuestionWinView.targetView = win;
        win.segueToVoucherCode.targetView = storyboard.AddView(new VoucherCodePopupView());
        win.segueClaimPrizeForm.targetView = storyboard.AddView(new ClaimPrizeFormOverlay());
        return intro;
    }
}
