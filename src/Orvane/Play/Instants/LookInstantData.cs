/*
 * Copies a look's ends and path element from its timing and adds the elapsed fraction, which the
 * caller works out, as there is no BaseInstantData beneath.
 */
using System.Numerics;

namespace Orvane;

/// <summary>A look that somebody is taking at this moment.</summary>
public sealed class LookInstantData(LookTimingData timing, float percentDone)
{
    public string FromPathElementId { get; } = timing.FromPathElementId;
    public string FromPlayer { get; } = timing.FromPlayer;
    public string ToId { get; } = timing.ToId;
    public Vector3 FromLocation { get; } = timing.FromLocation;
    public Vector3 ToLocation { get; } = timing.ToLocation;
    public float PercentDone { get; } = percentDone;
}
