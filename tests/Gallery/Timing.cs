/*
 * Measures a page in a world of its own, without a window. After a warm-up Measure runs frames for
 * a given time and prints their cost, then opens further plays and prints what each opening costs.
 * Its local function Frame does one step and one drawing and adds to drawn, while the Watch
 * gathers the time of the screens through handlers inside the step. Wall time gives the frame
 * rate; ThreadClock gives the work of this thread.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Engine.Desktop;

namespace Gallery;

/// <summary>Says what the frames of a page cost and where the time goes.</summary>
public static class Timing
{
    const int WarmUp = 45, Openings = 5;

    public static void Measure(Options options)
    {
        using World world = Shots.Open(options, new CountedTime());
        // Finding a page reads the playbooks.
        Page page = Page.Find(options.Page);
        using OffscreenRenderer? renderer = page.HasField ? new OffscreenRenderer() : null;
        if (renderer != null) renderer.QualityLevel = options.Quality ?? renderer.FirstLevel;
        var screens = new Watch();
        // The lowest and the highest order put the handlers around all others of a phase, so the
        // watch covers the whole of Layout and Picture.
        screens.StartAt(world, FramePhase.Layout, int.MinValue);
        screens.StopAt(world, FramePhase.Layout, int.MaxValue);
        screens.StartAt(world, FramePhase.Picture, int.MinValue);
        screens.StopAt(world, FramePhase.Picture, int.MaxValue);

        long drawn = 0;
        for (int i = 0; i < WarmUp; i++) Frame();
        // Throws away what the watch gathered during the warm-up.
        screens.Take();

        var frames = new List<double>();
        double worstWork = 0, allWork = 0;
        double simulation = 0, field = 0;
        drawn = 0;
        long bytes = GC.GetTotalAllocatedBytes(), start = Stopwatch.GetTimestamp();
        int collections = GC.CollectionCount(2);
        TimeSpan processor = Process.GetCurrentProcess().TotalProcessorTime;
        // Without a length it measures for 5 seconds. The loop tests at its end, so there is at
        // least one frame to divide by.
        float length = options.Seconds > 0 ? options.Seconds : 5;
        do
        {
            double work = ThreadClock.Milliseconds;
            (double step, double draw) = Frame();
            work = ThreadClock.Milliseconds - work;
            (worstWork, allWork) = (Math.Max(worstWork, work), allWork + work);
            simulation += step;
            field += draw;
            frames.Add(step + draw);
        }
        while (Stopwatch.GetElapsedTime(start).TotalSeconds < length);

        bytes = GC.GetTotalAllocatedBytes() - bytes;
        processor = Process.GetCurrentProcess().TotalProcessorTime - processor;
        // Taken before the openings below, whose frames run the same watch.
        double ui = screens.Take(), count = frames.Count;
        frames.Sort();
        // 300 frames that took 1500 ms together give 200 a second. Sorting has put the worst frame
        // last and the median in the middle.
        Say($"{count / frames.Sum() * 1000:0} frames a second; median {frames[frames.Count / 2]:0.0} ms, worst {frames[^1]:0.0} ms, of which {allWork / count:0.0} ms and at most {worstWork:0.0} ms were work of its own thread");
        // The screens are worked out inside the step, so their time is taken off the simulation.
        Say($"simulation {(simulation - ui) / count:0.00} ms, screens {ui / count:0.00} ms, field {field / count:0.00} ms at quality {renderer?.QualityLevel}; all cores together {processor.TotalMilliseconds / count:0.0} ms");
        Say($"{bytes / count:0} bytes a frame, {drawn / count:0} of them for drawing; {GC.CollectionCount(2) - collections} full collections, peak memory {Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB");

        var openings = new List<double>();
        double worstAfter = 0;
        while (openings.Count < Openings)
        {
            double work = ThreadClock.Milliseconds;
            // A page with no further play ends the measurement here, without the last line.
            if (!page.Continue(world)) return;
            Frame();
            // The opening counts Continue and the first frame after it together.
            openings.Add(ThreadClock.Milliseconds - work);
            for (int i = 0; i < WarmUp; i++)
            {
                work = ThreadClock.Milliseconds;
                Frame();
                worstAfter = Math.Max(worstAfter, ThreadClock.Milliseconds - work);
            }
        }

        Say($"the next plays open with {string.Join(", ", openings.ConvertAll(each => $"{each:0}"))} ms of work; no frame after that takes more than {worstAfter:0} ms");

        (double Step, double Draw) Frame()
        {
            long before = Stopwatch.GetTimestamp();
            world.Frames.Step();
            long stepped = Stopwatch.GetTimestamp();
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            renderer?.Draw(world);
            drawn += GC.GetAllocatedBytesForCurrentThread() - allocated;
            // Adapts only if no quality was asked for. The load is 1 when a frame takes just its
            // share: at a rate of 60, 20 ms give 1.2.
            if (options.Quality == null) renderer?.Adapt((float)Stopwatch.GetElapsedTime(before).TotalSeconds * world.Frames.TargetRate);
            return (Stopwatch.GetElapsedTime(before, stepped).TotalMilliseconds, Stopwatch.GetElapsedTime(stepped).TotalMilliseconds);
        }
    }

    /// <summary>
    /// Keeps the decimal point the same whatever the language of the machine.
    /// </summary>
    static void Say(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));

    /// <summary>Adds up the milliseconds between places in the frame.</summary>
    sealed class Watch
    {
        readonly Stopwatch watch = new();

        public void StartAt(World world, FramePhase phase, int order) => world.Frames.On(phase, watch.Start, order);
        public void StopAt(World world, FramePhase phase, int order) => world.Frames.On(phase, watch.Stop, order);

        /// <summary>
        /// Reset also stops the watch, so call this between frames, not between a start and its
        /// stop.
        /// </summary>
        public double Take()
        {
            double time = watch.Elapsed.TotalMilliseconds;
            watch.Reset();
            return time;
        }
    }
}
