/*
 * Takes six inward-facing planes from a matrix into clip space and tests balls against them, by
 * which DrawList leaves out unseen mesh pieces.
 */
using System.Numerics;

namespace Engine.Desktop.Graphics;

/// <summary>The space that a camera sees.</summary>
readonly struct Frustum
{
    readonly Plane left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        // Points are row vectors, so x > -w becomes column 4 plus column 1.
        left = Make(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41);
        right = Make(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41);
        bottom = Make(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42);
        top = Make(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42);
        // Depth starts at 0, not -w: column 3 alone.
        near = Make(m.M13, m.M23, m.M33, m.M43);
        far = Make(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43);

        static Plane Make(float x, float y, float z, float d) => Plane.Normalize(new Plane(x, y, z, d));
    }

    /// <summary>
    /// Unit normals make these true distances: with radius 2, a centre 1.5 outside passes, one 2
    /// outside fails.
    /// </summary>
    public bool Sees(Vector3 center, float radius) =>
        Plane.DotCoordinate(left, center) > -radius && Plane.DotCoordinate(right, center) > -radius
        && Plane.DotCoordinate(bottom, center) > -radius && Plane.DotCoordinate(top, center) > -radius
        && Plane.DotCoordinate(near, center) > -radius && Plane.DotCoordinate(far, center) > -radius;
}
