/*
 * Holds the one selected genius and turns each tap into at most one event. SelectedGenius is
 * changed before the event is raised, so listeners already read the new state; only a selection is
 * also logged to the metrics.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Which genius the geniuses page tells about.</summary>
public sealed class GeniusesInfoModel(GeniusesCatalogue GeniusesCatalogue, ProductMetrics metrics) : SceneObject, IModel
{
    public CharacterData.CharacterName SelectedGenius { get; set; } = CharacterData.CharacterName.Unselected;

    public event Action<GeniusData>? OnGeniusSelected;
    public event Action<GeniusData>? OnGeniusUnselected;

    public void Init(Action<IModel> onCompleted, Action<IModel, string> onFailed) => onCompleted(this);

    /// <summary>The selected one steps back, any other one comes forward.</summary>
    public void ToggleGenius(CharacterData.CharacterName id)
    {
        var wasSelected = id == SelectedGenius;
        // Going straight from Tamsk to Renwy raises OnGeniusSelected for Renwy and nothing for
        // Tamsk, so a listener has to let the former one go by itself.
        SelectedGenius = wasSelected ? CharacterData.CharacterName.Unselected : id;
        if (GeniusesCatalogue.Geniuses.Find(genius => genius.Id == id) is not { } genius)
        {
            Scene.Log.Error($"Genius with name = {id} not found!");
            return;
        }
        if (wasSelected)
        {
            OnGeniusUnselected?.Invoke(genius);
            return;
        }
        metrics.LogGeniusesViewGeniusSelected(id);
        OnGeniusSelected?.Invoke(genius);
    }
}
