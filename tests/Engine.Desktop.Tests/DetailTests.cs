/*
 * Renders small scenes off screen and reads the middle pixel to see whether the right thing is
 * drawn there. The tests cover the change between models of different detail, the facing of
 * skinned marks, and the order of blended marks at equal depth. The camera stays at the origin and
 * looks along positive z, so things are placed at positive z.
 */
using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public class DetailTests
{
    [DrawnFact]
    public void A_thing_with_a_model_for_near_and_one_for_far_is_seen_at_every_distance()
    {
        using var world = new World();
        using World.Scope scope = world.Enter();
        world.Screen.Resize(new Vector2(160, 90), 1);
        world.Scenes.Permanent.Add(new SceneObject("eye", new Camera { Background = Color.Black }));
        // The middles of the two models lie apart, as those of real ones do.
        SceneObject thing = world.Scenes.Permanent.Add(new SceneObject("thing"));
        // The ranges meet at 15, and the near model takes the values above. Were each model
        // measured from its own middle, 0.2 m apart, neither might be drawn over a stretch of
        // about 0.2 m.
        thing.Add(new SceneObject("near", Model(0, new DetailRange(15, float.MaxValue, 1))));
        thing.Add(new SceneObject("far", Model(-0.2f, new DetailRange(0, 15, 1))));
        using var renderer = new OffscreenRenderer();
        // Steps of 0.05 m are finer than that stretch, so a gap would be hit several times.
        for (float distance = 4.5f; distance < 6; distance += 0.05f)
        {
            thing.Transform.Position = new Vector3(0, 0, distance);
            PixelImage picture = renderer.Render(world);
            Assert.True(picture.Pixels[(picture.Height / 2 * picture.Width + picture.Width / 2) * 4] > 0, $"Nothing is seen {distance} m away.");
        }

        static MeshVisual Model(float z, DetailRange range) => new()
        {
            Mesh = new Mesh { Positions = [new(-0.5f, -0.5f, z), new(-0.5f, 0.5f, z), new(0.5f, 0.5f, z), new(0.5f, -0.5f, z)], Indices = [0, 1, 2, 0, 2, 3] },
            Materials = [new Material { Surface = Surface.Mark }],
            Detail = range,
        };
    }

    [DrawnFact]
    public void A_number_is_seen_on_a_back_that_is_turned_to_the_eye_while_the_feet_are_not()
    {
        using var world = new World();
        using World.Scope scope = world.Enter();
        world.Screen.Resize(new Vector2(160, 90), 1);
        world.Scenes.Permanent.Add(new SceneObject("eye", new Camera { Background = Color.Black }));
        // The normals point along positive z, away from the eye, and only the joint's half turn
        // brings them round to face it. Judged by the object's own rotation, the number would
        // count as turned away and be left out. The matrix turns first and moves second; the other
        // way round it would land at z = -5, behind the eye.
        var number = new SkinVisual
        {
            Mesh = new Mesh
            {
                Positions = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
                Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
                Joints = new (byte, byte, byte, byte)[4],
                Weights = [Vector4.UnitX, Vector4.UnitX, Vector4.UnitX, Vector4.UnitX],
                Indices = [0, 1, 2, 0, 2, 3],
            },
            Materials = [new Material { Blends = true, Emission = Color.White }],
            JointCount = 1,
            Joints = static joints => joints[0] = Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(0, 0, 5),
        };
        world.Scenes.Permanent.Add(new SceneObject("thing", number) { Transform = { LocalPosition = new Vector3(0, 0, 5) } });
        using var renderer = new OffscreenRenderer();
        PixelImage picture = renderer.Render(world);
        Assert.True(picture.Pixels[(picture.Height / 2 * picture.Width + picture.Width / 2) * 4] > 0);
    }

    [DrawnFact]
    public void Of_two_marks_in_one_place_the_same_one_is_on_top_whatever_else_is_there()
    {
        using var world = new World();
        using World.Scope scope = world.Enter();
        world.Screen.Resize(new Vector2(160, 90), 1);
        world.Scenes.Permanent.Add(new SceneObject("eye", new Camera { Background = Color.Black }));
        using var renderer = new OffscreenRenderer();
        // Both marks lie in exactly the same place, so depth cannot decide between them. The white
        // one is added last and must stay on top.
        Add(0, Color.Black);
        Add(0, Color.White);
        // A sort that does not keep equal elements in order may behave well on a short list and
        // swap them on a longer one, so the picture is checked anew with 0 to 39 others.
        for (int others = 0; others < 40; others++)
        {
            PixelImage picture = renderer.Render(world);
            Assert.True(picture.Pixels[(picture.Height / 2 * picture.Width + picture.Width / 2) * 4] > 200, $"The lower one covers the other beside {others} more.");
            // The others stand 2 to 8 m aside, at the same depth as the pair.
            Add(2 + others % 7, Color.Black);
        }

        void Add(float aside, Color color) => world.Scenes.Permanent.Add(
            new SceneObject("mark", new RingVisual { Color = color }) { Transform = { LocalPosition = new Vector3(aside, 0, 5) } });
    }
}
