/*
 * Holds the state of a timed bonus game in which one player answers a question.
 */
namespace Quillory.Data.Bonuses;

public sealed class PitfallData : BonusGameData
{
    public int PlayerId;
    public int TotalTime;
    public float Timer;
    public QuestionData? QuestionData;
    public string? SelectedAnswer;
    public bool IsAnswerSelected;
    public bool IsWinner;
}
