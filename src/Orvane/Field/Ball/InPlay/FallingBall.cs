using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>A ball after a shot. It falls once, ahead of the clock, so that each moment of the fall can be looked at again.</summary>
sealed class FallingBall
{
    const float Step = 1 / 60f, Longest = 3, SoccerShotSpeed = 10;

    readonly float start;
    readonly List<Spot> spots = [];

    public FallingBall(BallShootEndInstantData shot, RigidBody body)
    {
        start = shot.StartTime;
        Transform ball = body.Transform;
        (ball.Position, ball.Rotation) = (TimeBasedShoot.TargetOf(shot.ToLocation), Quaternion.Identity);
        Vector3 way = (shot.ToLocation - shot.FromLocation).Flat().Direction();
        body.Velocity = Configurator.Sport == SPORTS.SOCCER ? (way - Vector3.UnitY) * SoccerShotSpeed : -Vector3.UnitY;
        (body.Spin, body.IsKinematic) = (Vector3.Zero, false);
        for (float passed = 0; passed < Longest; passed += Step)
        {
            spots.Add(new Spot(ball.Position, ball.Rotation));
            body.World.Get<BodySet>().Step(body, Step);
        }

        body.IsKinematic = true;
    }

    public Spot At(float time)
    {
        float place = Math.Clamp((time - start) / Step, 0, spots.Count - 1.001f);
        (Spot before, Spot after) = (spots[(int)place], spots[(int)place + 1]);
        return new Spot(Vector3.Lerp(before.Place, after.Place, place % 1), Quaternion.Slerp(before.Turn, after.Turn, place % 1));
    }
}
