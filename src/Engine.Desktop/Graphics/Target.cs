using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>A picture to draw into: samples and depth while drawing, then one plain texture.</summary>
sealed class Target(GL gl) : IDisposable
{
    uint drawing, colorSamples, depthSamples, resolved;

    public uint Texture { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public int Samples { get; private set; } = -1;

    /// <summary>Makes the buffers anew when size or number of samples changed.</summary>
    public unsafe void Prepare(int width, int height, int samples)
    {
        if (width == Width && height == Height && samples == Samples) return;
        Dispose();
        (Width, Height, Samples) = (width, height, samples);

        Texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        resolved = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, resolved);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);

        depthSamples = Buffer(InternalFormat.DepthComponent24);
        if (samples > 0)
        {
            colorSamples = Buffer(InternalFormat.Rgba8);
            drawing = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, colorSamples);
        }

        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depthSamples);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics driver refuses a picture of {width} x {height} with {samples} samples.");

        uint Buffer(InternalFormat format)
        {
            uint buffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
            return buffer;
        }
    }

    public void Bind() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, Samples > 0 ? drawing : resolved);

    /// <summary>Puts the samples together into <see cref="Texture"/>.</summary>
    public void Resolve()
    {
        if (Samples == 0) return;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, drawing);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, resolved);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void BindForReading() => gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, resolved);

    public void Dispose()
    {
        if (Samples < 0) return;
        gl.DeleteFramebuffer(drawing);
        gl.DeleteFramebuffer(resolved);
        gl.DeleteRenderbuffer(colorSamples);
        gl.DeleteRenderbuffer(depthSamples);
        gl.DeleteTexture(Texture);
        (drawing, colorSamples, Samples) = (0, 0, -1);
    }
}
