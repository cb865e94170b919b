/*
 * Hands the form's entries and the claim itself on to ClaimPrizeModel, without checks or state of
 * its own. The form ties the text setters to its inputs' change events, so the model is filled
 * while the user types.
 */
using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>What the claim form calls.</summary>
public sealed class ClaimPrizeController(ClaimPrizeModel model) : SceneObject
{
    public void ClearData() => model.ClearData();
    public void SetFirstName(string text) => model.SetFirstName(text);
    public void SetLastName(string text) => model.SetLastName(text);
    public void SetDay(string text) => model.SetDay(text);
    public void SetMonth(string text) => model.SetMonth(text);
    public void SetYear(string text) => model.SetYear(text);
    public void SetEmail(string text) => model.SetEmail(text);
    public void SetConfirmEmail(string text) => model.SetConfirmEmail(text);
    public void SetAddress(string text) => model.SetAddress(text);
    public void SetAdditionalAddress(string text) => model.SetAdditionalAddress(text);
    public void SetCity(string text) => model.SetCity(text);
    public void SetPostcode(string text) => model.SetPostcode(text);
    public void SetAgreedPublicity(bool isAgreed) => model.SetAgreedPublicity(isAgreed);
    /// <summary>
    /// The outcome doesn't come back through here: the form hears it from the model's events for
    /// failed validation, success and a failed response.
    /// </summary>
    public void ClaimPrize() => model.ClaimPrize();
}
