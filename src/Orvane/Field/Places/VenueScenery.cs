using Engine;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane;

/// <summary>Builds what is seen of a place: land or hall, lines, goals. Every object has the name of its node in the model.</summary>
public static class VenueScenery
{
    public static SceneObject Build(Venue venue)
    {
        World world = World.Current;
        SceneObject scenery = world.Get<ModelSet>().Get(venue.Model).Build();
        var dressed = new Dictionary<Material, Material>();
        foreach (MeshVisual visual in scenery.GetAllBelow<MeshVisual>(alsoInactive: true))
            visual.Materials = [.. visual.Materials.Select(Dress)];
        // A court has several sets of lines; one shows at a time.
        scenery.Find("nbaCourtLines")?.SetActive(false);
        scenery.Find("customCourtLines")?.SetActive(false);
        return scenery;

        // The model's own materials belong to everybody and have no pictures.
        Material Dress(Material plain)
        {
            if (dressed.TryGetValue(plain, out Material? known)) return known;
            Material own = dressed[plain] = plain.Copy();
            own.Texture ??= plain.Surface switch
            {
                Surface.Leaves => Pictures.Load(world, "venues/textures/leaves.png"),
                Surface.Net => Pictures.Load(world, "venues/textures/net.png", repeats: true),
                _ => null,
            };
            return own;
        }
    }
}
