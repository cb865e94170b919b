using System.Globalization;
using System.Text.RegularExpressions;
using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>Makes the game's question out of the lines of one block.</summary>
internal sealed partial class QuestionBuilder(int answerCount)
{
    private const int TimeAllowed = 30;
    private const int TextPriority = 1;
    private const int MediaPriority = 2;

    public QuestionData Build(IReadOnlyList<string> lines, int[] ages)
    {
        var question = new QuestionData
        {
            AgeID = string.Join(",", ages),
            TimeAllowed = TimeAllowed,
            Answer1 = "",
            Answer2 = "",
            CorrectAnswer = "",
        };
        var text = lines[0];
        List<string> right = [], wrong = [];
        foreach (var line in lines.Skip(1))
        {
            if (line.StartsWith("= ")) right.AddRange(Split(line[2..]));
            else if (line.StartsWith("x ")) wrong.AddRange(Split(line[2..]));
            else if (line.StartsWith("> ")) question.Hint = question.Hint is null ? line[2..] : $"{question.Hint} {line[2..]}";
            else if (After(line, "picture:") is { } picture) (question.FileType, question.ImageURL) = (QuestionData.FileTypeImage, picture);
            else if (After(line, "sound:") is { } sound) (question.FileType, question.SoundURL) = (QuestionData.FileTypeSound, sound);
            else if (After(line, "clip:") is { } clip) (question.FileType, question.VideoURL) = (QuestionData.FileTypeVideo, clip);
            else throw new FormatException($"\"{line}\" begins with none of =, x, >, picture:, sound:, clip:");
        }
        if (right.Count == 0) throw new FormatException("the line with the right answer (=) is missing");

        var ring = RingQuestions.Types.FirstOrDefault(type => text.StartsWith(type.Prefix, StringComparison.OrdinalIgnoreCase));
        question.Question = ring is null ? text : text[ring.Prefix.Length..].Trim();
        question.HigherPriority = question.IsTextType() ? TextPriority : MediaPriority;
        // A reworded question is a new one: players who know the old text may meet it again.
        question.QuestionMasterID = StableHash.Of($"{text}|{question.GetMediaPath()}|{right[0]}");
        if (ring is null) SetAnswers(question, right, wrong);
        else
        {
            question.RingData = ring.Build(question.Question, right, wrong);
            question.RingType = ring.Code;
        }
        return question;
    }

    private void SetAnswers(QuestionData question, List<string> right, List<string> wrong)
    {
        if (right.Count != 1) throw new FormatException("a question has one right answer");
        if (wrong.Count != answerCount - 1) throw new FormatException($"expected {answerCount - 1} wrong answers, found {wrong.Count}");
        var answers = Arrange([.. right, .. wrong], question.Question);
        question.Answer1 = answers[0];
        question.Answer2 = answers[1];
        if (answerCount == 4) (question.Answer3, question.Answer4) = (answers[2], answers[3]);
        question.CorrectAnswer = "ABCD"[answers.IndexOf(right[0])].ToString();
    }

    /// <summary>Numbers ascend; anything else stands in an order that looks random and never changes.</summary>
    internal static List<string> Arrange(List<string> answers, string seed)
    {
        if (answers.Distinct(StringComparer.OrdinalIgnoreCase).Count() < answers.Count) throw new FormatException("an answer stands there twice");
        var numbers = answers.Select(answer => LeadingNumber().Match(answer)).ToList();
        return numbers.All(number => number.Success)
            ? [.. answers.OrderBy(answer => double.Parse(LeadingNumber().Match(answer).Value.Replace(",", ""), CultureInfo.InvariantCulture))]
            : [.. answers.OrderBy(answer => StableHash.Of($"{seed}|{answer}"))];
    }

    private static string[] Split(string answers) => answers.Split(" | ", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static string? After(string line, string key) => line.StartsWith(key, StringComparison.Ordinal) ? line[key.Length..].Trim() : null;

    [GeneratedRegex(@"^\d{1,3}(,\d{3})+|^\d+(\.\d+)?")]
    private static partial Regex LeadingNumber();
}
