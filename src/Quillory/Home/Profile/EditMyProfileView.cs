/*
 * Lets the owner change name, e-mail and date of birth, and guards against losing or saving
 * half-finished changes. Appearing fills the fields and keeps a copy in cachedUser; from then on,
 * typing goes through the controller's setters, and OnUserDataUpdated decides what to show. Saving
 * validates the date, checks User in IsComplete and sends the profile. Leaving asks first as long
 * as isDataUpdated holds.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>Name, address and date of birth of the account's owner, to be changed.</summary>
public sealed partial class EditMyProfileView : HomeBaseView
{
    private const int LongestEmail = 254;

    private ViewNavigation viewNavigation = null!;
    private UIWrongShakeAnimation buttonShake = null!;

    /// <summary>As it was when the screen opened. The parts of the date have no zeros before them.</summary>
    private UserData cachedUser = new();

    /// <summary>
    /// Set after a successful save, so that the fields, which still differ from cachedUser, no
    /// longer count as changes. Cleared at the next appearance.
    /// </summary>
    private bool isSaved;

    protected override TabMenu.Tab Tab => TabMenu.Tab.NONE;

    private GameRegistrationModel Registration => Scene.Get<GameRegistrationModel>();
    private GameRegistrationController RegistrationController => Scene.Get<GameRegistrationController>();
    /// <summary>
    /// The model's current user, which the checks below read; cachedUser is the copy they compare
    /// it with.
    /// </summary>
    private UserData User => Registration.User;

    /// <summary>
    /// The date is compared as numbers, since the field holds "05" where cachedUser holds "5". As
    /// text, an untouched date would look changed.
    /// </summary>
    private bool isDataUpdated => !isSaved && (
        firstName.Value != cachedUser.FirstName || lastName.Value != cachedUser.LastName || email.Value != cachedUser.Email
        || NumberOf(day.Value) != NumberOf(cachedUser.DobDay) || NumberOf(month.Value) != NumberOf(cachedUser.DobMonth) || NumberOf(year.Value) != NumberOf(cachedUser.DobYear));

    /// <summary>
    /// Empty or unreadable text gives 0, so a date never given and a field left empty count as
    /// equal.
    /// </summary>
    private static int NumberOf(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    protected override void Built()
    {
        viewNavigation = new ViewNavigation(this) { FirstSelectable = firstName };
        buttonShake = new UIWrongShakeAnimation(buttonSave);
        // Selecting a field takes its own hint away. The confirmation is left out of the list
        // because it clears the e-mail's hint too: the two must match, so they are marked
        // together.
        foreach (var (field, hint) in new[] { (firstName, firstNameHint), (lastName, lastNameHint), (email, emailHint), (day, dayHint), (month, monthHint), (year, yearHint) })
            field.OnSelected += () => hint.HasHint = false;
        confirmEmail.OnSelected += () => emailHint.HasHint = confirmEmailHint.HasHint = false;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        isSaved = false;
        var user = User;
        // Copies the values one by one; keeping a reference to user would make later comparisons
        // see the edits on both sides.
        cachedUser = new UserData { FirstName = user.FirstName, LastName = user.LastName, Email = user.Email };
        (day.Value, month.Value, year.Value) = ("", "", "");
        // Without a stored date the three fields stay empty, and DateOfBirth isn't read.
        if (user.DOB.Length > 0)
        {
            var date = user.DateOfBirth;
            (day.Value, month.Value, year.Value) = (Digits(date.Day, "00"), Digits(date.Month, "00"), Digits(date.Year, "0000"));
            (cachedUser.DobDay, cachedUser.DobMonth, cachedUser.DobYear) = (Digits(date.Day), Digits(date.Month), Digits(date.Year));
        }
        // The handlers for typing are attached further down, so the controller is told the parts
        // of the date by hand. This also replaces parts left from an earlier, unfinished entry.
        RegistrationController.SetDateOfBirthDay(day.Value);
        RegistrationController.SetDateOfBirthMonth(month.Value);
        RegistrationController.SetDateOfBirthYear(year.Value);
        (firstName.Value, lastName.Value, email.Value, confirmEmail.Value) = (user.FirstName, user.LastName, user.Email, "");
        HideHints();
        // Nothing has changed yet, so there is nothing to save or to confirm.
        confirmEmailHint.IsShown = buttonSave.IsShown = false;

        // Listening starts after the fields are filled, so that the filling isn't taken for
        // typing.
        Hear(OnUserDataUpdated, heard => Registration.OnUserDataUpdated += heard, heard => Registration.OnUserDataUpdated -= heard);
        Hear(RegistrationController.SetUserFirstName, heard => firstName.OnValueChanged += heard, heard => firstName.OnValueChanged -= heard);
        Hear(RegistrationController.SetUserLastName, heard => lastName.OnValueChanged += heard, heard => lastName.OnValueChanged -= heard);
        Hear(RegistrationController.SetUserEmail, heard => email.OnValueChanged += heard, heard => email.OnValueChanged -= heard);
        Hear(RegistrationController.SetDateOfBirthDay, heard => day.OnValueChanged += heard, heard => day.OnValueChanged -= heard);
        Hear(RegistrationController.SetDateOfBirthMonth, heard => month.OnValueChanged += heard, heard => month.OnValueChanged -= heard);
        Hear(RegistrationController.SetDateOfBirthYear, heard => year.OnValueChanged += heard, heard => year.OnValueChanged -= heard);
    }

    /// <summary>
    /// Day 5 becomes "05" with the format "00", and "5" with the default one that cachedUser uses.
    /// </summary>
    private static string Digits(int number, string format = "0") => number.ToString(format, CultureInfo.InvariantCulture);

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        viewNavigation.OnFocus();
    }

    /// <summary>
    /// Pairs with OnFocus in ViewAppeared, so the form's navigation is active just while the screen
    /// is.
    /// </summary>
    protected override void Left() => viewNavigation.OnLostFocus(false);

    private void HideHints()
    {
        foreach (var hint in new[] { firstNameHint, lastNameHint, emailHint, confirmEmailHint, dayHint, monthHint, yearHint })
            hint.HasHint = false;
    }

    /// <summary>
    /// Runs when the model reports a change to the user, and brings button, confirmation and hints
    /// into line with it.
    /// </summary>
    private void OnUserDataUpdated(UserData user)
    {
        buttonSave.IsShown = isDataUpdated;
        // Empties the confirmation while it is hidden, so it starts blank when a changed address
        // brings it up. Once it is shown, what has been typed stays, even if another field
        // changes.
        if (!confirmEmailHint.IsShown)
        {
            confirmEmail.Value = "";
            confirmEmailHint.HasHint = false;
        }
        // Going back to the old address hides the confirmation again.
        confirmEmailHint.IsShown = cachedUser.Email != user.Email;
        // The &= can only take a hint away, never add one: hints vanish when the changes are
        // undone and otherwise stay as they were.
        foreach (var hint in new[] { dayHint, monthHint, yearHint })
            hint.HasHint &= isDataUpdated;
    }

    // Saving

    public void ButtonSaveChangesTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        HideHints();
        // Has to precede IsComplete, which reads the outcome from IsDateOfBirthValid.
        RegistrationController.SetAndValidateDateOfBirth();
        if (!IsComplete())
        {
            ShowHints();
            buttonShake.Play();
            return;
        }
        var loading = Scene.Get<LoadingView>();
        loading.Show();
        // Life.While ties both answers to the life of this view.
        RegistrationController.EditProfile(Life.While(() =>
        {
            loading.Hide();
            // Set before the message, whose button leads to the profile: from here on AskToLeave
            // sees no changes and lets go without a question.
            isSaved = true;
            Scene.Get<IAlerts>().Tell(Constants.TERM_PROFILE_UPDATED_TITLE, Constants.TERM_PROFILE_UPDATED_DESCRIPTION, RegistrationController.ShowMyProfile);
        }), Life.While<string>(_ =>
        {
            // isSaved stays false, so the changes are kept in the form and can be sent again.
            loading.Hide();
            Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, "Account.NotSaved");
        }));
    }

    private bool IsEmailWrong => !Utilities.IsValidEmail(User.Email);
    /// <summary>
    /// An unchanged address needs no confirmation. A changed one must match exactly, including
    /// upper and lower case.
    /// </summary>
    private bool IsEmailUnconfirmed => User.Email != cachedUser.Email && User.Email != confirmEmail.Value;

    /// <summary>
    /// Goes through all the checks and doesn't stop at the first failure, so the log names every
    /// reason for the refusal.
    /// </summary>
    private bool IsComplete()
    {
        // One part is enough to call for a whole date: "", "" and "1950" add up to 4, which is
        // more than 0.
        var hasDate = User.DobDay.Length + User.DobMonth.Length + User.DobYear.Length > 0;
        var isComplete = true;
        Refuse(string.IsNullOrWhiteSpace(User.FirstName) || string.IsNullOrWhiteSpace(User.LastName), "First or Last name is empty.");
        Refuse(IsEmailWrong, "Invalid email format.");
        Refuse(IsEmailUnconfirmed, "Emails do not match.");
        // Who has never given a date needn't; one that is stored can't be taken back.
        Refuse(!Registration.IsDateOfBirthValid && (hasDate || User.DOB.Length > 0), "User entered an invalid or incomplete date of birth.");
        return isComplete;

        // Can only turn isComplete to false, so a later check that passes doesn't hide an earlier
        // failure.
        void Refuse(bool isWrong, string reason)
        {
            if (!isWrong)
                return;
            isComplete = false;
            Scene.Log.Information(reason);
        }
    }

    private void ShowHints()
    {
        (firstNameHint.HasHint, lastNameHint.HasHint) = (string.IsNullOrWhiteSpace(User.FirstName), string.IsNullOrWhiteSpace(User.LastName));
        emailHint.HasHint = confirmEmailHint.HasHint = User.Email != cachedUser.Email && (IsEmailWrong || IsEmailUnconfirmed);
        // The same condition under which IsComplete demands a date, so that someone who never gave
        // one sees no hints for it. Each part is then judged alone: a wrong month marks just the
        // month.
        var isDateWanted = User.DOB.Length > 0 || User.DobDay.Length + User.DobMonth.Length + User.DobYear.Length > 0;
        dayHint.HasHint = isDateWanted && !Registration.IsValidDay;
        monthHint.HasHint = isDateWanted && !Registration.IsValidMonth;
        yearHint.HasHint = isDateWanted && !Registration.IsValidYear;
    }

    // Away

    protected override void AskToLeave(Action leave, Action? stay = null)
    {
        // Nothing to lose, so the move goes on without a question, and stay isn't called.
        if (!isDataUpdated)
        {
            leave();
            return;
        }
        // The stored data is fetched before leave runs, so the next screen doesn't start from the
        // discarded edits. Declining goes to stay, which may be null.
        Scene.Get<IAlerts>().Confirm(Constants.TERM_DISCARD_MY_PROFILE_TITLE, Constants.TERM_DISCARD_MY_PROFILE_DESCRIPTION, () =>
        {
            // Else support and region would go on with what was never saved.
            Registration.GetStoredUserData();
            leave();
        }, stay);
    }

    public void ExitEditingMyProfile()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Goes through the same question as any other way out that uses AskToLeave; the move
        // happens only when leave is called.
        AskToLeave(MoveTo<MyProfileView>);
    }
}
