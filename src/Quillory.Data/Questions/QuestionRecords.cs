/*
 * Gathers the small enums and records around questions: how they are sorted, filtered and rated,
 * what a thumbnail or a category cell shows, and what is reported of an answer. None of them has
 * behaviour, so whoever fills a record has to keep its fields in agreement.
 */
using Newtonsoft.Json;

namespace Quillory.Data;

public static class CategoriesSort
{
    public enum Type { Latest = 0, Recommended = 4 }
}

public static class QuestionFilter
{
    public enum FilterType { NoFilter, Audio, Video, Image }
}

public static class QuestionSorting
{
    public enum SortingType { RANDOM, SEQUENTIAL }
}

/// <summary>
/// Like is 0 and so the value of a field that nobody has set; None has to be assigned.
/// </summary>
public enum QuestionFeedbackType { Like, Dislike, None }

public sealed class MultiPackThumbnailData
{
    /// <summary>Storage path of the picture.</summary>
    public string? Thumbnail;
    public string? CategoryName;
}

public sealed class CategoryCellData
{
    /// <summary>
    /// Single states, not flags: Selected | Completed would give 5, which is DisabledAdultsOnly.
    /// </summary>
    public enum CellState { Unknown = 0, Selected = 1, Owned = 2, Completed = 4, DisabledAdultsOnly = 5, DisabledAdultsAndTeenOnly = 6 }

    public string? CategoryName;
    /// <summary>A loaded picture of the drawing layer.</summary>
    [JsonIgnore] public object? CategoryImage;
    public float Progress;
}

/// <summary>One answered question, for the analytics events.</summary>
public sealed class AnalyticsAnsweredQuestionData
{
    public int GameId;
    public int QuestionMasterID;
    public int CategoryID;
    public string? PlayerAgeLevel;
    public Version? ClientVersion;
    public bool WasCorrect;
    public int TimeAllowed;
    public int TimeRemaining;
    public int TimeSpend;
    public int PlayerId;
    public bool AssistHalfHalf;
    public bool AssistExtraTime;
    public bool AssistSkip;
    public bool IsRingQuestion;
    public string? ContentType;
}
