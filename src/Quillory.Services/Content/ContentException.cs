namespace Quillory.Services.Content;

/// <summary>The question files hold mistakes: one line each, with file and line.</summary>
public sealed class ContentException(IReadOnlyList<string> mistakes) : Exception(string.Join(Environment.NewLine, mistakes))
{
    public IReadOnlyList<string> Mistakes { get; } = mistakes;
}
