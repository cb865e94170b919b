namespace Quillory.Data;

/// <summary>One attempt at the final round.</summary>
public sealed class FinalRoundData
{
    public int FinalRoundId;
    public int PlayerId;
    public string? HostPlayerId;
    /// <summary>Seconds left.</summary>
    public int TotalTime;
    /// <summary>Net right answers needed to win.</summary>
    public int TotalQuestions = 10;
    /// <summary>Net right answers so far.</summary>
    public int TotalCorrectAnswer;
    public int TotalIncorrectAnswer;
    /// <summary>The question on screen.</summary>
    public QuestionData? SelectQuestionData;
    public float AnimationSpeed = 1;
    public bool IsAnswerSelected;
    public bool IsQuestionCompleted;
    public string? SelectedAnswer;
    public bool IsWinner;
}
