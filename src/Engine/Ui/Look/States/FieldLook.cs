namespace Engine.Ui;

/// <summary>Frames a text field while somebody types into it, and while something is wrong with it.</summary>
public sealed class FieldLook : Component
{
    TextField? field;
    RoundedImage? plate;
    bool hasError;

    /// <summary>Shown at the right end while there is an error.</summary>
    public SceneObject? ErrorIcon { get; init; }

    public bool HasError
    {
        get => hasError;
        set
        {
            hasError = value;
            Follow();
        }
    }

    protected override void OnEnabled()
    {
        field = Object.Get<TextField>();
        plate = Object.Get<RoundedImage>();
        field?.StateChanged.Add(Follow);
        Follow();
    }

    protected override void OnDisabled() => field?.StateChanged.Remove(Follow);

    void Follow()
    {
        if (plate == null || field == null) return;
        plate.Rim = hasError ? new Rim(2, Theme.Error) : field.HasFocus ? new Rim(2, Theme.Text1) : default;
        ErrorIcon?.SetActive(hasError);
    }
}
