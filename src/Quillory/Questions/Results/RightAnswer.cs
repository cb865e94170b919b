using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Rings;
using SkiaSharp;

namespace Quillory.Questions;

/// <summary>What would have been right, in words or as colours: a family talks about it.</summary>
internal static class RightAnswer
{
    private const int Pairs = 4;

    /// <summary>The sentence that a result shows; it ends before the colours, where those are the answer. Empty when nothing is known.</summary>
    public static string Say(QuestionData? question, Localisation texts)
    {
        var right = Of(question);
        return right.Length + Colours(question).Count > 0 ? texts.Text("Question.ItWas").Replace("{answer}", right).TrimEnd() : "";
    }

    /// <returns>None when words tell it.</returns>
    public static IReadOnlyList<SKColor> Colours(QuestionData? question) =>
        question?.RingData is { Options: { } options, Answer: [var count, ..] } ring && ring.RingType == RingType.MultipleChoiceImages.Key
            ? [.. options.Take(count).Select(option => HtmlColour.TryParse(option, out var colour) ? colour : default)]
            : [];

    /// <returns>Empty where words can't tell it.</returns>
    public static string Of(QuestionData? question) => question switch
    {
        null => "",
        { RingData: { } ring } => OfRing(ring),
        _ => question.CorrectAnswer switch { "A" => question.Answer1, "B" => question.Answer2, "C" => question.Answer3, "D" => question.Answer4, _ => null } ?? "",
    };

    private static string OfRing(QuestionData.RingQuestionData ring)
    {
        if (ring.Options is not { Count: > 0 } options)
            return "";
        var (kind, answer) = (ring.RingType, ring.Answer is [var first, ..] ? first : -1);
        if (kind == RingType.DragAndOrder.Key)
            return string.Join(" › ", options);
        if (kind == RingType.DragAndMatch.Key && options.Count == 2 * Pairs)
            return string.Join(", ", options.Take(Pairs).Zip(options.Skip(Pairs), (item, partner) => $"{item} – {partner}"));
        if (kind == RingType.MultipleChoiceText.Key && answer > 0 && answer <= options.Count)
            return string.Join(", ", options.Take(answer));
        if ((kind == RingType.SingleChoiceText.Key || kind == RingType.SliderRange.Key) && answer >= 0 && answer < options.Count)
            return options[answer];
        return "";
    }
}
