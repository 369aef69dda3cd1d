/*
 * Turns mouse and keys into the poses, sticks and buttons of a pretended headset, written into a
 * script by the names of their parts. Each call of Move first updates the turn and place of the
 * head, then writes buttons and head, and last the two hands, which are placed from the head. The
 * left hand points ahead of the body; for the right one Target finds the point in the room that
 * lies under the mouse. The fields carry head and mouse from one step to the next.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Engine.Ui;
using Headset;
using SDL;
using static SDL.SDL3;

namespace Gallery;

/// <summary>Moves a pretended headset and its controllers by mouse and keys. The right hand points to where the mouse is in the window.</summary>
sealed unsafe class HeadsetByHand(World world, Script script)
{
    public const string Help = """
        mouse                    the right hand; its left button is the trigger, and with the right one held down the head turns
        W A S D, arrows          the sticks in the left and the right hand
        I J K L                  steps through the room
        M, Q, E                  menu, left grip, right grip
        Space, F                 the upper buttons in the right and the left hand
        Shift, C, X              the lower buttons, and the left trigger
        """;

    const float StepLength = 0.03f, DegreesPerPixel = 0.15f, EyeHeight = 1.65f;

    /// <summary>
    /// Each part gets 1 while its key is held and 0 otherwise, also those that end in "value";
    /// nothing between is pretended.
    /// </summary>
    static readonly (Key Key, string Part)[] Buttons =
    [
        (Key.M, "left/menu/click"), (Key.Q, "left/squeeze/value"), (Key.E, "right/squeeze/value"), (Key.Space, "right/b/click"), (Key.F, "left/y/click"),
        (Key.LeftShift, "right/a/click"), (Key.C, "left/x/click"), (Key.X, "left/trigger/value"),
    ];

    Vector3 head = new(0, EyeHeight, 0);
    /// <summary>
    /// Where the mouse was at the last step: the start of the next turn of the head, and the place
    /// that Target looks through.
    /// </summary>
    Vector2 mouse;
    /// <summary>
    /// In degrees. The pitch grows upwards, against the engine's Euler angles, so it is negated
    /// where a rotation is made of it.
    /// </summary>
    float yaw, pitch;

    /// <summary>Once for each step of the world.</summary>
    public void Move()
    {
        float x, y;
        SDL_MouseButtonFlags pressed = SDL_GetMouseState(&x, &y);
        if ((pressed & SDL_MouseButtonFlags.SDL_BUTTON_RMASK) != 0)
            (yaw, pitch) = (yaw + (x - mouse.X) * DegreesPerPixel, Math.Clamp(pitch - (y - mouse.Y) * DegreesPerPixel, -80, 80));
        // Kept at each step, also while no button is held, so that the head does not jump when a
        // drag begins. 100 pixels of drag turn it by 15 degrees.
        mouse = new Vector2(x, y);
        script.Set(0, "right/trigger/value", (pressed & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0 ? 1 : 0);

        // Who types a text does not walk about meanwhile.
        bool isFree = !world.Get<Focus>().IsTyping;
        Vector2 way = Pushed(Key.J, Key.L, Key.K, Key.I) * StepLength;
        // Only the yaw counts, so looking up or down while walking does not change the height of
        // the head.
        head += Vector3.Transform(new Vector3(way.X, 0, way.Y), Angles.FromEuler(0, yaw, 0));
        Push("left", Pushed(Key.A, Key.D, Key.S, Key.W));
        Push("right", Pushed(Key.Left, Key.Right, Key.Down, Key.Up));
        // While a text is typed this writes zeros, so a key that was held before is let go.
        foreach ((Key key, string part) in Buttons) script.Set(0, part, isFree && world.Input.IsHeld(key) ? 1 : 0);

        script.Set(0, "head", head.X, head.Y, head.Z, yaw, pitch, 0);
        // Ahead and slightly down, as the body stands. Both hands come after the changes to head
        // and yaw, or they would lag a step behind.
        Hold("left", -0.2f, new Vector3(0, -0.3f, 1));
        Hold("right", 0.2f, null);

        Vector2 Pushed(Key left, Key right, Key down, Key up) => !isFree ? default
            : new Vector2(Axis(left, right), Axis(down, up));
        // Two opposite keys held together cancel each other to 0.
        float Axis(Key less, Key more) => (world.Input.IsHeld(more) ? 1 : 0) - (world.Input.IsHeld(less) ? 1 : 0);
    }

    void Push(string hand, Vector2 stick) => script.Set(0, hand + "/thumbstick", stick.X, stick.Y);

    /// <param name="way">As the body stands; without one it points at what the mouse is on.</param>
    void Hold(string hand, float aside, Vector3? way)
    {
        Quaternion body = Angles.FromEuler(0, yaw, 0);
        // Half a metre below the head and a little ahead. From the start the right hand is at
        // (0.2, 1.15, 0.3); the pitch of the head does not move it.
        Vector3 place = head + Vector3.Transform(new Vector3(aside, -0.5f, 0.3f), body);
        Vector3 turn = Angles.ToEuler(Angles.Look(way is { } fixedWay ? Vector3.Transform(fixedWay, body) : Target() - place));
        script.Set(0, hand, place.X, place.Y, place.Z, turn.Y, -turn.X, 0);
    }

    /// <summary>What lies under the mouse in the window, which shows what the left eye sees; from the floor of the room.</summary>
    Vector3 Target()
    {
        // How far away the point is taken to be when the ray meets nothing nearer.
        const float Far = 8;
        // From pixels counted downwards to -1 to 1 counted upwards: the middle of the window gives
        // (0, 0), its upper right corner (1, 1).
        Vector2 window = WindowSize(), point = new Vector2(mouse.X, window.Y - mouse.Y) / window * 2 - Vector2.One;
        Quaternion turn = Angles.FromEuler(-pitch, yaw, 0);
        Vector3 eye = head + Vector3.Transform(PretendedHeadset.LeftEye, turn);
        var way = Vector3.Normalize(Vector3.Transform(PretendedHeadset.Sight(point, window.X / window.Y), turn));
        if (world.Get<CameraSet>().All.FirstOrDefault(static camera => camera.Head != HeadOrigin.None) is not { } room) return eye + way * Far;

        // A camera placed at the head takes the standing eye height as its zero, so that height is
        // taken off before going into the world.
        Vector3 floor = room.Head == HeadOrigin.Head ? new Vector3(0, EyeHeight, 0) : Vector3.Zero;
        var ray = new Ray(room.Transform.PointToWorld(eye - floor), room.Transform.DirectionToWorld(way));
        float distance = Far;
        // The nearest of the screens and of what the pointers find wins, so the hand does not aim
        // through one thing at another.
        foreach (ScreenVisual screen in world.Get<VisualSet>().All.OfType<ScreenVisual>())
            if (screen.Meet(ray) is var (metres, _)) distance = MathF.Min(distance, metres);
        if (world.Get<Pointers>().FindHit(new Vector2(-1e4f), ray) is { } hit) distance = MathF.Min(distance, Vector3.Distance(ray.Origin, hit.Point));
        // Only the distance is taken from the world; the point itself is given in the room, where
        // the hands are placed.
        return eye + way * distance;
    }

    static Vector2 WindowSize()
    {
        int width, height;
        SDL_GetWindowSize(SDL_GetMouseFocus(), &width, &height);
        // At least 1 each way, because Target divides by both.
        return new Vector2(Math.Max(width, 1), Math.Max(height, 1));
    }
}
