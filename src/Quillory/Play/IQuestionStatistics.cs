using Quillory.Data;

namespace Quillory.Play;

public interface IQuestionStatistics
{
    /// <param name="onLoaded">Gets the percentage of right answers, -1 while too few are known.</param>
    void LoadQuestionStatistics(QuestionData question, Action<int> onLoaded);
}
