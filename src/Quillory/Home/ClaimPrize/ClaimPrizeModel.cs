/*
 * Keeps the prize claim form, checks it and sends it with the golden question's token. The setters
 * fill FormData one field at a time; ClaimPrize then checks the date and the other fields, and
 * either raises OnFormValidationFailed or sends one request. The answer ends in one of the other
 * two events, but only while the form and the token are still those that were sent.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Engine.Scenes;
using Quillory.Finale;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Asks the backend for the golden question's prize, with whom and where it should go to.</summary>
public sealed class ClaimPrizeModel(ApiModel ApiModel, GoldenQuestionModel GoldenQuestionModel, IDeviceFacts device) : SceneObject
{
    /// <summary>
    /// The outcome of the last ValidateDOB. IsFormValid leaves the date out, so ClaimPrize has to
    /// test both.
    /// </summary>
    private bool isValidVOD;

    public event Action<ClaimPrizeData>? OnFormValidationFailed;
    public event Action? OnFormSuccessfullySent;
    public event Action? OnClaimPrizeResponseFailed;

    public ClaimPrizeData FormData { get; private set; } = new();

    /// <summary>All but the date, which <see cref="ValidateDOB"/> checks.</summary>
    public bool IsFormValid =>
        FormData is { FirstName.Length: > 0, LastName.Length: > 0, City.Length: > 0, Postcode.Length: > 0, ConfirmEmail.Length: > 0 }
        && FormData is { Address.Length: > 0 } or { AdditionalAddress.Length: > 0 }
        && Utilities.IsValidEmail(FormData.Email) && FormData.Email == FormData.ConfirmEmail;

    /// <summary>
    /// There is nothing to load: onCompleted runs before Init returns, and onFailed is never
    /// called.
    /// </summary>
    public void Init(Action? onCompleted, Action<string>? onFailed) => onCompleted?.Invoke();

    /// <summary>
    /// The form is replaced, not emptied, so the answer to a claim still on its way no longer
    /// matches FormData and is dropped.
    /// </summary>
    public void ClearData() => (FormData, isValidVOD) = (new(), false);

    /// <summary>
    /// The setters store the text unchecked. A request that has been sent holds its own values and
    /// doesn't follow later typing.
    /// </summary>
    public void SetFirstName(string text) => FormData.FirstName = text;
    public void SetLastName(string text) => FormData.LastName = text;
    public void SetDay(string text) => FormData.DobDay = text;
    public void SetMonth(string text) => FormData.DobMonth = text;
    public void SetYear(string text) => FormData.DobYear = text;
    public void SetEmail(string text) => FormData.Email = text;
    public void SetConfirmEmail(string text) => FormData.ConfirmEmail = text;
    public void SetAddress(string text) => FormData.Address = text;
    public void SetAdditionalAddress(string text) => FormData.AdditionalAddress = text;
    public void SetCity(string text) => FormData.City = text;
    public void SetPostcode(string text) => FormData.Postcode = text;
    public void SetAgreedPublicity(bool isAgreed) => FormData.AgreedPublicity = isAgreed;

    public void ValidateDOB()
    {
        var birth = BirthDate.Read(FormData.DobDay, FormData.DobMonth, FormData.DobYear, device.Now);
        (FormData.ValidDay, FormData.ValidMonth, FormData.ValidYear) = (birth.IsValidDay, birth.IsValidMonth, birth.IsValidYear);
        // The three flags above judge the parts; only a complete date lets the claim go out.
        isValidVOD = birth.Date is not null;
        // The invariant culture keeps the format the same on every device: 5 March 1980 becomes
        // 1980-03-05. Without a date the earlier text stays, so DateOfBirth alone doesn't tell
        // whether the last input was valid.
        FormData.DateOfBirth = birth.Date?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture) ?? FormData.DateOfBirth;
    }

    public void ClaimPrize()
    {
        // Has to come first: it sets isValidVOD for the test below and DateOfBirth for the
        // request.
        ValidateDOB();
        if (!IsFormValid || !isValidVOD)
        {
            OnFormValidationFailed?.Invoke(FormData);
            return;
        }
        Scene.Get<LoadingView>().Show();
        // Both are held from the moment of sending, for Answer to compare with what is current
        // when the reply comes.
        var (form, token) = (FormData, GoldenQuestionModel.GoldenQuestionToken);
        ApiModel.ClaimGoldenQuestion(new()
        {
            GoldenQuestionToken = token,
            FirstName = form.FirstName,
            LastName = form.LastName,
            DateOfBirth = form.DateOfBirth,
            Address = form.Address + form.AdditionalAddress,
            City = form.City,
            PostCode = form.Postcode,
            Email = form.Email,
            AgreedPublicity = form.AgreedPublicity,
        }, _ => Answer(() =>
        {
            // The question's model is told first, so listeners to the event find it up to date.
            GoldenQuestionModel.ClaimedPrize();
            OnFormSuccessfullySent?.Invoke();
        }), error => Answer(() =>
        {
            Scene.Log.Error($"[ClaimPrizeModel] {error}");
            OnClaimPrizeResponseFailed?.Invoke();
        }));

        // The room may have been left since, and the next game's prize is another one.
        void Answer(Action act)
        {
            if (form == FormData && token == GoldenQuestionModel.GoldenQuestionToken)
                act();
        }
    }
}
