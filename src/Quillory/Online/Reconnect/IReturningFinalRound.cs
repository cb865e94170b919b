/*
 * Hands a final round's recorded data to whatever implements it.
 */
using Quillory.Data;

namespace Quillory.Online;

public interface IReturningFinalRound
{
    void SetFinalRoundData(FinalRoundData finalRoundData);
}
