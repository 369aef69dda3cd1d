using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The ground on which somebody with a headset can stand.</summary>
static class CourtWrapper
{
    /// <summary>The court and what lies around it, up to the scenery.</summary>
    public static (Vector3 Low, Vector3 High) GetCourtBorderBounds()
    {
        Venue venue = Venue.For(Configurator.Sport);
        return (venue.RoomMin.Flat(), venue.RoomMax.Flat());
    }
}
