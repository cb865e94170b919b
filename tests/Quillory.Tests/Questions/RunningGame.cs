/*
 * Stands in for a running game in tests: the test raises the start and answer events by hand, and
 * the timings read zero, so nothing here waits for a clock.
 */
using Quillory.Backend;
using Quillory.Data;

namespace Quillory.Tests.Questions;

/// <summary>A game that says what the test wants.</summary>
internal sealed class RunningGame : IRunningGame
{
    public event Action<Player, int>? OnCorrectAnswer;
    public event Action<Player, int>? OnWrongAnswer;
    public event Action? OnGameStarted;
    public event Action? OnGameCompleted { add { } remove { } }

    public GameData GameData { get; } = new();
    public int TurnTime => 0;
    public int SpentQuestionTime => 0;
    public int AssistExtraTimeSeconds => 0;

    public void Start() => OnGameStarted?.Invoke();

    /// <param name="question">0 for an answer without a question.</param>
    public void Answer(int question, bool isRight)
    {
        // Set before the event is raised, so that a handler reading GameData already finds the
        // question that was answered.
        GameData.CurrentQuestion = question == 0 ? null : Samples.Question(question);
        (isRight ? OnCorrectAnswer : OnWrongAnswer)?.Invoke(new Player(), 0);
    }
}
