/*
 * Edits the current player of PlayersModel in a form that keeps no copy of the entries. Each
 * change goes through PlayersController into the model, which raises OnCurrentPlayerDataUpdated,
 * and ShowPlayer then writes the record back to the form. ViewWillAppear must run first, as it
 * subscribes to those events and resets the picture state. Saving checks name and age; success
 * ends in LeaveSoon and failure in OnError.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Engine.Video;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Makes a new saved player or changes one: whoever opens it has made the player the current one.</summary>
public sealed partial class EditProfileView() : EditSideView(Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_PLAYER_SETUP)
{
    private const int LongestName = 40;
    /// <summary>
    /// Holds for the first name only; a last name may stay empty.
    /// </summary>
    private const int ShortestFirstName = 2;

    // The backend needs a moment until its lists have the change.
    private const float TimeToSettle = 2.5f;

    private ViewNavigation ViewNavigation = null!;
    /// <summary>
    /// Set once a save has succeeded, null before the first one.
    /// </summary>
    private Engine.Scenes.Timer? leaving;

    /// <summary>A new picture has been taken on this visit: the stored one must not replace it.</summary>
    private bool ignoreCachedProfilePicture;

    /// <summary>Differs from every path, also from that of a player without a picture.</summary>
    private const string NoneYet = "?";

    /// <summary>
    /// The path last handed to ProfilePicture. Each visit starts it at NoneYet, so that the first
    /// ShowPlayer loads even a null path and clears the face of the player shown before.
    /// </summary>
    private string? picturePath;

    protected override void Built()
    {
        base.Built();
        ViewNavigation = new ViewNavigation(this) { FirstSelectable = FirstNameInputField };
        FirstNameInputField.OnValueChanged += PlayersController.SetPlayerFirstName;
        FirstNameInputField.OnSelected += () => firstNameHint.HasHint = false;
        LastNameInputField.OnValueChanged += PlayersController.SetPlayerLastName;
        // The age buttons only report the choice; which of them looks chosen is decided in
        // ShowPlayer, once the model has the new age.
        ButtonJunior.OnSelected += _ => ChooseAge(AgeLevel.Age.JUNIOR);
        ButtonTeen.OnSelected += _ => ChooseAge(AgeLevel.Age.TEEN);
        ButtonAdult.OnSelected += _ => ChooseAge(AgeLevel.Age.ADULT);
        extraTimeToggle.OnToggleSet += isOn =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            PlayersController.SetPlayerAddExtraTime(isOn);
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Back, a finished save and a finished deletion all return through this segue, so it needs
        // its target before any of them can happen.
        SegueBack.targetView = sourceView;
        (ignoreCachedProfilePicture, picturePath) = (false, NoneYet);
        Hear(ShowPlayer, heard => PlayersModel.OnCurrentPlayerDataUpdated += heard, heard => PlayersModel.OnCurrentPlayerDataUpdated -= heard);
        Hear(OnProfilePictureUpdated, heard => PlayersModel.OnProfilePictureUpdated += heard, heard => PlayersModel.OnProfilePictureUpdated -= heard);
        Hear(LeaveSoon, heard => PlayersModel.OnPlayerEdited += heard, heard => PlayersModel.OnPlayerEdited -= heard);
        Hear(OnPlayerDeleted, heard => PlayersModel.OnPlayerDeleted += heard, heard => PlayersModel.OnPlayerDeleted -= heard);

        ShowHead(PlayersModel.NewPlayer ? "Setup.NewPlayer" : "Setup.EditPlayer", PlayersModel.NewPlayer);
        ShowPlayer(PlayersModel.CurrentPlayer);
        // ShowPlayer clears only the age hint, and only for a known age. Without this line the
        // hints of a refused save would still stand on the next visit.
        firstNameHint.HasHint = ageHints.HasHint = false;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        ViewNavigation.OnFocus();
    }

    protected override void Left()
    {
        ViewNavigation.OnLostFocus(false);
        // Someone may go back or home while the timer of a finished save still runs; it would then
        // perform SegueBack from a screen that is already gone.
        leaving?.Cancel();
    }

    /// <summary>
    /// Runs on appearing and after every change of the record, so it must bear being called again
    /// with the same values.
    /// </summary>
    private void ShowPlayer(PlayerData player)
    {
        // A field keeps its caret when it gets the text that it has.
        FirstNameInputField.Value = player.FirstName ?? "";
        LastNameInputField.Value = player.LastName ?? "";
        extraTimeToggle.SetState(player.AddExtraTime);
        // Every letter of the name comes by here; the picture is asked for once.
        if (!ignoreCachedProfilePicture && picturePath != player.ProfilePicturePath)
            ProfilePicture.Load(picturePath = player.ProfilePicturePath);
        // With an unknown age all three buttons are off, which is how a new player starts.
        ButtonJunior.SetState(player.Age == AgeLevel.Age.JUNIOR);
        ButtonTeen.SetState(player.Age == AgeLevel.Age.TEEN);
        ButtonAdult.SetState(player.Age == AgeLevel.Age.ADULT);
        if (player.Age != AgeLevel.Age.UNKNOWN)
            ageHints.HasHint = false;
    }

    private void ChooseAge(AgeLevel.Age age)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        PlayersController.SetPlayerAge(age);
    }

    public void ButtonAddPictureTapped()
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        // Without a usable camera there is nothing to choose between, so the library opens without
        // a question.
        if (Scene.Find<ICamera>() is not { IsThere: true })
        {
            PlayersController.TakeAvatar(isPictureTakeFromCamera: false);
            return;
        }
        Scene.Get<IAlerts>().Ask(Constants.TERM_UPLOAD_PLAYER_PICTURE, Constants.TERM_CHOOSE_PLAYER_PICTURE, [Constants.TERM_LIBRARY, Constants.TERM_CAMERA, Constants.TERM_CANCEL], Visit.While<string>(button =>
        {
            PlaySound(Constants.SFX_BUTTONTAP);
            if (button != Constants.TERM_CANCEL)
                PlayersController.TakeAvatar(isPictureTakeFromCamera: button == Constants.TERM_CAMERA);
        }));
    }

    private void OnProfilePictureUpdated(Picture picture)
    {
        // From now on ShowPlayer leaves the picture alone, while Take makes the face drop a
        // download that is still on its way.
        ignoreCachedProfilePicture = true;
        ProfilePicture.Take(picture);
    }

    public override void ButtonSaveTapped()
    {
        var player = PlayersModel.CurrentPlayer;
        // A missing name compares as false and is refused like a short one. The model has cut
        // leading spaces, so "  A" counts 1 and is refused, while "Al" counts 2 and passes.
        var hasName = player.FirstName?.Length >= ShortestFirstName;
        // Both hints are set before either is tested, so that one tap shows everything that is
        // missing.
        firstNameHint.HasHint = !hasName;
        ageHints.HasHint = player.Age == AgeLevel.Age.UNKNOWN;
        if (firstNameHint.HasHint || ageHints.HasHint)
        {
            RefuseToSave();
            if (!hasName)
                Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_FIRST_NAME_MIN_CHARACTERS);
            return;
        }
        PlaySound(Constants.SFX_BUTTONTAP);
        Scene.Get<LoadingView>().Show();
        // Prevents a second request while the first is under way. OnError or the next
        // ViewWillAppear makes the button active again.
        ButtonSave.IsActive = false;
        // AddPlayer answers through the callbacks given here, EditPlayer through OnPlayerEdited
        // and OnError of the model; both ways meet in LeaveSoon or OnError.
        if (PlayersModel.NewPlayer)
            PlayersController.AddPlayer(User, LeaveSoon, OnError);
        else
            PlayersController.EditPlayer(User);
    }

    /// <summary>
    /// The loading view stays up during the wait, and hides just before the way back.
    /// </summary>
    private void LeaveSoon() => leaving = After(TimeToSettle, () =>
    {
        Scene.Get<LoadingView>().Hide();
        SegueBack.Perform();
    });

    public override void ButtonDeleteTapped() => AskToDelete(Constants.TERM_DELETE_PLAYER_TITLE, Constants.TERM_DELETE_PLAYER, PlayersController.DeletePlayer);

    private void OnPlayerDeleted()
    {
        // Comes before the segue, so that the deleted player has left the game being set up when
        // the previous screen appears.
        PlayersController.ResetCharacter(PlayersModel.CurrentPlayer);
        SegueBack.Perform();
    }

    protected override void OnError(AlertData alert)
    {
        // The base makes the save button active again, so that the user can retry with the entries
        // still in place.
        base.OnError(alert);
        Scene.Get<LoadingView>().Hide();
        // The alert carries the error text of the request and not a term, hence no localising.
        Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null);
    }
}
