using System.Collections.Concurrent;
using Quillory.Engine.Audio;
using Quillory.Engine.Video;
using SkiaSharp;

namespace Quillory.Tests.Video;

/// <summary>Every test device loads the same clips again: each is looked into once, and its pictures are decoded when somebody looks.</summary>
internal sealed class KnownVideos : IVideoDecoder
{
    private readonly FfmpegDecoder decoder = new(live: false);
    private readonly ConcurrentDictionary<(string Name, long Length), VideoInfo> known = new();

    public VideoInfo Probe(string address) => new Uri(address) is { IsFile: true } file
        ? known.GetOrAdd((Path.GetFileName(file.LocalPath), new FileInfo(file.LocalPath).Length), _ => decoder.Probe(address))
        : decoder.Probe(address);

    public IVideoFrames Open(string address, VideoInfo info, double from, SKSizeI size) => decoder.Open(address, info, from, size);
    public AudioClip OpenSound(string address, VideoInfo info, CancellationToken end) => decoder.OpenSound(address, info, end);
}
