using Quillory.Data;
using Quillory.Engine.Drawing;

namespace Quillory.Online;

public interface IReturningGoldenQuestion
{
    /// <param name="config">JSON of the game's <see cref="GoldenQuestionConfig"/>.</param>
    /// <param name="onSuccess">Never called without a golden question.</param>
    void SetGoldenQuestion(GoldenQuestion? goldenQuestion, string? config, bool isHost, bool isPlayedGoldenQuestion, Action? onSuccess);

    void SetGoldenSpinData(GoldenSpinGameData? spinData);
    void SetGoldenQuestionData(GoldenQuestionData? goldenQuestionData);
    void GetQuestionImage(Action<PixelPicture?> onResult);
}
