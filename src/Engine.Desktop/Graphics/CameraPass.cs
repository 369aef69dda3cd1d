using System.Numerics;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>One part of some things with the same mesh.</summary>
readonly record struct SolidCall(Batch Batch, MeshPart Part, Material Material, int First, int Count, float Distance);

/// <summary>A run of quads that belongs to one visual.</summary>
readonly record struct Ribbon(Visual Visual, int First, int Count);

/// <summary>A part of a thing, or a ribbon, that is drawn after everything solid.</summary>
readonly record struct SeeThrough(int Order, float Distance, SolidCall Call, Ribbon? Ribbon);

/// <summary>What one camera draws, in the order in which it does.</summary>
sealed class CameraPass(Records records, Ribbons ribbons, MeshStore meshes)
{
    const float ShadowMargin = 4;

    /// <summary>So many corners of triangles cost as much as another call.</summary>
    const int WorthACall = 900;

    /// <summary>How far a flat part may be turned away before it is left out; figures twist, and their number with them.</summary>
    const float TurnedAway = -0.5f;
    static readonly Vector2 Middle = new(0.5f);

    static readonly Comparison<SolidCall> SolidOrder = (a, b) =>
        Rank(a) != Rank(b) ? Rank(a).CompareTo(Rank(b)) : a.Distance.CompareTo(b.Distance);

    static readonly Comparison<SeeThrough> SeeThroughOrder = (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Distance.CompareTo(a.Distance);

    readonly Batches seen = new(records);
    Matrix4x4 view;
    Frustum frustum;
    float pixelsPerMetre;

    public CameraShot Shot { get; private set; }
    public Batches Shadows { get; } = new(records);
    public List<SolidCall> Solid { get; } = [];
    public List<SeeThrough> SeeThrough { get; } = [];

    /// <summary>Middle of the shadows and how far they reach around it, in metres.</summary>
    public Vector3 Focus { get; private set; }
    public float Reach { get; private set; }

    public void Prepare(Moment moment, CameraShot shot, float detail)
    {
        Shot = shot;
        Camera camera = shot.Camera;
        Matrix4x4 look = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(shot.Rotation));
        look.Translation = Vector3.Transform(-shot.Position, look);
        view = look * camera.Projection;
        frustum = new Frustum(view);
        pixelsPerMetre = camera.PixelRect.Height / (camera.IsOrthographic ? 2 * shot.HalfHeight : 2 * MathF.Tan(shot.FieldOfView / 2 * Angles.ToRadians));
        FindFocus();

        seen.Clear();
        Shadows.Clear();
        Solid.Clear();
        SeeThrough.Clear();
        List<VisualShot> visuals = moment.Now.Visuals;
        for (int i = 0; i < visuals.Count; i++)
        {
            Visual visual = visuals[i].Visual;
            if ((camera.VisibleLayers >> visual.Object.Layer & 1) == 0) continue;
            if (visual is MeshVisual { Mesh: { } mesh } thing) AddThing(moment, i, thing, mesh, detail);
            else AddRibbon(visual, moment.WorldOf(i));
        }

        seen.Write(moment);
        Shadows.Write(moment);
        foreach (Batch batch in seen.All) AddCalls(batch);
        Solid.Sort(SolidOrder);
        SeeThrough.Sort(SeeThroughOrder);
    }

    public FrameValues Values(Atmosphere air, in Matrix4x4 toShadow, float shadowSoftness)
    {
        Matrix4x4 toClip = view * Clip.FullDepth;
        Matrix4x4.Invert(toClip, out Matrix4x4 toWorld);
        return new FrameValues
        {
            View = toClip,
            ToWorld = toWorld,
            ToShadow = toShadow,
            ShadowSoftness = shadowSoftness,
            Eye = Shot.Position,
            Exposure = air.Exposure,
            SunDirection = Vector3.Normalize(air.SunDirection),
            SunColor = air.SunColor,
            SkyLight = air.SkyLight,
            GroundLight = air.GroundLight,
            HazeStart = air.HazeStart,
            HazeDensity = air.HazeDensity,
            HazeNear = air.HazeNear,
            HazeFar = new Vector4(air.HazeFar, 0),
            MowingBand = air.MowingBand,
            Clouds = air.CloudImage == null ? 0 : air.Clouds,
            Zenith = new Vector4(air.Zenith, 0),
            Horizon = new Vector4(air.Horizon, 0),
            SunGlow = new Vector4(air.SunGlow, 0),
            GroundDark = new Vector4(air.GroundDark, 0),
            GroundBright = new Vector4(air.GroundBright, 0),
            Windows = air.Windows,
            Pixel = Shot.Camera.IsOrthographic ? new Vector4(0, 1 / pixelsPerMetre, 0, 0) : new Vector4(1 / pixelsPerMetre, 0, 0, 0),
        };
    }

    void FindFocus()
    {
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, Shot.Rotation);
        if (Shot.Camera.IsOrthographic)
        {
            Focus = (Shot.Position + ahead * MathF.Max(Shot.Position.Y, 0) / MathF.Max(-ahead.Y, 0.05f)).Flat();
            Reach = MathF.Max(28, Shot.HalfHeight * 2);
            return;
        }

        Focus = (Shot.Position + ahead * MathF.Min(22 + Shot.Position.Y, Shot.Position.Y / MathF.Max(-ahead.Y, 0.05f))).Flat();
        Reach = 28 + MathF.Max(Shot.Position.Y - 10, 0);
    }

    void AddThing(Moment moment, int shot, MeshVisual visual, Mesh mesh, float detail)
    {
        // A figure far behind every camera has not been posed: without its joints it would throw shadows all over the field.
        if (mesh.Joints.Length > 0 && moment.Now.Visuals[shot].JointCount == 0) return;

        Matrix4x4 world = moment.WorldOf(shot);
        Vector3 center = Vector3.Transform(mesh.Bounds.Center, world);
        float scale = MathF.Sqrt(MathF.Max(MathF.Max(Length(world.M11, world.M12, world.M13), Length(world.M21, world.M22, world.M23)), Length(world.M31, world.M32, world.M33)));
        // An arm can reach out of the shape in which a figure was modelled.
        float radius = mesh.Bounds.Radius * scale * (visual is SkinVisual ? 1.4f : 1);
        float distance = Vector3.Distance(center, Shot.Position);
        var thing = new Thing(visual, world, scale, shot, meshes.Get(mesh).Vertices, distance);

        if (visual.ThrowsShadow && Vector3.Distance(center.Flat(), Focus) < Reach * 1.5f + radius + ShadowMargin) Shadows.Things.Add(thing);
        if (!frustum.Sees(center, radius)) return;
        if (visual.Detail is { } range && !range.Holds(range.Height * scale * detail * pixelsPerMetre / (Shot.Camera.IsOrthographic ? 1 : MathF.Max(distance, 0.1f)))) return;
        seen.Things.Add(thing);

        static float Length(float x, float y, float z) => x * x + y * y + z * z;
    }

    void AddRibbon(Visual visual, Matrix4x4 world)
    {
        int first = ribbons.Count;
        Vector3 place = world.Translation;
        switch (visual)
        {
            case LineVisual { Points.Count: > 1 } line:
                ribbons.AddLine(line, world);
                if (!line.IsLocal) place = line.Points[line.Points.Count / 2];
                break;
            case SpriteVisual { Image: not null } sprite:
                ribbons.AddPicture(Facing(sprite.FacesCamera, world), sprite.Size, Middle, sprite.Color.ToVector(), topFirst: false);
                break;
            case CanvasVisual { Bitmap: not null } canvas:
                Vector2 size = canvas.Size * canvas.Growth(pixelsPerMetre / DepthOf(place));
                ribbons.AddPicture(Facing(canvas.FacesCamera, world), size, canvas.Pivot, new Vector4(1, 1, 1, canvas.Opacity), topFirst: true);
                break;
        }

        if (ribbons.Count == first) return;
        SeeThrough.Add(new SeeThrough(visual.SortingOrder, Vector3.Distance(place, Shot.Position), default, new Ribbon(visual, first, ribbons.Count - first)));
    }

    float DepthOf(Vector3 place) =>
        Shot.Camera.IsOrthographic ? 1 : MathF.Max(Vector3.Dot(place - Shot.Position, Vector3.Transform(Vector3.UnitZ, Shot.Rotation)), 0.1f);

    Matrix4x4 Facing(bool facesCamera, Matrix4x4 world)
    {
        if (!facesCamera) return world;
        Matrix4x4 turned = Matrix4x4.CreateScale(new Vector3(world.M11, world.M12, world.M13).Length(), new Vector3(world.M21, world.M22, world.M23).Length(), 1)
            * Matrix4x4.CreateFromQuaternion(Shot.Rotation);
        turned.Translation = world.Translation;
        return turned;
    }

    void AddCalls(Batch batch)
    {
        if (batch.Count == 1 && meshes.Get(batch.First.Mesh!).Pieces is { } pieces) AddSeenPieces(batch, pieces);
        else AddParts(batch);
    }

    /// <summary>Neighbours are drawn together, with the little that may lie unseen between them.</summary>
    void AddSeenPieces(Batch batch, MeshPiece[] pieces)
    {
        Thing thing = seen.Things[batch.Start];
        for (int i = 0; i < pieces.Length; i++)
        {
            if (!IsSeen(pieces[i])) continue;
            MeshPart part = pieces[i].Part;
            int unseen = 0;
            for (int next = i + 1; next < pieces.Length && pieces[next].Part.Slot == part.Slot && unseen < WorthACall; next++)
            {
                if (!IsSeen(pieces[next]))
                {
                    unseen += pieces[next].Part.Count;
                    continue;
                }

                part = part with { Count = pieces[next].Part.Start + pieces[next].Part.Count - part.Start };
                (i, unseen) = (next, 0);
            }

            Add(batch, part, Batches.MaterialOf(thing.Visual, part.Slot), 0, 1);
        }

        bool IsSeen(in MeshPiece piece) => frustum.Sees(Vector3.Transform(piece.Center, thing.World), piece.Radius * thing.Scale);
    }

    /// <summary>Equal materials are drawn by one call; see-through ones singly, as they have to be sorted.</summary>
    void AddParts(Batch batch)
    {
        MeshPart[] parts = batch.First.Mesh!.Parts;
        Vector3[] facings = meshes.Get(batch.First.Mesh).Facings;
        for (int index = 0; index < parts.Length; index++)
        {
            MeshPart part = parts[index];
            for (int first = 0; first < batch.Count;)
            {
                Thing thing = seen.Things[batch.Start + first];
                Material material = Batches.MaterialOf(thing.Visual, part.Slot);
                int end = first + 1;
                if (material.Blends && IsTurnedAway(thing, facings[index]))
                {
                    first = end;
                    continue;
                }

                // Marks lie flat and side by side, so their order hardly matters.
                if (!ThingPainter.IsSeeThrough(material) || material.Surface == Surface.Mark)
                    while (end < batch.Count && IsAlike(material, Batches.MaterialOf(seen.Things[batch.Start + end].Visual, part.Slot))) end++;
                Add(batch, part, material, first, end - first);
                first = end;
            }
        }
    }

    bool IsTurnedAway(Thing thing, Vector3 facing) =>
        facing != Vector3.Zero && Vector3.Dot(Vector3.TransformNormal(facing, thing.World).Direction(), (Shot.Position - thing.World.Translation).Direction()) < TurnedAway;

    void Add(Batch batch, MeshPart part, Material material, int first, int count)
    {
        Thing thing = seen.Things[batch.Start + first];
        var call = new SolidCall(batch, part, material, first, count, thing.Distance);
        if (!ThingPainter.IsSeeThrough(material)) Solid.Add(call);
        else if (material.Color.A > 0 || count > 1) SeeThrough.Add(new SeeThrough(OrderOf(thing.Visual, material), thing.Distance, call, null));
    }

    /// <summary>Painted lines lie under every mark, whatever its order.</summary>
    static int OrderOf(Visual visual, Material material) => material.Surface == Surface.Paint ? int.MinValue : visual.SortingOrder;

    static bool IsAlike(Material a, Material b) =>
        a == b || (a.Surface == b.Surface && a.Texture == b.Texture && a.Picture == b.Picture && a.AlphaCutoff == b.AlphaCutoff && ThingPainter.IsSeeThrough(a) == ThingPainter.IsSeeThrough(b));

    /// <summary>The ground hides behind what stands on it, and costs the most.</summary>
    static int Rank(in SolidCall call) => call.Material.Surface switch { Surface.Lit => 0, Surface.Baked => 1, Surface.Leaves => 2, _ => 3 };
}
