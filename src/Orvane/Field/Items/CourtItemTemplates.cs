/*
 * Holds the templates from which court items are built; CourtItem.TemplatePath picks one by the
 * item's type. Shapes are built in a neutral size and white, and CourtItem.Place later gives them
 * their scale, position and colour. Cone and text also bring a component that receives references
 * to its own parts.
 */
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
    public static SceneObject BuildCircle() => BuildArea("circle", FlatShape.Circle(0.5f));

    /// <summary>
    /// The corners make a square of 1 by 1, so the item's width and height can serve directly as
    /// its scale: a width of 3 puts the sides at -1.5 and 1.5.
    /// </summary>
    [Template(Rectangle)]
    public static SceneObject BuildRectangle() => BuildArea("rectangle", [new(-0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f)]);

    /// <summary>The coach may stretch it, so that a circle becomes an oval.</summary>
    static SceneObject BuildArea(string name, Vector2[] outline) => new SceneObject(name).Add(
    [
        Marks.Filled("fill", new FlatShape().Fill(outline).ToMesh(name), Color.White.WithAlpha(Fill), Marks.Order.Item),
        .. Marks.Edged(Marks.Line("edge", EdgeWidth, Color.White.WithAlpha(EdgeAlpha), Marks.Order.Item, [.. outline, outline[0]])),
    ]);

    [Template(Cone)]
    public static SceneObject BuildCone()
    {
        SceneObject solid = World.Current.Get<ModelSet>().Get(ConeModel).Build();
        foreach (MeshVisual mesh in solid.GetAllBelow<MeshVisual>(alsoInactive: true))
        {
            mesh.ThrowsShadow = true;
            // Place recolours each cone by itself. Without copies, cones that share the model's
            // materials could change colour together.
            mesh.Materials = [.. mesh.Materials.Select(material => material.Copy())];
        }

        SceneObject flat = Marks.Disc("flat", 0.3f, Color.White, Marks.Order.Item);
        // Both forms are children of the cone and are also handed to its component, which switches
        // between them.
        return new SceneObject("cone", new ConeDrawing { object3D = solid, object2D = flat }).Add(solid, flat);
    }

    [Template(Text)]
    public static SceneObject BuildText()
    {
        var bubble = new CanvasVisual { FacesCamera = true, SortingOrder = (int)Marks.Order.Label };
        SceneObject post = World.Current.Get<ModelSet>().Get(SignModel).Build();
        foreach (MeshVisual mesh in post.GetAllBelow<MeshVisual>(alsoInactive: true)) mesh.ThrowsShadow = true;
        // The bubble's visual sits on a child of its own beside the post, and the component holds
        // both.
        return new SceneObject("text", new TextDrawing { bubble = bubble, noFocusSignpost = post }).Add(post, new SceneObject("bubble", bubble));
    }
}
