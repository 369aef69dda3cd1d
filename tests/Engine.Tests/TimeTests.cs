/*
 * Checks how waiting work meets the frame loop: jobs, waits for objects, routines, and the memory
 * cost of idle frames. Awaited work goes on only when the world is stepped, so each test steps it
 * by hand and looks at the state in between. Two tests replace the clock by one that counts 0.1 s
 * a frame, which makes waiting times exact numbers of frames.
 */
namespace Engine.Tests;

public class TimeTests
{
    sealed class Owner : Component;

    [Fact]
    public void AwaitedWorkComesBackToTheFrameLoop()
    {
        using var world = new World();
        var threads = new List<int>();
        async Task Work()
        {
            threads.Add(Environment.CurrentManagedThreadId);
            // The sleep makes it all but certain that the job is still running at the await, so
            // the rest must really be brought back from another thread.
            Assert.Equal(7, await world.Jobs.Run(() => { Thread.Sleep(20); return 7; }));
            threads.Add(Environment.CurrentManagedThreadId);
            Assert.Same(world, World.Current);
        }

        Task task;
        using (world.Enter()) task = Work();
        double before = world.Clock.Seconds;
        Assert.True(world.Frames.StepUntil(() => task.IsCompleted));
        // The task has ended; this rethrows an assertion that failed inside Work, which would
        // otherwise go unnoticed.
        task.GetAwaiter().GetResult();
        Assert.Single(threads.Distinct());
        Assert.InRange(world.Clock.Seconds - before, 0, 0.1);
    }

    [Fact]
    public void WorkThatHasEndedAlreadyComesBackLaterAllTheSame()
    {
        using var world = new World();
        Task<int> task = world.Jobs.Await(Task.FromResult(7));
        // Even a finished task must not continue in the middle of the caller's code, only in the
        // next step.
        Assert.Equal((false, true), (task.IsCompleted, world.Jobs.IsBusy));
        world.Frames.Step();
        Assert.Equal((7, false), (task.Result, world.Jobs.IsBusy));
    }

    [Fact]
    public void WhoeverWaitsForAnObjectWaitsNoLongerThanTwoSeconds()
    {
        using var world = new World(new Outside { Time = new CountedTime(0.1) });
        SceneObject? late = null;
        var gone = new SceneObject("gone");
        // The function goes on returning this object, but a destroyed one counts as not there.
        gone.DestroyNow();
        Task comes = world.Jobs.WaitForObject(() => late), never = world.Jobs.WaitForObject(() => gone);
        world.Frames.Step();
        Assert.False(comes.IsCompleted);
        late = new SceneObject("late");
        world.Frames.Step();
        Assert.Equal((true, false), (comes.IsCompletedSuccessfully, never.IsCompleted));
        // With the two steps above this makes 21 frames or 2.1 s, just past the limit. The wait
        // then ends normally rather than with an error.
        for (int i = 0; i < 19; i++) world.Frames.Step();
        Assert.True(never.IsCompletedSuccessfully);
    }

    [Fact]
    public void RoutinesWaitAndEndWithTheirOwner()
    {
        using var world = new World(new Outside { Time = new CountedTime(0.1) });
        var steps = new List<string>();
        IEnumerator<Wait> Inner() { steps.Add("inner"); yield return Wait.Frame; steps.Add("inner end"); }
        IEnumerator<Wait> Outer()
        {
            steps.Add("start");
            yield return Wait.Seconds(0.25f);
            steps.Add("waited");
            yield return Wait.For(Inner());
            steps.Add("end");
            yield return Wait.Frame;
            steps.Add("never");
        }

        var owner = new Owner();
        var holder = new SceneObject("holder", owner);
        world.Scenes.Permanent.Add(holder);
        world.Routines.Start(owner, Outer());
        // Start runs the routine to its first yield at once, before any frame.
        Assert.Equal(["start"], steps);
        world.Frames.Step();
        world.Frames.Step();
        Assert.Single(steps);
        // After two frames 0.2 s have passed, too little for 0.25; the third makes it 0.3. The
        // inner routine begins within the same frame.
        world.Frames.Step();
        Assert.Equal(["start", "waited", "inner"], steps);
        world.Frames.Step();
        // The inner routine ends and the outer one goes on in the same frame.
        Assert.Equal("end", steps[^1]);
        // Switching off the owner's object ends the routine, so its last step isn't reached.
        holder.SetActive(false);
        world.Frames.Step();
        Assert.Equal("end", steps[^1]);
    }

    [Fact]
    public void AnEmptySceneCostsNoMemory()
    {
        using var world = new World();
        // Runs some frames first, so that one-time costs such as growing lists are not counted.
        for (int i = 0; i < 50; i++) world.Frames.Step();
        // The counter covers this thread only, which is the one that steps the frames.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) world.Frames.Step();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
