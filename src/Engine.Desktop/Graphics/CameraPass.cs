using System.Numerics;
using System.Runtime.CompilerServices;
using Engine.Rendering;

namespace Engine.Desktop.Graphics;

/// <summary>What one camera sees, and how.</summary>
sealed class CameraPass(InstanceData instances, Ribbons ribbons, MeshStore meshes)
{
    static readonly Vector2 Middle = new(0.5f);

    /// <summary>Pixels for a metre at one metre's distance, in an ordinary window: what can be read there can be read in a headset at the same angle.</summary>
    const float OnDesk = 620;

    /// <summary>In pixels: lines reach a little over their corners, and smoothing looks as far beside the edges of figures.</summary>
    const float SoftEdge = 4;

    readonly Batches seen = new(instances);
    readonly DrawList list = new(meshes, instances);
    readonly Stillness stillness = new();
    readonly CloudDrift clouds = new();
    readonly List<SeeThrough> ribbonsSeen = [];
    Matrix4x4 view;
    Vector3 eye;
    CameraShot room;
    Frustum frustum;
    float pixelsPerMetre, readable, drift;

    /// <summary>In a headset it is taken from between the eyes.</summary>
    public CameraShot Shot { get; private set; }
    public Shadows Shadows { get; } = new(instances, ribbons, meshes);
    public FigureEdges Edges { get; } = new(instances, ribbons, meshes);
    public Stillness Stillness => stillness;

    /// <summary>Pixels, from the picture's lower left, that hold everything but scenery. Only known while the camera rests.</summary>
    public Rect Moving { get; private set; }
    public List<SolidCall> Scenery => list.Scenery;
    public List<SolidCall> Solid => list.Solid;
    public List<SolidCall> Paint => list.Paint;
    public List<SeeThrough> SeeThrough => list.SeeThrough;

    /// <param name="target">Where the picture is drawn; what was drawn elsewhere cannot be shown again.</param>
    /// <param name="head">With a headset: what its user sees.</param>
    public void Prepare(Moment moment, CameraShot shot, float detail, TargetBuffers target, Eye? head = null)
    {
        // Two eyes cannot show one scenery, and graphics hardware draws it anew faster than this could save.
        bool isKept = head == null && target.Samples == 0;
        drift = clouds.At(moment.Now.Seconds, moment.Now.Atmosphere.Wind, isKept);
        Camera camera = shot.Camera;
        room = shot;
        if (head is { } eyes)
        {
            Eye middle = eyes.In(room);
            Shot = shot = shot with { Position = middle.Position, Rotation = middle.Rotation };
            LookThrough(eyes);
            pixelsPerMetre = target.Height / (eyes.Top - eyes.Bottom);
            readable = OnDesk;
        }
        else
        {
            Shot = shot;
            // Between two steps a camera that zooms is between two angles as well.
            float half = HalfHeightOf(shot.HalfHeight, shot.FieldOfView), zoom = HalfHeightOf(camera.HalfHeight, camera.FieldOfView) / half;
            Look(shot.Position, shot.Rotation, camera.Projection * Matrix4x4.CreateScale(zoom, zoom, 1));
            pixelsPerMetre = readable = camera.PixelRect.Height / (2 * half);
        }

        frustum = new Frustum(view);

        int firstRibbon = ribbons.Count;
        seen.Clear();
        Shadows.Casters.Clear();
        ribbonsSeen.Clear();
        List<VisualShot> visuals = moment.Now.Visuals;
        for (int i = 0; i < visuals.Count; i++)
        {
            Visual visual = visuals[i].Visual;
            if ((camera.VisibleLayers >> visual.Object.Layer & 1) == 0) continue;
            if (visual is MeshVisual { Mesh: { } mesh } thing) AddThing(moment, i, thing, mesh, detail);
            // Only a headset's user sees the screens in the scene: over the window they lie already.
            else if (head != null || visual is not ScreenVisual) AddRibbon(visual, moment.WorldOf(i));
        }

        if (!isKept) stillness.Wake();
        else stillness.Note(
            shot, pixelsPerMetre,
            HashCode.Combine(RuntimeHelpers.GetHashCode(target), target.Version, RuntimeHelpers.GetHashCode(moment.Now.Atmosphere), SceneryNumber()));
        list.Begin(seen.Things, frustum, stillness.IsStill ? new Frustum(stillness.Narrow(view)) : frustum, shot.Position, stillness);
        foreach (SeeThrough ribbon in ribbonsSeen) SeeThrough.Add(ribbon);
        seen.Write(moment);
        Shadows.Write(moment, frustum);
        foreach (Batch batch in seen.All) list.Add(batch);
        list.Sort();
        if (target.Samples > 0) return;
        int pastRibbons = ribbons.Count;
        if (head != null) Edges.WriteAll(new Vector2(target.Width, target.Height));
        else Edges.Write(list, seen.Things, camera, view, pixelsPerMetre);
        if (stillness.IsStill) Moving = FindMoving(camera, firstRibbon, pastRibbons);
    }

    Rect FindMoving(Camera camera, int firstRibbon, int pastRibbons)
    {
        var bounds = new ScreenBounds(view, camera.PixelRect.Size);
        ribbons.AddTo(ref bounds, firstRibbon, pastRibbons - firstRibbon);
        foreach (SolidCall call in Solid) AddTo(ref bounds, call);
        foreach (SeeThrough each in SeeThrough)
            if (each.Ribbon == null) AddTo(ref bounds, each.Call);
        return Whole(bounds.Pixels.Union(Edges.Area).Grow(SoftEdge));
    }

    void AddTo(ref ScreenBounds bounds, in SolidCall call)
    {
        for (int i = call.First; i < call.First + call.Count; i++)
        {
            Thing thing = seen.Things[call.Batch.Start + i];
            bounds.Add(thing.Center, thing.Radius);
        }
    }

    static Rect Whole(Rect area) => Rect.FromCorners(
        new Vector2(MathF.Floor(area.X), MathF.Floor(area.Y)), new Vector2(MathF.Ceiling(area.Right), MathF.Ceiling(area.Top)));

    /// <summary>What was prepared for both eyes is now seen by one of them.</summary>
    public void LookThrough(in Eye one)
    {
        if (Shot.Camera.Target != null) return;
        Eye there = one.In(room);
        Look(there.Position, there.Rotation, there.Projection(Shot.Camera.Near, Shot.Camera.Far));
    }

    void Look(Vector3 position, Quaternion rotation, in Matrix4x4 projection)
    {
        eye = position;
        Matrix4x4 look = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(rotation));
        look.Translation = Vector3.Transform(-position, look);
        view = look * projection;
    }

    public FrameValues Values(Atmosphere air, in Matrix4x4 toShadow, float shadowSoftness)
    {
        Matrix4x4 toClip = view * ClipSpace.FullDepth;
        Matrix4x4.Invert(toClip, out Matrix4x4 toWorld);
        return new FrameValues
        {
            View = toClip,
            ToWorld = toWorld,
            ToShadow = toShadow,
            ShadowSoftness = shadowSoftness,
            Eye = eye,
            Exposure = air.Exposure,
            SunDirection = Vector3.Normalize(air.SunDirection),
            SunColor = air.SunColor,
            SkyLight = air.SkyLight,
            GroundLight = air.GroundLight,
            HazeStart = air.HazeStart,
            HazeDensity = air.HazeDensity,
            HazeNear = air.HazeNear,
            HazeFar = air.HazeFar,
            Drift = drift,
            MowingBand = air.MowingBand,
            Clouds = air.CloudImage == null ? 0 : air.Clouds,
            Zenith = new Vector4(air.Zenith, 0),
            Horizon = new Vector4(air.Horizon, 0),
            SunGlow = new Vector4(air.SunGlow, 0),
            GroundDark = new Vector4(air.GroundDark, 0),
            GroundBright = new Vector4(air.GroundBright, 0),
            Windows = air.Windows,
            Beam = air.Beam,
            Panes = air.Panes,
            Pixel = Shot.Camera.IsOrthographic ? new Vector4(0, 1 / pixelsPerMetre, 0, 0) : new Vector4(1 / pixelsPerMetre, 0, 0, 0),
        };
    }

    /// <summary>Half of the height that is seen: in a flat view anywhere, else a metre away.</summary>
    float HalfHeightOf(float flat, float fieldOfView) =>
        Shot.Camera.IsOrthographic ? flat : MathF.Tan(fieldOfView / 2 * Angles.ToRadians);

    void AddThing(Moment moment, int shot, MeshVisual visual, Mesh mesh, float detail)
    {
        // A figure far behind every camera has not been posed: without its joints it would throw shadows all over the field.
        if (mesh.Joints.Length > 0 && moment.Now.Visuals[shot].JointCount == 0) return;

        Matrix4x4 world = moment.WorldOf(shot);
        float scale = MathF.Sqrt(MathF.Max(
            MathF.Max(Length(world.M11, world.M12, world.M13), Length(world.M21, world.M22, world.M23)), Length(world.M31, world.M32, world.M33)));
        StoredMesh stored = meshes.Get(mesh);
        Vector3 center = Vector3.Transform(mesh.Bounds.Center, stored.Joint < 0 ? world : moment.Now.Joints(moment.Now.Visuals[shot])[stored.Joint]);
        float distance = Vector3.Distance(center, Shot.Position);
        var thing = new Thing(visual, world, scale, shot, stored.Vertices, center, distance);
        Shadows.Add(thing, frustum);
        if (!frustum.Sees(center, thing.Radius)) return;
        if (visual.Detail is { } range)
        {
            // The middles of a figure's models lie a little apart: between two models, with the distance of its own for each, it would have none.
            float away = Vector3.Distance(Vector3.Transform(new Vector3(0, range.Height / 2, 0), world), Shot.Position);
            if (!range.Holds(range.Height * scale * detail * pixelsPerMetre / (Shot.Camera.IsOrthographic ? 1 : MathF.Max(away, 0.1f)))) return;
        }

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
            case RingVisual ring:
                ribbons.AddRing(ring, world, PixelOn(place, new Vector3(world.M31, world.M32, world.M33).Direction()));
                break;
            case SpriteVisual { Image: not null } sprite:
                ribbons.AddPicture(Facing(sprite.FacesCamera, world), sprite.Size, Middle, sprite.Color.ToVector(), topFirst: false);
                break;
            case CanvasVisual { Bitmap: not null } canvas:
                Vector2 size = canvas.Size * canvas.Growth(readable / DepthOf(place));
                ribbons.AddPicture(Facing(canvas.FacesCamera, world), size, canvas.Pivot, new Vector4(1, 1, 1, canvas.Opacity), topFirst: true);
                break;
        }

        if (visual is ScreenVisual screens) ribbons.AddPicture(world, screens.Size, Middle, Vector4.One, topFirst: false);
        if (ribbons.Count == first) return;
        ribbonsSeen.Add(new SeeThrough(visual.SortingOrder, Vector3.Distance(place, Shot.Position), default, new Ribbon(visual, first, ribbons.Count - first)));
    }

    /// <summary>Another one when anything about the scenery changed.</summary>
    int SceneryNumber()
    {
        var number = new HashCode();
        foreach (Thing thing in seen.Things)
        {
            if (thing.Visual is SkinVisual) continue;
            foreach (Material material in thing.Visual.Materials)
            {
                if (material.Surface is not (Surface.Paint or Surface.Baked) && !DrawList.IsScenery(thing, material)) continue;
                number.Add(thing.Vertices);
                number.Add(thing.World);
                number.Add(material.Color);
                number.Add(material.Texture);
                number.Add(material.Texture?.Version);
            }
        }

        return number.ToHashCode();
    }

    /// <summary>How far a pixel reaches over a surface, in metres; the farther the flatter it is seen.</summary>
    float PixelOn(Vector3 place, Vector3 normal)
    {
        const float Flattest = 0.03f;
        if (Shot.Camera.IsOrthographic) return 1 / pixelsPerMetre;
        Vector3 way = place - Shot.Position;
        return way.Length() / pixelsPerMetre / MathF.Max(MathF.Abs(Vector3.Dot(way.Direction(), normal)), Flattest);
    }

    float DepthOf(Vector3 place) =>
        Shot.Camera.IsOrthographic ? 1 : MathF.Max(Vector3.Dot(place - Shot.Position, Vector3.Transform(Vector3.UnitZ, Shot.Rotation)), 0.1f);

    Matrix4x4 Facing(bool facesCamera, Matrix4x4 world)
    {
        if (!facesCamera) return world;
        Matrix4x4 turned = Matrix4x4.CreateScale(
            new Vector3(world.M11, world.M12, world.M13).Length(), new Vector3(world.M21, world.M22, world.M23).Length(), 1)
            * Matrix4x4.CreateFromQuaternion(Shot.Rotation);
        turned.Translation = world.Translation;
        return turned;
    }
}
