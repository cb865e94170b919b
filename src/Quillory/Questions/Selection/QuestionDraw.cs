using Quillory.Data;

namespace Quillory.Questions;

/// <summary>One draw of a question.</summary>
/// <param name="CategoryKey">Whose pools to draw from; null for the final round's.</param>
/// <param name="RingType">Null for a normal question.</param>
/// <param name="HighestPriorityChance">Percent.</param>
public sealed record QuestionDraw(
    GameData Game,
    string? CategoryKey,
    AgeLevel.Age IdealAge,
    string? RingType,
    QuestionSorting.SortingType Sorting,
    QuestionFilter.FilterType Filter,
    int HighestPriorityChance,
    int LowerPriorityDepth);
