using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Takes the camera of a practice run along without a jerk, however suddenly it has something else to show.</summary>
sealed class CalmFraming
{
    /// <summary>Seconds until it has caught up with the player, and with what else there is to see.</summary>
    const float FollowTime = 0.4f, ViewTime = 1;

    /// <summary>Of the play at the last picture; none before a run.</summary>
    float? time;

    Vector3 player, playerSpeed, offset, offsetSpeed, rotation, turnSpeed;
    float lens, lensSpeed;

    /// <param name="now">Of the play. When it is back at its start, so is everybody on the field: each run begins with a cut to the same picture.</param>
    public CameraPose Follow(CameraPose wanted, Vector3 user, float now, float seconds)
    {
        if (now == 0 || now < time || time == null) Begin(wanted, user);
        time = now;
        player = Blend.Damp(player, user, ref playerSpeed, FollowTime, seconds);
        offset = Blend.Damp(offset, wanted.Position - user, ref offsetSpeed, ViewTime, seconds);
        rotation = Blend.Damp(rotation, wanted.Rotation, ref turnSpeed, ViewTime, seconds);
        lens = Blend.Damp(lens, wanted.Lens, ref lensSpeed, ViewTime, seconds);
        Venue venue = Venue.For(Configurator.Sport);
        return new CameraPose(Vector3.Clamp(player + offset, venue.RoomMin, venue.RoomMax), rotation) { Lens = lens };
    }

    public void Forget() => time = null;

    void Begin(CameraPose wanted, Vector3 user)
    {
        (player, offset, rotation, lens) = (user, wanted.Position - user, wanted.Rotation, wanted.Lens);
        (playerSpeed, offsetSpeed, turnSpeed, lensSpeed) = (Vector3.Zero, Vector3.Zero, Vector3.Zero, 0);
    }
}
