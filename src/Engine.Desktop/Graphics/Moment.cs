/*
 * Blends two successive snapshots into the state to draw between them. Set must come first: it
 * fixes the pair and the share that the other methods read. Those take an index into the later
 * snapshot, look up the counterpart in the earlier one, and fall back to the later values where
 * there is none or it leapt.
 */
using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>The scene at a moment between two snapshots. What leapt since the earlier one is where it is now.</summary>
sealed class Moment
{
    /// <summary>Metres in one step; the fastest disc flies two thirds of a metre.</summary>
    const float Leap = 1;
    const float CameraTurn = 20;

    Snapshot now = new();
    Snapshot? before;
    float share = 1;

    public Snapshot Now => now;

    /// <summary>A share of 1 is the later snapshot itself.</summary>
    public void Set(Snapshot now, Snapshot? before, float share)
    {
        this.now = now;
        // Null here switches off blending everywhere: with a gap in the numbers, say 7 after 5, or
        // with a share of 1 or more.
        this.before = before != null && before.Number == now.Number - 1 && share < 1 ? before : null;
        this.share = Math.Clamp(share, 0, 1);
    }

    public Matrix4x4 WorldOf(int shot)
    {
        VisualShot visual = now.Visuals[shot];
        if (before == null || visual.Before < 0) return visual.World;
        Matrix4x4 earlier = before.Visuals[visual.Before].World;
        return Leaps(earlier, visual.World) ? visual.World : Matrix4x4.Lerp(earlier, visual.World, share);
    }

    public CameraShot CameraAt(int index)
    {
        CameraShot camera = now.Cameras[index];
        // Cameras are paired by index, so a different camera at the same place must not be
        // blended.
        if (before == null || index >= before.Cameras.Count || before.Cameras[index].Camera != camera.Camera) return camera;
        CameraShot earlier = before.Cameras[index];
        if (Angles.Between(earlier.Rotation, camera.Rotation) > CameraTurn
            || Vector3.DistanceSquared(earlier.Position, camera.Position) > Leap * Leap)
            return camera;
        return camera with
        {
            Position = Vector3.Lerp(earlier.Position, camera.Position, share),
            Rotation = Quaternion.Slerp(earlier.Rotation, camera.Rotation, share),
            FieldOfView = Blend.Lerp(earlier.FieldOfView, camera.FieldOfView, share),
            HalfHeight = Blend.Lerp(earlier.HalfHeight, camera.HalfHeight, share),
        };
    }

    public void AddJoints(int shot, InstanceData instances)
    {
        VisualShot visual = now.Visuals[shot];
        if (visual.JointCount == 0) return;
        ReadOnlySpan<Matrix4x4> joints = now.Joints(visual);
        // The same tests as in WorldOf, so that joints and world matrix show the same moment.
        // Equal counts keep earlier[i] within range.
        if (before != null && visual.Before >= 0 && before.Visuals[visual.Before] is { } was
            && was.JointCount == visual.JointCount && !Leaps(was.World, visual.World))
        {
            ReadOnlySpan<Matrix4x4> earlier = before.Joints(was);
            for (int i = 0; i < joints.Length; i++) instances.Add(Matrix4x4.Lerp(earlier[i], joints[i], share));
        }
        else
        {
            foreach (ref readonly Matrix4x4 joint in joints) instances.Add(joint);
        }
    }

    /// <summary>
    /// Compares squares, and only of the position: 0.6 metres gives 0.36 and is blended, 1.2 gives
    /// 1.44 and leaps.
    /// </summary>
    static bool Leaps(in Matrix4x4 from, in Matrix4x4 to) =>
        Vector3.DistanceSquared(from.Translation, to.Translation) > Leap * Leap;
}
