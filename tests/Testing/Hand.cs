using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Testing;

/// <summary>
/// Uses a world as a person does: by mouse, fingers, keys and a controller, a frame for each step. Things are called by the
/// name of their object or by what is written on them; what a person could not press fails with the reason.
/// </summary>
public sealed class Hand(World world)
{
    /// <summary>In pixels a frame: nobody waits for the last bit of a glide.</summary>
    const float Stillness = 0.5f;

    /// <summary>What has this name, or else the control that says this; what is hidden comes last.</summary>
    public SceneObject Find(string what) => Look(what) ?? throw new ArgumentException($"There is no \"{what}\".");

    public bool Sees(string what) => Look(what)?.IsActive == true;

    public void Click(string what) => Click(Find(what));
    public void Click(SceneObject target) => Click(Reach(target));

    public void Click(Vector2 at)
    {
        Move(at);
        Press(at);
        Release(at);
    }

    /// <summary>Keeps a control pressed, and on the way moves it, like a stick on the screen.</summary>
    public void Hold(SceneObject target, float seconds, Vector2 moveBy = default) => Hold(Reach(target), seconds, moveBy);

    public void Hold(Vector2 from, float seconds, Vector2 moveBy = default)
    {
        Vector2 to = from + moveBy;
        Press(from);
        if (moveBy != default) Move(to);
        Wait(seconds);
        Release(to);
    }

    /// <summary>Takes the knob to the place of a value.</summary>
    public void Slide(Slider slider, float to)
    {
        Reach(slider.Object);
        Rect track = (slider.Track ?? slider.Object.Get<UiRect>()!).PixelArea;
        Drag(slider.Knob is { } knob ? knob.PixelArea.Center : PlaceOf(slider.Value), PlaceOf(to));

        Vector2 PlaceOf(float value)
        {
            float along = (Math.Clamp(value, slider.Min, slider.Max) - slider.Min) / (slider.Max - slider.Min);
            return slider.IsVertical ? new(track.Center.X, track.Y + along * track.Height) : new(track.X + along * track.Width, track.Center.Y);
        }
    }

    public void Drag(Vector2 from, Vector2 to, int steps = 4, PointerButton button = default)
    {
        Move(from);
        Press(from, button: button);
        for (int i = 1; i <= steps; i++) Move(Vector2.Lerp(from, to, i / (float)steps));
        Release(to, button: button);
    }

    public void Move(Vector2 to, int pointer = 0) => Do(new InputEvent(InputKind.PointerMove) { Position = to, Pointer = pointer });
    public void Press(Vector2 at, int pointer = 0, PointerButton button = default) =>
        Do(new InputEvent(InputKind.PointerDown) { Position = at, Pointer = pointer, Button = button });
    public void Release(Vector2 at, int pointer = 0, PointerButton button = default) =>
        Do(new InputEvent(InputKind.PointerUp) { Position = at, Pointer = pointer, Button = button });
    public void Turn(Vector2 at, float notches) => Do(new InputEvent(InputKind.Wheel) { Position = at, Wheel = new Vector2(0, notches) });

    public void Hit(Key key, KeyModifiers modifiers = default) => Hold(key, 0, modifiers);

    public void Hold(Key key, float seconds, KeyModifiers modifiers = default)
    {
        Do(new InputEvent(InputKind.KeyDown) { Key = key, Modifiers = modifiers });
        Wait(seconds);
        Do(new InputEvent(InputKind.KeyUp) { Key = key, Modifiers = modifiers });
    }

    /// <summary>Types into what has the focus.</summary>
    public void Type(string text)
    {
        foreach (char letter in text) Do(new InputEvent(InputKind.Text) { Text = letter.ToString() });
    }

    /// <summary>Presses buttons or pushes sticks of a game controller and lets go of them.</summary>
    /// <example><c>hand.Use(pad => pad with { South = true });</c></example>
    public void Use(Func<ControllerState, ControllerState> push, float seconds = 0)
    {
        ControllerState rest = world.Input.Controller with { IsPresent = true };
        world.Input.Controller = push(rest);
        world.Frames.Step();
        Wait(seconds);
        world.Input.Controller = rest;
        world.Frames.Step();
    }

    public void Wait(float seconds) => world.Frames.StepUntil(() => false, (int)MathF.Round(seconds * world.Frames.TargetRate));

    public void Do(InputEvent happened)
    {
        world.Input.Post(happened);
        world.Frames.Step();
    }

    public static Vector2 MiddleOf(SceneObject target) => target.Get<UiRect>()!.PixelArea.Center;

    SceneObject? Look(string what) =>
        world.Scenes.Objects(alsoInactive: false).FirstOrDefault(each => each.Name == what)
        ?? world.Scenes.Objects(alsoInactive: false).Select(each => each.Get<Label>())
            .Where(label => label?.Text.Replace('\n', ' ').Contains(what, StringComparison.Ordinal) == true && label.Object.GetAbove<Control>() != null)
            .MinBy(label => label!.Text.Length)?.Object.GetAbove<Control>()!.Object
        ?? world.Scenes.Objects().FirstOrDefault(each => each.Name == what);

    Vector2 Reach(SceneObject target) => Aim(target) switch
    {
        (var pixel, null) => pixel,
        var (_, hindrance) => throw new InvalidOperationException(hindrance),
    };

    /// <summary>The pixel on which a person presses something, or why nobody could now. Scrolls there and waits until it stands still.</summary>
    public (Vector2 Pixel, string? Hindrance) Aim(SceneObject target)
    {
        if (!target.IsActive) return (default, $"{target} is hidden.");
        if (target.Get<UiRect>() is { } rect) target.Parent?.GetAbove<ScrollView>()?.Reveal(rect);
        world.Frames.Step();
        Vector2 middle = default;
        // Nothing moves while the clock waits for work outside, which says nothing about what comes after.
        world.Frames.StepUntil(
            () => !target.IsActive || Vector2.Distance(middle, middle = PixelOf(target)) < Stillness && world.Clock.UnscaledFrameTime > 0, atMost: 90);
        if (!target.IsActive) return (default, $"{target} is gone.");
        if (world.Get<Pointers>().FindHit(middle)?.Object is not { } hit) return (middle, $"{target} lies outside the window or lets pointers through.");
        if (!hit.IsWithin(target) && (Taker(hit) is not { } taker || taker != Taker(target))) return (middle, $"{target} is covered by {hit}.");
        return (middle, hit.GetAbove<Control>() is { IsUsable: false } control ? $"{control.Object} is disabled." : null);
    }

    /// <summary>The middle of a control; of an athlete or another thing on the field, the chest or what comes nearest to it.</summary>
    Vector2 PixelOf(SceneObject target)
    {
        if (target.Get<UiRect>() != null) return MiddleOf(target);
        Vector3 chest = target.Transform.Position + Vector3.UnitY;
        Vector3 seen = world.Get<CameraSet>().OfWindow!.ToScreen(target.GetBelow<Collider>()?.ClosestPoint(chest) ?? chest);
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>Who gets a press on an object.</summary>
    static IPointerHandler? Taker(SceneObject pressed) => pressed.GetAbove<IPointerHandler>();
}
