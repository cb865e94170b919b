/*
 * Passes each step of the golden spin and the golden question straight to the model, and keeps no
 * state or rules of its own. Screens call it to act, and learn the outcome from the model's events
 * and properties.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Engine.Scenes;

namespace Quillory.Finale;

/// <summary>The golden question's steps, for its screens.</summary>
public sealed class GoldenQuestionController(GoldenQuestionModel model) : SceneObject
{
    public void SetGoldenQuestion(GoldenQuestion? goldenQuestion, string? config, bool isHost, bool isPlayedGoldenQuestion, Action? onSuccess) =>
        model.SetGoldenQuestion(goldenQuestion, config, isHost, isPlayedGoldenQuestion, onSuccess);

    public void SetGoldenSpinData(GoldenSpinGameData? spinData) => model.SetGoldenSpinData(spinData);
    public void SetGoldenQuestionData(GoldenQuestionData? goldenQuestionData) => model.SetGoldenQuestionData(goldenQuestionData);
    /// <summary>
    /// Returns nothing to go by: the intro view moves on when it hears the model's
    /// OnGoldenSpinInitialized.
    /// </summary>
    public void InitGoldenSpin() => model.InitGoldenSpin();
    public void StartGoldenSpin() => model.StartGoldenSpin();
    public void CompleteGoldenSpin() => model.CompleteGoldenSpin();
    /// <summary>
    /// Answered in the same way through OnGoldenQuestionInitialized.
    /// </summary>
    public void InitGoldenQuestion() => model.InitGoldenQuestion();
    /// <summary>
    /// The callback may receive null, and its user must still go on.
    /// </summary>
    public void GetQuestionImage(Action<PixelPicture?> onResult) => model.GetQuestionImage(onResult);
    public void StartGoldenQuestion() => model.StartGoldenQuestion();
    public void StopQuestionTimer() => model.StopQuestionTimer();
    public void SubmitAnswer(string answer) => model.SubmitAnswer(answer);
    public void ValidateGoldenQuestion() => model.ValidateGoldenQuestion();
    public void CompleteGoldenQuestion() => model.CompleteGoldenQuestion();
}
