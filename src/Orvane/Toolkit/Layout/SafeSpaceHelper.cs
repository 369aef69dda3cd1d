using System.Numerics;
using Engine;
using Engine.Ui;

namespace Orvane;

/// <summary>Keeps a panel out of the strips that notches and system bars take from a screen.</summary>
public sealed class SafeSpaceHelper : Component
{
    public enum MOVE_TYPE
    {
        NONE,
        /// <summary>The edge in the strip moves in.</summary>
        RESIZE,
        /// <summary>The panel moves as it is.</summary>
        TRANSLATE,
        /// <summary>The edge stays and the other one moves out by as much.</summary>
        EXPAND,
    }

    UiRect? panel;
    Canvas? canvas;
    Vector2 defaultOffsetMin, defaultOffsetMax;

    public MOVE_TYPE HorizontalMoveType { get; init; } = MOVE_TYPE.RESIZE;
    public MOVE_TYPE VerticalMoveType { get; init; } = MOVE_TYPE.RESIZE;

    /// <summary>The area that the panel was fitted to last, in pixels.</summary>
    public Rect CurrentSafeArea { get; private set; }

    protected override void OnCreated()
    {
        panel = Object.Get<UiRect>();
        if (panel == null) World.Log.Error($"{Object.Name} does not have required component: {nameof(UiRect)}");
    }

    protected override void OnFirstFrame()
    {
        canvas = Canvas.Above(Object);
        if (panel == null || canvas == null) return;
        (defaultOffsetMin, defaultOffsetMax) = (panel.OffsetMin, panel.OffsetMax);
        MakeSafe();
    }

    protected override void OnAfterFrame()
    {
        if (World.Screen.SafeArea != CurrentSafeArea) MakeSafe();
    }

    /// <summary>Always from the panel's own place, so that changes never add up; a resized window moves that place too.</summary>
    void MakeSafe()
    {
        if (panel == null || canvas == null) return;
        (panel.OffsetMin, panel.OffsetMax) = (defaultOffsetMin, defaultOffsetMax);
        Rect safe = CurrentSafeArea = World.Screen.SafeArea, rest = panel.PixelArea;
        (float left, float right) = Move(HorizontalMoveType, MathF.Max(safe.X - rest.X, 0), MathF.Min(safe.Right - rest.Right, 0));
        (float low, float high) = Move(VerticalMoveType, MathF.Max(safe.Y - rest.Y, 0), MathF.Min(safe.Top - rest.Top, 0));
        panel.OffsetMin = defaultOffsetMin + new Vector2(left, low) / canvas.Scale;
        panel.OffsetMax = defaultOffsetMax + new Vector2(right, high) / canvas.Scale;
    }

    static (float Min, float Max) Move(MOVE_TYPE type, float low, float high) => type switch
    {
        MOVE_TYPE.RESIZE => (low, high),
        MOVE_TYPE.TRANSLATE => (low + high, low + high),
        MOVE_TYPE.EXPAND => (high, low),
        _ => (0, 0),
    };
}
