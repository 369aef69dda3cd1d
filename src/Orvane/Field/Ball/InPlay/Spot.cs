using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Where a ball is, and how it is turned.</summary>
readonly record struct Spot(Vector3 Place, Quaternion Turn)
{
    /// <summary>On the way to another spot, round a body and not through it.</summary>
    public Spot Towards(Spot other, float share, Vector3 body) =>
        new(body + Blend.Arc(Place - body, other.Place - body, share), Quaternion.Slerp(Turn, other.Turn, share));
}
