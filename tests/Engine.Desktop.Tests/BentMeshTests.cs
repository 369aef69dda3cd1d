/*
 * Checks that a skinned mesh is drawn where its joint puts it, not dropped because its modelled
 * place lies outside the view.
 */
using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public class BentMeshTests
{
    [DrawnFact]
    public void WhoLeansOverKeepsTheirHairWhereTheirHeadWouldBeOutOfThePictureUpright()
    {
        using var world = new World();
        using World.Scope scope = world.Enter();
        world.Screen.Resize(new Vector2(160, 90), 1);
        SceneObject eye = world.Scenes.Permanent.Add(new SceneObject("eye", new Camera { Background = Color.Black }));
        // The eye stands 1 m before the hair at height 0.8. With 30 degrees from the middle to the
        // upper edge it sees up to about 0.8 + 0.58 = 1.38, so hair left at 1.7 to 1.9 would be
        // out of the picture, while the joint brings it down to 0.7 to 0.9.
        eye.Transform.Position = new Vector3(0, 0.8f, -1);
        // Hair is modelled at its place on a standing body, and only its joint tells where the head is.
        var hair = new Mesh
        {
            Positions = [new(-0.1f, 1.7f, 0), new(0, 1.9f, 0), new(0.1f, 1.7f, 0)],
            Indices = [0, 1, 2, 0, 2, 1],
            Joints = [(0, 0, 0, 0), (0, 0, 0, 0), (0, 0, 0, 0)],
            Weights = [Vector4.UnitX, Vector4.UnitX, Vector4.UnitX],
        };
        world.Scenes.Permanent.Add(new SceneObject("hair", new SkinVisual
        {
            Mesh = hair,
            Materials = [new Material { Surface = Surface.Mark }],
            JointCount = 1,
            Joints = static joints => joints[0] = Matrix4x4.CreateTranslation(0, -1, 0),
        }));
        using var renderer = new OffscreenRenderer();
        PixelImage picture = renderer.Render(world);
        // Four bytes make a pixel, so this is the red of the middle one.
        Assert.Equal(255, picture.Pixels[(picture.Height / 2 * picture.Width + picture.Width / 2) * 4]);
    }
}
