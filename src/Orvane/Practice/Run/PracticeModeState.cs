using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

public enum PRACTICE_MODE_SUB_STATE { SETUP, INITIALIZING, WAITING_TO_MOVE, PLAYING, FINISHED }

public enum PRACTICE_FAIL_TYPES { NONE, PASS_MISSED, PASS_WRONG, PASS_WRONG_TARGET, RECEIVE_MISSED, SCREEN_MISSED, SHOOT_MISSED, SHOOT_WRONG }

/// <summary>Where a practice run stands and how hard it is.</summary>
public sealed class PracticeModeState : BaseStateContainer
{
    const float MostSolidGhost = 0.5f;

    static readonly float[] maxDistanceForVisibility = [2, 5, 6, float.MaxValue];
    static readonly float[] minDistanceForInvisibility = [1, 2, 4, float.MaxValue];
    static readonly float[] actionTimingWindow = [1.25f, 1, 0.95f, 0.85f];
    static readonly bool[] pathDrawingVisibility = [true, true, false, false];

    /// <summary>1, the easiest, to 4.</summary>
    public int DifficultyTier = 1;
    public PRACTICE_MODE_SUB_STATE PracticeModeSubState = PRACTICE_MODE_SUB_STATE.SETUP;

    /// <summary>The clock is slowed down for the user right now.</summary>
    public bool TimeWarped;

    /// <summary>The real clock when the run's recording began.</summary>
    public float RealtimePlayWasStarted;
    public List<(float RealTime, float ExtraTime)> TimeWarpAmount = [];
    public DateTime PracticeStartTime = DateTime.MinValue;
    public List<PlayerTestPerformance.ActionData> PlayerActions = [];
    public PRACTICE_FAIL_TYPES FailReason = PRACTICE_FAIL_TYPES.NONE;

    /// <summary>A message lies over the run: nobody can steer behind it, so the clock stands, and a button that is let go throws nothing.</summary>
    public bool IsCovered => PracticeModeSubState == PRACTICE_MODE_SUB_STATE.PLAYING && World.Current.Get<Focus>().HasModal;

    /// <summary>How far off an action may be, in seconds. A large field asks for more patience.</summary>
    public float GetActionTimingWindow() => actionTimingWindow[DifficultyTier - 1] * (Configurator.Sport == SPORTS.BASKETBALL ? 1 : 2);

    /// <summary>Farther than this from the user's player, the ghost is wholly shown.</summary>
    public float GetMaxDistanceForVisibility() => maxDistanceForVisibility[DifficultyTier - 1];

    /// <summary>Nearer than this the ghost is hidden.</summary>
    public float GetMinDistanceForInvisibility() => minDistanceForInvisibility[DifficultyTier - 1];

    /// <summary>Whether the user is off the ghost's way; who stands still is told as soon as it costs something.</summary>
    public bool IsAstray(PlayerLocationInstantData user, Vector3 ghost)
    {
        // A shorter way there can't be seen.
        const float ShortestWay = 0.8f;
        float near = MathF.Max(UsageDataProcessor.playerGhostBufferDistance, ShortestWay);
        return Vector3.Distance(user.Location, ghost) > (user.Speed == 0 ? near : MathF.Min(GetMaxDistanceForVisibility(), 2 * near));
    }

    /// <summary>
    /// How solid the ghost of the player whom the user replaces is at a place: it fades away as the user comes to where the play has it.
    /// </summary>
    public static Func<Vector3, float> InvisibilityFunction(PracticeModeState state, ControlledInstantsState controlledInstants, string id) => place =>
    {
        if (!controlledInstants.PlayerInfoForId.TryGetValue(id, out ControlledPlayerInfo? user)) return 0;
        float distance = Vector3.DistanceSquared(place, user.Instant.LocationInstant.Location);
        float near = state.GetMinDistanceForInvisibility(), far = state.GetMaxDistanceForVisibility();

        // The hardest tier hides it at any distance, even where the square of its limit is no number any more.
        if (distance > far * far) return MostSolidGhost;
        return distance < near * near ? 0 : MostSolidGhost * Blend.Inverse(near, far, MathF.Sqrt(distance));
    };

    public bool GetPathDrawingVisibility() => pathDrawingVisibility[DifficultyTier - 1];
}
