using Quillory.Engine.Audio;

namespace Quillory.Tests.Audio;

/// <summary>Makes the mixer decode, and leaves it to the test to ask for samples.</summary>
internal sealed class TestOutput : IAudioOutput
{
    public bool IsHeard => true;
    public void Start(int sampleRate, RenderAudio render) { }
    public void Dispose() { }
}
