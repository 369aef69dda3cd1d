/*
 * Builds the animation request for an action: state name, layer, clip length, cross-fade and fill
 * ratio. Passes go through Throw, which derives the release point from the fill ratio. The
 * constructors of the player instants pick from the nested class of the current sport. Each call
 * has to give a new object, because PlayerActionInstantData then writes the start and length into
 * it.
 */
using Engine;

namespace Orvane;

/// <summary>Which motion belongs to which action, sport by sport.</summary>
public static class Animations
{
    public const string LocomotionState = "Locomotion Default", EmptyState = "No State";

    const int Legs = 0, Arms = 1, Body = 2;

    /// <summary>
    /// Because it loops, Speed is 1 and the clip length of 1 stretches nothing.
    /// </summary>
    public static AnimationData NoState(int layer, float crossFade) => new(EmptyState, layer, 1, crossFade, looping: true, 1);
    public static AnimationData Locomotion() => Loop(LocomotionState, Legs, 0.633f, 0.1f);
    public static AnimationData ReceivePass() => new("Receive Ball", Arms, 0.5f, 0.15f, looping: false, 1.2f);

    public static class Basketball
    {
        public static AnimationData LocomotionDefensive() => Loop("Locomotion Defensive", Legs, 0.633f, 0.1f);
        public static AnimationData TripleThreat() => Loop("TripleThreat", Body, 0.033f, 0.2f);
        public static AnimationData Screen() => Loop("Screen", Arms, 0.033f, 0.06f);
        public static AnimationData PrepareToPass() => Loop("Prepare To Pass", Arms, 0.033f, 0.2f);

        /// <summary>
        /// Made without Throw, so ReleasePercent stays 0 and ShouldHoldBall turns false as soon as
        /// the motion has advanced.
        /// </summary>
        public static AnimationData Shoot(bool layup) =>
            layup ? new("LayUp", Body, 1.1f, 0.2f, looping: false, 1.8f) : new("FreeThrow", Body, 0.8f, 0.2f, looping: false, 1.8f);

        public static AnimationData Pass(PASS_TYPES type) => type switch
        {
            PASS_TYPES.SKIP or PASS_TYPES.PUMPFAKE => Throw("Pass Skip", Arms, 1.9f, 2.5f),
            PASS_TYPES.BOUNCE or PASS_TYPES.CHEST or PASS_TYPES.LOB or PASS_TYPES.HANDOFF => Throw("Pass Middle", Arms, 0.6f, 1.8f),
            _ => Unexpected(type, Throw("Pass Middle", Arms, 0.6f, 1.8f)),
        };
    }

    public static class Soccer
    {
        public static AnimationData Shoot() => new("Flat Kick", Body, 1.5f, 0.1f, looping: false, 2.5f);

        public static AnimationData Pass(PASS_TYPES type)
        {
            // With a fill ratio of 2.7 a user's kick lasts 0.3 * 2.7 = 0.81 seconds, and the
            // release at 1 / 2.7, about 0.37 of it, falls at 0.3 seconds again.
            AnimationData kick = Throw("Flat Kick", Body, 1.5f, 2.7f);
            return type is PASS_TYPES.AIR or PASS_TYPES.GROUND ? kick : Unexpected(type, kick);
        }
    }

    public static class Ultimate
    {
        public static AnimationData Pass(PASS_TYPES type) => type switch
        {
            PASS_TYPES.BACKHAND or PASS_TYPES.PUMPFAKE => Throw("Pass Backhand", Arms, 2, 3),
            PASS_TYPES.FOREHAND => Throw("Pass Forehand", Arms, 0.431f, 1.4f),
            PASS_TYPES.HAMMER => Throw("Pass Hammer", Body, 2, 1.85f),
            PASS_TYPES.SCOOBER => Throw("Pass Scoober", Body, 2, 3.2f),
            _ => Unexpected(type, Throw("Pass Backhand", Arms, 2, 3)),
        };
    }

    static AnimationData Loop(string state, int layer, float clip, float crossFade) => new(state, layer, clip, crossFade, looping: true, 1);

    /// <summary>The ball leaves the hand where the timed part of the action ends.</summary>
    static AnimationData Throw(string state, int layer, float clip, float fillRatio) =>
        new(state, layer, clip, 0.1f, looping: false, fillRatio) { ReleasePercent = 1 / fillRatio };

    /// <summary>
    /// Logs and hands back the fallback in one expression, so that a switch arm can use it and a
    /// pass type foreign to the sport still gets a motion.
    /// </summary>
    static AnimationData Unexpected(PASS_TYPES type, AnimationData instead)
    {
        World.Current.Log.Warning($"Unrecognized pass type: {type}");
        return instead;
    }
}
