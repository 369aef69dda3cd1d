namespace Engine;

/// <summary>Runs the callbacks that belong to an object's becoming active or inactive.</summary>
static class Activation
{
    /// <summary>Brings an object and everything below it in line with the active flags above.</summary>
    public static void Update(SceneObject changed)
    {
        bool active = changed.Scene is { IsOpen: true } && (changed.Parent?.IsActive ?? true) && changed.IsActiveSelf;
        if (active == changed.IsActive) return;

        var components = new List<Component>();
        Mark(changed, active, components);
        if (active)
        {
            // Everything is created before anything is enabled, so that a callback finds its neighbours ready.
            foreach (Component component in components) Create(component);
            foreach (Component component in components) Update(component);
        }
        else
        {
            foreach (Component component in components) Update(component);
        }
    }

    public static void Start(Component component)
    {
        Create(component);
        Update(component);
    }

    /// <summary>Starts or stops a component's frames after a change of its own flag or of its object's activity.</summary>
    public static void Update(Component component)
    {
        bool shouldRun = component is { IsEnabled: true, IsDestroyed: false, IsCreated: true } && component.Object.IsActive;
        if (shouldRun == component.IsRunning) return;
        component.IsRunning = shouldRun;
        if (shouldRun)
        {
            component.World.Frames.Add(component);
            component.Call(Callback.Enabled);
        }
        else
        {
            component.World.Frames.Remove(component);
            component.Call(Callback.Disabled);
        }
    }

    public static void End(Component component)
    {
        if (component.IsRunning)
        {
            component.IsRunning = false;
            component.Call(Callback.Disabled);
        }

        if (!component.IsCreated) return;
        component.IsCreated = false;
        component.Call(Callback.Destroyed);
    }

    static void Create(Component component)
    {
        if (component.IsCreated || component.IsDestroyed || !component.Object.IsActive) return;
        component.IsCreated = true;
        component.Call(Callback.Created);
    }

    static void Mark(SceneObject each, bool active, List<Component> found)
    {
        if (each.IsActive == active) return;
        each.SetIsActive(active);
        found.AddRange(each.Components);
        foreach (SceneObject child in each.Children)
            if (child.IsActiveSelf) Mark(child, active, found);
    }
}
