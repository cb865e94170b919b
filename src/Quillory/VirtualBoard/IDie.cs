namespace Quillory.VirtualBoard;

public interface IDie
{
    /// <summary>Acts on the host alone.</summary>
    void ResetRollADiceResult();
}
