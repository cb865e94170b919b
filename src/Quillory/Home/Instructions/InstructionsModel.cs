using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>Takes wishes for the rules and the videos to whichever screen can fulfil them.</summary>
public sealed class InstructionsModel(SettingsStore settings) : SceneObject
{
    /// <summary>With the page, from 0.</summary>
    public event Action<int>? OnViewInstructionsSelected;

    public event Action? OnShowHowToPlayOverlay;
    public event Action? OnCloseHowToPlayOverlay;
    public event Action? OnShowRulesView;

    /// <summary>The document opens as soon as its screen shows, now or after a restart.</summary>
    public void ViewInstructions(int page)
    {
        settings.Set(Constants.FORCE_INSTRUTIONS, 1);
        OnViewInstructionsSelected?.Invoke(page);
    }

    public bool HasForceInstructions() => settings.GetInt(Constants.FORCE_INSTRUTIONS) == 1;
    public void DisableForceInstructions() => settings.Set(Constants.FORCE_INSTRUTIONS, 0);
    public void ShowHowToPlayOverlay() => OnShowHowToPlayOverlay?.Invoke();
    public void CloseHowToPlayOverlay() => OnCloseHowToPlayOverlay?.Invoke();
    public void ShowRulesView() => OnShowRulesView?.Invoke();
}
