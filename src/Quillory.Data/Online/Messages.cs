namespace Quillory.Data;

/// <summary>The turn's category, from the host to every device.</summary>
/// <remarks>
/// <c>CategoryColor</c> is the JSON text of an <see cref="Rgba"/>.
/// <c>RingColor</c> is empty unless a ring category was chosen.
/// </remarks>
public sealed class SendCategoryData(CategoryData category, string categoryColor, string ringColor, bool isRandom)
{
    public CategoryData Category = category;
    public string CategoryColor = categoryColor;
    public string RingColor = ringColor;
    public bool IsRandom = isRandom;
}

/// <summary>The chosen space of the virtual board.</summary>
/// <remarks><c>BoardType</c> is the name of a <see cref="VirtualBoardData.BoardType"/>.</remarks>
public sealed class SendBoardCategoryData(int boardIndex, int categoryId, string boardType, string ringColor)
{
    public int BoardIndex = boardIndex;
    public int CategoryId = categoryId;
    public string BoardType = boardType;
    public string RingColor = ringColor;
}

/// <summary>The host's verdict on one answer, as every device receives it.</summary>
/// <remarks>
/// <c>CurrentPlayer</c> comes from <see cref="Serialization.SerializePlayerData"/>, after scoring.
/// <c>EarnedPoints</c> counts only when the answer was right.
/// </remarks>
public sealed class AnswerResultData(byte[] currentPlayer, int earnedPoints, bool isCorrectAnswer, bool isTurnTimerRunning)
{
    public byte[] CurrentPlayer = currentPlayer;
    public int EarnedPoints = earnedPoints;
    public bool IsCorrectAnswer = isCorrectAnswer;
    public bool IsTurnTimerRunning = isTurnTimerRunning;
}
