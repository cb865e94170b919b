namespace Quillory.Questions;

/// <summary>A ring question of one kind.</summary>
public interface IRingQuestion
{
    event Action? OnInitialized;
    event Action? OnCompleted;

    /// <summary>The model's name in the log.</summary>
    string Name { get; }

    bool HasRingData { get; }
}
