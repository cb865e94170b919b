using Quillory.Data;

namespace Quillory.Play;

/// <summary>Fetches the game's banks of questions. Each load ends in exactly one of its callbacks.</summary>
public interface IQuestionBanks
{
    void LoadQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError);
    void LoadFinalRoundQuestions(GameData gameData, UserData user, Action onSuccess, Action<string> onError);
    void SortSequentialQuestions(GameData gameData);
}
