/*
 * Builds the events of the golden question, from the offer and the jackpot through the question to
 * the voucher or the prize form. Two helpers make the fields that events share, and each method
 * adds its own behind them before it calls Send. The caller passes the user's id each time; it
 * isn't read from the stored account.
 */
namespace Quillory.Backend;

/// <summary>The user is the winner of the game here, not the account.</summary>
public sealed class GoldenQuestionMetrics : Metrics
{
    public void LogGoldenQuestionOffered(int userId, int gameId) => Send("golden_question_offered", Game(userId, gameId));

    public void LogGoldenQuestionJackpotStarted(int userId, int gameId) => Send("golden_question_jackpot_started", Game(userId, gameId));

    /// <summary>
    /// The jackpot is played for a game, not for a question, so its events carry no question id.
    /// </summary>
    public void LogGoldenQuestionJackpotEnded(int userId, int gameId, bool win) =>
        Send("golden_question_jackpot_ended", [.. Game(userId, gameId), ("win", win)]);

    public void LogGoldenQuestionStarted(int userId, int gameId, int questionId) =>
        Send("golden_question_started", Question(userId, gameId, questionId));

    public void LogGoldenQuestionEnded(int userId, int gameId, int questionId, bool answerCorrect) =>
        Send("golden_question_ended", [.. Question(userId, gameId, questionId), ("answer_correct", answerCorrect)]);

    public void LogGoldenQuestionVoucherShown(int userId, int gameId, int questionId, string code) =>
        Send("golden_question_voucher_shown", [.. Question(userId, gameId, questionId), ("code", code)]);

    public void LogGoldenQuestionVoucherLinkTapped(int userId, int gameId, int questionId, string code, string url) =>
        Send("golden_question_voucher_link_tapped", [.. Question(userId, gameId, questionId), ("code", code), ("url", url)]);

    public void LogGoldenQuestionPrizeFormShown(int userId, int gameId, int questionId, string prize) =>
        Send("golden_question_prize_form_shown", [.. Question(userId, gameId, questionId), ("prize", prize)]);

    public void LogGoldenQuestionPrizeFormSent(int userId, int gameId, int questionId, string prize, string email) =>
        Send("golden_question_prize_form_sent", [.. Question(userId, gameId, questionId), ("prize", prize), ("email", email)]);

    /// <summary>
    /// Has the same fields as the event for a form that was sent, so the two can be compared
    /// directly.
    /// </summary>
    public void LogGoldenQuestionPrizeFormSentFailed(int userId, int gameId, int questionId, string prize, string email) =>
        Send("golden_question_prize_form_sent_failed", [.. Question(userId, gameId, questionId), ("prize", prize), ("email", email)]);

    /// <summary>
    /// In every event here, directly or through Question: a field added to this one reaches them
    /// all.
    /// </summary>
    private static (string, object?)[] Game(int userId, int gameId) => [("user_id", userId), ("game_id", gameId)];
    /// <summary>
    /// Question(7, 12, 340) gives user_id 7, game_id 12 and question_id 340, in this order. Each
    /// call makes a new array.
    /// </summary>
    private static (string, object?)[] Question(int userId, int gameId, int questionId) => [.. Game(userId, gameId), ("question_id", questionId)];
}
