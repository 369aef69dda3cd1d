/*
 * Drains SDL's event queue and posts each event of interest to the world's input, with positions
 * in pixels counted from the bottom left. Collect drives everything: it handles the waiting
 * events, then reads the controllers, then brings SDL's text input and the mouse cursor in line
 * with what the world currently wants. Window matters such as closing, full screen and moving are
 * not posted but raised as events for the owner. The finger list and the last typing area are
 * carried over from one Collect to the next.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Ui;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Turns what SDL reports into the world's own events. Here, and only here, the y of pointers is turned upwards.</summary>
sealed unsafe class WindowInput : IDisposable
{
    readonly World world;
    readonly GraphicsContext context;
    readonly GameControllers controllers;
    /// <summary>
    /// A finger's index here, plus one, is its pointer number. A default entry marks a free place;
    /// entries are never removed, since that would renumber the fingers still down.
    /// </summary>
    readonly List<SDL_FingerID> fingers = [];
    readonly MouseCursors cursors = new();
    /// <summary>
    /// The area last told to SDL; null means that text input is off.
    /// </summary>
    Rect? typingArea;

    public WindowInput(World world, GraphicsContext context)
    {
        (this.world, this.context) = (world, context);
        controllers = new GameControllers(world);
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    /// <summary>
    /// These three are raised in the middle of Collect, while later events may still wait in the
    /// queue.
    /// </summary>
    public event Action? Closing;
    public event Action? FullScreenAsked;
    public event Action? PlaceChanged;

    public void Collect()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened)) Handle(happened);
        controllers.Read();
        FollowTyping();
        cursors.Show(world.Get<Pointers>().Cursor);
    }

    public void Dispose()
    {
        cursors.Dispose();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    /// <summary>The system makes texts of keys, and helps with foreign letters, only where one is being typed.</summary>
    void FollowTyping()
    {
        // Compared by value with the last one, so SDL is called only when the area changes,
        // appears or goes away.
        Rect? area = world.Get<Focus>().TypingArea;
        if (area == typingArea) return;
        if (area is { } caret)
        {
            // SDL wants window units counted from the top, while the caret is in pixels counted
            // from the bottom. With density 2, a height of 1440 and a caret top at 400, top is
            // 1040 and y becomes 520. The added 1 in w and h keeps a thin caret from being cut
            // down to an empty area.
            float density = SDL_GetWindowPixelDensity(context.Window), top = context.PixelSize.Height - caret.Top;
            var place = new SDL_Rect
            {
                x = (int)(caret.X / density),
                y = (int)(top / density),
                w = (int)(caret.Width / density) + 1,
                h = (int)(caret.Height / density) + 1,
            };
            SDL_SetTextInputArea(context.Window, &place, 0);
            // A caret that merely moves updates the area; starting is needed only when there was
            // none before.
            if (typingArea == null) SDL_StartTextInput(context.Window);
        }
        else SDL_StopTextInput(context.Window);

        typingArea = area;
    }

    /// <summary>
    /// The headset test compares a range and so relies on SDL numbering motion, button down, button
    /// up and wheel in a row. Touches lie outside it and still get through.
    /// </summary>
    void Handle(in SDL_Event happened)
    {
        // Who wears a headset points with their hands; others may touch the mouse on the desk.
        if (world.Input.Headset.Head.IsPresent && happened.Type is >= SDL_EventType.SDL_EVENT_MOUSE_MOTION and <= SDL_EventType.SDL_EVENT_MOUSE_WHEEL) return;
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Closing?.Invoke();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: world.Input.Post(new InputEvent(InputKind.FocusGained)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: world.Input.Post(new InputEvent(InputKind.FocusLost)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                PlaceChanged?.Invoke();
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                controllers.Handle(happened.gdevice);
                break;
            // Has to stand before the general key-down case, which would otherwise post this key
            // to the world. Repeats are swallowed here, or holding the key would ask again and
            // again.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(happened.key):
                if (!happened.key.repeat) FullScreenAsked?.Invoke();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN: Post(InputKind.KeyDown, happened.key); break;
            case SDL_EventType.SDL_EVENT_KEY_UP: Post(InputKind.KeyUp, happened.key); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: Post(InputKind.Text, happened.text.text); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: Post(InputKind.Composition, happened.edit.text); break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when !IsTouch(happened.motion.which):
                world.Input.Post(new InputEvent(InputKind.PointerMove) { Position = ToPixels(happened.motion.x, happened.motion.y), Modifiers = HeldKeys });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when !IsTouch(happened.button.which): Post(InputKind.PointerDown, happened.button); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when !IsTouch(happened.button.which): Post(InputKind.PointerUp, happened.button); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                world.Input.Post(new InputEvent(InputKind.Wheel)
                {
                    Wheel = new Vector2(happened.wheel.x, happened.wheel.y),
                    Position = ToPixels(happened.wheel.mouse_x, happened.wheel.mouse_y),
                    Modifiers = HeldKeys,
                });
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: Post(InputKind.PointerDown, happened.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: Post(InputKind.PointerMove, happened.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: Post(InputKind.PointerUp, happened.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: Post(InputKind.PointerCancel, happened.tfinger); break;
        }
    }

    static KeyModifiers HeldKeys => Keys.From(SDL_GetModState());

    static bool IsFullScreenKey(in SDL_KeyboardEvent key) =>
        key.scancode == SDL_Scancode.SDL_SCANCODE_F11
        || (key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    /// <summary>Touches come as such; the mouse that SDL makes of them is left out.</summary>
    static bool IsTouch(SDL_MouseID which) => which == SDL_TOUCH_MOUSEID;

    void Post(InputKind kind, in SDL_KeyboardEvent key) => world.Input.Post(new InputEvent(kind)
    {
        Key = Keys.From(key.scancode, key.key),
        Modifiers = Keys.From(key.mod),
        IsRepeat = key.repeat,
    });

    /// <summary>
    /// The bytes belong to SDL, so they are copied into a string at once; a null pointer becomes an
    /// empty text.
    /// </summary>
    void Post(InputKind kind, byte* text) => world.Input.Post(new InputEvent(kind) { Text = Marshal.PtrToStringUTF8((nint)text) ?? "" });

    void Post(InputKind kind, in SDL_MouseButtonEvent button)
    {
        // Further buttons, such as those at the side of a mouse, give null and are not posted.
        PointerButton? which = button.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => PointerButton.Left,
            SDLButton.SDL_BUTTON_RIGHT => PointerButton.Right,
            SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
            _ => null,
        };
        if (which is { } known) world.Input.Post(new InputEvent(kind) { Button = known, Position = ToPixels(button.x, button.y), Modifiers = HeldKeys });
    }

    void Post(InputKind kind, in SDL_TouchFingerEvent finger)
    {
        // A finger already known keeps its place; a new one takes the first free place or else a
        // new one at the end. With A as pointer 1 and B as pointer 2, A lifts and C comes down: C
        // becomes pointer 1 while B stays 2.
        int place = fingers.IndexOf(finger.fingerID);
        if (place < 0)
        {
            place = fingers.IndexOf(default);
            if (place < 0) fingers.Add(default);
            if (place < 0) place = fingers.Count - 1;
            fingers[place] = finger.fingerID;
        }

        (int width, int height) = context.PixelSize;
        // SDL gives fingers as fractions of the window from the top left, so they are scaled by
        // the pixel size without the density. In 800 x 600, a finger at (0.5, 0.25) lands at (400,
        // 450).
        world.Input.Post(new InputEvent(kind) { Pointer = place + 1, Position = new Vector2(finger.x * width, (1 - finger.y) * height) });
        // Freed only after posting, because the event still needs the number.
        if (kind is InputKind.PointerUp or InputKind.PointerCancel) fingers[place] = default;
    }

    /// <summary>
    /// Mouse positions come in window units from the top. With density 2 and a height of 1440
    /// pixels, (100, 50) becomes (200, 1340).
    /// </summary>
    Vector2 ToPixels(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(context.Window);
        return new Vector2(x * density, context.PixelSize.Height - y * density);
    }
}
