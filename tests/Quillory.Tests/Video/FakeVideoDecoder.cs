/*
 * Lets a test play videos without files or a real decoder: it lists the addresses that exist in
 * Videos and steers playback through State. Open frames read State anew at every Advance, so a
 * change takes effect in the middle of a video.
 */
using Quillory.Engine.Audio;
using Quillory.Engine.Video;
using SkiaSharp;

namespace Quillory.Tests.Video;

/// <summary>Videos without pictures. Addresses not listed are missing.</summary>
internal sealed class FakeVideoDecoder : IVideoDecoder
{
    public Dictionary<string, VideoInfo> Videos { get; } = [];
    public List<string> Asked { get; } = [];
    public FramesState State { get; set; }

    /// <summary>
    /// The address is noted before the lookup, so missing ones are in Asked too.
    /// </summary>
    public VideoInfo Probe(string address)
    {
        Asked.Add(address);
        return Videos.GetValueOrDefault(address) ?? throw new InvalidDataException("missing");
    }

    public IVideoFrames Open(string address, VideoInfo info, double from, SKSizeI size) => new Frames(this);

    /// <summary>
    /// Silence as long as the video: at 1000 samples a second, 2 s make 2000 samples.
    /// </summary>
    public AudioClip OpenSound(string address, VideoInfo info, CancellationToken end) =>
        AudioClip.Of(address, new short[(int)(info.Length * 1000)], channels: 1, sampleRate: 1000);

    private sealed class Frames(FakeVideoDecoder decoder) : IVideoFrames
    {
        public int Number => 0;
        public SKImage? Image => null;
        public FramesState Advance(double time) => decoder.State;
        public void Freeze() { }
        public void Dispose() { }
    }
}
