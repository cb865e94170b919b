/*
 * Turns a game's data into the numbers, comma-separated id lists and entries that its saved record
 * consists of. GetCategoryData builds on GetAnsweredQuestionsList for each category, and
 * GetPlayersData on GetEarnedRingsList for each player. The methods only read the game and return
 * new values.
 */
using Quillory.Data;

namespace Quillory.Backend;

/// <summary>Makes the lists of a game's record.</summary>
public sealed partial class ApiModel
{
    /// <summary>
    /// An upper bound: GetCategoryList returns fewer when the game has fewer.
    /// </summary>
    private const int CategoriesOfAGame = 6;

    /// <summary>
    /// Gives 1 for individual players and 2 for any other type.
    /// </summary>
    public int GetGameType(GameData gameData) => gameData.PlayersType is Players.Type.Individual ? 1 : 2;

    /// <summary>
    /// Keeps the order of the players: ids 4 and 9 give "4,9", and no players give an empty text.
    /// </summary>
    public string GetGamePlayersList(List<Player> players) => string.Join(',', players.Select(player => player.UserId));

    /// <summary>The chosen ones; the pitfall and random categories follow them in the game's list.</summary>
    public List<int> GetCategoryList(List<CategoryData> categories) => [.. categories.Take(CategoriesOfAGame).Select(category => category.Id)];

    /// <summary>
    /// Goes through all categories of the game, not just the first six, so answers in the pitfall
    /// and random categories are recorded too. A category without answered questions gets no entry.
    /// </summary>
    public List<SaveGameDetailsRequest.CategoryData> GetCategoryData(GameData gameData)
    {
        var result = new List<SaveGameDetailsRequest.CategoryData>();
        foreach (var category in gameData.Categories)
            if (GetAnsweredQuestionsList(gameData, category) is { Length: > 0 } questions)
                result.Add(new() { CategoryId = category.Id, Questions = questions });
        Scene.Log.Information("GetCategoryDataPerRound Completed");
        return result;
    }

    /// <summary>
    /// Looks the questions up by the category's name, not its id. Without a dictionary or an entry
    /// for that name the result is an empty text, which makes GetCategoryData skip the category.
    /// </summary>
    public string GetAnsweredQuestionsList(GameData gameData, CategoryData category)
    {
        var ids = gameData.AnsweredQuestions?.GetValueOrDefault(category.Category)?.Select(question => question.QuestionMasterID).ToList() ?? [];
        // Repeated ids are reported but stay in the result: 7, 7, 9 logs one error for 7 and still
        // returns "7,7,9".
        foreach (var twice in ids.GroupBy(id => id).Where(same => same.Count() > 1))
            Scene.Log.Error($"Duplicated answered question found in GetAnsweredQuestionsList, Report to developers: {twice.Key}");
        var result = string.Join(',', ids);
        Scene.Log.Information($"GetAnsweredQuestionsList: {result}");
        return result;
    }

    public List<SaveGameDetailsRequest.PlayerData> GetPlayersData(GameData gameData) =>
    [
        .. gameData.Players.Select(side => new SaveGameDetailsRequest.PlayerData
        {
            PlayerId = side.UserId,
            QuestionPlayed = side.QuestionsPlayed,
            Correct = side.CorrectAnswers,
            TimeConsumed = side.TimeConsumed,
            CategoryPlayed = side.CategoriesPlayed,
            Rings = GetEarnedRingsList(side),
        }),
    ];

    /// <summary>
    /// A player without a ring list gets an empty text; several rings of one colour are listed as
    /// often as they occur.
    /// </summary>
    public string GetEarnedRingsList(Player player) => string.Join(',', (player.CollectedRings ?? []).Select(ring => ring.Color));

    /// <summary>
    /// A game without these counts gives an empty list, not null.
    /// </summary>
    public List<SaveGameDetailsRequest.CategoryAgeData> GetCategoryAgeData(GameData gameData) =>
    [
        .. (gameData.CategoryAge ?? []).Select(entry => new SaveGameDetailsRequest.CategoryAgeData
        {
            CategoryId = entry.CategoryId,
            AgeId = entry.AgeId,
            CorrectAnswerCount = entry.CorrectAnswerCount,
            TotalQuestionsServed = entry.TotalQuestionsServed,
        }),
    ];

    /// <summary>
    /// Keeps the order in which the questions are stored. The list itself must not be null, though
    /// it may be empty and then gives an empty text.
    /// </summary>
    public string GetFinalQuestionsQuestionsList(GameData gameData) =>
        string.Join(',', gameData.AnsweredFinalRoundQuestions.Select(question => question.QuestionMasterID));
}
