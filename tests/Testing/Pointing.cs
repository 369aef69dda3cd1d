using System.Numerics;
using Engine.Rendering;
using Engine.Ui;

namespace Engine.Testing;

/// <summary>What somebody who wears a headset does to point at something.</summary>
public static class Pointing
{
    /// <summary>How a hand has to be turned, both as the headset sees them.</summary>
    public static Quaternion Aim(World world, SceneObject target, Vector3 hand)
    {
        Camera room = world.Get<CameraSet>().All.First(static camera => camera.Head != HeadOrigin.None);
        return Angles.Look(room.Transform.PointToLocal(PlaceOf(world, target, room.Transform.Position)) - hand);
    }

    /// <summary>Where a thing is in the scene: a control lies on a surface there, and an athlete is met at the chest.</summary>
    static Vector3 PlaceOf(World world, SceneObject target, Vector3 user)
    {
        Vector3 chest = target.Transform.Position + Vector3.UnitY;
        if (target.Get<UiRect>() is not { } rect) return target.GetBelow<Collider>()?.ClosestPoint(chest) ?? chest;
        if (Canvas.Above(target)!.Root is { Space: CanvasSpace.World } canvas)
            return canvas.Transform.PointToWorld(new Vector3(rect.PixelArea.Center / canvas.WorldScale - canvas.Size / 2, 0));
        ScreenVisual screens = world.Get<VisualSet>().All.OfType<ScreenVisual>().MinBy(each => Vector3.Distance(each.Transform.Position, user))!;
        return screens.Transform.PointToWorld(new Vector3((rect.PixelArea.Center / world.Screen.Size - new Vector2(0.5f)) * screens.Size, 0));
    }
}
