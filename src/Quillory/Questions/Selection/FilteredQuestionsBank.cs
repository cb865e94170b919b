/*
 * Gathers the unanswered, spent and answered questions from which QuestionSelector draws one. Two
 * factory methods fill the pools: a normal round hands over the game's lists for a category, the
 * final round builds filtered copies. Both end in the private constructor, which first reduces
 * repeated unanswered questions to one entry each and then logs what is left. Identity is the
 * QuestionMasterID throughout, not the object.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;

namespace Quillory.Questions;

/// <summary>The three pools from which one question is drawn. Made for that draw and then dropped.</summary>
public sealed class FilteredQuestionsBank
{
    private readonly Log log;

    private FilteredQuestionsBank(List<QuestionData> unanswered, List<QuestionData> spent, List<QuestionData> answered, bool isFinalRound, Log log)
    {
        (Unanswered, Spent, Answered, IsFinalRound, this.log) = (unanswered, spent, answered, isFinalRound, log);
        // Must run before LogState, so that the logged counts are those the draw will see.
        RemoveDuplicatedUnansweredQuestionsWhenLoading();
        LogState();
    }

    /// <summary>Not yet asked.</summary>
    public List<QuestionData> Unanswered { get; }

    /// <summary>Asked in earlier games.</summary>
    public List<QuestionData> Spent { get; }

    /// <summary>Answered in this game.</summary>
    public List<QuestionData> Answered { get; }

    public bool IsFinalRound { get; }

    /// <summary>The game's own lists for one category: a question that is among the unanswered ones twice leaves the game's list, too.</summary>
    public static FilteredQuestionsBank CreateForNormalRound(GameData gameData, string categoryKey, Log log)
    {
        return new FilteredQuestionsBank(
            Pool(gameData.UnansweredQuestions, "unanswered"),
            Pool(gameData.SpentQuestions, "spent"),
            Pool(gameData.AnsweredQuestions, "answered"),
            isFinalRound: false, log);

        // A missing dictionary, key or list gives a new empty list that is not put into the game
        // data. A list that is there but empty is returned as it is, without this message.
        List<QuestionData> Pool(Dictionary<string, List<QuestionData>>? pools, string name)
        {
            if (pools?.GetValueOrDefault(categoryKey) is { } questions)
                return questions;
            log.Information($"[FilteredQuestionBank] Can't get {name} questions for {categoryKey}");
            return [];
        }
    }

    /// <summary>Copies of the final round's pools, without what the current side has answered already.</summary>
    public static FilteredQuestionsBank CreateForFinalRound(GameData gameData, Log log)
    {
        var unanswered = Showable(gameData.UnansweredFinalRoundQuestions);
        var answeredBySide = (gameData.CurrentPlayer?.AnsweredFinalRoundQuestions ?? []).Select(question => question.QuestionMasterID).ToHashSet();
        // Works on the copy made above, so the game's own final round list keeps these questions.
        // Without a current player the set is empty and nothing is removed.
        unanswered.RemoveAll(question =>
        {
            var isAnswered = answeredBySide.Contains(question.QuestionMasterID);
            if (isAnswered)
                log.Information($"Removing already answered final question id: {question.QuestionMasterID}");
            return isAnswered;
        });
        return new FilteredQuestionsBank(
            unanswered, Showable(gameData.SpentFinalRoundQuestions), Showable(gameData.AnsweredFinalRoundQuestions), isFinalRound: true, log);
    }

    // The final round has two answer buttons: nobody could give a "C".
    private static List<QuestionData> Showable(List<QuestionData>? questions) => [.. (questions ?? []).Where(question => question.CorrectAnswer is "A" or "B")];

    private void RemoveDuplicatedUnansweredQuestionsWhenLoading()
    {
        var repeated = DetectDuplicatedQuestionsIds(Unanswered);
        if (repeated.Count == 0)
            return;
        log.Warning($"Bank contains duplicated question IDs: {string.Join(", ", repeated)}");
        foreach (var id in repeated)
        {
            // Find has to come before RemoveAll, or there would be nothing left to put back. It
            // can't be null, as the id was read from this very list. The kept entry moves to the
            // end: ids 4, 7, 4, 9 become 7, 9, 4, which matters to a sequential draw because that
            // takes the first suitable question.
            var question = Unanswered.Find(question => question.QuestionMasterID == id)!;
            var removed = Unanswered.RemoveAll(question => question.QuestionMasterID == id);
            Unanswered.Add(question);
            log.Warning($"Removed {removed} entries of question {id} and kept one");
        }
    }

    /// <summary>
    /// Lists an id once for each entry beyond its first: 5, 5, 5 gives 5, 5. The caller then
    /// handles 5 twice, and the second pass removes the single entry and adds it again.
    /// </summary>
    private static List<int> DetectDuplicatedQuestionsIds(List<QuestionData> questions)
    {
        var seen = new HashSet<int>(questions.Count);
        var repeated = new List<int>();
        foreach (var question in questions)
            if (!seen.Add(question.QuestionMasterID))
                repeated.Add(question.QuestionMasterID);
        return repeated;
    }

    private void LogState()
    {
        if (Unanswered.Count + Answered.Count + Spent.Count == 0)
        {
            log.Warning("Bank is empty");
            return;
        }
        // Only a lack of unanswered questions is a warning. The pool is recognised by reference,
        // not by its contents.
        foreach (var (name, pool) in new[] { ("Unanswered", Unanswered), ("Answered", Answered), ("Spent", Spent) })
            if (pool.Count > 0)
                log.Information($"Loaded {name}: {pool.Count}");
            else if (pool == Unanswered)
                log.Warning($"Bank has no {name} questions");
            else
                log.Information($"Bank has no {name} questions");
    }
}
