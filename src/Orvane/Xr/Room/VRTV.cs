using System.Numerics;
using Engine;
using Engine.Rendering;
using Kelvo;

namespace Orvane;

/// <summary>A large display beside the field with the program's screens, for when the menu is put away. From behind one sees the field through it.</summary>
[AutoGenerateComponentMethods]
public sealed partial class VRTV : OrvaneComponent<VRTV.Props>
{
    const float Frame = 0.12f, Depth = 0.2f;

    static readonly Material opaqueTV = new() { Color = Engine.Ui.Theme.Ink1 }, transparentTV = new() { Color = Engine.Ui.Theme.Ink1.WithAlpha(0.18f) };

    public struct Props
    {
        public CameraValuesState CameraValues;
        public SceneState SceneState;
    }

    public required SceneObject quad { get; init; }
    public required MeshVisual cubeMesh { get; init; }

    [SceneContent(SceneState.VRSceneName)]
    public static SceneObject InVR()
    {
        // In a hall there is less room than in a park.
        Venue venue = Venue.For(Configurator.Sport);
        float width = Configurator.Sport == SPORTS.BASKETBALL ? 3 : 7, height = width * 9 / 16, middle = 1.2f + height / 2;
        SceneObject quad = VRCanvasRoot.Build("TVQuad", width, isOnTop: false);
        var size = new Vector3(width + 2 * Frame, height + 2 * Frame, Depth);
        var body = new MeshVisual { Mesh = BoxMesh.Make(size, new Vector3(0, 0, Depth / 2 + 0.01f)), Materials = [opaqueTV] };
        return new SceneObject("VRTV", new VRTV { quad = quad, cubeMesh = body })
        {
            Transform = { LocalPosition = new Vector3(venue.RoomMax.X - 0.4f, middle, venue.Length / 2), LocalEuler = new Vector3(0, 90, 0) },
        }.Add(new SceneObject("body", body), quad);
    }

    protected override IReadOnlyList<Element> Render()
    {
        bool isBetween = StandsBetween(Transform.Position, props.CameraValues.CameraPosition, Globals.GetFieldDimensionsBySport());
        cubeMesh.Materials = [isBetween ? transparentTV : opaqueTV];
        cubeMesh.IsEnabled = props.SceneState.ActiveScene == SCENES.SPORT;
        quad.SetActive(cubeMesh.IsEnabled && !isBetween);
        return NoChildren;
    }

    /// <summary>Whether somebody sees the middle of the field through it, along the side of the field that it stands on.</summary>
    public static bool StandsBetween(Vector3 place, Vector3 viewer, Vector2 field)
    {
        var middle = new Vector3(-field.X / 2, 0, field.Y / 2);
        Vector3 way = place - middle;
        int axis = MathF.Abs(way.X) > MathF.Abs(way.Z) ? 0 : 2;
        return place[axis] >= MathF.Min(middle[axis], viewer[axis]) && place[axis] <= MathF.Max(middle[axis], viewer[axis]);
    }
}
