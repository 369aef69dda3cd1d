using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>How somebody sees the play who stands on the field: from eye height, with a level view towards the ball.</summary>
static class StandingPose
{
    /// <summary>In metres. Who stands nearer to the ball than that looks at the other players.</summary>
    const float TooNear = 1.5f;

    /// <param name="place">On the ground, in metres.</param>
    public static CameraPose At(Vector2 place, PlayTimingData? option, float time)
    {
        var feet = new Vector3(place.X, 0, place.Y);
        return new(feet with { Y = AthleteMeasures.EyeHeight }, new Vector3(0, Angles.Heading(Target(feet, option, time) - feet), 0));
    }

    static Vector3 Target(Vector3 feet, PlayTimingData? option, float time)
    {
        if (option == null) return CameraReferences.CourtCenterAxes;
        return PlaceOfPlay.BallAt(option, time) is { } ball && Vector3.Distance(ball, feet) > TooNear ? ball : option.FindPlayerCenterPoint(time);
    }
}
