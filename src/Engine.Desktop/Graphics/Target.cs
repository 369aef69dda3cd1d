/*
 * Owns the OpenGL buffers behind one picture and makes them anew when Prepare is given another
 * size or sample count. With samples, drawing goes into multisampled buffers of full size, and
 * Resolve blits the result into the plain Texture. Without samples, BindForDrawing selects
 * RoughTexture and RoughDepth, which may be smaller, and Resolve does nothing, so Picture has to
 * be filled from them by the caller. Prepare has to come first, since it makes the framebuffers
 * that the other methods bind.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>A picture to draw into: while drawing with depth, and with samples or rough edges; then one plain texture.</summary>
sealed class Target(GL gl) : IDisposable
{
    /// <summary>
    /// Prepare fills colorSamples and drawingDepth only with samples, depth only without. The
    /// others stay 0, a name that OpenGL ignores on deletion.
    /// </summary>
    uint drawing, colorSamples, drawingDepth, depth;

    public uint Texture { get; private set; }

    /// <summary>The buffer behind <see cref="Texture"/>.</summary>
    public uint Picture { get; private set; }

    /// <summary>What is drawn when there are no samples, before its edges are smoothed.</summary>
    public uint RoughTexture { get; private set; }
    public uint RoughDepth { get; private set; }

    public int Width { get; private set; }
    public int Height { get; private set; }
    /// <summary>
    /// -1 means that no buffers exist; it matches no real sample count, so the next Prepare builds
    /// them even at an unchanged size.
    /// </summary>
    public int Samples { get; private set; } = -1;

    /// <summary>While solid things are drawn there may be fewer pixels.</summary>
    public int DrawnWidth { get; private set; }
    public int DrawnHeight { get; private set; }
    public bool IsScaled => DrawnWidth != Width;

    /// <summary>Makes the buffers anew when something about them changed.</summary>
    public void Prepare(int width, int height, int samples, float scale = 1)
    {
        // Cuts off fractions but keeps at least one pixel: 1001 x 701 at 0.5 becomes 500 x 350.
        int drawnWidth = Math.Max((int)(width * scale), 1), drawnHeight = Math.Max((int)(height * scale), 1);
        if (width == Width && height == Height && samples == Samples && drawnWidth == DrawnWidth) return;
        // Has to run before the fields below are overwritten, as it needs the old names. Samples
        // in turn must be set before MakeBuffer, which reads it.
        Dispose();
        (Width, Height, Samples, DrawnWidth, DrawnHeight) = (width, height, samples, drawnWidth, drawnHeight);

        (Texture, Picture) = MakePicture(width, height);
        if (samples > 0)
        {
            // Full size whatever the scale, because a blit that resolves samples cannot stretch.
            colorSamples = MakeBuffer(InternalFormat.Rgba8, width, height);
            drawing = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);
            Attach(FramebufferAttachment.ColorAttachment0, colorSamples);
            drawingDepth = MakeBuffer(InternalFormat.DepthComponent24, width, height);
            Attach(FramebufferAttachment.DepthAttachment, drawingDepth);
        }
        else
        {
            // MakePicture has left Picture bound, so this depth belongs to it. The next
            // MakePicture binds another framebuffer, so the order matters.
            depth = MakeBuffer(InternalFormat.DepthComponent24, width, height);
            Attach(FramebufferAttachment.DepthAttachment, depth);
            (RoughTexture, drawing) = MakePicture(drawnWidth, drawnHeight);
            RoughDepth = MakeTexture(InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt, drawnWidth, drawnHeight);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, RoughDepth, 0);
        }

        // Looks at the framebuffer bound last, which is drawing in both branches.
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics driver refuses a picture of {width} x {height} with {samples} samples.");
    }

    /// <summary>For what is solid.</summary>
    public void BindForDrawing() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);

    /// <summary>Puts the samples together into <see cref="Texture"/>.</summary>
    public void Resolve()
    {
        if (Samples == 0) return;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, drawing);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, Picture);
        // Colour alone is copied: with samples, Picture has no depth to receive any.
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void BindForReading() => gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Picture);

    void Attach(FramebufferAttachment place, uint buffer) =>
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);

    uint MakeBuffer(InternalFormat format, int width, int height)
    {
        uint buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        // With 0 samples this makes an ordinary buffer, which matches the plain texture in
        // Picture.
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)width, (uint)height);
        return buffer;
    }

    (uint Texture, uint Framebuffer) MakePicture(int width, int height)
    {
        uint texture = MakeTexture(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, width, height), framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return (texture, framebuffer);
    }

    unsafe uint MakeTexture(InternalFormat format, PixelFormat channels, PixelType type, int width, int height)
    {
        // A blend of two neighbouring depths would be a distance at which nothing stands. Nearest
        // and Linear have the same values for shrinking and enlarging, so one variable serves
        // both.
        var filter = channels == PixelFormat.DepthComponent ? TextureMinFilter.Nearest : TextureMinFilter.Linear;
        uint texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, channels, type, null);
        // The default filter expects mipmaps; without this line the texture would be incomplete
        // and could not be sampled.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        return texture;
    }

    public void Dispose()
    {
        // Nothing has been made yet, as in the first Prepare, or all is gone already.
        if (Samples < 0) return;
        gl.DeleteTexture(RoughTexture);
        gl.DeleteTexture(RoughDepth);
        gl.DeleteFramebuffer(drawing);
        gl.DeleteFramebuffer(Picture);
        gl.DeleteRenderbuffer(colorSamples);
        gl.DeleteRenderbuffer(drawingDepth);
        gl.DeleteRenderbuffer(depth);
        gl.DeleteTexture(Texture);
        (drawing, colorSamples, drawingDepth, depth, RoughTexture, RoughDepth, Samples) = (0, 0, 0, 0, 0, 0, -1);
    }
}
