/*
 * Stores a game's questions in two layers: bank files hold whole questions, id files say which of
 * them lie in which pool. Saving turns the pools into ids and writes only the lists whose text has
 * changed. Restoring goes the other way: it reads the ids of each list, looks them up in the bank
 * of their category or final-round list, and hands the pools to the game once the loading is
 * through. A restore therefore needs banks that were saved under the same game id. Ids without a
 * question are logged and left out.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;
using Quillory.Shell;

namespace Quillory.Online;

/// <summary>Keeps the host's questions on its disk. The saved game leaves them out, and only the host could ask for them again.</summary>
/// <remarks>The banks are written once, as they come. What changes during a game is which question lies in which pool: that is written as ids.</remarks>
public sealed class PersistenceForRecovery(Persistence files, Log log) : IQuestionBankFiles
{
    private const string Folder = QuestionsModel.QuestionsContentFolder;
    private const string Unanswered = "UnansweredQuestions";
    private const string Spent = "SpentQuestions";
    private const string SpentList = "SpentQuestionsList";
    private const string Answered = "AnsweredQuestions";
    /// <summary>
    /// The two final-round names serve twice, for a bank and for an id list. BankFile and IdFile
    /// keep the files apart.
    /// </summary>
    private const string UnansweredFinal = "UnansweredFinalRoundQuestions";
    private const string SpentFinal = "SpentFinalRoundQuestions";

    // A game is saved far more often than its pools change.
    private readonly Dictionary<string, string> written = [];

    /// <summary>
    /// LoadByCategory finds this file again from the category key in an id file, so both have to
    /// encode the name in the same way.
    /// </summary>
    public void SaveQuestionsContent(int gameId, string category, List<QuestionData> questions) =>
        files.SaveFile(BankFile(gameId, Persistence.EncodeForFilename(category)), Serialization.SerializeObject(questions));

    /// <summary>
    /// Each final-round list has a bank of its own, and LoadFinalRound looks for a list's ids only
    /// in the bank of the same name.
    /// </summary>
    public void SaveFinalRoundQuestionsBank(int gameId, List<QuestionData> unansweredFinalRoundQuestions, List<QuestionData> spentFinalRoundQuestions)
    {
        files.SaveFile(BankFile(gameId, UnansweredFinal), Serialization.SerializeObject(unansweredFinalRoundQuestions));
        files.SaveFile(BankFile(gameId, SpentFinal), Serialization.SerializeObject(spentFinalRoundQuestions));
    }

    public void SaveQuestionsIds(GameData gameData)
    {
        // A saved game that was just read has no questions yet: the files are the only place where they are.
        if (gameData.UnansweredQuestions is null)
            return;
        Save(Unanswered, IdsOf(gameData.UnansweredQuestions));
        Save(Spent, IdsOf(gameData.SpentQuestions));
        // Goes in as it is, without IdsOf; the restore reads it with a parser of its own, too.
        Save(SpentList, gameData.SpentQuestionsList);
        Save(Answered, IdsOf(gameData.AnsweredQuestions));
        Save(UnansweredFinal, gameData.UnansweredFinalRoundQuestions?.Select(Id));
        Save(SpentFinal, gameData.SpentFinalRoundQuestions?.Select(Id));

        void Save(string list, object? ids)
        {
            // A list that is null leaves its earlier file as it was, rather than emptying it.
            if (ids is null)
                return;
            var (file, text) = (IdFile(gameData.GameId, list), Serialization.SerializeObject(ids));
            // The same text isn't enough: Delete removes a file but not its entry in the
            // dictionary, and without the second check a deleted list would stay missing until it
            // changed.
            if (written.GetValueOrDefault(file) == text && files.Exists(file))
                return;
            files.SaveFile(file, text);
            // Remembered only after the write: if SaveFile throws, the next save tries again.
            written[file] = text;
        }
    }

    /// <inheritdoc/>
    public void RestoreQuestionsContentFromSavedFiles(GameData gameData)
    {
        Tell("It will restore questions content");
        // All of them, or the game stays as it was.
        var (unanswered, spent, answered) = (LoadByCategory(gameData, Unanswered), LoadByCategory(gameData, Spent), LoadByCategory(gameData, Answered));
        var (unansweredFinal, spentFinal) = (LoadFinalRound(gameData, UnansweredFinal), LoadFinalRound(gameData, SpentFinal));
        // Read throws before anything is assigned, so a missing file still leaves the game
        // untouched.
        gameData.SpentQuestionsList = Serialization.CategoryWithRawString(Read(IdFile(gameData.GameId, SpentList)));
        (gameData.UnansweredQuestions, gameData.SpentQuestions, gameData.AnsweredQuestions) = (unanswered, spent, answered);
        (gameData.UnansweredFinalRoundQuestions, gameData.SpentFinalRoundQuestions) = (unansweredFinal, spentFinal);
        Tell($"{Unanswered} has {CountQuestionsItems(unanswered)} questions");
        Tell($"{Spent} has {CountQuestionsItems(spent)} questions");
        Tell($"{Answered} has {CountQuestionsItems(answered)} questions");
        Tell($"{UnansweredFinal} has {unansweredFinal.Count} questions");
        Tell($"{SpentFinal} has {spentFinal.Count} questions");
        Tell("Questions content restored to lists");
    }

    /// <summary>Whether the game has something to ask in each category and in the final round. Damaged files may have given nothing back.</summary>
    public bool IsQuestionContentDataValid(GameData gameData) =>
        gameData.Categories.TrueForAll(category =>
            new[] { gameData.UnansweredQuestions, gameData.SpentQuestions, gameData.AnsweredQuestions }.Any(pool => pool?.GetValueOrDefault(category.Category) is { Count: > 0 }))
        && (gameData.UnansweredFinalRoundQuestions is { Count: > 0 } || gameData.SpentFinalRoundQuestions is { Count: > 0 });

    public int CountQuestionsItems(Dictionary<string, List<QuestionData>> questionsWithCategory) => questionsWithCategory.Values.Sum(questions => questions.Count);

    public void Delete(string path) => files.DeleteFile(path);

    /// <summary>
    /// A missing or blank id file throws here, while a missing bank only gives its category an
    /// empty list.
    /// </summary>
    private Dictionary<string, List<QuestionData>> LoadByCategory(GameData game, string list) =>
        Serialization.DeserializeCategoriesWithIds(Read(IdFile(game.GameId, list))).ToDictionary(entry => entry.Key, entry =>
            Find(entry.Value, BankFile(game.GameId, Persistence.EncodeForFilename(entry.Key)), $"{entry.Key} of {list}"));

    /// <summary>
    /// No id file means an empty list, not a failure: SaveQuestionsIds writes none for a list that
    /// is null.
    /// </summary>
    private List<QuestionData> LoadFinalRound(GameData game, string list) =>
        ReadOrNothing(IdFile(game.GameId, list)) is { } ids ? Find(Serialization.GetIDs(ids), BankFile(game.GameId, list), list) : [];

    /// <summary>
    /// Keeps the order of the ids. With ids 4, 9, 2 and a bank of 2 and 4 the result is 4, 2, and 9
    /// is logged.
    /// </summary>
    private List<QuestionData> Find(List<int> ids, string bankFile, string place)
    {
        // The first question with an id wins; ToDictionary would throw on a second one.
        var bank = (ReadOrNothing(bankFile) is { } text ? Serialization.CategoryAllQuestions(text) : [])
            .DistinctBy(Id).ToDictionary(Id);
        var found = new List<QuestionData>(ids.Count);
        foreach (var id in ids)
            if (bank.TryGetValue(id, out var question))
                found.Add(question);
            else
                Tell($"Question content not found for id: {id} in {place}");
        return found;
    }

    private string Read(string path) => ReadOrNothing(path) ?? throw new FileNotFoundException($"There is no {path}.");

    /// <summary>
    /// A file with nothing but white space counts as missing.
    /// </summary>
    private string? ReadOrNothing(string path) =>
        files.Exists(path) && files.LoadFile(path) is { } text && !string.IsNullOrWhiteSpace(text) ? text : null;

    /// <summary>
    /// Null stays null, which tells Save to skip the list.
    /// </summary>
    private static Dictionary<string, IEnumerable<int>>? IdsOf(Dictionary<string, List<QuestionData>>? pool) =>
        pool?.ToDictionary(entry => entry.Key, entry => entry.Value.Select(Id));

    private static int Id(QuestionData question) => question.QuestionMasterID;
    private static string BankFile(int gameId, string bank) => $"{Folder}/game-{gameId}-CategoryBank-{bank}.json";
    private static string IdFile(int gameId, string list) => $"{Folder}/game-{gameId}-Ids-{list}.json";
    private void Tell(string message) => log.Information("[Recovery] " + message);
}
