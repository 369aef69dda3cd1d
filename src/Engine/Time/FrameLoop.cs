namespace Engine;

/// <summary>Places in a frame where other parts of the program hang their steps, in the order in which they run.</summary>
public enum FramePhase
{
    /// <summary>Window, controllers and network bring in what happened since the last frame.</summary>
    Events,
    /// <summary>Rectangles are laid out and size callbacks run; a second time after the end-of-frame routines.</summary>
    Layout,
    /// <summary>Hands and heads are solved from the animated pose.</summary>
    Pose,
    /// <summary>The camera follows.</summary>
    Follow,
    /// <summary>The scene is handed to the renderer.</summary>
    Picture,
}

/// <summary>One thread runs everything: each call of <see cref="Step"/> is one frame.</summary>
public sealed class FrameLoop
{
    readonly World world;
    readonly CallbackList everyFrame = new(Callback.Frame);
    readonly CallbackList afterFrame = new(Callback.AfterFrame);
    readonly Queue<Component> beforeFirstFrame = new();
    readonly List<(int Order, Action Step)>[] hooks = [.. Enum.GetValues<FramePhase>().Select(_ => new List<(int, Action)>())];
    List<Action> atEnd = [];
    List<Action> endingNow = [];

    internal FrameLoop(World world) => this.world = world;

    /// <summary>Frames a second that the program aims for.</summary>
    public int TargetRate { get; set; } = 45;

    /// <summary>Adds a step to a phase; lower orders run first.</summary>
    public void On(FramePhase phase, Action step, int order = 0)
    {
        var steps = hooks[(int)phase];
        steps.Insert(steps.FindLastIndex(each => each.Order <= order) + 1, (order, step));
    }

    public void Step()
    {
        using World.Scope scope = world.Enter();
        world.Clock.BeginFrame(world.Jobs.IsBusy);
        Run(FramePhase.Events);
        world.Jobs.Continue();
        RunFirstFrames();
        everyFrame.Run();
        world.Routines.Advance();
        afterFrame.Run();
        Run(FramePhase.Layout);
        if (world.Routines.EndFrame()) Run(FramePhase.Layout);
        Run(FramePhase.Pose);
        Run(FramePhase.Follow);
        RunEnds();
        Run(FramePhase.Picture);
    }

    /// <summary>Runs frames until a condition holds; false when it did not within so many frames.</summary>
    public bool StepUntil(Func<bool> condition, int atMost = 2000)
    {
        for (int i = 0; i < atMost; i++)
        {
            if (condition()) return true;
            // The counted clock stands while outside work runs, and so must this count.
            if (world.Jobs.IsBusy) { Thread.Sleep(1); i--; }
            Step();
        }

        return condition();
    }

    internal void AtEndOfFrame(Action action) => atEnd.Add(action);

    internal void Add(Component component)
    {
        if (!component.HadFirstFrame) beforeFirstFrame.Enqueue(component);
        everyFrame.Add(component);
        afterFrame.Add(component);
    }

    internal void Remove(Component component)
    {
        everyFrame.Remove(component);
        afterFrame.Remove(component);
    }

    void Run(FramePhase phase)
    {
        var steps = hooks[(int)phase];
        for (int i = 0; i < steps.Count; i++)
        {
            try { steps[i].Step(); }
            catch (Exception exception) { world.Log.Exception(exception, $"frame step {phase}"); }
        }
    }

    void RunFirstFrames()
    {
        // Those that a first frame brings to life have theirs in this frame too, before any every-frame callback sees them.
        while (beforeFirstFrame.TryDequeue(out Component? component))
        {
            if (!component.IsRunning || component.HadFirstFrame) continue;
            component.HadFirstFrame = true;
            component.Call(Callback.FirstFrame);
        }
    }

    void RunEnds()
    {
        while (atEnd.Count > 0)
        {
            (atEnd, endingNow) = (endingNow, atEnd);
            foreach (Action action in endingNow) action();
            endingNow.Clear();
        }
    }
}
