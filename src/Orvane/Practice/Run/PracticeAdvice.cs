using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Works out what to tell a practising user, and which place it is about. It names only what they see.</summary>
/// <param name="delay">Seconds until it is shown.</param>
readonly partial struct PracticeAdvice(PracticeHint.Props props, float delay)
{
    /// <summary>Seconds of the play for which the ghost has to stay where it is before the user is told to wait.</summary>
    const float Rest = 1.5f;

    /// <summary>Seconds of the play by which whoever can't see the ghost is told ahead where it goes, and metres from there that need no word.</summary>
    const float Lead = 0.25f, Beside = 0.35f;

    /// <summary>
    /// Seconds of the play after which somebody who stays here has to be out of place, and metres a second up to which a ghost is that slow:
    /// else the arrow would turn round with each step.
    /// </summary>
    const float Outlook = 1, Walk = 2;

    /// <summary>Seconds of the play that somebody who was told to wait needs until they run to the ring.</summary>
    const float Ready = 1.25f;

    /// <summary>Metres a second.</summary>
    const float Creep = 0.5f;

    /// <summary>The least of a ghost that is noticed, of 1.</summary>
    const float Faint = 0.2f;

    /// <summary>Degrees between where somebody goes and where they should, within which they know the way.</summary>
    const float OnTheirWay = 45;

    /// <summary>Metres of a way on the ground that players who stand there don't hide.</summary>
    const float PlainWay = 1.2f;

    /// <summary>Ends a line that speaks of the way on the ground.</summary>
    public const string OwnArrow = "your arrow";

    static readonly (string, Vector3?) nothing = ("", null);

    bool IsFirstPerson => props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST;

    PlayerTimingContainer Timings => props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings;

    /// <summary>Where the chosen player sets out to. Who stays, or has hardly moved after a second, goes nowhere yet.</summary>
    public static Vector3? FirstStep(ActivePlayState play)
    {
        PlayerTimingContainer timings = play.ActivePlay!.PlayTiming.PlayerTimings;
        Vector3? there = timings.PlaceOf(play.ActivePlayerId, 1);
        return there is { } place && Vector3.Distance(place, timings.PlaceOf(play.ActivePlayerId, 0) ?? place) > Beside ? there : null;
    }

    /// <summary>Whether the user sees the way that their ghost takes now. Before it sets out there is none.</summary>
    public bool HasWayOnGround()
    {
        if (props.ControlledPlayers.CurrentGhostPlayerId is not { } ghost) return false;
        if (props.PlayerTimeBased.PlayerInstantsById.GetValueOrDefault(ghost)?.LocationInstant is not PlayerMoveInstantData run) return false;
        float length = 0;
        Vector3 last = run.Location;
        foreach (Vector3 next in run.Onward.Prepend(run.EndPoint))
        {
            length += Vector3.Distance(last, next);
            last = next;
        }

        return length > PlainWay;
    }

    /// <summary>Where the ghost is in a moment.</summary>
    public Vector3? Soon() => props.ControlledPlayers.CurrentGhostPlayerId is { } ghost ? Timings.PlaceOf(ghost, props.TimeState.AnimationTime + Lead) : null;

    /// <summary>Where to be, and what comes next.</summary>
    public (string Text, Vector3? Place) OnTheWay()
    {
        PracticeModeState run = props.PracticeModeState;
        if (props.ControlledPlayers.CurrentGhostPlayerId is not { } ghost || props.ControlledInstants.UserOf(props.ControlledPlayers) is not { } user) return nothing;
        if (props.PlayerTimeBased.PlayerInstantsById.GetValueOrDefault(ghost) is not { } there) return nothing;

        float time = props.TimeState.AnimationTime;
        PlayerLocationInstantData own = user.Instant.LocationInstant;
        Vector3 here = own.Location, goal = there.LocationInstant.Location;
        NextCatch? pass = user.IsCarrier ? null : NextCatch.Of(props.ActivePlayState, ghost, time);
        bool isAwaited = run.TimeWarped && pass?.WaitsFor(here, goal) == true;
        if (!run.GetPathDrawingVisibility()) return isAwaited ? ("The play slows down for you", null) : nothing;

        // The hands are still about it for a while after the ball has left them.
        if (InstantDataComputer.LetsGo(user.Instant.ActionInstant)) return nothing;

        PlayerActionTimingData? due = Next();
        if (due == null && !user.IsCarrier && Rests(ghost, time, float.PositiveInfinity))
        {
            if (props.TimeState.PlayComplete) return ("The play is over: your grade comes", null);
            if (!run.IsAstray(own, goal)) return ("Your part is done: the play runs to its end", null);
        }

        float distance = Vector3.Distance(goal, here), near = UsageDataProcessor.playerGhostBufferDistance;
        Vector3 soon = Timings.PlaceOf(ghost, time + Lead) ?? goal;
        string leader = IsFirstPerson ? "the arrow" : IsSeen(goal) ? "the ghost" : OwnArrow;
        if (pass is { IsSoon: true } next)
        {
            bool isDirect = next.IsStraightAhead(props.ActivePlayState, ghost, time);
            // Through the player's own eyes one does not see the ring any more.
            if (isDirect && next.IsAt(here)) return ToRing(next, here);
            if (isAwaited) return ("The play slows down: run to the ring", next.Place);
            // Who runs there before the ghost does is early.
            if (distance <= near && Rests(ghost, time, delay)) return ("Hold your place, then go to the ring", null);
            if (isDirect) return ToRing(next, here);
            if (distance <= run.GetMaxDistanceForVisibility()) return ($"A pass comes to you: follow {leader}", soon);
        }

        if (run.IsAstray(own, goal))
        {
            COURSE course = Course.Of(Timings, ghost, here, time);
            if (course == COURSE.EARLY) return WhileEarly(pass, own);
            bool runs = own.Speed > 0 && IsTowards(own, soon);
            if (!runs) return ($"Follow {leader}", soon);
            return (course != COURSE.LATE || props.PlayerInput.SprintIsPressed ? "" : "You are late: sprint", soon);
        }

        bool staysBehind = there.LocationInstant.Speed > Walk || Vector3.Distance(Timings.PlaceOf(ghost, time + Outlook) ?? goal, here) > near;
        if (IsFirstPerson && staysBehind && Vector3.Distance(soon, here) > Beside) return (IsTowards(own, soon) ? "" : "Follow the arrow", soon);
        if (user.IsCarrier && Help() is { } help) return (help, null);
        if (distance > near || !Rests(ghost, time, Rest)) return nothing;
        return (due is PlayerReceiveTimingData && time > due.EndTime() ? $"The {Terminology.Current.ball} has gone past you" : "Hold your place", null);
    }

    /// <summary>Who is ahead of the ghost lets it come, but must not wait so long that the pass is there first.</summary>
    static (string, Vector3?) WhileEarly(NextCatch? pass, PlayerLocationInstantData own)
    {
        // Nobody is stopped on their way to the ring.
        float ready = pass is { } coming && IsTowards(own, coming.Place) ? 2 * Ready : Ready;
        return pass is { IsSoon: true } next && next.Left < next.Need(own.Location) + ready ? ToRing(next, own.Location) : ("You are early: wait", null);
    }

    static (string, Vector3?) ToRing(NextCatch pass, Vector3 here) =>
        pass.IsAt(here) ? ("A pass comes to you: stay in the ring", null) : ("A pass comes to you: be in the ring", pass.Place);

    /// <summary>Nobody can walk as slowly as a ghost creeps: whoever tries runs ahead, and back again.</summary>
    bool Rests(string ghost, float time, float seconds) =>
        !Timings.GetLocationsForPlayer(ghost).Any(each => each is PlayerMoveTimingData { Speed: > Creep } && each.StartTime < time + seconds && each.EndTime() > time);

    bool IsSeen(Vector3 ghost) =>
        PracticeModeState.InvisibilityFunction(props.PracticeModeState, props.ControlledInstants, props.ControlledPlayers.CurrentControlledPlayerId!)(ghost) > Faint;

    static bool IsTowards(PlayerLocationInstantData user, Vector3 goal) =>
        user is PlayerMoveInstantData { Speed: > 0 } run && MathF.Abs(Angles.Difference(run.MoveDirectionAngle, Angles.Heading(goal - user.Location))) < OnTheirWay;

    PlayerActionTimingData? Next() => PracticeModeMiddleware.NextOf(props.ActivePlayState, props.PracticeModeState);
}
