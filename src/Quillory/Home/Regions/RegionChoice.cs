/*
 * Holds the region of a list cell and switches the app to it on a tap. Init stores the region;
 * OnTapped asks for confirmation first if a saved game is at stake, then calls ChangeRegion. That
 * sets the language directly or through the backend, and subclasses add the looks and their own
 * conditions.
 */
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>A region in a list: a tap makes it that of the app.</summary>
public abstract class RegionChoice : UIButton, IListCell
{
    protected RegionChoice() => onClickEvent = OnTapped;

    protected RegionConfig Region { get; private set; } = new();

    public Type GetDataType() => typeof(RegionConfig);

    public virtual void Init(object data)
    {
        Region = (RegionConfig)data;
        Name = Region.Language ?? "";
    }

    /// <param name="regionCode">Of the app's region now.</param>
    public abstract void SetButtonState(string regionCode);

    private void OnTapped()
    {
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        var game = Scene.Get<GameController>();
        // With a saved game, only a different language brings up the question; tapping the current
        // one goes straight on and leaves the save alone.
        if (!game.IsGameSaved || Region.Language == Scene.Get<SettingsModel>().SelectedLanguage)
        {
            ChangeRegion();
            return;
        }
        Scene.Get<IAlerts>().Ask(Constants.TERM_WARNING, Constants.TERM_CHANGING_REGION_WITH_A_SAVED_GAME, [Constants.TERM_CANCEL, Constants.TERM_CONFIRM], button =>
        {
            if (button != Constants.TERM_CONFIRM)
                return;
            ChangeRegion();
            game.DeleteGameSave();
        });
    }

    /// <summary>The backend keeps the region of an account: the app follows once it has agreed.</summary>
    protected virtual bool IsKeptByBackend => Scene.Get<SettingsStore>().Has(Constants.COUNTRY_ID);

    protected virtual void ChangeRegion()
    {
        // Copied now, so the callback below still uses the tapped language if the cell is given
        // another region meanwhile.
        var (scene, language) = (Scene, Region.Language ?? "");
        var settings = scene.Get<SettingsController>();
        if (!IsKeptByBackend)
            settings.SetAppLanguage(language);
        else
            settings.ChangeRegion(scene.Get<GameRegistrationModel>().User, Region, _ => settings.SetAppLanguage(language), () => scene.Log.Error("error to  update the region"));
    }
}
