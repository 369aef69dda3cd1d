using System.Numerics;

namespace Engine;

/// <summary>
/// Turns and headings in degrees. The world is left-handed: x right, y up, z forward;
/// heading 0 looks along +z, 90 along +x, clockwise seen from above.
/// </summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    /// <summary>Turns about z first, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>The angles that <see cref="FromEuler(Vector3)"/> takes, each in [0, 360).</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        q = Quaternion.Normalize(q);
        float sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // Looking straight up or down, heading and roll are one turn: all of it goes to the heading.
            float heading = 2 * MathF.Atan2(q.Y, q.W) * ToDegrees;
            return new Vector3(Wrap360(MathF.CopySign(90, sinPitch)), Wrap360(heading), 0);
        }

        float pitch = MathF.Asin(sinPitch);
        float yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        float roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(Wrap360(pitch * ToDegrees), Wrap360(yaw * ToDegrees), Wrap360(roll * ToDegrees));
    }

    public static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * ToRadians);

    /// <summary>The turn that brings +z to <paramref name="forward"/> and +y as near to <paramref name="up"/> as it can be.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f) return Quaternion.Identity;
        Vector3 z = Vector3.Normalize(forward);
        Vector3 x = Vector3.Cross(up, z);
        if (x.LengthSquared() < 1e-10f) x = Vector3.Cross(MathF.Abs(z.Y) < 0.9f ? Vector3.UnitY : -MathF.Sign(z.Y) * Vector3.UnitZ, z);
        x = Vector3.Normalize(x);
        Vector3 y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            x.X, x.Y, x.Z, 0,
            y.X, y.Y, y.Z, 0,
            z.X, z.Y, z.Z, 0,
            0, 0, 0, 1));
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>The shortest turn that brings one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        (from, to) = (from.Direction(), to.Direction());
        Vector3 axis = Vector3.Cross(from, to);
        float cosine = Vector3.Dot(from, to);
        if (cosine < -0.9999f) return About(Vector3.Cross(from, MathF.Abs(from.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX), 180);
        return Quaternion.Normalize(new Quaternion(axis, 1 + cosine));
    }

    /// <summary>The heading of a direction on the ground.</summary>
    public static float Heading(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * ToDegrees;

    public static Vector3 FromHeading(float degrees) =>
        new(MathF.Sin(degrees * ToRadians), 0, MathF.Cos(degrees * ToRadians));

    /// <summary>0 to 180 degrees; 0 when either vector is too short to have a direction.</summary>
    public static float Between(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * ToDegrees;
    }

    /// <summary>How far one rotation is from another, 0 to 180 degrees.</summary>
    public static float Between(Quaternion a, Quaternion b) =>
        2 * MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)) * ToDegrees;

    /// <summary>The angle from <paramref name="from"/> to <paramref name="to"/>, positive clockwise seen against the axis.</summary>
    public static float Signed(Vector3 from, Vector3 to, Vector3 axis) =>
        Between(from, to) * (Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -1 : 1);

    /// <summary>The short way from one heading to another, in (-180, 180].</summary>
    public static float Difference(float from, float to)
    {
        float difference = Wrap360(to - from);
        return difference > 180 ? difference - 360 : difference;
    }

    /// <summary>Blends two headings the short way; the factor is clamped to 0..1.</summary>
    public static float Blend(float from, float to, float factor) =>
        from + Difference(from, to) * Math.Clamp(factor, 0, 1);

    public static float Wrap360(float degrees)
    {
        float wrapped = degrees - MathF.Floor(degrees / 360) * 360;
        return wrapped >= 360 ? 0 : wrapped;
    }
}
