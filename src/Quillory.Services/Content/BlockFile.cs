namespace Quillory.Services.Content;

/// <summary>A file of the content as it stands there: a title, lines "name: value" and blocks between empty lines.</summary>
internal sealed class BlockFile
{
    /// <param name="Line">Where it begins.</param>
    /// <param name="Heading">The nearest "## …" above; null before the first one.</param>
    public sealed record Block(int Line, string? Heading, IReadOnlyList<string> Lines);

    /// <summary>Begins the block that translates a question or a name: the original follows.</summary>
    public const string OriginalMark = "@ ";

    public string Title { get; private set; } = "";
    public Dictionary<string, string> Header { get; } = new(StringComparer.OrdinalIgnoreCase);
    public List<Block> Blocks { get; } = [];

    /// <param name="path">The file.</param>
    /// <param name="name">How mistakes call it.</param>
    /// <param name="mistakes">Takes the lines that make no sense.</param>
    public static BlockFile Read(string path, string name, List<string> mistakes)
    {
        var file = new BlockFile();
        string? heading = null;
        var block = new List<string>();
        var start = 0;
        foreach (var (index, raw) in File.ReadLines(path).Append("").Index())
        {
            var line = raw.Trim();
            if (line.StartsWith("//")) continue;
            if (line.StartsWith("## "))
            {
                End();
                heading = line[3..];
            }
            else if (line.StartsWith("# ")) file.Title = line[2..].Trim();
            else if (line.Length == 0) End();
            else if (heading is null && block.Count == 0 && !line.StartsWith(OriginalMark, StringComparison.Ordinal))
            {
                var colon = line.IndexOf(':');
                if (colon > 0) file.Header[line[..colon].Trim()] = line[(colon + 1)..].Trim();
                else mistakes.Add($"{name}:{index + 1}: expected \"name: value\", or a heading such as \"## Junior\" before the first question");
            }
            else
            {
                if (block.Count == 0) start = index + 1;
                block.Add(line);
            }
        }
        return file;

        void End()
        {
            if (block.Count == 0) return;
            file.Blocks.Add(new Block(start, heading, [.. block]));
            block.Clear();
        }
    }
}
