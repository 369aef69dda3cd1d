using System.Numerics;

namespace Engine.Rendering;

/// <summary>
/// Light, air and ground of the place where a world's scene stands. Colours are amounts of light, not screen values.
/// The defaults are a mild afternoon on grass.
/// </summary>
public sealed record Atmosphere
{
    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection { get; init; } = Vector3.Normalize(new Vector3(-0.622f, 0.602f, 0.501f));
    public Vector3 SunColor { get; init; } = new(1.27f, 1.10f, 0.82f);

    /// <summary>What lights surfaces from above and from below, in the sun and in the shade.</summary>
    public Vector3 SkyLight { get; init; } = new(0.33f, 0.41f, 0.53f);
    public Vector3 GroundLight { get; init; } = new(0.16f, 0.19f, 0.11f);

    /// <summary>Haze begins at a distance in metres, grows by a share for each metre, and turns from the near to the far colour.</summary>
    public Vector3 HazeNear { get; init; } = new(0.42f, 0.66f, 0.74f);
    public Vector3 HazeFar { get; init; } = new(0.76f, 0.87f, 0.96f);
    public float HazeStart { get; init; } = 60;
    public float HazeDensity { get; init; } = 0.0017f;
    public float Exposure { get; init; } = 1;

    public Vector3 Zenith { get; init; } = new(0.155f, 0.36f, 0.66f);
    public Vector3 Horizon { get; init; } = new(0.80f, 0.90f, 0.98f);
    public Vector3 SunGlow { get; init; } = new(0.30f, 0.22f, 0.10f);

    /// <summary>How much of the cloud picture shows, 0 to 1.</summary>
    public float Clouds { get; init; } = 0.62f;

    /// <summary>Metres a second at which the clouds' shadows cross the ground.</summary>
    public float Wind { get; init; } = 1.6f;

    /// <summary>Cloud cover in red, light on the clouds in green.</summary>
    public PixelImage? CloudImage { get; init; }

    /// <summary>Grass or planks as plain numbers: fine in red, clumps in green, broad in blue.</summary>
    public PixelImage? GroundImage { get; init; }
    public Vector3 GroundDark { get; init; } = new(0.038f, 0.127f, 0.042f);
    public Vector3 GroundBright { get; init; } = new(0.188f, 0.342f, 0.095f);

    /// <summary>Width of a mowing band in metres; 0 = a wooden floor.</summary>
    public float MowingBand { get; init; } = 5.028f;

    /// <summary>A wooden floor mirrors two rows of windows: x of the two walls, lower and upper edge of the glass.</summary>
    public Vector4 Windows { get; init; } = new(0, 1, 0, 1);

    /// <summary>Towards the sun that falls through those windows onto the floor, and its strength; 0 = none.</summary>
    public Vector4 Beam { get; init; } = new(1, 1, 0, 0);

    /// <summary>Along the walls: where the first window begins, from one to the next, the pillar beside each, half a bar.</summary>
    public Vector4 Panes { get; init; } = new(0, 1, 0, 0);
}
