/*
 * Keeps the state of each kind of ring question, with the lists that both multiple-choice kinds
 * need in a common base. Those two are sealed siblings, so the casts in SyncData.SetRing still
 * tell them apart.
 */
using Newtonsoft.Json;

namespace Quillory.Data;

public abstract class RingMultipleChoiceData : RingGameDataBase
{
    public List<string> ShuffleOptions = [];
    public List<string> Answers = [];
    public List<string> SelectedAnswer = [];
    public List<string> SelectedWrongAnswer = [];
    public List<string> RemoveFiftyFiftyAssistAnswer = [];
}

public sealed class RingMultipleChoiceTextData : RingMultipleChoiceData;

public sealed class RingSingleChoiceTextData : RingGameDataBase
{
    public List<string> RemoveFiftyFiftyAssistAnswer = [];
    public string? SelectedAnswer;
}

public sealed class RingMultipleChoiceImagesData : RingMultipleChoiceData
{
    /// <summary>
    /// Order 0 puts the counter behind the inherited lists, which have Json.NET's default of -1,
    /// and before the base members with 1.
    /// </summary>
    [JsonProperty(Order = 0)] public int SelectedImagesCounter = 4;
}

public sealed class RingSliderRangeData : RingGameDataBase
{
    public List<double> Parts = [];
    public int TotalParts;
    public float SliderValue;
}

public sealed class RingDragAndOrderData : RingGameDataBase
{
    public List<string>? ShuffleDragOptions;
    public string?[]? DropOptions;
}

public sealed class RingDragAndMatchData : RingGameDataBase
{
    public List<string>? DragOptions;
    public List<string>? DropOptions;
    public string?[]? MatchOptions;
}
