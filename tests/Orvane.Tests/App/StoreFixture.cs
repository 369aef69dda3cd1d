using Engine;
using Engine.Testing;
using Kelvo;

namespace Orvane.Tests;

/// <summary>A world of its own with a store, and a list of everything that the store was told.</summary>
public abstract class StoreFixture : IDisposable
{
    readonly World.Scope scope;

    /// <param name="isNewUser">The program offers its tutorials.</param>
    protected StoreFixture(Outside? outside = null, bool isNewUser = false)
    {
        world = new World(outside ?? new Outside());
        scope = world.Enter();
        hand = new Hand(world);
        world.Log.Written += entry => log.Add(entry);
        if (!isNewUser) Tutored.Begin();
    }

    /// <summary>The runner waits for all that a test leaves running, and nobody steps the world by then; so awaits go past the runner.</summary>
    protected World world
    {
        get
        {
            SynchronizationContext.SetSynchronizationContext(field.Jobs.Context);
            return field;
        }
    }

    protected Hand hand { get; }
    protected List<LogEntry> log { get; } = [];
    protected OrvaneStore store => OrvaneStore.Instance;
    protected OrvaneState state => store.appState;

    /// <summary>What a middleware answers, and what it dispatches before that.</summary>
    protected (OrvaneAction? Answer, List<OrvaneAction> Dispatched) Ask(OrvaneMiddleware middleware, OrvaneAction action)
    {
        var dispatched = new List<OrvaneAction>();
        return (middleware.HandleAction(state, dispatched.Add, action), dispatched);
    }

    public virtual void Dispose()
    {
        scope.Dispose();
        world.Dispose();
        GC.SuppressFinalize(this);
    }
}
