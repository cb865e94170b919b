/*
 * Plays a video's pictures with two threads: one reads them from the process into frames, and the
 * caller's picks the one that is due in Advance. A frame goes round from free to ready, shown,
 * before and back to free, so a fixed set serves the whole pass. When none is free the reader
 * waits, and the process with it once its pipe is full. Freeze ends the reading for good; Dispose
 * also gives back the frames still in use.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Quillory.Engine.Video;

/// <summary>Pictures read ahead from a program's output, a few at a time.</summary>
internal sealed class LiveFrames : IVideoFrames
{
    /// <summary>
    /// The pass has no more frames than these: with two held as shown and before, four are left to
    /// run ahead.
    /// </summary>
    private const int ReadAhead = 6;
    /// <summary>Pictures later than this hold up the video, in seconds; a shorter hitch only skips some.</summary>
    private const double Patience = 0.25;
    /// <summary>A file may end a little before the length it gives, in seconds.</summary>
    private const double MissingEnd = 1;

    private readonly double from;
    private readonly VideoInfo info;
    private readonly FramePool pool;
    // Guards the queues, the process and the two states below.
    private readonly object gate = new();
    private readonly Queue<Frame> ready = new(ReadAhead);
    private readonly Queue<Frame> free = new(ReadAhead);
    private Process? process;
    private bool stopped;
    private bool finished;
    private int received;
    private Frame? shown;
    private Frame? before;

    public LiveFrames(Func<Process> start, double from, VideoInfo info, SKSizeI size, FramePool pool)
    {
        (this.from, this.info, this.pool) = (from, info, pool);
        var format = new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        for (var i = 0; i < ReadAhead; i++)
            free.Enqueue(pool.Take(format));
        Task.Factory.StartNew(() => Read(start), TaskCreationOptions.LongRunning);
    }

    public int Number => shown?.Number ?? -1;

    public SKImage? Image => shown?.Image;

    public FramesState Advance(double time)
    {
        // The small addition keeps a product such as 4.9999 from being cut to 4. From 2 s at 25 a
        // second, the time 2.1 gives 2.5 and so picture 2.
        var wanted = (int)((time - from) * info.FrameRate + 0.001);
        lock (gate)
        {
            // A late call passes over pictures: with 1 shown and 5 wanted, 2 to 4 go by without an
            // image being made of them.
            while (ready.TryPeek(out var next) && (next.Number <= wanted || shown is null))
            {
                // The window may still be drawing the last picture: its memory rests for one more.
                if (before is not null)
                    free.Enqueue(before);
                (before, shown) = (shown, ready.Dequeue());
                Monitor.Pulse(gate);
            }
            shown?.Open();
            // The end of the last picture read: 10 pictures from 0 at 25 a second reach to 0.4 s,
            // and Waiting begins after 0.65 s.
            var until = from + received / info.FrameRate;
            if (received > 0 && time <= until)
                return FramesState.Going;
            // In a video of 10 s, an output that ends at 9.2 counts as complete, and one that ends
            // at 5 has failed.
            if (finished)
                return until < info.Length - MissingEnd || received == 0 && from == 0 ? FramesState.Failed : FramesState.Going;
            return received == 0 || time > until + Patience ? FramesState.Waiting : FramesState.Going;
        }
    }

    public void Freeze()
    {
        lock (gate)
        {
            stopped = true;
            // The kill ends a read that blocks. A frame being filled is in neither queue; ReadAll
            // returns it.
            process?.Kill();
            while (ready.TryDequeue(out var frame) || free.TryDequeue(out frame))
                pool.Return(frame);
            Monitor.Pulse(gate);
        }
    }

    public void Dispose()
    {
        Freeze();
        pool.Return(shown);
        pool.Return(before);
        shown = before = null;
    }

    private void Read(Func<Process> start)
    {
        try
        {
            using var reading = start();
            reading.ErrorDataReceived += (_, line) =>
            {
                if (line.Data is not null && !stopped)
                    Console.Error.WriteLine($"Video: {line.Data}");
            };
            reading.BeginErrorReadLine();
            lock (gate)
                process = reading;
            try
            {
                ReadAll(reading.StandardOutput.BaseStream);
            }
            finally
            {
                // Cleared before the process is disposed, so that Freeze can't kill a disposed
                // one.
                lock (gate)
                    process = null;
                reading.Kill();
            }
        }
        catch (Exception e) when (e is InvalidDataException or IOException or InvalidOperationException)
        {
            if (!stopped)
                Console.Error.WriteLine($"Video: {e.Message}");
        }
        finally
        {
            // Set however the reading ended, or Advance would go on reporting Waiting.
            lock (gate)
                finished = true;
        }
    }

    private void ReadAll(Stream output)
    {
        while (TakeFree() is { } frame)
        {
            // Read outside the lock, so that Advance needn't wait for the pipe.
            var isWhole = output.ReadAtLeast(frame.Pixels, frame.Pixels.Length, throwOnEndOfStream: false) == frame.Pixels.Length;
            lock (gate)
            {
                if (!isWhole || stopped)
                {
                    pool.Return(frame);
                    return;
                }
                frame.Number = received++;
                ready.Enqueue(frame);
            }
        }
    }

    private Frame? TakeFree()
    {
        lock (gate)
        {
            while (!stopped && free.Count == 0)
                Monitor.Wait(gate);
            return stopped ? null : free.Dequeue();
        }
    }
}
