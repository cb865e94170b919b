using System.Globalization;

namespace Quillory.Services.Content;

/// <summary>One file of questions. content/README.md tells how it is written.</summary>
internal sealed class QuestionFile
{
    private static readonly Dictionary<string, int> Ages = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Junior"] = 1, ["Teen"] = 2, ["Adult"] = 3,
    };

    private readonly string path;
    private readonly List<string> mistakes;
    private readonly Dictionary<string, string> header = new(StringComparer.OrdinalIgnoreCase);

    public string Name { get; }
    public string Title { get; private set; } = "";
    public List<Entry> Entries { get; } = [];

    private QuestionFile(string path, List<string> mistakes)
    {
        this.path = path;
        this.mistakes = mistakes;
        Name = Path.GetFileName(path);
    }

    /// <param name="path">The file.</param>
    /// <param name="mistakes">Takes what is wrong; a faulty question is left out.</param>
    /// <param name="answerCount">4, or 2 for the quick rounds.</param>
    public static QuestionFile Read(string path, List<string> mistakes, int answerCount = 4)
    {
        var file = new QuestionFile(path, mistakes);
        file.ReadLines(new QuestionBuilder(answerCount));
        return file;
    }

    public string Text(string key)
    {
        if (header.TryGetValue(key, out var value)) return value;
        mistakes.Add($"{Name}:1: the line \"{key}: …\" is missing below the title");
        return "";
    }

    public string? OptionalText(string key) => header.GetValueOrDefault(key);

    public int Number(string key)
    {
        var text = Text(key);
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var number)) return number;
        if (text.Length > 0) mistakes.Add($"{Name}:1: \"{key}: {text}\" needs a whole number");
        return 0;
    }

    public DateTime Date(string key)
    {
        var text = Text(key);
        if (DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)) return date;
        if (text.Length > 0) mistakes.Add($"{Name}:1: \"{key}: {text}\" needs a date such as 2026-12-24");
        return default;
    }

    private void ReadLines(QuestionBuilder builder)
    {
        int[]? ages = null;
        var block = new List<string>();
        var blockStart = 0;
        var number = 0;
        foreach (var raw in File.ReadLines(path).Append(""))
        {
            number++;
            var line = raw.Trim();
            if (line.StartsWith("//")) continue;
            if (line.StartsWith("## "))
            {
                EndBlock();
                ages = ReadAges(line[3..], number);
            }
            else if (line.StartsWith("# ")) Title = line[2..].Trim();
            else if (line.Length == 0) EndBlock();
            else if (ages is null) ReadHeader(line, number);
            else
            {
                if (block.Count == 0) blockStart = number;
                block.Add(line);
            }
        }

        void EndBlock()
        {
            if (block.Count == 0) return;
            try
            {
                Entries.Add(new Entry(builder.Build(block, ages!), Name, blockStart));
            }
            catch (FormatException mistake)
            {
                mistakes.Add($"{Name}:{blockStart}: {mistake.Message}");
            }
            block.Clear();
        }
    }

    private void ReadHeader(string line, int number)
    {
        var colon = line.IndexOf(':');
        if (colon > 0) header[line[..colon].Trim()] = line[(colon + 1)..].Trim();
        else mistakes.Add($"{Name}:{number}: expected \"name: value\", or a heading such as \"## Junior\" before the first question");
    }

    private int[] ReadAges(string heading, int number)
    {
        var names = heading.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var unknown = names.FirstOrDefault(name => !Ages.ContainsKey(name));
        if (unknown is not null) mistakes.Add($"{Name}:{number}: \"{unknown}\" is no age group; there are Junior, Teen and Adult");
        return [.. names.Where(Ages.ContainsKey).Select(name => Ages[name]).Distinct().Order()];
    }
}
