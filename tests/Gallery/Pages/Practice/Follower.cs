using System.Numerics;
using Engine;
using Orvane;

namespace Gallery.Pages;

/// <summary>An athlete who has never seen the play: runs after the ghost with the stick, and does nothing else.</summary>
/// <param name="thumbs">What they use instead of telling the store directly.</param>
sealed class Follower(OrvaneStore store, Action<ACTIONS, object?>? thumbs = null)
{
    /// <summary>Metres from the ghost within which the stick is pushed less and less, and from which on the athlete sprints.</summary>
    const float Near = 0.4f, Behind = 1.2f;

    readonly Action<ACTIONS, object?> use = thumbs ?? store.Dispatch;
    bool sprints;

    /// <summary>Pushes the stick for the next frame.</summary>
    public void Steer()
    {
        OrvaneState state = store.appState;
        if (state.PracticeModeState.PracticeModeSubState is not (PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE or PRACTICE_MODE_SUB_STATE.PLAYING)) return;
        ControlledPlayersState players = state.ControlledPlayersState;
        if (players.CurrentGhostPlayerId is not { } ghost || players.CurrentFocusedPlayer is not { } user) return;

        Vector3 way = state.PlayerTimeBasedState.PlayerInstantsById[ghost].LocationInstant.Location - user.Transform.Position;
        float distance = way.Length();
        if (distance > Behind != sprints)
            use((sprints = !sprints) ? ACTIONS.INPUT_ACTION_BUTTON_DOWN : ACTIONS.INPUT_ACTION_BUTTON_UP, ACTION_TYPES.SPRINT);

        // The first small step starts the run.
        Vector2 push = distance < 0.01f ? new Vector2(0, 0.01f) : OnScreen(way, user.Transform, state.CameraState) / MathF.Max(distance, Near);
        use(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, push);
    }

    /// <summary>Up is away from whoever looks.</summary>
    public static Vector2 OnScreen(Vector3 way, Transform user, CameraState camera)
    {
        if (camera.CameraView == CAMERA_VIEWS.PRACTICE_FIRST) return new(Vector3.Dot(way, user.Right), Vector3.Dot(way, user.Forward));
        float heading = camera.MainCamera.Live() is { } live ? Angles.Heading(live.Transform.Forward)
            : camera.CameraView == CAMERA_VIEWS.BROADSIDE ? 270 : 180;
        return new(Vector3.Dot(way, Angles.FromHeading(heading + 90)), Vector3.Dot(way, Angles.FromHeading(heading)));
    }
}
