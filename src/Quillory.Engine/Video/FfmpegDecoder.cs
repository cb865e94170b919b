/*
 * Runs ffprobe to learn a video's size, length and rate, and ffmpeg to turn it into raw pictures
 * or sound on standard output. Probe comes first, because Open and OpenSound take the VideoInfo
 * that it returns. Each address passes through Input, which picks the options by its scheme, and
 * each program through Start, which reports a missing one as InvalidDataException. Live and still
 * reading share one ffmpeg command and differ in who reads its output and when.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Quillory.Engine.Audio;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Reads videos with the ffmpeg and ffprobe programs, which a machine may lack: then every video fails to load.</summary>
/// <param name="live">Decodes ahead in time with a window. Otherwise a picture is decoded when it is looked at,
/// so that a scene on a test's time never waits for pictures nobody sees.</param>
/// <param name="certificateFile">Trusted beside the system's authorities.</param>
public sealed class FfmpegDecoder(bool live = true, string? certificateFile = null) : IVideoDecoder
{
    private const int SoundRate = 48000;
    private const int NetworkMicroseconds = 15_000_000;

    private readonly FramePool pool = new();

    /// <summary>The same clips come again and again in a game: each is asked about once.</summary>
    private readonly ConcurrentDictionary<string, VideoInfo> known = new();

    /// <summary>
    /// A failed probe throws and leaves nothing in the dictionary, so the next call asks again.
    /// </summary>
    public VideoInfo Probe(string address) => known.GetOrAdd(address, Ask);

    private VideoInfo Ask(string address)
    {
        using var process = Start("ffprobe", [.. Input(address),
            "-show_entries", "format=duration:stream=codec_type,width,height,avg_frame_rate,duration:stream_side_data=rotation", "-of", "json"]);
        // Both pipes are emptied at once: a program blocks when one is full, and then neither side
        // would go on.
        var error = process.StandardError.ReadToEndAsync();
        var answer = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidDataException($"The video can't be opened: {error.Result.Trim()}");
        try
        {
            // Errors that Parse words itself are InvalidDataException already and pass the filter
            // below untouched.
            return Parse(answer);
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            throw new InvalidDataException("The video's description can't be read", e);
        }
    }

    public IVideoFrames Open(string address, VideoInfo info, double from, SKSizeI size)
    {
        // The raw stream has no headers. A constant rate puts picture n at the start time + n /
        // FrameRate, and scale with bgra makes each one exactly width * height * 4 bytes, by which
        // the readers cut the stream.
        Process Read(double at) => Start("ffmpeg", ["-nostdin", "-ss", Text(at), .. Input(address),
            "-map", "0:v:0", "-vf", $"fps={Text(info.FrameRate)},scale={size.Width}:{size.Height}", "-pix_fmt", "bgra", "-f", "rawvideo", "-"]);

        return live
            ? new LiveFrames(() => Read(from), from, info, size, pool)
            : new StillFrames(Read, info, size);
    }

    public AudioClip OpenSound(string address, VideoInfo info, CancellationToken end) =>
        new(address, channels: 2, SoundRate, (long)(info.Length * SoundRate), buffer =>
        {
            using var process = Start("ffmpeg", ["-nostdin", .. Input(address),
                "-map", "0:a:0", "-ac", "2", "-ar", Text(SoundRate), "-f", "s16le", "-"]);
            // Without a reader the error pipe could fill and stop ffmpeg.
            process.ErrorDataReceived += (_, _) => { };
            process.BeginErrorReadLine();
            // Cancelling kills ffmpeg, which ends its output and so the loop below. The
            // registration is disposed before the process, so it can't reach a disposed one.
            using var killing = end.Register(process.Kill);
            var block = new short[16384];
            var bytes = System.Runtime.InteropServices.MemoryMarshal.AsBytes(block.AsSpan());
            int count;
            // Only the last block may be short, so no sample is split between two reads; an odd
            // byte at the very end is dropped.
            while ((count = process.StandardOutput.BaseStream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false)) > 0)
                if (!buffer.Append(block.AsSpan(0, count / sizeof(short))))
                    break;
            process.Kill();
        }, isKept: true); // It may have come over the network: a pause must not fetch it again.

    private static Process Start(string program, IEnumerable<string> arguments)
    {
        try
        {
            return Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        }
        catch (System.ComponentModel.Win32Exception e)
        {
            throw new InvalidDataException($"Videos need the program {program}: {e.Message}", e);
        }
    }

    // A video file may name further files to read. One from the network must not reach those of this machine.
    private string[] Input(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri))
            throw new InvalidDataException("A video needs a whole address");
        // Plain http is taken only from this machine itself; with another host it falls through to
        // the error.
        return uri switch
        {
            { IsFile: true } => ["-v", "error", "-protocol_whitelist", "file", "-i", $"file:{uri.LocalPath}"],
            { Scheme: "https" } => ["-tls_verify", "1", .. File.Exists(certificateFile) ? ["-ca_file", certificateFile, "-verifyhost", "localhost"] : Array.Empty<string>(), .. Stream(uri)],
            { Scheme: "http", IsLoopback: true } => Stream(uri),
            _ => throw new InvalidDataException("A video's address begins with file:// or https://"),
        };
    }

    /// <summary>
    /// The timeout counts in microseconds, here 15 seconds. The list names tls and tcp because
    /// https runs on them.
    /// </summary>
    private static string[] Stream(Uri address) =>
        ["-v", "error", "-rw_timeout", Text(NetworkMicroseconds), "-protocol_whitelist", "https,http,tls,tcp", "-i", address.AbsoluteUri];

    private static VideoInfo Parse(string json)
    {
        using var document = JsonDocument.Parse(json);
        var streams = document.RootElement.GetProperty("streams").EnumerateArray().ToList();
        var video = streams.Find(stream => Is(stream, "video"));
        // Find gives a default element when nothing matches, and its kind is Undefined.
        if (video.ValueKind is JsonValueKind.Undefined)
            throw new InvalidDataException("The file holds no video");
        // The stream's own duration goes first; some files give one only for the whole.
        var length = Duration(video) ?? Duration(document.RootElement.GetProperty("format"))
            ?? throw new InvalidDataException("The video has no length");
        var (width, height) = (Whole(video, "width"), Whole(video, "height"));
        // A 1920x1080 film with rotation -90 becomes 1080x1920, while 180 leaves the sides as they
        // are.
        if (IsTurned(video))
            (width, height) = (height, width);
        return new VideoInfo(width, height, length, FrameRate(video), streams.Count(stream => Is(stream, "audio")));
    }

    private static bool Is(JsonElement stream, string kind) =>
        stream.TryGetProperty("codec_type", out var type) && type.GetString() == kind;

    private static int Whole(JsonElement stream, string name) => stream.TryGetProperty(name, out var value) ? value.GetInt32() : 0;

    private static double? Duration(JsonElement part) =>
        part.TryGetProperty("duration", out var text) && Number(text.GetString()) is > 0 and var seconds ? seconds : null;

    // Phones store an upright film lying down, with a note.
    private static bool IsTurned(JsonElement video) =>
        video.TryGetProperty("side_data_list", out var notes) && notes.EnumerateArray().Any(note => Whole(note, "rotation") % 180 != 0);

    /// <summary>
    /// 30000/1001 gives 29.97, and 120/1 is held to 60. 0/0 becomes NaN, which fails the pattern as
    /// an unreadable part does, and 25 is taken.
    /// </summary>
    private static double FrameRate(JsonElement video)
    {
        const double usual = 25, most = 60;
        var parts = video.GetProperty("avg_frame_rate").GetString()!.Split('/');
        var rate = parts.Length == 2 ? Number(parts[0]) / Number(parts[1]) : null;
        return rate is > 0 and < 1000 ? Math.Min(rate.Value, most) : usual;
    }

    private static double? Number(string? text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : null;

    /// <summary>
    /// The decimal mark must be a point: a comma would end the fps filter in ffmpeg's list of
    /// filters.
    /// </summary>
    private static string Text(double number) => number.ToString("0.######", CultureInfo.InvariantCulture);
}
