using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Nodes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>A saved player in the setup's players step.</summary>
public sealed class UIPlayerCardCell : SideCardCell<PlayerData>
{
    private readonly PlayerFace PlayerImage;

    public UIPlayerCardCell() => Identity.With(
        PlayerImage = new PlayerFace(118),
        Age = new Label(Fonts.FormName) { Align = TextAlign.Left, MaxLines = 1, MinSize = 24, MaxSize = 42 }.Grows(),
        EditButton());

    /// <summary>As large as the row allows: all cards have one size.</summary>
    internal Label Age { get; }

    protected override string ChooseCharacterSound => Constants.SFX_GRAB_ITEM;
    protected override int SelectedCounter => GameSetupController.SelectedPlayersCounter;
    protected override PlayerData? Stored => GameSetupController.GetSelectedPlayerData(Data);

    protected override ref CharacterData.CharacterName CharacterOf(PlayerData side) => ref side.CharacterName;
    protected override ref int AssistsOf(PlayerData side) => ref side.AssistAmount;

    protected override void ShowSide()
    {
        SideName.Value = Data.DisplayName ?? "";
        Age.Term = SideCard.TermOf(Data.Age);
        PlayerImage.Load(Data.ProfilePicturePath);
    }

    protected override void Select() => GameSetupController.SelectPlayer(Data);
    protected override void Deselect() => GameSetupController.DeselectPlayer(Data);
    protected override void Update() => GameSetupController.UpdatePlayer(Data);

    /// <summary>For a list that was read anew and still has the same players in the same order.</summary>
    public void UpdatePlayerData(PlayerData playerData) => Replace(playerData);

    public override void ButtonEditTapped() => PlayersController.SelectPlayer(Data);
}
