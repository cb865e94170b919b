/*
 * Gives screens one place to call for the account, and passes each call straight to
 * GameRegistrationModel without keeping any state of its own. The setters fill the model's User,
 * and RegisterUser then sends what they have gathered. RegisterUser and LoginUser return nothing
 * here: their outcome comes as events of the model, so a caller has to listen there. Only
 * EditProfile reports back through callbacks.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>What screens call for the account.</summary>
public sealed class GameRegistrationController(GameRegistrationModel model) : SceneObject
{
    public bool IsRegistered => model.IsRegistered;
    public int UserId => model.UserId;

    public void SetUserFirstName(string text) => model.SetUserFirstName(text);
    public void SetUserLastName(string text) => model.SetUserLastName(text);
    public void SetUserEmail(string text) => model.SetUserEmail(text);
    public void SetRegion(RegionConfig region) => model.SetRegion(region);
    public void SetPlaceOfPurchase(string text) => model.SetPlaceOfPurchase(text);
    public void SetWhereDidYouFindUs(string text) => model.SetWhereDidYouFindUs(text);
    public void SetPostcode(string text) => model.SetPostcode(text);
    public void SetPhoneNumber(string text) => model.SetPhoneNumber(text);
    public void SetAllowMarketing(bool isAllowed) => model.SetAllowMarketing(isAllowed);
    public void SetAllowMarketingSms(bool isAllowed) => model.SetAllowMarketingSms(isAllowed);
    public void SetFirebaseToken(string text) => model.SetFirebaseToken(text);
    public void SetDateOfBirthDay(string text) => model.SetDateOfBirthDay(text);
    public void SetDateOfBirthMonth(string text) => model.SetDateOfBirthMonth(text);
    public void SetDateOfBirthYear(string text) => model.SetDateOfBirthYear(text);
    /// <summary>
    /// The three setters above only hold raw text. This call turns it into the DOB that
    /// RegisterUser sends, so it belongs after them and before RegisterUser.
    /// </summary>
    public void SetAndValidateDateOfBirth() => model.SetAndValidateDateOfBirth();
    public void RegisterUser() => model.RegisterUser();
    public void LoginUser() => model.LoginUser();
    public void ShowMyProfile() => model.ShowMyProfile();
    public void PersistentDataVersion() => model.PersistentDataVersion();
    public void EditProfile(Action? onSuccess, Action<string>? onFailed) => model.EditProfile(onSuccess, onFailed);
}
