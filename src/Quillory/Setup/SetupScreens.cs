/*
 * Adds the screens between home and the game to the storyboard and links them by their targets.
 * The order follows the links: the wizard, the categories and the editors exist before the players
 * and teams screens that take them as Back, Next and Editor.
 */
using Quillory.Home;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>From the home's new game to its categories, and into the lobby.</summary>
public static class SetupScreens
{
    public static void AddTo(UIStoryboard storyboard, HomeRegisteredView home)
    {
        var wizard = storyboard.AddView(new NewGameSetupView { Home = home });
        home.NewGameSetupView = wizard;
        var categories = storyboard.AddView(new SelectCategoriesView());
        categories.SegueToHomeView.targetView = home;
        categories.SegueToPlayGameView.targetView = storyboard.AddView(new PlayGameView());
        var editor = storyboard.AddView(new EditProfileView { HomeView = home });
        // The wizard and the categories get the same instance, so both ways lead to one screen
        // with one state.
        wizard.SelectPlayersView = categories.SegueToSelectPlayersView.targetView = storyboard.AddView(new SelectPlayersView { Back = wizard, Editor = editor, Home = home, Next = categories });
        var teamEditor = storyboard.AddView(new EditTeamView { HomeView = home, PlayerEditor = editor });
        wizard.SelectTeamsView = categories.SegueToSeletTeamsView.targetView = storyboard.AddView(new SelectTeamsView { Back = wizard, Editor = teamEditor, Home = home, Next = categories });
    }
}
