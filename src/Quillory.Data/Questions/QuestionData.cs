using System.Globalization;
using Newtonsoft.Json;

namespace Quillory.Data;

/// <summary>One question as the backend delivers it, with what its turn adds.</summary>
public sealed class QuestionData
{
    public const int FileTypeText = 0;
    public const int FileTypeImage = 1;
    public const int FileTypeSound = 2;
    public const int FileTypeVideo = 3;
    public const int FileTypeZoom = 4;

    [JsonProperty("category_id")] public int CategoryID;
    /// <summary>Numbers of the suitable <see cref="AgeLevel.Age"/> values, separated by commas.</summary>
    [JsonProperty("age_id")] public string? AgeID;
    /// <summary>Seconds, for games without a timer setting.</summary>
    [JsonProperty("time_Allowed")] public int TimeAllowed;
    [JsonProperty("question")] public string Question = null!;
    [JsonProperty("answer1")] public string Answer1 = null!;
    [JsonProperty("answer2")] public string Answer2 = null!;
    [JsonProperty("answer3")] public string? Answer3;
    [JsonProperty("answer4")] public string? Answer4;
    /// <summary>The explanation after the answer; empty, blank or "(NULL)" when there is none.</summary>
    [JsonProperty("hint")] public string? Hint;
    /// <summary>"A" to "D".</summary>
    [JsonProperty("correct_Answer")] public string CorrectAnswer = null!;
    [JsonProperty("image_URL")] public string? ImageURL;
    [JsonProperty("video_URL")] public string? VideoURL;
    [JsonProperty("sound_URL")] public string? SoundURL;
    /// <summary>The question's identity on every device.</summary>
    [JsonProperty("questionMasterId")] public int QuestionMasterID;
    [JsonProperty("ascendingPriority")] public int Importance;
    [JsonProperty("ringJson")] public RingQuestionData? RingData;
    [JsonProperty("ringType")] public int RingType;
    [JsonProperty("created")] public DateTime CreatedDate;
    /// <summary>The letter that the side chose.</summary>
    [JsonProperty("selectedAnswer")] public string? SelectedAnswer;
    /// <summary>Per assist type: it was used on this question.</summary>
    [JsonProperty("assists")]
    public Dictionary<string, bool> Assists = new()
    {
        [Constants.ASSIST_EXTRA_TIME] = false,
        [Constants.ASSIST_SKIP] = false,
        [Constants.ASSIST_HALFHALF] = false,
    };
    /// <summary>Letters that the fifty-fifty took away.</summary>
    [JsonProperty("removeFiftyAssistAnswers")] public List<string>? RemoveFiftyAssistAnswers;
    /// <summary>The level that the choice of a question works with; larger comes first.</summary>
    [JsonProperty("newPriority")] public int HigherPriority;
    [JsonProperty("fileType")] public int FileType;
    /// <summary>The loaded picture: the drawing layer's, which this library doesn't know.</summary>
    [JsonIgnore] public object? Image;
    /// <summary>It was the last one of its pool.</summary>
    public bool IsLastUnansweredQuestion;

    [JsonIgnore] public bool HasHint => !string.IsNullOrWhiteSpace(Hint) && Hint != "(NULL)";
    [JsonIgnore] public bool IsRingQuestion => RingData is not null;

    public bool IsAgeSuitable(int age) => AgeID?.Contains(age.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal) ?? false;

    public bool IsTextType() => FileType == FileTypeText;
    public bool IsImageType() => FileType == FileTypeImage;
    public bool IsSoundType() => FileType == FileTypeSound;
    public bool IsVideoType() => FileType == FileTypeVideo;
    public bool IsZoomType() => FileType == FileTypeZoom;

    public string? GetMediaPath() => FileType switch
    {
        FileTypeImage => ImageURL,
        FileTypeSound => SoundURL,
        FileTypeVideo => VideoURL,
        _ => "unknown-path",
    };

    public sealed class RingQuestionData
    {
        /// <summary>"MultiChoiceText", "SingleChoiceText", "MultipleChoiceImages", "SliderRange", "DragAndOrder" or "DragAndMatch".</summary>
        [JsonProperty("type")] public string RingType = null!;
        [JsonProperty("question")] public string Question = null!;
        [JsonProperty("options")] public List<string> Options = null!;
        /// <summary>Places in <see cref="Options"/>.</summary>
        [JsonProperty("answer")] public List<int> Answer = null!;
    }
}
