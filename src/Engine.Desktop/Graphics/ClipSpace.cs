using System.Numerics;

namespace Engine.Desktop.Graphics;

/// <summary>The engine's depth runs from 0 to 1; the graphics library wants -1 to 1 for drawing and 0 to 1 for looking up.</summary>
static class ClipSpace
{
    public static readonly Matrix4x4 FullDepth = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    public static readonly Matrix4x4 ToTexture = new(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 1, 0, 0.5f, 0.5f, 0, 1);
}
