namespace Quillory.Rings;

/// <summary>What a ring question starts with.</summary>
/// <param name="TotalTime">Seconds; the game's turn timer runs the clock.</param>
/// <param name="Question">JSON of the ring question.</param>
public sealed record RingConfigBase(int TotalTime, string Question);
