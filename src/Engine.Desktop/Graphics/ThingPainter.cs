using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>Draws parts of meshes, each with the shader and the state that its surface asks for.</summary>
sealed class ThingPainter(GL gl, MeshStore meshes, TextureStore textures)
{
    readonly Dictionary<(Surface, bool IsSkinned, bool IsFast), Shader> shaders = [];
    readonly Dictionary<bool, Shader> shadows = [];

    /// <summary>One tap of the shadow map in place of four.</summary>
    public bool IsFast { get; set; }
    public bool HasSamples { get; set; }

    public static bool IsSeeThrough(Material material) =>
        material.Surface is Surface.Paint or Surface.Net or Surface.Mark || material.Blends
        || (material.Color.A < 1 && material.Surface is Surface.Lit or Surface.Baked);

    public unsafe void DrawShadow(in Batch batch)
    {
        bool isSkinned = batch.First.Mesh!.Joints.Length > 0;
        if (!shadows.TryGetValue(isSkinned, out Shader? shader))
            shadows.Add(isSkinned, shader = isSkinned ? new Shader(gl, "shadow.vert", "shadow.frag", "SKIN") : new Shader(gl, "shadow.vert", "shadow.frag"));
        StoredMesh mesh = meshes.Get(batch.First.Mesh);
        shader.Use();
        SetRecord(shader, batch, batch.FirstRecord);
        gl.BindVertexArray(mesh.Vertices);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)mesh.IndexCount, DrawElementsType.UnsignedInt, null, (uint)batch.Count);
    }

    /// <summary>Draws one part of some things of a batch.</summary>
    public unsafe void Draw(in Batch batch, MeshPart part, Material material, int first, int count)
    {
        Shader shader = ShaderFor(material.Surface, batch.First.Mesh!.Joints.Length > 0);
        shader.Use();
        SetRecord(shader, batch, batch.FirstRecord + first * batch.RecordSize);
        shader.Set("slot", part.Slot);
        shader.Set("cutoff", material.AlphaCutoff);
        gl.BindTexture(TextureTarget.Texture2D, material.Texture is { } image ? textures.Get(image) : textures.White);
        SetState(material);
        gl.BindVertexArray(meshes.Get(batch.First.Mesh).Vertices);
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)part.Count, DrawElementsType.UnsignedInt, (void*)(part.Start * sizeof(uint)), (uint)count);
    }

    void SetState(Material material)
    {
        bool isOneSided = material.Surface is Surface.Baked or Surface.Ground;
        Switch(EnableCap.CullFace, isOneSided && !IsSeeThrough(material));
        Switch(EnableCap.SampleAlphaToCoverage, material.Surface == Surface.Leaves && HasSamples);
    }

    void Switch(EnableCap what, bool on)
    {
        if (on) gl.Enable(what);
        else gl.Disable(what);
    }

    static void SetRecord(Shader shader, in Batch batch, int record)
    {
        shader.Set("firstRecord", record);
        shader.Set("recordSize", batch.RecordSize);
        shader.Set("firstJoint", batch.FirstJoint);
    }

    Shader ShaderFor(Surface surface, bool isSkinned)
    {
        if (shaders.TryGetValue((surface, isSkinned, IsFast), out Shader? shader)) return shader;
        var defines = new List<string>();
        if (isSkinned) defines.Add("SKIN");
        if (IsFast) defines.Add("FAST");
        if (surface == Surface.Leaves) defines.Add("LEAVES");
        string fragment = surface switch
        {
            Surface.Lit => "lit.frag",
            Surface.Ground => "ground.frag",
            Surface.Paint => "paint.frag",
            Surface.Mark => "mark.frag",
            _ => "baked.frag",
        };
        shader = new Shader(gl, surface == Surface.Paint ? "paint.vert" : "thing.vert", fragment, [.. defines]);
        shaders.Add((surface, isSkinned, IsFast), shader);
        return shader;
    }
}
