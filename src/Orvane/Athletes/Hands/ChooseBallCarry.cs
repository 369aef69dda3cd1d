using Engine;

namespace Orvane;

public static class ChooseBallCarry
{
    /// <summary>Where the carrier has the ball while a pass or a shot begins.</summary>
    /// <param name="vrFirstPerson">The user sees the carrier from inside, in a headset.</param>
    public static Transform Choose(Transform player, PlayerTransforms rig, BallInstantData ballInstant, bool vrFirstPerson) => Configurator.Sport switch
    {
        SPORTS.ULTIMATE or SPORTS.SOCCER => rig.RightCarry,
        SPORTS.BASKETBALL => vrFirstPerson ? rig.BallHold : rig.RightCarry,
        var other => throw new SportNotImplementedException(other),
    };
}
