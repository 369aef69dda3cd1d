using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Pictures on some of the boards around a field.</summary>
/// <param name="Banner_Indices">None: on all of them.</param>
public sealed record BrandContentCourtside(BrandFile Banner_Horizontal, int[]? Banner_Indices = null)
{
    public Vector2 Banner_Scale { get; init; } = Vector2.One;
}

/// <summary>Twelve boards around a field with what a club shows on them: five along each side, one at each end. Only who stands before one sees it.</summary>
public sealed class CourtsideAdvertising : RebrandableComponent
{
    const int AlongSide = 5;

    public required IReadOnlyList<MeshVisual> AdvertisingBanners { get; init; }

    /// <summary>The key of the place: a brand may have other pictures for each.</summary>
    public required string Place { get; init; }

    public static SceneObject Build(Venue venue)
    {
        Mesh board = Board(venue.Boards.Size);
        MeshVisual[] banners = [.. Places(venue).Select(place => new MeshVisual { Mesh = board })];
        var boards = new SceneObject("banners", new CourtsideAdvertising { AdvertisingBanners = banners, Place = venue.Key });
        foreach ((MeshVisual banner, (Vector3 at, Vector3 facing)) in banners.Zip(Places(venue)))
        {
            var place = new SceneObject("banner", banner) { Transform = { LocalPosition = at, LocalRotation = Angles.Look(facing) } };
            place.SetActive(false);
            boards.Add(place);
        }

        boards.Get<CourtsideAdvertising>()!.Rebrand(BrandContent.Current);
        return boards;
    }

    /// <summary>Where two entries name the same board, the last one holds.</summary>
    public override void Rebrand(BrandContent brand)
    {
        foreach (BrandContentCourtside entry in brand.Courtside_Banners.GetValueOrDefault(Place, [])) replaceBanners(entry);
    }

    public override IEnumerable<Component> GetObject() => AdvertisingBanners;

    void replaceBanners(BrandContentCourtside entry)
    {
        if (Load(entry.Banner_Horizontal.Address) is not { } picture) return;
        var paint = new Material { Surface = Surface.Baked, Texture = InLight(picture) };
        int count = AdvertisingBanners.Count;
        int[] indices = entry.Banner_Indices is { Length: > 0 } chosen ? chosen : [.. Enumerable.Range(0, count)];
        for (int i = 0; i < indices.Length; i++)
        {
            if (indices[i] >= 0 && indices[i] < count) swapBanner(paint, entry.Banner_Scale, indices[i]);
            else World.Current.Log.Error($"{this} applying branding to an out-of-limits courtside banner, index {i} of {count} banners");
        }
    }

    void swapBanner(Material paint, Vector2 scale, int index)
    {
        MeshVisual banner = AdvertisingBanners[index];
        banner.Materials = [paint];
        banner.Object.Transform.LocalScale = new Vector3(scale, 0);
        banner.Object.SetActive(true);
    }

    /// <summary>A club's damaged picture must not keep its athletes from the field.</summary>
    static PixelImage? Load(string address)
    {
        try { return Pictures.Load(World.Current, address); }
        catch (InvalidDataException problem)
        {
            World.Current.Log.Error($"The banner {address} cannot be shown: {problem.Message}");
            return null;
        }
    }

    static IEnumerable<(Vector3 At, Vector3 Facing)> Places(Venue venue)
    {
        (Vector2 gap, float aside, float above) = (venue.Boards.Gap, venue.Boards.Aside, venue.Boards.Above);
        for (int i = 0; i < AlongSide; i++) yield return (new Vector3(gap.X, above, venue.Length * (i + 0.5f) / AlongSide), -Vector3.UnitX);
        for (int i = 0; i < AlongSide; i++) yield return (new Vector3(-venue.Width - gap.X, above, venue.Length * (i + 0.5f) / AlongSide), Vector3.UnitX);
        yield return (new Vector3(venue.Center.X + aside, above, -gap.Y), Vector3.UnitZ);
        yield return (new Vector3(venue.Center.X - aside, above, venue.Length + gap.Y), -Vector3.UnitZ);
    }

    /// <summary>Stands on the ground and looks along z.</summary>
    static Mesh Board(Vector2 size) => new()
    {
        Name = "banner",
        Positions = [new(size.X / 2, 0, 0), new(size.X / 2, size.Y, 0), new(-size.X / 2, size.Y, 0), new(-size.X / 2, 0, 0)],
        Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
        Colors = [Vector4.One, Vector4.One, Vector4.One, Vector4.One],
        TexCoords = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

    /// <summary>Scenery is painted with amounts of light, which grow with the square of what a screen shows.</summary>
    static PixelImage InLight(PixelImage shown) =>
        new(shown.Width, shown.Height, [.. shown.Pixels.Select((value, i) => i % 4 == 3 ? value : (byte)(value * value / 255))]);
}
