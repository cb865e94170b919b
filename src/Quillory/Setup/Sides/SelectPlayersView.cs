using Quillory.Data;
using Quillory.Engine.Nodes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Chooses who plays, each for themselves.</summary>
public sealed class SelectPlayersView : SelectSidesView<PlayerData>
{
    protected override string TitleTerm => "Setup.ChoosePlayers";
    protected override string AddTerm => Constants.ADD_NEW_PLAYER;
    protected override string AddIcon => "player-add";
    protected override float LowRow => 952;
    protected override int ChosenSides => SetupController.SelectedPlayersCounter;
    protected override bool IsSideWithoutGenius => Setup.IsPlayerWithoutGenius;

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        Hear(EditSelected, heard => Players.OnPlayerSelected += heard, heard => Players.OnPlayerSelected -= heard);
    }

    private void EditSelected()
    {
        AudioController.Instance.PlaySound(Constants.SFX_BUTTONTAP);
        OpenEditor();
    }

    protected override Node MakeCard() => new UIPlayerCardCell { AspectRatioFactor = AspectRatioFactor };
    protected override bool IsSame(PlayerData side, PlayerData other) => side.PlayerId == other.PlayerId;
    protected override void UpdateCard(Node card, PlayerData side) => ((UIPlayerCardCell)card).UpdatePlayerData(side);
    protected override void AskForGenius(Node card) => ((UIPlayerCardCell)card).AnimateCharacterActive();
    protected override bool LacksGenius(Node card) => ((UIPlayerCardCell)card).LacksGenius;

    protected override void RequestSides(Action<List<PlayerData>> onSides, Action<AlertData> onError) =>
        PlayersController.GetPlayersDataAndStats(Constants.PLAYER, players =>
        {
            Setup.KeepPlayers(players);
            onSides([.. players.OrderBy(player => player.FirstName, StringComparer.OrdinalIgnoreCase)]);
        }, onError);

    protected override bool IsLongNameNew(List<PlayerData> sides) => Players.ShowLongPlayerName(sides);
    protected override void Arrange(IReadOnlyList<Node> cards) => PodiumNames.ShowInOneSize(42, [.. cards.Select(card => ((UIPlayerCardCell)card).Age)], least: 24);
    protected override void CreateNew() => PlayersController.CreateNewPlayer();
    protected override void VerifyCharacters(Action onComplete, Action<AlertData> onFailed) => SetupController.VerifyPlayersCharacters(onComplete, onFailed);
    protected override void ResetSelected() => SetupController.ResetSelectedPlayers();
}
