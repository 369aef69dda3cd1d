namespace Engine.Ui;

/// <summary>The colours of a kind of button, and its shape.</summary>
public sealed record ButtonLook(StateColors Plate, StateColors Content, float Radius = Theme.ControlRadius)
{
    static readonly StateColors OnDark = new(Theme.Text1, Theme.TextOff), OnPaperInk = new(Theme.TextPaper, Theme.TextOff);

    /// <summary>The one thing to do next.</summary>
    public static ButtonLook Primary =>
        new(new StateColors(Theme.Accent, Theme.AccentHover, Theme.AccentPressed, Theme.AccentOff), new StateColors(Theme.OnAccent, Theme.TextOff));

    public static readonly ButtonLook Secondary = new(new StateColors(Theme.Ink3, Theme.Ink4, Theme.Ink2, Theme.Ink2), OnDark);

    /// <summary>For rare or backward steps: only the text, until somebody points at it.</summary>
    public static readonly ButtonLook Quiet = new(new StateColors(Color.Clear, Theme.Hover, Theme.Press, Color.Clear), OnDark);

    /// <summary>A plate over the field.</summary>
    public static readonly ButtonLook OnField =
        new(new StateColors(Theme.Glass, Theme.Ink3, Theme.Ink0, Theme.Glass), OnDark, Theme.PanelRadius) { Shadow = Theme.Low };

    /// <summary>A plate over the whiteboard, where nothing has to shine through.</summary>
    public static readonly ButtonLook OnBoard = OnField with { Plate = OnField.Plate with { Normal = Theme.Ink1, Disabled = Theme.Ink1 } };

    /// <summary>The control that is used most: a light plate with a dark sign.</summary>
    public static readonly ButtonLook Light =
        new(new StateColors(Theme.Text1, Color.White, Color.FromRgb(0xDAD9DD), Theme.Ink4), new StateColors(Theme.Ink1, Theme.TextOff));

    public static readonly ButtonLook OnPaper = new(new StateColors(Theme.Paper2, Color.FromRgb(0xE0DFE3), Color.FromRgb(0xD2D1D6), Theme.Paper2), OnPaperInk);

    /// <summary>One of several: the chosen one is a light plate with dark content.</summary>
    public static readonly ButtonLook Segment = new(Quiet.Plate, new StateColors(Theme.Text2, Theme.TextOff), Theme.InnerRadius)
    {
        ChosenPlate = new StateColors(Theme.Text1, Theme.Ink4),
        ChosenContent = new StateColors(Theme.TextPaper, Theme.TextOff),
    };

    public Shadow Shadow { get; init; }

    /// <summary>Where others would cover a ring around it.</summary>
    public bool HasRingInside { get; init; }
    public StateColors? ChosenPlate { get; init; }
    public StateColors? ChosenContent { get; init; }

    public Rim Rim { get; init; }

    /// <summary>Lets a button that is there already take these colours.</summary>
    public void Dress(SceneObject button)
    {
        foreach (StateTint tint in button.GetAllBelow<StateTint>(alsoInactive: true)) tint.Colors = tint.Object == button ? Plate : Content;
        if (button.Get<RoundedImage>() is { } plate) (plate.Shadow, plate.Rim) = (Shadow, Rim);
    }

    /// <summary>What colours the texts and icons on such a button.</summary>
    public StateTint ContentTint => new(Content) { Chosen = ChosenContent };
}
