/*
 * Checks that scenery which a renderer may keep from picture to picture never appears at an old
 * place. A board is moved to three places before a resting camera, and at each one many pictures
 * are rendered with the same renderer. Every picture, also the first after a move, must show the
 * board at its place and at neither of the others.
 */
using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Tests;

[Collection("windows")]
public class KeptSceneryTests
{
    /// <summary>While the camera comes to rest, while the scenery is drawn strip by strip, and after.</summary>
    const int Pictures = 40;

    [DrawnFact]
    public void ABoardOnTheFieldIsSeenWhereItStandsInEveryPictureOfARestingCamera()
    {
        using var world = new World();
        using World.Scope scope = world.Enter();
        world.Screen.Resize(new Vector2(160, 90), 1);
        world.Scenes.Permanent.Add(new SceneObject("eye", new Camera { Background = Color.Black }));
        SceneObject board = world.Scenes.Permanent.Add(new SceneObject("board", new MeshVisual
        {
            Mesh = new Mesh { Positions = [new(-0.5f, -2, 0), new(-0.5f, 2, 0), new(0.5f, 2, 0), new(0.5f, -2, 0)], Indices = [0, 1, 2, 0, 2, 3] },
            Materials = [new Material { Surface = Surface.Baked }],
        }));
        using var renderer = new OffscreenRenderer { QualityLevel = 2 };
        foreach (float x in new[] { 0, 2, -2 })
        {
            board.Transform.Position = new Vector3(x, 0, 5);
            for (int i = 0; i < Pictures; i++)
            {
                PixelImage picture = renderer.Render(world);
                Assert.Equal((x < 0, x == 0, x > 0), (IsSeen(picture, -2), IsSeen(picture, 0), IsSeen(picture, 2)));
            }
        }

        static bool IsSeen(PixelImage picture, float x)
        {
            // At 5 m half the picture's height spans 5 * tan 30 = 2.89 m. With 160 by 90 pixels, x
            // = 2 lies 31 columns from the middle, in column 111. The board reaches only about 8
            // columns to each side, so the three probes cannot meet.
            int column = (int)(picture.Width / 2 + x * picture.Height / 2 / (5 * MathF.Tan(30 * Angles.ToRadians)));
            return picture.Pixels[(picture.Height / 2 * picture.Width + column) * 4] > 0;
        }
    }
}
