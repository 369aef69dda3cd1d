/*
 * Renders kites above a lit ground, seen straight from above, and compares the ground in the
 * middle kite's shadow with the ground on both sides of it. One renderer draws all the pictures
 * while the kite moves, so a shadow that lags behind a picture darkens a place that has to be
 * bright.
 */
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
        SceneObject kite = AddKite(0);
        // The shadow map lies around all that throws shadows: it must not go along with the one.
        AddKite(-12);
        AddKite(12);
        using var renderer = new OffscreenRenderer();
        // The kite goes through 0, 0.5, 1 and 1.5 and jumps back, three times over.
        for (int i = 0; i < 12; i++)
        {
            float x = i % 4 * 0.5f;
            kite.Transform.Position = new Vector3(x, High, 0);
            PixelImage picture = renderer.Render(world);
            int shade = LightAt(picture, x);
            // The kite reaches 1 to each side, so 1.25 is just outside its shadow. At x = 0.5 this
            // looks at -0.75, which the kite shaded one picture earlier.
            Assert.InRange(LightAt(picture, x - 1.25f), shade * 1.3, 255);
            Assert.InRange(LightAt(picture, x + 1.25f), shade * 1.3, 255);
        }

        SceneObject AddKite(float x)
        {
            MeshVisual visual = Square(1, Surface.Lit);
            visual.ThrowsShadow = true;
            SceneObject added = world.Scenes.Permanent.Add(new SceneObject("kite", visual));
            added.Transform.Position = new Vector3(x, High, 0);
            return added;
        }

        // How bright the ground is where the sun draws a point of the kites' height.
        int LightAt(PixelImage picture, float x)
        {
            // The sun's direction is scaled until its Y equals High; its X and Z are then how far
            // the shadow is shifted. A sun of (0.6, 0.8, 0) moves it by -1.5 in X.
            Vector3 sun = world.Get<Atmosphere>().SunDirection, shade = new Vector3(x, 0, 0) - sun * (High / sun.Y);
            // The camera sees twice its HalfHeight of 10, so 20 metres fill the height of the
            // picture.
            float scale = picture.Height / 20f;
            // The middle of the picture is the world's origin. Each pixel has four bytes, of which
            // the second is read.
            return picture.Pixels[((int)(picture.Height / 2 + shade.Z * scale) * picture.Width + (int)(picture.Width / 2 + shade.X * scale)) * 4 + 1];
        }

        static MeshVisual Square(float half, Surface surface) => new()
        {
            Mesh = new Mesh { Positions = [new(-half, 0, -half), new(-half, 0, half), new(half, 0, half), new(half, 0, -half)], Indices = [0, 1, 2, 0, 2, 3] },
            Materials = [new Material { Surface = surface }],
        };
    }
}
