/*
 * Places a cone like any court item, then shows its flat disc in the 2D view and its solid model
 * otherwise.
 */
using Engine;

namespace Orvane;

public sealed class ConeDrawing : CourtItem
{
    // The template sets both.
    public SceneObject object3D { get; init; } = null!;
    public SceneObject object2D { get; init; } = null!;

    protected override void Place()
    {
        base.Place();
        object3D.SetActive(!Is2D);
        object2D.SetActive(Is2D);
    }
}
