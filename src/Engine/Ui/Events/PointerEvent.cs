using System.Numerics;

namespace Engine.Ui;

public enum PointerKind
{
    /// <summary>The pointer came onto the object or something below it, pressed or not.</summary>
    Enter,
    Exit,
    Down,
    /// <summary>A pressed pointer moved. Goes to the object that took the press, wherever the pointer is.</summary>
    Drag,
    /// <summary>Goes to the object that took the press, wherever the pointer is, also when the system took the pointer away.</summary>
    Up,
    /// <summary>Pressed and released on the object, and not dragged away with something else. Follows <see cref="Up"/>.</summary>
    Click,
    Wheel,
}

/// <summary>What lies under a pointer: a graphic of a canvas, or a shape in the scene.</summary>
/// <param name="Point">In the world; for what lies on a canvas over the window, in pixels.</param>
public readonly record struct PointerHit(SceneObject Object, Graphic? Graphic, Vector3 Point)
{
    public bool IsUi => Graphic != null;
}

/// <summary>Something that a pointer did. Points are pixels from the lower-left corner of the window, or of the receiver's canvas in the scene.</summary>
public readonly record struct PointerEvent(PointerKind Kind)
{
    /// <summary>The mouse is 0, fingers count from 1.</summary>
    public int Pointer { get; init; }
    public PointerButton Button { get; init; }
    public KeyModifiers Modifiers { get; init; }
    public Vector2 Position { get; init; }

    /// <summary>Since the pointer's last event.</summary>
    public Vector2 Movement { get; init; }

    /// <summary>What lies under the pointer now; null over nothing.</summary>
    public PointerHit? Hit { get; init; }

    /// <summary>Notches, positive away from the user and to the right.</summary>
    public Vector2 Wheel { get; init; }

    /// <summary>2 for the second press of a double click.</summary>
    public int Clicks { get; init; }
}

/// <summary>
/// A component that answers to pointers. An event goes to the nearest object at or above the hit one that handles its kind,
/// and there to all components that do.
/// </summary>
public interface IPointerHandler
{
    bool Handles(PointerKind kind);
    void OnPointer(in PointerEvent happened);

    /// <summary>How many canvas units a pressed pointer moves before it drags this. What lies in a list leaves some room for clicks.</summary>
    float DragThreshold => 0;
}
