/*
 * Copies a shown framebuffer into an offscreen one of fixed size and reads that back as RGBA
 * bytes. The constructor allocates the storage once; each Capture scales the source to fit,
 * centres it, lets the caller draw on top, and then reads the result. All calls need the GL
 * context that was passed in to be current.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop.Recording;

/// <summary>A film keeps the size that the window had at its start; later pictures are fitted into it.</summary>
sealed class FilmPicture : IDisposable
{
    readonly GL gl;
    readonly uint buffer, texture;
    readonly int width, height;

    public unsafe FilmPicture(GL gl, int width, int height)
    {
        (this.gl, this.width, this.height) = (gl, width, height);
        (buffer, texture) = (gl.GenFramebuffer(), gl.GenRenderbuffer());
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, texture);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Rgba8, (uint)width, (uint)height);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, buffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.DrawFramebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, texture);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    public GL GL => gl;

    /// <summary>Copies what the window is about to show, the lowest row first.</summary>
    /// <param name="addScreens">Draws the screens over the copy, into the part that it fills.</param>
    public unsafe void Capture(uint shown, int shownWidth, int shownHeight, Action<Rect>? addScreens, byte[] pixels)
    {
        // The smaller ratio keeps the whole picture visible and its proportions intact. A 1000 x
        // 1000 window in a 1920 x 1080 film gives scale 1.08, so 1080 x 1080 with left 420 and
        // bottom 0.
        float scale = Math.Min(width / (float)shownWidth, height / (float)shownHeight);
        int across = (int)MathF.Round(shownWidth * scale), up = (int)MathF.Round(shownHeight * scale);
        int left = (width - across) / 2, bottom = (height - up) / 2;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, shown);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, buffer);
        // Scissoring would also clip the clear and the blit.
        gl.Disable(EnableCap.ScissorTest);
        // Bars remain at the sides or above and below; without a clear they would show leftovers
        // of earlier pictures.
        if (across < width || up < height)
        {
            gl.ClearColor(0, 0, 0, 1);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        gl.BlitFramebuffer(0, 0, shownWidth, shownHeight, left, bottom, left + across, bottom + up, ClearBufferMask.ColorBufferBit,
            across == shownWidth ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        // Binds for drawing and reading at once: the screens land in the copy, and ReadPixels
        // takes from it instead of the source.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        addScreens?.Invoke(new Rect(left, bottom, across, up));
        // GL writes through a bare pointer, so the array must hold at least width * height * 4
        // bytes.
        fixed (byte* first = pixels) gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(buffer);
        gl.DeleteRenderbuffer(texture);
    }
}
