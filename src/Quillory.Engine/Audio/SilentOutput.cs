namespace Quillory.Engine.Audio;

/// <summary>For tests and machines without a sound card: sounds take their time and are not heard.</summary>
public sealed class SilentOutput : IAudioOutput
{
    public bool IsHeard => false;

    public void Start(int sampleRate, RenderAudio render) { }

    public void Dispose() { }
}
