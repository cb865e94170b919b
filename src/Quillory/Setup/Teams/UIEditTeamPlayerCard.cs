/*
 * Shows a saved player as a card that can be picked for the current team. Init fills the card and
 * picks it at once if the player is already a member; later taps go through ButtonSelectTapped,
 * which guards the team's size. Both end in Toggle, which keeps the card's look and the
 * controller's picked players in step.
 */
using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A saved player who can be taken into the team that is being edited.</summary>
public sealed class UIEditTeamPlayerCard : ListCell<PlayerData>
{
    private const int MostPlayers = 4;

    private readonly PlayersModel PlayersModel;
    private readonly PlayersController PlayersController;
    private readonly Box card;
    private readonly PlayerFace PlayerImage;
    private readonly Text PlayerName;
    private readonly Label Age;
    private readonly SelectButton selectButton;
    private PlayerData playerData = null!;

    public UIEditTeamPlayerCard()
    {
        (PlayersModel, PlayersController) = (Scene.Get<PlayersModel>(), Scene.Get<PlayersController>());
        Add(card = new Box { Colour = Palette.Paper, Radius = 56, Border = 12, Shadow = new(Palette.Shadow, 36, 18), CatchesTaps = true }.With(
            new Column(8,
                new Node(PlayerImage = new PlayerFace(280)).Grows(),
                PlayerName = new Text(Fonts.PaperHead) { IsPlain = true, MaxLines = 1, MinSize = 28, MaxSize = 58 }.High(74),
                Age = new Label(Fonts.FormName) { MaxLines = 1 }.High(74),
                selectButton = new SelectButton("Teams.Pick", "Teams.Picked", ButtonSelectTapped)) { Padding = 30 }));
        PreferredWidth = SideCard.Width;
    }

    public bool IsSelected { get; private set; }

    public override void Init(PlayerData data)
    {
        playerData = data;
        PlayerName.Value = data.DisplayName ?? "";
        Age.Term = SideCard.TermOf(data.Age);
        PlayerImage.Load(data.ProfilePicturePath);
        // Toggle flips the state, so it has to start from unselected; a card still selected for an
        // earlier record would unpick the member instead.
        SetState(false);
        // Ids are compared as text, and a team without a player list has no members. Calling
        // Toggle directly skips the sound and the limit, which are meant for taps.
        if (PlayersModel.CurrentTeam.TeamPlayers?.Exists(member => $"{member.UserChildId}" == data.PlayerId) == true)
            Toggle();
    }

    public void ButtonSelectTapped()
    {
        // Only adding is limited: with four picked, a fifth is refused before any sound or change,
        // while a picked card can still be tapped off.
        if (!IsSelected && PlayersModel.PickedPlayers.Count >= MostPlayers)
        {
            Scene.Get<IAlerts>().Tell(Constants.TERM_WARNING, Constants.TERM_MAXIMUM_PLAYERS_IN_TEAM);
            return;
        }
        Scene.Get<AudioController>().PlaySound(Constants.SFX_BUTTONTAP);
        Toggle();
    }

    private void Toggle()
    {
        // IsSelected holds the new state from here on, so true means the player was just picked.
        SetState(!IsSelected);
        if (IsSelected)
            PlayersController.PickPlayer(playerData);
        else
            PlayersController.UnPickPlayer(playerData);
    }

    private void SetState(bool isSelected)
    {
        IsSelected = isSelected;
        selectButton.SetSelected(isSelected);
        card.BorderColour = isSelected ? Palette.Accent : Palette.Paper;
    }
}
