namespace Engine;

/// <summary>A part of a world, made on demand, that has to know its world.</summary>
public interface IWorldPart
{
    /// <summary>Called once, right after the part was made.</summary>
    void Join(World world);
}

/// <summary>
/// One running copy of everything that changes. Nothing of it is static: two worlds in one process know nothing of each other.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly Dictionary<Type, object> parts = [];

    public World(Outside? outside = null)
    {
        Outside = outside ?? new Outside();
        Clock = new Clock(Outside.Time);
        Log = Outside.Log;
        Jobs = new Jobs(this);
        Routines = new Routines(this);
        Frames = new FrameLoop(this);
        Scenes = new SceneSet(this);
        Templates = new TemplateSet(this);
        Preferences = new Preferences(Outside.Data, this);
        Input = new InputState(this);
        Screen = new Screen();
    }

    /// <summary>The world whose frame this thread is running.</summary>
    public static World Current => current ?? throw new InvalidOperationException("This thread runs no world.");

    public Outside Outside { get; }
    public Clock Clock { get; }
    public Log Log { get; }
    public Jobs Jobs { get; }
    public Routines Routines { get; }
    public FrameLoop Frames { get; }
    public SceneSet Scenes { get; }
    public TemplateSet Templates { get; }
    public Preferences Preferences { get; }
    public InputState Input { get; }
    public Screen Screen { get; }

    /// <summary>Raised once when the program is asked to end, before anything is taken down.</summary>
    public event Action? Quitting;

    /// <summary>What the program keeps once for each world, made when it is first asked for.</summary>
    public T Get<T>() where T : class, new()
    {
        if (parts.TryGetValue(typeof(T), out object? part)) return (T)part;
        var made = new T();
        parts.Add(typeof(T), made);
        (made as IWorldPart)?.Join(this);
        return made;
    }

    public void Set<T>(T part) where T : class => parts[typeof(T)] = part;

    public T? Find<T>() where T : class => (T?)parts.GetValueOrDefault(typeof(T));

    /// <summary>Makes this the current world of the thread until the result is disposed.</summary>
    public Scope Enter() => new(this);

    public void Quit()
    {
        using Scope scope = Enter();
        foreach (Delegate handler in Quitting?.GetInvocationList() ?? [])
        {
            try { ((Action)handler)(); }
            catch (Exception exception) { Log.Exception(exception, "quitting"); }
        }

        Quitting = null;
    }

    public void Dispose()
    {
        using Scope scope = Enter();
        Quit();
        Scenes.Clear();
        Preferences.Save();
        foreach (IDisposable part in parts.Values.OfType<IDisposable>()) part.Dispose();
        parts.Clear();
    }

    public readonly struct Scope : IDisposable
    {
        readonly World? before;
        readonly SynchronizationContext? contextBefore;

        internal Scope(World world)
        {
            (before, contextBefore) = (current, SynchronizationContext.Current);
            current = world;
            SynchronizationContext.SetSynchronizationContext(world.Jobs.Context);
        }

        public void Dispose()
        {
            current = before;
            SynchronizationContext.SetSynchronizationContext(contextBefore);
        }
    }
}
