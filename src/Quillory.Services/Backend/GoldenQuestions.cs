/*
 * Runs the golden question of a game in up to three steps. Play takes the game token, stores spin
 * and question in golden_questions and issues a second token; Validate and Claim accept only that
 * one. The table row is the shared state: each step writes with a condition that keeps an earlier
 * value, then relies on what is stored. Prizes and questions are looked up by id in the current
 * settings and library, so a step is refused once its prize or question is gone.
 */
using System.Globalization;
using System.Security.Cryptography;
using Dapper;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Quillory.Data;
using Quillory.Services.Content;
using Quillory.Services.Database;
using Quillory.Services.Tokens;

namespace Quillory.Services.Backend;

/// <summary>The question after the game. Spin, answer and prize are decided here: the app never learns the right answer before its own has arrived.</summary>
internal sealed class GoldenQuestions(GameDatabase database, ContentLibrary library, AskedQuestions asked, GameSettings settings, TokenStore tokens)
{
    private sealed class Row
    {
        public int GameId { get; init; }
        public int QuestionId { get; init; }
        /// <summary>0 when the spin was lost.</summary>
        public int Prize { get; init; }
        /// <summary>
        /// Null until Validate has stored an answer; an answer without text is stored as "", which
        /// ends the question too.
        /// </summary>
        public string? Answer { get; init; }
        public string Code { get; init; } = "";
        public string? Claim { get; init; }
    }

    private const string Select =
        "SELECT game_id AS GameId, question_id AS QuestionId, prize AS Prize, answer AS Answer, code AS Code, claim AS Claim FROM golden_questions WHERE game_id = @game";

    /// <summary>One spin and one question for each game, however often it is asked for.</summary>
    public Reply Play(int account, GoldenPlayRequest request)
    {
        var game = GameOf(TokenUse.Game, account, request.SessionToken);
        using var connection = database.Open();
        // Question and spin are drawn on each call, but ignored if the game has its row already.
        // If the first call stored prize 2 and a second one draws 0, the reply still says 2,
        // because it is built from the row read next.
        connection.Execute("INSERT OR IGNORE INTO golden_questions (game_id, question_id, prize) VALUES (@game, @question, @prize)",
            new { game, question = Choose(connection, account, game, request.Region).QuestionMasterID, prize = Spin() });
        var row = connection.QuerySingle<Row>(Select, new { game });
        if (row.Answer is not null) throw new Refusal("The golden question of this game has been answered.");

        // Works on a JSON copy, so blanking the answer and the hint doesn't touch the question in
        // the library.
        var question = JObject.FromObject(QuestionOf(row, request.Region));
        question["correct_Answer"] = "";
        question["hint"] = null;
        // A lost spin looks for a symbol with PrizeTypeId 0. Without a match, message and image
        // are null.
        var symbol = settings.For(0)["goldenQuestionConfig"]!.ToObject<GoldenQuestionConfig>()!.Symbols!.Find(symbol => symbol.PrizeTypeId == row.Prize);
        return new Reply
        {
            ["fruitMachineWin"] = row.Prize > 0,
            ["prizeDetails"] = new { status = "success", message = symbol?.Name, prizeTypeId = row.Prize, prizeImage = symbol?.Url },
            ["goldenQuestion"] = question,
            ["goldenQuestionToken"] = tokens.Issue(TokenUse.GoldenQuestion, new TokenHolder(account, game.ToString(CultureInfo.InvariantCulture))),
        };
    }

    /// <summary>The first answer counts; asked again, the verdict is the same.</summary>
    public Reply Validate(int account, GoldenAnswerRequest request)
    {
        var game = GameOf(TokenUse.GoldenQuestion, account, request.GoldenQuestionToken);
        using var connection = database.Open();
        var row = connection.QuerySingle<Row>(Select, new { game });
        if (row.Prize == 0) throw new Refusal("This spin wasn't won.");
        // Looked up before the update, so that a prize which is gone leaves the question
        // unanswered.
        var prize = PrizeOf(row);
        // The code is drawn before the verdict is known and stored even with a wrong answer; the
        // reply reveals it only for a right one. A prize that needs approval gets no code.
        connection.Execute("UPDATE golden_questions SET answer = @answer, code = @code WHERE game_id = @game AND answer IS NULL", new
        {
            game,
            answer = Texts.Bounded(request.Answer) ?? "",
            code = prize.NeedsApproval ? "" : $"{prize.Code}-{RandomNumberGenerator.GetString("ACDEFHJKLMNPRTUVWXY3479", 4)}",
        });
        // Read again because the update changes nothing when an answer was there already: the
        // verdict must judge the stored answer, not the one in this request.
        row = connection.QuerySingle<Row>(Select, new { game });
        var right = QuestionOf(row).CorrectAnswer;
        var isCorrect = row.Answer == right;
        return new Reply
        {
            ["isCorrect"] = isCorrect,
            ["correctAnswer"] = right,
            ["adminApprovalRequired"] = isCorrect && prize.NeedsApproval,
            ["discountCode"] = isCorrect ? row.Code : "",
        };
    }

    public Reply Claim(int account, GoldenClaimRequest request)
    {
        var game = GameOf(TokenUse.GoldenQuestion, account, request.GoldenQuestionToken);
        using var connection = database.Open();
        var row = connection.QuerySingle<Row>(Select, new { game });
        // Prize 0 is tested first, since PrizeOf would refuse it with another message.
        if (row.Prize == 0 || !PrizeOf(row).NeedsApproval || row.Answer != QuestionOf(row).CorrectAnswer)
            throw new Refusal("There is no prize to claim.");
        // The token is left out of what is stored.
        var claim = Serialization.SerializeObject(request with { GoldenQuestionToken = null });
        // The first claim stays. A repeated one changes nothing and gets the same reply.
        connection.Execute("UPDATE golden_questions SET claim = @claim WHERE game_id = @game AND claim IS NULL", new { game, claim });
        return new Reply();
    }

    /// <summary>
    /// The token's subject is the game id. It must be of the given use and belong to the logged-in
    /// account; every mismatch gets the same message.
    /// </summary>
    private int GameOf(TokenUse use, int account, string? token) =>
        tokens.Find(use, token) is { } holder && holder.AccountId == account
            ? int.Parse(holder.Subject, CultureInfo.InvariantCulture)
            : throw new Refusal("There is no golden question for this game.");

    private ServiceContent.Prize PrizeOf(Row row) =>
        settings.Services.GoldenQuestion.Prizes.FirstOrDefault(prize => prize.Id == row.Prize) ?? throw new Refusal("This prize isn't there any more.");

    private QuestionData QuestionOf(Row row, string? region = null) =>
        library.AllFrom(region).SelectMany(CandidatesOf).FirstOrDefault(question => question.QuestionMasterID == row.QuestionId) ?? throw new Refusal("This question isn't there any more.");

    /// <summary>
    /// Only text questions with a fourth answer that aren't ring questions. Play chooses from these
    /// and QuestionOf searches the same selection, so a narrower filter would also make stored
    /// questions untraceable.
    /// </summary>
    private static IEnumerable<QuestionData> CandidatesOf(Edition edition) =>
        edition.Catalog.Items.SelectMany(item => edition.QuestionsOf(item.Data!.Id))
            .Where(question => question is { IsRingQuestion: false, FileType: QuestionData.FileTypeText, Answer4: not null });

    /// <summary>
    /// Returns a prize id, or 0 for a lost spin, so no prize may have the id 0. Next(100) yields 0
    /// to 99: a WinProbability of 0 never wins and 100 always does.
    /// </summary>
    private int Spin()
    {
        var rules = settings.Services.GoldenQuestion;
        if (Random.Shared.Next(100) >= rules.WinProbability) return 0;
        var draw = Random.Shared.Next(rules.Prizes.Sum(prize => prize.Weight));
        // Each weight is taken off the draw until it falls below zero. With weights 1, 3 and 6 the
        // draw is 0 to 9: 0 gives the first prize, 1 to 3 the second and 4 to 9 the third.
        return rules.Prizes.First(prize => (draw -= prize.Weight) < 0).Id;
    }

    /// <summary>One that the winner may know, and that the table hasn't heard.</summary>
    private QuestionData Choose(SqliteConnection connection, int account, int game, string? region)
    {
        // The age of the youngest winner: type 1 has a player as winner, type 2 a team whose
        // members are looked up. Ages of 0 are skipped, so a team of 34, 9 and 0 gives 9. Without
        // any known age min yields null, and TEEN is taken.
        var age = connection.ExecuteScalar<int?>("""
            SELECT min(players.age) FROM games LEFT JOIN team_members ON games.type = 2 AND team_members.team_id = games.winner
            JOIN players ON players.id = CASE games.type WHEN 1 THEN games.winner ELSE team_members.player_id END WHERE games.id = @game AND players.age > 0
            """, new { game }) ?? (int)AgeLevel.Age.TEEN;
        var known = asked.Of(account);
        var candidates = CandidatesOf(library.For(region)).ToList();
        // If nothing suits the age, the first candidate is the only choice. It is read in any
        // case, so the edition must have at least one.
        var suitable = candidates.Where(question => question.IsAgeSuitable(age)).DefaultIfEmpty(candidates[0]).ToList();
        var fresh = suitable.Where(question => !known.Contains(question.QuestionMasterID)).ToList();
        // Once all suitable questions have been heard, one of them is repeated rather than none
        // asked.
        var choice = fresh.Count > 0 ? fresh : suitable;
        return choice[Random.Shared.Next(choice.Count)];
    }
}
