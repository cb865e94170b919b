using Quillory.Data;
using Quillory.DevTools;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Shell.Overlays;

namespace Quillory.Setup;

internal static class GeniusesStages
{
    [Stage] static void ChooseCharacter(Scene scene)
    {
        scene.Get<Localisation>().CurrentLanguage = "DE";
        var setup = SetupModels.AddTo(scene);
        setup.Init(_ => { }, (_, _) => { });
        foreach (var taken in (ReadOnlySpan<CharacterData.CharacterName>)[CharacterData.CharacterName.Pasko, CharacterData.CharacterName.Renwy, CharacterData.CharacterName.Zelvina])
            setup.SelectCharacter(taken, null);
        scene.Show(new ChooseCharacterView(), scene.Add(new PopupOverlayView())).Show(_ => { });
    }
}
