using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>The state in which things that let light through are drawn.</summary>
static class Blending
{
    /// <summary>What lies on the ground is drawn a little nearer, and hides nothing.</summary>
    public static void BeginSeeThrough(this GL gl)
    {
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthMask(false);
        gl.Enable(EnableCap.Blend);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(-1, -2);
    }

    public static void EndSeeThrough(this GL gl)
    {
        gl.Disable(EnableCap.PolygonOffsetFill);
        gl.Disable(EnableCap.Blend);
        gl.DepthMask(true);
    }

    /// <summary>Pictures come with their colours multiplied by their opacity.</summary>
    public static void Blend(this GL gl, bool isMultiplied) => gl.BlendFuncSeparate(isMultiplied ? BlendingFactor.One : BlendingFactor.SrcAlpha,
        BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
}
