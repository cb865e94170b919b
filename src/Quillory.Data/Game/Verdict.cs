namespace Quillory.Data;

/// <summary>The host's last decision about a question or a turn. It is saved together with all that it changed, so that it counts once, whatever is closed or lost meanwhile.</summary>
/// <remarks>The next question takes it away. Whoever comes to the same decision again only tells it once more.</remarks>
public sealed class Verdict
{
    /// <summary>Of the question, or of the final round that has ended; -1 where there was neither.</summary>
    public int Id = -1;
    /// <summary>The side whose turn it was. After the verdict the current one may be the next.</summary>
    public int PlayerId;
    /// <summary>There was an answer. Without one there is nothing to show.</summary>
    public bool IsJudged;
    public bool IsRight;
    /// <summary>What the question was said to be worth.</summary>
    public int Points;
    /// <summary>The right answer has won assists.</summary>
    public bool HasWonAssists;
    /// <summary>Everybody has seen it and gone on.</summary>
    public bool IsOver;
    /// <summary>One of <see cref="States"/>: the screen on which the game goes on; null until that is decided, too.</summary>
    public string? Next;

    /// <summary>The devices still show how the answer was.</summary>
    public bool IsShown() => IsJudged && !IsOver;
}
