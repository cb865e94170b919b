/*
 * Sends the events about questions: answers in the rounds and in the final round, feedback, and
 * ring questions. The methods are independent of each other, keep no state and pass their values
 * straight to Log. None of them adds the stored account id; the ids of players come from the
 * caller.
 */
using Quillory.Data;

namespace Quillory.Backend;

public sealed class QuestionsMetrics : Metrics
{
    /// <summary>
    /// Copies the values of data without checking them. Only a long or a double leaves as a number;
    /// a bool becomes the text True or False.
    /// </summary>
    public void PostQuestionAnsweredAnalytics(AnalyticsAnsweredQuestionData data) => Log("question_answered",
        ("game_id", data.GameId),
        ("player_id", data.PlayerId),
        ("player_age_level", data.PlayerAgeLevel),
        ("question_id", data.QuestionMasterID),
        ("category_id", data.CategoryID),
        ("app_version", data.ClientVersion),
        ("was_correct", data.WasCorrect),
        ("time_allowed", data.TimeAllowed),
        ("time_spend", data.TimeSpend),
        ("assist_half_half", data.AssistHalfHalf),
        ("assist_extra_time", data.AssistExtraTime),
        ("is_ring_question", data.IsRingQuestion));

    /// <summary>
    /// The finalRoundId is also a parameter of final_round_attempt_finished, so both calls need the
    /// same one if the answers are to be matched with their attempt. The game id is a text here and
    /// an int there, but leaves as a text from both.
    /// </summary>
    public void PostFinalRoundQuestionAnswered(bool wasCorrect, int questionMasterID, string gameId, string age, int playerId, int finalRoundId) =>
        Log("final_round_question_answered",
            ("question_id", questionMasterID),
            ("was_correct", wasCorrect),
            ("game_id", gameId),
            ("player_age_level", age),
            ("player_id", playerId),
            ("final_round_id", finalRoundId));

    /// <param name="userId">The current player's, not the account's.</param>
    public void LogFinalRoundAttemptFinished(
        int gameId, int userId, bool wasWinner, int totalQuestionsToWin, int correctCount, int incorrectCount, int timeRemaining, int finalRoundId) =>
        Log("final_round_attempt_finished",
            ("user_id", userId),
            ("game_id", gameId),
            ("was_winner", wasWinner),
            ("total_questions_to_win", (long)totalQuestionsToWin),
            ("correct_count", (long)correctCount),
            ("incorrect_count", (long)incorrectCount),
            ("time_remaining", (long)timeRemaining),
            ("final_round_id", finalRoundId));

    /// <summary>
    /// The feedback is sent as the text its ToString gives. Age level and player id are taken from
    /// the player passed in, not from the question.
    /// </summary>
    public void LogQuestionFeedback(QuestionData question, QuestionFeedbackType questionFeedback, bool wasCorrect, Player player) => Log("question_feedback",
        ("question_id", question.QuestionMasterID),
        ("question_feedback", questionFeedback),
        ("was_correct", wasCorrect),
        ("category_id", question.CategoryID),
        ("is_ring_question", question.IsRingQuestion),
        ("player_id", player.UserId),
        ("age_level", player.WeightedAge));

    /// <summary>
    /// A null or empty ringType is sent as none, so the parameter always holds a readable value.
    /// </summary>
    public void LogRingQuestionServed(bool isRealRing, string? ringType, int categoryId) => Log("ring_question_served",
        ("category_id", categoryId),
        ("is_real_ring", isRealRing),
        ("ring_type_attempted", string.IsNullOrEmpty(ringType) ? "none" : ringType));
}
