using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Tells of presses, drags and taps on the ground, each with a key for its pointer and the place.</summary>
public sealed class CourtEventsComponent : ProplessComponent, IPointerHandler
{
    /// <summary>Where each pointer last was on the ground: one that is let go over a menu ends there.</summary>
    readonly Dictionary<int, Vector2> places = [];

    public bool Handles(PointerKind kind) => kind is PointerKind.Down or PointerKind.Drag or PointerKind.Up or PointerKind.Click;

    public void OnPointer(in PointerEvent happened)
    {
        switch (happened.Kind)
        {
            case PointerKind.Down:
                Tell(ACTIONS.INPUT_COURT_INTERACT_START, happened);
                break;
            case PointerKind.Drag when happened.Hit is { IsUi: false }:
                Tell(ACTIONS.INPUT_COURT_INTERACT, happened);
                break;
            case PointerKind.Up:
                Tell(ACTIONS.INPUT_COURT_INTERACT_END, happened);
                break;
            // A hand in a headset is never still: there the end counts, and a click after it would count twice.
            case PointerKind.Click when happened.Movement == Vector2.Zero && !GetStore().appState.VRState.UsingVR:
                Tell(ACTIONS.INPUT_COURT_INTERACT_CLICK, happened);
                break;
        }
    }

    /// <summary>Draws along places as a finger would.</summary>
    public void SimulateDrag(params ReadOnlySpan<Vector3> positions)
    {
        const string Finger = "1";
        Dispatch(ACTIONS.INPUT_STARTED, INPUT_TYPE.FINGER_PAN);
        for (int i = 0; i < positions.Length; i++)
        {
            (string, Vector2) data = (Finger, Ground(positions[i]));
            bool isLast = i == positions.Length - 1;
            if (i == 0) Dispatch(ACTIONS.INPUT_COURT_INTERACT_START, data);
            if (isLast) Dispatch(ACTIONS.INPUT_COURT_INTERACT_END, data);
            else if (i > 0) Dispatch(ACTIONS.INPUT_COURT_INTERACT, data);
        }

        Dispatch(ACTIONS.INPUT_ENDED, INPUT_TYPE.FINGER_PAN);
    }

    void Tell(ACTIONS what, in PointerEvent happened)
    {
        if (happened.Hit is { IsUi: false, Point: var point }) places[happened.Pointer] = Ground(point);
        Dispatch(what, ($"{happened.Pointer}-{happened.Button}", places.GetValueOrDefault(happened.Pointer)));
    }

    static Vector2 Ground(Vector3 place) => new(place.X, place.Z);
}
