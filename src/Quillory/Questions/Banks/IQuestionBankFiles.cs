using Quillory.Data;

namespace Quillory.Questions;

/// <summary>Keeps the banks on the disk, so that a host who comes back to its game finds its questions.</summary>
public interface IQuestionBankFiles
{
    /// <param name="questions">The whole bank as it arrived.</param>
    void SaveQuestionsContent(int gameId, string category, List<QuestionData> questions);

    void SaveFinalRoundQuestionsBank(int gameId, List<QuestionData> unansweredFinalRoundQuestions, List<QuestionData> spentFinalRoundQuestions);
}
