using System.Numerics;
using Engine;

namespace Orvane;

/// <summary>The label over a player answers to pointers like the player, who may be a few pixels wide.</summary>
sealed class LabelCollider : Collider
{
    FieldLabel? Label => field = field.Live() ?? Object.Parent?.GetBelow<FieldLabel>();

    public override float? Meet(Ray ray) => Label is { IsRunning: true, TokenRadius: <= 0 } label ? label.Meet(ray) : null;

    public override Vector3 ClosestPoint(Vector3 point) => Label?.Transform.Position ?? Transform.Position;
}
