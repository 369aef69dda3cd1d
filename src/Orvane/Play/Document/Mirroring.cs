using System.Numerics;

namespace Orvane;

static class Mirroring
{
    /// <summary>The point on the other side of the line with this x.</summary>
    public static Vector3 Mirrored(this Vector3 point, float axis) => point with { X = 2 * axis - point.X };

    /// <inheritdoc cref="Mirrored(Vector3, float)"/>
    public static Vector3? Mirrored(this Vector3? point, float axis) => point is { } there ? there.Mirrored(axis) : null;
}
