using Quillory.Home;
using Quillory.Play;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Remote;

/// <summary>The way of a device into a game that another one hosts, and what it holds in its hands there.</summary>
public static class RemoteScreens
{
    public static void AddTo(UIStoryboard storyboard, HomeRegisteredView home)
    {
        var lobby = storyboard.AddView(new SelectRemotePlayerView());
        lobby.SegueToPlayGameView.targetView = storyboard.Scene.Get<PlayGameView>();
        home.JoinGameView = lobby;
        home.JoinGameOverlay = storyboard.AddView(new JoinGameOverlayView { ShowInstructions = storyboard.Scene.Get<HomeModel>().ShowInstructions });
        var question = storyboard.Scene.Get<QuestionView>();
        var pad = storyboard.AddView(new ControllerView());
        pad.SegueToQuestionView.targetView = question;
        storyboard.Scene.Get<QuestionIntroView>().SegueToControllerView.targetView = question.SegueToControllerView.targetView = pad;
    }
}
