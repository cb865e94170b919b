/*
 * Hands the calls of the screens on to SettingsModel and keeps two other models in step with it.
 * Each update of the global configuration makes the settings model take over its regions and
 * version gates, and a successful change of region puts the user into the registration model.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Home;

namespace Quillory.Shell;

/// <summary>What screens call for language, region and support.</summary>
public sealed class SettingsController : SceneObject
{
    private readonly GameRegistrationModel registration;
    private readonly SettingsModel model;

    public SettingsController(GameRegistrationModel registration, SettingsModel model, GlobalConfigModel config)
    {
        (this.registration, this.model) = (registration, model);
        // The two lambdas subscribe and unsubscribe the same handler.
        Life.Hear(model.SetGlobalConfigData, heard => config.OnGlobalConfigUpdated += heard, heard => config.OnGlobalConfigUpdated -= heard);
    }

    public string SelectedLanguage => model.SelectedLanguage;

    public void SetAppLanguage(string code) => model.SetAppLanguage(code);
    public void CheckAppLanguage() => model.CheckAppLanguage();
    public void ShowMessage(Action<ApiModel.GetMessageResponse>? onSuccess, Action<string>? onError) => model.ShowMessage(onSuccess, onError);
    public void SendSupportRequest(SupportUserData data, Action<string>? OnSuccess, Action<string>? OnFailed) => model.SendSupportRequest(data, OnSuccess, OnFailed);
    public void ShowSoundSettings() => model.ShowSoundSettings();

    public void ChangeRegion(UserData userData, RegionConfig region, Action<UserData>? OnComlete, Action? OnFailed) =>
        model.ChangeRegion(userData, region, user =>
        {
            // Set before the caller's callback, which can then rely on the registration; a failed
            // change leaves it untouched.
            registration.User = user;
            OnComlete?.Invoke(user);
        }, OnFailed);
}
