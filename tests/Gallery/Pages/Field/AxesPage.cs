/*
 * Builds a small scene from plain boxes that shows which way the axes and headings run. Three
 * coloured sticks start at the origin, a plank is turned to heading 90, and an arc of line lies
 * beside them, all seen by a camera behind and above the origin. The second page name adds another
 * camera that draws into a picture, which is then shown both on a board in the scene and in a
 * layer on the screen.
 */
using System.Numerics;
using Engine;
using Engine.Rendering;

namespace Gallery.Pages;

/// <summary>
/// Red x runs right, green y up, blue z forward, and the white pointer at heading 90 looks along +x.
/// A mirrored or turned world is seen at once.
/// </summary>
sealed class AxesPage : Page
{
    public override IEnumerable<string> Names => ["axes", "axes/pictures"];

    public override void Open(World world, string name)
    {
        Scene scene = world.Scenes.Permanent;
        scene.Add(new SceneObject("camera", new Camera { FieldOfView = 45 })
        {
            Transform = { LocalPosition = new Vector3(1.2f, 3.6f, -6.5f), LocalEuler = new Vector3(20, 0, 0) },
        });
        // The box's upper face is at y = 0, so the ground lies just under the axes.
        scene.Add(new SceneObject("ground", Painted(Box(new Vector3(-3, -0.1f, -3), new Vector3(6, 0, 6)), 0x8A8F98)));
        (string, Vector3, uint)[] axes = [("x", Vector3.UnitX, 0xE5484D), ("y", Vector3.UnitY, 0x46A758), ("z", Vector3.UnitZ, 0x3E7BFA)];
        foreach ((string axis, Vector3 way, uint rgb) in axes)
        {
            // Thickens the stick only across its own direction. For x the side is (0, 0.05, 0.05),
            // so the box runs from (0, -0.05, -0.05) to (3, 0.05, 0.05).
            Vector3 side = (Vector3.One - way) * 0.05f;
            MeshVisual stick = Painted(Box(-side, way * 3 + side), rgb);
            stick.ThrowsShadow = true;
            scene.Add(new SceneObject(axis, stick));
        }

        // The plank lies along +z from its own origin, which is heading 0. Turned by 90 it has to
        // reach from x = 1 to x = 2.
        Mesh plank = Box(new Vector3(-0.05f, 0, 0), new Vector3(0.05f, 0.1f, 1));
        var pointer = new SceneObject("pointer at 90", new MeshVisual { Mesh = plank, ThrowsShadow = true });
        pointer.Transform.LocalPosition = new Vector3(1, 0.6f, 1);
        pointer.Transform.LocalEuler = new Vector3(0, 90, 0);
        scene.Add(pointer);

        var line = new LineVisual { Width = 0.08f, HasRoundEnds = true, StartColor = Color.FromRgb(0xF2A51E), EndColor = Color.White };
        // Twenty-five points 0.2 radians apart cover 4.8 radians, about 275 degrees, so the circle
        // stays open and both round ends can be seen.
        for (int i = 0; i <= 24; i++) line.Points.Add(new Vector3(2 + MathF.Cos(i * 0.2f), 0.01f, 3 + MathF.Sin(i * 0.2f)));
        scene.Add(new SceneObject("line", line) { Transform = { LocalEuler = new Vector3(90, 0, 0) } });
        if (name == "axes/pictures") AddPictures(world);
    }

    static MeshVisual Painted(Mesh mesh, uint rgb) => new() { Mesh = mesh, Materials = [new Material { Color = Color.FromRgb(rgb) }] };

    /// <summary>What another camera sees from above: on a board in the scene, and in the window's corner.</summary>
    static void AddPictures(World world)
    {
        // The same target is drawn into by the camera and read by board and corner. Its 16 to 9
        // shape returns in the board, 3.2 by 1.8, and in the corner, 320 by 180, so neither
        // stretches the picture.
        var picture = new RenderTarget(320, 180);
        var camera = new Camera { IsOrthographic = true, HalfHeight = 4, Target = picture, Background = Color.FromRgb(0x222226) };
        world.Scenes.Permanent.Add(new SceneObject("other camera", camera)
        {
            Transform = { LocalPosition = new Vector3(1.5f, 12, 1), LocalEuler = new Vector3(90, 0, 0) },
        });
        var board = new Mesh
        {
            Positions = [new(-1.6f, -0.9f, 0), new(-1.6f, 0.9f, 0), new(1.6f, 0.9f, 0), new(1.6f, -0.9f, 0)],
            TexCoords = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Indices = [0, 1, 2, 0, 2, 3],
        };
        var shown = new Material { Surface = Surface.Mark, Picture = picture };
        world.Scenes.Permanent.Add(new SceneObject("board", new MeshVisual { Mesh = board, Materials = [shown] })
        {
            Transform = { LocalPosition = new Vector3(4, 1.2f, 4) },
        });
        var corner = new ScreenLayer();
        corner.Pictures.Add((picture, new Rect(20, 20, 320, 180)));
        world.Get<ScreenLayers>().Add(corner);
    }

    /// <summary>
    /// Works out each face in a cube from -1 to 1 and then fits it between the two given corners.
    /// Faces share no vertices, so each keeps its own flat normal.
    /// </summary>
    static Mesh Box(Vector3 min, Vector3 max)
    {
        var positions = new List<Vector3>();
        var normals = new List<Vector3>();
        var indices = new List<uint>();
        foreach (Vector3 normal in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            // A top or bottom face needs another up vector, because the cross product of two
            // parallel vectors is zero.
            Vector3 up = normal.Y != 0 ? Vector3.UnitZ : Vector3.UnitY, right = Vector3.Cross(up, -normal);
            uint first = (uint)positions.Count;
            foreach ((int x, int y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
            {
                // Moves the cube's -1 and 1 to 0 and 1, the share of the way from min to max. For
                // the +x face the first corner becomes (1, 0, 0), which is max.X, min.Y, min.Z.
                Vector3 corner = (normal + right * x + up * y + Vector3.One) / 2;
                positions.Add(min + corner * (max - min));
                normals.Add(normal);
            }

            // Two triangles share the diagonal from the first corner to the third.
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        return new Mesh { Name = "box", Positions = [.. positions], Normals = [.. normals], Indices = [.. indices] };
    }
}
