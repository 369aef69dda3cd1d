using System.Numerics;
using Engine;
using Engine.Animation;

namespace Orvane.Tests;

/// <summary>A sport's field on which the demo plays are watched, with everybody's bodies and the ball.</summary>
sealed class DemoField : IDisposable
{
    readonly World world = new(new Outside { Assets = DiskFiles.Shipped, Time = new CountedTime() });
    readonly World.Scope scope;

    public DemoField(SPORTS sport)
    {
        scope = world.Enter();
        Configurator.Sport = sport;
        Content.Register(world);
        world.Scenes.LoadNow(Configurator.GetCurrentSportAsString());
        Store.Dispatch(ACTIONS.LOAD_CONFIG, world.Outside.Assets.ReadText($"playbooks/{Globals.GetURLSportKey()}.json"));
        Store.Dispatch(ACTIONS.SET_MODE, ACTIVE_MODES.PLAY_MODE);
    }

    public OrvaneStore Store => OrvaneStore.Instance;
    public int PlayCount => Store.appState.ConfigState.Config.PlaysById.Count;
    public PlayTimingData Option => Store.appState.ActivePlayState.ActivePlay!.PlayTiming;
    public float Time => Store.appState.TimeState.AnimationTime;
    public Vector3 Ball => BallContainer.GetAutonomousBall()!.Transform.Position;
    public Dictionary<string, Body> Bodies => Store.appState.WorldObjectsState.PlayerTransformForId.ToDictionary(each => each.Key, each => Body.Of(each.Value));

    public void Open(int number)
    {
        Store.Dispatch(ACTIONS.SYSTEM_LOAD_PLAY, Store.appState.ConfigState.Config.PlaysById.Keys[number]);
        Assert.True(world.Frames.StepUntil(() => BallContainer.GetAutonomousBall() != null, 20));
    }

    public void Do(ACTIONS action, object data)
    {
        Store.Dispatch(action, data);
        // Hands reach for the ball when everything else has been placed.
        world.Frames.Step();
    }

    public void Dispose()
    {
        scope.Dispose();
        world.Dispose();
    }
}

/// <summary>Where one athlete is at a moment.</summary>
/// <param name="Points">The joints of <see cref="Joints"/>, in the world.</param>
/// <param name="Phase">How far through a cycle of two steps.</param>
sealed record Body(Vector3 Place, float Heading, Vector3 Velocity, float Phase, Vector3[] Points)
{
    /// <summary>What people see moving and what meets a ball, with how much flesh lies around it, in metres.</summary>
    public static readonly (string Name, float Flesh)[] Joints =
        [("toes.L", 0), ("toes.R", 0), ("foot.L", 0), ("foot.R", 0), ("fingers1.L", 0), ("fingers1.R", 0), ("chest", 0.12f), ("head", 0.1f), ("hips", 0.12f)];

    public static Body Of(Transform player)
    {
        Animator animator = player.Object.GetBelow<Animator>()!;
        Vector3 velocity = player.Object.Get<IPlayerFigure>()!.At(OrvaneStore.Instance.appState.TimeState.AnimationTime).Velocity;
        return new Body(
            player.Position, player.Euler.Y, velocity, animator.Phase, [.. Joints.Select(joint => animator.Bones.ObjectOf(joint.Name).Transform.Position)]);
    }

    /// <summary>Metres from the ball's middle to what may touch it in this sport: hands, or all the rest.</summary>
    public float To(Vector3 ball) => Joints.Zip(Points)
        .Where(each => each.First.Name.StartsWith("fingers", StringComparison.Ordinal) != (Configurator.Sport == SPORTS.SOCCER))
        .Min(each => Vector3.Distance(each.Second, ball) - each.First.Flesh);
}
