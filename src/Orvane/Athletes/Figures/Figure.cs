using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Assets;
using Engine.Rendering;

namespace Orvane;

/// <summary>The visible body of an athlete: meshes for near, middle, far and distant, its colours, and who of the model's people it is.</summary>
public sealed class Figure : Component
{
    public const float Height = 1.866f;

    /// <summary>How high a figure has to be on the screen for the next better model, in pixels.</summary>
    const float NearFrom = 150, MiddleFrom = 70, FarFrom = 35;

    static readonly DetailRange Near = new(NearFrom, float.MaxValue, Height), Middle = new(MiddleFrom, NearFrom, Height);
    static readonly DetailRange Far = new(FarFrom, MiddleFrom, Height), MiddleOrFar = new(FarFrom, NearFrom, Height);
    static readonly DetailRange Distant = new(0, FarFrom, Height);

    readonly FigureModel model;
    readonly Animator animator;
    readonly Dictionary<string, Material> materials = [];
    readonly Dictionary<string, SkinVisual> parts = [];
    readonly Dictionary<SkinVisual, Material[]> own = [];
    Func<Material, Material>? coat;

    Figure(FigureModel model, Animator animator)
    {
        (this.model, this.animator) = (model, animator);
        Scale = 1;
        Legs = new Legs(animator);
        Add("near", Near);
        Add("near numbers", Near);
        Add("middle", Middle);
        Add("middle numbers", Middle);
        Add("far", Far);
        Add("far numbers", Far);
        Add("distant", Distant, throwsShadow: true);
        Add("distant numbers", Distant);
        Add("hair", Near);
        Add("hair far", MiddleOrFar);
        Add("hair distant", Distant, throwsShadow: true);
        Add("beard", Near);
        Add("beard far", MiddleOrFar);
        Add("beard distant", Distant);
        Add("mask", Near);
        foreach (string part in new[] { "middle", "middle numbers", "far", "far numbers", "distant", "distant numbers" }) Show(part, model.Model.MeshOf(part));
        ShowMask(false);
    }

    public FigureModel Model => model;
    public Animator Animator => animator;
    internal Legs Legs { get; }

    /// <summary>None for a figure that a user steers. Another body takes other steps, and learns them anew.</summary>
    internal Performance? Performance { get; private set; }
    public FigureLook Look { get; private set; } = new(null, "", null, 0);

    /// <summary>Takes a role in the play, or goes on with it; with none a user steers.</summary>
    internal void Play(Role? role)
    {
        if (Performance?.Role != role) Performance = role == null ? null : new Performance(this, role);
    }

    /// <summary>Every mesh that the figure can show, whether it wears it now or not.</summary>
    public IReadOnlyCollection<SkinVisual> Meshes => parts.Values;

    /// <summary>The figure's own copy of a material: "clothes", "skin", "number_back_1" and so on.</summary>
    public Material MaterialOf(string name)
    {
        if (materials.TryGetValue(name, out Material? material)) return material;
        materials.Add(name, material = new Material { Name = name });
        if (name.StartsWith("number", StringComparison.Ordinal)) (material.Blends, material.Texture) = (true, Engine.World.Current.Get<Lettering>().Blank);
        return material;
    }

    /// <summary>How large the body is; 1 is <see cref="Height"/>. A taller one takes longer steps.</summary>
    public float Scale
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Performance = null;
            animator.Bones.SetScale(model.Skeleton["scale"], value);
            animator.TopSpeed = PlayerCharacter.PlayerMaxSpeed / value;
        }
    }

    /// <summary>Cycles of two steps in a second, at a speed over the ground in metres a second.</summary>
    public float CadenceAt(float speed) => model.Stride.CadenceAt(speed / Scale);

    /// <summary>
    /// Shows every mesh with other materials than the figure's own, or with its own again. The own ones keep their colours meanwhile.
    /// </summary>
    public void Cover(Func<Material, Material>? with)
    {
        coat = with;
        foreach (SkinVisual part in parts.Values) Paint(part);
    }

    public bool ThrowsShadow { set => parts["distant"].ThrowsShadow = parts["hair distant"].ThrowsShadow = value; }

    /// <summary>A mask hides the beard under it.</summary>
    public void ShowMask(bool shows)
    {
        parts["mask"].Object.SetActive(shows);
        parts["beard"].Object.SetActive(!shows);
    }

    /// <summary>Becomes another of the model's people.</summary>
    public void Wear(FigureLook look)
    {
        if (look == Look) return;
        Look = look;
        Performance = null;
        animator.Bones.SetBuild(model.StretchesOf(look.Build));
        foreach (string part in new[] { "near", "near numbers", "mask" }) Show(part, model.Model.MeshOf(part), look);
        Show("hair", model.Model.MeshOf(look.Hair), look);
        Show("hair far", model.Model.MeshOf(look.Hair + " far"));
        Show("hair distant", model.Model.MeshOf(look.Hair + " distant"));
        Show("beard", look.Beard == null ? null : model.Model.MeshOf(look.Beard), look);
        Show("beard far", look.Beard == null ? null : model.Model.Find(look.Beard + " far")?.Mesh);
        Show("beard distant", look.Beard == null ? null : model.Model.Find(look.Beard + " distant")?.Mesh);
    }

    /// <summary>A new body: an object with an animator, a shape for pointers and the meshes below it.</summary>
    public static SceneObject Build(string name)
    {
        FigureModel model = FigureModel.Get(name);
        var animator = new Animator(model.Skeleton, model.Layers);
        const float Radius = 0.45f;
        var shape = new CapsuleCollider { Center = new Vector3(0, Height / 2, 0), Radius = Radius, Length = Height - 2 * Radius };
        var figure = new Figure(model, animator);
        var body = new SceneObject("model", animator, shape, new LabelCollider(), figure, new JerseyTextAssembler(), new PlayerColorizer());
        foreach (SkinVisual mesh in figure.Meshes) body.Add(mesh.Object);
        figure.Wear(model.Looks[0]);
        return body;
    }

    void Add(string part, DetailRange range, bool throwsShadow = false)
    {
        var mesh = new SkinVisual
        {
            Detail = range,
            ThrowsShadow = throwsShadow,
            JointCount = model.Skeleton.Joints.Count,
            Joints = animator.Bones.WriteJoints,
        };
        parts.Add(part, mesh);
        _ = new SceneObject(part, mesh);
    }

    void Show(string part, ModelMesh? mesh, FigureLook? look = null)
    {
        SkinVisual visual = parts[part];
        visual.Mesh = mesh == null ? null : look == null ? mesh.Mesh : model.Shaped(mesh, look);
        own[visual] = mesh == null ? [] : [.. mesh.Materials.Select(each => MaterialOf(each.Name))];
        Paint(visual);
    }

    void Paint(SkinVisual visual)
    {
        if (own.TryGetValue(visual, out Material[]? materials)) visual.Materials = coat == null ? materials : [.. materials.Select(coat)];
    }
}
