using System.Numerics;
using Engine.Rendering;

namespace Engine.Ui;

/// <summary>
/// Brings what mouse and fingers do to the objects under them: first to what lies on the screen's canvases, then to the
/// nearest canvas or shape in the scene. Everything that an event sets off is done when the next one is looked at.
/// </summary>
public sealed class Pointers : IWorldPart
{
    /// <summary>A press that wandered further than this, in canvas units, was no tap on something in the scene.</summary>
    const float TapTolerance = 8;

    const double DoubleClickSeconds = 0.4;

    readonly Dictionary<int, Pointer> pointers = [];
    readonly List<PointerHit> hits = [];
    World world = null!; // set right after making
    CanvasSet canvases = null!;
    SceneSight scene = null!;
    (Vector2 Position, double Time, int Clicks) lastPress;

    void IWorldPart.Join(World world)
    {
        (this.world, canvases) = (world, world.Get<CanvasSet>());
        scene = new SceneSight(world, canvases);
    }

    /// <summary>What lies under a point of the window: the topmost graphic that catches pointers, or else what stands in the scene there.</summary>
    public PointerHit? FindHit(Vector2 position, Ray? ray = null)
    {
        if (FindGraphics(position).Count == 0) scene.Find(position, ray, hits);
        return hits.Count > 0 ? hits[0] : null;
    }

    /// <summary>All graphics under a point of the window that catch pointers, the topmost first. The next search reuses the list.</summary>
    public IReadOnlyList<PointerHit> FindGraphics(Vector2 position)
    {
        hits.Clear();
        HitWalk.Find(canvases.Window, position / canvases.Scale, new Vector3(position, 0), hits);
        return hits;
    }

    /// <summary>What the mouse should look like. What is held keeps it until it is let go.</summary>
    public MouseCursor Cursor
    {
        get
        {
            if (!pointers.TryGetValue(InputEvent.Mouse, out Pointer? mouse)) return MouseCursor.Arrow;
            SceneObject? under = mouse.Presses.Count > 0 ? mouse.Presses[0].Down : mouse.Over;
            return under?.GetAbove<Control>() is { IsUsable: true } control ? control.Cursor : MouseCursor.Arrow;
        }
    }

    /// <summary>Whether a pointer is held on something that lies on a canvas, so that it does nothing to the field.</summary>
    public bool IsHeldByUi(int pointer) => pointers.TryGetValue(pointer, out Pointer? known) && known.Presses.Exists(press => press.StartedOnUi);

    /// <summary>Gives an event to one object alone, whatever lies under the pointer.</summary>
    public static void Send(SceneObject target, in PointerEvent happened)
    {
        if (target.IsDestroyed || !target.IsActive) return;
        // By index: a handler may add or remove components.
        for (int i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not IPointerHandler handler || !target.Components[i].IsRunning || !handler.Handles(happened.Kind)) continue;
            try { handler.OnPointer(happened); }
            catch (Exception exception) { target.Components[i].World.Log.Exception(exception, $"{happened.Kind} on {target.Name}"); }
        }
    }

    internal void Handle(in InputEvent input)
    {
        if (!pointers.TryGetValue(input.Pointer, out Pointer? pointer)) pointers.Add(input.Pointer, pointer = new Pointer(input.Pointer));
        switch (input.Kind)
        {
            case InputKind.PointerMove: Move(pointer, input); break;
            case InputKind.PointerDown: Begin(pointer, input); break;
            case InputKind.PointerUp: End(pointer, input, isClick: true); break;
            case InputKind.PointerCancel: End(pointer, input with { Position = pointer.Position }, isClick: false); break;
            case InputKind.Wheel:
                Look(pointer, input);
                Tell(Nearest(pointer.Hit?.Object, PointerKind.Wheel), About(PointerKind.Wheel, pointer, input) with { Wheel = input.Wheel });
                break;
        }
    }

    /// <summary>Lets go of everything that is held: the releases will go to another window.</summary>
    internal void LetGo()
    {
        foreach (Pointer pointer in pointers.Values.ToArray())
        {
            while (pointer.Presses.Count > 0)
                End(pointer, new InputEvent(InputKind.PointerCancel) { Position = pointer.Position, Button = pointer.Presses[^1].Button }, isClick: false);
        }
    }

    /// <summary>Finds what lies under a resting mouse after the screen has changed.</summary>
    internal void LookAgain()
    {
        if (!pointers.TryGetValue(InputEvent.Mouse, out Pointer? mouse) || mouse.Round == canvases.Window.Round) return;
        Look(mouse, new InputEvent(InputKind.PointerMove) { Position = mouse.Position });
    }

    void Move(Pointer pointer, in InputEvent input)
    {
        Look(pointer, input);
        for (int i = pointer.Presses.Count - 1; i >= 0 && i < pointer.Presses.Count; i--)
        {
            Press press = pointer.Presses[i];
            float way = Vector2.Distance(press.Start, input.Position) / canvases.Scale;
            press.HasWandered |= way > TapTolerance;
            PointerEvent drag = About(PointerKind.Drag, pointer, input) with { Button = press.Button };
            if (press.IsDragging) Tell(press.Drag, drag);
            else if (press.Drag != null && way > Threshold(press.Drag))
            {
                press.IsDragging = true;
                // Something around the pressed object took over, a list for example: that is no press any more.
                if (press.Drag != press.Down) EndPress(press, drag);
                Tell(press.Drag, drag with { Movement = input.Position - press.Start });
            }
        }
    }

    void Begin(Pointer pointer, in InputEvent input)
    {
        Look(pointer, input);
        SceneObject? hit = pointer.Hit?.Object;
        double now = world.Clock.UnscaledSeconds;
        bool isNext = now - lastPress.Time < DoubleClickSeconds && Vector2.Distance(lastPress.Position, input.Position) / canvases.Scale < TapTolerance;
        lastPress = (input.Position, now, isNext ? lastPress.Clicks + 1 : 1);
        pointer.Clicks = lastPress.Clicks;
        var press = new Press(input.Button, input.Position, pointer.Hit is { IsUi: true })
        {
            Down = Nearest(hit, PointerKind.Down),
            Drag = Nearest(hit, PointerKind.Drag),
            Click = Nearest(hit, PointerKind.Click),
        };
        pointer.Presses.Add(press);
        world.Get<Focus>().Miss(hit);
        Tell(press.Down, About(PointerKind.Down, pointer, input));
    }

    void End(Pointer pointer, InputEvent input, bool isClick)
    {
        Look(pointer, input);
        int place = pointer.Presses.FindIndex(press => press.Button == input.Button || !isClick);
        if (place >= 0)
        {
            Press press = pointer.Presses[place];
            pointer.Presses.RemoveAt(place);
            PointerEvent up = About(PointerKind.Up, pointer, input) with { Button = press.Button };
            SceneObject? dragged = press.IsDragging && press.Drag != press.Down ? press.Drag : null;
            EndPress(press, up);
            Tell(dragged, up);
            bool wasTaken = press.IsDragging && press.Drag != press.Click || !press.StartedOnUi && press.HasWandered;
            if (isClick && !wasTaken && press.Click != null && Nearest(pointer.Hit?.Object, PointerKind.Click) == press.Click)
                Tell(press.Click, up with { Kind = PointerKind.Click });
        }

        // A finger that was lifted is over nothing.
        if (pointer.Id != InputEvent.Mouse && pointer.Presses.Count == 0)
        {
            Hover(pointer, null, input);
            pointers.Remove(pointer.Id);
        }
    }

    void EndPress(Press press, in PointerEvent happened)
    {
        SceneObject? down = press.Down;
        press.Down = null;
        Tell(down, happened with { Kind = PointerKind.Up });
    }

    /// <summary>Notes where the pointer is and tells those that it left and reached.</summary>
    void Look(Pointer pointer, in InputEvent input)
    {
        pointer.Movement = pointer.IsNew ? Vector2.Zero : input.Position - pointer.Position;
        pointer.Position = input.Position;
        pointer.IsNew = false;
        pointer.Hit = FindHit(input.Position, input.Ray);
        pointer.Round = canvases.Window.Round;
        Hover(pointer, pointer.Hit?.Object, input);
    }

    void Hover(Pointer pointer, SceneObject? over, in InputEvent input)
    {
        if (over == pointer.Over) return;
        SceneObject? before = pointer.Over;
        pointer.Over = over;
        for (SceneObject? each = before; each != null; each = each.Parent)
            if (over?.IsWithin(each) != true) Tell(each, About(PointerKind.Exit, pointer, input));
        for (SceneObject? each = over; each != null; each = each.Parent)
            if (before?.IsWithin(each) != true) Tell(each, About(PointerKind.Enter, pointer, input));
    }

    void Tell(SceneObject? target, in PointerEvent happened)
    {
        if (target != null) Send(target, scene.For(target, happened));
    }

    static PointerEvent About(PointerKind kind, Pointer pointer, in InputEvent input) => new(kind)
    {
        Pointer = pointer.Id,
        Button = input.Button,
        Modifiers = input.Modifiers,
        Position = pointer.Position,
        Movement = pointer.Movement,
        Hit = pointer.Hit,
        Clicks = pointer.Clicks,
    };

    /// <summary>The nearest object at or above this one with a component that handles the kind.</summary>
    static SceneObject? Nearest(SceneObject? from, PointerKind kind)
    {
        for (SceneObject? each = from; each != null; each = each.Parent)
            for (int i = 0; i < each.Components.Count; i++)
                if (each.Components[i] is IPointerHandler handler && each.Components[i].IsRunning && handler.Handles(kind)) return each;
        return null;
    }

    static float Threshold(SceneObject target)
    {
        float least = float.MaxValue;
        for (int i = 0; i < target.Components.Count; i++)
            if (target.Components[i] is IPointerHandler handler && handler.Handles(PointerKind.Drag)) least = MathF.Min(least, handler.DragThreshold);
        return least;
    }

    sealed class Pointer(int id)
    {
        public int Id => id;
        public bool IsNew { get; set; } = true;
        public Vector2 Position { get; set; }
        public Vector2 Movement { get; set; }
        public PointerHit? Hit { get; set; }
        public SceneObject? Over { get; set; }
        public List<Press> Presses { get; } = [];
        public int Round { get; set; }
        public int Clicks { get; set; }
    }

    sealed class Press(PointerButton button, Vector2 start, bool startedOnUi)
    {
        public PointerButton Button => button;
        public Vector2 Start => start;
        public bool StartedOnUi => startedOnUi;
        public SceneObject? Down { get; set; }
        public SceneObject? Drag { get; init; }
        public SceneObject? Click { get; init; }
        public bool IsDragging { get; set; }
        public bool HasWandered { get; set; }
    }
}
