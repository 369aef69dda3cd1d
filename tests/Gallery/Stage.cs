/*
 * Sets up a small scene for looking at figures: a lit venue, the colours of a figure and a camera.
 * Set and AddCamera put their objects into the world's permanent scene, while Dress only changes
 * the materials of a figure that the caller already has.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;
using Orvane;

namespace Gallery;

/// <summary>A piece of lawn for figures that are looked at alone. The sun stands behind a camera with a high z.</summary>
static class Stage
{
    public static readonly string[] Models = ["man_disc", "woman_disc", "man_basketball", "woman_basketball", "man_soccer", "woman_soccer"];

    /// <summary>From light to dark; people in a row take one after the other.</summary>
    static readonly float[] Skins = [0.95f, 0.45f, 0.75f, 0.3f, 0.85f, 0.6f, 1];
    /// <summary>
    /// As long as Skins, so skin and hair repeat together: person 7 looks like person 0.
    /// </summary>
    static readonly uint[] Hair = [0x2A1B12, 0x0F0D0C, 0x6B4423, 0x16110E, 0xB08D57, 0x3B2A1E, 0x8C3B1B];

    public static void Set(World world)
    {
        Venue venue = Venue.Ultimate;
        SceneObject place = new SceneObject("place", new VenueLight(venue)).Add(VenueScenery.Build(venue));
        // Moves the venue back by its centre, so that the middle of the field lies at the origin.
        place.Transform.LocalPosition = -venue.Center;
        world.Scenes.Permanent.Add(place);
    }

    public static void Dress(Figure figure, uint jersey, int person)
    {
        figure.MaterialOf("clothes").Color = Color.FromRgb(jersey);
        // Three quarters of the way to black, so the second cloth stays a dark shade of the
        // jersey.
        figure.MaterialOf("clothes2").Color = Color.Lerp(Color.FromRgb(jersey), Color.Black, 0.75f);
        Color number = Colors.GetOptimalTextColorForBackground(Color.FromRgb(jersey), 0.85f);
        foreach (string place in new[] { "number_back_1", "number_back_2", "number_front_1", "number_front_2" }) figure.MaterialOf(place).Color = number;
        float skin = Skins[person % Skins.Length];
        figure.MaterialOf("skin").Color = Color.FromLinear(new Vector4(skin, skin, skin, 1));
        figure.MaterialOf("hair").Color = Color.FromRgb(Hair[person % Hair.Length]);
    }

    /// <summary>
    /// The eye must differ from the point looked at, or there is no direction to turn to. Without a
    /// part the camera fills the whole view.
    /// </summary>
    public static void AddCamera(World world, Vector3 eye, Vector3 at, float fieldOfView, Rect? part = null, uint layers = uint.MaxValue) =>
        world.Scenes.Permanent.Add(new SceneObject("camera", new Camera { FieldOfView = fieldOfView, Viewport = part ?? Rect.Unit, VisibleLayers = layers })
        {
            Transform = { LocalPosition = eye, LocalRotation = Angles.Look(at - eye) },
        });
}
