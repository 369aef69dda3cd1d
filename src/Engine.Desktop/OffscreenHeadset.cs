using Engine.Desktop.Headsets;

namespace Engine.Desktop;

/// <summary>Runs a world for somebody who wears a headset, without a window that anybody sees.</summary>
public sealed class OffscreenHeadset : IDisposable
{
    readonly GraphicsContext context;
    readonly FrameShow flat;
    readonly HeadsetShow show;

    /// <param name="find">The first function of a headset's library; without one the system is asked for it.</param>
    /// <exception cref="NoHeadsetException">There is none, or it refuses to work.</exception>
    public OffscreenHeadset(World world, nint find = 0)
    {
        context = GraphicsContext.CreateHidden();
        flat = new FrameShow(world, context);
        show = new HeadsetShow(world, context, flat, find);
    }

    /// <summary>What one eye sees is in the window, which has this width and height.</summary>
    public event Action<int, int>? Mirrored
    {
        add => flat.Drawn += value;
        remove => flat.Drawn -= value;
    }

    /// <summary>0 is the best.</summary>
    public int QualityLevel => flat.QualityLevel;

    /// <summary>The user took the headset off for good.</summary>
    public bool IsOver => show.IsOver;

    /// <summary>Waits for the headset's next picture, runs the world up to it and shows it.</summary>
    public void Next() => show.Next();

    public void Dispose()
    {
        show.Dispose();
        flat.Dispose();
        context.Dispose();
    }
}
