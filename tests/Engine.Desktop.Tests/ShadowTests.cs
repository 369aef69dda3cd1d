using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public class ShadowTests
{
    const float High = 2;

    [DrawnFact]
    public void AShadowIsOnlyWhereItsThrowerStandsNow()
    {
        using var world = new World();
        using World.Scope scope = world.Enter();
        world.Screen.Resize(new Vector2(160, 90), 1);
        SceneObject eye = world.Scenes.Permanent.Add(new SceneObject("eye", new Camera { IsOrthographic = true, HalfHeight = 10 }));
        eye.Transform.Position = new Vector3(0, 20, 0);
        eye.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);
        world.Scenes.Permanent.Add(new SceneObject("ground", Square(50, Surface.Ground)));
        MeshVisual thrower = Square(1, Surface.Lit);
        thrower.ThrowsShadow = true;
        SceneObject kite = world.Scenes.Permanent.Add(new SceneObject("kite", thrower));
        using var renderer = new OffscreenRenderer();
        for (int i = 0; i < 12; i++)
        {
            int there = i % 4;
            kite.Transform.Position = new Vector3(PlaceOf(there), High, 0);
            PixelImage picture = renderer.Render(world);
            int[] light = [.. Enumerable.Range(0, 4).Select(place => LightAt(picture, PlaceOf(place)))];
            Assert.All(light.Where((_, place) => place != there), sunny => Assert.True(sunny > light[there] * 1.3f, $"{i}: {string.Join(", ", light)}"));
        }

        static float PlaceOf(int place) => place * 4 - 8;

        int LightAt(PixelImage picture, float x)
        {
            Vector3 sun = world.Get<Atmosphere>().SunDirection, shade = new Vector3(x, 0, 0) - sun * (High / sun.Y);
            float scale = picture.Height / 20f;
            return picture.Pixels[((int)(picture.Height / 2 + shade.Z * scale) * picture.Width + (int)(picture.Width / 2 + shade.X * scale)) * 4 + 1];
        }

        static MeshVisual Square(float half, Surface surface) => new()
        {
            Mesh = new Mesh { Positions = [new(-half, 0, -half), new(-half, 0, half), new(half, 0, half), new(half, 0, -half)], Indices = [0, 1, 2, 0, 2, 3] },
            Materials = [new Material { Surface = surface }],
        };
    }
}
