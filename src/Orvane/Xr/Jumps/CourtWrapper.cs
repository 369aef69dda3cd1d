using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The ground on which somebody with a headset can stand.</summary>
static class CourtWrapper
{
    /// <summary>Metres between a user's place and a board or a wall: in their room they move their head, and a step carries them on.</summary>
    const float Air = 1;

    public static (Vector3 Low, Vector3 High) GetCourtBounds()
    {
        Venue venue = Venue.For(Configurator.Sport);
        return (new Vector3(-venue.Width, 0, 0), new Vector3(0, 0, venue.Length));
    }

    /// <summary>The court and what lies around it, up to the boards and walls.</summary>
    public static (Vector3 Low, Vector3 High) GetCourtBorderBounds()
    {
        Venue venue = Venue.For(Configurator.Sport);
        Vector2 around = venue.Boards.Gap - new Vector2(Air);
        return (
            Vector3.Max(venue.RoomMin, new Vector3(-venue.Width - around.X, 0, -around.Y)).Flat(),
            Vector3.Min(venue.RoomMax, new Vector3(around.X, 0, venue.Length + around.Y)).Flat());
    }

    /// <summary>The nearest place where one can stand.</summary>
    public static Vector3 Inside(Vector3 place)
    {
        (Vector3 low, Vector3 high) = GetCourtBorderBounds();
        return Vector3.Clamp(place, low, high);
    }
}
