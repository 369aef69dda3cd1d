namespace Orvane;

/// <summary>Which motion each layer of a player's body shows: legs, arms, and the whole body over both.</summary>
static class Motions
{
    const int Legs = 0, Arms = 1, Body = 2;
    const float IdleFade = 0.2f;

    /// <summary>One for each layer. What is shown until something else comes has no start time.</summary>
    public static AnimationData[] Of(PlayerInstantData instant, PlayerStanceInfo stance) =>
        [chooseLocomotionLayer(instant, stance), chooseArmsLayer(instant), chooseFullBodyOverrideLayer(instant, stance)];

    static AnimationData chooseLocomotionLayer(PlayerInstantData instant, PlayerStanceInfo stance) =>
        On(Legs, instant) ?? (stance.IsDefensive ? Animations.Basketball.LocomotionDefensive() : Animations.Locomotion());

    /// <summary>Who has the disc or ball holds it with both hands.</summary>
    static AnimationData chooseArmsLayer(PlayerInstantData instant)
    {
        bool holds = instant.ActionInstant is PlayerHoldBallInstantData && Configurator.Sport != SPORTS.SOCCER;
        if (holds || (instant.ActionInstant is PlayerDribbleInstantData && Configurator.Sport == SPORTS.ULTIMATE))
            return new AnimationData("Hold", Arms, 0.033f, IdleFade, looping: true, 1);
        // A request to do nothing is no action of its own.
        return On(Arms, instant) is { StateName: not Animations.EmptyState } action ? action : Animations.NoState(Arms, IdleFade);
    }

    static AnimationData chooseFullBodyOverrideLayer(PlayerInstantData instant, PlayerStanceInfo stance) => stance.TripleThreatType switch
    {
        TRIPLE_THREAT_TYPE.RIGHT => Animations.Basketball.TripleThreat(),
        TRIPLE_THREAT_TYPE.LEFT => new AnimationData("TripleThreat Left", Body, 0.033f, IdleFade, looping: true, 1),
        _ => On(Body, instant) ?? Animations.NoState(Body, IdleFade),
    };

    static AnimationData? On(int layer, PlayerInstantData instant) =>
        instant.ActionInstant?.Animation is { } action && action.LayerIndex == layer ? action : null;
}
