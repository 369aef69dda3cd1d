using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>Works out what to tell a practising user, and which place it is about.</summary>
/// <param name="delay">Seconds until it is shown.</param>
readonly struct PracticeAdvice(PracticeHint.Props props, float delay)
{
    /// <summary>The tier with buttons that still shows the way.</summary>
    const int LearningTier = 2;

    /// <summary>Seconds before an action is due.</summary>
    const float Notice = 0.4f;

    /// <summary>Seconds of the play for which the ghost has to stay where it is before the user is told to wait.</summary>
    const float Rest = 1.5f;

    /// <summary>Seconds of the play by which whoever can't see the ghost is told ahead where it goes, and metres from there that need no word.</summary>
    const float Lead = 0.25f, Beside = 0.35f;

    /// <summary>Seconds of the play within which the ghost comes to whoever has run ahead of it.</summary>
    const float Ahead = 3;

    static readonly (string, Vector3?) nothing = ("", null);

    /// <summary>What has to be done at this moment.</summary>
    public (string Text, Vector3? Place) Due()
    {
        PlayerActionTimingData? next = Next();
        if (props.PracticeModeState.DifficultyTier != LearningTier || next == null || props.TimeState.AnimationTime < next.StartTime - Notice) return nothing;
        ControlledPlayerInfo? user = props.ControlledInstants.UserOf(props.ControlledPlayers);
        bool hasBall = user is { IsCarrier: true };
        if (hasBall != next is PlayerPassTimingData or PlayerShootTimingData) return nothing;
        return next switch
        {
            PlayerPassTimingData { PassType: PASS_TYPES.PUMPFAKE } => ("Fake a pass", null),
            PlayerPassTimingData pass when ReceiverOf(pass) is { } label =>
                (user?.Target?.Label == label ? $"Pass to {label}" : $"Turn to {label} and pass", pass.ReceiverLocation),
            PlayerPassTimingData pass => ("Pass", pass.ReceiverLocation),
            PlayerShootTimingData => ("Shoot", null),
            PlayerScreenTimingData => ("Set a screen", null),
            _ => nothing,
        };
    }

    /// <summary>Where to be, and what comes next.</summary>
    public (string Text, Vector3? Place) OnTheWay()
    {
        PracticeModeState run = props.PracticeModeState;
        if (props.ControlledPlayers is not { CurrentGhostPlayerId: { } ghost, CurrentControlledPlayerId: { } id }) return nothing;
        if (props.ControlledInstants.PlayerInfoForId.GetValueOrDefault(id) is not { } user) return nothing;
        if (props.PlayerTimeBased.PlayerInstantsById.GetValueOrDefault(ghost) is not { } there) return nothing;

        float time = props.TimeState.AnimationTime;
        Vector3 here = user.Instant.LocationInstant.Location, goal = there.LocationInstant.Location;
        NextCatch? pass = user.IsCarrier ? null : NextCatch.Of(props.ActivePlayState, ghost, time);
        bool isAwaited = run.TimeWarped && pass?.WaitsFor(here, goal) == true;
        if (!run.GetPathDrawingVisibility()) return isAwaited ? ("The play slows down for you", null) : nothing;

        // The hands are still about it for a while after the ball has left them.
        if (InstantDataComputer.LetsGo(user.Instant.ActionInstant)) return nothing;

        float distance = Vector3.Distance(goal, here);
        Vector3 soon = props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings.PlaceOf(ghost, time + Lead) ?? goal;
        if (pass is { IsSoon: true } next)
        {
            // Through the player's own eyes one does not see the ring any more.
            if (next.IsAt(here)) return ("A pass comes to you: stay in the ring", null);
            if (isAwaited) return ("The play slows down: run to the ring", next.Place);
            // Who runs there before the ghost does is early.
            if (distance < run.GetMinDistanceForInvisibility() && Rests(ghost, time, delay)) return ("Hold your place: a pass comes soon", null);
            if (next.IsStraightAhead(props.ActivePlayState, ghost, time)) return ("A pass comes to you: be in the ring", next.Place);
            if (distance <= run.GetMaxDistanceForVisibility()) return ("A pass comes to you: stay with the ghost", soon);
        }

        if (run.IsLeftBehind(user.Instant.LocationInstant, goal))
        {
            if (Comes(ghost, here, time)) return ("You are early: wait for the ghost", null);
            bool isSlow = user.Instant.LocationInstant.Speed > 0 && !props.PlayerInput.SprintIsPressed;
            return (isSlow ? "Sprint after the ghost" : "Follow the ghost", soon);
        }

        if (props.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST && Vector3.Distance(soon, here) > Beside) return ("Stay with the ghost", soon);
        if (distance > UsageDataProcessor.playerGhostBufferDistance || !Rests(ghost, time, Rest)) return nothing;
        return (user.IsCarrier ? WithBall(run)
            : Next() == null && Rests(ghost, time, float.PositiveInfinity) ? "Your part is done: the play runs to its end"
            : "Hold your place", null);
    }

    bool Rests(string ghost, float time, float seconds) => !props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings.GetLocationsForPlayer(ghost)
        .Any(each => each is PlayerMoveTimingData && each.StartTime < time + seconds && each.EndTime() > time);

    /// <summary>Who stands where the ghost is about to be would lose their lead by running after it, and then their way.</summary>
    bool Comes(string ghost, Vector3 here, float time)
    {
        const int Steps = 12;
        PlayerTimingContainer timings = props.ActivePlayState.ActivePlay!.PlayTiming.PlayerTimings;
        return Enumerable.Range(1, Steps).Any(i =>
            timings.PlaceOf(ghost, time + Ahead * i / Steps) is { } place && Vector3.Distance(place, here) <= UsageDataProcessor.playerGhostBufferDistance);
    }

    /// <summary>On the easiest tier the play throws and shoots by itself.</summary>
    string WithBall(PracticeModeState run)
    {
        bool isHelped = run.DifficultyTier < LearningTier;
        return $"Hold the {Terminology.Current.ball}" + Next() switch
        {
            PlayerPassTimingData pass when ReceiverOf(pass) is { } label => isHelped ? $": it goes to {label} by itself" : $": next you pass to {label}",
            PlayerShootTimingData => isHelped ? ": the shot comes by itself" : ": next you shoot",
            _ => "",
        };
    }

    PlayerActionTimingData? Next() => PracticeModeMiddleware.NextOf(props.ActivePlayState, props.PracticeModeState);

    string? ReceiverOf(PlayerPassTimingData pass) => PracticeModeMiddleware.ReceiverOf(pass, props.ActivePlayState);
}
