using SoundFlow.Abstracts;
using SoundFlow.Abstracts.Devices;
using SoundFlow.Backends.MiniAudio;
using SoundFlow.Backends.MiniAudio.Devices;
using SoundFlow.Enums;
using SoundFlow.Structs;

namespace Quillory.Engine.Audio;

/// <summary>The machine's own loudspeakers. Without a sound card it stays silent.</summary>
public sealed class SoundCardOutput : IAudioOutput
{
    // Two periods of this length lie between a tap and its sound.
    private const uint PeriodMilliseconds = 8;

    // The library pans to the middle twice, in our component and in its master, and each time keeps 0.7 of the level.
    private const float BothPans = 2;

    // What ALSA lists on a machine without a card. Opening it all the same fills the terminal with complaints.
    private const string NoCard = "Discard all samples";

    private readonly Lock gate = new();
    private MiniAudioEngine? engine;
    private AudioPlaybackDevice? device;
    private bool disposed;

    public bool IsHeard { get; private set; } = true;

    // Asking the system for its devices can take longer than the first frame may.
    public void Start(int sampleRate, RenderAudio render) => Task.Run(() => Open(sampleRate, render));

    private void Open(int sampleRate, RenderAudio render)
    {
        lock (gate)
        {
            if (disposed)
                return;
            try
            {
                engine = new MiniAudioEngine();
                IsHeard = Array.Exists(engine.PlaybackDevices, found => !found.Name.StartsWith(NoCard, StringComparison.Ordinal));
                if (!IsHeard)
                    return;
                var format = new AudioFormat { Format = SampleFormat.F32, Channels = 2, Layout = ChannelLayout.Stereo, SampleRate = sampleRate };
                device = engine.InitializePlaybackDevice(null, format, new MiniAudioDeviceConfig { PeriodSizeInMilliseconds = PeriodMilliseconds, Periods = 2 });
                device.MasterMixer.AddComponent(new Feed(engine, format, render) { Volume = BothPans });
                device.Start();
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                // A family plays on without sound rather than not at all.
                IsHeard = false;
                Console.Error.WriteLine($"No sound: {e.Message}");
            }
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            disposed = true;
            device?.Dispose();
            engine?.Dispose();
        }
    }

    private sealed class Feed(AudioEngine engine, AudioFormat format, RenderAudio render) : SoundComponent(engine, format)
    {
        protected override void GenerateAudio(Span<float> buffer, int channels) => render(buffer);
    }
}
