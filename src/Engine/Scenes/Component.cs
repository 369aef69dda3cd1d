namespace Engine;

/// <summary>
/// Behaviour or data on a scene object. Callbacks run in this order: created, enabled, first frame, every frame,
/// after every frame, disabled, destroyed. One that throws is logged and harms nothing else.
/// </summary>
public abstract class Component : IMortal
{
    bool isEnabled = true;
    SceneObject? owner;

    public SceneObject Object => owner ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet.");
    public bool HasObject => owner != null;
    public Transform Transform => Object.Transform;
    public World World => Object.Scene?.World ?? World.Current;

    /// <summary>True from the moment on which the component or its object is destroyed.</summary>
    public bool IsDestroyed => isRemoved || owner is { IsDestroyed: true };

    /// <summary>Frame callbacks run only while the component is enabled and its object active.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value) return;
            isEnabled = value;
            if (IsCreated && !IsDestroyed) Activation.Update(this);
        }
    }

    /// <summary>Enabled, on an active object, and alive.</summary>
    public bool IsRunning { get; internal set; }

    internal bool IsCreated { get; set; }
    internal bool HadFirstFrame { get; set; }
    bool isRemoved;

    /// <summary>Once, at the moment the object first is active, before whoever made it gets it back.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first frame in which the component runs.</summary>
    protected virtual void OnFirstFrame() { }
    protected virtual void OnFrame() { }
    protected virtual void OnAfterFrame() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }

    /// <summary>Takes this component off its object, which stays.</summary>
    public void Remove()
    {
        if (IsDestroyed) return;
        LeaveFrames();
        isRemoved = true;
        Object.Remove(this);
        Activation.End(this);
    }

    internal void Attach(SceneObject target)
    {
        if (owner != null) throw new InvalidOperationException($"{GetType().Name} already is on {owner.Name}.");
        owner = target;
    }

    internal void LeaveFrames()
    {
        if (owner?.Scene?.World is { } world) world.Frames.Remove(this);
    }

    internal void Call(Callback callback)
    {
        try
        {
            switch (callback)
            {
                case Callback.Created: OnCreated(); break;
                case Callback.Enabled: OnEnabled(); break;
                case Callback.FirstFrame: OnFirstFrame(); break;
                case Callback.Frame: OnFrame(); break;
                case Callback.AfterFrame: OnAfterFrame(); break;
                case Callback.Disabled: OnDisabled(); break;
                case Callback.Destroyed: OnDestroyed(); break;
            }
        }
        catch (Exception exception)
        {
            World.Log.Exception(exception, $"{GetType().Name} on {owner?.Name}, {callback}");
        }
    }
}

enum Callback { Created, Enabled, FirstFrame, Frame, AfterFrame, Disabled, Destroyed }
