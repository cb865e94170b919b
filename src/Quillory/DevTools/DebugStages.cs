using Quillory.Engine.Scenes;

namespace Quillory.DevTools;

internal static class DebugStages
{
    [Stage]
    static void Options(Scene scene)
    {
        _ = new SampleGame(scene);
        scene.Show(new DebugPanel(scene.Add(new DebugOptions())));
    }

    [Stage]
    static void PlayersData(Scene scene)
    {
        _ = new SampleGame(scene, sides: 6);
        scene.Show(new WinningTestView());
    }
}
