using System.Data;
using Dapper;
using Quillory.Data;
using Quillory.Services.Content;
using Quillory.Services.Database;

namespace Quillory.Services.Backend;

/// <summary>Which questions an account's table has heard, so that the next game brings others.</summary>
internal sealed class AskedQuestions(GameDatabase database, ContentLibrary library)
{
    /// <summary>Stands where a category's id would.</summary>
    public const int FinalRound = 0;

    /// <summary>The longest-ago ones come first.</summary>
    public IEnumerable<int> Of(int account, int category)
    {
        using var connection = database.Open();
        return connection.Query<int>(
            "SELECT question_id FROM asked_questions WHERE account_id = @account AND category_id = @category ORDER BY id", new { account, category });
    }

    public HashSet<int> Of(int account)
    {
        using var connection = database.Open();
        return [.. connection.Query<int>("SELECT question_id FROM asked_questions WHERE account_id = @account", new { account })];
    }

    public void Add(IDbTransaction transaction, int account, int category, string? questions)
    {
        // A repeated question moves to the end of the list.
        transaction.Connection!.Execute("INSERT OR REPLACE INTO asked_questions (account_id, category_id, question_id) VALUES (@account, @category, @question)",
            IdList.Read(questions).Distinct().Where(IsKnown).Select(question => new { account, category, question }), transaction);

        // A language may have questions of its own.
        bool IsKnown(int id) => library.AllFrom(null).Any(edition =>
            (category == FinalRound ? edition.FinalRound : edition.QuestionsOf(category)).Any(question => question.QuestionMasterID == id));
    }

    public void Forget(int account, int category)
    {
        using var connection = database.Open();
        connection.Execute("DELETE FROM asked_questions WHERE account_id = @account AND category_id = @category", new { account, category });
    }
}
