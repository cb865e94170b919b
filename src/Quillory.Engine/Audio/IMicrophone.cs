namespace Quillory.Engine.Audio;

/// <summary>Gets mono samples as they come in. They are gone when it returns.</summary>
public delegate void HearAudio(ReadOnlySpan<float> mono);

/// <summary>The device's ear. It hears only between <see cref="Start"/> and <see cref="Stop"/>.</summary>
/// <remarks>All callbacks may come from threads of its own.</remarks>
public interface IMicrophone : IDisposable
{
    /// <summary>Known once <see cref="Ask"/> has looked.</summary>
    bool IsThere { get; }

    bool IsAllowed { get; }

    /// <summary>Looks for a microphone and asks the system whether the app may use it. Without a microphone no answer comes.</summary>
    void Ask(Action<bool> answer);

    /// <param name="fail">The system doesn't let the microphone be opened after all.</param>
    void Start(int sampleRate, HearAudio hear, Action fail);

    /// <summary>Nothing more is heard once this returns, but for samples that are being handed over.</summary>
    void Stop();
}
