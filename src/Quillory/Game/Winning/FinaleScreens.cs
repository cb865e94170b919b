/*
 * Adds the views of the game's end to the storyboard and points the segues of earlier views at
 * them. The views handed in must exist already, as their segues are filled in here.
 */
using Quillory.Bonuses;
using Quillory.Home;
using Quillory.Questions;
using Quillory.Remote;
using Quillory.Rings;
using Quillory.Shell.Views;

namespace Quillory.Play;

/// <summary>The final round, the winning view, and every road that leads there.</summary>
public static class FinaleScreens
{
    public static void AddTo(UIStoryboard storyboard, QuestionScreens turn, SelectRemoteQuestionView board, RingScreens rings, LeaderboardView leaderboard, HomeRegisteredView home)
    {
        var (choice, intro, question) = turn;
        var finalRound = storyboard.AddView(new FinalRoundQuestionView());
        intro.SegueToFinalRoundQuestionView.targetView = question.SegueToFinalRoundView.targetView = finalRound;

        // Playing again, from here or from the golden question's screens, runs the same handler of
        // the home view.
        var winning = storyboard.AddView(new WinningView { OnPlayAgain = home.ButtonNewGameTapped });
        winning.segueToGoldenQuestionIntroView.targetView = GoldenScreens.AddTo(storyboard, home.ButtonNewGameTapped);
        // These segues share one winning view, so a new way to win needs its segue in this list.
        foreach (var road in new[]
        {
            choice.SegueToWinningView, intro.SegueToWinningView, question.SegueToWinningView, board.SegueToWinningView, leaderboard.SegueToWinningView,
            rings.Choice.SegueToWinningView,
        })
            road.targetView = winning;
        finalRound.LeadLike(question);
    }
}
