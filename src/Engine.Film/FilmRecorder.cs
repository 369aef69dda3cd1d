using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine.Film;

/// <summary>Where the sound of a film comes from: one channel of <see cref="FilmRecorder.SoundRate"/> samples a second, from -1 to 1.</summary>
public interface ISoundSource : IDisposable
{
    /// <summary>Samples that wait to be read.</summary>
    int Available { get; }

    /// <summary>How many samples were read; 0 when none waits.</summary>
    int Read(Span<float> samples);
}

/// <summary>
/// Packs pictures and sound into one film that a phone plays. Packing runs on a thread of its own; a picture that comes while two wait is
/// left out, and the one before stays longer.
/// </summary>
public sealed class FilmRecorder : IDisposable
{
    public const int SoundRate = AudioEncoder.Rate;

    const int Rate = 30, MostWaiting = 2, Gap = SoundRate / 10, BitsForEachPixel = 5;

    readonly BlockingCollection<(byte[] Pixels, TimeSpan At)> waiting = new(MostWaiting);
    readonly ConcurrentBag<byte[]> spare = [];
    readonly long start = Stopwatch.GetTimestamp();
    readonly ISoundSource? source;
    readonly string path;
    readonly Thread worker;
    readonly float[] block = new float[AudioEncoder.Length], read = new float[AudioEncoder.Length];
    int filled, next;
    long heard;

    /// <summary>Odd widths and heights lose a pixel. The film owns its source of sound.</summary>
    public FilmRecorder(string path, int width, int height, ISoundSource? source)
    {
        (this.path, this.source, Width, Height) = (path, source, width & ~1, height & ~1);
        worker = new Thread(Work) { IsBackground = true, Name = "Film", Priority = ThreadPriority.BelowNormal };
        worker.Start();
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Why nothing more is written, for example because the disk is full. What was written until then plays.</summary>
    public Exception? Failure { get; private set; }

    /// <summary>Whether the next picture is wanted; asked for each one that is shown.</summary>
    public bool IsDue => Failure == null && (int)(Stopwatch.GetElapsedTime(start).TotalSeconds * Rate) >= next;

    /// <summary>A buffer for one picture: four bytes a pixel (red, green, blue, any), the lowest row first.</summary>
    public byte[] Rent() => spare.TryTake(out byte[]? pixels) ? pixels : new byte[Width * Height * 4];

    /// <summary>Adds a picture that stands in a rented buffer.</summary>
    public void Add(byte[] pixels)
    {
        TimeSpan at = Stopwatch.GetElapsedTime(start);
        next = (int)(at.TotalSeconds * Rate) + 1;
        if (!waiting.TryAdd((pixels, at))) spare.Add(pixels);
    }

    /// <summary>Ends the film and waits until all of it is on the disk.</summary>
    public void Dispose()
    {
        waiting.CompleteAdding();
        worker.Join();
        source?.Dispose();
        waiting.Dispose();
    }

    void Work()
    {
        try { Write(); }
        catch (Exception exception) { Failure = exception; }
    }

    unsafe void Write()
    {
        using var video = new VideoEncoder(Width, Height, Rate, Width * Height * BitsForEachPixel);
        using var film = new FilmFile(path, Width, Height, video.Headers, AudioEncoder.Header.ToArray());
        var audio = new AudioEncoder();
        foreach ((byte[] pixels, TimeSpan at) in waiting.GetConsumingEnumerable())
        {
            fixed (byte* first = pixels) film.AddPicture(video.Encode(first, out bool isAlone), at, isAlone);
            spare.Add(pixels);
            Listen(audio, film, Stopwatch.GetElapsedTime(start));
        }

        TimeSpan end = Stopwatch.GetElapsedTime(start);
        Listen(audio, film, end);
        film.Finish(end);
    }

    /// <summary>Whatever the device does, sound goes on as the clock does: what is missing becomes silence, what is too much is dropped.</summary>
    void Listen(AudioEncoder audio, FilmFile film, TimeSpan until)
    {
        int count, ready = source?.Available ?? 0;
        long due = (long)(until.TotalSeconds * SoundRate);
        if (heard == 0 && ready > 0 && due > ready) Put(new float[due - ready]);
        while (source != null && (count = source.Read(read)) > 0)
            if (heard + count < due + Gap) Put(read.AsSpan(0, count));

        if (due - heard > Gap) Put(new float[due - heard - Gap / 2]);

        void Put(ReadOnlySpan<float> samples)
        {
            heard += samples.Length;
            while (samples.Length > 0)
            {
                int part = Math.Min(samples.Length, block.Length - filled);
                samples[..part].CopyTo(block.AsSpan(filled));
                samples = samples[part..];
                filled += part;
                if (filled < block.Length) return;
                film.AddSound(audio.Encode(block));
                filled = 0;
            }
        }
    }
}
