namespace Engine.Desktop.Headsets;

/// <summary>The headset of a window's user, as long as they have one. When it is missing or breaks off, the window alone goes on.</summary>
sealed class WornHeadset : IDisposable
{
    readonly World world;
    readonly WindowOptions options;
    HeadsetShow? show;

    public WornHeadset(World world, GraphicsContext context, FrameShow flat, WindowOptions options)
    {
        (this.world, this.options) = (world, options);
        if (!world.Input.UsesHeadset) return;
        try { show = new HeadsetShow(world, context, flat, options.Headset); }
        catch (NoHeadsetException problem) { Lose(problem.Message); }
    }

    /// <summary>The user has ended the program from inside the headset.</summary>
    public bool IsOver => show is { IsOver: true };

    /// <summary>Shows the next picture; false without a headset.</summary>
    public bool TryNext()
    {
        if (show == null) return false;
        try { show.Next(); }
        catch (NoHeadsetException problem)
        {
            Dispose();
            Lose(problem.Message);
        }

        return true;
    }

    public void Dispose()
    {
        show?.Dispose();
        show = null;
    }

    void Lose(string problem)
    {
        problem += " The program goes on in its window.";
        world.Input.LoseHeadset(problem);
        options.HeadsetLost?.Invoke(problem);
    }
}
