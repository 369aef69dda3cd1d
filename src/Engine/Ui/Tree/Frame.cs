using System.Numerics;

namespace Engine.Ui;

/// <summary>What an object of a canvas gets from those above it, and what it adds for those below.</summary>
ref struct Frame
{
    Rect clip;

    /// <summary>The nearest rectangle, unturned, in canvas units.</summary>
    public Rect Area { get; private init; }

    /// <summary>What masks above leave of the canvas.</summary>
    public readonly Rect Clip => clip;
    public float Opacity { get; private init; }

    /// <summary>From unturned coordinates to what is seen.</summary>
    public Matrix3x2 Turn { get; private init; }

    public UiRect? Rect { get; private init; }
    public FadeGroup? Fade { get; private init; }
    public Mask? Mask { get; private init; }

    /// <summary>What a canvas starts with that is painted by itself.</summary>
    public static Frame Over(Canvas canvas, Rect surface)
    {
        SceneObject? parent = canvas.IsNested ? canvas.Object.Parent : null;
        float opacity = 1;
        for (SceneObject? above = parent; above != null; above = above.Parent)
            if (above.Get<FadeGroup>() is { IsEnabled: true } fade) opacity *= fade.Opacity;
        UiRect? rect = parent?.GetAbove<UiRect>();
        Matrix3x2 turn = rect?.ToCanvas ?? Matrix3x2.Identity;
        if (canvas.Root.Growth is not 1 and var growth) turn *= Matrix3x2.CreateScale(growth);
        return new Frame { Area = rect?.Area ?? surface, clip = surface, Opacity = opacity, Turn = turn };
    }

    /// <summary>False when the object and all below it are not part of this picture.</summary>
    public readonly bool Enter(SceneObject each, Canvas layer, out Frame frame)
    {
        frame = default;
        if (!each.IsActive) return false;
        UiRect? rect = null;
        FadeGroup? fade = null;
        Mask? mask = null;
        for (int i = 0; i < each.Components.Count; i++)
        {
            switch (each.Components[i])
            {
                case UiRect found: rect = found; break;
                case FadeGroup { IsEnabled: true } found: fade = found; break;
                case Mask { IsEnabled: true } found: mask = found; break;
                case Canvas canvas when !canvas.IsEnabled || canvas != layer && canvas.IsLayer: return false;
            }
        }

        Rect area = rect == null ? Area : each == layer.Object && !layer.IsNested ? new Rect(0, 0, rect.Size.X, rect.Size.Y) : rect.AreaIn(Area);
        frame = new Frame
        {
            Area = area,
            clip = clip,
            Opacity = Opacity * (fade?.Opacity ?? 1),
            Turn = rect is { IsTurned: true } ? rect.TurnIn(area) * Turn : Turn,
            Rect = rect,
            Fade = fade,
            Mask = mask,
        };
        return true;
    }

    /// <summary>The frame for the children.</summary>
    public readonly Frame Inside
    {
        get
        {
            Frame inside = this;
            if (Mask != null) inside.clip = clip.Intersect(UiRect.Bounds(Turn, Area));
            return inside;
        }
    }
}
