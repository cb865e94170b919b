using Quillory.Data;
using Quillory.Online;

namespace Quillory.Finale;

/// <summary>The way of the screen, and of a device that comes back, to the final round.</summary>
public sealed class FinalRoundController(FinalRoundModel model, PhotonModel room) : IReturningFinalRound
{
    public void SetFinalRoundData(FinalRoundData finalRoundData) => model.SetFinalRoundData(finalRoundData, room.IsHost);
    public void SubmitAnswer(string answer) => model.SubmitAnswer(answer);
    public void CompleteQuestion() => model.CompleteQuestion();
    public void Reset() => model.Reset();
}
