using System.Numerics;

namespace Engine.Rendering;

/// <summary>How one camera saw the scene after a step.</summary>
public readonly record struct CameraShot(Camera Camera, Vector3 Position, Quaternion Rotation, float FieldOfView, float HalfHeight);

/// <summary>Where one visual was after a step.</summary>
public readonly record struct VisualShot(Visual Visual, Matrix4x4 World, int FirstJoint, int JointCount)
{
    /// <summary>Its place in the snapshot before, or -1 when it was not there.</summary>
    public int Before { get; init; }
}

/// <summary>
/// All that the renderer needs of a step. Two are kept, so that a fast display can show moments between them.
/// Everything is reused from picture to picture.
/// </summary>
public sealed class Snapshot
{
    readonly List<CameraShot> cameras = [];
    readonly List<VisualShot> visuals = [];
    Matrix4x4[] joints = new Matrix4x4[512];
    int jointCount;

    public IReadOnlyList<CameraShot> Cameras => cameras;
    public List<VisualShot> Visuals => visuals;
    public Atmosphere Atmosphere { get; private set; } = new();
    public ScreenLayers Layers { get; private set; } = new();

    /// <summary>Since the world began.</summary>
    public double Seconds { get; private set; }

    /// <summary>Counts the snapshots of a world.</summary>
    public int Number { get; private set; }

    public ReadOnlySpan<Matrix4x4> Joints(in VisualShot shot) => joints.AsSpan(shot.FirstJoint, shot.JointCount);

    public void Take(World world, int number)
    {
        Number = number;
        Seconds = world.Clock.UnscaledSeconds;
        Atmosphere = world.Get<Atmosphere>();
        Layers = world.Get<ScreenLayers>();
        TakeCameras(world.Get<CameraSet>().All);
        TakeVisuals(world.Get<VisualSet>().All);
    }

    void TakeCameras(IReadOnlyList<Camera> all)
    {
        cameras.Clear();
        for (int i = 0; i < all.Count; i++)
        {
            Camera camera = all[i];
            int place = cameras.Count;
            while (place > 0 && cameras[place - 1].Camera.Order > camera.Order) place--;
            cameras.Insert(place, new CameraShot(camera, camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView, camera.HalfHeight));
        }
    }

    void TakeVisuals(IReadOnlyList<Visual> all)
    {
        visuals.Clear();
        jointCount = 0;
        for (int i = 0; i < all.Count; i++)
        {
            Visual visual = all[i];
            int first = jointCount, count = 0;
            if (visual is SkinVisual { Joints: { } write } skin && IsSeen(skin))
            {
                count = skin.JointCount;
                jointCount += count;
                if (joints.Length < jointCount) Array.Resize(ref joints, Math.Max(jointCount, joints.Length * 2));
                write(joints.AsSpan(first, count));
            }

            visuals.Add(new VisualShot(visual, visual.Transform.World, first, count)
            {
                Before = visual.PlaceAge == Number - 1 ? visual.Place : -1,
            });
            (visual.Place, visual.PlaceAge) = (i, Number);
        }
    }

    /// <summary>
    /// In a headset the user may look behind between two steps. Generous: a figure just outside a picture may still throw its shadow
    /// into it.
    /// </summary>
    bool IsSeen(SkinVisual skin)
    {
        const float Margin = 6;
        foreach (CameraShot shot in cameras)
        {
            if ((shot.Camera.VisibleLayers >> skin.Object.Layer & 1) == 0) continue;
            if (shot.Camera.IsOrthographic || shot.Camera.Head != HeadOrigin.None) return true;
            Vector3 way = skin.Transform.Position - shot.Position;
            if (Vector3.Dot(way, Vector3.Transform(Vector3.UnitZ, shot.Rotation)) > -Margin) return true;
        }

        return false;
    }
}
