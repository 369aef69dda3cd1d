using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>A world with an empty canvas, and a user's hand over it.</summary>
public abstract class CanvasFixture : IDisposable
{
    readonly World.Scope scope;

    protected CanvasFixture()
    {
        scope = world.Enter();
        hand = new Hand(world);
        world.Scenes.Permanent.Add(canvas);
    }

    protected World world { get; } = new();
    protected Hand hand { get; }
    protected SceneObject canvas { get; } = new("canvas", new Canvas());

    public void Dispose()
    {
        scope.Dispose();
        world.Dispose();
        GC.SuppressFinalize(this);
    }
}
