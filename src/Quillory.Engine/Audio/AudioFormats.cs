/*
 * Makes clips from sound files without decoding them. Open looks at the first bytes: Ogg files
 * have their head and last page read here, all others are probed by the MiniAudio decoder. Either
 * way the clip gets its length now and a function that decodes later, which opens the file a
 * second time. So the given open must return a fresh stream on each call, also after this method
 * has returned.
 */
using System.Buffers.Binary;
using NVorbis;
using SoundFlow.Backends.MiniAudio;

namespace Quillory.Engine.Audio;

internal static class AudioFormats
{
    /// <summary>
    /// The largest page Ogg allows: 27 bytes of head, 255 of segment table and 255 * 255 of data. A
    /// tail this long therefore reaches back to the start of the last page.
    /// </summary>
    private const int OggPageLimit = 65307;
    private static ReadOnlySpan<byte> OggPage => "OggS"u8;
    private static ReadOnlySpan<byte> VorbisHead => "\u0001vorbis"u8;

    public static AudioClip Open(string name, Func<Stream> open)
    {
        using var file = open();
        var start = new byte[Math.Min(file.Length, 256)];
        file.ReadExactly(start);
        try
        {
            return start.AsSpan().StartsWith(OggPage) ? OpenVorbis(name, file, start, open) : OpenOther(name, file, open);
        }
        catch (Exception e) when (e is MiniaudioException or EndOfStreamException or ArgumentException)
        {
            throw new InvalidDataException($"'{name}' is no sound file: {e.Message}", e);
        }
    }

    // The library needs several milliseconds to set up a decoder. The length alone stands in the last page's head.
    private static AudioClip OpenVorbis(string name, Stream file, ReadOnlySpan<byte> start, Func<Stream> open)
    {
        // After the 7 bytes found here come 4 of version, then the channels at 11 and the rate at
        // 12 to 15; hence the 16 bytes needed.
        var head = start.IndexOf(VorbisHead);
        if (head < 0 || head + 16 > start.Length)
            throw new InvalidDataException($"'{name}' is no Vorbis sound.");
        var channels = start[head + 11];
        var sampleRate = BinaryPrimitives.ReadInt32LittleEndian(start[(head + 12)..]);

        var tail = new byte[Math.Min(file.Length, OggPageLimit)];
        file.Position = file.Length - tail.Length;
        file.ReadExactly(tail);
        var page = tail.AsSpan().LastIndexOf(OggPage);
        // Bytes 6 to 13 of a page's head count the frames up to its end: 96000 at 48000 Hz are two
        // seconds. Without a whole head the 0 makes AudioClip throw InvalidDataException.
        var frames = page < 0 || page + 14 > tail.Length ? 0 : BinaryPrimitives.ReadInt64LittleEndian(tail.AsSpan(page + 6));

        return new AudioClip(name, channels, sampleRate, frames, buffer =>
        {
            using var vorbis = new VorbisReader(open(), closeOnDispose: true);
            var block = new float[8192 * channels];
            while (vorbis.ReadSamples(block) is > 0 and var count && buffer.Append(block.AsSpan(0, count))) { }
        });
    }

    private static AudioClip OpenOther(string name, Stream file, Func<Stream> open)
    {
        // Open has already read the first bytes, and the decoder must see them.
        file.Position = 0;
        using var probe = new MiniAudioCodecFactory().TryCreateDecoder(file, out var format)
            ?? throw new InvalidDataException($"'{name}' is no sound file that can be played.");
        // The decoder counts the samples of all channels together; a clip counts frames.
        return new AudioClip(name, format.Channels, format.SampleRate, probe.Length / format.Channels, buffer =>
        {
            using var stream = open();
            using var decoder = new MiniAudioCodecFactory().TryCreateDecoder(stream, out _)!;
            var block = new float[8192 * buffer.Channels];
            while (decoder.Decode(block) is > 0 and var count && buffer.Append(block.AsSpan(0, count))) { }
        });
    }
}
