/*
 * Holds the framebuffers, renderbuffers and textures of one render target, taken from
 * GraphicsMemory and given back to it. With samples, solid things are drawn into multisampled
 * buffers and Resolve puts them together in Picture. Without samples there are three framebuffers
 * with colour and depth: one for scenery, one that keeps the scenery of a resting camera, and
 * Picture, into which FillFromStill can copy the kept one. Prepare has to run before anything is
 * bound or copied, and it replaces the whole set when a size or the sample count changes.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Graphics;

/// <summary>The buffers of a render target: while drawing with depth, and with samples or rough edges; then one plain texture.</summary>
sealed class TargetBuffers(GraphicsMemory memory) : IDisposable
{
    readonly GL gl = memory.GL;
    /// <summary>
    /// Framebuffers first, then renderbuffers. Without samples colorSamples and drawingDepth stay
    /// 0; with samples still and depth do.
    /// </summary>
    uint drawing, still, colorSamples, drawingDepth, depth;

    public uint Texture { get; private set; }

    /// <summary>The buffer behind <see cref="Texture"/>.</summary>
    public uint Picture { get; private set; }

    /// <summary>Land, trees and walls, when there are no samples.</summary>
    public uint SceneryTexture { get; private set; }
    public uint SceneryDepth { get; private set; }

    /// <summary>Room for a copy of the picture, from which its edges are smoothed.</summary>
    public uint Unsmoothed { get; private set; }

    public int Width { get; private set; }
    public int Height { get; private set; }
    public int Samples { get; private set; } = -1;

    /// <summary>Another one since the buffers were made anew.</summary>
    public int Version { get; private set; }

    /// <summary>The scenery of a camera that stands still, with every pixel.</summary>
    public uint StillTexture { get; private set; }
    public uint StillDepth { get; private set; }

    /// <summary>While the camera moves scenery may have fewer pixels.</summary>
    public int DrawnWidth { get; private set; }
    public int DrawnHeight { get; private set; }
    public bool IsScaled => DrawnWidth != Width;
    /// <summary>
    /// The true ratio after rounding, which can differ from the scale that was asked for: 1001
    /// pixels at 0.5 are drawn as 500, so X is 0.4995. Needs a Prepare before it, as Width is 0
    /// until then.
    /// </summary>
    public Vector2 Scale => new(DrawnWidth / (float)Width, DrawnHeight / (float)Height);

    /// <summary>Makes the buffers anew when something about them changed.</summary>
    public void Prepare(int width, int height, int samples, float scale = 1)
    {
        // At least one pixel remains, however small the scale. Without samples too, the textures
        // below keep full size; the scale changes only these numbers and what is computed from
        // them.
        int drawnWidth = Math.Max((int)(width * scale), 1), drawnHeight = Math.Max((int)(height * scale), 1);
        // Samples is -1 before the first call and after Dispose, so this cannot match then. A new
        // scale counts as a change as soon as it alters drawnWidth.
        if (width == Width && height == Height && samples == Samples && drawnWidth == DrawnWidth) return;
        // Frees by the names in the fields, so it must come before they are assigned again.
        Dispose();
        // New textures start with undefined content. Whoever remembers the number can tell that
        // what was drawn earlier, such as the kept scenery, is gone.
        Version++;
        (Width, Height, Samples, DrawnWidth, DrawnHeight) = (width, height, samples, drawnWidth, drawnHeight);

        (Texture, Picture) = MakePicture(width, height);
        if (samples > 0)
        {
            // MakeBuffer takes the sample count from Samples, which therefore has to be set by
            // now. Colour and depth need the same count for a complete framebuffer.
            colorSamples = MakeBuffer(InternalFormat.Rgba8, width, height);
            drawing = memory.Make(Kept.Framebuffer);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);
            Attach(FramebufferAttachment.ColorAttachment0, colorSamples);
            drawingDepth = MakeBuffer(InternalFormat.DepthComponent24, width, height);
            Attach(FramebufferAttachment.DepthAttachment, drawingDepth);
        }
        else
        {
            Unsmoothed = MakeTexture(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, width, height);
            // Goes to Picture, which MakePicture left bound; MakeTexture in between touches no
            // framebuffer. The calls of MakeWithDepth below bind others, so this cannot move
            // behind them.
            depth = MakeBuffer(InternalFormat.DepthComponent24, width, height);
            Attach(FramebufferAttachment.DepthAttachment, depth);
            (StillTexture, StillDepth, still) = MakeWithDepth(width, height);
            (SceneryTexture, SceneryDepth, drawing) = MakeWithDepth(width, height);
        }

        // Tests the framebuffer bound last: drawing, with or without samples.
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"The graphics driver refuses a picture of {width} x {height} with {samples} samples.");
    }

    /// <summary>For what is solid; without samples for scenery alone.</summary>
    public void BindForDrawing() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawing);

    /// <summary>
    /// Only without samples; otherwise still is 0, which selects the default framebuffer.
    /// </summary>
    public void BindStill() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, still);

    /// <summary>Puts the samples together into <see cref="Texture"/>.</summary>
    public void Resolve()
    {
        // Without samples, drawing holds scenery alone and nothing has to be put together.
        if (Samples == 0) return;
        Copy(drawing, Picture, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit);
    }

    /// <summary>The scenery that a resting camera has kept, in place of drawing it. Also its depth: the formats are the same.</summary>
    public void FillFromStill(int x, int y, int width, int height) =>
        Copy(still, Picture, x, y, width, height, ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);

    /// <summary>To the window or a picture of the same size.</summary>
    public void CopyTo(uint shown) => Copy(Picture, shown, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit);

    /// <summary>
    /// Copies a rectangle to the same place in another framebuffer, without stretching. Afterwards
    /// from stays bound for reading and to for drawing, so a caller that goes on drawing elsewhere
    /// has to bind again.
    /// </summary>
    void Copy(uint from, uint to, int x, int y, int width, int height, ClearBufferMask what)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        // A blit is clipped by the scissor rectangle, and one left over from drawing a strip would
        // cut the copy. The test stays off afterwards.
        gl.Disable(EnableCap.ScissorTest);
        // The corners are given, not the size: x 100 and width 50 run from 100 to 150. Nearest is
        // the only filter that OpenGL allows once depth is copied.
        gl.BlitFramebuffer(x, y, x + width, y + height, x, y, x + width, y + height, what, BlitFramebufferFilter.Nearest);
    }

    public void BindPicture() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, Picture);

    /// <summary>
    /// Changes the read binding alone; drawing goes on into whatever was bound for it.
    /// </summary>
    public void BindForReading() => gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Picture);

    void Attach(FramebufferAttachment place, uint buffer) =>
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);

    uint MakeBuffer(InternalFormat format, int width, int height)
    {
        uint buffer = memory.Make(Kept.Renderbuffer);
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        // A count of 0 gives plain storage, as the depth of Picture needs beside its plain
        // texture.
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)Samples, format, (uint)width, (uint)height);
        return buffer;
    }

    /// <summary>Leaves its framebuffer bound for whatever else is to be attached.</summary>
    (uint Texture, uint Framebuffer) MakePicture(int width, int height)
    {
        uint texture = MakeTexture(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte, width, height), framebuffer = memory.Make(Kept.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return (texture, framebuffer);
    }

    (uint Texture, uint Depth, uint Framebuffer) MakeWithDepth(int width, int height)
    {
        (uint texture, uint framebuffer) = MakePicture(width, height);
        // The same depth format as the renderbuffer of Picture, without which FillFromStill could
        // not blit depth. As a texture it can also be sampled.
        uint depth = MakeTexture(InternalFormat.DepthComponent24, PixelFormat.DepthComponent, PixelType.UnsignedInt, width, height);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, depth, 0);
        return (texture, depth, framebuffer);
    }

    unsafe uint MakeTexture(InternalFormat format, PixelFormat channels, PixelType type, int width, int height)
    {
        uint texture = memory.Make(Kept.Texture);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, channels, type, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        return texture;
    }

    public void Dispose()
    {
        // Prepare calls this before anything exists, and a second Dispose ends here too.
        if (Samples < 0) return;
        // Names that the last Prepare did not need are passed as 0.
        memory.Free(Kept.Framebuffer, drawing, still, Picture);
        memory.Free(Kept.Renderbuffer, colorSamples, drawingDepth, depth);
        memory.Free(Kept.Texture, Texture, Unsmoothed, SceneryTexture, SceneryDepth, StillTexture, StillDepth);
        (drawing, still, colorSamples, drawingDepth, depth, Samples) = (0, 0, 0, 0, 0, -1);
        (SceneryTexture, SceneryDepth, StillTexture, StillDepth, Unsmoothed) = (0, 0, 0, 0, 0);
    }
}
