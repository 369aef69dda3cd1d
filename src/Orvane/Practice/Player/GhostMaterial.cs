using Engine;
using Engine.Rendering;
using Engine.Ui;

namespace Orvane;

/// <summary>
/// What the practising user's ghost and its ball are made of: see-through, in the colour of all that leads them, and glowing, so that they
/// stand out from grass and wood.
/// </summary>
static class GhostMaterial
{
    static readonly Color baseEmission = Color.Lerp(Color.Black, Theme.Lead, 0.8f);

    public static Material New() => new() { Name = "GhostMat", Color = Theme.Lead };

    /// <param name="glow">From 0 to 1.</param>
    public static void Fade(Material material, float alpha, float glow)
    {
        material.Color = material.Color.WithAlpha(alpha);
        material.Emission = Color.Lerp(Color.Black, baseEmission, glow);
    }
}
