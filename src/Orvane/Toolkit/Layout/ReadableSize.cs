using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// Enlarges its object in a small or narrow window, so that letters can be read there and a finger hits the buttons. What fills
/// its parent goes on filling it.
/// </summary>
public sealed class ReadableSize : Component
{
    /// <summary>An ordinary button in canvas units, and how many pixels of a plain screen it is to have at least.</summary>
    const float Button = 56, Wanted = 48;

    /// <summary>In canvas units: what has to be free for it in its own size. It grows only as far as the window has more.</summary>
    public required Vector2 Room { get; init; }

    /// <summary>How far below the upper edge it hangs where a window is too low for its full growth.</summary>
    public float? TopInLowWindow { get; init; }

    Vector2 fitted;
    float top;

    protected override void OnCreated() => top = Object.Get<UiRect>()!.AnchoredPosition.Y;
    protected override void OnEnabled() => Fit();

    protected override void OnFrame()
    {
        if (fitted != World.Screen.Size) Fit();
    }

    void Fit()
    {
        fitted = World.Screen.Size;
        // The canvas may be drawn larger than others already.
        Canvas canvas = Canvas.Above(Object)!.Root;
        Vector2 room = canvas.Size / Room;
        float wanted = Wanted * World.Screen.Density / (Button * canvas.Scale);
        float scale = MathF.Max(1, MathF.Min(wanted, MathF.Min(room.X, room.Y)));
        UiRect rect = Object.Get<UiRect>()!;
        rect.Scale = new Vector2(scale);
        if (rect.AnchorMin != rect.AnchorMax) rect.Size = rect.Parent!.Size / scale;
        if (TopInLowWindow is { } low) rect.AnchoredPosition = rect.AnchoredPosition with { Y = wanted > 1 && room.Y < wanted ? -low : top };
    }
}
