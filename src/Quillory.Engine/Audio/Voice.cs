namespace Quillory.Engine.Audio;

/// <summary>One sounding of a clip as the output's thread mixes it. The scene only sets its wishes.</summary>
internal sealed class Voice
{
    private const float RampSeconds = 0.01f;

    private readonly SampleBuffer buffer;
    private readonly AudioGroup? group;
    private double position;
    private float gain = float.NaN;
    private volatile float wishedGain;
    private volatile float pitch;
    private volatile bool loop;
    private volatile bool released;
    private volatile bool done;

    public Voice(SampleBuffer buffer, double at, AudioGroup? group)
    {
        (this.buffer, this.group) = (buffer, group);
        position = at * buffer.SampleRate;
        // The attack of a sound belongs to it; a start in its middle would click.
        if (at > 0)
            gain = 0;
    }

    public float Gain { set => wishedGain = value; }
    public float Pitch { set => pitch = value; }
    public bool Loop { set => loop = value; }
    public bool IsDone => done;

    /// <summary>In seconds.</summary>
    public double Position => Volatile.Read(ref position) / buffer.SampleRate;

    /// <summary>Fades out, too quickly to notice, and ends.</summary>
    public void Release() => released = true;

    public void MixInto(Span<float> stereo, int sampleRate)
    {
        if (done)
            return;
        var wished = released ? 0 : wishedGain * (group?.Volume ?? 1);
        var level = float.IsNaN(gain) ? wished : gain;
        var ramp = 1 / (RampSeconds * sampleRate);
        var step = (double)buffer.SampleRate / sampleRate * pitch;
        var at = position;

        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            if (at >= buffer.Frames)
            {
                if (!loop)
                {
                    done = true;
                    break;
                }
                at %= buffer.Frames;
            }
            // Still being decoded: wait for it rather than leave a part out.
            if ((int)at + 3 > buffer.Ready && buffer.Ready < buffer.Frames)
                break;
            level = level < wished ? Math.Min(level + ramp, wished) : Math.Max(level - ramp, wished);
            if (released && level == 0)
            {
                done = true;
                break;
            }
            var frame = (int)at;
            var part = (float)(at - frame);
            var left = Sample(frame, part, 0);
            stereo[i] += left * level;
            stereo[i + 1] += (buffer.Channels == 1 ? left : Sample(frame, part, 1)) * level;
            at += step;
        }
        gain = level;
        Volatile.Write(ref position, at);
    }

    private float Sample(int frame, float part, int channel)
    {
        if (part == 0)
            return At(frame, channel);
        float before = At(frame - 1, channel), from = At(frame, channel), to = At(frame + 1, channel), after = At(frame + 2, channel);
        // A cubic curve through the neighbours: straight lines between them would dull the sound.
        var a = (after - before) / 2 + 1.5f * (from - to);
        var b = before - 2.5f * from + 2 * to - after / 2;
        return ((a * part + b) * part + (to - before) / 2) * part + from;
    }

    private float At(int frame, int channel)
    {
        if ((uint)frame >= (uint)buffer.Frames)
        {
            if (!loop)
                return 0;
            frame = (frame + buffer.Frames) % buffer.Frames;
        }
        return buffer.Samples[frame * buffer.Channels + channel] * (1f / 32768);
    }
}
