/*
 * Asks the backend for a game's questions and splits each bank into spent and unanswered ones in
 * GameData. LoadQuestions empties the pools and the saved folder, then fetches category by
 * category, and Keep files each response. LoadFinalRoundQuestions does the same split for the
 * single final bank. Both clean the response with Readable and split it with TakeOut, which
 * changes the list it is given.
 */
using System.Globalization;
using Quillory.Backend;
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Play;
using Quillory.Shell;

namespace Quillory.Questions;

/// <summary>Fetches the banks of a new game and sorts them into its pools. Each load ends in exactly one of its callbacks.</summary>
public sealed class QuestionsModel(ApiModel ApiModel, Persistence persistence, IQuestionBankFiles files) : SceneObject, IQuestionBanks
{
    /// <summary>Where the banks lie for a host who comes back.</summary>
    public const string QuestionsContentFolder = "QuestionsContent";

    /// <summary>Loads the bank of every category, one after the other, and stops at the first that fails.</summary>
    public void LoadQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError)
    {
        gameData.UnansweredQuestions = [];
        gameData.AnsweredQuestions = [];
        gameData.SpentQuestionsList = [];
        gameData.SpentQuestions = [];
        // Must come before the first request, as Keep saves each bank as soon as it arrives.
        DeleteQuestionsContent();
        // The queue is a copy, so gameData.Categories stays whole while the queue is emptied.
        LoadNext(new Queue<CategoryData>(gameData.Categories));

        // Calls itself from the success callback, so the next request starts only when the last
        // bank is kept. An empty queue means success, also for a game without categories. After an
        // error the banks kept so far stay in the pools.
        void LoadNext(Queue<CategoryData> categories)
        {
            if (!categories.TryDequeue(out var category))
            {
                onSuccess();
                return;
            }
            ApiModel.GetQuestions(new ApiModel.GetQuestionsRequest
            {
                Region = user.CountryCode,
                UserId = user.UserId,
                GameId = gameData.GameId,
                CategoryId = category.Id.ToString(CultureInfo.InvariantCulture),
            }, response =>
            {
                Keep(gameData, category.Category, response);
                LoadNext(categories);
            }, error =>
            {
                Scene.Log.Error($"Get questions not successful {error}");
                onError(error);
            });
        }
    }

    public void LoadFinalRoundQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError) =>
        ApiModel.FinalRound(new ApiModel.FinalRoundRequest { Region = user.CountryCode, UserId = user.UserId, GameId = gameData.GameId }, response =>
        {
            var questions = Readable(response.Questions);
            // Removes the spent questions from questions itself, so what is stored and saved below
            // as unanswered no longer holds them.
            gameData.SpentFinalRoundQuestions = TakeOut(questions, ReadIds(response.SpentQuestionsList));
            gameData.UnansweredFinalRoundQuestions = questions;
            files.SaveFinalRoundQuestionsBank(gameData.GameId, questions, gameData.SpentFinalRoundQuestions);
            onSuccess();
        }, error =>
        {
            Scene.Log.Error(error);
            onError(error);
        });

    /// <summary>Puts the newest questions first in the categories that ask them in sequence.</summary>
    public void SortSequentialQuestions(GameData gameData)
    {
        // Categories that are not sequential keep the order in which their questions came, and
        // those without a loaded pool are passed over. Questions with equal dates keep their order
        // among themselves.
        foreach (var category in gameData.Categories)
            if (category.CategorySequence == Constants.SEQUENTIAL && gameData.UnansweredQuestions?.GetValueOrDefault(category.Category) is { } questions)
                gameData.UnansweredQuestions[category.Category] = [.. questions.OrderByDescending(question => question.CreatedDate)];
    }

    public void DeleteQuestionsContent() => persistence.DeleteDirectory(QuestionsContentFolder);

    private void Keep(GameData gameData, string category, ApiModel.GetQuestionsResponse response)
    {
        var questions = Readable(response.Questions);
        // Saved before TakeOut shortens the same list; the other way round, the saved bank would
        // lack the spent questions.
        files.SaveQuestionsContent(gameData.GameId, category, questions);
        gameData.SpentQuestionsList[category] = response.AskedQuestionslist ?? "";
        gameData.SpentQuestions![category] = TakeOut(questions, gameData.GetSpentQuestionIds(category));
        gameData.UnansweredQuestions![category] = questions;
    }

    /// <summary>
    /// A missing list becomes an empty one and null entries are dropped. The result is a new list,
    /// which TakeOut may change.
    /// </summary>
    private static List<QuestionData> Readable(IEnumerable<QuestionData?>? questions) => [.. (questions ?? []).OfType<QuestionData>()];

    /// <summary>Takes the questions with these ids out of the list.</summary>
    /// <returns>Them, in the order of the ids.</returns>
    private static List<QuestionData> TakeOut(List<QuestionData> questions, List<int> ids)
    {
        // With questions 7, 8, 9 and ids 9, 4, 9, 8, the list keeps 7 and the result is 9, 8: the
        // repeated 9 counts once, and 4 is left out because no question has it.
        var wanted = ids.ToHashSet();
        var found = new Dictionary<int, QuestionData>();
        questions.RemoveAll(question => wanted.Contains(question.QuestionMasterID) && found.TryAdd(question.QuestionMasterID, question));
        return [.. ids.Distinct().Where(found.ContainsKey).Select(id => found[id])];
    }

    private List<int> ReadIds(string? list)
    {
        var ids = new List<int>();
        if (string.IsNullOrWhiteSpace(list))
            return ids;
        // A piece that is no number is logged and skipped, so one bad id does not lose the rest:
        // "12, 15,x" gives 12 and 15, as spaces around a number are allowed.
        foreach (var piece in list.Split(','))
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
                ids.Add(id);
            else
                Scene.Log.Error($"Unable to parse questionId in spentQuestionIds {piece}");
        return ids;
    }
}
