namespace Quillory.Data;

/// <summary>What a device needs to return to a game in progress.</summary>
public sealed class ReconnectData
{
    /// <summary>Name of the screen state to return to.</summary>
    public string? State;
    public SyncData SyncData = new();
}

/// <summary>The turn and every activity that the host is running.</summary>
public sealed class SyncData
{
    public string? RoomName;
    /// <summary>The host device's user id in the room service.</summary>
    public string? HostPlayerId;
    /// <summary>Per <see cref="Player.UserId"/>: user id of the device that controls the side.</summary>
    public Dictionary<int, string>? RemotePlayers;
    public int TurnPlayerUserId;
    public FinalRoundData? FinalRoundData;
    public BonusData? BonusGameData;
    public BonusSelectorReconnectData? BonusSelectorData;
    public CategoryData? CurrentCategory;
    public DiceData? DiceData;
    /// <summary>An ordinary question is on screen.</summary>
    public bool IsQuestionActive;
    /// <summary>Seconds left of the turn.</summary>
    public int TurnTime;
    /// <summary>Ids of the sides, best first.</summary>
    public List<int>? RankedPlayers;
    // At most one of the six ring questions is set, by SetRing.
    public RingMultipleChoiceTextData? RingMultipleChoiceTextData;
    public RingSingleChoiceTextData? RingSingleChoiceTextData;
    public RingMultipleChoiceImagesData? RingMultipleChoiceImagesData;
    public RingSliderRangeData? RingSliderRangeData;
    public RingDragAndOrderData? RingDragAndOrderData;
    public RingDragAndMatchData? RingDragAndMatchData;
    public bool IsPlayedGoldenQuestion;
    public GoldenQuestion? GoldenQuestion;
    public GoldenQuestionData? GoldenQuestionData;
    public GoldenSpinGameData? GoldenSpinGameData;
    /// <summary>Seconds left of the golden question.</summary>
    public int GoldenQuestionTime;
    /// <summary>The other devices don't count rounds themselves.</summary>
    public int RoundsPlayed;

    /// <summary>Puts it into the place of its kind, and empties the others.</summary>
    public void SetRing(RingGameDataBase? record)
    {
        RingMultipleChoiceTextData = record as RingMultipleChoiceTextData;
        RingSingleChoiceTextData = record as RingSingleChoiceTextData;
        RingMultipleChoiceImagesData = record as RingMultipleChoiceImagesData;
        RingSliderRangeData = record as RingSliderRangeData;
        RingDragAndOrderData = record as RingDragAndOrderData;
        RingDragAndMatchData = record as RingDragAndMatchData;
    }

    /// <returns>Null when the question of this screen isn't the one in play.</returns>
    public RingGameDataBase? RingOn(string screen) => screen switch
    {
        States.RingMultipleChoiceTextView => RingMultipleChoiceTextData,
        States.RingSingleChoiceTextView => RingSingleChoiceTextData,
        States.RingMultipleChoiceImagesView => RingMultipleChoiceImagesData,
        States.RingSliderRangeView => RingSliderRangeData,
        States.RingDragAndOrderView => RingDragAndOrderData,
        States.RingDragAndMatchView => RingDragAndMatchData,
        _ => null,
    };
}

/// <summary>Who has had a bonus draw this round.</summary>
public sealed class BonusSelectorReconnectData
{
    public int PreviousRound;
    /// <summary>Per player name, for the sides at even positions.</summary>
    public Dictionary<string, bool>? GivenEvenTurns;
    /// <summary>Per player name, for the sides at odd positions.</summary>
    public Dictionary<string, bool>? GivenOddTurns;
}
