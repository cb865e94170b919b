/*
 * Records a question as answered and takes it out of the unanswered and spent pools, by category
 * in normal rounds and by side in the final round. MoveQuestionToAnswered picks the branch from
 * IsFinalRound, adds to the answered list first and then removes from both pools. The lists are
 * changed in place on the GameData passed in, and a pool that is null is skipped.
 */
using Quillory.Data;
using Quillory.Engine.Scenes;
using Quillory.Questions;

namespace Quillory.Play;

/// <summary>Moves questions between the pools of a game. Devices without pools are left alone.</summary>
/// <remarks>Questions are found by their ids: the current one is always a copy that came through the room.</remarks>
public sealed class GameModelOperations(QuestionSelector questionSelector, Log log)
{
    public void MoveCurrentQuestionToAnswered(GameData gameData, string categoryKey)
    {
        if (gameData.CurrentQuestion is { } question)
            MoveQuestionToAnswered(gameData, question, categoryKey);
    }

    /// <param name="categoryKey">Empty for the current category.</param>
    public void MoveQuestionToAnswered(GameData gameData, QuestionData questionData, string categoryKey)
    {
        // Read at the time of the call: a move made after the flag changes lands in the other set
        // of lists. The final round ignores categoryKey.
        if (gameData.IsFinalRound)
        {
            AddToAnsweredFinalRoundQuestions(gameData, questionData);
            RemoveFromUnansweredOrSpentFinalRoundQuestions(gameData, questionData);
            return;
        }
        MoveToAnsweredOf(gameData, questionData, categoryKey.Length > 0 ? categoryKey : gameData.CurrentCategory?.Category ?? "");
    }

    /// <summary>
    /// Doesn't test IsFinalRound, so the question goes to the category's lists even during the
    /// final round.
    /// </summary>
    internal void MoveToAnsweredOf(GameData gameData, QuestionData questionData, string categoryKey)
    {
        AddToAnsweredQuestions(gameData, questionData, categoryKey);
        RemoveFromUnansweredOrSpentQuestions(gameData, questionData, categoryKey);
    }

    public void AddToAnsweredQuestions(GameData gameData, QuestionData questionData, string categoryKey)
    {
        if (gameData.AnsweredQuestions is not { } answered)
            return;
        // A category's list is created with its first question. A repeated id leaves the list as
        // it is, yet MoveToAnsweredOf still clears the question from the pools.
        if (!answered.TryGetValue(categoryKey, out var questions))
            answered[categoryKey] = [questionData];
        else if (PlaceOf(questionData, questions) >= 0)
            log.Warning("Skipped duplicate in AddToAnsweredQuestions. "
                + $"Source:{questionSelector.LastQuestionGotFrom}, Category:{categoryKey}, QuestionID:{questionData.QuestionMasterID}");
        else
            questions.Add(questionData);
    }

    public void RemoveFromUnansweredOrSpentQuestions(GameData gameData, QuestionData questionData, string categoryKey)
    {
        if (RemoveQuestion(questionData, gameData.UnansweredQuestions, categoryKey))
            log.Information($"Removing from Unanswered[{categoryKey}] {questionData.QuestionMasterID}");
        // Runs whatever the first removal returned, so a question held in both pools leaves both.
        if (RemoveQuestion(questionData, gameData.SpentQuestions, categoryKey))
            log.Information($"Removing from Spent[{categoryKey}] {questionData.QuestionMasterID}");
    }

    public void AddToAnsweredFinalRoundQuestions(GameData gameData, QuestionData questionData)
    {
        // The answered list belongs to the side, so CurrentPlayer must be set and still be the
        // side that was asked.
        var answered = gameData.CurrentPlayer.AnsweredFinalRoundQuestions;
        if (PlaceOf(questionData, answered) >= 0)
            return;
        log.Information("AddToAnsweredFinalRoundQuestions");
        answered.Add(questionData);
    }

    public void RemoveFromUnansweredOrSpentFinalRoundQuestions(GameData gameData, QuestionData questionData)
    {
        // The condition itself removes the question; only a miss in an existing pool is logged.
        if (gameData.UnansweredFinalRoundQuestions is { } unanswered && !Remove(questionData, unanswered))
            log.Information($"Unable to find unanswered final question id {questionData.QuestionMasterID}");
        if (gameData.SpentFinalRoundQuestions is { } spent && !Remove(questionData, spent))
            log.Information($"Unable to find spent final question id {questionData.QuestionMasterID}");
    }

    /// <returns>Whether the category's list held the question.</returns>
    public bool RemoveQuestion(QuestionData questionData, Dictionary<string, List<QuestionData>>? map, string category) =>
        map?.GetValueOrDefault(category) is { } questions && Remove(questionData, questions);

    private static bool Remove(QuestionData question, List<QuestionData> questions)
    {
        // Finds the first match only: with ids 7, 9, 7, removing 7 leaves 9, 7.
        var place = PlaceOf(question, questions);
        if (place >= 0)
            questions.RemoveAt(place);
        return place >= 0;
    }

    /// <summary>
    /// Gives -1 when no id matches; 0 is a hit, so callers test for &gt;= 0.
    /// </summary>
    private static int PlaceOf(QuestionData question, List<QuestionData> questions) =>
        questions.FindIndex(other => other.QuestionMasterID == question.QuestionMasterID);
}
