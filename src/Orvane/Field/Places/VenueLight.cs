/*
 * Lights a place from its entry in venues/light.json. Enabling the component reads the entry under
 * the venue's key and sets the resulting Atmosphere on its world. The sun's direction, the windows
 * and the beam are mirrored in x on the way.
 */
using System.Numerics;
using System.Text.Json;
using Engine;
using Engine.Rendering;

namespace Orvane;

/// <summary>Gives the world the light, air and ground of a place when its object comes.</summary>
public sealed class VenueLight(Venue venue) : Component
{
    protected override void OnEnabled() => World.Set(Read(World, venue));

    public static Atmosphere Read(World world, Venue venue)
    {
        // Without the file an empty object is parsed, so the lookup finds no key and the result is
        // a default Atmosphere, as for a venue without an entry.
        using var file = JsonDocument.Parse(world.Outside.Assets.Read("venues/light.json") ?? "{}"u8.ToArray());
        if (!file.RootElement.TryGetProperty(venue.Key, out JsonElement light)) return new Atmosphere();
        // These three lists may be absent from an entry. The first two window numbers are later
        // negated and swapped, which keeps the smaller one first: 3 and 5 become -5 and -3.
        float[] windows = Hall("windows", [-1, 0, 0, 1]), beam = Hall("beam", [-1, 1, 0, 0]), panes = Hall("panes", [0, 1, 0, 0]);
        return new Atmosphere
        {
            SunDirection = Vector("sunDirection") * new Vector3(-1, 1, 1),
            SunColor = Vector("sunColour"),
            SkyLight = Vector("skyLight"),
            GroundLight = Vector("groundLight"),
            HazeNear = Vector("fogNear"),
            HazeFar = Vector("fogColour"),
            HazeStart = Number("fogStart"),
            HazeDensity = Number("fogDensity"),
            Exposure = Number("exposure"),
            Zenith = Vector("zenith"),
            Horizon = Vector("horizon"),
            SunGlow = Vector("sunGlow"),
            Clouds = Number("clouds"),
            CloudImage = Pictures.Load(world, "venues/textures/clouds.png", repeats: true),
            GroundImage = Pictures.Load(world, venue == Venue.Basketball ? "venues/textures/planks.png" : "venues/textures/grass.png", repeats: true),
            GroundDark = Vector("toneDark"),
            GroundBright = Vector("toneLight"),
            MowingBand = Number("band"),
            // The walls change sides with x.
            Windows = new Vector4(-windows[1], -windows[0], windows[2], windows[3]),
            Beam = new Vector4(-beam[0], beam[1], beam[2], beam[3]),
            Panes = new Vector4(panes),
        };

        // Throws when the name is absent, so an entry that exists has to hold all the plain
        // numbers and vectors read above.
        float Number(string name) => light.GetProperty(name).GetSingle();
        float[] Hall(string name, float[] outdoors) => light.TryGetProperty(name, out JsonElement list) ? Numbers(list) : outdoors;
        // Uses the first three numbers; a shorter list throws.
        Vector3 Vector(string name) => new(Numbers(light.GetProperty(name)));
    }

    static float[] Numbers(JsonElement list) => [.. list.EnumerateArray().Select(each => each.GetSingle())];
}
