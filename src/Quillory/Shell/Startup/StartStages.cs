/*
 * Stages the splash screen on offline services, which join the scene before any view is built; one
 * home view fills both slots.
 */
using Quillory.DevTools;
using Quillory.Engine.Scenes;
using Quillory.Home;

namespace Quillory.Shell;

internal static class StartStages
{
    /// <summary>The opening has ended, and nobody answers.</summary>
    [Stage(PictureAfter = 5.5f)] static void Splash(Scene scene)
    {
        OfflineServices.AddTo(scene);
        var home = new HomeRegisteredView();
        scene.Show(new SplashView { RegisterGameView = home, PlayNewGameView = home }, home);
    }
}
