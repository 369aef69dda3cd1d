namespace Engine;

/// <summary>
/// Brings everything that is awaited back to the frame loop. Work outside it (files, web, workers) is awaited through here,
/// so that the program knows whether any is running.
/// </summary>
public sealed class Jobs
{
    readonly World world;
    readonly FrameContext context;
    readonly List<(Func<bool> IsDone, TaskCompletionSource Task)> waiting = [];
    int running;

    internal Jobs(World world) => (this.world, context) = (world, new FrameContext(world));

    public SynchronizationContext Context => context;

    /// <summary>Outside work is running; a counted clock waits for it.</summary>
    public bool IsBusy => Volatile.Read(ref running) > 0;

    /// <summary>Runs work on another thread. It gets values and returns values; it never touches the scene or the store.</summary>
    public Task<T> Run<T>(Func<T> work, CancellationToken cancellation = default) => Await(Task.Run(work, cancellation));

    public Task Run(Action work, CancellationToken cancellation = default) => Run(() => { work(); return true; }, cancellation);

    /// <summary>
    /// Counts outside work that was started elsewhere as running until it ends. Whoever awaits it goes on later, even when it has ended
    /// already: an answer must not overtake the action that asked for it.
    /// </summary>
    public Task<T> Await<T>(Task<T> outside)
    {
        // Whoever calls may be outside the frame loop, and this must come back to it all the same.
        using World.Scope _ = world.Enter();
        return Count(outside);
    }

    async Task<T> Count<T>(Task<T> outside)
    {
        Interlocked.Increment(ref running);
        try { return await outside.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding); }
        finally { Interlocked.Decrement(ref running); }
    }

    public Task NextFrame()
    {
        int frame = world.Clock.Frame;
        return Until(() => world.Clock.Frame > frame);
    }

    public Task Seconds(float seconds)
    {
        double end = world.Clock.Seconds + seconds;
        return Until(() => world.Clock.Seconds >= end);
    }

    /// <summary>Ends at the start of the first frame in which the condition holds.</summary>
    public Task Until(Func<bool> condition)
    {
        var task = new TaskCompletionSource();
        waiting.Add((condition, task));
        return task.Task;
    }

    /// <summary>Ends once the object is there, and after 2 seconds at the latest: whoever waits has to look which it was.</summary>
    public Task WaitForObject(Func<object?> getter)
    {
        double end = world.Clock.Seconds + 2;
        return Until(() => getter() is { } found and not IMortal { IsDestroyed: true } || world.Clock.Seconds >= end);
    }

    /// <summary>Lets a task run on its own; if it fails, the log says so.</summary>
    public void Forget(Task task, string what = "background task") => _ = Watch(task, what);

    async Task Watch(Task task, string what)
    {
        try { await task; }
        catch (OperationCanceledException) { }
        catch (Exception exception) { world.Log.Exception(exception, what); }
    }

    internal void Continue()
    {
        for (int i = 0; i < waiting.Count; i++)
        {
            (Func<bool> isDone, TaskCompletionSource task) = waiting[i];
            try
            {
                if (!isDone()) continue;
                waiting.RemoveAt(i--);
                task.SetResult();
            }
            catch (Exception exception)
            {
                waiting.Remove((isDone, task));
                task.TrySetException(exception);
            }
        }

        context.RunPosted();
    }

    sealed class FrameContext(World world) : SynchronizationContext
    {
        readonly Lock gate = new();
        List<(SendOrPostCallback Callback, object? State)> posted = [];
        List<(SendOrPostCallback Callback, object? State)> now = [];

        public override void Post(SendOrPostCallback callback, object? state)
        {
            lock (gate) posted.Add((callback, state));
        }

        public override void Send(SendOrPostCallback callback, object? state) => callback(state);

        public override SynchronizationContext CreateCopy() => this;

        public void RunPosted()
        {
            // A continuation may end another awaited task whose continuation then runs in this frame too.
            for (int round = 0; round < 100; round++)
            {
                lock (gate)
                {
                    if (posted.Count == 0) return;
                    (posted, now) = (now, posted);
                }

                foreach ((SendOrPostCallback callback, object? state) in now)
                {
                    try { callback(state); }
                    catch (Exception exception) { world.Log.Exception(exception, "continuation"); }
                }

                now.Clear();
            }
        }
    }
}
