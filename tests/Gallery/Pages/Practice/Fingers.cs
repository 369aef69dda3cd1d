using System.Numerics;
using Engine;
using Engine.Ui;
using Orvane;

namespace Gallery.Pages;

/// <summary>An athlete's thumbs on a touch screen: the left one on the stick, the right one on the buttons, of which it holds one at a time.</summary>
sealed class Fingers(World world)
{
    const int Left = 1, Right = 2;

    /// <summary>Canvas units that a thumb goes for a full push, and for the smallest one that starts a run.</summary>
    const float FullPush = 48, FirstPush = 12;

    readonly Dictionary<int, (string Control, Vector2 At)> held = [];

    public void Use(ACTIONS wish, object? how)
    {
        switch (wish, how)
        {
            case (ACTIONS.INPUT_LEFT_JOYSTICK_MOVE, Vector2 push):
                Press(Left, "LeftJoystick");
                Move(Left, push.Length() * FullPush < FirstPush && IsWaiting ? FirstPush * Vector2.UnitY : FullPush * push);
                break;
            case (ACTIONS.INPUT_ACTION_JOYSTICK, Vector2 aim): Move(Right, FullPush * aim); break;
            case (ACTIONS.INPUT_ACTION_BUTTON_DOWN, ACTION_TYPES button): Press(Right, NameOf(button)); break;
            case (ACTIONS.INPUT_ACTION_BUTTON_UP, ACTION_TYPES button) when held.GetValueOrDefault(Right).Control == NameOf(button): Lift(Right); break;
        }
    }

    public void LiftAll()
    {
        foreach (int thumb in held.Keys.ToArray()) Lift(thumb);
    }

    void Press(int thumb, string control)
    {
        if (held.TryGetValue(thumb, out var before) && before.Control == control) return;
        Lift(thumb);
        SceneObject target = world.Scenes.Objects(alsoInactive: false).FirstOrDefault(each => each.Name == control)
            ?? throw new InvalidOperationException($"There is no {control} to press.");
        Vector2 at = target.Get<UiRect>()!.PixelArea.Center;
        if (world.Get<Pointers>().FindHit(at)?.Object is not { } hit || !hit.IsWithin(target)) throw new InvalidOperationException($"{control} is covered.");
        held[thumb] = (control, at);
        Post(InputKind.PointerDown, thumb, at);
    }

    void Move(int thumb, Vector2 by)
    {
        if (held.TryGetValue(thumb, out var touch)) Post(InputKind.PointerMove, thumb, touch.At + by * world.Get<CanvasSet>().FieldScale);
    }

    void Lift(int thumb)
    {
        if (held.Remove(thumb, out var touch)) Post(InputKind.PointerUp, thumb, touch.At);
    }

    void Post(InputKind kind, int thumb, Vector2 at) => world.Input.Post(new InputEvent(kind) { Pointer = thumb, Position = at });

    static string NameOf(ACTION_TYPES button) => button switch
    {
        ACTION_TYPES.SPRINT => "SprintButton",
        ACTION_TYPES.PASS => "PassButton",
        ACTION_TYPES.SHOOT => "ShootButton",
        _ => "ScreenButton",
    };

    static bool IsWaiting => OrvaneStore.Instance.appState.PracticeModeState.PracticeModeSubState == PRACTICE_MODE_SUB_STATE.WAITING_TO_MOVE;
}
