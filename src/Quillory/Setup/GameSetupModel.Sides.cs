/*
 * Keeps the saved players or teams chosen for the new game and the pool of geniuses still free,
 * and turns the choice into the game's sides. The methods for players and for teams share generic
 * helpers, which match sides by SideId and tell listeners through RaiseUpdated. Choosing or
 * freeing a genius changes only AvailableCharacters; the genius that a side has is read from the
 * CharacterName in its own record. The two Verify calls store the finished sides in
 * SelectedPlayers, from which BringBackSides later rebuilds both the choice and the pool.
 */
using System.Globalization;
using Quillory.Data;
using Quillory.Shell;

namespace Quillory.Setup;

/// <remarks>Sides: the saved players or teams that were chosen for the game, each with a genius.</remarks>
public sealed partial class GameSetupModel
{
    public void OnPlayerSelected(PlayerData player) => Choose(GameSetupData.Players ??= [], player);
    public void OnPlayerDeselected(PlayerData player) => Release(GameSetupData.Players, player);
    public void OnPlayerUpdated(PlayerData player) => Replace(GameSetupData.Players, player);
    public void ResetSelectedPlayers() => Empty(GameSetupData.Players);
    public PlayerData? GetSelectedPlayerData(PlayerData player) => Find(GameSetupData.Players, player);

    public void OnTeamSelected(TeamInfoData team) => Choose(GameSetupData.Teams ??= [], team);
    public void OnTeamDeselected(TeamInfoData team) => Release(GameSetupData.Teams, team);
    public void OnTeamUpdated(TeamInfoData team) => Replace(GameSetupData.Teams, team);
    public void ResetSelectedTeam() => Empty(GameSetupData.Teams);
    public TeamInfoData? GetSelectedTeamData(TeamInfoData team) => Find(GameSetupData.Teams, team);

    // The lists that the sides are chosen from are read anew now and then: the same side comes back as another record.
    private static T? Find<T>(List<T>? sides, T side) where T : class, ISavedSide => sides?.Find(other => other.SideId == side.SideId);

    private void Choose<T>(List<T> sides, T side) where T : class, ISavedSide
    {
        // A side that is already chosen keeps its present record and raises no update; swapping
        // the record is left to Replace.
        if (Find(sides, side) is not null)
            return;
        sides.Add(side);
        RaiseUpdated();
    }

    private void Release<T>(List<T>? sides, T side) where T : class, ISavedSide
    {
        if (Find(sides, side) is not { } chosen)
            return;
        // The record found in the list is removed, since the one passed in may be a newer copy
        // that Remove wouldn't recognise. Having found it also proves that the list isn't null.
        sides!.Remove(chosen);
        RaiseUpdated();
    }

    private void Replace<T>(List<T>? sides, T side) where T : class, ISavedSide
    {
        if (Find(sides, side) is not { } chosen)
            return;
        // The new record takes the old one's place, because GameSides makes the game's sides in
        // the order of this list.
        sides![sides.IndexOf(chosen)] = side;
        RaiseUpdated();
    }

    /// <summary>
    /// Raises the update even when there was nothing to clear. The geniuses of the cleared sides
    /// stay out of the pool until UnselectCharacter or ResetAvailableCharacters puts them back.
    /// </summary>
    private void Empty<T>(List<T>? sides)
    {
        sides?.Clear();
        RaiseUpdated();
    }

    // Geniuses

    public void ResetAvailableCharacters()
    {
        // The entries are copied into the model's own list, so taking a genius from the pool
        // leaves the catalogue whole.
        AvailableCharacters.Clear();
        AvailableCharacters.AddRange(GeniusesCatalogue.Geniuses);
    }

    /// <param name="onSelected">Called only when nobody else has the genius.</param>
    public void SelectCharacter(CharacterData.CharacterName character, Action? onSelected)
    {
        if (AvailableCharacters.Find(genius => genius.Id == character) is not { } free)
            return;
        // The callback runs while the genius is still in the pool; if it throws, the genius stays
        // free.
        onSelected?.Invoke();
        AvailableCharacters.Remove(free);
    }

    public void UnselectCharacter(CharacterData.CharacterName character)
    {
        // A genius already in the pool isn't added again: with two entries, one removal would
        // leave it free for a second side. A name that the catalogue lacks adds nothing.
        if (!AvailableCharacters.Exists(genius => genius.Id == character) && GeniusesCatalogue.Geniuses.Find(genius => genius.Id == character) is { } freed)
            AvailableCharacters.Add(freed);
    }

    public bool IsPlayerWithoutGenius => IsSomeoneWithoutGenius(GameSetupData.Players);
    public bool IsTeamWithoutGenius => IsSomeoneWithoutGenius(GameSetupData.Teams);

    /// <summary>
    /// A missing or empty list gives false, as there is nobody in it to lack a genius.
    /// </summary>
    private static bool IsSomeoneWithoutGenius(IEnumerable<ISavedSide>? sides) => sides?.Any(side => side.CharacterName == CharacterData.CharacterName.Unselected) == true;

    /// <summary>Builds the game's sides once every player has a genius.</summary>
    public void VerifyPlayersCharacters(Action onComplete, Action<AlertData> onFailed) =>
        Verify(IsPlayerWithoutGenius, Constants.TERM_SELECT_CHARACTERS_TO_PLAYERS, onComplete, onFailed);

    /// <inheritdoc cref="VerifyPlayersCharacters"/>
    public void VerifyTeamsCharacters(Action onComplete, Action<AlertData> onFailed) =>
        Verify(IsTeamWithoutGenius, Constants.TERM_SELECT_CHARACTERS_TO_TEAMS, onComplete, onFailed);

    /// <summary>
    /// Calls exactly one of the two callbacks. The caller's check has to concern the same kind of
    /// side as PlayersType, by which GameSides picks its list. GameSides gives null when a player's
    /// id doesn't parse, such as "12a", and that ends in the second alert.
    /// </summary>
    private void Verify(bool isSomeoneWithout, string messageTerm, Action onComplete, Action<AlertData> onFailed)
    {
        if (isSomeoneWithout)
            onFailed(new AlertData { TitleTerm = Constants.TERM_WARNING, MessageTerm = messageTerm, ButtonTerms = [Constants.TERM_OK] });
        else if (GameSides.From(GameSetupData) is { } sides)
        {
            // Stored before onComplete, so that the callback can already read the sides;
            // CompletePlayersGameSetup takes them from here.
            GameSetupData.SelectedPlayers = sides;
            onComplete();
        }
        else
            onFailed(new AlertData(null, ErrorCodes.GetChildList));
    }

    // Of the last game

    /// <summary>Whoever was last in this setup's game is chosen again, with the same genius and assists.</summary>
    public void BringBackSides()
    {
        var setup = GameSetupData;
        var sides = setup.SelectedPlayers ?? [];
        // The pool has to be full before the sides take from it, or a genius taken in the setup
        // before would be missing.
        ResetAvailableCharacters();
        sides.ForEach(side => SelectCharacter(side.CharacterName, null));
        // The ids go back the way GameSides read them: 7 becomes "7" for a player and stays 7 for
        // a team. The new records hold just id, genius and assists, and no update is raised here.
        if (setup.PlayersType is Players.Type.Individual)
            setup.Players = sides.ConvertAll(side => new PlayerData
            {
                PlayerId = side.UserId.ToString(CultureInfo.InvariantCulture), CharacterName = side.CharacterName, AssistAmount = AssistsOf(side),
            });
        else if (setup.PlayersType is Players.Type.Team)
            setup.Teams = sides.ConvertAll(side => new TeamInfoData { Id = side.UserId, CharacterName = side.CharacterName, AssistAmount = AssistsOf(side) });

        // The first amount can speak for the rest, as GameSides gives all three assists the same
        // one: 2 becomes 2, 2, 2 and is read back as 2. A side without assists gets 1.
        static int AssistsOf(Player side) => side.Assists is [var first, ..] ? first.Amount : 1;
    }

    /// <summary>Who isn't saved any more can't play.</summary>
    public void KeepPlayers(List<PlayerData> saved) => Keep(GameSetupData.Players, saved);

    /// <inheritdoc cref="KeepPlayers"/>
    public void KeepTeams(List<TeamInfoData> saved) => Keep(GameSetupData.Teams, saved);

    /// <summary>
    /// FindAll makes a separate list, so Release can remove from the chosen one during the loop.
    /// With A, B and C chosen and only A and C saved, B alone goes, with one update.
    /// </summary>
    private void Keep<T>(List<T>? chosen, List<T> saved) where T : class, ISavedSide => chosen?.FindAll(side => Find(saved, side) is null).ForEach(side =>
    {
        // Freed before Release raises the update, so that listeners find the genius in the pool
        // again.
        UnselectCharacter(side.CharacterName);
        Release(chosen, side);
    });
}
