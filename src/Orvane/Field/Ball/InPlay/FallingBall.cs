using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>
/// A ball after a shot, until it lies still. It falls once, ahead of the clock, so that each moment of the fall can be looked at again.
/// </summary>
sealed class FallingBall
{
    /// <summary>Seconds.</summary>
    const float Step = 1 / 60f, Longest = 12;

    /// <summary>Metres a second. A faster ball would slip through the net between two steps.</summary>
    const float FastestShot = 20;

    /// <summary>How deep a basket's net hangs, in metres: below it the ball can go aside.</summary>
    const float Net = 0.45f;

    /// <summary>What players need for themselves, in metres: around their middle, and up to above the head.</summary>
    const float Room = 0.45f, Headroom = 2.1f;

    /// <summary>The ways on which a ball leaves a basket, seen from its board: straight down if it can, and never behind the board.</summary>
    static readonly Vector3[] Asides =
        [Vector3.Zero, .. from speed in new[] { 0.8f, 1.6f, 2.4f, 3.2f } from way in new[] { 0, 30, -30, 60, -60, 90, -90 }
            select Angles.FromHeading(way) * speed];

    readonly float start;
    readonly Rehearsal rehearsal;
    readonly RigidBody body;
    readonly List<Spot> spots = [];

    /// <param name="arriving">The last moments of the shot.</param>
    public FallingBall(BallShootEndInstantData shot, Flight? arriving, Rehearsal rehearsal, RigidBody body)
    {
        (start, this.rehearsal, this.body) = (shot.StartTime, rehearsal, body);
        Spot first = arriving?.At(start) ?? new Spot(TimeBasedShoot.TargetOf(shot.ToLocation), Quaternion.Identity);
        float field = first.Place.Z < Venue.Basketball.Length / 2 ? 1 : -1;
        bool keptRotation = body.KeepsRotation;
        (body.KeepsRotation, body.IsKinematic) = (false, false);
        if (Configurator.Sport == SPORTS.SOCCER)
        {
            Vector3 way = arriving == null ? Vector3.Zero : (first.Place - arriving.At(start - Step).Place) / Step;
            Fall(first, way.Direction() * MathF.Min(way.Length(), FastestShot), Vector3.Zero, isInTheWay: false);
        }
        else if (!Array.Exists(Asides, aside => Fall(first, -Vector3.UnitY, aside * field, isInTheWay: true)))
        {
            Fall(first, -Vector3.UnitY, Vector3.Zero, isInTheWay: false);
        }

        (body.KeepsRotation, body.IsKinematic) = (keptRotation, true);
    }

    public Spot At(float time)
    {
        float place = Math.Clamp((time - start) / Step, 0, spots.Count - 1.001f);
        (Spot before, Spot after) = (spots[(int)place], spots[(int)place + 1]);
        return new Spot(Vector3.Lerp(before.Place, after.Place, place % 1), Quaternion.Slerp(before.Turn, after.Turn, place % 1));
    }

    /// <summary>Lets the ball fall until it lies still. Where players are in its way, it gives up at the first one that it meets.</summary>
    bool Fall(Spot first, Vector3 speed, Vector3 aside, bool isInTheWay)
    {
        spots.Clear();
        Transform ball = body.Transform;
        (ball.Position, ball.Rotation, body.Velocity, body.Spin) = (first.Place, first.Turn, speed, Vector3.Zero);
        bool isFree = false;
        for (float passed = 0; passed < Longest; passed += Step)
        {
            spots.Add(new Spot(ball.Position, ball.Rotation));
            if (isInTheWay && MeetsSomebody(ball.Position, start + passed)) return false;
            if (!isFree && ball.Position.Y < first.Place.Y - Net) (isFree, body.Velocity) = (true, body.Velocity + aside);
            body.World.Get<BodySet>().Step(body, Step);
            if (ball.Position.Y < body.Radius + 0.002f && body.Velocity.Length() < 0.02f) break;
        }

        spots.Add(new Spot(ball.Position, ball.Rotation));
        return true;
    }

    bool MeetsSomebody(Vector3 ball, float time)
    {
        if (ball.Y > Headroom) return false;
        foreach (Role player in rehearsal.Roles)
            if ((player.At(MathF.Min(time, rehearsal.Option.PlayDuration)).Place - ball).Flat().Length() < Room) return true;
        return false;
    }
}
