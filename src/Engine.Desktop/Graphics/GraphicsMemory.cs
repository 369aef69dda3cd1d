using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>What the graphics library keeps by a number.</summary>
enum Kept
{
    Texture,
    Buffer,
    VertexArray,
    Framebuffer,
    Renderbuffer,
    Program,
    Sampler,
    Query,
}

/// <summary>
/// Owns all that a renderer keeps on the graphics side. Who makes something frees it when nothing shows it any more; what is left then ends
/// with the renderer.
/// </summary>
sealed class GraphicsMemory(GL gl) : IDisposable
{
    readonly HashSet<(Kept Kind, uint Name)> held = [];

    public GL GL { get; } = gl;

    public int Count => held.Count;

    public uint Make(Kept kind)
    {
        uint name = kind switch
        {
            Kept.Texture => GL.GenTexture(),
            Kept.Buffer => GL.GenBuffer(),
            Kept.VertexArray => GL.GenVertexArray(),
            Kept.Framebuffer => GL.GenFramebuffer(),
            Kept.Renderbuffer => GL.GenRenderbuffer(),
            Kept.Program => GL.CreateProgram(),
            Kept.Sampler => GL.GenSampler(),
            _ => GL.GenQuery(),
        };
        held.Add((kind, name));
        return name;
    }

    /// <summary>A name of 0 was never made.</summary>
    public void Free(Kept kind, params ReadOnlySpan<uint> names)
    {
        foreach (uint name in names)
            if (held.Remove((kind, name))) Delete(kind, name);
    }

    public void Dispose()
    {
        // One that is in use would stay.
        GL.UseProgram(0);
        foreach ((Kept kind, uint name) in held) Delete(kind, name);
        held.Clear();
    }

    void Delete(Kept kind, uint name)
    {
        switch (kind)
        {
            case Kept.Texture: GL.DeleteTexture(name); break;
            case Kept.Buffer: GL.DeleteBuffer(name); break;
            case Kept.VertexArray: GL.DeleteVertexArray(name); break;
            case Kept.Framebuffer: GL.DeleteFramebuffer(name); break;
            case Kept.Renderbuffer: GL.DeleteRenderbuffer(name); break;
            case Kept.Program: GL.DeleteProgram(name); break;
            case Kept.Sampler: GL.DeleteSampler(name); break;
            case Kept.Query: GL.DeleteQuery(name); break;
        }
    }
}
