using Quillory.DevTools;
using Quillory.Engine.Scenes;

namespace Quillory.Home;

internal static class HomeStages
{
    [Stage] static void Home(Scene scene) => scene.Show(new HomeRegisteredView());
}
