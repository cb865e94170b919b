using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Puts the setup of games into the scene, which must hold what a <see cref="Device"/> gives it.</summary>
public static class SetupModels
{
    public static GameSetupModel AddTo(Scene scene)
    {
        using var running = scene.Enter();
        var model = scene.Add(new GameSetupModel(scene.Get<AudioModel>(), scene.Get<GeniusesCatalogue>(), scene.Get<SettingsStore>()));
        scene.Add(new GameSetupController(model, scene.Find<CategoriesModel>()));
        return model;
    }
}
