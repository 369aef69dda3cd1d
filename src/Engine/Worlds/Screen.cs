using System.Numerics;

namespace Engine;

/// <summary>The part of the window that the program draws into. Points on it are pixels from the lower-left corner.</summary>
public sealed class Screen
{
    /// <summary>In pixels.</summary>
    public Vector2 Size { get; private set; } = new(1280, 720);

    /// <summary>Pixels for each unit in which the user's desktop measures: 1, 1.5, 2.</summary>
    public float Density { get; private set; } = 1;

    public event Action? Changed;

    public void Resize(Vector2 size, float density)
    {
        if (size == Size && density == Density) return;
        (Size, Density) = (Vector2.Max(size, Vector2.One), density);
        Changed?.Invoke();
    }
}
