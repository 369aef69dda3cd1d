using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Whether the head of another user stands between a camera and the play.</summary>
static class Sight
{
    /// <summary>In metres. Users begin in nearly the same place, where one head would fill the others' picture.</summary>
    const float TooNear = 2;

    /// <summary>Half of a head and of a player, in metres, with some air around them.</summary>
    const float Head = 0.45f, Body = 0.4f;

    /// <summary>Of what is looked at of a player. Between them the widths above leave nothing out.</summary>
    static readonly float[] Heights = [0.2f, 0.75f, 1.3f, 1.85f];

    public static bool IsBlocked(Camera camera, Vector3 head, WorldObjectsState objects)
    {
        Vector3 eye = camera.Transform.Position;
        if (!camera.IsOrthographic && Vector3.Distance(eye, head) < TooNear) return true;
        foreach ((string id, Transform player) in objects.PlayerTransformForId)
        {
            if (PlayerIdUtils.IdType(id) == PlayerIdType.NETWORKED || player.Live() is not { } there) continue;
            foreach (float height in Heights)
                if (IsBetween(camera, eye, head, there.Position + height * Vector3.UnitY)) return true;
        }

        return false;
    }

    static bool IsBetween(Camera camera, Vector3 eye, Vector3 head, Vector3 target)
    {
        // In a flat view all lines of sight run side by side.
        if (camera.IsOrthographic) eye = target - Vector3.Transform(Vector3.UnitZ, camera.Transform.Rotation) * camera.Far;
        Vector3 line = target - eye;
        float share = Vector3.Dot(head - eye, line) / line.LengthSquared();
        if (share is <= 0 or >= 1) return false;
        float width = Head + Body * (camera.IsOrthographic ? 1 : share);
        return (eye + share * line - head).LengthSquared() < width * width;
    }
}
