/*
 * Prints tables of how many questions each file offers to each age, first for the English
 * originals and then for each translation. Only whole translations get a line of counts; the
 * others are named below with what they lack. Two figures about the English questions close the
 * output: where the right answers of numeric questions stand, and how many questions have an
 * explanation. WriteFiles lays out a table and CountsOf fills its cells.
 */
namespace Quillory.Services.Content.Authors;

/// <summary>How many questions there are, and how they are made.</summary>
internal static class Tables
{
    private static readonly int[] Ages = [1, 2, 3];

    public static void Write(ContentLibrary library, TextWriter output)
    {
        output.WriteLine("For Junior, Teen and Adult: ordinary questions (of them with a picture, sound or clip) + ring questions\n");
        WriteFiles("English", library.Originals, output);
        foreach (var language in Languages.Translations)
        {
            var translations = library.Translations(language, []).ToList();
            WriteFiles(language, translations.Where(translation => translation.IsWhole).Select(translation => translation.File), output);
            // A translation can lack questions, its name or both, so one with "0 to do" may still
            // be listed for its name.
            var begun = translations.Where(translation => !translation.IsWhole)
                .Select(translation => $"{translation.File.Name} ({translation.Missing.Count} to do{(translation.HasName ? "" : ", and the name")})").ToList();
            if (begun.Count > 0) output.WriteLine($"  still in English: {string.Join(", ", begun)}\n");
        }

        var ordinary = library.English.Entries.Where(entry => !entry.Data.IsRingQuestion).ToList();
        // Numeric answers stand in the order of their numbers, so the letter shows whether the
        // right one tends to be small or large among them.
        var numbers = ordinary.Where(IsNumeric).ToList();
        output.WriteLine($"Right answers of the {numbers.Count} questions with numbers: {string.Join(", ", "ABCD".Select(letter => $"{letter} {numbers.Count(entry => entry.Data.CorrectAnswer[0] == letter)}"))}");
        // The quick rounds have no time for one.
        var explainable = ordinary.Where(entry => entry.Data.Answer4 is not null).ToList();
        // Multiplied before dividing because these are whole numbers: 2 of 3 gives 66, while 2 / 3
        // alone would give 0.
        output.WriteLine($"With an explanation: {100 * explainable.Count(entry => entry.Data.Hint is not null) / explainable.Count} % of {explainable.Count} questions with four answers");
    }

    /// <summary>Four answers that stand in the order of their numbers.</summary>
    public static bool IsNumeric(Entry entry) => entry.Data is { IsRingQuestion: false, Answer4: not null } && QuestionBuilder.AreNumbers([.. entry.Wording.Right, .. entry.Wording.Wrong]);

    private static void WriteFiles(string language, IEnumerable<QuestionFile> files, TextWriter output)
    {
        output.WriteLine(language);
        // Each age has a column 16 characters wide; TrimEnd takes off the padding of the last one.
        foreach (var file in files)
            output.WriteLine($"  {Path.GetFileNameWithoutExtension(file.Name),-24}{string.Concat(Ages.Select(age => $"{CountsOf(file, age),-16}"))}".TrimEnd());
        output.WriteLine();
    }

    /// <summary>
    /// Of 40 questions for an age, with 5 ring questions and 7 others that aren't plain text, this
    /// makes "35 (7) + 5". A question counts for each age it suits, so the columns can add up to
    /// more than the file holds.
    /// </summary>
    private static string CountsOf(QuestionFile file, int age)
    {
        var questions = file.Entries.Select(entry => entry.Data).Where(question => question.IsAgeSuitable(age)).ToList();
        var ordinary = questions.FindAll(question => !question.IsRingQuestion);
        return $"{ordinary.Count} ({ordinary.Count(question => !question.IsTextType())}) + {questions.Count - ordinary.Count}";
    }
}
