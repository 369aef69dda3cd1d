using System.Numerics;

namespace Engine;

/// <summary>All bodies of a world. Nothing moves by itself: who owns the time asks for each step.</summary>
public sealed class BodySet
{
    const float Gravity = 9.81f;

    /// <summary>A ball at 25 m/s then moves by less than its radius and cannot pass through a board.</summary>
    const float LongestStep = 0.005f;

    /// <summary>After a longer jump of the clock every ball has come to rest anyway.</summary>
    const float LongestJump = 3;

    /// <summary>Slower than this a ball stays on the ground in place of trembling.</summary>
    const float SlowestBounce = 0.25f;

    /// <summary>What a hollow ball's mass resists to being spun, over that of a ring of its radius.</summary>
    const float Inertia = 2 / 3f;

    readonly List<RigidBody> bodies = [];

    public void Step(float seconds)
    {
        foreach (RigidBody body in bodies) Step(body, seconds);
    }

    /// <summary>Moves one body alone: to catch up with a clock that has jumped.</summary>
    public void Step(RigidBody body, float seconds)
    {
        seconds = Math.Min(seconds, LongestJump);
        if (!(seconds > 0) || body.IsKinematic) return;
        Collider[] solids = [.. body.World.Get<ColliderSet>().Solid];
        int steps = (int)MathF.Ceiling(seconds / LongestStep);
        for (int i = 0; i < steps; i++) Move(body, solids, seconds / steps);
    }

    internal void Add(RigidBody body) => bodies.Add(body);
    internal void Remove(RigidBody body) => bodies.Remove(body);

    static void Move(RigidBody body, Collider[] solids, float step)
    {
        body.Velocity -= new Vector3(0, Gravity * step, 0);
        Vector3 place = body.Transform.Position + body.Velocity * step;
        foreach (Collider solid in solids)
        {
            if (solid.Touch(place, body.Radius) is not { } contact) continue;
            place += contact.Normal * contact.Depth;
            Rebound(body, contact.Normal, body.Bounce * solid.Bounce, step);
            body.Velocity *= 1 - solid.Hold;
            body.Spin *= 1 - solid.Hold;
        }

        body.Transform.Position = place;
        float turn = body.Spin.Length();
        if (!body.KeepsRotation && turn > 1e-3f)
            body.Transform.Rotation = Quaternion.CreateFromAxisAngle(body.Spin / turn, turn * step) * body.Transform.Rotation;
    }

    static void Rebound(RigidBody body, Vector3 normal, float bounce, float step)
    {
        float into = -Vector3.Dot(body.Velocity, normal);
        if (into <= 0) return;
        bool rests = into < SlowestBounce;
        float push = into * (rests ? 1 : 1 + bounce);
        body.Velocity += normal * push;

        // The surface pulls at the point that touches it until that point stands still: the ball rolls.
        Vector3 arm = -normal * body.Radius, slip = body.Velocity + Vector3.Cross(body.Spin, arm);
        slip -= normal * Vector3.Dot(slip, normal);
        float speed = slip.Length();
        if (speed > 1e-5f)
        {
            Vector3 pull = -slip / speed * Math.Min(body.Friction * push, speed / (1 + 1 / Inertia));
            body.Velocity += pull;
            body.Spin += Vector3.Cross(arm, pull) / (Inertia * body.Radius * body.Radius);
        }

        if (!rests) return;
        float rolling = body.Velocity.Length(), slower = Math.Max(rolling - body.RollingDrag * step, 0);
        float kept = rolling > 1e-4f ? slower / rolling : 0;
        body.Velocity *= kept;
        body.Spin *= kept;
    }
}
