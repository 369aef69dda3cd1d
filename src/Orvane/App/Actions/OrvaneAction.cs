namespace Orvane;

/// <summary>Something that happened and may change the state: a gesture, a tick of the clock, an answer, a message of another device.</summary>
public sealed class OrvaneAction(ACTIONS action, object? data = null, int networkingId = 0)
{
    public ACTIONS Action { get; } = action;

    public object? Data { get; set; } = data;

    /// <summary>0 for this device, -1 for a session's host, otherwise the connection of the client that sent the action.</summary>
    public int NetworkingId { get; set; } = networkingId;

    /// <summary>The payload as the type that this kind of action carries. Buttons send the members of an enumeration by their numbers.</summary>
    public T Get<T>() => Data is T value ? value
        : Data is int number && typeof(T).IsEnum ? (T)Enum.ToObject(typeof(T), number)
        : throw new InvalidCastException($"{Action} has to carry {typeof(T).Name}, not {Data?.GetType().Name ?? "nothing"}.");

    public bool IsCameraInputAction() => Action
        is (>= ACTIONS.INPUT_LEFT_JOYSTICK_MOVE and <= ACTIONS.INPUT_SLIDER_MOVE)
        or ACTIONS.INPUT_SNAP_ROTATE or ACTIONS.INPUT_ACTION_JOYSTICK or ACTIONS.INPUT_SNAP_MOVE;

    public bool IsInputDrawingAction() => Action
        is ACTIONS.INPUT_FINGER_PAN or (>= ACTIONS.INPUT_COURT_INTERACT_START and <= ACTIONS.INPUT_SCREEN_TAP);

    public override string ToString() => $"[{Action} ({NetworkingId}): {Data ?? "no data"}]";
}
