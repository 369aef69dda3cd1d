using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// The control that gets the keys, and the ways to move on to another one: Tab and Shift+Tab in reading order, arrows and a
/// controller's pad to the next one in that direction.
/// </summary>
public sealed class Focus : IWorldPart
{
    /// <summary>In pixels: controls that touch a little still lie beside each other.</summary>
    const float Overlap = 4;

    /// <summary>In canvas units: of a list one sees how it goes on beside what has the focus.</summary>
    const float Ahead = 48;

    /// <summary>More than any way within a list.</summary>
    const float Outside = 1e6f;

    /// <summary>Seconds in which what had the focus may come back: menus make room for others and return.</summary>
    const double Patience = 1;

    readonly OpenModals modals;
    readonly List<Control> reachable = [];
    World world = null!; // set right after making
    PadRepeat pad;
    ControllerState before;
    bool isUsed;
    int cancelledIn = -1, closedIn = -1;
    (Control? Control, int Frame) dropped;
    (Control[] Ways, double Until)? missing;

    public Focus() => modals = new OpenModals(this);

    void IWorldPart.Join(World world) => this.world = world;

    public Control? Selected { get; private set; }

    /// <summary>Whether the user moves by keys or a controller and has to see where the focus is.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The user moved by keys or a controller last, and not by a pointer.</summary>
    public bool UsesKeys { get; private set; }

    /// <summary>False leaves the keys for moving to others.</summary>
    public bool Navigates { get; set; } = true;

    /// <summary>A text is being typed: no letter means anything else.</summary>
    public bool IsTyping => Selected is { TakesText: true };

    /// <summary>Where the next letter will stand, in pixels, while one is expected: input methods show their choices there.</summary>
    public Rect? TypingArea => Selected is TextField typed ? typed.Face?.CaretArea ?? AreaOf(typed) : null;

    /// <summary>A menu or dialog is open, so a controller moves in it and does not play.</summary>
    public bool HasModal => modals.Count > 0;

    /// <summary>A controller moves among the controls around the field, which the user has gone to and sees the ring of.</summary>
    bool IsOnScreen => !HasModal && IsShown && Selected != null;

    /// <summary>A controller means something beside the controls on the screen, which the user then has to go to first.</summary>
    public bool SharesController { get; set; }

    /// <summary>What a controller may do on the field while it moves on the screen: all but what moves and presses there.</summary>
    public ControllerState LeftOver(in ControllerState controller) =>
        isUsed ? controller with { LeftStick = default, Pad = default, South = false, East = false, Back = false } : controller;

    /// <summary>The press that closed a menu or dialog is not over yet. It means nothing to what lies behind.</summary>
    public bool IsAnswering { get; private set; }

    /// <summary>Escape has just been used up by a menu, a dialog or a text field, which may be gone by now.</summary>
    public bool HasCancelled => cancelledIn == world.Clock.Frame;

    /// <summary>From where Escape has just taken the focus ring. It may close something as well, but no more.</summary>
    public Control? Dropped => dropped.Frame == world.Clock.Frame ? dropped.Control : null;

    /// <summary>Escape has closed something, and means nothing more to anybody else.</summary>
    public void UseUpEscape() => cancelledIn = world.Clock.Frame;

    /// <summary>Whether a key has a meaning for the screen at this moment. Whoever drives the camera or the play leaves it alone then.</summary>
    public bool Takes(Key key) => IsTyping || (HasModal || IsShown && Selected != null)
        && key is Key.Left or Key.Right or Key.Up or Key.Down or Key.Enter or Key.Space or Key.Escape or Key.Tab;

    public void Select(Control? control, bool isShown = false)
    {
        (IsShown, missing) = (isShown, null);
        UsesKeys |= isShown;
        Control? old = Selected;
        Selected = control;
        if (old != control) old?.OnFocusChanged();
        control?.OnFocusChanged();
    }

    /// <summary>The focus comes to the first of these controls that can be used, as soon as one can, unless the user does something else before.</summary>
    public void GoBackTo(params Control[] ways)
    {
        Select(null);
        missing = (ways, world.Clock.UnscaledSeconds + Patience);
    }

    internal List<Forefront> Forefronts { get; } = [];

    /// <summary>Where the user is, or was until it disappeared a moment ago.</summary>
    internal Control? Place => Selected ?? missing?.Ways[0];

    internal void Leave(Control control)
    {
        if (Selected != control) return;
        if (IsShown) GoBackTo(control);
        else Select(null);
    }

    internal void Open(Modal modal) => modals.Open(modal);

    internal void Close(Modal modal)
    {
        IsAnswering = true;
        closedIn = world.Clock.Frame;
        modals.Close(modal);
    }

    /// <summary>A pointer pressed somewhere: a text field that it missed is left.</summary>
    internal void Miss(SceneObject? hit)
    {
        UsesKeys = false;
        if (Selected != null && hit?.IsWithin(Selected.Object) != true && hit?.GetAbove<KeepsFocus>() == null) Select(null);
    }

    internal void Handle(in InputEvent input)
    {
        modals.Settle();
        if (Selected is { } control && control.TakeKey(input))
        {
            if (input is { Kind: InputKind.KeyDown, Key: Key.Escape }) UseUpEscape();
            return;
        }

        if (input.Kind != InputKind.KeyDown || !Navigates) return;
        switch (input.Key)
        {
            case Key.Tab: Step(input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1); break;
            case Key.Escape: Cancel(); break;
            case Key.Enter when !input.IsRepeat: modals.PressDefault(); break;
            case Key.Left or Key.Right or Key.Up or Key.Down when Takes(input.Key): Move(DirectionOf(input.Key)); break;
            case Key.PageUp or Key.PageDown or Key.Home or Key.End: Reading.Turn(input.Key, Selected?.Object, modals.Top?.Object); break;
        }
    }

    /// <summary>In menus a controller does what the arrows, Enter and Escape do. Elsewhere its small button leads to the controls on the screen.</summary>
    internal void Follow(in ControllerState controller)
    {
        ControllerState last = before;
        before = controller;
        // Sticks and triggers at rest may tremble.
        UsesKeys |= controller.Start || controller.South || controller.Pad != Vector2.Zero;
        modals.Settle();
        if (missing is { } wanted) FindWay(wanted.Ways, wanted.Until);
        if (closedIn != world.Clock.Frame && !controller.South && !controller.East) IsAnswering = false;
        // What moved or pressed something here is no use of the field before it is let go.
        isUsed = IsOnScreen || isUsed && (controller.South || controller.East || controller.Pad != Vector2.Zero || controller.LeftStick != Vector2.Zero);
        if (!Navigates || !controller.IsPresent) return;
        if (!HasModal && controller.Back && !last.Back)
        {
            if (IsOnScreen) Select(null);
            else Step(1);
            return;
        }

        if (SharesController && !HasModal && !IsOnScreen) return;
        if (pad.Step(controller, world.Clock.UnscaledSeconds) is { } direction)
        {
            var key = new InputEvent(InputKind.KeyDown) { Key = KeyOf(direction) };
            // Nobody types with a controller.
            if (Selected == null || IsTyping || !Selected.TakeKey(key)) Move(direction);
            if (Selected != null && !IsShown) Select(Selected, isShown: true);
        }

        if (HasModal) Reading.Push(controller.RightStick, world.Clock.UnscaledFrameTime, Selected?.Object, modals.Top?.Object);
        if (controller.South && !last.South) Handle(new InputEvent(InputKind.KeyDown) { Key = Key.Enter });
        if (!controller.East || last.East) return;
        if (HasModal) Cancel();
        else world.Input.Tap(Key.Escape);
    }

    void Cancel()
    {
        if (modals.Top is not { } top)
        {
            if (IsShown) dropped = (Selected, world.Clock.Frame);
            Select(null);
            return;
        }

        UseUpEscape();
        top.Cancelled.Raise();
    }

    void Step(int by)
    {
        FindReachable();
        if (reachable.Count == 0) return;
        int place = reachable.IndexOf(Selected!);
        if (place < 0) place = by < 0 ? 0 : FirstStop() - 1;
        Reach(reachable[(place + by + reachable.Count) % reachable.Count]);
    }

    int FirstStop() => Math.Max(0, reachable.FindIndex(IsInFront));

    bool IsInFront(Control control) => Forefronts.Count > 0 && control.Object.IsWithin(Forefronts[^1].Object);

    /// <summary>Back to what had disappeared, or into the panel that came up in its place, on its main button if it has one.</summary>
    void FindWay(Control[] ways, double until)
    {
        FindReachable();
        Control? found = ways.FirstOrDefault(reachable.Contains) ?? reachable.Where(IsInFront).MaxBy(each => each is Button { IsDefault: true });
        if (found != null) Select(found, isShown: true);
        else if (world.Clock.UnscaledSeconds > until) missing = null;
    }

    /// <summary>The first control in reading order, of a dialog if one is open.</summary>
    internal Control? First()
    {
        FindReachable();
        return reachable.FirstOrDefault();
    }

    void Move(Vector2 direction)
    {
        FindReachable();
        Control? nearest = Selected == null ? reachable.FirstOrDefault() : Nearest(Selected, direction);
        if (!Reading.GoesOn(direction, Selected, nearest, modals.Top?.Object) && nearest != null) Reach(nearest);
    }

    Control? Nearest(Control selected, Vector2 direction)
    {
        Rect from = AreaOf(selected);
        SceneObject? list = selected.Object.GetAbove<ScrollView>()?.Object;
        Control? nearest = null;
        float least = float.MaxValue;
        foreach (Control each in reachable)
        {
            if (each == selected) continue;
            Rect area = AreaOf(each);
            float ahead = direction.X > 0 ? area.X - from.Right : direction.X < 0 ? from.X - area.Right
                : direction.Y > 0 ? area.Y - from.Top : from.Y - area.Top;
            // Side by side they overlap across the way; then only the distance counts.
            float across = direction.X != 0 ? Gap(from.Y, from.Top, area.Y, area.Top) : Gap(from.X, from.Right, area.X, area.Right);
            Vector2 way = area.Center - from.Center;
            float cost = ahead + 4 * across + 0.1f * MathF.Abs(way.X * direction.Y + way.Y * direction.X);
            // The last row of a list may be shorter than the others; it still comes before what lies below the list.
            if (list != null && !each.Object.IsWithin(list)) cost += Outside;
            if (ahead > -Overlap && cost < least) (nearest, least) = (each, cost);
        }

        return nearest;

        static float Gap(float a1, float a2, float b1, float b2) => MathF.Max(0, MathF.Max(b1 - a2, a1 - b2));
    }

    void Reach(Control control)
    {
        Select(control, isShown: true);
        if (control.Object.Get<UiRect>() is not { } rect) return;
        for (ScrollView? around = control.Object.GetAbove<ScrollView>(); around != null; around = around.Object.Parent?.GetAbove<ScrollView>())
        {
            // With a title comes the table that it sorts.
            if (control.Object.GetAbove<Table>()?.Object.Get<UiRect>() is { } table) around.Reveal(table, Ahead);
            around.Reveal(rect, Ahead);
        }
    }

    void FindReachable()
    {
        reachable.Clear();
        if (modals.Top is { } top) Collect(top.Object);
        else
            foreach (Canvas layer in world.Get<CanvasSet>().Window.Layers)
                if (!layer.IsNested && Surface.IsShown(layer)) Collect(layer.Object);
    }

    void Collect(SceneObject each)
    {
        if (!each.IsActive || each.Get<Canvas>() is { IsEnabled: false } || each.Get<FadeGroup>() is { IsEnabled: true, IsInteractable: false }) return;
        for (int i = 0; i < each.Components.Count; i++)
            if (each.Components[i] is Control { CanHaveFocus: true, IsInteractable: true, IsRunning: true } control) reachable.Add(control);
        if (each.Parent?.GetAbove<ScrollView>()?.Content?.Object == each)
        {
            // Rows that are used again leave their place among the children.
            foreach (SceneObject child in each.Children.OrderByDescending(child => AreaOf(child).Top).ThenBy(child => AreaOf(child).X).ToArray())
                Collect(child);
        }
        else
            for (int i = 0; i < each.Children.Count; i++) Collect(each.Children[i]);
    }

    static Rect AreaOf(Control control) => AreaOf(control.Object);
    static Rect AreaOf(SceneObject each) => each.Get<UiRect>()?.PixelArea ?? default;

    static Vector2 DirectionOf(Key key) => key switch
    {
        Key.Left => -Vector2.UnitX,
        Key.Right => Vector2.UnitX,
        Key.Down => -Vector2.UnitY,
        _ => Vector2.UnitY,
    };

    static Key KeyOf(Vector2 direction) =>
        direction.X < 0 ? Key.Left : direction.X > 0 ? Key.Right : direction.Y < 0 ? Key.Down : Key.Up;

    /// <summary>Turns a held pad or stick into steps: one at once, more after a while.</summary>
    struct PadRepeat
    {
        Vector2 held;
        double next;

        public Vector2? Step(in ControllerState controller, double now)
        {
            Vector2 way = controller.Pad != Vector2.Zero ? controller.Pad : controller.LeftStick;
            Vector2 direction = way.Length() < 0.5f ? Vector2.Zero
                : MathF.Abs(way.X) > MathF.Abs(way.Y) ? new Vector2(MathF.Sign(way.X), 0) : new Vector2(0, MathF.Sign(way.Y));
            bool isNew = direction != held;
            held = direction;
            if (direction == Vector2.Zero || !isNew && now < next) return null;
            next = now + (isNew ? 0.4 : 0.12);
            return direction;
        }
    }
}
