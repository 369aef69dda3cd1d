using System.Numerics;
using Engine;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane;

static class CourtItemTemplates
{
    public const string Cone = "CourtItemCone", Circle = "CourtItemCircle", Rectangle = "CourtItemRectangle", Text = "CourtItemText";

    public const string ConeModel = "venues/models/cone.glb", SignModel = "venues/models/sign_post.glb";

    const float Fill = 0.45f, EdgeWidth = 0.08f, EdgeAlpha = 0.9f;

    [Template(Circle)]
    public static SceneObject BuildCircle() => new SceneObject("circle").Add(
    [
        Marks.Disc("fill", 0.5f, Color.White.WithAlpha(Fill), Marks.Order.Item),
        .. Marks.Edged(Marks.Ring("edge", 0.5f, EdgeWidth, Color.White.WithAlpha(EdgeAlpha), Marks.Order.Item)),
    ]);

    [Template(Rectangle)]
    public static SceneObject BuildRectangle()
    {
        Vector2[] corners = [new(-0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f)];
        return new SceneObject("rectangle").Add(
        [
            Marks.Filled("fill", new FlatShape().Fill(corners).ToMesh("rectangle"), Color.White.WithAlpha(Fill), Marks.Order.Item),
            .. Marks.Edged(Marks.Line("edge", EdgeWidth, Color.White.WithAlpha(EdgeAlpha), Marks.Order.Item, [.. corners, corners[0]])),
        ]);
    }

    [Template(Cone)]
    public static SceneObject BuildCone()
    {
        SceneObject solid = World.Current.Get<ModelSet>().Get(ConeModel).Build();
        foreach (MeshVisual mesh in solid.GetAllBelow<MeshVisual>(alsoInactive: true))
        {
            mesh.ThrowsShadow = true;
            mesh.Materials = [.. mesh.Materials.Select(material => material.Copy())];
        }

        SceneObject flat = Marks.Disc("flat", 0.3f, Color.White, Marks.Order.Item);
        return new SceneObject("cone", new ConeDrawing { object3D = solid, object2D = flat }).Add(solid, flat);
    }

    [Template(Text)]
    public static SceneObject BuildText()
    {
        var bubble = new CanvasVisual { FacesCamera = true, SortingOrder = (int)Marks.Order.Label };
        SceneObject post = World.Current.Get<ModelSet>().Get(SignModel).Build();
        foreach (MeshVisual mesh in post.GetAllBelow<MeshVisual>(alsoInactive: true)) mesh.ThrowsShadow = true;
        return new SceneObject("text", new TextDrawing { bubble = bubble, noFocusSignpost = post }).Add(post, new SceneObject("bubble", bubble));
    }
}
