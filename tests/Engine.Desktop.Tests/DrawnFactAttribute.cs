using System.Runtime.InteropServices;

namespace Engine.Desktop.Tests;

/// <summary>A test that draws with OpenGL. It needs no display, but the library that every desktop has and a build machine may lack.</summary>
sealed class DrawnFactAttribute : FactAttribute
{
    public DrawnFactAttribute() => Skip = Drawn.Missing;
}

/// <inheritdoc cref="DrawnFactAttribute"/>
sealed class DrawnTheoryAttribute : TheoryAttribute
{
    public DrawnTheoryAttribute() => Skip = Drawn.Missing;
}

static class Drawn
{
    /// <summary>Only the library is looked for: were it there and nothing drawn, a test must fail.</summary>
    public static string? Missing { get; } = OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libEGL.so.1", out _)
        ? "This machine has no libEGL.so.1 to draw with (on Debian: apt install libegl1 libgl1-mesa-dri)." : null;
}
