/*
 * Turns gestures into input events for a world, and all of them pass through Do, which posts one
 * event and runs one frame. A gesture has therefore been handled when its method returns.
 * Positions are window pixels from the bottom left.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>Uses the screen of a world as a person does: by mouse, fingers and keys, a frame for each step.</summary>
public sealed class Hand(World world)
{
    public void Move(Vector2 to, int pointer = 0) => Do(new InputEvent(InputKind.PointerMove) { Position = to, Pointer = pointer });
    public void Press(Vector2 at, int pointer = 0, PointerButton button = default) => Do(new InputEvent(InputKind.PointerDown) { Position = at, Pointer = pointer, Button = button });
    public void Release(Vector2 at, int pointer = 0, PointerButton button = default) => Do(new InputEvent(InputKind.PointerUp) { Position = at, Pointer = pointer, Button = button });
    public void Turn(Vector2 at, float notches) => Do(new InputEvent(InputKind.Wheel) { Position = at, Wheel = new Vector2(0, notches) });

    /// <summary>
    /// Moves first, so the target is entered before it is pressed; takes three frames.
    /// </summary>
    public void Click(Vector2 at)
    {
        Move(at);
        Press(at);
        Release(at);
    }

    public void Click(SceneObject target) => Click(MiddleOf(target));

    public void Drag(Vector2 from, Vector2 to, int steps = 4)
    {
        Move(from);
        Press(from);
        // The cast keeps the division from being a whole one, and the last step lands exactly on
        // the end. With 0 steps there is only a press and a release.
        for (int i = 1; i <= steps; i++) Move(Vector2.Lerp(from, to, i / (float)steps));
        Release(to);
    }

    public void Hit(Key key, KeyModifiers modifiers = default)
    {
        Do(new InputEvent(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        Do(new InputEvent(InputKind.KeyUp) { Key = key, Modifiers = modifiers });
    }

    /// <summary>
    /// Sends one event per char; a symbol of several chars must go whole through Do.
    /// </summary>
    public void Type(string text)
    {
        foreach (char letter in text) Do(new InputEvent(InputKind.Text) { Text = letter.ToString() });
    }

    public void Do(InputEvent happened)
    {
        world.Input.Post(happened);
        world.Frames.Step();
    }

    /// <summary>
    /// Needs a UiRect that a frame has already laid out.
    /// </summary>
    public static Vector2 MiddleOf(SceneObject target) => target.Get<UiRect>()!.PixelArea.Center;
}
