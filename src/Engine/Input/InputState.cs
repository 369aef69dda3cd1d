using System.Numerics;

namespace Engine;

/// <summary>A game controller at this moment; an absent one is at rest.</summary>
public readonly record struct ControllerState
{
    public bool IsPresent { get; init; }
    public Vector2 LeftStick { get; init; }
    public Vector2 RightStick { get; init; }
    public float LeftTrigger { get; init; }
    public float RightTrigger { get; init; }
    public float LeftBumper { get; init; }
    public float RightBumper { get; init; }
    public bool LeftStickButton { get; init; }
    public bool RightStickButton { get; init; }
    public bool South { get; init; }
    public bool East { get; init; }
    public bool West { get; init; }
    public bool North { get; init; }
    public bool Start { get; init; }

    /// <summary>The small button on the other side of the middle.</summary>
    public bool Back { get; init; }
    public Vector2 Pad { get; init; }
}

/// <summary>A headset or the controller in one hand, where it is in the user's room. An absent one is at rest.</summary>
public readonly record struct TrackedDevice
{
    public bool IsPresent { get; init; }
    public string Name { get; init; }
    public Vector3 Position { get; init; }
    public Quaternion Rotation { get; init; }

    /// <summary>Where a hand points from; a controller is held at an angle.</summary>
    public Vector3 AimPosition { get; init; }
    public Quaternion AimRotation { get; init; }

    public Vector2 Stick { get; init; }
    public bool StickButton { get; init; }
    public float Trigger { get; init; }
    public float Grip { get; init; }
    public bool Primary { get; init; }
    public bool Secondary { get; init; }
    public bool Menu { get; init; }
}

/// <summary>What the user wears and holds; places are relative to where the camera stands.</summary>
public readonly record struct HeadsetState(TrackedDevice Head, TrackedDevice LeftHand, TrackedDevice RightHand);

/// <summary>What the user's hands do. The window, or a test, posts events; once a frame they become the state that everybody reads.</summary>
public sealed class InputState
{
    readonly List<InputEvent> coming = [];
    readonly List<InputEvent> events = [];
    readonly HashSet<Key> held = [];

    internal InputState(World world) => world.Frames.On(FramePhase.Events, Digest);

    /// <summary>The events of this frame in their order.</summary>
    public IReadOnlyList<InputEvent> Events => events;

    public ControllerState Controller
    {
        get;
        set
        {
            field = value;
            UsesController |= value != new ControllerState { IsPresent = value.IsPresent };
        }
    }

    public ButtonNames ButtonNames { get; set; } = new();

    /// <summary>The user last touched a game controller, and neither keys nor a pointer.</summary>
    public bool UsesController { get; private set; }

    public HeadsetState Headset { get; set; }

    /// <summary>The user sees the scene through a headset, or is about to.</summary>
    public bool UsesHeadset { get; set; }

    /// <summary>Why they no longer do, in a sentence for them.</summary>
    public string? HeadsetProblem { get; private set; }

    /// <summary>There is none, or it is gone in the middle: from now on the window is all.</summary>
    public void LoseHeadset(string problem) => (UsesHeadset, Headset, HeadsetProblem) = (false, default, problem);

    /// <summary>Where the mouse was last seen.</summary>
    public Vector2 Mouse { get; private set; }

    public bool HasFocus { get; private set; } = true;

    public void Post(InputEvent happened)
    {
        if (happened.Kind is InputKind.KeyDown or InputKind.PointerDown) UsesController = false;
        coming.Add(happened);
    }

    /// <summary>What a controller does in place of a key, which comes with the next frame.</summary>
    public void Tap(Key key)
    {
        coming.Add(new InputEvent(InputKind.KeyDown) { Key = key });
        coming.Add(new InputEvent(InputKind.KeyUp) { Key = key });
    }

    public bool IsHeld(Key key) => held.Contains(key);

    public bool WasPressed(Key key) => events.Exists(each => each.Kind == InputKind.KeyDown && each.Key == key && !each.IsRepeat);

    void Digest()
    {
        events.Clear();
        foreach (InputEvent each in coming)
        {
            switch (each.Kind)
            {
                case InputKind.KeyDown: held.Add(each.Key); break;
                case InputKind.KeyUp: held.Remove(each.Key); break;
                case InputKind.FocusGained: HasFocus = true; break;
                case InputKind.FocusLost:
                    // The release will go to another window; without this the camera would fly on.
                    HasFocus = false;
                    foreach (Key key in held) events.Add(new InputEvent(InputKind.KeyUp) { Key = key });
                    held.Clear();
                    break;
                case InputKind.PointerDown or InputKind.PointerMove or InputKind.PointerUp when each.Pointer == InputEvent.Mouse:
                    Mouse = each.Position;
                    break;
            }

            events.Add(each);
        }

        coming.Clear();
    }
}
