/*
 * Names the screens of a game as fixed strings and groups them into sets for membership tests.
 * ReconnectData.State carries such a name for a returning device, and SyncData.RingOn switches
 * over the ring names to find the record that belongs to a screen. The names are compared as text,
 * case included, so a changed value no longer matches what another device sends. QuestionStates
 * takes in the whole of RingStates, while PreGameStates shares no name with either.
 */
namespace Quillory.Data;

/// <summary>The screens that a game can be on, as the host tells the other devices.</summary>
public static class States
{
    public const string WaitingForPlayers = "WaitingForPlayers";
    public const string PlayGameView = "PlayGameView";
    public const string SelectRemotePlayerView = "SelectRemotePlayerView";

    public const string SelectQuestionView = "SelectQuestionView";
    public const string SelectRemoteQuestionView = "SelectRemoteQuestionView";
    public const string SelectRingQuestionView = "SelectRingQuestionView";
    public const string QuestionIntroView = "QuestionIntroView";
    public const string QuestionView = "QuestionView";
    public const string LeaderboardView = "LeaderboardView";
    public const string FinalRoundView = "FinalRoundView";
    public const string WinningView = "WinningView";

    public const string RingDragAndMatchView = "RingDragAndMatchView";
    public const string RingDragAndOrderView = "RingDragAndOrderView";
    public const string RingMultipleChoiceImagesView = "RingMultipleChoiceImagesView";
    public const string RingMultipleChoiceTextView = "RingMultipleChoiceTextView";
    public const string RingSingleChoiceTextView = "RingSingleChoiceTextView";
    public const string RingSliderRangeView = "RingSliderRangeView";

    public const string GoldenQuestionIntroView = "GoldenQuestionIntroView";
    public const string GoldenSpinView = "GoldenSpinView";
    public const string GoldenQuestionView = "GoldenQuestionView";
    public const string GoldenQuestionWinView = "GoldenQuestionWinView";

    /// <summary>The game hasn't started.</summary>
    public static readonly IReadOnlySet<string> PreGameStates = new HashSet<string> { WaitingForPlayers, PlayGameView, SelectRemotePlayerView };

    /// <summary>
    /// Has to stand above QuestionStates: static fields are initialised in textual order, and that
    /// set copies this one. The other way round the copy would be made from null and throw.
    /// </summary>
    public static readonly IReadOnlySet<string> RingStates = new HashSet<string>
    {
        RingDragAndMatchView, RingDragAndOrderView, RingMultipleChoiceImagesView, RingMultipleChoiceTextView, RingSingleChoiceTextView, RingSliderRangeView,
    };

    /// <summary>From the chosen category to the answer: what is decided there leads away.</summary>
    public static readonly IReadOnlySet<string> QuestionStates = new HashSet<string>(RingStates) { QuestionIntroView, QuestionView, FinalRoundView };
}
