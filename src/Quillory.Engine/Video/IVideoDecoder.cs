using Quillory.Engine.Audio;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Reads videos for the players.</summary>
public interface IVideoDecoder
{
    /// <summary>Called beside the frames: it may take as long as the network does.</summary>
    /// <exception cref="InvalidDataException">There is no such video, or it can't be played.</exception>
    VideoInfo Probe(string address);

    /// <summary>Begins to read pictures at a time of the video.</summary>
    IVideoFrames Open(string address, VideoInfo info, double from, SKSizeI size);

    /// <summary>The first sound track as a clip, decoded when it is heard and until <paramref name="end"/>.</summary>
    AudioClip OpenSound(string address, VideoInfo info, CancellationToken end);
}

/// <summary>One pass through a video's pictures.</summary>
public interface IVideoFrames : IDisposable
{
    /// <summary>Moves on to the picture of a time; never back.</summary>
    FramesState Advance(double time);

    /// <summary>Changes with the picture; -1 before the first.</summary>
    int Number { get; }

    /// <summary>Belongs to this pass and is good until the next <see cref="Advance"/>.</summary>
    SKImage? Image { get; }

    /// <summary>Reads no further and keeps the present picture.</summary>
    void Freeze();
}

public enum FramesState
{
    Going,
    /// <summary>The pictures are late, as with a slow network.</summary>
    Waiting,
    /// <summary>The video broke off before its end.</summary>
    Failed,
}
