using Quillory.Data;
using Quillory.Questions;
using Timer = Quillory.Engine.Scenes.Timer;

namespace Quillory.Rings;

/// <summary>A ring question as the host runs it and every device shows it.</summary>
public interface IRingQuestionModel : IRingQuestion
{
    // As the host's records arrive, on every device.
    event Action? OnRingQuestionStarted;
    event Action? OnRingQuestionUpdated;

    /// <summary>The verdict and its points are in the record.</summary>
    event Action? OnRingQuestionEnded;

    event Action? OnSelectedExtraTimeAssist;
    event Action? OnSkipQuestionAssist;

    /// <summary>Host: the answer is judged and the game's rules have taken it. Or <see cref="RingDataUpdate"/> ran here.</summary>
    event Action? OnRingDataUpdate;

    // Host: the assist is granted, and has to be taken from the side's stock.
    event Action? OnUpdateExtraTimeAssistAmount;
    event Action? OnUpdateSkipAssistAmount;

    RingType Type { get; }
    bool IsHost { get; }

    /// <summary>The state that all the kinds share; none before the first question.</summary>
    RingGameDataBase? State { get; }

    /// <summary>Host: hands the verdict to the game's rules, which answer with <see cref="OnRingDataUpdated"/>. Runs before any screen hears of the verdict.</summary>
    Action? HandOver { get; set; }

    /// <summary>Runs when a skip has arrived, before any screen hears of it.</summary>
    Action? Skipped { get; set; }

    /// <summary>The question has all that its kind needs.</summary>
    bool CanAsk(QuestionData.RingQuestionData question);

    void InitBonus(RingConfigBase ringConfig, bool isHost, int playerId);

    /// <summary>Takes up a question that was in play when this device left. Nobody hears of it.</summary>
    void SetRingData(RingGameDataBase record, bool isHost);

    /// <summary>The screen shows the question: the host's clock starts.</summary>
    void PopulatedQuestion();

    void SelectExtraTimeAssist(int playerId);
    void SelectSkipAssist(int playerId);
    void SubmitAnswer(int playerId);

    /// <summary>Shows a restored verdict.</summary>
    void RingDataUpdate();

    /// <summary>Tells all devices again that the question was skipped: for a screen that comes back to one.</summary>
    void SkipQuestionAssist();

    void OnRingDataUpdated(int pointsToEarn);

    /// <summary>Every device calls it for itself when its screen has shown the result; the first call or the host's counts.</summary>
    void CompleteRingQuestion();

    /// <summary>A wait that goes on when the screen has gone.</summary>
    Timer After(float seconds, Action action);

    /// <summary>The room was left.</summary>
    void Reset();
}
