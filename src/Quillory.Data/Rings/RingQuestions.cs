/*
 * Keeps the state of each kind of ring question on top of what RingGameDataBase holds for all.
 * SyncData.SetRing tells the kinds apart by type, so a new kind needs a field and a cast there and
 * an arm in RingOn. The members here carry no JSON order and so stand between the base's early and
 * late ones.
 */
namespace Quillory.Data;

public sealed class RingMultipleChoiceTextData : RingGameDataBase
{
    public List<string> ShuffleOptions = [];
    public List<string> Answers = [];
    public List<string> SelectedAnswer = [];
    public List<string> SelectedWrongAnswer = [];
    public List<string> RemoveFiftyFiftyAssistAnswer = [];
}

public sealed class RingSingleChoiceTextData : RingGameDataBase
{
    public List<string> RemoveFiftyFiftyAssistAnswer = [];
    public string? SelectedAnswer;
}

public sealed class RingMultipleChoiceImagesData : RingGameDataBase
{
    public List<string> ShuffleOptions = [];
    public List<string> Answers = [];
    public List<string> SelectedAnswer = [];
    public List<string> SelectedWrongAnswer = [];
    public List<string> RemoveFiftyFiftyAssistAnswer = [];
    public int SelectedImagesCounter = 4;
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
    /// <summary>
    /// The array may be null, and so may each entry in it.
    /// </summary>
    public string?[]? DropOptions;
}

public sealed class RingDragAndMatchData : RingGameDataBase
{
    public List<string>? DragOptions;
    public List<string>? DropOptions;
    public string?[]? MatchOptions;
}
