/*
 * Turns a parsed wording into the question that the game plays, ordinary or ring. Build takes the
 * kind, the identity and the order of the answers from the original wording when there is one, and
 * the words shown from the translation, so a question behaves alike in every language. SetAnswers
 * fills the fields of an ordinary question; RingQuestions builds the data of the others. Faulty
 * wording ends in a FormatException, which QuestionFile turns into a mistake with its place.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>Makes the game's question out of its wording.</summary>
internal sealed partial class QuestionBuilder(int answerCount)
{
    private const int TimeAllowed = 30;
    /// <summary>
    /// A question with a picture, sound or clip gets the media priority, all others the text one.
    /// </summary>
    private const int TextPriority = 1;
    private const int MediaPriority = 2;

    /// <param name="wording">What players read.</param>
    /// <param name="ages">Whom it suits.</param>
    /// <param name="original">What the wording translates: kind, number and the answers' places are the same in every language.</param>
    public QuestionData Build(Wording wording, int[] ages, Wording? original = null)
    {
        // Whatever must not vary between languages is read from source, not from wording.
        var source = original ?? wording;
        // Has to come before the id is made, which reads the first right answer.
        if (source.Right.Count == 0) throw new FormatException("the line with the right answer (=) is missing");
        if (original is not null)
        {
            // The prefix, such as "slider:", stands only in the original, and the kind is taken
            // from there.
            if (RingQuestions.Of(wording.Text) is not null) throw new FormatException("a translation doesn't repeat the kind of question");
            wording = wording.CompletedBy(original);
        }
        var ring = RingQuestions.Of(source.Text);
        // "Order: Sort these" becomes "Sort these". This text also seeds the order of the answers,
        // so it stays the original's even in a translation.
        var text = source.Text[(ring?.Prefix.Length ?? 0)..].Trim();
        var question = new QuestionData
        {
            AgeID = string.Join(",", ages),
            TimeAllowed = TimeAllowed,
            Question = original is null ? text : wording.Text,
            Answer1 = "",
            Answer2 = "",
            CorrectAnswer = "",
            Hint = wording.Hint,
            FileType = wording.FileType,
            ImageURL = wording.FileType == QuestionData.FileTypeImage ? wording.MediaPath : null,
            SoundURL = wording.FileType == QuestionData.FileTypeSound ? wording.MediaPath : null,
            VideoURL = wording.FileType == QuestionData.FileTypeVideo ? wording.MediaPath : null,
            HigherPriority = wording.MediaPath is null ? TextPriority : MediaPriority,
            // A reworded question is a new one: players who know the old text may meet it again.
            QuestionMasterID = StableHash.Of($"{source.Text}|{source.MediaPath ?? "unknown-path"}|{source.Right[0]}"),
        };
        // Right answers come first in this list, so in an ordinary question index 0 is the right
        // one.
        var places = Places([.. source.Right, .. source.Wrong], text);
        if (ring is null) SetAnswers(question, wording, places);
        else
        {
            question.RingData = ring.Build(question.Question, wording.Right, wording.Wrong, places);
            question.RingType = ring.Code;
        }
        return question;
    }

    private void SetAnswers(QuestionData question, Wording wording, int[] places)
    {
        if (wording.Right.Count != 1) throw new FormatException("a question has one right answer");
        // The count comes from the constructor: a file with four answers needs three wrong ones, a
        // file with two needs one.
        if (wording.Wrong.Count != answerCount - 1) throw new FormatException($"expected {answerCount - 1} wrong answers, found {wording.Wrong.Count}");
        List<string> written = [.. wording.Right, .. wording.Wrong];
        // Ignores case, so "Paris" and "paris" count as the same answer.
        if (written.Distinct(StringComparer.OrdinalIgnoreCase).Count() < written.Count) throw new FormatException("an answer stands there twice");
        // With places 2, 0, 1, 3 the second wrong answer stands first and the right one second, so
        // CorrectAnswer becomes "B".
        var answers = places.Select(place => written[place]).ToList();
        question.Answer1 = answers[0];
        question.Answer2 = answers[1];
        // With two answers, Answer3 and Answer4 are left unset.
        if (answerCount == 4) (question.Answer3, question.Answer4) = (answers[2], answers[3]);
        question.CorrectAnswer = "ABCD"[Array.IndexOf(places, 0)].ToString();
    }

    /// <summary>Which answer stands first, second …: numbers ascend; anything else has an order that looks random and never changes.</summary>
    private static int[] Places(List<string> answers, string seed)
    {
        var indices = Enumerable.Range(0, answers.Count);
        // The answers "1,200", "90" and "300" give 1, 2, 0, smallest first; equal numbers keep
        // their written order. Otherwise each answer is sorted by a hash of question and answer,
        // so changing either may move the answers.
        return AreNumbers(answers)
            ? [.. indices.OrderBy(index => double.Parse(LeadingNumber().Match(answers[index]).Value.Replace(",", ""), CultureInfo.InvariantCulture))]
            : [.. indices.OrderBy(index => StableHash.Of($"{seed}|{answers[index]}"))];
    }

    /// <summary>
    /// Only the start of each answer has to be a number, so "90 km" counts. One answer without a
    /// number sends the whole list to the hash order.
    /// </summary>
    internal static bool AreNumbers(List<string> answers) => answers.TrueForAll(answer => LeadingNumber().IsMatch(answer));

    /// <summary>
    /// The form with thousands is tried first, or "1,200" would be read as 1. A minus sign does not
    /// match.
    /// </summary>
    [GeneratedRegex(@"^\d{1,3}(,\d{3})+|^\d+(\.\d+)?")]
    private static partial Regex LeadingNumber();
}
