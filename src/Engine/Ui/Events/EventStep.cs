namespace Engine.Ui;

/// <summary>Takes the user's input of each frame, in its order, to the things on the screen.</summary>
sealed class EventStep(World world, CanvasSet canvases)
{
    public void Run()
    {
        Focus focus = world.Get<Focus>();
        if (!canvases.IsEmpty) Tell(world.Get<Pointers>(), focus);
        focus.Follow(world.Input.Controller);
    }

    void Tell(Pointers pointers, Focus focus)
    {
        var events = world.Input.Events;
        for (int i = 0; i < events.Count; i++)
        {
            switch (events[i].Kind)
            {
                // A fast mouse moves many times a frame; only where it ended up matters.
                case InputKind.PointerMove when i + 1 < events.Count && events[i + 1].Kind == InputKind.PointerMove
                    && events[i + 1].Pointer == events[i].Pointer:
                    break;
                case InputKind.PointerMove or InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerCancel or InputKind.Wheel:
                    pointers.Handle(events[i]);
                    break;
                case InputKind.FocusLost:
                    pointers.LetGo();
                    break;
                default:
                    focus.Handle(events[i]);
                    break;
            }
        }

        pointers.LookAgain();
    }
}
