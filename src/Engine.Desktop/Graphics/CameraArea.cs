/*
 * Turns a camera's viewport, given in shares of the picture, into whole pixels and limits drawing
 * to them; Enter comes before Clear, or the clearing would reach beyond the camera's part.
 */
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>The part of a picture that belongs to a camera.</summary>
static class CameraArea
{
    public static (int X, int Y, int Width, int Height) AreaIn(this CameraPass pass, int width, int height)
    {
        Rect part = pass.Shot.Camera.Viewport;
        return (
            (int)MathF.Round(part.X * width), (int)MathF.Round(part.Y * height),
            (int)MathF.Round(part.Width * width), (int)MathF.Round(part.Height * height));
    }

    /// <summary>Keeps everything that follows inside it.</summary>
    public static void Enter(this GL gl, CameraPass pass, int width, int height)
    {
        (int x, int y, int wide, int high) = pass.AreaIn(width, height);
        gl.Viewport(x, y, (uint)wide, (uint)high);
        // The viewport only places what is drawn; clearing heeds the scissor alone.
        gl.Scissor(x, y, (uint)wide, (uint)high);
        gl.Enable(EnableCap.ScissorTest);
    }

    public static void Clear(this GL gl, CameraPass pass)
    {
        // With depth writing off, as see-through drawing sets it, the depth buffer would not be
        // cleared.
        gl.DepthMask(true);
        Color back = pass.Shot.Camera.Background ?? Color.Black;
        gl.ClearColor(back.R, back.G, back.B, back.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }
}
