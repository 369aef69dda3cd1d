using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Orvane;

namespace Gallery.Pages;

/// <summary>
/// An athlete who has never seen the play and goes by what is in the picture alone: the line of text, the ring, the ghost and the ways on
/// the ground. What lies behind them they don't know.
/// </summary>
sealed class Newcomer(OrvaneStore store, SceneObject hints)
{
    /// <summary>Real seconds from what is seen to the thumbs.</summary>
    const double Reaction = 0.25;

    /// <summary>Metres from the ring's middle, and along a way from where it begins, for which they run.</summary>
    const float InRing = 0.5f, Stride = 1.2f;

    /// <summary>The least of a ghost that is noticed, of 1.</summary>
    const float Faint = 0.08f;

    /// <summary>Degrees off the middle of the picture from which on they turn their eyes.</summary>
    const float Aside = 15;

    /// <summary>Real seconds for which the button of a pass is down, and after which it could be another one.</summary>
    const double Tap = 0.15, Pause = 0.8;

    readonly Queue<(double Time, Wish Wish)> coming = new();
    readonly SceneObject plate = hints.Children[0];
    Wish doing;
    ACTION_TYPES held;
    double heldSince, passedAt = double.MinValue;

    /// <param name="Push">Of the left stick.</param>
    /// <param name="Look">Of the right one, which turns the eyes.</param>
    /// <param name="Aim">Of the right one where it turns the player.</param>
    readonly record struct Wish(Vector2 Push, float Look, bool Sprints, ACTION_TYPES Button = ACTION_TYPES.NONE, Vector2 Aim = default);

    /// <summary>Pushes the sticks for the next frame.</summary>
    public void Steer()
    {
        OrvaneState state = store.appState;
        PRACTICE_MODE_SUB_STATE stage = state.PracticeModeState.PracticeModeSubState;
        if (state.ControlledPlayersState is not { CurrentGhostPlayerId: { } ghost, CurrentFocusedPlayer: { } user }) return;
        if (stage == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE)
        {
            Vector2 first = Arrow() ?? (WayOf(state, ghost, user.Transform) is { } way ? OnScreen(way, user.Transform, state) : Vector2.UnitY);
            store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Full(first));
            return;
        }

        if (stage != PRACTICE_MODE_SUB_STATE.PLAYING) return;
        double now = World.Current.Clock.RealSeconds;
        string line = plate.IsActive ? plate.GetBelow<Label>()!.Text : "";
        coming.Enqueue((now, WithButtons(Decide(state, ghost, user.Transform, line), line, user.Transform, state)));
        (bool sprinted, bool aimed) = (doing.Sprints, doing.Aim != Vector2.Zero);
        while (coming.TryPeek(out var next) && next.Time <= now - Reaction) doing = coming.Dequeue().Wish;
        if (doing.Sprints != sprinted)
            store.Dispatch(doing.Sprints ? ACTIONS.INPUT_ACTION_BUTTON_DOWN : ACTIONS.INPUT_ACTION_BUTTON_UP, ACTION_TYPES.SPRINT);
        store.Dispatch(ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, doing.Push);
        if (doing.Look != 0) store.Dispatch(ACTIONS.INPUT_RIGHT_JOYSTICK_MOVE, new Vector2(doing.Look, 0));
        if (aimed || doing.Aim != Vector2.Zero) store.Dispatch(ACTIONS.INPUT_ACTION_JOYSTICK, doing.Aim);
        Press(doing.Button, now);
    }

    void Press(ACTION_TYPES button, double now)
    {
        // The ball goes when the button is let go.
        if (held == ACTION_TYPES.PASS && now - heldSince > Tap) passedAt = now;
        if (button == ACTION_TYPES.PASS && now - passedAt < Pause) button = ACTION_TYPES.NONE;
        if (button == held) return;
        if (held != ACTION_TYPES.NONE) store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_UP, held);
        if (button != ACTION_TYPES.NONE)
        {
            store.Dispatch(ACTIONS.INPUT_ACTION_BUTTON_DOWN, button);
            heldSince = now;
        }

        held = button;
    }

    /// <summary>What the line has them do besides running.</summary>
    Wish WithButtons(Wish wish, string line, Transform user, OrvaneState state)
    {
        // There the arrow shows where to look, and not where to run.
        bool isFirstPerson = state.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST;
        string[] words = line.Split(' ', ':');
        if (isFirstPerson && words[0] is "Shoot" or "Turn" or "Screen") wish = default;
        // Who has turned for it goes on doing so.
        if (words[0] is "Pass" or "Fake") return wish with { Button = ACTION_TYPES.PASS, Aim = doing.Aim };
        if (words[0] == "Shoot") return wish with { Button = ACTION_TYPES.SHOOT };
        if (words is ["Hold", "Q", ..] or ["Keep", "holding"]) return wish with { Button = ACTION_TYPES.SCREEN };
        if (words is not (["Turn", "to", ..] or ["Screen", "for", ..])) return wish;

        PlayerStorage players = state.ActivePlayState.ActivePlay!.Players;
        bool isOffense = players.GetPlayerWithId(state.ActivePlayState.ActivePlayerId)!.TeamIsOffense;
        string whom = players.GetPlayers().First(player => player.Label == words[2] && player.TeamIsOffense == isOffense).Id;
        Vector3 way = Place(state, whom) - user.Position;
        float turn = Angles.Difference(user.Euler.Y, Angles.Heading(way));
        return isFirstPerson
            ? wish with { Look = Math.Clamp(turn / 45, -1, 1) }
            : wish with { Button = ACTION_TYPES.FACE, Aim = Full(OnScreen(way, user, state)) };
    }

    Wish Decide(OrvaneState state, string ghost, Transform user, string line)
    {
        bool sprints = Says("sprint");
        if (Arrow() is { } push)
            return state.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST ? Towards(push.X * user.Right + push.Y * user.Forward, 0) : new Wish(push, 0, sprints);

        if (Says("stay in the ring") || Says("Hold") || Says("wait") || Says("Your part is done")) return default;
        if ((Says("be in the ring") || Says("to the ring")) && Ring() is { } ring && IsSeen(ring)) return Towards(ring - user.Position, InRing);
        if (IsSeen(state, ghost, user) && Place(state, ghost) is var place && IsSeen(place + Vector3.UnitY)) return Towards(place - user.Position, 0);
        if (WayOf(state, ghost, user) is { } way) return Towards(way, 0);
        return default;

        bool Says(string words) => line.Contains(words, StringComparison.Ordinal);

        Wish Towards(Vector3 way, float near)
        {
            way = way.Flat();
            if (way.Length() <= near) return default;
            Vector2 push = Full(OnScreen(way, user, state));
            float turn = state.CameraState.CameraView == CAMERA_VIEWS.PRACTICE_FIRST ? Angles.Difference(user.Euler.Y, Angles.Heading(way)) : 0;
            return new Wish(push, MathF.Abs(turn) < Aside ? 0 : Math.Clamp(turn / 45, -1, 1), sprints);
        }
    }

    /// <summary>The way that it points is that of the stick.</summary>
    Vector2? Arrow()
    {
        if (hints.Children[1] is not { IsActive: true } arrow) return null;
        (float sin, float cos) = MathF.SinCos(-arrow.Children[0].Get<UiRect>()!.Angle * Angles.ToRadians);
        return new(sin, cos);
    }

    /// <summary>The ghost fades away where the user is near it.</summary>
    static bool IsSeen(OrvaneState state, string ghost, Transform user) =>
        PracticeModeState.InvisibilityFunction(state.PracticeModeState, state.ControlledInstantsState, state.ControlledPlayersState.CurrentControlledPlayerId!)(Place(state, ghost)) > Faint;

    static Vector3 Place(OrvaneState state, string ghost) => state.PlayerTimeBasedState.PlayerInstantsById[ghost].LocationInstant.Location;

    static Vector3? Ring() => World.Current.Scenes.Objects(alsoInactive: false).FirstOrDefault(each => each.Name == "place")?.Transform.Position;

    /// <summary>Along the line that the ghost is to run.</summary>
    static Vector3? WayOf(OrvaneState state, string ghost, Transform user)
    {
        if (state.WorldObjectsState.PlayerTransformForId.GetValueOrDefault(ghost)?.Object.GetBelow<PlayerOverlays>()?.PlayerPath is not { } path) return null;
        List<Vector3> line = path.Foreground.Points;
        if (line.Count < 2) return null;
        float along = 0;
        for (int i = 1; i < line.Count; i++)
        {
            float piece = Vector3.Distance(line[i - 1], line[i]);
            if (along + piece >= Stride || i == line.Count - 1)
            {
                Vector3 place = Blend.Towards(line[i - 1], line[i], MathF.Min(Stride - along, piece));
                return IsSeen(place) ? place - user.Position : null;
            }

            along += piece;
        }

        return null;
    }

    static Vector2 OnScreen(Vector3 way, Transform user, OrvaneState state) => Follower.OnScreen(way, user, state.CameraState);

    static Vector2 Full(Vector2 push) => push == Vector2.Zero ? push : Vector2.Normalize(push);

    /// <summary>Whether a place is in the picture.</summary>
    public static bool IsSeen(Vector3 place)
    {
        if (OrvaneStore.Instance.appState.CameraState.MainCamera.Live() is not { } camera) return false;
        Vector3 at = camera.ToScreen(place);
        Vector2 size = World.Current.Screen.Size;
        return at.Z > 0 && at.X > 0 && at.X < size.X && at.Y > 0 && at.Y < size.Y;
    }
}
