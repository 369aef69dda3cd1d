using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws parts of meshes, each with the shader and the state that its surface asks for.</summary>
sealed class ThingPainter(GraphicsMemory memory, MeshStore meshes, TextureStore textures, RenderTargets targets)
{
    /// <summary>What a shader can do besides its surface.</summary>
    [Flags]
    enum Traits { None = 0, SKIN = 1, FAST = 2, WOOD = 4, LEAVES = 8, IMAGE = 16, CUT = 32, POINTS = 64 }

    readonly GL gl = memory.GL;
    readonly Dictionary<(Surface, Traits), Shader> shaders = [];
    readonly Dictionary<bool, Shader> shadows = [];

    /// <summary>One tap of the shadow map in place of four.</summary>
    public bool IsFast { get; set; }

    /// <summary>A floor of planks in place of grass. A software renderer works out both sides of a condition, so each has its own shader.</summary>
    public bool IsWood { get; set; }
    public bool HasSamples { get; set; }

    public static bool IsSeeThrough(Material material) =>
        material.Surface is Surface.Paint or Surface.Net or Surface.Mark || material.Blends
        || (material.Color.A < 1 && material.Surface is Surface.Lit or Surface.Baked);

    public unsafe void DrawShadow(in Batch batch)
    {
        bool isSkinned = batch.First.Mesh!.Joints.Length > 0;
        if (!shadows.TryGetValue(isSkinned, out Shader? shader))
            shadows.Add(isSkinned, shader = isSkinned ? new Shader(memory, "shadow.vert", "shadow.frag", "SKIN") : new Shader(memory, "shadow.vert", "shadow.frag"));
        StoredMesh mesh = meshes.Get(batch.First.Mesh);
        shader.Use();
        SetInstances(shader, batch, batch.FirstRow);
        gl.BindVertexArray(mesh.Vertices);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)mesh.IndexCount, DrawElementsType.UnsignedInt, null, (uint)batch.Count);
    }

    public void Draw(List<SolidCall> calls)
    {
        gl.DepthFunc(DepthFunction.Less);
        foreach (SolidCall call in calls) Draw(call);
    }

    public void Draw(in SolidCall call) => Draw(call.Batch, call.Part, call.Material, call.First, call.Count);

    /// <summary>Draws one part of some things of a batch.</summary>
    unsafe void Draw(in Batch batch, MeshPart part, Material material, int first, int count)
    {
        Shader shader = ShaderFor(material, batch.First);
        shader.Use();
        SetInstances(shader, batch, batch.FirstRow + first * batch.InstanceSize);
        shader.Set("slot", part.Slot);
        shader.Set("cutoff", material.AlphaCutoff);
        gl.BindTexture(TextureTarget.Texture2D, TextureOf(material));
        SetState(material, batch.First);
        gl.BindVertexArray(meshes.Get(batch.First.Mesh!).Vertices);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)part.Count, DrawElementsType.UnsignedInt, (void*)(part.Start * sizeof(uint)), (uint)count);
    }

    /// <summary>Hems and locks are open surfaces, but far away nobody sees their inner sides.</summary>
    void SetState(Material material, MeshVisual visual)
    {
        bool isOneSided = material.IsOneSided || material.Surface is Surface.Baked or Surface.Ground
            || (IsFast && IsFar(visual));
        Switch(EnableCap.CullFace, isOneSided && !IsSeeThrough(material));
        Switch(EnableCap.SampleAlphaToCoverage, material.Surface == Surface.Leaves && HasSamples);
    }

    /// <summary>It has a better model for when it is near.</summary>
    static bool IsFar(MeshVisual visual) => visual.Detail is { Below: < float.MaxValue };

    void Switch(EnableCap what, bool on)
    {
        if (on) gl.Enable(what);
        else gl.Disable(what);
    }

    uint TextureOf(Material material) =>
        material.Texture is { } image ? textures.Get(image)
        : material.Picture is { } shown && targets.Find(shown) is { } drawn ? drawn : textures.White;

    static void SetInstances(Shader shader, in Batch batch, int firstRow)
    {
        shader.Set("firstRow", firstRow);
        shader.Set("instanceSize", batch.InstanceSize);
        shader.Set("firstJoint", batch.FirstJoint);
    }

    Shader ShaderFor(Material material, MeshVisual visual)
    {
        Surface surface = material.Surface;
        Traits traits = (visual.Mesh!.Joints.Length > 0 ? Traits.SKIN : 0) | (IsFast ? Traits.FAST : 0) | (IsWood ? Traits.WOOD : 0)
            | (surface == Surface.Leaves ? Traits.LEAVES : 0)
            | (material.Texture != null || material.Picture != null ? Traits.IMAGE : 0)
            | (material.AlphaCutoff > 0 ? Traits.CUT : 0);
        // The points of a small figure lie close together; a picture on it has more to show than they have.
        if (surface == Surface.Lit && IsFar(visual) && (traits & ~Traits.WOOD) == (Traits.SKIN | Traits.FAST)) traits |= Traits.POINTS;
        if (!shaders.TryGetValue((surface, traits), out Shader? shader)) shaders.Add((surface, traits), shader = Make(surface, traits));
        return shader;
    }

    Shader Make(Surface surface, Traits traits)
    {
        string vertex = surface == Surface.Paint ? "paint.vert" : "thing.vert";
        string fragment = surface switch
        {
            Surface.Lit => traits.HasFlag(Traits.POINTS) ? "points.frag" : "lit.frag",
            Surface.Ground => "ground.frag",
            Surface.Paint => "paint.frag",
            Surface.Mark => "mark.frag",
            _ => "baked.frag",
        };
        string[] defines = [.. Enum.GetValues<Traits>().Where(trait => trait != 0 && traits.HasFlag(trait)).Select(trait => trait.ToString())];
        return new Shader(memory, vertex, fragment, defines);
    }
}
