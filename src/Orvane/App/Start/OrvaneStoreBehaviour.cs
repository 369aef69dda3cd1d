using Engine;

namespace Orvane;

/// <summary>Makes the store before anything else in the first scene wants it.</summary>
public sealed class OrvaneStoreBehaviour : Component
{
    protected override void OnCreated() => _ = OrvaneStore.Instance;
}

public sealed class LoggerInitialization : Component
{
    protected override void OnCreated() => Logger.Initialize();
}

/// <summary>Tells that the program ends, so that long jobs stop.</summary>
public sealed class ApplicationBehaviours : ProplessComponent
{
    protected override void OnCreated() => World.Quitting += Announce;
    protected override void OnDestroyed() => World.Quitting -= Announce;

    void Announce() => Dispatch(ACTIONS.APPLICATION_QUIT);
}
