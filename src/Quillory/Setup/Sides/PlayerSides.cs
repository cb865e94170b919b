/*
 * Tells the side-choosing screen how to work with single players. Reading, creating and editing go
 * through Saved, while choosing, updating and verifying go through Setup. Load also hands the
 * players it read to Model before the screen gets them.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Shell;

namespace Quillory.Setup;

/// <summary>Everybody plays for themselves.</summary>
public sealed class PlayerSides : SideKind<PlayerData>
{
    public override string TitleTerm => "Setup.ChoosePlayers";
    public override string AddTerm => Constants.ADD_NEW_PLAYER;
    public override string AddIcon => "player-add";
    public override float LowRow => 952;

    public override void Load(Action<List<PlayerData>> onSides, Action<AlertData> onError) =>
        Saved.GetPlayersDataAndStats(Constants.PLAYER, players =>
        {
            // Comes before onSides, so that the model already knows these players when the screen
            // shows them.
            Model.KeepPlayers(players);
            // Sorted into a new list, without regard to case: "anna" stands before "Bert". The
            // comparison is ordinal, so "Änne" comes after "Zoe". Players with equal first names
            // keep the order in which they were read.
            onSides([.. players.OrderBy(player => player.FirstName, StringComparer.OrdinalIgnoreCase)]);
        }, onError);

    public override bool IsLongNameNew(List<PlayerData> sides) => Scene.Get<PlayersModel>().ShowLongPlayerName(sides);

    public override void CreateNew() => Saved.CreateNewPlayer();
    public override void Edit(PlayerData side) => Saved.SelectPlayer(side);

    public override int ChosenSides => Setup.SelectedPlayersCounter;
    public override bool IsSomeoneWithoutGenius => Model.IsPlayerWithoutGenius;
    public override PlayerData? FindChosen(PlayerData side) => Setup.GetSelectedPlayerData(side);
    public override void Select(PlayerData side) => Setup.SelectPlayer(side);
    public override void Deselect(PlayerData side) => Setup.DeselectPlayer(side);
    public override void Update(PlayerData side) => Setup.UpdatePlayer(side);
    public override void Reset() => Setup.ResetSelectedPlayers();
    public override void Verify(Action onComplete, Action<AlertData> onFailed) => Setup.VerifyPlayersCharacters(onComplete, onFailed);
}
