namespace Engine.Ui;

/// <summary>Something on which it depends how large rectangles are and where they stand. Whatever changes in it is told to the layout.</summary>
public abstract class LayoutPart : Component
{
    protected override void OnEnabled() => Note();

    protected override void OnDisabled() => Note();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Note();
    }

    void Note()
    {
        if (HasObject) Object.Get<UiRect>()?.NoteWish();
    }
}
