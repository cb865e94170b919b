namespace Quillory.Questions;

/// <summary>A bonus game, which opens above the question's intro.</summary>
public interface IBonusGame
{
    event Action? OnInitialized;
    event Action? OnCompleted;

    /// <summary>There is no such game after all.</summary>
    event Action? OnSkipBonus;

    /// <summary>Its screen goes; the turn goes on with <see cref="OnCompleted"/>.</summary>
    event Action? OnBonusGameEnded;
}
