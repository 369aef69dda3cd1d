using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>How a ball bounces beside a running player, or rolls ahead of one.</summary>
public static class DribbleUtils
{
    public const float BASKETBALL_RADIUS = 0.1311f;
    public const float SOCCER_BALL_RADIUS = 0.1311f;

    const float dribbleSpeedPercentVariability = 0.3f;
    const float dribbleBaseDuration = 0.9f;

    const float HandHeight = AthleteMeasures.PlayerHeight / 1.65f;

    /// <summary>Where the hand meets the ball: right, up and forward of the player.</summary>
    static readonly Vector3 right = new(0.3f, HandHeight, 0.2f), left = right with { X = -right.X }, throughOwnEyes = right with { X = 0 };

    /// <summary>Seconds from one touch to the next: the faster the player, the shorter.</summary>
    public static float GetDribbleDurationForCurrentSpeed(float maximumSpeed, float currentSpeed) =>
        dribbleBaseDuration * (1 + dribbleSpeedPercentVariability - 2 * dribbleSpeedPercentVariability * currentSpeed / maximumSpeed);

    /// <summary>The fraction of the present touch that has passed; also before the dribbling began.</summary>
    public static float percentTime(DribbleInfo dribble, float time)
    {
        float touches = (time - dribble.StartTime) / dribble.Duration;
        return touches - MathF.Floor(touches);
    }

    /// <summary>Where the ball is from the player's point of view.</summary>
    public static Vector3 EvaluateDribbleAtTime(DribbleInfo dribble, float time, bool firstPersonInVr)
    {
        float percent = percentTime(dribble, time);
        Vector3 hand = dribble.Side == HAND.LEFT ? left : right;
        switch (Configurator.Sport)
        {
            case SPORTS.BASKETBALL:
                if (firstPersonInVr) hand = throughOwnEyes;
                return hand with { Y = Blend.Lerp(BASKETBALL_RADIUS, hand.Y, TuningConstants.BasketballDribbleBallPositioning.At(percent)) };
            case SPORTS.SOCCER:
                // It rolls ahead and is caught up with, in front of the foot.
                return new Vector3(hand.X / 2, SOCCER_BALL_RADIUS, hand.Z + Math.Clamp(TuningConstants.SoccerDribbleBallPositioning.At(percent), 0, 1));
            default:
                return Vector3.Zero;
        }
    }

    /// <summary>How firmly the dribbling hand goes with the ball.</summary>
    public static float EvaluateIKHandPositionWeight(DribbleInfo dribble, float time) =>
        TuningConstants.BasketballDribbleHandPositioningWeight.At(percentTime(dribble, time));
}
