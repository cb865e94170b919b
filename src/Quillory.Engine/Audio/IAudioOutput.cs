namespace Quillory.Engine.Audio;

/// <summary>Fills the whole buffer with stereo samples, left before right.</summary>
public delegate void RenderAudio(Span<float> stereo);

/// <summary>Where the mixed sound goes. It asks for samples from a thread of its own.</summary>
public interface IAudioOutput : IDisposable
{
    /// <summary>False when nobody will ever ask for samples, so that nothing need be decoded.</summary>
    bool IsHeard { get; }

    void Start(int sampleRate, RenderAudio render);
}
