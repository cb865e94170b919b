/*
 * Opens the debug panel, a turning star and the players' data view alone; the panel and the data
 * view get a SampleGame first, which fills the scene with the models they work on.
 */
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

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
    static void Spins(Scene scene)
    {
        scene.Root.Add(new NightSky());
        scene.Root.Add(new SpinTest().Size(600, 600).Hidden()).IsShown = true;
    }

    [Stage]
    static void PlayersData(Scene scene)
    {
        _ = new SampleGame(scene, sides: 6);
        scene.Show(new WinningTestView());
    }
}
