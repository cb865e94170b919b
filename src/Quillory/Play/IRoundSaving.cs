namespace Quillory.Play;

public interface IRoundSaving
{
    /// <summary>The region wants the game's record after every round.</summary>
    bool IsEnableSaveRoundGameDetails();
}
