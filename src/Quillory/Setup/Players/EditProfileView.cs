using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;
using Quillory.Home;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Makes a new saved player or changes one: whoever opens it has made the player the current one.</summary>
public sealed partial class EditProfileView : SettingsView
{
    private const int LongestName = 40;
    private const int ShortestFirstName = 2;

    // The backend needs a moment until its lists have the change.
    private const float TimeToSettle = 2.5f;

    private readonly PlayersModel PlayersModel;
    private readonly PlayersController PlayersController;
    private readonly UISegue SegueBack;
    private readonly UISegue SegueToHomeView;
    private ViewNavigation ViewNavigation = null!;
    private UIWrongShakeAnimation saveButtonWrongShake = null!;
    private Engine.Scenes.Timer? leaving;

    /// <summary>A new picture has been taken on this visit: the stored one must not replace it.</summary>
    private bool ignoreCachedProfilePicture;

    /// <summary>Differs from every path, also from that of a player without a picture.</summary>
    private const string NoneYet = "?";

    private string? picturePath;

    public EditProfileView()
    {
        (PlayersModel, PlayersController) = (Scene.Get<PlayersModel>(), Scene.Get<PlayersController>());
        SegueBack = new UISegue(this) { animatedTransitionType = UISegue.AnimatedTransitionType.pushRight };
        SegueToHomeView = new UISegue(this);
    }

    public required UIView HomeView { get => SegueToHomeView.targetView!; init => SegueToHomeView.targetView = value; }

    private static UserData User => Scene.Current.Get<GameRegistrationModel>().User;

    protected override void Built()
    {
        ViewNavigation = new ViewNavigation(this) { FirstSelectable = FirstNameInputField };
        saveButtonWrongShake = new UIWrongShakeAnimation(ButtonSave);
        FirstNameInputField.OnValueChanged += PlayersController.SetPlayerFirstName;
        FirstNameInputField.OnSelected += () => firstNameHint.HasHint = false;
        LastNameInputField.OnValueChanged += PlayersController.SetPlayerLastName;
        ButtonJunior.OnSelected += _ => ChooseAge(AgeLevel.Age.JUNIOR);
        ButtonTeen.OnSelected += _ => ChooseAge(AgeLevel.Age.TEEN);
        ButtonAdult.OnSelected += _ => ChooseAge(AgeLevel.Age.ADULT);
        extraTimeToggle.OnToggleSet += isOn =>
        {
            Play(Constants.SFX_BUTTONTAP);
            PlayersController.SetPlayerAddExtraTime(isOn);
        };
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        SegueBack.targetView = sourceView;
        (ignoreCachedProfilePicture, picturePath) = (false, NoneYet);
        Hear(ShowPlayer, heard => PlayersModel.OnCurrentPlayerDataUpdated += heard, heard => PlayersModel.OnCurrentPlayerDataUpdated -= heard);
        Hear(OnProfilePictureUpdated, heard => PlayersModel.OnProfilePictureUpdated += heard, heard => PlayersModel.OnProfilePictureUpdated -= heard);
        Hear(LeaveSoon, heard => PlayersModel.OnPlayerEdited += heard, heard => PlayersModel.OnPlayerEdited -= heard);
        Hear(OnPlayerDeleted, heard => PlayersModel.OnPlayerDeleted += heard, heard => PlayersModel.OnPlayerDeleted -= heard);
        Hear(OnError, heard => PlayersModel.OnError += heard, heard => PlayersModel.OnError -= heard);

        header.Title.Term = PlayersModel.NewPlayer ? "Setup.NewPlayer" : "Setup.EditPlayer";
        ButtonDelete.IsShown = !PlayersModel.NewPlayer;
        ShowPlayer(PlayersModel.CurrentPlayer);
        firstNameHint.HasHint = ageHints.HasHint = false;
        ButtonSave.IsActive = true;
    }

    public override void ViewAppeared()
    {
        base.ViewAppeared();
        ViewNavigation.OnFocus();
    }

    protected override void Left()
    {
        ViewNavigation.OnLostFocus(false);
        leaving?.Cancel();
    }

    private void ShowPlayer(PlayerData player)
    {
        // A field keeps its caret when it gets the text that it has.
        FirstNameInputField.Value = player.FirstName ?? "";
        LastNameInputField.Value = player.LastName ?? "";
        extraTimeToggle.SetState(player.AddExtraTime);
        // Every letter of the name comes by here; the picture is asked for once.
        if (!ignoreCachedProfilePicture && picturePath != player.ProfilePicturePath)
            ProfilePicture.Load(picturePath = player.ProfilePicturePath);
        ButtonJunior.SetState(player.Age == AgeLevel.Age.JUNIOR);
        ButtonTeen.SetState(player.Age == AgeLevel.Age.TEEN);
        ButtonAdult.SetState(player.Age == AgeLevel.Age.ADULT);
        if (player.Age != AgeLevel.Age.UNKNOWN)
            ageHints.HasHint = false;
    }

    private void ChooseAge(AgeLevel.Age age)
    {
        Play(Constants.SFX_BUTTONTAP);
        PlayersController.SetPlayerAge(age);
    }

    public void ButtonAddPictureTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        PlayersController.TakeAvatar();
    }

    private void OnProfilePictureUpdated(Picture picture)
    {
        ignoreCachedProfilePicture = true;
        ProfilePicture.Take(picture);
    }

    public void ButtonSaveTapped()
    {
        var player = PlayersModel.CurrentPlayer;
        var hasName = player.FirstName?.Length >= ShortestFirstName;
        firstNameHint.HasHint = !hasName;
        ageHints.HasHint = player.Age == AgeLevel.Age.UNKNOWN;
        if (firstNameHint.HasHint || ageHints.HasHint)
        {
            saveButtonWrongShake.Play();
            Play(Constants.SFX_BACK_BUTTON_TAPPED);
            if (!hasName)
                Scene.Get<IAlerts>().Tell(Constants.TERM_ERROR, Constants.TERM_FIRST_NAME_MIN_CHARACTERS);
            return;
        }
        Play(Constants.SFX_BUTTONTAP);
        Scene.Get<ILoadingOverlay>().Show();
        ButtonSave.IsActive = false;
        if (PlayersModel.NewPlayer)
            PlayersController.AddPlayer(User, LeaveSoon, OnError);
        else
            PlayersController.EditPlayer(User);
    }

    private void LeaveSoon() => leaving = After(TimeToSettle, () =>
    {
        Scene.Get<ILoadingOverlay>().Hide();
        SegueBack.Perform();
    });

    public void ButtonDeleteTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        Scene.Get<IAlerts>().Ask(Constants.TERM_DELETE_PLAYER_TITLE, Constants.TERM_DELETE_PLAYER, [Constants.TERM_CANCEL, Constants.TERM_DELETE], button =>
        {
            Play(Constants.SFX_BUTTONTAP);
            if (button == Constants.TERM_DELETE)
                PlayersController.DeletePlayer();
        });
    }

    private void OnPlayerDeleted()
    {
        PlayersController.ResetCharacter(PlayersModel.CurrentPlayer);
        SegueBack.Perform();
    }

    private void OnError(AlertData alert)
    {
        Scene.Get<ILoadingOverlay>().Hide();
        ButtonSave.IsActive = true;
        Scene.Get<IAlerts>().ShowAlert(alert, localise: false, onButton: null);
    }

    public void ButtonBackTapped()
    {
        Play(Constants.SFX_BUTTONTAP);
        SegueBack.Perform();
    }

    public void ButtonHomeTapped() => DiscardSetup.Ask(() =>
    {
        // The game that was being set up goes, too: its geniuses must be free for the next one.
        PlayersController.ClearPickedPlayers();
        SegueToHomeView.Perform();
    }, Constants.TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_PLAYER_SETUP);

    private static void Play(string sound) => AudioController.Instance.PlaySound(sound);
}
