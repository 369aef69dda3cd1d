/*
 * Turns the bytes of a .glb file into a Model: materials first, then the meshes that pick theirs
 * from that array, then the nodes that pick their mesh from a dictionary. The pieces of a file's
 * mesh are joined into one, so points, triangles, materials and morph moves must run through the
 * pieces in the same order and with the same counts. The walk through the default scene fixes the
 * order of the nodes, and the skeleton is read from that same list.
 */
using System.Numerics;
using Engine.Rendering;
using SharpGLTF.Schema2;
using FileMaterial = SharpGLTF.Schema2.Material;
using FileMesh = SharpGLTF.Schema2.Mesh;
using Material = Engine.Rendering.Material;
using Mesh = Engine.Rendering.Mesh;

namespace Engine.Assets;

/// <summary>Reads .glb files. They are right-handed; everything passes through <see cref="Mirror"/> on its way in.</summary>
static class ModelFile
{
    public static Model Read(string address, byte[] content, IImageCodec? codec)
    {
        ModelRoot file;
        // Only parsing is wrapped: the three kinds caught here come out as one
        // InvalidDataException that names the address and keeps the cause. What the later steps
        // throw passes through as it is.
        try { file = ModelRoot.ParseGLB(content); }
        catch (Exception exception) when (exception is SharpGLTF.Validation.ModelException or InvalidDataException or ArgumentException)
        {
            throw new InvalidDataException($"The model \"{address}\" cannot be read: {exception.Message}", exception);
        }

        Material[] materials = [.. file.LogicalMaterials.Select(each => ReadMaterial(each, codec))];
        var meshes = file.LogicalMeshes.ToDictionary(mesh => mesh, mesh => ReadMesh(mesh, materials));
        List<Node> order = [.. file.DefaultScene.VisualChildren.SelectMany(Walk)];
        // A node at the top of the scene has no VisualParent, so IndexOf gives -1, which stands
        // for the model itself.
        return new Model
        {
            Address = address,
            Nodes = [.. order.Select(node => ReadNode(node, order.IndexOf(node.VisualParent), meshes))],
            Skeleton = file.LogicalSkins.Count == 0 ? null : SkeletonFile.Read(file, order),
        };
    }

    /// <summary>
    /// A node comes before all that is below it, because Model.Build looks up the parent's object
    /// while it goes through the list. A with children B and C, and D below B, gives A, B, D, C.
    /// </summary>
    static IEnumerable<Node> Walk(Node node) => node.VisualChildren.SelectMany(Walk).Prepend(node);

    static ModelNode ReadNode(Node node, int parent, Dictionary<FileMesh, ModelMesh> meshes)
    {
        // The scale stays as it is: flipping x before and after a scaling along the axes cancels
        // out.
        var place = node.LocalTransform.GetDecomposed();
        return new ModelNode(node.Name ?? "", parent, Mirror.Point(place.Translation), Mirror.Turn(place.Rotation), place.Scale)
        {
            Mesh = node.Mesh == null ? null : meshes[node.Mesh],
        };
    }

    /// <summary>
    /// Without a base colour the material is white; without a picture, or a codec to decode it, it
    /// has no texture.
    /// </summary>
    static Material ReadMaterial(FileMaterial material, IImageCodec? codec)
    {
        MaterialChannel? channel = material.FindChannel("BaseColor");
        byte[]? picture = channel?.Texture?.PrimaryImage?.Content.Content.ToArray();
        return new Material
        {
            Name = material.Name ?? "",
            Surface = SurfaceOf(material.Name),
            Color = Color.FromLinear(channel?.Color ?? Vector4.One),
            Texture = picture == null ? null : codec?.Decode(picture),
        };
    }

    /// <summary>The name tells what the surface is; see the README of the venues.</summary>
    static Surface SurfaceOf(string? material) => material switch
    {
        "baked" => Surface.Baked,
        "leaves" => Surface.Leaves,
        "ground" or "border" => Surface.Ground,
        "paint" or "key" => Surface.Paint,
        "net" => Surface.Net,
        "mark" or "custom" => Surface.Mark,
        _ => Surface.Lit,
    };

    static ModelMesh ReadMesh(FileMesh file, Material[] materials)
    {
        MeshPrimitive[] pieces = [.. file.Primitives];
        var indices = new List<uint>();
        var parts = new List<MeshPart>();
        uint first = 0;
        foreach (MeshPrimitive piece in pieces)
        {
            int start = indices.Count;
            // Each piece counts its points from 0, so its corners move up by the points before it:
            // after a piece of 4 points, the triangle 0, 1, 2 becomes 4, 6, 5.
            foreach ((int a, int b, int c) in piece.GetTriangleIndices()) indices.AddRange([first + (uint)a, first + (uint)c, first + (uint)b]);
            // parts.Count is read before the part is added, so the first piece gets slot 0, in
            // step with the materials gathered below.
            parts.Add(new MeshPart(start, indices.Count - start, parts.Count));
            first += (uint)piece.GetVertexAccessor("POSITION").Count;
        }

        // Weights are divided by their sum so that they add up to 1. Zeros filled in for a piece
        // without weights skip that step, as Gather imports only what it has read.
        var mesh = new Mesh
        {
            Name = file.Name ?? "",
            Positions = Gather("POSITION", accessor => accessor.AsVector3Array(), Mirror.Point),
            Normals = Gather("NORMAL", accessor => accessor.AsVector3Array(), Mirror.Point),
            Colors = Gather("COLOR_0", accessor => accessor.AsColorArray(1), color => color),
            TexCoords = TurnPictures(pieces, Gather("TEXCOORD_0", accessor => accessor.AsVector2Array(), place => place)),
            // Of painted lines: the way across them on the ground.
            TexCoords2 = Gather("TEXCOORD_1", accessor => accessor.AsVector2Array(), way => way with { X = -way.X }),
            Joints = Gather("JOINTS_0", accessor => accessor.AsVector4Array(), joints => ((byte)joints.X, (byte)joints.Y, (byte)joints.Z, (byte)joints.W)),
            Weights = Gather("WEIGHTS_0", accessor => accessor.AsVector4Array(), weights => weights / (weights.X + weights.Y + weights.Z + weights.W)),
            Indices = [.. indices],
            Parts = [.. parts],
        };
        return new ModelMesh(
            mesh, [.. pieces.Select(piece => piece.Material == null ? new Material() : materials[piece.Material.LogicalIndex])], ReadMorphs(file, pieces));

        // A list that only some pieces have is filled up with zeros for the others.
        TOut[] Gather<TIn, TOut>(string attribute, Func<Accessor, IReadOnlyList<TIn>> read, Func<TIn, TOut> import)
        {
            if (!pieces.Any(piece => piece.GetVertexAccessor(attribute) != null)) return [];
            return [.. pieces.SelectMany(piece => piece.GetVertexAccessor(attribute) is { } accessor
                ? read(accessor).Select(import)
                : new TOut[piece.GetVertexAccessor("POSITION").Count])];
        }
    }

    /// <summary>Files count from a picture's highest row, we from its lowest. For painted lines the numbers are measures and stay.</summary>
    static Vector2[] TurnPictures(MeshPrimitive[] pieces, Vector2[] places)
    {
        // Moves on by the points of each piece, paint included, or the pieces after it would be
        // turned at the wrong places.
        int first = 0;
        foreach (MeshPrimitive piece in places.Length == 0 ? [] : pieces)
        {
            int count = piece.GetVertexAccessor("POSITION").Count;
            if (SurfaceOf(piece.Material?.Name) != Surface.Paint)
                for (int i = first; i < first + count; i++) places[i].Y = 1 - places[i].Y;
            first += count;
        }

        return places;
    }

    static Morph[] ReadMorphs(FileMesh file, MeshPrimitive[] pieces)
    {
        var names = file.Extras?["targetNames"]?.AsArray();
        // There are as many morphs as the piece with the most has. Pieces with fewer add zeros, so
        // Moves has an entry for each position and ModelMesh.Shape can use one index for both.
        // Without a name a morph is called by its number, "0" for the first.
        return [.. Enumerable.Range(0, pieces.Max(piece => piece.MorphTargetsCount)).Select(i => new Morph(
            names?[i]?.GetValue<string>() ?? i.ToString(System.Globalization.CultureInfo.InvariantCulture),
            [.. pieces.SelectMany(piece => i < piece.MorphTargetsCount && piece.GetMorphTargetAccessors(i).TryGetValue("POSITION", out Accessor? moves)
                ? moves.AsVector3Array().Select(Mirror.Point)
                : new Vector3[piece.GetVertexAccessor("POSITION").Count])]))];
    }
}
