using Quillory.Data;

namespace Quillory.Questions;

/// <summary>Right or wrong, in a few words that vary.</summary>
public sealed class QuestionResultOverlayView : AnswerPopup
{
    private const int Variants = 5;

    protected override string Words() => TermFor(wasCorrectAnswer, Game.PlayersType, Scene.Random.Next(1, Variants + 1));

    /// <summary>Some of the praise is worded for teams.</summary>
    internal static string TermFor(bool isCorrect, Players.Type players, int variant) => (isCorrect, players, variant) switch
    {
        (true, Players.Type.Team, >= 2 and <= 4) => $"{Constants.CORRECT_ANSWER}{variant}_TEAM",
        (true, _, _) => $"{Constants.CORRECT_ANSWER}{variant}",
        _ => $"{Constants.WRONG_ANSWER}{variant}",
    };
}
