/*
 * Makes short films and judges them by what ffmpeg plays back. Record feeds VideoEncoder,
 * AudioEncoder and FilmFile by hand, so a test can leave out the end; the other tests go through
 * FilmRecorder, which reports trouble in Failure instead of throwing. Draw derives a picture from
 * its number alone, so Difference can draw it again and compare it with the played one.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Film.Tests;

public sealed class FilmTests : IDisposable
{
    /// <summary>
    /// Neither side is a multiple of 16, so a codec that works in blocks of 16 has to have its
    /// padding cut off again.
    /// </summary>
    const int Width = 150, Height = 86, Rate = 30, Hertz = 440;

    readonly string path = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.mp4");

    /// <summary>
    /// Deleting a file that does not exist does nothing, so tests that write none here pass through
    /// as well.
    /// </summary>
    public void Dispose() => File.Delete(path);

    [PlayedFact]
    public void A_film_shows_and_lets_hear_what_went_in()
    {
        Record(seconds: 5, isFinished: true);

        byte[] pictures = Player.Play(path, "-f", "rawvideo", "-pix_fmt", "rgba");
        Assert.Equal(5 * Rate, pictures.Length / (Width * Height * 4));
        foreach (int number in (int[])[0, 1, 40, 119, 120, 149]) Assert.InRange(Difference(pictures, number), 0, 6);

        float[] sound = MemoryMarshal.Cast<byte, float>(Player.Play(path, "-f", "f32le")).ToArray();
        // The sound comes in whole blocks, so its length may miss the five seconds by a little.
        Assert.InRange(sound.Length / (double)AudioEncoder.Rate, 4.9, 5.1);
        int middle = sound.Length / 2, second = AudioEncoder.Rate;
        // Each wave rises through zero once, so one second has as many rises as the tone has
        // hertz. The middle is taken to keep clear of both ends.
        int waves = Enumerable.Range(middle, second).Count(i => sound[i - 1] < 0 && sound[i] >= 0);
        Assert.InRange(waves, Hertz - 2, Hertz + 2);
        // The sine was written with a height of 0.5.
        Assert.InRange(sound.AsSpan(middle, second).ToArray().Max(), 0.4, 0.6);
    }

    [PlayedFact]
    public void A_film_whose_program_died_plays_until_the_last_second()
    {
        Record(seconds: 5, isFinished: false);
        // At least 119 of the 150 pictures have to play: no more than the last second and one
        // picture may be lost.
        Assert.InRange(Player.Play(path, "-f", "rawvideo", "-pix_fmt", "rgba").Length / (Width * Height * 4), 4 * Rate - 1, 5 * Rate);
    }

    [Fact]
    public void A_film_that_cannot_be_written_ends_with_the_reason()
    {
        var recorder = new FilmRecorder(Path.Combine(path, "no", "such", "folder.mp4"), Width, Height, null);
        // The file cannot be opened, but renting and adding must go on without an exception; the
        // reason is read after Dispose.
        for (int i = 0; i < 5; i++) recorder.Add(recorder.Rent());
        recorder.Dispose();
        Assert.IsType<DirectoryNotFoundException>(recorder.Failure);
        Assert.False(recorder.IsDue);
    }

    /// <summary>On Windows the next film could not be written as long as this one held the file.</summary>
    [Fact]
    public void A_film_for_which_there_is_no_room_lets_go_of_its_file()
    {
        // Linux refuses each write to this device for lack of room.
        const string Full = "/dev/full";
        if (!OperatingSystem.IsLinux()) return;
        var recorder = new FilmRecorder(Full, Width, Height, null);
        recorder.Dispose();
        Assert.IsType<IOException>(recorder.Failure);
        // Linux lists the open files of a process here as links; none may still lead to the
        // device.
        Assert.DoesNotContain(Full, Directory.GetFiles("/proc/self/fd").Select(held => new FileInfo(held).LinkTarget));
    }

    [PlayedFact]
    public void Sound_keeps_up_with_the_pictures_when_a_microphone_wakes_up_late_and_falls_silent()
    {
        // The block ends before the film is played, as Dispose completes it.
        using (var recorder = new FilmRecorder(path, Width, Height, new BrieflyAwake()))
        {
            // At least 0.8 seconds, while the microphone gives sound only from 0.08 to 0.6:
            // silence has to fill both ends.
            for (int i = 0; i < 40; i++, Thread.Sleep(20))
                if (recorder.IsDue) recorder.Add(Draw(i, recorder.Rent()));
        }

        // Played at a steady 30 pictures a second with one byte for each pixel, the length gives
        // the seconds, however unevenly the pictures were taken.
        double pictures = Player.Play(path, "-an", "-r", "30", "-f", "rawvideo", "-pix_fmt", "gray").Length / (double)(Width * Height) / 30;
        float[] sound = MemoryMarshal.Cast<byte, float>(Player.Play(path, "-vn", "-f", "f32le")).ToArray();
        Assert.InRange(sound.Length / (double)AudioEncoder.Rate - pictures, -0.2, 0.2);
        // The sound must begin as late as the microphone did. Without silence before it, it would
        // start at 0 and run ahead of the pictures.
        Assert.Equal(BrieflyAwake.From, Array.FindIndex(sound, each => each > 0.05f) / (double)AudioEncoder.Rate, 0.03);
    }

    unsafe void Record(int seconds, bool isFinished)
    {
        using var video = new VideoEncoder(Width, Height, Rate, Width * Height * 20);
        using var film = new FilmFile(path, Width, Height, video.Headers, AudioEncoder.Header.ToArray());
        var audio = new AudioEncoder();
        var pixels = new byte[Width * Height * 4];
        var samples = new float[AudioEncoder.Length];
        int heard = 0;
        for (int i = 0; i < seconds * Rate; i++)
        {
            fixed (byte* first = Draw(i, pixels)) film.AddPicture(video.Encode(first, out bool isAlone), TimeSpan.FromSeconds(i / (double)Rate), isAlone);
            // Adds blocks until the sound reaches the end of this picture, so it is ahead by less
            // than one block.
            for (; heard < (i + 1) * AudioEncoder.Rate / Rate; heard += samples.Length)
            {
                // The phase counts from the start of the film, not of the block, or the tone would
                // break at each border.
                for (int s = 0; s < samples.Length; s++) samples[s] = 0.5f * MathF.Sin(2 * MathF.PI * Hertz * (heard + s) / AudioEncoder.Rate);
                film.AddSound(audio.Encode(samples));
            }
        }

        // Without this the file is merely closed, like that of a program that died.
        if (isFinished) film.Finish(TimeSpan.FromSeconds(seconds));
    }

    /// <summary>Soft colours with a bright square that runs across them; the lowest row first.</summary>
    static byte[] Draw(int number, byte[] pixels)
    {
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                bool isSquare = Math.Abs(x - number % Width) < 12 && Math.Abs(y - 30) < 12;
                // Here y counts from the top while the rows are stored from the bottom: y = 0 goes
                // into the last row. The fourth byte is left as it was.
                int at = 4 * ((Height - 1 - y) * Width + x);
                (pixels[at], pixels[at + 1], pixels[at + 2]) = isSquare ? ((byte)235, (byte)225, (byte)40) : ((byte)(40 + x / 2), (byte)(90 + y), (byte)70);
            }

        return pixels;
    }

    /// <summary>The mean difference of a played picture, from 0 to 255. Players show the highest row first.</summary>
    static double Difference(byte[] played, int number)
    {
        byte[] drawn = Draw(number, new byte[Width * Height * 4]);
        long sum = 0;
        // Turns the rows of the drawn picture round to match the played one, and passes over the
        // fourth byte, which Draw does not set.
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width * 4; x++)
                if (x % 4 != 3) sum += Math.Abs(played[(number * Height + y) * Width * 4 + x] - drawn[(Height - 1 - y) * Width * 4 + x]);
        return sum / (double)(Width * Height * 3);
    }

    sealed class BrieflyAwake : ISoundSource
    {
        /// <summary>In seconds.</summary>
        public const double From = 0.08, To = 0.6;

        readonly long start = Stopwatch.GetTimestamp();
        int read;

        /// <summary>
        /// Counts all the samples due since the start, less those read: none before From, and after
        /// To no more than 0.52 seconds' worth in all.
        /// </summary>
        public int Available => (int)((Math.Clamp(Stopwatch.GetElapsedTime(start).TotalSeconds, From, To) - From) * FilmRecorder.SoundRate) - read;

        public int Read(Span<float> samples)
        {
            // Gives no more than there is, so a reader may get less than it asked for, or nothing.
            int count = Math.Min(samples.Length, Available);
            samples[..count].Fill(0.1f);
            read += count;
            return count;
        }

        public void Dispose() { }
    }
}
