using System.Numerics;
using Engine;
using Kelvo;

namespace Orvane;

/// <summary>One drawing on the field. A circle or rectangle is no more than its place, size and colour.</summary>
[AutoGenerateComponentMethods]
[MountMethod_TemplateChild]
public partial class CourtItem : OrvaneComponent<CourtItem.Props>
{
    public struct Props
    {
        public CameraValuesState CameraValues;
        public CourtItemInstantData CourtItemInstant;
        public CAMERA_VIEWS CameraView;
        public WorldObjectsState WorldObjects;
    }

    protected CourtItemInstantData Item => props.CourtItemInstant;
    protected bool Is2D => props.CameraView == CAMERA_VIEWS.TWO_D;

    static string TemplatePath(Props props) => props.CourtItemInstant.Type switch
    {
        CourtItemTimingData.TYPES.CONE => CourtItemTemplates.Cone,
        CourtItemTimingData.TYPES.CIRCLE => CourtItemTemplates.Circle,
        CourtItemTimingData.TYPES.TEXT => CourtItemTemplates.Text,
        _ => CourtItemTemplates.Rectangle,
    };

    /// <summary>Puts the item where the play wants it, in its size and colour.</summary>
    protected virtual void Place()
    {
        Transform.LocalScale = new Vector3(Item.Width, 1, Item.Height);
        Transform.LocalPosition = Item.Location;
        Marks.Recolor(Object, Colors.UnparsedHexStringToColor(Item.FillColor));
    }

    protected override IReadOnlyList<Element> Render()
    {
        // Another option may have its own item under the same id.
        if (IsFirstRender || props.CameraView != oldProps.CameraView || !IsLike(oldProps.CourtItemInstant)) Place();
        return NoChildren;
    }

    protected override void Unmount() => Object.Destroy();

    bool IsLike(CourtItemInstantData other) =>
        other == Item || (other.Location, other.Width, other.Height, other.FillColor, other.Text, other.Focus)
            == (Item.Location, Item.Width, Item.Height, Item.FillColor, Item.Text, Item.Focus);
}
