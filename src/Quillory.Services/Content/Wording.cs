using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>What a question's lines say, in one language.</summary>
/// <param name="Text">With the kind of a ring question before it, unless it is a translation.</param>
/// <param name="FileType">What <paramref name="MediaPath"/> is; there is none for <see cref="QuestionData.FileTypeText"/>.</param>
internal sealed record Wording(string Text, IReadOnlyList<string> Right, IReadOnlyList<string> Wrong, string? Hint, int FileType, string? MediaPath)
{
    /// <summary>How translations name their original.</summary>
    public string Key => $"{Text} = {Right[0]}";

    public static Wording Parse(IReadOnlyList<string> lines)
    {
        List<string> right = [], wrong = [];
        string? hint = null, path = null;
        var type = QuestionData.FileTypeText;
        foreach (var line in lines.Skip(1))
        {
            if (line.StartsWith("= ")) right.AddRange(Split(line[2..]));
            else if (line.StartsWith("x ")) wrong.AddRange(Split(line[2..]));
            else if (line.StartsWith("> ")) hint = hint is null ? line[2..] : $"{hint} {line[2..]}";
            else if (After(line, "picture:") is { } picture) (type, path) = (QuestionData.FileTypeImage, picture);
            else if (After(line, "sound:") is { } sound) (type, path) = (QuestionData.FileTypeSound, sound);
            else if (After(line, "clip:") is { } clip) (type, path) = (QuestionData.FileTypeVideo, clip);
            else throw new FormatException($"\"{line}\" begins with none of =, x, >, picture:, sound:, clip:");
        }
        return new Wording(lines[0], right, wrong, hint, type, path);
    }

    /// <summary>This translation, with everything that it leaves to its original.</summary>
    public Wording CompletedBy(Wording original)
    {
        var complete = this;
        if (MediaPath is null) complete = complete with { FileType = original.FileType, MediaPath = original.MediaPath };
        if (Right.Count + Wrong.Count == 0) complete = complete with { Right = original.Right, Wrong = original.Wrong };
        if (complete.Right.Count != original.Right.Count || complete.Wrong.Count != original.Wrong.Count)
            throw new FormatException($"the original has {original.Right.Count} right and {original.Wrong.Count} wrong answers, this has {complete.Right.Count} and {complete.Wrong.Count}");
        return complete;
    }

    private static string[] Split(string answers) => answers.Split(" | ", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static string? After(string line, string key) => line.StartsWith(key, StringComparison.Ordinal) ? line[key.Length..].Trim() : null;
}
