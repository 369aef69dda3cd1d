using Engine;

namespace Orvane;

/// <summary>Players whip round in a quarter of a second; whoever looks through their eyes turns more calmly.</summary>
sealed class CalmHead
{
    /// <summary>Seconds that a turn takes.</summary>
    const float TurnTime = 0.4f;

    string? owner;
    float heading, speed;

    /// <summary>The heading to look along; at once the player's own when one begins to look through their eyes.</summary>
    public float Follow(string player, float facing, float seconds)
    {
        if (owner != player) (owner, heading, speed) = (player, facing, 0);
        return heading = Blend.Damp(heading, heading + Angles.Difference(heading, facing), ref speed, TurnTime, seconds);
    }

    public void Forget() => owner = null;
}
