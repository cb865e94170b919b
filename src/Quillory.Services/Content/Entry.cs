using Quillory.Data;

namespace Quillory.Services.Content;

/// <summary>One question as its file tells it.</summary>
internal sealed record Entry(QuestionData Data, Wording Wording, string File, int Line)
{
    public string Place => $"{File}:{Line}";
}
