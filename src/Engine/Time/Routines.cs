namespace Engine;

/// <summary>What a routine waits for before it goes on.</summary>
public readonly record struct Wait
{
    internal enum Kind { Frame, EndOfFrame, Seconds, Step, Routine }

    internal Kind What { get; private init; }
    internal float Length { get; private init; }
    internal IEnumerator<Wait>? Inner { get; private init; }

    public static Wait Frame => default;
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    /// <summary>The next beat of <see cref="Routines.Beat"/> seconds.</summary>
    public static Wait Step => new() { What = Kind.Step };
    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Length = seconds };
    public static Wait For(IEnumerator<Wait> routine) => new() { What = Kind.Routine, Inner = routine };
}

/// <summary>
/// Procedures that go on from frame to frame. Each belongs to a component and ends with it, with its object, or when
/// either is switched off.
/// </summary>
public sealed class Routines
{
    public const double Beat = 0.02;

    readonly World world;
    readonly List<Routine> routines = [];
    double nextBeat = Beat;
    bool hasBeat;

    internal Routines(World world) => this.world = world;

    /// <summary>Runs the routine up to its first wait, at once. The result stops it.</summary>
    public IDisposable Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps, world);
        if (!owner.IsRunning) routine.Dispose();
        else if (routine.GoOn()) routines.Add(routine);
        return routine;
    }

    internal void Advance()
    {
        hasBeat = world.Clock.Seconds >= nextBeat;
        while (world.Clock.Seconds >= nextBeat) nextBeat += Beat;
        Run(atEndOfFrame: false);
    }

    /// <summary>True when a routine ran: it may have changed what was laid out.</summary>
    internal bool EndFrame() => Run(atEndOfFrame: true);

    bool Run(bool atEndOfFrame)
    {
        bool any = false;
        int count = routines.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = routines[i];
            if (!routine.IsDue(atEndOfFrame, hasBeat)) continue;
            any = true;
            if (!routine.GoOn()) routine.Dispose();
        }

        routines.RemoveAll(static routine => routine.IsOver);
        return any;
    }

    sealed class Routine(Component owner, IEnumerator<Wait> steps, World world) : IDisposable
    {
        readonly Stack<IEnumerator<Wait>> stack = new([steps]);
        Wait wait;
        double since;
        int frame;

        public bool IsOver { get; private set; }

        public void Dispose() => IsOver = true;

        public bool IsDue(bool atEndOfFrame, bool hasBeat)
        {
            if (!owner.IsRunning) IsOver = true;
            if (IsOver || atEndOfFrame != (wait.What == Wait.Kind.EndOfFrame)) return false;
            return wait.What switch
            {
                Wait.Kind.Seconds => world.Clock.Seconds - since >= wait.Length,
                Wait.Kind.Step => hasBeat && frame != world.Clock.Frame,
                Wait.Kind.EndOfFrame => true,
                _ => frame != world.Clock.Frame,
            };
        }

        /// <summary>False when the routine has come to its end.</summary>
        public bool GoOn()
        {
            try
            {
                while (stack.TryPeek(out IEnumerator<Wait>? current))
                {
                    if (!current.MoveNext()) { stack.Pop(); continue; }
                    wait = current.Current;
                    if (wait is { What: Wait.Kind.Routine, Inner: { } inner }) { stack.Push(inner); continue; }
                    since = world.Clock.Seconds;
                    frame = world.Clock.Frame;
                    return true;
                }
            }
            catch (Exception exception)
            {
                world.Log.Exception(exception, $"routine of {owner.GetType().Name} on {owner.Object.Name}");
            }

            return false;
        }
    }
}
