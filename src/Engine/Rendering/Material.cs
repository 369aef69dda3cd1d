namespace Engine.Rendering;

/// <summary>How a surface is drawn; the place and light that it stands in do the rest.</summary>
public enum Surface
{
    /// <summary>Sun, shadow and sky light: athletes, balls, props.</summary>
    Lit,
    /// <summary>The light is in the points' colours: land, trees, halls.</summary>
    Baked,
    Leaves,
    Ground,
    /// <summary>Field lines that keep their width at any distance.</summary>
    Paint,
    Net,
    /// <summary>The plain colour without light, on or over the ground: rings, paths, cones, drawings.</summary>
    Mark,
}

/// <summary>Colour and kind of a surface. Shared until somebody wants it different: then that one takes a <see cref="Copy"/>.</summary>
public sealed class Material
{
    public string Name { get; init; } = "";
    public Surface Surface { get; init; }

    /// <summary>Below full opacity the surface is drawn see-through.</summary>
    public Color Color { get; set; } = Color.White;
    public Color Emission { get; set; } = Color.Black;

    /// <summary>Points less opaque than this are not drawn at all.</summary>
    public float AlphaCutoff { get; set; }

    /// <summary>The texture's opacity lets what lies behind shine through: lettering, soft spots.</summary>
    public bool Blends { get; set; }

    /// <summary>A closed shape that somebody can be inside of: from there it is not seen.</summary>
    public bool IsOneSided { get; init; }
    public PixelImage? Texture { get; set; }
    public RenderTarget? Picture { get; set; }

    public Material Copy() => (Material)MemberwiseClone();
}

/// <summary>A picture as bytes: red, green, blue, opacity; the first row is the lowest. Raise <see cref="Version"/> after changing pixels.</summary>
public sealed class PixelImage(int width, int height, byte[] pixels)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public byte[] Pixels { get; } = pixels.Length == width * height * 4
        ? pixels : throw new ArgumentException($"A picture of {width} x {height} has {width * height * 4} bytes, not {pixels.Length}.");
    public int Version { get; set; }

    /// <summary>Stretches over the edge or begins anew there.</summary>
    public bool Repeats { get; init; }

    /// <summary>Pixels for each unit of the drawing that this was made from.</summary>
    public float Scale { get; init; } = 1;

    public PixelImage(int width, int height) : this(width, height, new byte[width * height * 4]) { }
}
