/*
 * Builds the events of a game's life: start, categories, dice, bonuses, assists, the virtual
 * board, abort and finish. Each method gathers named values from the data it is given and passes
 * them to Log of the base class, and it keeps nothing between calls. Lists travel as JSON text,
 * made by the static helpers at the end. The names of events and fields are what an analysis looks
 * for, so renaming one splits its history.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Backend;

public sealed class GameSessionMetrics : Metrics
{
    /// <summary>
    /// The names are part of the events: LogBonusEvent makes "bonus_presented" out of Presented.
    /// Renaming a member renames its event.
    /// </summary>
    public enum BonusEvent { Presented, Activated, Finished, Skipped }

    public void LogSharedJoinCodeEvent() => Log("join_code_shared", ("date", Today));

    /// <summary>
    /// The remote ids are found first, as the local ones are the selected players without them.
    /// With players 1, 2 and 3 selected and 3 remote, the local list is 1 and 2. Null for the
    /// remote players means that there are none.
    /// </summary>
    public void LogGameStartedEvent(GameSetupData setup, GameData game, Dictionary<int, string>? remotePlayers)
    {
        var remote = GetRemotePlayersIds(remotePlayers);
        var local = GetLocalPlayersIds(setup, remote);
        Log("game_started",
            ("player_id", (long)StoredUserId),
            ("game_id", game.GameId),
            ("date", Today),
            ("players_type", setup.PlayersType),
            ("game_type", setup.GameType),
            ("targeted_rings", setup.TargetedRings),
            ("are_bonuses_active", setup.IsBonusesActive),
            ("turn_time_type", setup.TurnTimeType),
            ("remote_players_count", remote.Count),
            ("local_players_count", local.Count),
            ("remote_players_ids", Json(remote)),
            ("local_players_ids", Json(local)),
            ("selected_categories_id", Json(GetSelectedCategoriesIds(game))),
            ("user_id", UserId),
            ("players_age_level", Json(GetPlayersAgeLevel(setup))));
        // One event more for each category, so that categories can be counted without unpacking
        // the JSON list above.
        foreach (var category in game.Categories)
            LogNewGameCategoryPicked(game, category);
        // Lets a later crash report name the game. The next start overwrites it.
        Scene.Current.Get<CrashReporter>().SetUserMetadata("game_started_game_id", $"{game.GameId}");
    }

    public void LogNewGameCategoryPicked(GameData game, CategoryData category) => Log("new_game_category_picked",
        ("game_id", game.GameId),
        ("player_id", UserId),
        ("category", category.Category),
        ("category_id", category.Id),
        ("usage_percentage_numeric", (double)category.NormalisedProgress),
        ("usage_percentage_text", category.PercentageUsed));

    /// <summary>
    /// Takes the player in turn for the winner, so it must be called before the turn moves on. In
    /// the "all_" fields each list follows the order of game.Players: the third entry of each
    /// belongs to the same player.
    /// </summary>
    public void LogGameFinishedEvent(GameData game)
    {
        var winner = game.CurrentPlayer;
        Log("game_finished",
            ("date", Today),
            ("game_id", game.GameId),
            ("time_played", game.TimePlayed),
            ("rounds_played", game.RoundsPlayed),
            ("winner_user_id", winner.UserId),
            ("winner_questions_played", winner.QuestionsPlayed),
            ("winner_correct_answers", winner.CorrectAnswers),
            ("winner_collected_points", winner.CollectedPoints),
            ("winner_collected_rings", Json(RingColors(winner))),
            ("winner_final_round_attempts", winner.FinalRoundAttempts),
            ("winner_board_type", winner.BoardType),
            ("all_user_id", GetAllPlayersProperty(game, player => player.UserId)),
            ("all_questions_played", GetAllPlayersProperty(game, player => player.QuestionsPlayed)),
            ("all_correct_answers", GetAllPlayersProperty(game, player => player.CorrectAnswers)),
            ("all_collected_points", GetAllPlayersProperty(game, player => player.CollectedPoints)),
            ("all_collected_rings", GetAllPlayersCollectedRings(game)),
            ("all_final_round_attempts", GetAllPlayersProperty(game, player => player.FinalRoundAttempts)),
            ("all_board_type", GetAllPlayersProperty(game, player => player.BoardType)),
            ("user_id", UserId));
    }

    public void LogBoardTypeSelected(GameData game, Board.Type board) => Log("board_type_selected",
        ("game_id", game.GameId),
        ("player_id", game.CurrentPlayer.UserId),
        ("board_type", board));

    public void LogGameAborted(GameData game) => Log("game_aborted",
        ("game_id", game.GameId),
        ("player_id", UserId),
        ("time_played", game.TimePlayed),
        ("rounds_played", game.RoundsPlayed));

    /// <summary>
    /// The names of the two extra fields come from the caller. A blank one is replaced, by a
    /// different name for each, so the two don't collide when both are blank. The value is sent
    /// either way.
    /// </summary>
    public void LogBonusEvent(
        string bonusType, BonusEvent bonusEvent, GameData game, string? metaName, string? metaValue, string? metaBName, string? metaBValue) =>
        Log("bonus_" + bonusEvent.ToString().ToLowerInvariant(),
            ("game_id", game.GameId),
            ("player_id", game.CurrentPlayer.UserId),
            ("bonus_type", bonusType),
            (string.IsNullOrWhiteSpace(metaName) ? "meta_a_empty" : metaName, metaValue),
            (string.IsNullOrWhiteSpace(metaBName) ? "meta_b_empty" : metaBName, metaBValue));

    public void LogDiceRolled(int result, GameData game) => Log("dice_rolled",
        ("game_id", game.GameId),
        ("player_id", game.CurrentPlayer.UserId),
        ("board_type", game.CurrentPlayer.BoardType),
        ("dice_result", result));

    /// <summary>
    /// Without game data the event is still sent, with null for the game and the player in turn.
    /// The two virtual board events below do the same.
    /// </summary>
    public void LogInteractionOutOfTurnAttempted(IRunningGame gameModel, string localUserId) => Log("interaction_out_of_turn_attempted",
        ("game_id", gameModel.GameData?.GameId),
        ("player_id_in_turn", gameModel.GameData?.CurrentPlayer?.UserId),
        ("player_id_attempted", localUserId));

    public void LogVirtualBoardCategorySelected(IRunningGame gameModel, int categoryId) => Log("virtual_board_category_selected",
        ("game_id", gameModel.GameData?.GameId),
        ("category_id", categoryId),
        ("player_id", gameModel.GameData?.CurrentPlayer?.UserId));

    public void LogVirtualBoardSpacePicked(IRunningGame gameModel, int index, int categoryId, string type, string ringColor) => Log("virtual_board_space_picked",
        ("game_id", gameModel.GameData?.GameId),
        ("player_id", gameModel.GameData?.CurrentPlayer?.UserId),
        ("category_id", (long)categoryId),
        ("space_index", (long)index),
        ("type", type),
        ("ringColor", ringColor));

    /// <param name="ringType">"none" for a normal question.</param>
    /// <param name="ringRemainingTime">The turn timer of a ring question; it has the extra time already.</param>
    public void LogAssistUsed(string assistName, IRunningGame gameModel, string ringType, int ringRemainingTime)
    {
        // An assist belongs to a question; without a current one there is nothing to report.
        if (gameModel.GameData is not { CurrentQuestion: { } question } game)
            return;
        // The time left should be that of the moment before the assist. A ring timer holds the
        // extra time already, so it is taken off again: 30 seconds allowed, 25 on the timer and 15
        // of them extra give 10 remaining and 20 elapsed. Other assists leave the timer as it is,
        // and a normal question uses the game's own turn time and time spent.
        var remaining = !question.IsRingQuestion ? gameModel.TurnTime
            : assistName == Constants.ASSIST_EXTRA_TIME ? ringRemainingTime - gameModel.AssistExtraTimeSeconds
            : ringRemainingTime;
        Log("assist_used",
            ("assist", assistName),
            ("game_id", game.GameId),
            ("player_id", game.CurrentPlayer.UserId),
            ("question_id", question.QuestionMasterID),
            ("time_allowed", question.TimeAllowed),
            ("time_remaining", remaining),
            ("time_elapsed", question.IsRingQuestion ? question.TimeAllowed - remaining : gameModel.SpentQuestionTime),
            ("is_ring_question", question.IsRingQuestion),
            ("ring_type", ringType));
    }

    public static List<int> GetRemotePlayersIds(Dictionary<int, string>? remotePlayers) => [.. remotePlayers?.Keys ?? Enumerable.Empty<int>()];

    /// <summary>
    /// Keeps the order of the selected players. If none were selected (null), the list is empty
    /// rather than an error.
    /// </summary>
    public static List<int> GetLocalPlayersIds(GameSetupData setup, List<int> remoteIds) =>
        [.. (setup.SelectedPlayers ?? []).Select(player => player.UserId).Where(id => !remoteIds.Contains(id))];

    public static List<int> GetSelectedCategoriesIds(GameData game) => [.. game.Categories.Select(category => category.Id)];

    /// <summary>
    /// One entry for each selected player, in their order, taken from the first of the player's
    /// ages. Without a list of ages it is UNKNOWN, so that the entries still match the players.
    /// </summary>
    public static List<AgeLevel.Age> GetPlayersAgeLevel(GameSetupData setup) =>
        [.. (setup.SelectedPlayers ?? []).Select(player => player.Ages?.FirstOrDefault() ?? AgeLevel.Age.UNKNOWN)];

    /// <summary>
    /// Gives a list within a list, one for each player. A player without rings keeps an empty one,
    /// so positions match those of the other "all_" fields.
    /// </summary>
    public static string GetAllPlayersCollectedRings(GameData game) => Json(game.Players.Select(RingColors));

    public static string GetAllPlayersProperty<T>(GameData game, Func<Player, T> selector) => Json(game.Players.Select(selector));

    private static IEnumerable<string> RingColors(Player player) => player.CollectedRings.Select(ring => ring.Color);
}
