using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>What the practising user's ghost and its ball are made of: pale, see-through, and glowing less the less one sees of them.</summary>
static class GhostMaterial
{
    static readonly Color baseEmission = Color.FromRgb(0x3A4450);

    public static Material New() => new() { Name = "GhostMat", Color = Color.FromRgb(0xB9C4D0) };

    /// <param name="glow">From 0 to 1.</param>
    public static void Fade(Material material, float alpha, float glow)
    {
        material.Color = material.Color.WithAlpha(alpha);
        material.Emission = Color.Lerp(Color.Black, baseEmission, glow);
    }
}
