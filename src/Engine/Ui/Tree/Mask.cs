namespace Engine.Ui;

/// <summary>Cuts everything below its object to the object's rectangle.</summary>
public sealed class Mask : Component
{
    Corners corners;
    bool showsGraphic = true;

    public Corners Corners
    {
        get => corners;
        set { corners = value; Changed(); }
    }

    /// <summary>Whether the object's own picture is painted too.</summary>
    public bool ShowsGraphic
    {
        get => showsGraphic;
        set { showsGraphic = value; Changed(); }
    }

    protected override void OnEnabled() => Changed();
    protected override void OnDisabled() => Changed();

    void Changed()
    {
        if (!HasObject || !Object.IsActive) return;
        foreach (Graphic graphic in Object.GetAllBelow<Graphic>()) graphic.Repaint();
    }
}
