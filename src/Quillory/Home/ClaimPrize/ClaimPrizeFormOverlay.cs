/*
 * Collects the winner's details for the golden question's prize and sends them as a claim through
 * ClaimPrizeController. Built ties each input to a setter, so the model already holds the entries
 * when the claim button is tapped. The answer comes as a model event: failed validation switches
 * on hints, success closes the form, and a failed response leaves it open with an alert. Leaving
 * the room hides the overlay as well. Showing the form and both answers to a sent claim are logged
 * as metrics.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Finale;
using Quillory.Online;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Whom the golden question's prize goes to, and where. The host's device shows it when someone has to look at the win first.</summary>
public sealed partial class ClaimPrizeFormOverlay : UIView
{
    private readonly UISegue segueClose;
    /// <summary>
    /// Built, ClearForm and ResetErrorsHint all loop over this table. An input missing from it
    /// would be neither stored nor emptied, and its hint would not be reset.
    /// </summary>
    private (TextField Input, FormField Hint, Action<string> Store)[] fields = [];
    private UIWrongShakeAnimation buttonWrongShake = null!;
    private ViewNavigation viewNavigation = null!;

    public ClaimPrizeFormOverlay() => segueClose = new UISegue(this) { transitionType = UISegue.TransitionType.dismiss };

    private ClaimPrizeModel Model => Scene.Get<ClaimPrizeModel>();
    private ClaimPrizeController Controller => Scene.Get<ClaimPrizeController>();
    private PhotonModel Room => Scene.Get<PhotonModel>();
    private GoldenQuestionModel Golden => Scene.Get<GoldenQuestionModel>();
    /// <summary>
    /// Without a golden question the metrics get 0, and without a reward an empty prize name.
    /// </summary>
    private int QuestionId => Golden.GoldenQuestion?.GoldenQuestionData?.QuestionMasterID ?? 0;
    private string Prize => Golden.GetReward()?.Name ?? "";

    protected override void Built()
    {
        // Both address lines carry addressHint, because one filled line is enough; selecting
        // either of them takes the hint away.
        fields =
        [
            (firstNameInput, firstNameHint, Controller.SetFirstName), (lastNameInput, lastNameHint, Controller.SetLastName),
            (dayInput, dayHint, Controller.SetDay), (monthInput, monthHint, Controller.SetMonth), (yearInput, yearHint, Controller.SetYear),
            (emailInput, emailHint, Controller.SetEmail), (confirmEmailInput, confirmEmailHint, Controller.SetConfirmEmail),
            (addressInput, addressHint, Controller.SetAddress), (additionalAddressInput, addressHint, Controller.SetAdditionalAddress),
            (cityInput, cityHint, Controller.SetCity), (postcodeInput, postcodeHint, Controller.SetPostcode),
        ];
        foreach (var (input, hint, store) in fields)
        {
            input.OnValueChanged += store;
            // Selecting a field clears just its own hint; the others stay until the next claim or
            // appearance.
            input.OnSelected += () =>
            {
                PlaySound(Constants.SFX_BUTTONTAP);
                hint.HasHint = false;
            };
        }
        agreedPublicityToggle.OnToggled += isOn =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            Controller.SetAgreedPublicity(isOn);
        };
        // Needs the button that Layout has created, as the table above needs the inputs.
        buttonWrongShake = new UIWrongShakeAnimation(buttonClaim);
        viewNavigation = new ViewNavigation(this) { FirstSelectable = firstNameInput };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // The nodes are built once but the overlay can appear again, so entries and hints of an
        // earlier visit are removed here.
        ClearForm();
        ResetErrorsHint();
        // Null when there is no reward or its image can't be drawn.
        prize.Picture = Golden.GetReward()?.Image as IDrawable;
        Hear(OnFormValidationFailed, heard => Model.OnFormValidationFailed += heard, heard => Model.OnFormValidationFailed -= heard);
        Hear(OnFormSuccessfullySent, heard => Model.OnFormSuccessfullySent += heard, heard => Model.OnFormSuccessfullySent -= heard);
        Hear(OnClaimPrizeResponseFailed, heard => Model.OnClaimPrizeResponseFailed += heard, heard => Model.OnClaimPrizeResponseFailed -= heard);
        Hear(OnLeftRoomSuccessEvent, heard => Room.OnLeftRoomSuccessEvent += heard, heard => Room.OnLeftRoomSuccessEvent -= heard);
        // Logged at each appearance, so opening the form twice counts twice.
        GoldenView.Log(Scene, (metrics, user, game) => metrics.LogGoldenQuestionPrizeFormShown(user, game, QuestionId, Prize));
    }

    public override void ViewAppeared()
    {
        // Keyboard navigation gets the focus only once the overlay has appeared; Left takes it
        // away again.
        base.ViewAppeared();
        viewNavigation.OnFocus();
    }

    protected override void Left() => viewNavigation.OnLostFocus(false);

    private void ClearForm()
    {
        foreach (var (input, _, _) in fields)
            input.Value = "";
        agreedPublicityToggle.IsOn = false;
        // Comes after the inputs are emptied, so that anything their change events have stored is
        // wiped as well.
        Controller.ClearData();
    }

    private void ResetErrorsHint()
    {
        foreach (var (_, hint, _) in fields)
            hint.HasHint = false;
    }

    public void ButtonClaimPrizeTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Drops the keyboard's selection before the claim is made, so that no field stays selected
        // while the answer is awaited.
        Scene.Keyboard.Select(null);
        Controller.ClaimPrize();
    }

    public void ButtonCloseTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Confirm(Constants.TERM_WARNING, Constants.CLAIM_PRIZE_EXIT, () =>
        {
            // The question can still be open when the overlay has already gone, for example
            // because the room was left. Only a visible overlay may perform the closing segue.
            if (IsVisited)
                segueClose.Perform();
        });
    }

    private void OnFormValidationFailed(ClaimPrizeData data)
    {
        // Every hint starts from off and is then worked out from the data, so fields corrected
        // since the last attempt lose theirs.
        ResetErrorsHint();
        PlaySound(Constants.SFX_BACK_BUTTON_TAPPED);
        buttonWrongShake.Play();
        // Null and empty both count as missing; a lone space counts as filled.
        firstNameHint.HasHint = data.FirstName is not { Length: > 0 };
        lastNameHint.HasHint = data.LastName is not { Length: > 0 };
        (dayHint.HasHint, monthHint.HasHint, yearHint.HasHint) = (!data.ValidDay, !data.ValidMonth, !data.ValidYear);
        emailHint.HasHint = !Utilities.IsValidEmail(data.Email);
        // The two addresses must match exactly, capitals included: "Ann@" and "ann@" at the start
        // would already differ.
        confirmEmailHint.HasHint = data.ConfirmEmail is not { Length: > 0 } || data.ConfirmEmail != data.Email;
        // An empty confirmation is called missing, a filled one a mismatch. The term is set even
        // when the hint stays off.
        confirmEmailHint.HintTerm = data.ConfirmEmail is { Length: > 0 } ? "Account.HintConfirmEmail" : "Account.HintMissing";
        // Hinted only when both lines are empty: "Flat 2" in the second line alone will do.
        addressHint.HasHint = data is { Address: not { Length: > 0 }, AdditionalAddress: not { Length: > 0 } };
        cityHint.HasHint = data.City is not { Length: > 0 };
        postcodeHint.HasHint = data.Postcode is not { Length: > 0 };
    }

    private void OnFormSuccessfullySent()
    {
        segueClose.Perform();
        Scene.Get<LoadingView>().Hide();
        Scene.Get<IAlerts>().Tell(Constants.CLAIM_PRIZE_POPUP_HEADER, Constants.CLAIM_PRIZE_POPUP_BODY);
        // The input still holds its text here, because the form is emptied on its next appearance
        // and not when it closes.
        GoldenView.Log(Scene, (metrics, user, game) => metrics.LogGoldenQuestionPrizeFormSent(user, game, QuestionId, Prize, emailInput.Value));
    }

    private void OnClaimPrizeResponseFailed()
    {
        // The overlay stays open and neither inputs nor data are cleared, so the user can send the
        // same claim again.
        Scene.Get<LoadingView>().Hide();
        Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.CLAIM_PRIZE_FAILED);
        GoldenView.Log(Scene, (metrics, user, game) => metrics.LogGoldenQuestionPrizeFormSentFailed(user, game, QuestionId, Prize, emailInput.Value));
    }

    private void OnLeftRoomSuccessEvent()
    {
        // Nobody is left to hear the answer to a claim that is on its way.
        Scene.Get<LoadingView>().Hide();
        // Hides the overlay directly, without the confirmation that the close button asks for.
        HideItself();
    }
}
