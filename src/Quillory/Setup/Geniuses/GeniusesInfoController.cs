/*
 * Passes a tapped genius's id to the model, which toggles the selection.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Setup;

public sealed class GeniusesInfoController(GeniusesInfoModel model) : SceneObject
{
    public void GeniusTapped(CharacterData.CharacterName id) => model.ToggleGenius(id);
}
