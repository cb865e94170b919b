/*
 * Opens the machine's microphone and hands its samples to whoever listens. Start and Stop only
 * note in wanted what should be and return; Follow, on a worker thread, then brings the device in
 * line with it and remembers that in opened. Ask has to come first, because Look makes the engine
 * and picks the device that Follow opens. The lock keeps these steps and Dispose apart.
 */
using SoundFlow.Abstracts.Devices;
using SoundFlow.Backends.MiniAudio;
using SoundFlow.Backends.MiniAudio.Devices;
using SoundFlow.Enums;
using SoundFlow.Structs;

namespace Quillory.Engine.Audio;

/// <summary>The machine's own microphone.</summary>
/// <remarks>Desktops ask nobody beforehand: one that refuses does so when the microphone is opened.</remarks>
public sealed class SoundCardMicrophone : IMicrophone
{
    // What is listed among the microphones and is none: ALSA's empty device, and what the loudspeakers play.
    private static readonly string[] NoMicrophones = ["Discard all samples", "Monitor of "];
    private const uint PeriodMilliseconds = 10;

    private sealed record Listener(int SampleRate, HearAudio Hear, Action Fail);

    // The system may take its time over each step: they run beside the game, one after the other.
    private readonly Lock gate = new();
    private MiniAudioEngine? engine;
    private DeviceInfo? found;
    private AudioCaptureDevice? device;
    private Listener? opened;
    /// <summary>
    /// Written without the lock, so that Start and Stop needn't wait for a device that is just
    /// being opened.
    /// </summary>
    private volatile Listener? wanted;
    private volatile bool isThere;
    private bool disposed;

    public bool IsThere => isThere;
    public bool IsAllowed => isThere;

    public void Ask(Action<bool> answer) => Task.Run(() =>
    {
        if (Look())
            answer(true);
    });

    public void Start(int sampleRate, HearAudio hear, Action fail)
    {
        wanted = new Listener(sampleRate, hear, fail);
        Task.Run(Follow);
    }

    public void Stop()
    {
        wanted = null;
        Task.Run(Follow);
    }

    public void Dispose()
    {
        // Set before waiting for the lock, so that samples stop being handed on at once.
        wanted = null;
        lock (gate)
        {
            disposed = true;
            device?.Dispose();
            engine?.Dispose();
        }
    }

    private bool Look()
    {
        lock (gate)
        {
            if (disposed)
                return false;
            try
            {
                engine ??= new MiniAudioEngine();
                engine.UpdateAudioDevicesInfo();
                var microphones = engine.CaptureDevices.Where(entry => !NoMicrophones.Any(name => entry.Name.StartsWith(name, StringComparison.Ordinal))).ToList();
                // The system's default comes first; if none is marked, the sort keeps the order
                // and the first one listed is taken.
                found = microphones.Count == 0 ? null : microphones.OrderByDescending(entry => entry.IsDefault).First();
                isThere = found is not null;
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Console.Error.WriteLine($"No microphone: {e.Message}");
            }
            return isThere;
        }
    }

    private void Follow()
    {
        lock (gate)
        {
            // Several calls may have come before this runs. After a quick Start and Stop both are
            // null again, and no device is opened for nothing.
            if (disposed || opened == wanted)
                return;
            device?.Dispose();
            device = null;
            opened = wanted;
            if (opened is not { } listener)
                return;
            try
            {
                var format = new AudioFormat { Format = SampleFormat.F32, Channels = 1, Layout = ChannelLayout.Mono, SampleRate = listener.SampleRate };
                device = engine!.InitializeCaptureDevice(found, format, new MiniAudioDeviceConfig { PeriodSizeInMilliseconds = PeriodMilliseconds });
                device.OnAudioProcessed += (samples, _) =>
                {
                    // The device runs on until Follow disposes it. This check drops what it still
                    // delivers after Stop, or after a Start with another listener.
                    if (wanted == listener)
                        listener.Hear(samples);
                };
                device.Start();
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Console.Error.WriteLine($"The microphone can't be opened: {e.Message}");
                device?.Dispose();
                device = null;
                // Runs on this worker thread with the lock held. The failed listener stays in
                // opened, so it isn't tried again until something else is wanted.
                listener.Fail();
            }
        }
    }
}
