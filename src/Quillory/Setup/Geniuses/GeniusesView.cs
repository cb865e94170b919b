/*
 * Shows the group picture of geniuses and introduces whichever one the model reports as selected.
 * A tap goes from the spawner to GeniusesInfoController; this view changes only when
 * GeniusesInfoModel or SettingsModel raises an event. ViewWillAppear subscribes, clears the
 * selection and starts loading the figures, and ViewDisappeared gives them up again. Until every
 * figure has reported back, selections are ignored.
 */
using Quillory.Data;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>All ten geniuses; who is tapped comes forward and is introduced.</summary>
public sealed partial class GeniusesView : HomeBaseView
{
    private int charactersLoaded;
    /// <summary>
    /// The genius that stands in front now. It is the previous one while OnGeniusSelected runs,
    /// which decides who has to be changed.
    /// </summary>
    private CharacterData.CharacterName selectedGenius = CharacterData.CharacterName.Unselected;

    protected override TabMenu.Tab Tab => TabMenu.Tab.GENIUSES;

    private GeniusesInfoModel Model => Scene.Get<GeniusesInfoModel>();
    private SettingsModel Settings => Scene.Get<SettingsModel>();

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(OnGeniusSelected, heard => Model.OnGeniusSelected += heard, heard => Model.OnGeniusSelected -= heard);
        Hear(OnGeniusUnselected, heard => Model.OnGeniusUnselected += heard, heard => Model.OnGeniusUnselected -= heard);
        Hear(OnLanguageUpdated, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);
        Model.SelectedGenius = selectedGenius = CharacterData.CharacterName.Unselected;
        // Must be zeroed before the loop: a figure that is ready during Init counts at once and
        // would otherwise be lost.
        charactersLoaded = 0;
        foreach (var genius in geniuses)
            genius.Init(() => charactersLoaded++);
        ShowDetails(false);
    }

    public override void ViewDisappeared()
    {
        base.ViewDisappeared();
        foreach (var genius in geniuses)
            genius.DestroyGenius();
    }

    private void OnGeniusSelected(GeniusData data)
    {
        if (charactersLoaded < geniuses.Count)
            return;
        // From no selection, one of ten steps forward and the other nine go dark. From one genius
        // to another only those two change, because the rest are dark already.
        foreach (var genius in geniuses)
            if (genius.Id == data.Id)
            {
                genius.SetSelected();
                genius.AnimateDefaultColor();
            }
            else if (selectedGenius == CharacterData.CharacterName.Unselected || genius.Id == selectedGenius)
            {
                genius.SetUnselected();
                genius.AnimateDarkColor();
            }
        // Set after the loop, which still needs the previous genius.
        selectedGenius = data.Id;
        OrderRanks();
        geniuses.Find(genius => genius.Id == data.Id)?.MoveToFront();

        (geniusName.Term, geniusLifespan.Term, geniusBio.Term) = (data.NameTerm, data.Lifespan, data.BioTerm);
        strengths.Populate(data.Strengths);
        weaknesses.Populate(data.Weaknesses);
        ShowDetails(true);
    }

    private void OnGeniusUnselected(GeniusData data)
    {
        selectedGenius = CharacterData.CharacterName.Unselected;
        geniuses.Find(genius => genius.Id == data.Id)?.SetUnselected();
        Rest();
    }

    private void OnLanguageUpdated(string language)
    {
        // The event names no genius, so all of them are put back and the details close.
        selectedGenius = CharacterData.CharacterName.Unselected;
        geniuses.ForEach(genius => genius.SetUnselected());
        Rest();
    }

    private void Rest()
    {
        geniuses.ForEach(genius => genius.AnimateDefaultColor());
        ShowDetails(false);
    }

    private void ShowDetails(bool isShown)
    {
        (defaultOverlay.IsShown, geniusDataOverlay.IsShown) = (!isShown, isShown);
        var overlay = isShown ? geniusDataOverlay : defaultOverlay;
        // Also starts from 0 when the same overlay was showing, so a change from one genius to
        // another fades in anew.
        overlay.Alpha = 0;
        overlay.FadeTo(1, 0.2f);
    }
}
