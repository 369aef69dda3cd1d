using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Lets a finger that misses a small player by a little still mean that player.</summary>
static class NearTaps
{
    /// <summary>In canvas units, from the middle of the body.</summary>
    const float Reach = 32;

    /// <summary>None when the tap hit something by itself, or nobody is near.</summary>
    public static string? PlayerAt(OrvaneState state, Vector2 pixel)
    {
        World world = World.Current;
        if (state.CameraState.MainCamera.Live() is not { } camera || world.Get<Pointers>().FindHit(pixel) != null) return null;
        (string? nearest, float least) = (null, Reach * world.Get<CanvasSet>().Scale);
        foreach ((string id, Transform player) in state.WorldObjectsState.PlayerTransformForId)
        {
            if (player.Live() == null || PlayerIdUtils.IdType(id) != PlayerIdType.AUTONOMOUS) continue;
            Vector3 seen = camera.ToScreen(player.Position + new Vector3(0, AthleteMeasures.PlayerHeight / 2, 0));
            float distance = Vector2.Distance(new Vector2(seen.X, seen.Y), pixel);
            if (seen.Z > 0 && distance < least) (nearest, least) = (id, distance);
        }

        return nearest;
    }
}
