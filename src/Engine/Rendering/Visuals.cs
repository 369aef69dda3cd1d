using System.Numerics;

namespace Engine.Rendering;

/// <summary>Something in the scene that cameras see while it is enabled and its object active.</summary>
public abstract class Visual : Component
{
    /// <summary>Among see-through things at one place, higher ones are drawn later.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Its place in the last snapshot, so that the next one finds where it was.</summary>
    internal int Place { get; set; }
    internal int PlaceAge { get; set; } = -1;

    protected override void OnEnabled() => World.Get<VisualSet>().Add(this);
    protected override void OnDisabled() => World.Get<VisualSet>().Remove(this);
}

/// <summary>A mesh with a material for each of its slots.</summary>
public class MeshVisual : Visual
{
    public Mesh? Mesh { get; set; }
    public Material[] Materials { get; set; } = [];
    public bool ThrowsShadow { get; set; }

    /// <summary>Shows the mesh only at some sizes; the shadow does not ask, so the coarsest model throws it.</summary>
    public DetailRange? Detail { get; set; }
}

/// <summary>
/// From how many pixels on, and below how many, a thing that is <paramref name="Height"/> metres high shows.
/// Models of one thing share the height and have ranges that touch.
/// </summary>
public readonly record struct DetailRange(float From, float Below, float Height)
{
    public bool Holds(float pixels) => pixels >= From && pixels < Below;
}

/// <summary>A mesh that bends with a skeleton.</summary>
public sealed class SkinVisual : MeshVisual
{
    /// <summary>Writes one matrix a joint, from the bind pose to the world; asked once a picture, only when some camera sees the figure.</summary>
    public Action<Span<Matrix4x4>>? Joints { get; set; }
    public int JointCount { get; set; }
}

/// <summary>A line through points of the world. Its width lies in the plane across the object's own z, so it does not turn to the camera.</summary>
public sealed class LineVisual : Visual
{
    public List<Vector3> Points { get; } = [];
    public float Width { get; set; } = 0.1f;

    /// <summary>Where the line grows or tapers: its width at the last point.</summary>
    public float? EndWidth { get; set; }

    /// <summary>The points are the object's own and move with it.</summary>
    public bool IsLocal { get; set; }
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White;
    public bool HasRoundEnds { get; set; }
}

/// <summary>A circle line, or a full disc, in the plane across the object's z. Round at any size, and for the price of one quad.</summary>
public sealed class RingVisual : Visual
{
    /// <summary>To the middle of the line. It grows with the object, and the line's width does not.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>None: it is filled.</summary>
    public float? Width { get; set; }
    public Color Color { get; set; } = Color.White;
}

/// <summary>A flat picture in the plane across the object's z.</summary>
public sealed class SpriteVisual : Visual
{
    public PixelImage? Image { get; set; }
    public Vector2 Size { get; set; } = Vector2.One;
    public Color Color { get; set; } = Color.White;
    public bool FacesCamera { get; set; }
}

/// <summary>All visuals of a world that can be seen at this moment.</summary>
public sealed class VisualSet
{
    readonly List<Visual> visuals = [];

    public IReadOnlyList<Visual> All => visuals;

    internal void Add(Visual visual) => visuals.Add(visual);
    internal void Remove(Visual visual) => visuals.Remove(visual);
}
