using Silk.NET.OpenGL;

namespace Engine.Desktop.Headsets;

/// <summary>The pictures that a headset lends for one eye, each with a buffer to draw into.</summary>
sealed unsafe class EyePictures : IDisposable
{
    // The renderer's colours are made for a screen. A headset that thinks them linear would show them pale.
    const long ScreenColors = (long)InternalFormat.Srgb8Alpha8;
    const ulong DrawnAndSampled = 0x21;
    const long Forever = long.MaxValue;

    readonly OpenXr xr;
    readonly GL gl;
    readonly ulong chain;
    readonly uint[] buffers;

    public EyePictures(OpenXr xr, GL gl, ulong session, int width, int height)
    {
        (this.xr, this.gl, Width, Height) = (xr, gl, width, height);
        var info = new XrSwapchainCreateInfo
        {
            Type = XrType.SwapchainCreateInfo,
            Usage = DrawnAndSampled,
            Format = ScreenColors,
            Samples = 1,
            Width = (uint)width,
            Height = (uint)height,
            Faces = 1,
            Layers = 1,
            Levels = 1,
        };
        ulong made;
        OpenXr.Check(xr.Call.CreateSwapchain(session, &info, &made));
        chain = made;

        uint count;
        OpenXr.Check(xr.Call.EnumerateSwapchainImages(chain, 0, &count, null));
        var images = new XrOpenGLImage[count];
        Array.Fill(images, new XrOpenGLImage { Type = XrType.OpenGLImage });
        fixed (XrOpenGLImage* first = images) OpenXr.Check(xr.Call.EnumerateSwapchainImages(chain, count, &count, first));

        buffers = [.. images.Select(image => MakeBuffer(image.Texture))];
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>All of the picture, for the headset's own work.</summary>
    public XrSubImage Whole => new() { Swapchain = chain, Width = Width, Height = Height };

    /// <summary>The buffer that the headset does not show at the moment.</summary>
    public uint Acquire()
    {
        uint index;
        OpenXr.Check(xr.Call.AcquireSwapchainImage(chain, null, &index));
        var wait = new XrImageWaitInfo { Type = XrType.ImageWaitInfo, Patience = Forever };
        OpenXr.Check(xr.Call.WaitSwapchainImage(chain, &wait));
        return buffers[index];
    }

    public void Release() => OpenXr.Check(xr.Call.ReleaseSwapchainImage(chain, null));

    public void Dispose()
    {
        gl.DeleteFramebuffers(buffers);
        xr.Call.DestroySwapchain(chain);
    }

    uint MakeBuffer(uint texture)
    {
        uint buffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return buffer;
    }
}
