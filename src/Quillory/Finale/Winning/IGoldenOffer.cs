using Quillory.Engine.Nodes;

namespace Quillory.Finale;

/// <summary>The golden question that may follow a won game. The scene holds it, or there is none.</summary>
public interface IGoldenOffer
{
    /// <summary>On every device: whether the host has got a golden question.</summary>
    event Action<bool>? OnSendGoldenQuestionResultEvent;

    /// <summary>The host has asked for one in this game.</summary>
    bool IsPlayedGoldenQuestion { get; }

    /// <summary>It is here, ready to be played.</summary>
    bool IsGoldenQuestionSync { get; }

    /// <summary>Host: asks the backend, and tells every device what came of it.</summary>
    void PlayGoldenQuestion(bool isHost, string sessionToken, Action? onSuccess, Action<string>? onFailed);

    /// <summary>Host: tells every device that there will be none.</summary>
    void SendNoGoldenQuestion();

    void Reset();

    /// <param name="onTapped">Runs once, however often it is tapped.</param>
    Node NewButton(Action onTapped);
}

/// <summary>The store's own way to ask for a rating. A desktop has none.</summary>
public interface IStoreReview
{
    void Request();
}
