using System.Numerics;

namespace Engine;

/// <summary>The part of the window that the program draws into. Points on it are pixels from the lower-left corner.</summary>
public sealed class Screen
{
    /// <summary>In pixels.</summary>
    public Vector2 Size { get; private set; } = new(1280, 720);

    /// <summary>Pixels for each unit in which the user's desktop measures: 1, 1.5, 2.</summary>
    public float Density { get; private set; } = 1;

    /// <summary>The part, in pixels, that nothing of the device covers. A window is free everywhere.</summary>
    public Rect SafeArea => safeArea ?? new Rect(0, 0, Size.X, Size.Y);

    Rect? safeArea;

    public event Action? Changed;

    public void Resize(Vector2 size, float density)
    {
        if (size == Size && density == Density) return;
        (Size, Density) = (Vector2.Max(size, Vector2.One), density);
        Changed?.Invoke();
    }

    /// <summary>Null: all of it.</summary>
    public void SetSafeArea(Rect? area)
    {
        safeArea = area;
        Changed?.Invoke();
    }
}
