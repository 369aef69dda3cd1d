using System.Globalization;
using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>Records a practice run, has it graded when it is over, and opens the grade screen.</summary>
[AutoGenerateComponentMethods]
[MountMethod_AttachBehaviour]
public sealed partial class PlayerPerformanceTracker : OrvaneComponent<PlayerPerformanceTracker.Props>
{
    public struct Props
    {
        public ActivePlayState ActivePlayState;
        public ConfigState ConfigState;
        public PracticeModeState PracticeModeState;
        public ControlledPlayersState ControlledPlayers;
        public ControlledInstantsState ControlledInstants;
        public PlayerTimeBasedState PlayerTimeBasedState;
        public TimeState TimeState;
    }

    /// <summary>Real seconds between two looks at where user and ghost are.</summary>
    const float RealtimeBetweenDataCollection = 0.2f;

    /// <summary>The run that is recorded now.</summary>
    PlayerTestPerformance? playerTestPerformance;
    float realtimeLastDataCollected;

    /// <summary>The stretch of the route that is under way or comes next.</summary>
    int trackMoveIndex;

    /// <summary>How many of the moments in which the play waited have been looked at.</summary>
    int waitsSeen;

    static string Now => World.Current.Outside.Calendar.GetUtcNow().UtcDateTime.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);

    protected override IReadOnlyList<Element> Render()
    {
        PRACTICE_MODE_SUB_STATE stage = props.PracticeModeState.PracticeModeSubState;
        if (stage == PRACTICE_MODE_SUB_STATE.PLAYING)
        {
            // The figure can come onto the field when the run has begun already.
            if (playerTestPerformance == null) startTracking();
            checkMoveIndex(props.TimeState.AnimationTime);
            recordWaits(playerTestPerformance!);
            recordPlaceAtCatch(playerTestPerformance!);
        }
        else if (stage == PRACTICE_MODE_SUB_STATE.FINISHED && playerTestPerformance is { } run) stopTracking(run);
        else if (stage != PRACTICE_MODE_SUB_STATE.FINISHED) playerTestPerformance = null;

        return NoChildren;
    }

    protected override void Unmount() => Remove();

    void startTracking()
    {
        var run = playerTestPerformance = new PlayerTestPerformance(props.ConfigState.CurrentUserData?.Id ?? "");
        (trackMoveIndex, waitsSeen, realtimeLastDataCollected) = (0, 0, float.MinValue);
        PlayData play = props.ActivePlayState.ActivePlay!;
        (run.PlayId, run.PlayName, run.PlayerId, run.StartTime) = (play.Id, play.Name, props.ControlledPlayers.CurrentGhostPlayerId ?? "", Now);
        (run.DifficultyTier, run.Forgiveness) = (props.PracticeModeState.DifficultyTier, props.PracticeModeState.GetActionTimingWindow());
        GhostScript.Write(run, play.PlayTiming, run.PlayerId);
        Dispatch(ACTIONS.PRACTICE_MODE_STORE_START_TIME, (float)World.Clock.RealSeconds);
    }

    /// <summary>Each stretch that has begun has its samples, also one that was over before anybody looked.</summary>
    void checkMoveIndex(float time)
    {
        PlayerTestPerformance run = playerTestPerformance!;
        while (trackMoveIndex < run.GhostPositionTimings.Count)
        {
            (float start, float end) = run.GhostPositionTimings[trackMoveIndex];
            if (time <= start) return;
            if (run.PlayerPositions.Count == trackMoveIndex)
            {
                run.PlayerPositions.Add([]);
                run.GhostPositions.Add([]);
            }

            if (time < end)
            {
                recordPlayerPosition(run);
                return;
            }

            trackMoveIndex++;
        }
    }

    void recordPlayerPosition(PlayerTestPerformance run)
    {
        float now = (float)World.Clock.RealSeconds;
        if (now - realtimeLastDataCollected <= RealtimeBetweenDataCollection || PlacesOf(run) is not var (user, ghost)) return;
        run.PlayerPositions[trackMoveIndex].Add(user);
        run.GhostPositions[trackMoveIndex].Add(ghost);
        realtimeLastDataCollected = now;
    }

    /// <summary>Both as they are at one moment of the play: their figures may not have moved there yet.</summary>
    (Vector3 User, Vector3 Ghost)? PlacesOf(PlayerTestPerformance run) =>
        props.PlayerTimeBasedState.GetPlayerInstantWithId(run.PlayerId) is { } ghost
        && props.ControlledInstants.UserOf(props.ControlledPlayers) is { } user
            ? (user.Instant.LocationInstant.Location, ghost.LocationInstant.Location) : null;

    /// <summary>The play also slows down where it is too fast for anybody. What it would have done for the ghost, too, is not the user's.</summary>
    void recordWaits(PlayerTestPerformance run)
    {
        List<(float RealTime, float ExtraTime)> waits = props.PracticeModeState.TimeWarpAmount;
        if (waits.Count > waitsSeen && PlacesOf(run) is var (user, ghost) && NextCatch.Of(props.ActivePlayState, run.PlayerId, props.TimeState.AnimationTime) is { } next)
        {
            float share = next.ShareOfWait(user, ghost);
            run.TimeWarpAmount.AddRange(waits.Skip(waitsSeen).Select(wait => wait with { ExtraTime = share * wait.ExtraTime }));
        }

        waitsSeen = waits.Count;
    }

    /// <summary>Whoever misses one wants to know how far away they were.</summary>
    void recordPlaceAtCatch(PlayerTestPerformance run)
    {
        float? due = run.GhostActions.Where(action => action.Action == ACTION_TYPES.RECEIVE)
            .Skip(run.PlacesAtCatches.Count).Select(action => (float?)action.StartTime).FirstOrDefault();
        if (props.TimeState.AnimationTime >= due && PlacesOf(run) is var (user, _)) run.PlacesAtCatches.Add(user);
    }

    void stopTracking(PlayerTestPerformance run)
    {
        playerTestPerformance = null;
        PracticeModeState practice = props.PracticeModeState;
        run.EndTime = Now;
        run.PlayerActions = [.. practice.PlayerActions.Select(closePerformanceTracking)];
        PlayerTimingContainer timings = props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings;
        run.GhostAtCatches = [.. run.PlayerActions.Where(action => action.Action == ACTION_TYPES.RECEIVE)
            .Select(action => timings.PlaceOf(run.PlayerId, action.StartTime) ?? action.Location)];
        PlayerTestReport report = UsageDataProcessor.ComputeSinglePlayerTestReportGrade(run, practice.FailReason != PRACTICE_FAIL_TYPES.NONE);
        if (Globals.HasValidLastUserData() && report.UserId != UserData.DemoId) Dispatch(ACTIONS.PRACTICE_MODE_END, report);
        else World.Log.Warning($"Not sending test report because not logged in: {props.ConfigState.CurrentUserData?.Id}");
        World.Routines.Start(this, dispatchGradeAfterSeconds(run, DelayAfter(practice.FailReason)));
    }

    /// <summary>What was still going on ends with the run.</summary>
    PlayerTestPerformance.ActionData closePerformanceTracking(PlayerTestPerformance.ActionData action) => action.Duration != 0 ? action : action with
    {
        Duration = props.TimeState.AnimationTime - action.StartTime,
        RealTime = (float)World.Clock.RealSeconds - props.PracticeModeState.RealtimePlayWasStarted,
    };

    /// <summary>Real seconds. Who did something wrong is given time to see it.</summary>
    static float DelayAfter(PRACTICE_FAIL_TYPES failure) =>
        failure is PRACTICE_FAIL_TYPES.PASS_WRONG or PRACTICE_FAIL_TYPES.PASS_WRONG_TARGET or PRACTICE_FAIL_TYPES.SHOOT_WRONG ? 2 : 1;

    IEnumerator<Wait> dispatchGradeAfterSeconds(PlayerTestPerformance run, float seconds)
    {
        yield return Wait.Seconds(seconds);
        Dispatch(ACTIONS.PRACTICE_MODE_GRADE_OPEN, run);
        if (VRManager.UsingVR()) Dispatch(ACTIONS.VR_MENU_SET_VISIBILITY, true);
    }
}
