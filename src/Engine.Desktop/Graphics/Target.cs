using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>A picture to draw into: while drawing with depth, and with samples or rough edges; then one plain texture.</summary>
sealed class Target(GL gl) : IDisposable
{
    uint drawing, colorSamples, depthSamples, resolved;

    public uint Texture { get; private set; }

    /// <summary>What is drawn when there are no samples, before its edges are smoothed into <see cref="Texture"/>.</summary>
    public uint RoughTexture { get; private set; }

    public int Width { get; private set; }
    public int Height { get; private set; }
    public int Samples { get; private set; } = -1;

    /// <summary>Makes the buffers anew when size or number of samples changed.</summary>
    public void Prepare(int width, int height, int samples)
    {
        if (width == Width && height == Height && samples == Samples) return;
        Dispose();
        (Width, Height, Samples) = (width, height, samples);

        depthSamples = Buffer(InternalFormat.DepthComponent24);
        (Texture, resolved) = MakePicture();
        if (samples > 0)
        {
            colorSamples = Buffer(InternalFormat.Rgba8);
            drawing = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, colorSamples);
        }
        else
        {
            AttachDepth();
            (RoughTexture, drawing) = MakePicture();
        }

        AttachDepth();
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics driver refuses a picture of {width} x {height} with {samples} samples.");

        void AttachDepth() =>
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depthSamples);

        uint Buffer(InternalFormat format)
        {
            uint buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
            return buffer;
        }
    }

    /// <summary>For what is solid.</summary>
    public void BindForDrawing() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);

    /// <summary>The picture itself, with the depth of what was drawn before.</summary>
    public void BindPicture() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, resolved);

    /// <summary>Puts the samples together into <see cref="Texture"/>.</summary>
    public void Resolve()
    {
        if (Samples == 0) return;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, drawing);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, resolved);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void BindForReading() => gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, resolved);

    unsafe (uint Texture, uint Framebuffer) MakePicture()
    {
        uint texture = gl.GenTexture(), framebuffer = gl.GenFramebuffer();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)Width, (uint)Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return (texture, framebuffer);
    }

    public void Dispose()
    {
        if (Samples < 0) return;
        gl.DeleteTexture(RoughTexture);
        gl.DeleteFramebuffer(drawing);
        gl.DeleteFramebuffer(resolved);
        gl.DeleteRenderbuffer(colorSamples);
        gl.DeleteRenderbuffer(depthSamples);
        gl.DeleteTexture(Texture);
        (drawing, colorSamples, RoughTexture, Samples) = (0, 0, 0, -1);
    }
}
