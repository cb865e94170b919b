/*
 * Takes a new user from an empty form to the home view. Built wires the inputs once they exist,
 * and ViewWillAppear subscribes to the models and clears the form. A tap on the complete button
 * checks the answers, copies them to the account and registers it; from there events lead on
 * through OnUserRegistered, OnSuccessLogin and OnAdvertisementsLoaded to Leave, which performs the
 * segue. The loading view covers that chain, and a failure on the way hides it and shows an alert.
 * isRegistrationStored remembers how far the chain got, so that a second tap doesn't register
 * twice.
 */
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>The form on which a user makes an account.</summary>
public sealed partial class RegisterGameView : UIView
{
    private const int LongestEmail = 254;
    /// <summary>
    /// Where OnUserRegistered stores the version of the agreement that was accepted.
    /// </summary>
    private const string AcceptedAgreementKey = "acceptedUserAgreementVersion";

    private readonly UISegue SegueBack;
    private readonly UISegue SegueToHome;
    internal readonly UISegue SegueToUserAgreement;
    /// <summary>
    /// Holds terms and not texts: UpdateLanguageCode translates them afresh for each language.
    /// </summary>
    private RegistrationFormsData choices = new();
    private ViewNavigation navigation = null!;
    private UIWrongShakeAnimation completeButtonWrongShake = null!;
    /// <summary>
    /// True from OnUserRegistered until the view is left. While it is, the complete button only
    /// logs in.
    /// </summary>
    private bool isRegistrationStored;
    /// <summary>
    /// The running Leave, kept so that it can be stopped when the view is left or when the adverts
    /// load again.
    /// </summary>
    private Routine? leaving;

    public RegisterGameView()
    {
        SegueBack = new UISegue(this);
        SegueToHome = new UISegue(this);
        SegueToUserAgreement = new UISegue(this) { transitionType = UISegue.TransitionType.presentOnTop };
    }

    /// <summary>Where the user goes who doesn't want an account. Without it the form can't be closed.</summary>
    public UIView? BackView { get => SegueBack.targetView; set => SegueBack.targetView = value; }

    /// <summary>Where the new account holder goes.</summary>
    public required UIView HomeView { get => SegueToHome.targetView!; init => SegueToHome.targetView = value; }

    public required UIView UserAgreementView { get => SegueToUserAgreement.targetView!; init => SegueToUserAgreement.targetView = value; }

    /// <summary>Where push messages for this device go.</summary>
    public Func<string> PushToken { get; set; } = () => "";

    private Localisation Texts => Scene.Get<Localisation>();
    private GameRegistrationModel Registration => Scene.Get<GameRegistrationModel>();
    private GameRegistrationController RegistrationController => Scene.Get<GameRegistrationController>();
    private SettingsModel Settings => Scene.Get<SettingsModel>();
    private AdvertisementModel Adverts => Scene.Get<AdvertisementModel>();

    /// <summary>
    /// The options are made from Settings.Regions in the same order, so the index fits both. With
    /// three regions 2 gives the last one, while -1 and 3 give null.
    /// </summary>
    private RegionConfig? Region => RegionDropdown.Value is var index && index >= 0 && index < Settings.Regions.Count ? Settings.Regions[index] : null;

    /// <summary>
    /// Decides whether closing needs a confirmation. The joined text is empty only if each input
    /// is, and index 0 is the prompt of a dropdown. The region doesn't count because it is
    /// preselected, and neither do the check boxes.
    /// </summary>
    private bool IsEmpty =>
        FirstNameInput.Value + LastNameInput.Value + EmailInput.Value + ConfirmEmailInput.Value + PostcodeInput.Value + PhoneInput.Value == ""
        && PlaceOfPurchaseDropdown.Value == 0 && WhereDidYouFindUsDropdown.Value == 0;

    protected override void Built()
    {
        choices = Catalogues.Read<RegistrationFormsData>(File.ReadAllText(Scene.Get<Assets>().PathOf(Catalogues.PathOf<RegistrationFormsData>())!));
        navigation = new ViewNavigation(this) { FirstSelectable = FirstNameInput };
        completeButtonWrongShake = new UIWrongShakeAnimation(ButtonComplete);
        PhoneInput.Filter = PhoneInputValidator.Validate;
        // Refuses nothing, only changes case: 'a' goes in as 'A'.
        PostcodeInput.Filter = (_, _, character) => char.ToUpperInvariant(character);

        // Selecting a field takes its hint away before anything is corrected. The next tap on the
        // complete button checks again.
        FirstNameInput.OnSelected += () => firstNameHint.HasHint = false;
        LastNameInput.OnSelected += () => lastNameHint.HasHint = false;
        // Both stand for one mistake, whichever of them is corrected.
        EmailInput.OnSelected += () => emailHint.HasHint = confirmEmailHint.HasHint = false;
        ConfirmEmailInput.OnSelected += () => emailHint.HasHint = confirmEmailHint.HasHint = false;
        AllowMarketingToggleEmail.OnToggled += isOn => Change(() => RegistrationController.SetAllowMarketing(isOn));
        AllowMarketingToggleSms.OnToggled += isOn => Change(() => RegistrationController.SetAllowMarketingSms(isOn));
        AcceptUserAgreementToggle.OnToggled += _ => Change(() => HasAgreementHint = false);
        AcceptUserAgreementToggle.OnLinkTapped += _ => Change(SegueToUserAgreement.Perform);
        RegionDropdown.OnValueSelected += _ => ChangeRegion();
        PlaceOfPurchaseDropdown.OnValueSelected += _ =>
        {
            RegistrationController.SetPlaceOfPurchase(PlaceOfPurchaseDropdown.Caption);
            placeOfPurchaseHint.HasHint = false;
        };
        WhereDidYouFindUsDropdown.OnValueSelected += _ => RegistrationController.SetWhereDidYouFindUs(WhereDidYouFindUsDropdown.Caption);
    }

    private bool HasAgreementHint
    {
        // The text below the check box and the mark on the box itself always change together.
        set => acceptUserAgreementHint.IsShown = AcceptUserAgreementToggle.HasHint = value;
    }

    private void Change(Action change)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        change();
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Each Hear is given both the subscribing and the matching unsubscribing, so a new event
        // needs both as well.
        Hear(OnUserRegistered, heard => Registration.OnUserRegistered += heard, heard => Registration.OnUserRegistered -= heard);
        Hear(OnRegistrationFailed, heard => Registration.OnRegistrationFailed += heard, heard => Registration.OnRegistrationFailed -= heard);
        Hear(OnSuccessLogin, heard => Registration.OnSuccessLogin += heard, heard => Registration.OnSuccessLogin -= heard);
        Hear(OnLoginFailed, heard => Registration.OnLoginFailed += heard, heard => Registration.OnLoginFailed -= heard);
        Hear(OnAdvertisementsLoaded, heard => Adverts.OnAdvertisementsLoaded += heard, heard => Adverts.OnAdvertisementsLoaded -= heard);
        Hear(UpdateLanguageCode, heard => Settings.OnLanguageUpdated += heard, heard => Settings.OnLanguageUpdated -= heard);

        buttonClose.IsShown = BackView is not null;
        ResetForm();
        // Filled before UpdateLanguageCode, which picks an index into this list.
        RegionDropdown.Options = [.. Settings.Regions.Select(region => region.Name ?? "")];
        UpdateLanguageCode(Settings.SelectedLanguage);
        HideHints();
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        navigation.OnFocus();
    }

    /// <summary>
    /// Stops a waiting Leave, so that it can't send the user home from a form already left, and
    /// forgets the registration, so that the next visit starts a new one.
    /// </summary>
    protected override void Left()
    {
        leaving?.Stop();
        isRegistrationStored = false;
        navigation.OnLostFocus(false);
    }

    /// <summary>
    /// Leaves the region out: ViewWillAppear sets it afterwards from the selected language.
    /// </summary>
    private void ResetForm()
    {
        foreach (var input in new[] { FirstNameInput, LastNameInput, EmailInput, ConfirmEmailInput, PhoneInput, PostcodeInput })
            input.Value = "";
        (AllowMarketingToggleEmail.IsOn, AllowMarketingToggleSms.IsOn, AcceptUserAgreementToggle.IsOn) = (false, false, false);
        PlaceOfPurchaseDropdown.Value = WhereDidYouFindUsDropdown.Value = 0;
    }

    private void HideHints()
    {
        firstNameHint.HasHint = lastNameHint.HasHint = emailHint.HasHint = confirmEmailHint.HasHint = placeOfPurchaseHint.HasHint = false;
        HasAgreementHint = false;
    }

    private void UpdateLanguageCode(string language)
    {
        // Picks the first region with this language. If there is none, FindIndex gives -1 and
        // Math.Max turns it into 0, the first region.
        RegionDropdown.Value = Math.Max(0, Settings.Regions.FindIndex(region => region.Language == language));
        Fill(PlaceOfPurchaseDropdown, choices.PlaceOfPurchase);
        Fill(WhereDidYouFindUsDropdown, choices.WhereDidYouFindUs);

        // The chosen place stays, in the new language.
        void Fill(Dropdown dropdown, List<string> terms) => dropdown.Options = [Texts.Text(Constants.PLEASE_SELECT), .. terms.Select(Texts.Text)];
    }

    private void ChangeRegion()
    {
        if (Region is not { } region)
            return;
        RegistrationController.SetRegion(region);
        Scene.Get<SettingsController>().SetAppLanguage(region.Language ?? "");
    }

    public void ButtonCompleteRegistrationTapped()
    {
        HideHints();
        if (!IsComplete())
        {
            completeButtonWrongShake.Play();
            PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
            return;
        }
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Keyboard.Select(null);
        // Stays up through registration, login and loading of the adverts. Only Leave and
        // OnRegistrationFailed hide it here, so any new way for the chain to end has to do so too.
        Scene.Get<LoadingView>().Show();
        // The account is there already when only its login has failed: a second one would be empty.
        if (isRegistrationStored)
        {
            RegistrationController.LoginUser();
            return;
        }
        // RegisterUser builds its request from the account and not from the form, so the answers
        // have to be copied first.
        CopyToAccount();
        RegistrationController.RegisterUser();
    }

    /// <summary>Shows a hint at each answer that is missing or wrong.</summary>
    private bool IsComplete()
    {
        // All checks run before the result is put together, so the user sees every hint at once
        // and not just the first.
        firstNameHint.HasHint = string.IsNullOrWhiteSpace(FirstNameInput.Value);
        lastNameHint.HasHint = string.IsNullOrWhiteSpace(LastNameInput.Value);
        CheckEmail();
        placeOfPurchaseHint.HasHint = PlaceOfPurchaseDropdown.Value == 0;
        HasAgreementHint = !AcceptUserAgreementToggle.IsOn;
        // confirmEmailHint needs no mention, as CheckEmail always sets it to the same value as
        // emailHint.
        return !(firstNameHint.HasHint || lastNameHint.HasHint || emailHint.HasHint || placeOfPurchaseHint.HasHint || !AcceptUserAgreementToggle.IsOn);
    }

    private void CheckEmail()
    {
        var (email, repeated) = (EmailInput.Value, ConfirmEmailInput.Value);
        // Both fields are marked for either mistake, and only the terms tell them apart. "abc" and
        // nothing gives HintEmail and HintMissing; "abc" and "abd" gives HintEmail and
        // HintConfirmEmail; "abc" twice gives HintEmail for both. The comparison is exact, so a
        // difference in case counts.
        emailHint.HasHint = confirmEmailHint.HasHint = email != repeated || !Utilities.IsValidEmail(email);
        emailHint.HintTerm = email.Length == 0 ? "Account.HintMissing" : "Account.HintEmail";
        confirmEmailHint.HintTerm = repeated.Length == 0 ? "Account.HintMissing" : email != repeated ? "Account.HintConfirmEmail" : "Account.HintEmail";
    }

    /// <summary>All of the form, so that nothing of an earlier one is left in the account.</summary>
    private void CopyToAccount()
    {
        var account = RegistrationController;
        account.SetUserFirstName(FirstNameInput.Value);
        account.SetUserLastName(LastNameInput.Value);
        account.SetUserEmail(EmailInput.Value);
        account.SetPhoneNumber(PhoneInput.Value);
        account.SetPostcode(PostcodeInput.Value);
        // The account takes the caption as shown, not the index, so the text is in the language of
        // the form.
        account.SetPlaceOfPurchase(PlaceOfPurchaseDropdown.Caption);
        account.SetWhereDidYouFindUs(WhereDidYouFindUsDropdown.Caption);
        account.SetAllowMarketing(AllowMarketingToggleEmail.IsOn);
        account.SetAllowMarketingSms(AllowMarketingToggleSms.IsOn);
        account.SetFirebaseToken(PushToken());
        if (Region is { } region)
            account.SetRegion(region);
    }

    private void OnUserRegistered(ApiModel.RegisterUserResponse response)
    {
        // Set before LoginUser, which can fail at once. The next tap must then find the account
        // marked as there.
        isRegistrationStored = true;
        Scene.Get<SettingsStore>().Set(AcceptedAgreementKey, GlobalConfigModel.GlobalConfig?.RegistrationConfig.AgreementVersion ?? "");
        RegistrationController.LoginUser();
    }

    /// <summary>
    /// The login alone doesn't leave the form: that waits for OnAdvertisementsLoaded.
    /// </summary>
    private void OnSuccessLogin() => Scene.Get<AdvertisementController>().LoadAdvertisements();

    private void OnAdvertisementsLoaded(AdvertisementsData data)
    {
        // The adverts may load again while Leave still waits for the categories. Without the stop,
        // two routines would each perform the segue.
        leaving?.Stop();
        leaving = Run(Leave());
    }

    /// <summary>The home shows categories: it has to wait for the catalogue.</summary>
    private IEnumerable<Wait> Leave()
    {
        yield return Wait.Until(() => Scene.Get<CategoriesModel>().Categories is not null);
        PlaySound(Constants.SFX_REGISTRATION_SUCCESS);
        Scene.Get<LoadingView>().Hide();
        SegueToHome.Perform();
        // Comes last because nothing depends on it: an error is only logged, and the user is on
        // the way home already.
        Scene.Get<SettingsController>().ShowMessage(ShowMessage, error => Scene.Log.Warning($"Can't show message: {error}"));
    }

    /// <summary>What the services have to say to somebody new.</summary>
    private void ShowMessage(ApiModel.GetMessageResponse response)
    {
        // Tells nothing if the data is missing or the message is null or empty. The text is shown
        // as it came, not looked up as a term.
        if (response.ResponseData is { Message: { Length: > 0 } message } data)
            Scene.Get<IAlerts>().Tell(data.Heading, message, localise: false);
    }

    private void OnRegistrationFailed(AlertData alert)
    {
        Scene.Get<LoadingView>().Hide();
        Scene.Get<ModalView>().ShowAlert(alert, localiseMessage: false, null);
    }

    /// <summary>
    /// Shares the way out of a failed registration, so the loading view goes as well.
    /// isRegistrationStored stays as it is, which lets the next tap try the login alone.
    /// </summary>
    private void OnLoginFailed(LoginFailure failure, string error) =>
        OnRegistrationFailed(new AlertData(failure.Message(error), ErrorCodes.CheckLogin));

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        if (IsEmpty)
        {
            SegueBack.Perform();
            return;
        }
        // SegueBack.Perform is handed over as the action to confirm, so the form stays open until
        // the user agrees to lose the answers.
        Scene.Get<IAlerts>().Confirm(Constants.TERM_DISCARD_REGISTRATION_TITLE, Constants.TERM_DISCARD_REGISTRATION_DESCRIPTION, SegueBack.Perform);
    }
}
