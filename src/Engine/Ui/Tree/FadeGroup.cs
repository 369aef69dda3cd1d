namespace Engine.Ui;

/// <summary>Fades, disables or opens to the pointer everything on its object and below; groups above add to it.</summary>
public sealed class FadeGroup : Component
{
    float opacity = 1;
    bool isInteractable = true;

    /// <summary>0 to 1.</summary>
    public float Opacity
    {
        get => opacity;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (opacity == value) return;
            opacity = value;
            if (HasObject) Canvas.Above(Object)?.NoteChange();
        }
    }

    /// <summary>False disables every control below.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value) return;
            isInteractable = value;
            if (!HasObject || !Object.IsActive) return;
            foreach (Control control in Object.GetAllBelow<Control>()) control.NoteState();
        }
    }

    /// <summary>False lets pointers through to what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>Shows it as something to use, or hides it and lets pointers through.</summary>
    public void Activate(bool active) => (Opacity, IsInteractable, BlocksPointer) = (active ? 1 : 0, active, active);
}
