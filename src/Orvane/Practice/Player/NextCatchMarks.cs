using System.Numerics;
using Engine;
using Engine.Ui;
using Kelvo;

namespace Orvane;

/// <summary>
/// Shows the practising user where the next pass reaches them: whoever stands in the ring catches it. A line leads to where they are
/// missed, there or at the ghost. It shows on the same tiers as the routes.
/// </summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public sealed partial class NextCatchMarks : OrvaneComponent<NextCatchMarks.Props>
{
    public struct Props
    {
        /// <summary>None while no pass is due.</summary>
        public Vector3? Place;
        public Vector3 User;

        /// <summary>None while the user is where they should be.</summary>
        public Vector3? MissedAt;
    }

    public required SceneObject Ring { get; init; }
    public required PathDrawing Way { get; init; }

    static string TemplatePath(Props props) => nameof(NextCatchMarks);

    [Template(nameof(NextCatchMarks))]
    public static SceneObject Build()
    {
        const float Radius = IkData.CATCH_CAPSULE_RADIUS;
        SceneObject ring = new SceneObject("place").Add(
            Marks.Disc("fill", Radius, Theme.Lead.WithAlpha(0.25f)), Marks.Ring("line", Radius, 0.1f, Theme.Lead, Marks.Order.Focus));
        SceneObject way = PathLines.Build("way", Theme.Lead);
        PathLines lines = way.Get<PathLines>()!;
        var marks = new NextCatchMarks { Ring = ring, Way = new PathDrawing(lines.Foreground, lines.Background) };
        return new SceneObject(nameof(NextCatchMarks), marks).Add(ring.Off(), way);
    }

    protected override IReadOnlyList<Element> Render()
    {
        Ring.SetActive(props.Place != null);
        if (props.Place is { } place) (Ring.Transform.Position, Ring.Transform.Rotation) = (place, Quaternion.Identity);
        if (props.MissedAt is { } goal) Way.UpdatePath(0, props.User, null, goal);
        else if (!Way.IsEmpty) Way.ClearPath();
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();
}
